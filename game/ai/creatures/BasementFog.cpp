#include "game/ai/creatures/BasementFog.h"

#include "game/ai/AiEvents.h"
#include "game/ai/creatures/BasementFogView.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/difficulty/DifficultyDataHolder.h"

BasementFog::BasementFog(BasementFogView& basementFogView, DifficultyDataHolder& difficultyDataHolder,
    IAudioSystem& audioSystem, AsyncProcessor& asyncProcessor, EventAggregator& eventAggregator)
    : _basementFogView(basementFogView)
    , _audioSystem(audioSystem)
    , _asyncProcessor(asyncProcessor)
    , _eventAggregator(eventAggregator)
    , _settings(difficultyDataHolder.GetCurrentDifficultySettings().catSettings)
{
    _basementFogView.OnPlayerEntered.Add(this, &BasementFog::StartTimerRoutine);
    _basementFogView.OnPlayerExited.Add(this, &BasementFog::StopTimer);
    _basementFogView.OnFrogFrozen.Add(this, &BasementFog::StartFreezeRoutine);
    _basementFogView.OnFrogStunned.Add(this, &BasementFog::StartStunRoutine);
    _basementFogView.SetRadiusDetectTrigger(_settings.detectRange);
}

void BasementFog::Dispose()
{
    _basementFogView.OnPlayerEntered.Remove(this, &BasementFog::StartTimerRoutine);
    _basementFogView.OnPlayerExited.Remove(this, &BasementFog::StopTimer);
    _basementFogView.OnFrogFrozen.Remove(this, &BasementFog::StartFreezeRoutine);
    _basementFogView.OnFrogStunned.Remove(this, &BasementFog::StartStunRoutine);
}

void BasementFog::Restart(std::shared_ptr<Work>& running, const Routine& routine)
{
    _asyncProcessor.StopRoutine(running);
    running = _asyncProcessor.StartRoutine(routine);
}

void BasementFog::StopTimer() { _asyncProcessor.StopRoutine(std::exchange(_timerRoutine, nullptr)); }

Routine BasementFog::RaiseAlarm()
{
    co_await Seconds(_settings.timer);
    _basementFogView.ShowAnimation();
    _audioSystem.PlaySound3DAtTransform("event:/Level2/Frog", _basementFogView.GetTransform());
    co_await Seconds(_settings.timer / 2);
    _eventAggregator.Publish<IAlertEvent>(_basementFogView.GetTransform().GetPosition(), true);
}

Routine BasementFog::Freeze()
{
    _basementFogView.ShowFreeze();
    _audioSystem.PlaySound3DAtTransform("event:/General/MechanicFreezeEffect", _basementFogView.GetTransform());
    co_await Seconds(_settings.stunDuration);
    _basementFogView.HideFreeze();
}

Routine BasementFog::Stun()
{
    _basementFogView.ShowStun();
    _audioSystem.PlaySound3DAtTransform("event:/General/MechanicElectroEffect", _basementFogView.GetTransform());
    co_await Seconds(_settings.stunDuration);
    _basementFogView.StartRoutine(_basementFogView.HideStun());
}
