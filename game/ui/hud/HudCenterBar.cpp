/*
 * Controls the target circle in the middle of the HUD. Each opening subscribes anew and takes over
 * the present visibility and opacity. The raycaster's signals then switch between the active and
 * the passive target and show or hide the circle, while the throw signals hide it at the start and
 * bring it back at the end.
 */
#include "game/ui/hud/HudCenterBar.h"

#include "game/data/records/SettingsHolder.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(HudCenterBarView)

static void Show(const Ref<SceneObject>& object, bool isShown)
{
    // Scene references may be left unset; such a part is skipped.
    if (object)
        object->SetActive(isShown);
}

void TargetCircleData::SetTargetInteractable(bool isInteractable) const
{
    Show(activeTarget, isInteractable);
    Show(passiveTarget, !isInteractable);
}

void TargetCircleData::TargetCircleSetActive(bool isActive) const { Show(targetCircle, isActive); }

void TargetCircleData::SetToDefault() const
{
    // The view begins without force, with the circle shown and the passive target, until the
    // raycaster reports something.
    SetForceCircle(0);
    TargetCircleSetActive(true);
    SetTargetInteractable(false);
}

Task<> HudCenterBarView::Initialize()
{
    co_await ScenarioView::Initialize();
    _targetCircleData.SetToDefault();
}

HudCenterBar::HudCenterBar(HudCenterBarView& view, ::IWindowHandler& windowHandler, InputSystem& inputSystem,
    SettingsHolder& settingsHolder, HudHandler& hudHandler, PlayerRaycaster& playerRaycaster,
    PlayerAction& playerAction, PlayerStateHolder& playerStateHolder)
    : Extends(view, windowHandler)
    , _inputSystem(inputSystem)
    , _settingsHolder(settingsHolder)
    , _hudHandler(hudHandler)
    , _playerRaycaster(playerRaycaster)
    , _playerAction(playerAction)
    , _playerStateHolder(playerStateHolder)
{
}

void HudCenterBar::Open(const std::any&)
{
    Subscribe();
    ConcreteView.SetUiPointerActive(_hudHandler.IsHudActive());
    ConcreteView.SetUiPointerAlpha(_settingsHolder.PointerUIOpacity());
}

void HudCenterBar::Subscribe()
{
    // Opening drops these subscriptions when the window closes, so Open can call this each time
    // without a handler running twice.
    const auto connect = [this](auto& signal, auto handler) { Opening.Listen(signal, this, handler); };
    connect(_inputSystem.OnThrowStart, &HudCenterBar::ThrowStart);
    connect(_inputSystem.OnThrowEnd, &HudCenterBar::ThrowStop);
    // A cancelled throw resets the circle just as a finished one does.
    connect(_inputSystem.OnThrowCancel, &HudCenterBar::ThrowStop);
    connect(_playerAction.OnThrowHold, &HudCenterBar::ThrowHold);
    connect(_playerRaycaster.OnTarget, &HudCenterBar::SetInteractable);
    connect(_playerRaycaster.OffTarget, &HudCenterBar::SetNonInteractable);
    connect(_playerRaycaster.Enabled, &HudCenterBar::ActivateTargetCircle);
    connect(_playerRaycaster.Disabled, &HudCenterBar::DeactivateTargetCircle);
    connect(_settingsHolder.OnPointerOpacityChanged, &HudCenterBar::OnPointerOpacityChanged);
    connect(_hudHandler.OnHudActiveSet, &HudCenterBar::OnHudActiveSet);
}

void HudCenterBar::SetInteractable()
{
    // Relies on FoundTarget being set whenever OnTarget is raised.
    const auto* thing = _playerRaycaster.FoundTarget->Find<IHighlightableObject>();
    // A target without IHighlightableObject counts as interactable; one that has it counts only
    // while its highlight is enabled.
    ConcreteView.TargetCircle().SetTargetInteractable(thing == nullptr || thing->IsHighlightEnabled());
}

bool HudCenterBar::IsThrowAvailable() const
{
    // One of these states is enough to refuse.
    for (const PlayerState state : {PlayerState::IsDroppingItem, PlayerState::IsHidingItem, PlayerState::IsSwipingItem,
             PlayerState::IsTakingItemFromInventory})
        if (_playerStateHolder.HasState(state))
            return false;
    return true;
}

void HudCenterBar::ThrowStart()
{
    // If the throw isn't available, the circle stays as it is. ThrowStop doesn't ask, so it
    // activates the circle in both cases.
    if (IsThrowAvailable())
        DeactivateTargetCircle();
}

void HudCenterBar::ThrowStop()
{
    // Takes the same path as OnThrowHold, with 0, so that the force is reset before the circle
    // returns.
    ThrowHold(0);
    ActivateTargetCircle();
}
