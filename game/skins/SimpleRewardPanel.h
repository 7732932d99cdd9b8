#pragma once

#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

class CanvasGroup;
class DifficultyNeighbour;
class Image;
class RawImage;
class SimpleRewardPanel;
class Skin;
class Sprite;
class Text;
class ViewPool;
struct IStoreProvider;

struct SimpleRewardItem
{
    std::shared_ptr<::Sprite> Sprite;
    int Amount = 0;
    std::shared_ptr<::Skin> Skin; // none for plain rewards
};
struct SimpleRewardPanelData
{
    std::vector<SimpleRewardItem> Rewards;
    std::function<void()> OnClose;
    int AutoCloseMilliseconds = 3000;
};

// A reward of the panel: an icon with its amount, or who wears the skin, with its name.
class SimpleRewardItemView : public View
{
public:
    void UpdateRewardInfo(std::shared_ptr<Sprite> sprite, int count);
    Task<> SetSkin(std::shared_ptr<Skin> skin);
    void OnPush() override;
    void ShowIntroAnimation(float delay, float duration);

private:
    Ref<Image> rewardImage;
    Ref<Text> countRewardText, skinNameText;
    Ref<SceneObject> skinView;
    Ref<CanvasGroup> canvasGroup;
    Ref<RawImage> skinPicture;
    Ref<DifficultyNeighbour> _neighbour;
    unsigned _use = 0; // of many from the pool
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(SimpleRewardItemView, (View), (), (),
        (rewardImage, countRewardText, skinNameText, skinView, canvasGroup, skinPicture))
};

namespace SimpleRewardPanelEvents
{
    struct IPanelClick : IEvent<IPanelClick>
    {
    };
}

class SimpleRewardPanelView : public ViewUi<SimpleRewardPanel, SimpleRewardPanelEvents::IPanelClick>
{
public:
    Task<> Initialize() override;
    Task<> SetRewards(std::vector<SimpleRewardItem> rewards);
    void ShowAnimated();
    void HideAnimated(std::function<void()> onComplete);

private:
    Ref<Button> button; // the whole panel, once everything has arrived
    Ref<SceneObject> container1, container2Row1, container2Row2; // one row, or two
    Ref<CanvasGroup> canvasGroup;
    int maxColumns = 5;
    float showHideDuration = 0.3f, showAnimationItemDelay = 0.2f, showAnimationItemDuration = 0.5f;
    double _introAnimationCompleteTime = 0;
    CardList<SimpleRewardItemView> _firstRow{*this}, _secondRow{*this};
    BOOST_DESCRIBE_CLASS(SimpleRewardPanelView, (ScenarioView), (), (),
        (button, container1, container2Row1, container2Row2, canvasGroup, maxColumns, showHideDuration,
            showAnimationItemDelay, showAnimationItemDuration))
};

// What the player has just received. It closes by itself after a while.
class SimpleRewardPanel : public Extends<Controller<SimpleRewardPanelView>, SimpleRewardPanelEvents::IPanelClick>
{
public:
    using Extends::Extends;
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<SimpleRewardPanelEvents::IPanelClick>) override;

private:
    Task<> ShowFor(SimpleRewardPanelData data);
    std::function<void()> _onClose;
};

// A line of what a promotion code gives.
class PromocodeRewardItemView : public View
{
public:
    void Setup(const std::string& title, int count, std::shared_ptr<Sprite> image);

private:
    Ref<Text> _textTitle, _textCount;
    Ref<Image> _image;
    BOOST_DESCRIBE_CLASS(PromocodeRewardItemView, (View), (), (), (_textTitle, _textCount, _image))
};

// Keeps replacing a number by other digits, until it is known.
class TextDigitSpinner : public Component
{
public:
    void OnEnable() override { StartRandomize(); }
    void StartRandomize() { StartRoutine(Spin()); }
    void StopRandomize() { StopRoutines(); }

private:
    Routine Spin();
    Ref<Text> _digitsText;
    float _spinSpeed = 0.25f; // seconds
    BOOST_DESCRIBE_CLASS(TextDigitSpinner, (), (), (), (_digitsText, _spinSpeed))
};

// In the menu: a purchase failed for want of apples. The shop says so itself.
class NotEnoughPopupListener : public Implements<IDisposable>
{
public:
    NotEnoughPopupListener(IStoreProvider* storeProvider, IWindowHandler& windowHandler);
    void Dispose() override;

private:
    void ShowPopup();
    IStoreProvider* _storeProvider;
    IWindowHandler& _windowHandler;
};
