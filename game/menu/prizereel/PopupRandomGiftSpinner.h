/*
 * Declares the prize reel's window: the cards, their strip, the effects above it, the view with
 * its buttons and the controller that decides. The controller hands the view a State and starts
 * the strip's roll; the view answers with the BtnType of a pressed button. Strip and cards hold no
 * rule about who may roll: that lies in the controller's flags and in the gift controller it asks.
 */
#pragma once

#include "game/menu/prizereel/GiftSpinnerConfig.h"
#include "game/skins/ModelStage.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class GiftSpinnerController;
class Image;
class ParticleSystem;
class PopupRandomGiftSpinner;
class PulsatingButton;
class RawImage;
class RewardedAdvert;
class SpritesHolder;
class Text;
class TimeManager;
class WindowInfrastructure;
struct IInternetStatus;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// A prize on the strip.
class GiftCard : public View
{
public:
    // The task ends once the icon is set; title and count are there before it.
    Task<> InitializeCard(RewardItem item);
    void SetQuestion(bool isHidden);
    void ActivateSelectEffects(bool isChosen);
    const RewardItem& Item() const { return _item; }

private:
    Ref<Image> _iconImage;
    Ref<Text> _title, _itemDescription, _countLabel;
    Ref<SceneObject> _question, _shineImage;
    RewardItem _item;
    Service<SpritesHolder> _spritesHolder{this};
    Service<GameScripts::Configs::IConfigHolder> _configHolder{this};
    BOOST_DESCRIBE_CLASS(
        GiftCard, (View), (), (), (_iconImage, _title, _itemDescription, _countLabel, _question, _shineImage))
};

// What sparkles above the strip.
class GiftEffects : public ModelStage
{
public:
    void OnPop() override;
    void ShowRoll();
    void ShowGift();

private:
    Ref<ParticleSystem> _scrollingEffect, _givenGiftEffect;
    BOOST_DESCRIBE_CLASS(GiftEffects, (ModelStage), (), (), (_scrollingEffect, _givenGiftEffect))
};

// The strip of cards. It always rolls as far, and stops on the card that shows what was drawn.
class GiftScrollingPanel : public Component
{
public:
    // Card 12 is the middle of 0 to 24 and hides behind the question before a roll; card 22 takes
    // the prize. Two more follow it, for the easing that swings past the end. PrizeCard must stay
    // below CardCount and above MiddleCard, as their difference is unsigned.
    static constexpr std::size_t CardCount = 25, MiddleCard = 12, PrizeCard = 22;

    Task<> InitializePanel(std::vector<RewardItem> prizes); // at its beginning
    // Stays false while the strip is being filled, which holds back a roll.
    bool IsReady() const { return _views.size() == CardCount; }
    Task<> Rotate(RewardItem prize);
    void SetEffects(GiftEffects& effects) { _effects = effects; } // of this opening

private:
    void Place(float cardsPassed);

    Ref<RectTransform> _rectRoot;
    float _pitch = 260; // from card to card
    float _seconds = 3.75f;
    // Grows to CardCount and is kept from one opening to the next.
    std::vector<Ref<GiftCard>> _views;
    // May be null, and the strip then rolls without effects.
    Ref<GiftEffects> _effects;
    bool _isFilling = false;
    Service<WindowInfrastructure> _infrastructure{this};
    BOOST_DESCRIBE_CLASS(GiftScrollingPanel, (), (), (), (_rectRoot, _pitch, _seconds))
};

namespace PopupRandomGiftSpinnerEvents
{
    enum class BtnType
    {
        Take = 0,
        ReSpin = 1,
        Close = 2,
        Spin = 3
    };
    // The view raises it with the button's type, and the tag leads it to the controller's OnEvent.
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class PopupRandomGiftSpinnerView : public ViewUi<PopupRandomGiftSpinner, PopupRandomGiftSpinnerEvents::IBtnClick>
{
public:
    // All that Show needs, so the view reads no flag of the controller.
    struct State
    {
        double freeTimeLeft = 0, adsTimeLeft = 0; // seconds
        bool isReroll = false, canAdvert = false; // the advert button rolls again, and can be pressed
        bool isFreeShown = false, canFree = false, canTake = false, canClose = false;
    };
    Task<> Initialize() override;
    Task<> OnPop() override;
    void Show(const State& state);
    GiftScrollingPanel& ScrollingPanel() const { return *_giftScrollingPanel; }

private:
    Ref<Button> _takeButton, _closeBtn;
    Ref<PulsatingButton> _adsSpinButton, _spinButton;
    Ref<GiftScrollingPanel> _giftScrollingPanel;
    Ref<RawImage> _effectsPicture;
    Ref<Text> _freeSpinLabelTimer, _adsSpinButtonLabel, _adsSpinLabelTimer;
    BOOST_DESCRIBE_CLASS(PopupRandomGiftSpinnerView, (ScenarioView), (), (),
        (_takeButton, _closeBtn, _adsSpinButton, _spinButton, _giftScrollingPanel, _effectsPicture, _freeSpinLabelTimer,
            _adsSpinButtonLabel, _adsSpinLabelTimer))
};

// The prize reel: a free roll, one for an advert, and another advert rolls again in place of the prize. Whoever closes
// it has taken his prize.
class PopupRandomGiftSpinner
    : public Extends<Controller<PopupRandomGiftSpinnerView>, PopupRandomGiftSpinnerEvents::IBtnClick>
{
public:
    PopupRandomGiftSpinner(PopupRandomGiftSpinnerView& view, IWindowHandler& windowHandler,
        GiftSpinnerController& giftController, RewardedAdvert& rewardedAdvert, AnalyticProvider& analyticProvider,
        TimeManager& timeManager, IInternetStatus& internetStatus);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(
        EventTag<PopupRandomGiftSpinnerEvents::IBtnClick>, PopupRandomGiftSpinnerEvents::BtnType button) override;

private:
    Task<> Prepare();
    Task<> Update();
    void ShowState();
    // True when the strip is full and neither a roll nor an advert is under way.
    bool CanRoll() const;
    Task<> Roll();
    Task<> RollForAdvert();

    GiftSpinnerController& _giftController;
    RewardedAdvert& _rewardedAdvert;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    IInternetStatus& _internetStatus;
    // _isReroll says what the next advert buys, and _hasRolled puts the free button away until the
    // window is opened anew. _isWatching may outlast an opening; Open resets the other three.
    bool _isReroll = false, _isRolling = false, _isWatching = false, _hasRolled = false;
    // Measured on the real clock, which goes on while the game is paused; 0 means at once.
    double _closeTime = 0; // when the close button comes
};
