/*
 * Wires the buttons of shop tiles: a press plays a sound and is passed on as Clicked, and a
 * subclass may add its own action to the same control. TimerBuyButton polls the time left for the
 * product it follows and swaps the advert icon for a countdown. It raises CountingChanged when
 * counting starts or stops, not on each tick, and listeners read the state from IsCounting.
 */
#include "game/shop/tiles/ShopButtons.h"

#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/shop/ShopViewedAds.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/feedback/UiTimerController.h"

REGISTER_COMPONENT(ButtonView)
REGISTER_COMPONENT(SkinBoxInfoButtonView)
REGISTER_COMPONENT(BuyButton)
REGISTER_COMPONENT(TimerBuyButton)

void ButtonView::OnWake()
{
    View::OnWake();
    button->clicked.Add(this,
        [this]
        {
            _audioSystem->PlaySound("event:/UI/Button");
            Clicked.Raise();
        });
}

void ButtonView::OnPop()
{
    View::OnPop();
    button->SetInteractable(true);
}

void SkinBoxInfoButtonView::OnWake()
{
    ButtonView::OnWake();
    Button().clicked.Add(this, [this] { _windowHandler->OpenWindow(WindowType::SkinBoxesInfo); });
}

void BuyButton::SetText(const std::string& value) { text->SetText(value); }
void BuyButton::SetTerm(const std::string& term) { text->SetTerm(term); }

void TimerBuyButton::OnPop()
{
    BuyButton::OnPop();
    // Forgets the last use's product; with an empty one Look takes 0 seconds and doesn't ask the
    // controller.
    Follow({});
}

void TimerBuyButton::Follow(const std::string& product)
{
    _product = product;
    _nextLook = 0;
    Look();
}

void TimerBuyButton::OnFrame()
{
    constexpr double between = 0.25; // seconds
    const double now = FrameLoop::Current().GetClock().realTime;
    if (now < _nextLook)
        return;
    _nextLook = now + between;
    Look();
}

void TimerBuyButton::Look()
{
    const int left = _product.empty() ? 0 : _viewedAdsController->GetTimeLeft(_product);
    countDownText->SetText(UiTimerController::Format(std::chrono::seconds(left), "mm:ss"));
    const bool isCounting = left > 0;
    // From 0 to 30 seconds left this goes on to swap and raise; from 30 to 29 only the text
    // changes.
    if (std::exchange(_isCounting, isCounting) == isCounting)
        return;
    countDownText->GetObject().SetActive(_isCounting);
    adIcon->SetActive(!_isCounting);
    CountingChanged.Raise();
}
