#pragma once

#include "engine/base/Math.h"
#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/core/events/Publisher.h"

class AlienCatView;
class DifficultyDataHolder;
class HudHandler;
class InputSystem;
class NpcLevelSpawner;
struct IAudioSystem;

struct IAlienCatAlertEvent : IEvent<IAlienCatAlertEvent, const Vector3&, bool>
{
};
struct IAlienCatInteractionCompleteEvent : IEvent<IAlienCatInteractionCompleteEvent>
{
};

// A cat that calls the Ridazizu when the player stays near it, unless he strokes it or puts it out of action.
class AlienCat : public Implements<IPublisher<IAlienCatAlertEvent, IAlienCatInteractionCompleteEvent>, IDisposable>
{
public:
    AlienCat(DifficultyDataHolder& difficultyDataHolder, InputSystem& inputSystem, AlienCatView& catView,
        HudHandler& hudHandler, ::EventAggregator& eventAggregator, NpcLevelSpawner& npcLevelSpawner,
        IAudioSystem& audioSystem);
    void Dispose() override;

    void StartTimer();
    void StopTimer();
    void PetCat();
    void StartStun();
    void StartFreeze();
    void OnInteractionComplete();

private:
    Routine CallRidazizu();
    // Runs on while the cat is switched off; a newer one of its kind takes over.
    Task<> PutOutOfAction(
        std::optional<Cancellation> AlienCat::*running, void (AlienCatView::*begin)(), void (AlienCatView::*end)());

    AlienCatView& _catView;
    NpcLevelSpawner& _npcLevelSpawner;
    float _timer, _stunDuration; // seconds
    std::shared_ptr<Work> _timerCorr;
    std::optional<Cancellation> _freezeCancellation, _stunCancellation; // of the running ones
    bool _canPet = true;
};
