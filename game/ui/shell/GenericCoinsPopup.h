/*
 * Declares a popup whose texts, price and button actions come from one data struct. The controller
 * hands the struct to the view's Show and keeps it until a click, sent back as IBtnClick, picks an
 * action from it.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/shell/GenericCoinsPopupOpenData.h"

class GenericCoinsPopup;
class TimeManager;

namespace GenericCoinsPopupEvents
{
    enum class BtnType
    {
        Green = 0,
        Blue = 1,
        Close = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class GenericCoinsPopupView : public ViewUi<GenericCoinsPopup, GenericCoinsPopupEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    // Sets every text and switches both optional parts, the blue button and the coins group, on or
    // off at each call, so nothing of an earlier opening remains.
    void Show(const GenericCoinsPopupOpenData& data);

private:
    Ref<Button> greenBtn, blueBtn, closeBtn;
    Ref<Text> header, body, greenBtnText, blueBtnText, coinsText;
    Ref<SceneObject> coinsGroup;
    BOOST_DESCRIBE_CLASS(GenericCoinsPopupView, (ScenarioView), (), (),
        (greenBtn, blueBtn, closeBtn, header, body, greenBtnText, blueBtnText, coinsText, coinsGroup))
};

// A question with a price, asked by whoever fills GenericCoinsPopupOpenData. It takes no apples itself.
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
    // Kept from Open until the click: whatever the actions capture must still be valid by then.
    GenericCoinsPopupOpenData _data;
};
