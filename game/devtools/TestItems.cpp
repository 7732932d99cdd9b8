#include "game/devtools/TestItems.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/Trap.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(TestItems)

void TestItems::OnStart()
{
    for (const TestItem& item : _items)
        Place(item);
}

Task<> TestItems::Place(TestItem item)
{
    co_await Until([this] { return _inventoryProvider->IsInit(); }); // it knows what he has taken
    BackpackItemAdditionalData data;
    data.uid = item.uid;
    const Ref<BackpackItem> object
        = co_await _viewPool->PopAsync<BackpackItem>(boost::describe::enum_to_string(item.type, ""),
            GetTransform().TransformPoint(item.position), GetTransform().GetRotation(), nullptr, Records::ToText(data));
    if (_referencesMediator->IsConcreteItemInInventory(*object))
    {
        object->Push.Raise();
        co_return;
    }
    _referencesMediator->CreateItemWithUid(*object);
    _referencesMediator->AddToScene(*object);
    co_await Frames(2); // it knows its item by then
    // Nobody could come near a table of armed traps. Once taken, each is like any other.
    if (object && !_referencesMediator->IsConcreteItemInInventory(*object))
        if (const auto* trap = object->GetObject().FindInChildren<TrapTriggerInteraction>(true))
            trap->DetectionTrigger()->SetEnabled(false);
}
