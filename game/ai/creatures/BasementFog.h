#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/core/events/Publisher.h"
#include "game/data/difficulty/DifficultySettings.h"

class AsyncProcessor;
class BasementFogView;
class DifficultyDataHolder;
struct IAudioSystem;

// A creature that croaks and raises the alarm when the player stays near it.
class BasementFog : public Implements<IDisposable>
{
public:
    BasementFog(BasementFogView& basementFogView, DifficultyDataHolder& difficultyDataHolder, IAudioSystem& audioSystem,
        AsyncProcessor& asyncProcessor, EventAggregator& eventAggregator);
    void Dispose() override;

    void StartTimerRoutine() { Restart(_timerRoutine, RaiseAlarm()); }
    void StartFreezeRoutine() { Restart(_freezeRoutine, Freeze()); }
    void StartStunRoutine() { Restart(_stunRoutine, Stun()); }
    void StopTimer();

private:
    void Restart(std::shared_ptr<Work>& running, const Routine& routine);
    Routine RaiseAlarm();
    Routine Freeze();
    Routine Stun();

    BasementFogView& _basementFogView;
    IAudioSystem& _audioSystem;
    AsyncProcessor& _asyncProcessor;
    EventAggregator& _eventAggregator;
    const AlienCatSettings _settings;
    std::shared_ptr<Work> _timerRoutine, _freezeRoutine, _stunRoutine;
};
