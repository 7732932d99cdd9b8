/*
 * Fills a popup from the data it is opened with and runs the action that belongs to the pressed
 * button. The view turns each click into one event with a BtnType; the controller looks the action
 * up in its own copy of the data, since the click comes long after Open has returned.
 */
#include "game/ui/shell/GenericCoinsPopup.h"

using namespace GenericCoinsPopupEvents;

REGISTER_COMPONENT(GenericCoinsPopupView)

Task<> GenericCoinsPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(greenBtn, [this] { Event1(BtnType::Green); });
    OnClick(blueBtn, [this] { Event1(BtnType::Blue); });
    OnClick(closeBtn, [this] { Event1(BtnType::Close); });
}

void GenericCoinsPopupView::Show(const GenericCoinsPopupOpenData& data)
{
    header->SetTerm(data.HeaderKey);
    body->SetTerm(data.BodyKey);
    greenBtnText->SetTerm(data.GreenButtonKey);
    blueBtnText->SetTerm(data.BlueButtonKey);
    blueBtn->GetObject().SetActive(data.HasBlueButton);
    coinsText->SetText(std::to_string(data.Coins));
    // With the default of 0 coins the text is still set, but its group is hidden; with 50 the
    // group appears and reads "50".
    coinsGroup->SetActive(data.Coins > 0);
}

void GenericCoinsPopup::Open(const std::any& openData)
{
    const auto* data = std::any_cast<GenericCoinsPopupOpenData>(&openData);
    // The pointer form of any_cast gives null instead of throwing when the any is empty or holds
    // another type.
    if (data == nullptr)
        return Close();
    _data = *data;
    ConcreteView.Show(_data);
    if (_data.PauseGame)
        Opening.Pause(_timeManager);
}

void GenericCoinsPopup::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    // The action is copied out before Close, so it no longer depends on _data when it runs. The
    // close button, or a button whose action was left unset, gives an empty function, and the
    // popup just closes.
    const auto action = button == BtnType::Green ? _data.GreenButtonAction
        : button == BtnType::Blue                ? _data.BlueButtonAction
                                                 : nullptr;
    Close();
    if (action)
        action();
}
