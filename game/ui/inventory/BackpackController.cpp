/*
 * Builds the backpack window: the belt, the basic block of slots and those additional blocks that
 * the player has. The view swaps a block's cover for the place of its cells, and the controller
 * then fills that place. UnlockSlot serves both the first building and blocks added later, and its
 * list of handled blocks keeps cells from being made twice.
 */
#include "game/ui/inventory/BackpackController.h"

#include "engine/texts/Localisation.h"
#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(BackpackView)

Task<> BackpackView::Initialize()
{
    OnClick(closeBtn, [this] { Event1(InventoryButtonType::Close); });
    // Each cover needs a Button on its object. All covers raise the same event, which doesn't tell
    // which block was tapped.
    for (const AdditionalBackpackSlots& each : additionalBackpackSlots)
        OnClick(Ref<Button>(each.lockedSlot->Find<Button>()), [this] { Event2(); });
    co_return;
}

Transform* BackpackView::UnlockSlot(BackpackSlotProductId block)
{
    for (const AdditionalBackpackSlots& each : additionalBackpackSlots)
        if (each.backpackSlotProductId == block)
        {
            each.lockedSlot->SetActive(false);
            return each.backpackSlot.Get();
        }
    // The view has no entry for this block, so the caller has no place to put cells.
    return nullptr;
}

BackpackController::BackpackController(BackpackView& view, ::IWindowHandler& windowHandler,
    InventoryUiServices& services, GameScripts::Configs::IConfigHolder& configHolder,
    AnalyticProvider& analyticProvider, TimeManager& timeManager)
    : Extends(view, windowHandler, services)
    , _configHolder(configHolder)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
{
}

void BackpackController::Open(const std::any& openData)
{
    // The pause belongs to this opening, not to the controller.
    Opening.Pause(_timeManager);
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    _services.AudioSystem.PlaySound("event:/UI/InventoryUI/ShowInventory");
    Extends::Open(openData);
}

void BackpackController::OnEvent(EventTag<IBackpackLockClick>)
{
    WindowHandler.OpenWindow(WindowType::PopupText, Localisation::Get("BACKPACK_LOCKED"));
}

Task<> BackpackController::BuildSlots()
{
    // Subscribed before the first wait, so that a block added while the cells are still being made
    // isn't missed.
    _services.Inventory.InventoryHandler.OnAdditionalSlotsBuild.Add(
        this, [this](BackpackSlotProductId block) { UnlockSlot(block); });
    co_await BuildInventory(InventoryType::Belt);
    co_await BuildBlock(0, Ref<Transform>(ConcreteView.SlotPlace(InventoryType::Backpack)));
    for (const auto block : {BackpackSlotProductId::inventoryslots_10, BackpackSlotProductId::inventoryslots_20,
             BackpackSlotProductId::inventoryslots_30})
        co_await UnlockSlot(block);
}

Task<> BackpackController::BuildBlock(int start, Ref<Transform> place)
{
    // Every block has the same number of slots, the configured count of the backpack. With a count
    // of 10, a start of 20 gives the columns 20 to 29. Coordinates that the mapper doesn't count
    // as backpack slots get no cell.
    const int count = _configHolder.SlotsConfig().GetConfByType(InventoryType::Backpack).count;
    for (int i = start; i < start + count; ++i)
        if (const Coord slot{i, InventoryExtension::ToInventoryRow(InventoryType::Backpack)};
            _services.Inventory.InventoryMapper.IsInventorySlotCoord(slot, InventoryType::Backpack))
            co_await CreateInventoryCell(slot, place);
}

Task<> BackpackController::UnlockSlot(BackpackSlotProductId block)
{
    const bool isBuilt
        = std::find(_unlockedBackpackSlot.begin(), _unlockedBackpackSlot.end(), block) != _unlockedBackpackSlot.end();
    if (isBuilt || !_services.Inventory.InventoryDataHolder.HasSlot(block))
        co_return;
    // Noted before the wait below: a second call for the same block, from the event or from
    // BuildSlots, then finds it and returns.
    _unlockedBackpackSlot.push_back(block);
    const int start = InventoryExtension::GetStartIndex(block, _configHolder.SlotsConfig());
    if (Transform* place = ConcreteView.UnlockSlot(block))
        co_await BuildBlock(start, Ref<Transform>(place));
}
