/*
 * Declares the chest window: two scrolling areas, the events of its buttons, and the controller
 * that ties them to the inventory. The close button and the arrows have separate events, since
 * they carry different values. Making cells, showing items and fading come from the shared base;
 * the overrides here add the tutorial and what a drop from the chest needs.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "game/ui/inventory/InventoryUiController.h"

class AnalyticProvider;
class ChestController;
class TimeManager;
struct IChest;

// Names both the area and the direction, so one event is enough for all four arrows.
enum class ChestArrowsBtnType
{
    UpBackpackSlots = 0,
    DownBackpackSlots = 1,
    UpChestSlots = 2,
    DownChestSlots = 3
};
struct IChestBtnClick : IEvent<IChestBtnClick, InventoryButtonType>
{
};
struct IChestArrowsBtnClick : IEvent<IChestArrowsBtnClick, ChestArrowsBtnType>
{
};

// An area of slots that scrolls.
struct ChestSlotsViewData
{
    // Used for the chest's area as well, whatever the names say.
    Ref<Button> UpArrowBackpack, DownArrowBackpack;
    // Moved inside its parent, which serves as the frame.
    Ref<RectTransform> ContentSlots;
    // Its cell height and spacing make up the height of one row.
    Ref<GridLayout> GridBackpackContentSlots;

    void Scroll(int rows) const; // stops at the first and the last one
};
BOOST_DESCRIBE_STRUCT(
    ChestSlotsViewData, (), (UpArrowBackpack, DownArrowBackpack, ContentSlots, GridBackpackContentSlots))

class ChestView : public InventoryView<ChestController, IChestBtnClick, IChestArrowsBtnClick>
{
    using Base = InventoryView<ChestController, IChestBtnClick, IChestArrowsBtnClick>;

public:
    Task<> Initialize() override;
    void SetTutorialState(bool isShown);
    // Handles the arrows of both areas, not just the backpack's.
    void ScrollBackpackContent(ChestArrowsBtnType arrow);

private:
    Ref<Button> closeBtn;
    ChestSlotsViewData _backpackSlots, _chestSlots;
    // Shown and hidden together; each entry must be set, as none is tested.
    std::vector<Ref<SceneObject>> tutorialGameObjs;
    BOOST_DESCRIBE_CLASS(ChestView, (Base), (), (), (closeBtn, _backpackSlots, _chestSlots, tutorialGameObjs))
};

// What the player has stored, beside what he carries. It opens with a bool: false explains how to take things out. The
// game stands still meanwhile.
class ChestController : public Extends<InventoryUiController<ChestView>, IChestBtnClick, IChestArrowsBtnClick>
{
public:
    ChestController(ChestView& view, ::IWindowHandler& windowHandler, InventoryUiServices& services,
        AnalyticProvider& analyticProvider, TimeManager& timeManager);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<IChestBtnClick>, InventoryButtonType) override { AnimateOpenClose(); }
    void OnEvent(EventTag<IChestArrowsBtnClick>, ChestArrowsBtnType arrow) override
    {
        ConcreteView.ScrollBackpackContent(arrow);
    }

private:
    Task<> BuildSlots() override;
    void DropItem(Item& item) override;
    // Called after any move in the inventory, so the explanation goes as soon as something has
    // been moved.
    void HandleItemMove() override { ConcreteView.SetTutorialState(false); }
    // Makes sure that the chest holds an apple before the explanation is shown.
    void ProceedTutorial();

    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
};
