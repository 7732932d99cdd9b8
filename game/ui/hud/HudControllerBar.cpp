/*
 * Connects the on-screen action buttons with InputSystem in both directions. Button states flow
 * from InputSystem to the buttons through connections made once in the constructor, while presses
 * flow back through connections made at each opening. HudHandler and SettingsHolder supply
 * visibility and opacity, which are read once on opening and followed by signal afterwards.
 */
#include "game/ui/hud/HudControllerBar.h"

#include "game/data/records/SettingsHolder.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(HudControllerBarView)

HudControllerBar::HudControllerBar(HudControllerBarView& view, ::IWindowHandler& windowHandler,
    InputSystem& inputSystem, HudHandler& hudHandler, ScreenHintsHandler& screenHintsHandler,
    SettingsHolder& settingsHolder)
    : Extends(view, windowHandler)
    , _inputSystem(inputSystem)
    , _hudHandler(hudHandler)
    , _settingsHolder(settingsHolder)
{
    screenHintsHandler.SetScreenHints(view.ScreenHints());
    // Also while a film has closed it: nobody tells them again what they missed.
    _inputSystem.OnSpecialButtonStateChange.Add(
        &view.SpecialActionBtn(), &HudActionButtons<SpecialButtonStates>::SetState);
    _inputSystem.OnThrowButtonStateChange.Add(&view.ThrowBtn(), &HudActionButtons<ThrowButtonStates>::SetState);
}

void HudControllerBar::Open(const std::any&)
{
    // HudHandler raises its signal only when a setter is called, so the present state is read here
    // first. Without this the bar would keep its old look until the next change.
    ConcreteView.SetControlsActive(_hudHandler.IsHudActive());
    ConcreteView.SetUiControllAlpha(_settingsHolder.ControlsUIOpacity());
    Subscribe();
}

void HudControllerBar::Subscribe()
{
    // Listening through Opening ties a connection to the current opening. Subscribe runs at every
    // Open, so connections that outlived it would pile up and one press would be handled several
    // times.
    const auto connect
        = [this](auto& signal, auto* listener, auto handler) { Opening.Listen(signal, listener, handler); };
    connect(_hudHandler.OnHudActiveSet, this, &HudControllerBar::OnHudActiveSet);
    connect(_hudHandler.OnSitButtonAnimate, this, &HudControllerBar::OnSitButtonAnimate);
    connect(_hudHandler.OnMakeSpecialButtonOnTopOfAllWindows, this,
        &HudControllerBar::OnMakeSpecialButtonOnTopOfAllWindows);
    connect(_settingsHolder.OnControlsOpacityChanged, this, &HudControllerBar::OnControllsOpacityChanged);

    connect(ConcreteView.SitJumpBtn().OnSitPressed, &_inputSystem, &InputSystem::OnSitInvoke);
    connect(ConcreteView.SitJumpBtn().OnJumpPressed, &_inputSystem, &InputSystem::OnJumpInvoke);
    connect(ConcreteView.ThrowBtn().Pressed, &_inputSystem, &InputSystem::OnThrowStartInvoke);
    connect(ConcreteView.ThrowBtn().Released, &_inputSystem, &InputSystem::OnThrowEndInvoke);
    connect(ConcreteView.ThrowBtn().Cancelled, &_inputSystem, &InputSystem::OnThrowCancelInvoke);
    connect(ConcreteView.ThrowBtn().OnViewInfo, &_inputSystem, &InputSystem::OnViewInfoInvoke);

    SpecialActionButtonController& special = ConcreteView.SpecialActionBtn();
    // These five states share one handler. A new state that should count as an interaction belongs
    // in this list, otherwise its click isn't connected to anything here.
    for (const SpecialButtonStates state : {SpecialButtonStates::Interact, SpecialButtonStates::Locked,
             SpecialButtonStates::UseKey, SpecialButtonStates::UseFaucet, SpecialButtonStates::TakeItem})
        connect(special.OnClick(state), &_inputSystem, &InputSystem::OnInteractInvoke);
    connect(special.OnClick(SpecialButtonStates::ReloadGun), &_inputSystem, &InputSystem::OnReloadGunInvoke);
    connect(special.OnClick(SpecialButtonStates::ReloadTrap), &_inputSystem, &InputSystem::OnReloadTrapInvoke);
    connect(special.OnClick(SpecialButtonStates::Fire), &_inputSystem, &InputSystem::OnFireInvoke);
    // The shop state has two listeners, so one press invokes both shop calls of InputSystem.
    connect(special.OnClick(SpecialButtonStates::Shop), &_inputSystem, &InputSystem::OnMrZodShopInvoke);
    connect(special.OnClick(SpecialButtonStates::Shop), &_inputSystem, &InputSystem::OnTerminalShopInvoke);
    connect(special.OnClick(SpecialButtonStates::SecretQuest), &_inputSystem, &InputSystem::OnSecretQuestInvoke);
    connect(special.OnClick(SpecialButtonStates::InteractHomeDoor), &_inputSystem, &InputSystem::OnHomeDoorInvoke);
}

// Raises the special button alone by giving it a canvas with its own sorting, while the rest of
// the bar stays where it is. With the top window at order 40 the button gets 41. The order is read
// at the moment of the call and doesn't follow windows opened later. Passing false destroys that
// canvas, and does nothing if there is none.
void HudControllerBar::OnMakeSpecialButtonOnTopOfAllWindows(bool isOnTop)
{
    SceneObject& button = ConcreteView.SpecialActionBtn().GetObject();
    if (isOnTop)
    {
        auto& canvas = button.Add<Canvas>();
        canvas.SetOverridesSorting(true);
        canvas.SetSortingOrder(WindowHandler.GetTopWindow()->View().GetCanvas().GetSortingOrder() + 1);
    }
    else if (auto* canvas = button.Find<Canvas>())
        canvas->Destroy();
}
