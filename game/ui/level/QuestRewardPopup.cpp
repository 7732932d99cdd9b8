/*
 * Shows the rewards of a quest as tiles from a pool and runs a callback when closed. Fill gets its
 * tiles asynchronously, so the window may close or open again while one is on its way. The number
 * in _opening settles whose tile it is: Open and OnClose both raise it, and a Fill with an old
 * number stops.
 */
#include "game/ui/level/QuestRewardPopup.h"

#include "engine/ui/Controls.h"
#include "game/inventory/ItemType.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(QuestRewardPopupItemView)
REGISTER_COMPONENT(QuestRewardPopupView)

void QuestRewardPopupItemView::Init(std::shared_ptr<Sprite> sprite, int count)
{
    image->SetSprite(std::move(sprite));
    countText->SetText("+" + std::to_string(count));
}

Task<> QuestRewardPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeButton, [this] { Event1(); });
}

QuestRewardPopup::QuestRewardPopup(QuestRewardPopupView& view, ::IWindowHandler& windowHandler, ViewPool& viewPool)
    : Extends(view, windowHandler)
    , _viewPool(viewPool)
{
}

void QuestRewardPopup::Open(const std::any& openData)
{
    const auto* data = std::any_cast<QuestRewardPopupData>(&openData);
    _data = data == nullptr ? QuestRewardPopupData() : *data;
    Fill(_data.Payouts, ++_opening);
}

// The payouts are taken by value, because the loop goes on after Open has returned and _data may
// have been replaced.
Task<> QuestRewardPopup::Fill(std::vector<ProductPayout> payouts, int opening)
{
    for (const ProductPayout& payout : payouts)
    {
        ItemType item{};
        // EnumFromText only checks that the name is a known item; an unknown one is skipped below
        // like any other kind that has no tile.
        const bool isItem = payout.id == PayoutId::BackPackItem && Records::EnumFromText(payout.name, item);
        if (!isItem && payout.id != PayoutId::GoldenApple && payout.id != PayoutId::SkinBox)
            continue;
        auto* tile
            = co_await _viewPool.PopAsync<QuestRewardPopupItemView>("QuestRewardItem", &ConcreteView.ItemsGroup());
        if (tile == nullptr)
            continue;
        // Opened as 1 and closed, the counter stands at 2, so a tile arriving for 1 goes straight
        // back to the pool.
        if (opening != _opening)
        {
            tile->Push.Raise();
            co_return;
        }
        _items.push_back(*tile);
        tile->Init(isItem                        ? Assets::Load<Sprite>(payout.name)
                : payout.id == PayoutId::SkinBox ? tile->SkinBoxSprite()
                                                 : tile->CoinsSprite(),
            payout.count);
    }
}

void QuestRewardPopup::OnClose()
{
    // Raised first, so that a Fill still waiting adds nothing to the list emptied below.
    ++_opening;
    for (const Ref<QuestRewardPopupItemView>& item : std::exchange(_items, {}))
        if (item)
            item->Push.Raise();
    // Comes last, when the tiles are returned, and is cleared first so that it runs once.
    if (const auto callback = std::exchange(_data.Callback, nullptr))
        callback();
}
