/*
 * Runs a lever puzzle that opens the lock when every lever is turned on. A pull flips the lever
 * and raises CheckCombo, which the lock listens to while enabled; CheckCombination then solves the
 * lock or shows that the setting is still wrong. Solving and forcing it open share Solve, which
 * unlocks, saves and changes the lamps a second later. While _isDoorOpened is set, Interact on a
 * lever that knows its lock brings a popup instead of a turn.
 */
#include "game/level/locks/LockRandomLevers.h"

#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/player/InputSystem.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(LockRandomLeversLever)
REGISTER_COMPONENT(LockRandomLevers)

void LockRandomLeversLever::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void LockRandomLeversLever::Interact()
{
    if (_randomLeverage && _randomLeverage->IsDoorOpened())
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::DOOR_OPEN());
    else
        Use();
    OnInteracted.Raise();
}

void LockRandomLeversLever::Use()
{
    _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(false, SubEventId::GameWindow, _entityName);
    // The turn comes before the signal, since CheckCombination reads turnOn when it is raised.
    Press();
    CheckCombo.Raise();
}

void LockRandomLeversLever::Press()
{
    turnOn = !turnOn;
    SetStartPos();
    _audioSystem->PlaySound("event:/Interactable/LeverArm");
}

void LockRandomLeversLever::SetStartPos()
{
    // Ends a turn still under way, so that two quick presses don't leave two turns working on one
    // lever.
    Tween::Kill(GetTransform());
    Tween::Rotate(GetTransform(), (turnOn ? pushedLeverageRot : startLeverageRot).EulerAngles(), 0.7f, true);
}

void LockRandomLevers::OnEnable()
{
    for (const auto& lever : _leverage)
        if (lever)
            lever->CheckCombo.Add(this, &LockRandomLevers::CheckCombination);
}

void LockRandomLevers::OnDisable()
{
    LockBase::OnDisable();
    for (const auto& lever : _leverage)
        if (lever)
            lever->CheckCombo.Remove(this, &LockRandomLevers::CheckCombination);
}

void LockRandomLevers::OnStart()
{
    // An unlock may come before the start. Its lamps are green, and SetLevers would make them red
    // and reset the levers.
    if (_isDoorOpened)
        return SetLamps({0, 1, 0, 1});
    SetLevers();
}

void LockRandomLevers::SetLevers()
{
    SetLamps({1, 0, 0, 1});
    const int up = Random::Range(0, int(_leverage.size()));
    for (std::size_t i = 0; i < _leverage.size(); ++i)
        if (_leverage[i])
        {
            // With three levers and up at 1, levers 0 and 2 start on and lever 1 off. One pull of
            // lever 1 solves it, while a pull of lever 0 turns that one off as well.
            _leverage[i]->turnOn = int(i) != up;
            _leverage[i]->SetStartPos();
        }
}

void LockRandomLevers::CheckCombination()
{
    ++_turnsCount;
    // An empty entry counts as not turned on.
    if (std::all_of(_leverage.begin(), _leverage.end(), [](const auto& lever) { return lever && lever->turnOn; }))
    {
        Solve();
        _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(
            true, SubEventId::GameWindow, _leverage.front()->EntityName());
        return;
    }
    ShowOnMonitor(false);
    // The popup comes at pulls 3, 6, 9 and so on; other wrong pulls only colour the monitor.
    // SetLocked doesn't reset the count.
    if (_turnsCount % 3 == 0)
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::COMBINATION_WRONG());
}

void LockRandomLevers::ForceOpen()
{
    if (!_isDoorOpened)
        Solve();
}

void LockRandomLevers::Solve()
{
    // Comes before LightUp, which reads _isDoorOpened again after its wait.
    SetUnlocked();
    KeepOpen();
    Save();
    LightUp();
}

Task<> LockRandomLevers::LightUp()
{
    co_await Seconds(1);
    // If it was locked again within that second, the lamps have to stay as SetLevers left them.
    if (!_isDoorOpened)
        co_return;
    SetLamps({0, 1, 0, 1});
    PlayFlat("event:/General/AlienLock");
}

void LockRandomLevers::SetUnlocked()
{
    _isDoorOpened = true;
    LockBase::SetUnlocked();
    ShowOnMonitor(true);
}

// Solved levers only say so: locked again, it has to be solved anew.
void LockRandomLevers::SetLocked()
{
    LockBase::SetLocked();
    _isDoorOpened = false;
    ShowOnMonitor(false);
    SetLevers();
}

void LockRandomLevers::ShowOnMonitor(bool isSolved) const
{
    if (_monitorMaterial)
        _monitorMaterial->GetMaterial()->SetColor(isSolved ? Color{0.3f, 1, 0.4f, 1} : Color{1, 0.6f, 0.1f, 1});
}

void LockRandomLevers::SetLamps(const Color& color) const
{
    if (_lampsMaterial)
        _lampsMaterial->GetMaterial()->SetColor(color);
}
