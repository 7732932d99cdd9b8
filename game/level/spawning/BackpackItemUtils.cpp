/*
 * Registers objects brought into a level as story items, one after another. InitializeView picks
 * the backpack items out of the views, and InitializeBackpackItem either adds each to the scene
 * or, if the player has it already, raises its Push.
 */
#include "game/level/spawning/BackpackItemUtils.h"

#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/ui/framework/ViewPool.h"

BackpackItemUtils::BackpackItemUtils(ItemsReferencesMediator& itemsReferencesMediator, ViewPool& viewPool)
    : _itemsReferencesMediator(itemsReferencesMediator)
    , _viewPool(viewPool)
{
}

Task<> BackpackItemUtils::InitializeView(std::vector<Ref<View>> views)
{
    for (const Ref<View>& view : views)
        if (auto* object = dynamic_cast<BackpackItem*>(view.Get()))
        {
            // Taken before the wait, because the object may be gone when the error is logged.
            const std::string name = object->Name() + " " + object->Uid;
            try
            {
                co_await InitializeBackpackItem(object);
            }
            catch (const std::exception& error)
            {
                // One bad object is logged and the rest still get their turn.
                Log::Error(name + " can't be taken: " + error.what());
            }
        }
}

Task<> BackpackItemUtils::InitializeBackpackItem(Ref<BackpackItem> object)
{
    Item& item = _itemsReferencesMediator.CreateItemWithUid(*object);
    item.AddAttribute(ItemAttribute::Story);
    if (!InventoryExtension::IsInInventory(item))
    {
        _itemsReferencesMediator.AddToScene(*object);
        co_return;
    }
    const std::string type = boost::describe::enum_to_string(object->GetItemType(), "");
    const auto* stored = co_await _viewPool.GetFromTemplate<BackpackItem>(type);
    // The object may have been destroyed while the pool was answering.
    if (!object)
        co_return;
    // Keeps the data of the pooled object of this type, if there is one.
    if (stored != nullptr)
        object->additionalData = stored->additionalData;
    object->Push.Raise();
}
