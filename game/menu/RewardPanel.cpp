/*
 * Shows one prize and runs the opener's callback when the panel closes. The button only closes;
 * the callback hangs on OnClose.
 */
#include "game/menu/RewardPanel.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(RewardPanelView)

Task<> RewardPanelView::Initialize()
{
    OnClick(takeRewardButton, [this] { Event1(); });
    co_return;
}

void RewardPanelView::UpdateRewardInfo(std::shared_ptr<Sprite> sprite, int count)
{
    rewardImage->SetSprite(std::move(sprite));
    // A single piece goes without a number: 1 gives an empty text, 5 gives "X5".
    countRewardText->SetText(count < 2 ? std::string() : "X" + std::to_string(count));
}

RewardPanel::RewardPanel(RewardPanelView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void RewardPanel::Open(const std::any& openData)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    // The pointer form of any_cast yields null for missing or foreign data instead of throwing;
    // the panel then closes unshown.
    const auto* data = std::any_cast<RewardPanelOpenData>(&openData);
    if (data == nullptr)
        return WindowHandler.CloseWindow(Type());
    _closeCallback = data->CloseCallback;
    ConcreteView.UpdateRewardInfo(data->Sprite, data->Count);
}

void RewardPanel::OnEvent(EventTag<RewardPanelEvents::ITakeRewardBtnClick>)
{
    TellButton(_analyticProvider, WindowType::WheelOfFortune, ButtonId::Claim);
    Close();
}

void RewardPanel::OnClose()
{
    // Emptied before the call, so a callback that closes or reopens the panel can't be run twice.
    if (const auto closed = std::exchange(_closeCallback, nullptr))
        closed();
}
