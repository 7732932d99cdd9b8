/*
 * Shows a bundle's payouts as pictures popped from the view pool, each with its amount. Show
 * clears the old ones, then awaits a sprite and a view for one payout at a time. Clear raises
 * _showing, by which a Show that is still waiting learns that it was overtaken.
 */
#include "game/shop/tiles/RewardLines.h"

#include "engine/ui/Text.h"
#include "game/shop/StoreSpriteHolder.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(OfferSpecialToolRewardView)
REGISTER_COMPONENT(RewardLines)

void OfferSpecialToolRewardView::Init(std::shared_ptr<Sprite> sprite, int count, float size)
{
    image->SetSprite(std::move(sprite));
    price->SetText(count > 0 ? "x" + std::to_string(count) : std::string());
    RectTransform::Of(GetObject())->SetSizeDelta({size, size});
    GetTransform().SetLocalScale(Vector3::one);
}

Task<> RewardLines::Show(std::vector<ProductPayout> payouts)
{
    Clear();
    const unsigned showing = _showing;
    if (payouts.size() > 2 * AmountRewardInLine)
        payouts.resize(2 * AmountRewardInLine);
    // Unnamed payouts keep their index: of five, 0 to 2 belong to the first line and 3 and 4 to
    // the second, named or not.
    secondRewardLine->GetObject().SetActive(payouts.size() > AmountRewardInLine);
    for (std::size_t i = 0; i < payouts.size(); ++i)
    {
        if (payouts[i].name.empty())
            continue;
        const std::shared_ptr<Sprite> sprite = co_await _spriteHolder->Find(payouts[i].name);
        const Ref<RectTransform>& line = i < AmountRewardInLine ? firstRewardLine : secondRewardLine;
        auto* reward = co_await _viewPool->PopAsync<OfferSpecialToolRewardView>(
            "OfferSpecialToolRewardView", &line->GetTransform());
        if (showing != _showing)
        {
            // This view isn't in _viewRewards yet, so Clear couldn't have returned it.
            reward->Push.Raise();
            co_return;
        }
        _viewRewards.emplace_back(reward);
        reward->Init(sprite, payouts[i].count, imageSize);
    }
}

void RewardLines::Clear()
{
    ++_showing;
    for (const Ref<View>& reward : std::exchange(_viewRewards, {}))
        if (reward)
            reward->Push.Raise();
}
