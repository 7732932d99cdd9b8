/*
 * Runs the prize reel window, from opening it to taking the gift. Open fills the strip and starts
 * a loop that brings buttons and timers up to date five times a second. A press comes from the
 * view as an event; if CanRoll lets it through, Roll has the gift controller draw the prize, and
 * the strip then moves to a card that shows it. A roll for an advert first waits for the video
 * outside of the opening, so it has to look whether the window is still open. Take and Close both
 * end in OnClose.
 */
#include "game/menu/prizereel/PopupRandomGiftSpinner.h"

#include "engine/animation/Tween.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/pause/TimeManager.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/SpritesHolder.h"
#include "game/menu/GiftSpinnerController.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/shell/feedback/UiTimerController.h"
#include "game/ui/shell/widgets/PulsatingButton.h"

using PopupRandomGiftSpinnerEvents::BtnType;

REGISTER_COMPONENT(GiftCard)
REGISTER_COMPONENT(GiftEffects)
REGISTER_COMPONENT(GiftScrollingPanel)
REGISTER_COMPONENT(PopupRandomGiftSpinnerView)

namespace
{
    constexpr double secondsToClose = 3; // until the close button comes, when there is something to roll for
}

// The item comes by value, since the coroutine may still wait for the sprite when the caller's
// copy is gone. With both flags set neither IsCoins nor IsSkinBox holds, and the card goes by
// itemType.
Task<> GiftCard::InitializeCard(RewardItem item)
{
    _item = item;
    SetQuestion(false);
    ActivateSelectEffects(false);
    _countLabel->SetText("x" + std::to_string(item.count));
    if (item.IsCoins() || item.IsSkinBox())
    {
        // The prize card is filled again at a later roll, so an item's old description has to go.
        _itemDescription->SetText({});
        _title->SetTerm(item.IsCoins() ? "APPLES" : "SKINBOX");
        _iconImage->SetSprite(Assets::Load<Sprite>(item.IsCoins() ? "GoldenApple" : "SkinBox"));
        co_return;
    }
    const ItemConf info = _configHolder->ItemsConfig().GetConfByItemType(item.itemType);
    _title->SetTerm(info.name);
    _itemDescription->SetTerm(info.description);
    _iconImage->SetSprite(co_await _spritesHolder->GetSpriteByItemType(item.itemType));
}

void GiftCard::SetQuestion(bool isHidden)
{
    _question->SetActive(isHidden);
    _iconImage->GetObject().SetActive(!isHidden);
    _title->GetObject().SetActive(!isHidden);
    _itemDescription->GetObject().SetActive(!isHidden);
    _countLabel->GetObject().SetActive(!isHidden);
}

void GiftCard::ActivateSelectEffects(bool isChosen)
{
    constexpr float chosenScale = 1.15f, seconds = 0.3f;
    _shineImage->SetActive(isChosen);
    // A scaling still under way would pull against the new one. The new one runs on the real
    // clock, as the open window pauses the game.
    Tween::Kill(GetTransform());
    Tween::Scale(GetTransform(), Vector3::one * (isChosen ? chosenScale : 1), seconds)
        .SetEase(Ease::OutBack)
        .SetClock(TweenClock::Real);
}

void GiftEffects::OnPop()
{
    ModelStage::OnPop();
    for (const Ref<ParticleSystem>& each : {_scrollingEffect, _givenGiftEffect})
    {
        // The effects come from a pool and may still hold particles of an earlier opening.
        each->Stop();
        each->Clear();
    }
}

void GiftEffects::ShowRoll()
{
    _givenGiftEffect->Stop();
    _scrollingEffect->Play();
}

void GiftEffects::ShowGift()
{
    _scrollingEffect->Stop();
    _givenGiftEffect->Play();
}

// Brings the strip back to its start and fills it up to CardCount, going round the prizes: with 4
// of them card 22 shows prizes[22 % 4], the third. A full strip keeps its cards, and only the
// marks on two of them are set anew. With no prizes an empty strip stays empty, and nothing can be
// rolled.
Task<> GiftScrollingPanel::InitializePanel(std::vector<RewardItem> prizes)
{
    Tween::Kill(*this);
    Place(0);
    // A second filling beside the first could go past CardCount, and IsReady, which tests for
    // equality, would then fail.
    if (_isFilling || prizes.empty())
        co_return;
    _isFilling = true;
    while (!IsReady())
    {
        auto* card = co_await _infrastructure->ViewPool.PopAsync<GiftCard>("GiftCard", &_rectRoot->GetTransform());
        // Not awaited, so icons may arrive late; Rotate does wait for the one that counts.
        card->InitializeCard(prizes[_views.size() % prizes.size()]);
        _views.emplace_back(card);
    }
    _isFilling = false;
    _views[PrizeCard]->ActivateSelectEffects(false);
    _views[MiddleCard]->SetQuestion(true);
}

void GiftScrollingPanel::Place(float cardsPassed) { _rectRoot->SetAnchoredPosition({-_pitch * cardsPassed, 0}); }

Task<> GiftScrollingPanel::Rotate(RewardItem prize)
{
    _infrastructure->AudioSystem.PlaySound("event:/General/RandomPrizeReelsSound");
    _views[MiddleCard]->SetQuestion(false);
    co_await _views[PrizeCard]->InitializeCard(prize);
    // The strip moves by 22 - 12 = 10 cards, at a pitch of 260 to x = -2600, where card 22 stands
    // in the place of card 12.
    const Tween roll = Tween::Make(
        *this, _seconds, [] {}, [this](float part) { Place(part * float(PrizeCard - MiddleCard)); });
    roll.SetEase(Ease::InOutBack).SetClock(TweenClock::Real);
    if (_effects)
        _effects->ShowRoll();
    co_await roll.GetTask();
    if (_effects)
        _effects->ShowGift();
    _views[PrizeCard]->ActivateSelectEffects(true);
}

Task<> PopupRandomGiftSpinnerView::Initialize()
{
    OnClick(_takeButton, [this] { Event1(BtnType::Take); });
    OnClick(_closeBtn, [this] { Event1(BtnType::Close); });
    const auto wire = [this](const Ref<PulsatingButton>& button, BtnType type)
    {
        button->Button().clicked.Add(this,
            [this, type]
            {
                PlayButtonSound();
                Event1(type);
            });
    };
    wire(_adsSpinButton, BtnType::ReSpin);
    wire(_spinButton, BtnType::Spin);
    co_return;
}

Task<> PopupRandomGiftSpinnerView::OnPop()
{
    co_await ScenarioView::OnPop();
    auto* effects = co_await Infrastructure().ViewPool.PopAsync<GiftEffects>("GiftEffects");
    effects->ShowIn(*_effectsPicture);
    _giftScrollingPanel->SetEffects(*effects);
    Opening.AtEnd(
        [effects = Ref(*effects)]
        {
            if (effects)
                effects->Push.Raise();
        });
}

// Either the free button stands there, or the advert and take buttons. A label with 0 seconds is
// hidden, and parts of a second are cut off: 3725.9 shows as 01:02:05.
void PopupRandomGiftSpinnerView::Show(const State& state)
{
    const auto showTime = [](Text& label, double seconds)
    {
        label.GetObject().SetActive(seconds > 0);
        label.SetText(
            UiTimerController::Format(std::chrono::seconds(std::int64_t(std::max(seconds, 0.0))), "hh\\:mm\\:ss"));
    };
    _spinButton->Button().GetObject().SetActive(state.isFreeShown);
    _spinButton->Button().SetInteractable(state.canFree);
    _spinButton->SetPulsating(state.isFreeShown && state.canFree);
    showTime(*_freeSpinLabelTimer, state.isFreeShown ? 0 : state.freeTimeLeft);
    _adsSpinButton->Button().GetObject().SetActive(!state.isFreeShown);
    _takeButton->GetObject().SetActive(!state.isFreeShown);
    _adsSpinButton->Button().SetInteractable(state.canAdvert);
    _adsSpinButton->SetPulsating(state.canAdvert && !state.isFreeShown);
    _adsSpinButtonLabel->SetText(
        state.isReroll ? LocalizationTerms::BUTTON_REROLL() : LocalizationTerms::BUTTON_ROLL());
    showTime(*_adsSpinLabelTimer, state.isReroll ? 0 : state.adsTimeLeft);
    _takeButton->SetInteractable(state.canTake);
    _closeBtn->GetObject().SetActive(state.canClose);
}

PopupRandomGiftSpinner::PopupRandomGiftSpinner(PopupRandomGiftSpinnerView& view, ::IWindowHandler& windowHandler,
    GiftSpinnerController& giftController, RewardedAdvert& rewardedAdvert, AnalyticProvider& analyticProvider,
    TimeManager& timeManager, IInternetStatus& internetStatus)
    : Extends(view, windowHandler)
    , _giftController(giftController)
    , _rewardedAdvert(rewardedAdvert)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
    , _internetStatus(internetStatus)
{
}

void PopupRandomGiftSpinner::Open(const std::any&)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    Opening.Pause(_timeManager);
    // _isWatching is left as it is: an advert begun in an earlier opening may still run, and
    // RollForAdvert clears the flag itself.
    _isReroll = _isRolling = _hasRolled = false;
    const bool isDue = _giftController.FreeTimeLeft() <= 0 || _giftController.AdsTimeLeft() <= 0;
    // With a roll due at real time 100 the close button comes at 103, otherwise at once.
    _closeTime = FrameLoop::Current().GetClock().realTime + (isDue ? secondsToClose : 0);
    Prepare(); // the cards stay for the next time, whether this opening lasts or not
    Opening.Run(Update());
}

Task<> PopupRandomGiftSpinner::Prepare()
{
    co_await ConcreteView.ScrollingPanel().InitializePanel(_giftController.Prizes());
}

Task<> PopupRandomGiftSpinner::Update()
{
    // Polled, since the waits run down and the strip fills up while the window stands open.
    while (true)
    {
        ShowState();
        co_await RealSeconds(0.2);
    }
}

bool PopupRandomGiftSpinner::CanRoll() const
{
    return ConcreteView.ScrollingPanel().IsReady() && !_isRolling && !_isWatching;
}

// After the first roll the free button stays away for this opening, even if its wait is over. A
// reroll needs the connection, but not the end of the advert's wait.
void PopupRandomGiftSpinner::ShowState()
{
    PopupRandomGiftSpinnerView::State state;
    state.freeTimeLeft = _giftController.FreeTimeLeft();
    state.adsTimeLeft = _giftController.AdsTimeLeft();
    state.isReroll = _isReroll;
    state.isFreeShown = !_hasRolled && state.freeTimeLeft <= 0;
    state.canFree = state.isFreeShown && CanRoll();
    state.canAdvert = CanRoll() && _internetStatus.HasInternet() && (_isReroll || state.adsTimeLeft <= 0);
    state.canTake = !_isRolling && _giftController.HasGift();
    state.canClose = !_isRolling && FrameLoop::Current().GetClock().realTime >= _closeTime;
    ConcreteView.Show(state);
}

void PopupRandomGiftSpinner::OnEvent(EventTag<PopupRandomGiftSpinnerEvents::IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::Spin:
            TellButton(_analyticProvider, Type(), ButtonId::Spin);
            // The buttons are refreshed only every 0.2 seconds, so the press is tested again. It
            // has been reported by then, whether it rolls or not.
            if (!CanRoll())
                return;
            _giftController.UpdateFreeSpinTime();
            return Opening.Run(Roll());
        case BtnType::ReSpin:
            TellButton(_analyticProvider, Type(), ButtonId::Reroll);
            if (CanRoll())
                RollForAdvert();
            return;
        case BtnType::Take:
            TellButton(_analyticProvider, Type(), ButtonId::Take);
            return Close();
        case BtnType::Close:
            TellButton(_analyticProvider, Type(), ButtonId::Close);
            return Close();
    }
}

// _isReroll turns over here: after a first roll the next advert rolls again, and after that reroll
// the advert's wait counts once more. The prize is drawn before anything moves, so the strip only
// shows what is settled.
Task<> PopupRandomGiftSpinner::Roll()
{
    _isReroll = !_isReroll;
    _isRolling = _hasRolled = true;
    const RewardItem prize = _giftController.RollGift();
    ShowState();
    co_await ConcreteView.ScrollingPanel().InitializePanel(_giftController.Prizes());
    co_await ConcreteView.ScrollingPanel().Rotate(prize);
    _isRolling = false;
    // Once there is a prize, the rest of the three seconds no longer holds the close button back.
    _closeTime = 0;
    ShowState();
}

Task<> PopupRandomGiftSpinner::RollForAdvert()
{
    _isWatching = true;
    ShowState();
    const bool isPaid
        = co_await _rewardedAdvert.Watch(*this, AdPlacement::RandomReward, RewardedState::RandomRewardReroll);
    _isWatching = false;
    if (!isPaid)
        co_return;
    // The watch goes on when the window closes. An advert that was paid by then is handed to Keep,
    // as there is no strip to roll.
    if (!Opening.IsOpen())
        co_return _rewardedAdvert.Keep(AdPlacement::RandomReward);
    // Has to come before Roll, which turns _isReroll over. A reroll leaves the advert's timer
    // alone.
    if (!_isReroll)
        _giftController.UpdateAdsSpinTime();
    Opening.Run(Roll());
}

// Runs for Take and Close alike, and also when nothing was rolled.
void PopupRandomGiftSpinner::OnClose()
{
    _analyticProvider.GetEvent<ICloseWindowDesignAe>().Publish(Type());
    _giftController.TakeGift();
}
