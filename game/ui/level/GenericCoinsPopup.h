/*
 * Declares a confirmation popup that callers configure through one struct of text keys, flags and
 * callbacks. The view translates and displays the struct, while the controller keeps it until a
 * button is pressed.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class GenericCoinsPopup;
class TimeManager;

// A question with a price. The texts are terms.
struct GenericCoinsPopupOpenData
{
    std::string HeaderKey = "ATTENTION_!", BodyKey, GreenButtonKey = "POP_BUT_YES", BlueButtonKey = "POP_BUT_NO";
    // Only displayed: the popup itself takes no coins, so a charge belongs in an action.
    int Coins = 0;
    // Without HasBlueButton the blue button is hidden, and BlueButtonAction can't be reached by a
    // click.
    bool PauseGame = false, HasBlueButton = false;
    // Either may be empty, and its button then just closes the window. They run long after Open
    // returns, so whatever they capture by reference must still exist then.
    std::function<void()> GreenButtonAction, BlueButtonAction; // once it has closed
};

namespace GenericCoinsPopupEvents
{
    enum class BtnType
    {
        Green,
        Blue,
        Close
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class GenericCoinsPopupView : public ViewUi<GenericCoinsPopup, GenericCoinsPopupEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void Show(const GenericCoinsPopupOpenData& data);

private:
    Ref<Text> header, body, coins, greenText, blueText;
    Ref<Button> greenButton, blueButton, closeButton;
    BOOST_DESCRIBE_CLASS(GenericCoinsPopupView, (ScenarioView), (), (),
        (header, body, coins, greenText, blueText, greenButton, blueButton, closeButton))
};

class GenericCoinsPopup : public Extends<Controller<GenericCoinsPopupView>, GenericCoinsPopupEvents::IBtnClick>
{
public:
    GenericCoinsPopup(GenericCoinsPopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager)
        : Extends(view, windowHandler)
        , _timeManager(timeManager)
    {
    }
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<GenericCoinsPopupEvents::IBtnClick>, GenericCoinsPopupEvents::BtnType button) override;

private:
    TimeManager& _timeManager;
    // Spent by the first button press, which moves it out.
    GenericCoinsPopupOpenData _openData;
};
