/*
 * Shows the calendar of daily gifts and the main menu's button that leads to it. The popup draws
 * one week, a slot for each day, and its controller redraws it after a claim. A click only asks
 * the provider to claim; paying happens behind the provider's signal, not here. Slots that show a
 * skin borrow a figure from the view pool, so each path that changes or closes a slot has to hand
 * it back.
 */
#include "game/menu/dailybonus/DailyBonusWindows.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/skins/DifficultyNeighbour.h"
#include "game/skins/SkinsCollections.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"
#include "game/ui/shell/feedback/AddedEffect.h"
#include "game/ui/shell/feedback/UiTimerController.h"
#include "game/ui/shell/widgets/ComplexTextUi.h"
#include "game/ui/shell/widgets/PulsatingButton.h"

REGISTER_COMPONENT(DailyRewardItemView)
REGISTER_COMPONENT(DailyBonusPopupView)
REGISTER_COMPONENT(MainMenuDailyBonusBarView)

std::shared_ptr<Sprite> DailyRewardItemView::GetSprite(const ProductPayout& payout)
{
    // The authored view wins, then the picture for the kind of payout, then the payout's own name.
    // A name that isn't a sprite ends as the present icon.
    const std::string name = !payout.view.empty() ? payout.view
        : payout.id == PayoutId::GoldenApple      ? "GoldenApple"
        : payout.id == PayoutId::SkinBox          ? "SkinBox"
                                                  : payout.name;
    return Assets::Load<Sprite>(Assets::Has<Sprite>(name) ? name : "PresentIcon");
}

void DailyRewardItemView::Init(const DailyBonusItemConfig& day, int number)
{
    _payouts = day.payouts;
    header->SetText(Localisation::Format(Localisation::Get("POP_UP_DAILY_BONUS"), {number}));
    // Needs at least one payout, which holds for days that come from FindDay.
    rewardImage->SetSprite(GetSprite(_payouts.front()));
    // A skin anywhere in the list takes over the slot: its name replaces the count, and its figure
    // replaces the picture once loaded. Until then the first payout's picture stands in.
    const auto skin = std::find_if(
        _payouts.begin(), _payouts.end(), [](const ProductPayout& each) { return each.id == PayoutId::Skin; });
    if (skin == _payouts.end())
    {
        HideSkin();
        return amount->SetText("x" + std::to_string(_payouts.front().count));
    }
    amount->SetText(Localisation::Get(skin->name));
    // Not awaited: the slot is usable while the figure loads.
    SpawnDifficultyNeighbour(skin->name);
}

void DailyRewardItemView::HideSkin()
{
    // Cleared first, so a load still under way finds its id outdated and gives its figure back.
    _shownSkin.clear();
    if (_difficultyNeighbour)
        _difficultyNeighbour->Push.Raise();
    _difficultyNeighbour = nullptr;
    skinPreview->GetObject().SetActive(false);
    rewardImage->SetEnabled(true);
}

Task<> DailyRewardItemView::SpawnDifficultyNeighbour(std::string skinId)
{
    const std::shared_ptr<Skin> skin = _skinsCollections->Find(skinId);
    // An unknown skin leaves the picture in place. The skin already shown is kept, so a redraw
    // after a claim doesn't load it again.
    if (skin == nullptr || skinId == _shownSkin)
        co_return;
    HideSkin();
    _shownSkin = skinId;
    auto* neighbour = co_await _viewPool->PopAsync<DifficultyNeighbour>("DifficultyNeighbour");
    // The slot may have changed during the wait. If the same skin was hidden and asked for again,
    // both loads pass the id test, and the later one finds the place taken.
    if (skinId != _shownSkin || _difficultyNeighbour)
        co_return neighbour->Push.Raise();
    _difficultyNeighbour = *neighbour;
    neighbour->ShowIn(*skinPreview);
    skinPreview->GetObject().SetActive(true);
    rewardImage->SetEnabled(false);
    co_await neighbour->CreateSkin(skin);
    // Asked again because HideSkin may have run while the skin was made.
    if (_difficultyNeighbour)
        _difficultyNeighbour->PlayAnim(Const::NeighbourDifficultyAnimationIdle);
}

void DailyRewardItemView::SetState(ViewState state)
{
    button->SetInteractable(state == ViewState::Active);
    activeEffect->SetActive(state == ViewState::Active);
    checkMark->SetActive(state == ViewState::Claimed);
    fade->SetActive(state == ViewState::Claimed);
    lockImage->SetActive(state == ViewState::Locked);
}

Task<> DailyRewardItemView::ShowAddedEffect(Ref<AddedEffectManager> addedEffectManager)
{
    constexpr double secondsBetween = 0.4; // one above another
    // Works on a copy, since Init may give the slot another day's payouts between two effects.
    for (const ProductPayout& payout : std::vector(_payouts))
    {
        addedEffectManager->ShowEffect(payout.count, GetSprite(payout), rootRectTransform);
        co_await RealSeconds(secondsBetween);
    }
}

Task<> DailyBonusPopupView::Initialize()
{
    for (const Ref<DailyRewardItemView>& each : dailyRewards)
        each->Button().clicked.Add(this, [this] { Event1(); });
    closeButton->clicked.Add(this,
        [this]
        {
            Infrastructure().AudioSystem.PlaySound("event:/DailyBonus/DailyBonusClose");
            Event2();
        });
    co_return;
}

void DailyBonusPopupView::UpdateProgressBar(float value, int weeks)
{
    progressBar->SetValue(value);
    // Point 0 lights after one full week, point 1 after two.
    for (std::size_t i = 0; i < progressPoints.size(); ++i)
        progressPoints[i]->SetActive(int(i) < weeks);
}

void DailyBonusPopupView::ScaleFadeIn() { UiScenarioHelper::ScaleFadeIn(*fade, *backRoot, Const::PopupFadeInOutTime); }

DailyBonusPopupController::DailyBonusPopupController(DailyBonusPopupView& view, ::IWindowHandler& windowHandler,
    DailyBonusProvider& dailyBonusProvider, AddedEffectManager& addedEffectManager, AnalyticProvider& analyticProvider,
    EventAggregator& eventAggregator)
    : Extends(view, windowHandler)
    , _dailyBonusProvider(dailyBonusProvider)
    , _addedEffectManager(addedEffectManager)
    , _analyticProvider(analyticProvider)
    , _eventAggregator(eventAggregator)
{
}

void DailyBonusPopupController::Open(const std::any&)
{
    // Registered before ShowWeek, which may fail after some slots have already begun to load
    // figures.
    Opening.AtEnd(
        [this]
        {
            for (const Ref<DailyRewardItemView>& each : ConcreteView.DailyRewardsItemView())
                each->HideSkin();
        });
    if (!ShowWeek())
    {
        Log::Error("the calendar of daily gifts isn't whole");
        return WindowHandler.CloseWindow(Type());
    }
    // Reached only with a whole week on show; the two subscriptions are undone together when the
    // opening ends.
    _eventAggregator.Subscribe<IAvailableDailyReward>(this);
    _eventAggregator.Subscribe<IResetDailyBonus>(this);
    Opening.AtEnd(
        [this]
        {
            _eventAggregator.UnSubscribe<IAvailableDailyReward>(this);
            _eventAggregator.UnSubscribe<IResetDailyBonus>(this);
        });
    ConcreteView.ScaleFadeIn();
}

void DailyBonusPopupController::OnClose() { _analyticProvider.GetEvent<ICloseWindowDesignAe>().Publish(Type()); }

// The one to claim next, or else the last one claimed.
int DailyBonusPopupController::CurrentDay()
{
    const int earned = _dailyBonusProvider.GetEarnedRewardsAmount();
    return _dailyBonusProvider.IsAvailableNextReward() ? earned : std::max(earned - 1, 0);
}

bool DailyBonusPopupController::ShowWeek()
{
    using ViewState = DailyRewardItemView::ViewState;
    const auto& slots = ConcreteView.DailyRewardsItemView();
    // With 7 claimed and the next gift waiting, current is 7 and the week runs from 7 to 13. With
    // the seventh claimed today it is 6, so days 0 to 6 stay in view until tomorrow.
    const int current = CurrentDay(), first = current - current % Const::DaysOfWeek;
    for (std::size_t i = 0; i < slots.size(); ++i)
    {
        const int day = first + int(i);
        const DailyBonusItemConfig* config = _dailyBonusProvider.FindDay(day);
        // Slots before the gap have been drawn by then, so a caller that gets false mustn't leave
        // the popup open.
        if (config == nullptr)
            return false;
        slots[i]->Init(*config, int(i) + 1);
        // Claimed is tested first: after today's claim the current day is a claimed one, and no
        // slot is active.
        slots[i]->SetState(_dailyBonusProvider.IsClaimed(day) ? ViewState::Claimed
                : day == current                              ? ViewState::Active
                                                              : ViewState::Locked);
    }
    const int earned = _dailyBonusProvider.GetEarnedRewardsAmount();
    // 10 claimed of 28 fill the bar to about 0.36 and count as one full week, by integer division.
    ConcreteView.UpdateProgressBar(float(earned) / float(_dailyBonusProvider.GetAllDays()), earned / Const::DaysOfWeek);
    return true;
}

void DailyBonusPopupController::OnEvent(EventTag<DailyBonusPopupEvents::IDailyItemClick>)
{
    // Read before the claim, which raises the count by one.
    const int day = _dailyBonusProvider.GetEarnedRewardsAmount();
    if (!_dailyBonusProvider.TryClaimReward())
        return Log::Error("Something went wrong!");
    // The day just claimed is now the current one, so the same week is drawn and the slot below
    // still fits: day 9 is slot 2.
    ShowWeek();
    const std::size_t slot = std::size_t(day % Const::DaysOfWeek);
    ConcreteView.DailyRewardsItemView().at(slot)->ShowAddedEffect(_addedEffectManager);
    // The claim succeeded, so FindDay has this day.
    const std::string& sound = _dailyBonusProvider.FindDay(day)->customTakeSoundClip;
    ConcreteView.Infrastructure().AudioSystem.PlaySound(sound.empty() ? "event:/DailyBonus/DailyBonusClaim" : sound);
}

Task<> MainMenuDailyBonusBarView::Initialize()
{
    OnClick(dailyButton, [this] { Event1(); });
    co_return;
}

void MainMenuDailyBonusBarView::Show(int secondsLeft, bool isAvailable)
{
    // At 0 a gift waits or no calendar has come; the timer hides, and only the pulse tells the two
    // apart.
    rootTimer->SetActive(secondsLeft > 0);
    timeToDailyReward->SetText(UiTimerController::Format(std::chrono::seconds(secondsLeft), "hh\\:mm\\:ss"));
    _pulse->SetPulsating(isAvailable);
}

MainMenuDailyBonusBar::MainMenuDailyBonusBar(MainMenuDailyBonusBarView& view, ::IWindowHandler& windowHandler,
    DailyBonusProvider& dailyBonusProvider, NoInternetDisablerFactory& noInternetDisablerFactory)
    : Extends(view, windowHandler)
    , _dailyBonusProvider(dailyBonusProvider)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
{
}

void MainMenuDailyBonusBar::Open(const std::any&)
{
    // The loop has no end of its own, so it is run through Opening instead of being awaited.
    Opening.Run(CountDown());
    Button& button = ConcreteView.DailyButton();
    _noInternetDisablerFactory.CreateFor(Opening, button.GetObject(), button, 2.5f);
}

Task<> MainMenuDailyBonusBar::CountDown()
{
    while (true)
    {
        ConcreteView.Show(_dailyBonusProvider.GetLeftSecondsToNextDay(), _dailyBonusProvider.IsAvailableNextReward());
        // Four looks a second keep the shown seconds close to the clock, even when it is sped up
        // or put forward.
        co_await RealSeconds(0.25);
    }
}

void MainMenuDailyBonusBar::OnEvent(EventTag<MainMenuDailyBonusBarEvents::IBtnClick>)
{
    ConcreteView.Infrastructure().AudioSystem.PlaySound("event:/DailyBonus/DailyBonusOpen");
    WindowHandler.OpenWindow(WindowType::DailyBonusPopup);
}
