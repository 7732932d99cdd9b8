/*
 * Declares the golden apple display and its events. The view holds the button, text and images and
 * reports a press as an IBtnClick event. The controller answers it and feeds the view with
 * balance, opacity and visibility.
 */
#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class DifficultyDataHolder;
class HudHandler;
class HudTopBar;
class SettingsHolder;
class UiCoinsUpdater;
struct IApplesHolder;
namespace HudTopBarEvents
{
    enum class BtnType
    {
        Balance = 0
    };
    // The event carries the type of the button pressed, so another button could share it, but the
    // handler would then have to tell them apart.
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class HudTopBarView : public ViewUi<HudTopBar, HudTopBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    void SetBalanceText(const std::string& text) { _balanceText->SetText(text); }
    // Unlike a plain alpha setter, this one enforces a lower limit, so the value passed may differ
    // from the one applied.
    void SetUiControlAlphaWithMin(float alpha);
    // Also dims the text and both images, which the button's own state isn't relied on to do.
    void SetInteractableBalanceButton(bool isInteractable);
    // Handed to UiCoinsUpdater when apples are added.
    Transform& BalanceImageTransform() const { return _balanceImage->GetTransform(); }

private:
    Ref<Button> _balanceBtn;
    Ref<Text> _balanceText;
    Ref<Image> _additionalImage, _balanceImage;
    Ref<CanvasGroup> _uiAndMinAlpha;
    BOOST_DESCRIBE_CLASS(HudTopBarView, (ScenarioView), (), (),
        (_balanceBtn, _balanceText, _additionalImage, _balanceImage, _uiAndMinAlpha))
};

// The player's golden apples; new ones fly there. A press leads to the shop, but not in the mode of the ghost.
class HudTopBar : public Extends<Controller<HudTopBarView>, HudTopBarEvents::IBtnClick>
{
public:
    HudTopBar(HudTopBarView& view, IWindowHandler& windowHandler, IApplesHolder& applesHolder,
        SettingsHolder& settingsHolder, HudHandler& hudHandler, DifficultyDataHolder& difficulty,
        UiCoinsUpdater& uiCoinsUpdater);
    void Open(const std::any&) override;
    void OnEvent(EventTag<HudTopBarEvents::IBtnClick>, HudTopBarEvents::BtnType button) override;

private:
    void OnHudActiveSet(bool isActive) { ConcreteView.SetActive(isActive); }
    void OnOpacityChanged(float opacity) { ConcreteView.SetUiControlAlphaWithMin(opacity); }
    // Writes the current balance at once, without animation; also used to fill the text on
    // opening.
    void OnBalanceChange();
    // The amount is what was added, not the new total, which is read from the holder.
    void OnApplesAdd(int amount);

    IApplesHolder& _applesHolder;
    SettingsHolder& _settingsHolder;
    HudHandler& _hudHandler;
    DifficultyDataHolder& _difficulty;
    UiCoinsUpdater& _uiCoinsUpdater;
};
