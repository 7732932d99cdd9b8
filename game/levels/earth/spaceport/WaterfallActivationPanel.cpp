/*
 * Runs the fountain and the freezable water around it. A lever reports a press to the panel, which
 * turns the levers, applies the new pressure to collider, flow, splashes and cells, and then
 * announces the status. Cold reaches the jet as a bullet or a stun; the jet only signals it, and
 * the panel runs the timed freeze. Open water handles its own freeze in the same manner. Both take
 * the player's position into account when they turn solid.
 */
#include "game/levels/earth/spaceport/WaterfallActivationPanel.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/ParticleSystem.h"
#include "engine/texts/Localisation.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/markers/HintModel.h"
#include "game/level/props/WaterFlowRendererController.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/player/InputSystem.h"
#include "game/player/effects/ScreenEffects.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(FountainLever)
REGISTER_COMPONENT(FontainPressure)
REGISTER_COMPONENT(EnteredWater)
REGISTER_COMPONENT(WaterfallActivationPanel)

static const char* const freezeSound = "event:/General/MechanicFreezeEffect";
static const char* const lockedSound = "event:/Level2/BasementDoor/BasementDoorLocked";

void FountainLever::OnStart()
{
    if (_leverType == FountainLeverType::LowPressure)
        SetState(true);
}

void FountainLever::SetState(bool isOn)
{
    _isLeverEnable = isOn;
    Tween::Kill(GetTransform());
    // The angle is counted from the rotation stored on waking, not from the present one, so
    // repeated calls don't add up: a lever resting at x = 10 goes to 70 and back to 10.
    Tween::Rotate(GetTransform(), _offRotation + Vector3{isOn ? 60.0f : 0, 0, 0}, 1, true);
}

void FountainLever::Interact()
{
    // The lever that is already on only gives the locked sound; pressure is changed by switching
    // on another one.
    if (_isLeverEnable)
    {
        _audioSystem->PlaySound3DAtTransform(lockedSound, GetTransform());
        return;
    }
    OnLeverActivate.Raise(*this);
    OnInteracted.Raise();
}

void FountainLever::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void FreezableWater::HandleBulletHit(BulletAttribute attributes)
{
    // A hit on ice is ignored, so it neither restarts nor prolongs the freeze.
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze) && !IsFrozen())
        Freeze();
}

void FreezableWater::Stun(StunType type, float, bool)
{
    if (type == StunType::Freeze && !IsFrozen())
        Freeze();
}

void FreezableWater::SetOnTop(const std::vector<SceneObject*>& guests, const Collider& ice)
{
    for (SceneObject* each : guests)
    {
        const Vector3 now = each->GetPosition();
        // Lifts but never lowers: with the ice top at 2, a guest at 1.2 moves to 2.05 and one at 3
        // stays there.
        each->SetPosition({now.x, std::max(now.y, ice.GetBounds().max.y + 0.05f), now.z});
    }
}

FontainPressure::FontainPressure()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, [this](SceneObject&) { waterEffect->SetIsUnderWater(true); });
    _player.Left.Add(this, [this](SceneObject&) { waterEffect->SetIsUnderWater(false); });
}

void FontainPressure::SetFrozen(bool isFrozen)
{
    // The list is copied before the collider stops being a trigger, since afterwards it may no
    // longer count anyone as inside.
    const std::vector<SceneObject*> guests = _player.Get();
    _isFrozen = isFrozen;
    Collider->SetTrigger(!isFrozen);
    if (isFrozen)
        SetOnTop(guests, *Collider);
}

EnteredWater::EnteredWater()
    : _guests(this, &EntityExtensions::IsPlayer)
{
}

void EnteredWater::OnStart()
{
    _waterClip = _audioSystem->PlaySound3DAtTransform("event:/Level3/WaterNormal", GetTransform());
}

void EnteredWater::OnDisable()
{
    if (_waterClip != nullptr)
        _waterClip->Stop();
    // The routine may not get to its own thaw once the component is disabled, so the water is made
    // passable here.
    if (_isFrozen)
        SetSolid(false);
}

void EnteredWater::SetSolid(bool isSolid)
{
    const std::vector<SceneObject*> guests = _guests.Get();
    _isFrozen = isSolid;
    _boxCollider->SetTrigger(!isSolid);
    isSolid ? renderControll->FreezeAction() : renderControll->UnFreezeAction();
    if (isSolid)
        SetOnTop(guests, *_boxCollider);
}

Routine EnteredWater::StayFrozen()
{
    if (_waterClip != nullptr)
        _waterClip->Pause();
    _audioSystem->PlaySound3DAtTransform(freezeSound, GetTransform());
    SetSolid(true);
    // The length is read from the current difficulty as the wait begins; a later change doesn't
    // affect a freeze under way.
    co_await Seconds(_difficultyDataHolder->GetCurrentDifficultySettings().waterFreezeDuration);
    if (_waterClip != nullptr)
        _waterClip->UnPause();
    SetSolid(false);
}

void WaterfallActivationPanel::OnEnable()
{
    for (const Ref<FountainLever>& each : _fontainLevareges)
        each->OnLeverActivate.Add(this, &WaterfallActivationPanel::HandleLever);
    _fontainPressure->OnFreeze.Add(this, &WaterfallActivationPanel::HandleFreeze);
}

void WaterfallActivationPanel::OnDisable()
{
    for (const Ref<FountainLever>& each : _fontainLevareges)
        if (each)
            each->OnLeverActivate.Remove(this, &WaterfallActivationPanel::HandleLever);
    if (_fontainPressure)
        _fontainPressure->OnFreeze.Remove(this, &WaterfallActivationPanel::HandleFreeze);
}

void WaterfallActivationPanel::OnStart()
{
    // Puts flow, levers and status into one known state, whatever the scene was saved with.
    _flowRendController->UnFreezeAction();
    SwitchLevers(FountainLeverType::LowPressure);
    Apply(WaterfallStatus::LowPressure);
}

void WaterfallActivationPanel::SwitchLevers(FountainLeverType type)
{
    // Sets each lever, not just the pressed one, so the one that was on swings back.
    for (const Ref<FountainLever>& each : _fontainLevareges)
        each->SetState(each->LeverType() == type);
}

void WaterfallActivationPanel::HandleLever(FountainLever& lever)
{
    // While the jet is frozen the levers are refused, so the stored status can't be changed by
    // them before the thaw restores it.
    if (_fontainPressure->IsFrozen() || lever.IsLeverEnable())
    {
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Inactive);
        _audioSystem->PlaySound3DAtTransform(lockedSound, GetTransform());
        return;
    }
    SwitchLevers(lever.LeverType());
    // The two enums number their values differently, HighPressure being 0 for a lever and 2 for a
    // status, so a cast would give the wrong pressure.
    Apply(lever.LeverType() == FountainLeverType::HighPressure    ? WaterfallStatus::HighPressure
            : lever.LeverType() == FountainLeverType::LowPressure ? WaterfallStatus::LowPressure
                                                                  : WaterfallStatus::DisabledPressure);
}

void WaterfallActivationPanel::Apply(WaterfallStatus status)
{
    const bool isOn = status != WaterfallStatus::DisabledPressure, isHigh = status == WaterfallStatus::HighPressure;
    _fontainPressure->Collider->SetEnabled(isOn);
    isHigh     ? _flowRendController->SetHighFlow()
        : isOn ? _flowRendController->SetLowFlow()
               : _flowRendController->SetOffFlow();
    // Looked up anew on each change, because the cell is gone from the body once it has been taken
    // elsewhere.
    if (auto* cell = _bodyFontain->GetObject().FindInChildren<EnergyCellView>())
        cell->SetAvailabilityToTakeItem(!isOn);
    // With the jet off, the hint that HandleReach put on a lever has served its purpose.
    if (!isOn)
        for (const Ref<FountainLever>& each : _fontainLevareges)
            _hintModel->HideHint(&each->GetTransform());
    for (const Ref<SceneObject>& each : _fontainSplashParticles)
    {
        each->SetActive(isOn);
        if (auto* particles = each->Find<ParticleSystem>())
            particles->radius = isHigh ? highEffectRadius : lowEffectRadius;
    }
    // Low pressure is the one setting that leaves the cell at the jet's mouth in place.
    if (isHigh || !isOn)
        Flush();
    if (isOn)
        _fontainPressure->Collider->SetRadius(isHigh ? highColliderRadius : lowColliderRadius);
    // Stored before the signal, so a listener that causes a freeze at once still has the new
    // status restored afterwards.
    _currentWaterfallStatus = status;
    OnWaterfallStatusChanged.Raise(status);
}

void WaterfallActivationPanel::HandleReach(const SceneObject& thing)
{
    // Cells elsewhere in the level also fail to be taken at times; only those under the two
    // fountain transforms concern this panel.
    if (!thing.IsChildOf(_bodyFontain->GetObject()) && !thing.IsChildOf(energyCellFountainPressure->GetObject()))
        return;
    _windowHandler->OpenWindow(WindowType::PopupText, Localisation::Get("PORT_CELL_IN_WATER"));
    for (const Ref<FountainLever>& each : _fontainLevareges)
        if (each->LeverType() == FountainLeverType::DisablePressure)
            _hintModel->ShowHint({each->GetTransform(), HintType::AttentionIcon, HintAxis::Top, {}, {}, {}});
}

void WaterfallActivationPanel::Flush()
{
    auto* cell = energyCellFountainPressure->GetObject().FindInChildren<EnergyCellView>();
    if (cell == nullptr)
        return;
    // Detaching the cell also takes it out of the search above, so a later Flush finds nothing and
    // doesn't push it again.
    cell->GetObject().SetParent(nullptr);
    cell->SetAvailabilityToTakeItem(true);
    if (Rigidbody* body = cell->Rigidbody())
        body->AddForce({float(Random::Range(10, 20)), 0, 0}, ForceMode::Impulse);
}

Routine WaterfallActivationPanel::StayFrozen()
{
    _audioSystem->PlaySound3DAtTransform(freezeSound, GetTransform());
    _fontainPressure->SetFrozen(true);
    _flowRendController->FreezeAction();
    // FrozenPressure is announced but not stored. A jet frozen at HighPressure therefore reports
    // FrozenPressure now and HighPressure after the wait.
    OnWaterfallStatusChanged.Raise(WaterfallStatus::FrozenPressure);
    co_await Seconds(_difficultyDataHolder->GetCurrentDifficultySettings().waterFreezeDuration);
    _fontainPressure->SetFrozen(false);
    _flowRendController->UnFreezeAction();
    OnWaterfallStatusChanged.Raise(_currentWaterfallStatus);
}
