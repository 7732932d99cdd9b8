/*
 * Shows a skin twice, as two figures side by side, and sells it on a click. Open keeps the skin,
 * fills the texts and starts Show, which fetches a stage from the pool, sets both figures on it
 * and only then puts the picture into the view. The sale does not wait for the stage, and the
 * stage goes back to the pool when the opening ends.
 */
#include "game/skins/boxes/SkinOhNoPanel.h"

#include "engine/animation/Tween.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(OhNoOpenedSkinBoxPoolable)
REGISTER_COMPONENT(SkinOhNoPanelView)

namespace
{
    constexpr float turnSeconds = 7;
    constexpr Color leftHologram{0, 0.8f, 1, 1}, rightHologram{1, 0, 0, 1};
}

// Places the figures one after the other and gives up at the first that can't be shown. A left
// figure already placed then stays on the stage until OnPush clears it.
Task<bool> OhNoOpenedSkinBoxPoolable::SetNeighboursToRoot(std::shared_ptr<Skin> skin)
{
    ICharacterSkin* left = co_await _left.Show(skin, leftNeighRoot);
    if (left == nullptr)
        co_return false;
    Holograms::Dress(*left, leftHologram);
    ICharacterSkin* right = co_await _right.Show(skin, rightNeighRoot);
    if (right == nullptr)
        co_return false;
    Holograms::Dress(*right, rightHologram);
    // Earlier turns have to stop first, or two endless rotations would work on the same root.
    KillAnimation();
    Turn(leftNeighRoot, 360);
    // The negative angle makes the figures turn in opposite directions, each once in 7 seconds.
    Turn(rightNeighRoot, -360);
    co_return true;
}

void OhNoOpenedSkinBoxPoolable::Turn(const Ref<SceneObject>& root, float degrees)
{
    Tween::RotateBy(*root, {0, degrees, 0}, turnSeconds).SetEase(Ease::Linear).SetLoops(-1).SetClock(TweenClock::Real);
}

void OhNoOpenedSkinBoxPoolable::KillAnimation()
{
    // These tweens belong to the roots and not to the stage, so they are killed through the roots.
    Tween::Kill(*leftNeighRoot);
    Tween::Kill(*rightNeighRoot);
}

void OhNoOpenedSkinBoxPoolable::OnPush()
{
    // The turns end before the figures are taken off the roots.
    KillAnimation();
    _left.Clear();
    _right.Clear();
    ModelStage::OnPush();
}

Task<> SkinOhNoPanelView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(sellBtn, [this] { Event1(); });
}

void SkinOhNoPanelView::SetVisual(const Skin& skin)
{
    leftNameTxt->SetTerm(skin.Id());
    rightNameTxt->SetTerm(skin.Id());
    // A price of 50 reads "+ 50".
    sellBtnText->SetText("+ " + std::to_string(skin.SellPrice()));
}

SkinOhNoPanel::SkinOhNoPanel(SkinOhNoPanelView& view, ::IWindowHandler& windowHandler, SkinsController& skinsController,
    ViewPool& viewPool, AnalyticProvider& analyticProvider, TimeManager& timeManager, ISceneController& sceneController)
    : Extends(view, windowHandler)
    , _skinsController(skinsController)
    , _viewPool(viewPool)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
    , _sceneController(sceneController)
{
}

void SkinOhNoPanel::Open(const std::any& openData)
{
    const auto* skin = std::any_cast<std::shared_ptr<Skin>>(&openData);
    // Returns before _skin is set, so there is nothing to sell.
    if (skin == nullptr || *skin == nullptr)
        return Close();
    _skin = *skin;
    if (!_sceneController.IsMainMenu())
        Opening.Pause(_timeManager);
    ConcreteView.SetVisual(*_skin);
    Show(_skin);
}

// Without its figures it can be sold as well.
Task<> SkinOhNoPanel::Show(std::shared_ptr<Skin> skin)
{
    const Ref<OhNoOpenedSkinBoxPoolable> stage
        = co_await _viewPool.PopAsync<OhNoOpenedSkinBoxPoolable>("OhNoOpenedSkinBox");
    // The panel may have closed during the wait for the pool. The stage is therefore handed over
    // for return first, and only then is the panel's state checked.
    Opening.AtEnd(
        [stage]
        {
            if (stage)
                stage->Push.Raise();
        });
    if (Opening.IsOpen() && co_await stage->SetNeighboursToRoot(std::move(skin)))
        stage->ShowIn(ConcreteView.Picture());
}

void SkinOhNoPanel::OnEvent(EventTag<SkinOhNoPanelEvents::ISellBtnClick>)
{
    // Takes the skin out of the member, so a second click finds null and sells nothing. The local
    // pointer keeps the skin alive through Close and the sale.
    const std::shared_ptr<Skin> skin = std::exchange(_skin, nullptr);
    Close();
    if (skin == nullptr)
        return;
    _skinsController.SellSkin(*skin);
    TellButton(_analyticProvider, Type(), ButtonId::Sale);
}
