/*
 * Declares the television window and the handler that pays its steps. The view shows the track,
 * the bar and the countdown, and raises a Close or Watch event. The controller answers it, asks
 * the data holder how far the track has come, and leaves the payment to the handler, except for
 * the last step, which goes to the skins controller.
 */
#pragma once

#include "game/menu/MenuConfigs.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class Image;
class InternetCheckerController;
class NoInternetDisablerFactory;
class QuillonTv;
class QuillonTvDataHolder;
class RewardedAdvert;
class SkinsController;
class Slider;
class Sprite;
class SpritesHolder;
class Text;
class TimeHelper;
struct IApplesHolder;
struct IAudioSystem;
struct IInventoryProvider;

// Pays one step of the television's track.
class QuillonTvHandler : public Object
{
public:
    QuillonTvHandler(
        IInventoryProvider& inventoryProvider, IApplesHolder& applesHolder, AnalyticProvider& analyticProvider);
    // Changes no progress: the caller has counted the step in the data holder before.
    void GiveReward(const ItemData& item);

private:
    IInventoryProvider& _inventoryProvider;
    IApplesHolder& _applesHolder;
    AnalyticProvider& _analyticProvider;
};

namespace QuillonTvEvents
{
    enum class BtnType
    {
        Close = 0,
        Watch = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class QuillonTvView : public ViewUi<QuillonTv, QuillonTvEvents::IBtnClick>
{
public:
    // Its position in _itemsView is the index of the item it shows.
    struct ItemView // a step of the track
    {
        Ref<Image> image, checkPoint;
        Ref<Text> amount;
    };
    Task<> Initialize() override;
    void CheckAuthored(const JsonIn& in) const override;
    void InitItems(const std::vector<ItemData>& items, const std::vector<std::shared_ptr<Sprite>>& icons);
    // Steps with an index below watched are drawn as done, so 0 clears the track.
    void SetProgress(int watched, bool isAnimated);
    void EnableButton(bool isOn);
    void SetWatchCountDown(int seconds); // 0: none
    void SetTimerText(const std::string& text);
    // Handed out for the no-internet disabler, which is given the button and its object.
    Button& WatchButton() const { return *_watchButton; }

private:
    std::vector<ItemView> _itemsView;
    Ref<Slider> _progressBar;
    Ref<Button> _closeBtn, _watchButton;
    Ref<Text> _watchText, _watchTextCountDown, _timer;
    // For the checkpoints of steps still ahead and of steps done.
    Color _emptyColor{1, 1, 1, 0.25f}, _filledColor{1, 0.67f, 0.18f, 1};
    BOOST_DESCRIBE_CLASS(QuillonTvView, (ScenarioView), (), (),
        (_itemsView, _progressBar, _closeBtn, _watchButton, _watchText, _watchTextCountDown, _timer, _emptyColor,
            _filledColor))
};
BOOST_DESCRIBE_STRUCT(QuillonTvView::ItemView, (), (image, checkPoint, amount))

// The television: a gift for each advert, skin boxes for the last one, and tomorrow all of it again.
class QuillonTv : public Extends<Controller<QuillonTvView>, QuillonTvEvents::IBtnClick>
{
public:
    QuillonTv(QuillonTvView& view, IWindowHandler& windowHandler, QuillonTvDataHolder& quillonTvDataHolder,
        QuillonTvHandler& quillonTvHandler, SkinsController& skinsController, RewardedAdvert& rewardedAdvert,
        InternetCheckerController& internetChecker, IAudioSystem& audioSystem, TimeHelper& timeHelper,
        AnalyticProvider& analyticProvider, NoInternetDisablerFactory& noInternetDisablerFactory,
        SpritesHolder& spritesHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<QuillonTvEvents::IBtnClick>, QuillonTvEvents::BtnType button) override;

private:
    Task<> ShowItems();
    // The item is copied, as the task may have to wait for the sprite.
    Task<std::shared_ptr<Sprite>> GetIcon(ItemData item);
    Task<> UpdateTimers();
    Task<> Watch();
    // Called only for a paid video, while the track is not yet at its maximum.
    Task<> OnWatchedRewardVideo();

    QuillonTvDataHolder& _quillonTvDataHolder;
    QuillonTvHandler& _quillonTvHandler;
    SkinsController& _skinsController;
    RewardedAdvert& _rewardedAdvert;
    InternetCheckerController& _internetChecker;
    IAudioSystem& _audioSystem;
    TimeHelper& _timeHelper;
    AnalyticProvider& _analyticProvider;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
    SpritesHolder& _spritesHolder;
    // Keeps the refresh once a second from enabling the button during an advert.
    bool _isWatching = false;
};
