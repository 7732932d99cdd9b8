#include "game/skins/SimpleRewardPanel.h"

#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/shop/IStoreProvider.h"
#include "game/skins/DifficultyNeighbour.h"
#include "game/skins/Skin.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(SimpleRewardItemView)
REGISTER_COMPONENT(SimpleRewardPanelView)
REGISTER_COMPONENT(PromocodeRewardItemView)
REGISTER_COMPONENT(TextDigitSpinner)

namespace
{
    Tween Fade(CanvasGroup& group, float to, float seconds)
    {
        return Tween::To(
            group, [&group] { return group.GetAlpha(); }, [&group](float alpha) { group.SetAlpha(alpha); }, to, seconds)
            .SetClock(TweenClock::Real);
    }
}

void SimpleRewardItemView::UpdateRewardInfo(std::shared_ptr<Sprite> sprite, int count)
{
    rewardImage->SetSprite(std::move(sprite));
    countRewardText->SetText(count < 2 ? std::string() : "X" + std::to_string(count));
}

Task<> SimpleRewardItemView::SetSkin(std::shared_ptr<Skin> skin)
{
    skinView->SetActive(skin != nullptr);
    rewardImage->SetEnabled(skin == nullptr);
    if (skin == nullptr)
        co_return;
    skinNameText->SetTerm(skin->Id());
    const unsigned use = _use;
    auto* neighbour = co_await _viewPool->PopAsync<DifficultyNeighbour>("DifficultyNeighbour");
    if (use != _use)
        co_return neighbour->Push.Raise();
    _neighbour = neighbour;
    neighbour->ShowIn(*skinPicture);
    co_await neighbour->CreateSkin(std::move(skin));
    if (use == _use)
        _neighbour->PlayAnim(Const::NeighbourDifficultyAnimationIdle);
}

void SimpleRewardItemView::OnPush()
{
    ++_use;
    if (_neighbour)
        _neighbour->Push.Raise();
    _neighbour = nullptr;
    View::OnPush();
}

void SimpleRewardItemView::ShowIntroAnimation(float delay, float duration)
{
    GetTransform().SetLocalScale({});
    canvasGroup->SetAlpha(0);
    Tween::Scale(GetTransform(), Vector3::one, duration)
        .SetEase(Ease::InOutBounce)
        .SetDelay(delay)
        .SetClock(TweenClock::Real);
    Fade(*canvasGroup, 1, duration).SetDelay(delay);
}

Task<> SimpleRewardPanelView::Initialize()
{
    button->clicked.Add(this,
        [this]
        {
            if (FrameLoop::Current().GetClock().realTime >= _introAnimationCompleteTime)
                Event1();
        });
    co_return;
}

Task<> SimpleRewardPanelView::SetRewards(std::vector<SimpleRewardItem> rewards)
{
    const auto shown = std::make_shared<int>(0);
    const std::function<void(SimpleRewardItemView&, const SimpleRewardItem&)> fill
        = [this, shown](SimpleRewardItemView& card, const SimpleRewardItem& reward)
    {
        card.UpdateRewardInfo(reward.Sprite, reward.Amount);
        card.SetSkin(reward.Skin);
        card.ShowIntroAnimation(
            showHideDuration + showAnimationItemDelay * float((*shown)++), showAnimationItemDuration);
    };
    const std::size_t count = rewards.size(), columns = std::size_t(maxColumns);
    const auto middle = rewards.begin() + std::ptrdiff_t(std::min(count, columns));
    const std::vector<SimpleRewardItem> first(rewards.begin(), middle), second(middle, rewards.end());
    SceneObject& row = second.empty() ? *container1 : *container2Row1;
    container1->SetActive(second.empty());
    container2Row1->SetActive(!second.empty());
    container2Row2->SetActive(!second.empty());
    co_await _firstRow.Show(row, "SimpleRewardItemView", first, fill);
    co_await _secondRow.Show(*container2Row2, "SimpleRewardItemView", second, fill);
    _introAnimationCompleteTime = FrameLoop::Current().GetClock().realTime + showHideDuration
        + showAnimationItemDelay * float(count) + showAnimationItemDuration;
}

void SimpleRewardPanelView::ShowAnimated()
{
    canvasGroup->SetAlpha(0);
    Tween::Kill(*canvasGroup);
    Fade(*canvasGroup, 1, showHideDuration);
}

void SimpleRewardPanelView::HideAnimated(std::function<void()> onComplete)
{
    Tween::Kill(*canvasGroup);
    Fade(*canvasGroup, 0, showHideDuration).OnComplete(std::move(onComplete));
}

void SimpleRewardPanel::Open(const std::any& openData)
{
    const auto* data = std::any_cast<SimpleRewardPanelData>(&openData);
    if (data == nullptr)
        return WindowHandler.CloseWindow(Type());
    _onClose = data->OnClose;
    Opening.Run(ShowFor(*data));
}

Task<> SimpleRewardPanel::ShowFor(SimpleRewardPanelData data)
{
    co_await ConcreteView.SetRewards(data.Rewards);
    ConcreteView.ShowAnimated();
    co_await RealSeconds(data.AutoCloseMilliseconds / 1000.0);
    OnEvent(EventTag<SimpleRewardPanelEvents::IPanelClick>());
}

void SimpleRewardPanel::OnEvent(EventTag<SimpleRewardPanelEvents::IPanelClick>)
{
    ConcreteView.HideAnimated(
        [this]
        {
            if (Opening.IsOpen())
                Close();
        });
}

void SimpleRewardPanel::OnClose()
{
    if (const auto closed = std::exchange(_onClose, nullptr))
        closed();
}

void PromocodeRewardItemView::Setup(const std::string& title, int count, std::shared_ptr<Sprite> image)
{
    _textTitle->SetText(title);
    _textCount->SetText("X" + std::to_string(count));
    _image->SetSprite(std::move(image));
}

Routine TextDigitSpinner::Spin()
{
    while (true)
    {
        std::string digits = _digitsText->GetText();
        for (char& each : digits)
            each = char('0' + Random::Range(0, 10));
        _digitsText->SetText(std::move(digits));
        co_await Seconds(_spinSpeed);
    }
}

NotEnoughPopupListener::NotEnoughPopupListener(IStoreProvider* storeProvider, ::IWindowHandler& windowHandler)
    : _storeProvider(storeProvider)
    , _windowHandler(windowHandler)
{
    if (_storeProvider != nullptr)
        _storeProvider->NotEnoughApples.Add(this, &NotEnoughPopupListener::ShowPopup);
}

void NotEnoughPopupListener::Dispose()
{
    if (_storeProvider != nullptr)
        _storeProvider->NotEnoughApples.Remove(this, &NotEnoughPopupListener::ShowPopup);
}

void NotEnoughPopupListener::ShowPopup()
{
    if (!_windowHandler.IsOpen(WindowType::Shop))
        _windowHandler.OpenWindow(WindowType::PopupNotEnoughApples);
}
