#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class Image;
class Sprite;
class Text;

struct RewardPanelOpenData
{
    std::shared_ptr<::Sprite> Sprite;
    int Count = 0;
    std::function<void()> CloseCallback; // once, whoever closes the panel
};

class RewardPanel;
namespace RewardPanelEvents
{
    struct ITakeRewardBtnClick : IEvent<ITakeRewardBtnClick>
    {
    };
}

class RewardPanelView : public ViewUi<RewardPanel, RewardPanelEvents::ITakeRewardBtnClick>
{
public:
    Task<> Initialize() override;
    void UpdateRewardInfo(std::shared_ptr<Sprite> sprite, int count);

private:
    Ref<Image> rewardImage;
    Ref<Text> countRewardText;
    Ref<Button> takeRewardButton;
    BOOST_DESCRIBE_CLASS(RewardPanelView, (ScenarioView), (), (), (rewardImage, countRewardText, takeRewardButton))
};

// One prize, for wheel and television. It has been paid, or written down as owed, before this opens: nothing is lost
// with the panel.
class RewardPanel : public Extends<Controller<RewardPanelView>, RewardPanelEvents::ITakeRewardBtnClick>
{
public:
    RewardPanel(RewardPanelView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<RewardPanelEvents::ITakeRewardBtnClick>) override;

private:
    AnalyticProvider& _analyticProvider;
    std::function<void()> _closeCallback;
};
