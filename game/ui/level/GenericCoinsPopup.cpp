/*
 * Shows a question with a number of coins and runs the callback of the button that was pressed.
 * Open keeps the data and fills the view; any of the three buttons then closes the window, and
 * green or blue goes on to its action.
 */
#include "game/ui/level/GenericCoinsPopup.h"

#include "engine/texts/Localisation.h"
#include "game/core/pause/TimeManager.h"

using namespace GenericCoinsPopupEvents;

REGISTER_COMPONENT(GenericCoinsPopupView)

Task<> GenericCoinsPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(greenButton, [this] { Event1(BtnType::Green); });
    OnClick(blueButton, [this] { Event1(BtnType::Blue); });
    OnClick(closeButton, [this] { Event1(BtnType::Close); });
}

void GenericCoinsPopupView::Show(const GenericCoinsPopupOpenData& data)
{
    header->SetText(Localisation::Get(data.HeaderKey));
    body->SetText(Localisation::Get(data.BodyKey));
    coins->SetText(std::to_string(data.Coins));
    greenText->SetText(Localisation::Get(data.GreenButtonKey));
    blueText->SetText(Localisation::Get(data.BlueButtonKey));
    blueButton->GetObject().SetActive(data.HasBlueButton);
}

void GenericCoinsPopup::Open(const std::any& openData)
{
    // The reference form of any_cast throws std::bad_any_cast when the window is opened with
    // anything else.
    _openData = std::any_cast<const GenericCoinsPopupOpenData&>(openData);
    ConcreteView.Show(_openData);
    if (_openData.PauseGame)
        Opening.Pause(_timeManager);
}

void GenericCoinsPopup::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    // Moved to a local before closing, so the action may open this popup again with new data while
    // its own callback stays alive.
    const GenericCoinsPopupOpenData data = std::move(_openData);
    WindowHandler.CloseWindow(Type());
    if (button == BtnType::Green && data.GreenButtonAction)
        data.GreenButtonAction();
    else if (button == BtnType::Blue && data.BlueButtonAction)
        data.BlueButtonAction();
}
