#include "game/ai/creatures/AlienCat.h"

#include "game/ai/creatures/AlienCatView.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"

static constexpr float callDelay = 3; // seconds after the pounce

AlienCat::AlienCat(DifficultyDataHolder& difficultyDataHolder, InputSystem& inputSystem, AlienCatView& catView,
    HudHandler& hudHandler, ::EventAggregator& eventAggregator, NpcLevelSpawner& npcLevelSpawner,
    IAudioSystem& audioSystem)
    : _catView(catView)
    , _npcLevelSpawner(npcLevelSpawner)
{
    EventAggregator = eventAggregator;
    const AlienCatSettings& settings = difficultyDataHolder.GetCurrentDifficultySettings().catSettings;
    _timer = settings.timer;
    _stunDuration = settings.stunDuration;
    _catView.Init(inputSystem, settings.detectRange, hudHandler, audioSystem);
    _catView.OnPlayerEntered.Add(this, &AlienCat::StartTimer);
    _catView.OnPlayerExited.Add(this, &AlienCat::StopTimer);
    _catView.OnInteracted.Add(this, &AlienCat::PetCat);
    _catView.OnCatStunned.Add(this, &AlienCat::StartStun);
    _catView.OnCatFrozen.Add(this, &AlienCat::StartFreeze);
    _catView.OnInteractionComplete.Add(this, &AlienCat::OnInteractionComplete);
}

void AlienCat::Dispose()
{
    for (const auto& each : {_freezeCancellation, _stunCancellation})
        if (each)
            each->Cancel();
    _catView.OnPlayerEntered.Remove(this, &AlienCat::StartTimer);
    _catView.OnPlayerExited.Remove(this, &AlienCat::StopTimer);
    _catView.OnInteracted.Remove(this, &AlienCat::PetCat);
    _catView.OnCatStunned.Remove(this, &AlienCat::StartStun);
    _catView.OnCatFrozen.Remove(this, &AlienCat::StartFreeze);
    _catView.OnInteractionComplete.Remove(this, &AlienCat::OnInteractionComplete);
}

void AlienCat::StartTimer()
{
    StopTimer();
    _timerCorr = _catView.StartRoutine(CallRidazizu());
}

void AlienCat::StopTimer() { _catView.StopRoutine(std::exchange(_timerCorr, nullptr)); }

Routine AlienCat::CallRidazizu()
{
    _catView.AnimateStand();
    co_await Seconds(_timer);
    _catView.AnimatePounce();
    co_await Seconds(callDelay);
    const Vector3 place = _catView.NoisePoint();
    Event1(place, false);
    if (Ridazizu* ridazizu = _npcLevelSpawner.Ridazizu())
        ridazizu->StartWalkToNoise(place, NoiseSource::Chase);
}

void AlienCat::PetCat()
{
    if (!_canPet)
        return _catView.RefuseInteraction();
    StopTimer();
    _catView.PetCat();
}

void AlienCat::OnInteractionComplete() { Event2(); }

void AlienCat::StartStun()
{
    PutOutOfAction(&AlienCat::_stunCancellation, &AlienCatView::StunCat, &AlienCatView::UnStunCat);
}

void AlienCat::StartFreeze()
{
    PutOutOfAction(&AlienCat::_freezeCancellation, &AlienCatView::FreezeCat, &AlienCatView::UnFreezeCat);
}

Task<> AlienCat::PutOutOfAction(
    std::optional<Cancellation> AlienCat::*running, void (AlienCatView::*begin)(), void (AlienCatView::*end)())
{
    StopTimer();
    if (this->*running)
        (this->*running)->Cancel();
    const Cancellation cancellation;
    this->*running = cancellation;
    (_catView.*begin)();
    _canPet = false;
    co_await Seconds(_stunDuration).Unless(cancellation);
    if (cancellation.IsCancelled())
        co_return;
    (this->*running).reset();
    (_catView.*end)();
    _canPet = true;
}
