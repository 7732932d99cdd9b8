/*
 * Runs the chest window, which shows belt, backpack and chest together and lets items be moved
 * between them. Opening it pauses the game and lifts the lid of the chest found in the scene; the
 * end of the opening lowers it again. The tutorial objects appear if the opening data is false,
 * and go with the first move or drop. Arrow clicks travel from the view as events to the
 * controller and back to the view, which scrolls the right area.
 */
#include "game/ui/inventory/ChestController.h"

#include "engine/scene/Scene.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/furniture/IChest.h"
#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(ChestView)

void ChestSlotsViewData::Scroll(int rows) const
{
    // The content's parent is the visible frame, so the content must have one.
    const RectTransform& frame = *RectTransform::Of(*ContentSlots->GetObject().GetParent());
    // What doesn't fit into the frame; zero if everything does, and then the area can't scroll.
    const float hidden = std::max(0.0f, ContentSlots->GetSize().y - frame.GetSize().y);
    const float row = GridBackpackContentSlots->cellSize.y + GridBackpackContentSlots->spacing.y;
    const Vector2 position = ContentSlots->GetAnchoredPosition();
    // With rows of 110, content 660 high and a frame of 440, 220 are hidden. Two rows down from
    // 110 would be 330, which is cut to 220.
    ContentSlots->SetAnchoredPosition({position.x, std::clamp(position.y + float(rows) * row, 0.0f, hidden)});
}

Task<> ChestView::Initialize()
{
    OnClick(closeBtn, [this] { Event1(InventoryButtonType::Close); });
    OnClick(_backpackSlots.UpArrowBackpack, [this] { Event2(ChestArrowsBtnType::UpBackpackSlots); });
    OnClick(_backpackSlots.DownArrowBackpack, [this] { Event2(ChestArrowsBtnType::DownBackpackSlots); });
    OnClick(_chestSlots.UpArrowBackpack, [this] { Event2(ChestArrowsBtnType::UpChestSlots); });
    OnClick(_chestSlots.DownArrowBackpack, [this] { Event2(ChestArrowsBtnType::DownChestSlots); });
    co_return;
}

void ChestView::SetTutorialState(bool isShown)
{
    for (const Ref<SceneObject>& each : tutorialGameObjs)
        each->SetActive(isShown);
}

// The backpack moves by two rows at a click, the chest by one; negative steps lead back to the
// top.
void ChestView::ScrollBackpackContent(ChestArrowsBtnType arrow)
{
    switch (arrow)
    {
        case ChestArrowsBtnType::UpBackpackSlots:
            return _backpackSlots.Scroll(-2);
        case ChestArrowsBtnType::DownBackpackSlots:
            return _backpackSlots.Scroll(2);
        case ChestArrowsBtnType::UpChestSlots:
            return _chestSlots.Scroll(-1);
        case ChestArrowsBtnType::DownChestSlots:
            return _chestSlots.Scroll(1);
    }
}

ChestController::ChestController(ChestView& view, ::IWindowHandler& windowHandler, InventoryUiServices& services,
    AnalyticProvider& analyticProvider, TimeManager& timeManager)
    : Extends(view, windowHandler, services)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
{
}

void ChestController::Open(const std::any& openData)
{
    Opening.Pause(_timeManager);
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    _services.AudioSystem.PlaySound("event:/UI/InventoryUI/ShowInventory");
    // A scene without a chest is allowed: the window then opens without a lid to move.
    if (auto* chest = ConcreteView.GetObject().GetScene().Find<IChest>())
    {
        chest->AnimateOpen();
        Opening.AtEnd(
            [lid = Ref<IChest>(chest)]
            {
                // The chest may be gone before the window closes, hence a Ref that is tested here
                // instead of the bare pointer.
                if (lid)
                    lid->AnimateClose();
            });
    }
    Extends::Open(openData);
    // Null if the data is empty or holds another type; the tutorial then stays hidden, as it does
    // for true.
    const bool* isFamiliar = std::any_cast<bool>(&openData);
    ConcreteView.SetTutorialState(false);
    if (isFamiliar != nullptr && !*isFamiliar)
        ProceedTutorial();
}

void ChestController::ProceedTutorial()
{
    IInventoryProvider& inventory = _services.Inventory.InventoryProvider;
    // The tutorial needs something to take out. An apple that is there already will do, so
    // repeated openings don't pile them up.
    if (!inventory.ContainsInInventory(ItemType::Apple, InventoryType::Chest))
        inventory.PlaceInInventory(inventory.CreateItem(ItemType::Apple), InventoryType::Chest);
    ConcreteView.SetTutorialState(true);
}

Task<> ChestController::BuildSlots()
{
    // Cells can be added after the building, too. A type for which this view has no place is
    // passed over.
    _services.Inventory.InventoryMapper.OnCellAdd.Add(this,
        [this](Coord coord, InventoryType type)
        {
            if (Transform* place = ConcreteView.SlotPlace(type))
                CreateInventoryCell(coord, Ref<Transform>(place));
        });
    for (const auto type : {InventoryType::Belt, InventoryType::Backpack, InventoryType::Chest})
        co_await BuildInventory(type);
}

void ChestController::DropItem(Item& item)
{
    // Asked before the drop, which may change where the item belongs.
    const bool isOfChest = InventoryExtension::ContainsInInventory(item, InventoryType::Chest);
    ConcreteView.SetTutorialState(false);
    Extends::DropItem(item);
    if (isOfChest)
        _services.Inventory.InventoryProvider.MoveInventoryItems(InventoryType::Chest, InventoryType::Chest);
}
