/*
 * Declares the save terminal's window: a view with a save button, a countdown and the reward, and
 * a controller that drives it. The view turns its two buttons into events, which the controller
 * answers with Save and Close. Calls go back through the view's setters, which hold no state of
 * their own. The delay and the flags live in the controller, so they carry over from one opening
 * to the next.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/level/SaveGamePopupOpenData.h"

class RewardedAdvert;
class SaveGamePopupController;
class TimeManager;
struct IAdvertisementHandler;
struct IApplesHolder;
namespace ZelkGroup::Configs
{
    struct IConfigHolder;
}

namespace SaveGamePopupEvents
{
    struct ISaveBtnClick : IEvent<ISaveBtnClick>
    {
    };
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class SaveGamePopupView
    : public ViewUi<SaveGamePopupController, SaveGamePopupEvents::ISaveBtnClick, SaveGamePopupEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    void SetCountDown(int seconds); // 0 hides it
    void SetAmountCoins(int amount) { _amountCoins->SetText("x" + std::to_string(amount)); }
    void ShowSaveText(bool isShown) { _saveTextGroup->SetActive(isShown); }
    void SetSaveButtonEnable(bool isEnabled) { _saveButton->SetInteractable(isEnabled); }

private:
    Ref<Button> _saveButton, _closeButton;
    Ref<SceneObject> _saveTextGroup, _countDown;
    Ref<Text> _hintCountDownLabel, _amountCoins;
    BOOST_DESCRIBE_CLASS(SaveGamePopupView, (ScenarioView), (), (),
        (_saveButton, _closeButton, _saveTextGroup, _countDown, _hintCountDownLabel, _amountCoins))
};

// A terminal's offer: golden apples for an advert, then a rest. The records themselves are stored whenever they change.
class SaveGamePopupController : public Extends<Controller<SaveGamePopupView>, SaveGamePopupEvents::ISaveBtnClick,
                                    SaveGamePopupEvents::ICloseBtnClick>
{
public:
    SaveGamePopupController(SaveGamePopupView& view, IWindowHandler& windowHandler,
        IAdvertisementHandler& advertisementHandler, RewardedAdvert& rewardedAdvert, TimeManager& timeManager,
        IApplesHolder& applesHolder, ZelkGroup::Configs::IConfigHolder& configHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SaveGamePopupEvents::ISaveBtnClick>) override { Save(); }
    void OnEvent(EventTag<SaveGamePopupEvents::ICloseBtnClick>) override { Close(); }

private:
    Task<> Save();
    // Shows the kind of advert named in _data; true means that the reward is due.
    Task<bool> WatchAdvert();
    Task<> ShowEndPanel();
    Task<> CountDown(double seconds); // goes on while the window is closed
    void UpdateSaveButton();
    // Reads the configuration at each call, so the label set on opening and the later payout both
    // use the value of their moment.
    int GetReward() const;

    IAdvertisementHandler& _advertisementHandler;
    RewardedAdvert& _rewardedAdvert;
    TimeManager& _timeManager;
    IApplesHolder& _applesHolder;
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    // Kept after closing, and replaced when Open gets new data.
    SaveGamePopupOpenData _data;
    // Chosen in Open by the kind of advert, and used again for the countdown after each paid one.
    float _delay = 0; // seconds
    // The first flag stays set once the first countdown has begun, so reopening doesn't start
    // another beside it. While either of the other two is set, Save returns at once and the button
    // is disabled.
    bool _isFirstCountDownStarted = false, _isCountingDown = false, _isWatching = false;
};
