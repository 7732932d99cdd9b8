#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

enum class ItemType;

class ItemsReferencesMediator;
class ViewPool;
struct IInventoryProvider;

struct TestItem
{
    ItemType type{};
    std::string uid;
    Vector3 position;
};
BOOST_DESCRIBE_STRUCT(TestItem, (), (type, uid, position))

// Lays out things for the inventory; what the player has already taken stays away.
class TestItems : public Component
{
public:
    void OnStart() override;

private:
    Task<> Place(TestItem item);

    std::vector<TestItem> _items;
    Service<ItemsReferencesMediator> _referencesMediator{this};
    Service<ViewPool> _viewPool{this};
    Service<IInventoryProvider> _inventoryProvider{this};
    BOOST_DESCRIBE_CLASS(TestItems, (), (), (), (_items))
};
