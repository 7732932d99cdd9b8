/*
 * Fills a popup with the payouts of a quest and runs a callback when it closes. Open sorts the
 * payouts: some become tiles at once, while a skin goes through ShowSkin, which waits for a stage
 * from the pool and then for the model. The popup can close during either wait, so the stage's
 * return is arranged as soon as it's there. OnClose doesn't depend on the skin having appeared.
 */
#include "game/quests/journal/QuestRewardPopup.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "game/inventory/ItemType.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(QuestRewardPopupItemView)
REGISTER_COMPONENT(QuestRewardPopupView)
REGISTER_COMPONENT(QuestRewardStage)

static bool HasTile(const ProductPayout& payout)
{
    // Only filled to test the name: a backpack item whose name isn't a known ItemType gets no
    // tile.
    ItemType item{};
    return payout.id == PayoutId::GoldenApple || payout.id == PayoutId::SkinBox
        || (payout.id == PayoutId::BackPackItem && Records::EnumFromText(payout.name, item));
}

void QuestRewardPopupItemView::Init(std::shared_ptr<Sprite> sprite, int count)
{
    image->SetSprite(std::move(sprite));
    countText->SetText("+" + std::to_string(count));
}

Task<bool> QuestRewardStage::Show(std::shared_ptr<Skin> skin)
{
    constexpr float turnSeconds = 7;
    constexpr Color hologram{0, 0.8f, 1, 1};
    ICharacterSkin* model = co_await _place.Show(std::move(skin), skinContainer);
    if (model == nullptr)
        co_return false;
    Holograms::Dress(*model, hologram);
    // Ends an earlier spin first, so that two endless tweens don't turn the same container.
    Tween::Kill(*skinContainer);
    // One full turn takes 7 seconds. Linear easing keeps the speed even where one loop meets the
    // next.
    Tween::RotateBy(*skinContainer, {0, 360, 0}, turnSeconds)
        .SetEase(Ease::Linear)
        .SetLoops(-1)
        .SetClock(TweenClock::Real);
    co_return true;
}

void QuestRewardStage::OnPush()
{
    // The spin has no end of its own, so it's stopped here before the model is cleared away.
    Tween::Kill(*skinContainer);
    _place.Clear();
    ModelStage::OnPush();
}

Task<> QuestRewardPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeButton, [this] { Event1(); });
}

void QuestRewardPopupView::SetItems(std::vector<ProductPayout> payouts)
{
    itemsGroup->SetActive(!payouts.empty());
    _items.Show(*itemsGroup, "QuestRewardItem", std::move(payouts),
        [](QuestRewardPopupItemView& tile, const ProductPayout& payout)
        {
            // The last branch means golden apples, because HasTile lets only three kinds through
            // to this point.
            tile.Init(payout.id == PayoutId::BackPackItem ? Assets::Load<Sprite>(payout.name)
                    : payout.id == PayoutId::SkinBox      ? tile.SkinBoxSprite()
                                                          : tile.CoinsSprite(),
                payout.count);
        });
}

QuestRewardPopup::QuestRewardPopup(
    QuestRewardPopupView& view, ::IWindowHandler& windowHandler, ViewPool& viewPool, SkinsController& skinsController)
    : Extends(view, windowHandler)
    , _viewPool(viewPool)
    , _skinsController(skinsController)
{
}

void QuestRewardPopup::Open(const std::any& openData)
{
    // The pointer form gives null for another type instead of throwing. The popup then opens with
    // no tiles, no skin and no callback.
    const auto* data = std::any_cast<QuestRewardPopupData>(&openData);
    _data = data == nullptr ? QuestRewardPopupData() : *data;
    std::vector<ProductPayout> tiles;
    std::copy_if(_data.Payouts.begin(), _data.Payouts.end(), std::back_inserter(tiles), &HasTile);
    ConcreteView.SetItems(std::move(tiles));
    std::shared_ptr<Skin> skin; // the last one, there is room for one
    // A name that isn't found leaves the earlier find in place: of A, B and an unknown name, B is
    // shown.
    for (const ProductPayout& payout : _data.Payouts)
        if (payout.id == PayoutId::Skin)
            if (auto found = _skinsController.GetSkin(payout.name))
                skin = std::move(found);
    ConcreteView.SetSkinShown(skin != nullptr);
    if (skin != nullptr)
        ShowSkin(std::move(skin));
}

Task<> QuestRewardPopup::ShowSkin(std::shared_ptr<Skin> skin)
{
    const Ref<QuestRewardStage> stage = co_await _viewPool.PopAsync<QuestRewardStage>("QuestRewardStage");
    // Registered before the model is awaited, so that closing meanwhile still returns the stage.
    Opening.AtEnd(
        [stage]
        {
            if (stage)
                stage->Push.Raise();
        });
    if (Opening.IsOpen() && co_await stage->Show(std::move(skin)))
        stage->ShowIn(ConcreteView.SkinPicture());
}

void QuestRewardPopup::OnClose()
{
    // The callback is taken out of _data before it runs, so a second OnClose finds nothing to
    // call.
    if (const auto callback = std::exchange(_data.Callback, nullptr))
        callback();
}
