#pragma once

#include "engine/ui/Canvas.h"
#include "game/inventory/Item.h"
#include "game/ui/framework/ViewUi.h"

enum class InventoryButtonType
{
    Close = 0,
    OpenBackPack = 1,
    InteractBelt = 2
};

// Where a window lays out the cells of one inventory.
struct InventorySlot
{
    Ref<Transform> slotPlace;
    InventoryType inventoryType{};
};
BOOST_DESCRIBE_STRUCT(InventorySlot, (), (slotPlace, inventoryType))

// Base of the windows that show slots: belt, backpack and chest.
template <class TController, class... TEvents>
class InventoryView : public ViewUi<TController, TEvents...>
{
public:
    Transform* SlotPlace(InventoryType type) const // null: this window doesn't show it
    {
        for (const InventorySlot& each : _inventorySlots)
            if (each.inventoryType == type)
                return each.slotPlace.Get();
        return nullptr;
    }
    const std::vector<Ref<RectTransform>>& Droppers() const { return _droppers; }
    CanvasGroup& Content() const { return *_content; } // fades when the window is closed by its button

private:
    std::vector<InventorySlot> _inventorySlots;
    std::vector<Ref<RectTransform>> _droppers; // what is dropped there leaves the inventory
    Ref<CanvasGroup> _content;
    BOOST_DESCRIBE_CLASS(InventoryView, (ScenarioView), (), (), (_inventorySlots, _droppers, _content))
};
