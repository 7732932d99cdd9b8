#pragma once

#include "engine/physics/Occupants.h"
#include "game/inventory/ItemType.h"
#include "game/player/PlayerSpawnController.h"
#include "game/ui/framework/View.h"

class OutlineToggler;
class WorldItem;

enum class FindItemType
{
    Incorrect = 0,
    Correct = 1
};
BOOST_DESCRIBE_ENUM(FindItemType, Incorrect, Correct)

// On each thing that may be the right one. It shines until it is taken.
class MinigameFindItemView : public Component
{
public:
    void Init();
    void Dispose();
    FindItemType MinigameItemType() const { return _itemType; }
    ::ItemType ItemType() const; // None: it is no inventory item
    Signal<FindItemType> TookItemToHands;

private:
    void OnItemInteracted();
    Ref<OutlineToggler> _outline;
    Ref<WorldItem> _item;
    FindItemType _itemType = FindItemType::Incorrect;
    BOOST_DESCRIBE_CLASS(MinigameFindItemView, (), (), (), (_outline, _item, _itemType))
};

// One volume of a region.
class MinigameFindItemRegionView : public Component
{
public:
    MinigameFindItemRegionView();
    PlayerRegion Region() const { return _region; }
    bool IsPlayerInside() const { return !_guests.IsEmpty(); }
    Signal<> Changed;

private:
    PlayerRegion _region = PlayerRegion::None;
    Occupants _guests;
    BOOST_DESCRIBE_CLASS(MinigameFindItemRegionView, (), (), (), (_region))
};

// The regions of the game, and where its sleeper snores.
class MinigameFindItemViews : public View
{
public:
    const std::vector<Ref<MinigameFindItemRegionView>>& RegionsTriggers() const { return _regionsTriggers; }
    Transform& RootSnoreSound() const { return *_rootSnoreSound; }

private:
    std::vector<Ref<MinigameFindItemRegionView>> _regionsTriggers;
    Ref<Transform> _rootSnoreSound;
    BOOST_DESCRIBE_CLASS(MinigameFindItemViews, (View), (), (), (_regionsTriggers, _rootSnoreSound))
};
