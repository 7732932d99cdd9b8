#include "game/devtools/TestItems.h"

#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemsReferencesMediator.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(TestItems)

void TestItems::OnStart()
{
    for (const TestItem& item : _items)
        Place(item);
}

Task<> TestItems::Place(TestItem item)
{
    BackpackItemAdditionalData data;
    data.uid = item.uid;
    auto* object = co_await _viewPool->PopAsync<BackpackItem>(boost::describe::enum_to_string(item.type, ""),
        GetTransform().TransformPoint(item.position), GetTransform().GetRotation(), nullptr, Records::ToText(data));
    if (_referencesMediator->IsConcreteItemInInventory(*object))
    {
        object->Push.Raise();
        co_return;
    }
    _referencesMediator->CreateItemWithUid(*object);
    _referencesMediator->AddToScene(*object);
}
