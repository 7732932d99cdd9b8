/*
 * Reports from the scene to the game: which thing was taken, and that the player entered or left a
 * volume. Init and Dispose of a thing belong together.
 */
#include "game/minigames/finditem/MinigameFindItemViews.h"

#include "game/core/helpers/EntityExtensions.h"
#include "game/items/BackpackItem.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(MinigameFindItemView)
REGISTER_COMPONENT(MinigameFindItemRegionView)
REGISTER_COMPONENT(MinigameFindItemViews)

void MinigameFindItemView::Init()
{
    _item->OnInteracted.Add(this, &MinigameFindItemView::OnItemInteracted);
    _outline->OutlineOn();
}

void MinigameFindItemView::Dispose()
{
    _item->OnInteracted.Remove(this, &MinigameFindItemView::OnItemInteracted);
    _outline->OutlineOff();
}

void MinigameFindItemView::OnItemInteracted()
{
    // The light goes out at the first interaction, but the subscription stays, so taking the thing
    // again is reported again.
    _outline->OutlineOff();
    TookItemToHands.Raise(_itemType);
}

::ItemType MinigameFindItemView::ItemType() const
{
    const auto* item = _item->GetObject().Find<BackpackItem>();
    return item == nullptr ? ::ItemType::None : item->GetItemType();
}

// Only the player counts as a guest. Entering and leaving raise the same signal, so listeners have
// to ask IsPlayerInside.
MinigameFindItemRegionView::MinigameFindItemRegionView()
    : _guests(this, &EntityExtensions::IsPlayer)
{
    _guests.Entered.Add(this, [this](SceneObject&) { Changed.Raise(); });
    _guests.Left.Add(this, [this](SceneObject&) { Changed.Raise(); });
}
