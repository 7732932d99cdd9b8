/*
 * Runs the television window, where watched adverts pay the steps of a track one after another.
 * Open draws the track and starts a loop that refreshes the timers and the watch button once a
 * second. A press leads to Watch; a paid video goes on to OnWatchedRewardVideo, which counts it in
 * the data holder, pays the step and shows the reward panel. Watching is not tied to the opening,
 * hence the tests of Opening.IsOpen before the track is moved or the window closed.
 */
#include "game/menu/tv/QuillonTv.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/SpritesHolder.h"
#include "game/menu/RewardPanel.h"
#include "game/menu/tv/QuillonTvDataHolder.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/services/analytics/RewardEvents.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"
#include "game/ui/shell/feedback/UiTimerController.h"

using QuillonTvEvents::BtnType;

REGISTER_COMPONENT(QuillonTvView)

namespace
{
    constexpr const char *tvTheme = "event:/MainMenu/QuillonTV/QuillonTVTheme",
                         *menuTheme = "event:/Themes/MainMenu/MenuTheme";
}

QuillonTvHandler::QuillonTvHandler(
    IInventoryProvider& inventoryProvider, IApplesHolder& applesHolder, AnalyticProvider& analyticProvider)
    : _inventoryProvider(inventoryProvider)
    , _applesHolder(applesHolder)
    , _analyticProvider(analyticProvider)
{
}

// Apples go to their own holder. Other ids must be the text of an ItemType; one that is not is
// logged and pays nothing. The global type is written with ::, as Analytics has an ItemType too.
void QuillonTvHandler::GiveReward(const ItemData& item)
{
    using namespace Analytics;
    if (item.id == Const::APPLE)
    {
        _applesHolder.AddGoldenApples(item.count, Analytics::ItemType::Play, ItemId::QuillonTV);
        return _analyticProvider.GetEvent<IQuillonTvRewardDesignAe>().Publish(
            SubEventId::Get, std::string("Apples"), item.count);
    }
    ::ItemType type{};
    if (!Records::EnumFromText(item.id, type))
        return Log::Error("Not exist Item Type!");
    if (type == ::ItemType::Battery)
        _analyticProvider.GetEvent<IEventSourceItemResourceAe>().Publish(
            ResourceCurrency::Batteries, item.count, Analytics::ItemType::Play, ItemId::QuillonTV);
    _inventoryProvider.Payout(type, item.count);
}

Task<> QuillonTvView::Initialize()
{
    OnClick(_closeBtn, [this] { Event1(BtnType::Close); });
    OnClick(_watchButton, [this] { Event1(BtnType::Watch); });
    co_return;
}

// Needs an icon at the same index for each item that has a view. With 5 views and 3 items, views 3
// and 4 are hidden; items beyond the views are not shown.
void QuillonTvView::InitItems(const std::vector<ItemData>& items, const std::vector<std::shared_ptr<Sprite>>& icons)
{
    for (std::size_t i = 0; i < _itemsView.size(); ++i)
    {
        const ItemView& view = _itemsView[i];
        view.image->GetObject().SetActive(i < items.size());
        view.checkPoint->GetObject().SetActive(i < items.size());
        view.amount->GetObject().SetActive(i < items.size());
        if (i >= items.size())
            continue;
        view.image->SetSprite(icons[i]);
        view.amount->SetText("+" + std::to_string(items[i].count));
    }
}

void QuillonTvView::SetProgress(int watched, bool isAnimated)
{
    constexpr float seconds = 0.3f;
    for (std::size_t i = 0; i < _itemsView.size(); ++i)
    {
        const bool isDone = int(i) < watched;
        _itemsView[i].checkPoint->SetColor(isDone ? _filledColor : _emptyColor);
        _itemsView[i].image->SetAlpha(isDone ? 0.4f : 1);
    }
    // The bar runs from the first checkpoint to the last, so it measures the gaps: with 5 views, 1
    // watched gives 0, 3 give 0.5 and 5 give 1. With a single view the max keeps it from dividing
    // by 0.
    const float part = watched == 0 ? 0 : float(watched - 1) / float(std::max<std::size_t>(_itemsView.size() - 1, 1));
    // An animation still running would overwrite the new value.
    Tween::Kill(*_progressBar);
    if (!isAnimated)
        return _progressBar->SetValue(part, false);
    Tween::To(
        *_progressBar, [this] { return _progressBar->GetValue(); },
        [this](float value) { _progressBar->SetValue(value, false); }, part, seconds)
        .SetClock(TweenClock::Real);
}

void QuillonTvView::EnableButton(bool isOn) { _watchButton->SetInteractable(isOn); }

// 75 shows as 01:15. Below 0 both labels would vanish, so the caller has to pass 0 or more.
void QuillonTvView::SetWatchCountDown(int seconds)
{
    _watchText->GetObject().SetActive(seconds == 0);
    _watchTextCountDown->GetObject().SetActive(seconds > 0);
    _watchTextCountDown->SetText(UiTimerController::Format(std::chrono::seconds(seconds), "mm\\:ss"));
}

void QuillonTvView::SetTimerText(const std::string& text) { _timer->SetText(text); }

QuillonTv::QuillonTv(QuillonTvView& view, ::IWindowHandler& windowHandler, QuillonTvDataHolder& quillonTvDataHolder,
    QuillonTvHandler& quillonTvHandler, SkinsController& skinsController, RewardedAdvert& rewardedAdvert,
    InternetCheckerController& internetChecker, IAudioSystem& audioSystem, TimeHelper& timeHelper,
    AnalyticProvider& analyticProvider, NoInternetDisablerFactory& noInternetDisablerFactory,
    SpritesHolder& spritesHolder)
    : Extends(view, windowHandler)
    , _quillonTvDataHolder(quillonTvDataHolder)
    , _quillonTvHandler(quillonTvHandler)
    , _skinsController(skinsController)
    , _rewardedAdvert(rewardedAdvert)
    , _internetChecker(internetChecker)
    , _audioSystem(audioSystem)
    , _timeHelper(timeHelper)
    , _analyticProvider(analyticProvider)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
    , _spritesHolder(spritesHolder)
{
}

void QuillonTv::Open(const std::any&)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    Opening.Run(ShowItems());
    Opening.Run(UpdateTimers());
    Opening.Listen(_internetChecker.OnNoInternetTimeOutEvent, [this] { Close(); });
    _audioSystem.PlayMusic(tvTheme);
    // Tied to the end of the opening, so the menu's music comes back whichever way the window
    // closes.
    Opening.AtEnd([this] { _audioSystem.PlayMusic(menuTheme); });
    _noInternetDisablerFactory.CreateFor(
        Opening, ConcreteView.WatchButton().GetObject(), ConcreteView.WatchButton(), 2.5f, false);
}

Task<> QuillonTv::ShowItems()
{
    // A copy, for the settings may change while the icons are awaited. All icons are gathered
    // first, in the order of the items, and the track then appears in one go.
    const std::vector<ItemData> items = _quillonTvDataHolder.Items();
    std::vector<std::shared_ptr<Sprite>> icons;
    for (const ItemData& item : items)
        icons.push_back(co_await GetIcon(item));
    ConcreteView.InitItems(items, icons);
    ConcreteView.SetProgress(_quillonTvDataHolder.AmountWatchedVideos(), false);
}

Task<std::shared_ptr<Sprite>> QuillonTv::GetIcon(ItemData item)
{
    ItemType type{};
    // An id that names no ItemType gets the apple's picture too, so the step still has something
    // to show.
    if (item.id == Const::APPLE || !Records::EnumFromText(item.id, type))
        co_return Assets::Load<Sprite>("GoldenApple");
    co_return co_await _spritesHolder.GetSpriteByItemType(type);
}

// Once a second: until midnight the track stays, and the button counts down to the next video.
Task<> QuillonTv::UpdateTimers()
{
    while (true)
    {
        const DateTime now = _timeHelper.NowDateTime();
        // The start of the next day: at 22:15:30 there are 01:44:30 left.
        const DateTime midnight = std::chrono::floor<std::chrono::days>(now) + std::chrono::days(1);
        ConcreteView.SetTimerText(Localisation::Format(
            LocalizationTerms::QUILLON_TV_RESET(), {UiTimerController::Format(midnight - now, "hh\\:mm\\:ss")}));
        const double advert = _rewardedAdvert.SecondsToWait(AdPlacement::quillontv_reward);
        // The longer of the two waits counts. The advert's is rounded up, 4.2 to 5, so the button
        // does not come too early.
        const int wait = std::max(_quillonTvDataHolder.TimeToEnable(), int(std::ceil(advert)));
        const bool isMax = _quillonTvDataHolder.IsMaxAmountRewards();
        ConcreteView.SetWatchCountDown(isMax ? 0 : wait);
        ConcreteView.EnableButton(!isMax && wait <= 0 && !_isWatching && _internetChecker.HasInternet());
        // Empties the track when the count is back at 0 while the window stands open.
        if (_quillonTvDataHolder.AmountWatchedVideos() == 0)
            ConcreteView.SetProgress(0, false);
        co_await RealSeconds(1);
    }
}

void QuillonTv::OnEvent(EventTag<QuillonTvEvents::IBtnClick>, BtnType button)
{
    // Whatever is not Watch closes the window, so a new button needs a branch of its own.
    if (button == BtnType::Watch)
        Watch();
    else
        Close();
}

// Outside of the opening: what was watched is paid, whether the window is still there or not.
Task<> QuillonTv::Watch()
{
    // Reports the number of the video about to start: with 2 watched it is 3.
    _analyticProvider.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type(), ButtonId::Tap,
        std::vector<std::string>{std::to_string(_quillonTvDataHolder.AmountWatchedVideos() + 1)});
    // Set before the wait: without it UpdateTimers would enable the button again within a second,
    // and another advert could be started beside this one.
    _isWatching = true;
    ConcreteView.EnableButton(false);
    const bool isPaid = co_await _rewardedAdvert.Watch(*this, AdPlacement::quillontv_reward, RewardedState::QuillonTv);
    _isWatching = false;
    if (isPaid && !_quillonTvDataHolder.IsMaxAmountRewards())
        co_await OnWatchedRewardVideo();
}

Task<> QuillonTv::OnWatchedRewardVideo()
{
    // Has to be read before WatchedVideos raises the count: with 2 watched it is index 2, the
    // third step. Past the end of the list, at throws.
    const ItemData item = _quillonTvDataHolder.Items().at(std::size_t(_quillonTvDataHolder.AmountWatchedVideos()));
    _quillonTvDataHolder.WatchedVideos();
    // Asked after the count was raised, so it tells whether this step was the last. That one pays
    // skin boxes by its count, and its id only chooses the picture.
    const bool isLast = _quillonTvDataHolder.IsMaxAmountRewards();
    if (isLast)
        _skinsController.SetOpeningSkinBoxes(item.count);
    else
        _quillonTvHandler.GiveReward(item);
    if (Opening.IsOpen())
        ConcreteView.SetProgress(_quillonTvDataHolder.AmountWatchedVideos(), true);
    // The panel opens even if the television is closed by now, as the step is already paid.
    co_await WindowHandler.OpenWindowAndWait(
        WindowType::RewardPanel, RewardPanelOpenData{co_await GetIcon(item), item.count, {}});
    // The panel has to be gone before the television closes after the last step.
    co_await Until([this] { return !WindowHandler.IsOpenOrOpening(WindowType::RewardPanel); });
    if (isLast && Opening.IsOpen())
        Close();
}
