/*
 * Declares the backpack window as a view, which turns button clicks into events, and a controller,
 * which answers them and fills the slots. Locked blocks are set up in the view as pairs of a cover
 * and a place for cells, found by their product id. The controller reaches them through the view's
 * UnlockSlot.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/inventory/ItemConfigs.h"
#include "game/ui/inventory/InventoryUiController.h"

class AnalyticProvider;
class BackpackController;
class TimeManager;

// Raised by the close button, with the kind of button as its value.
struct IBackpackBtnClick : IEvent<IBackpackBtnClick, InventoryButtonType>
{
};

// Raised by a tap on any cover; it carries no value.
struct IBackpackLockClick : IEvent<IBackpackLockClick>
{
};

// A block of slots that the player can buy.
struct AdditionalBackpackSlots
{
    BackpackSlotProductId backpackSlotProductId{};
    Ref<SceneObject> lockedSlot; // a button that covers it until then
    Ref<Transform> backpackSlot;
};
BOOST_DESCRIBE_STRUCT(AdditionalBackpackSlots, (), (backpackSlotProductId, lockedSlot, backpackSlot))

class BackpackView : public InventoryView<BackpackController, IBackpackBtnClick, IBackpackLockClick>
{
    using Base = InventoryView<BackpackController, IBackpackBtnClick, IBackpackLockClick>;

public:
    Task<> Initialize() override;
    Transform* UnlockSlot(BackpackSlotProductId block); // where its cells go

private:
    Ref<Button> closeBtn;
    // Searched from the front, so the first entry with a given product id is the one that counts.
    std::vector<AdditionalBackpackSlots> additionalBackpackSlots;
    BOOST_DESCRIBE_CLASS(BackpackView, (Base), (), (), (closeBtn, additionalBackpackSlots))
};

// All that the player carries. The game stands still meanwhile.
class BackpackController : public Extends<InventoryUiController<BackpackView>, IBackpackBtnClick, IBackpackLockClick>
{
public:
    BackpackController(BackpackView& view, ::IWindowHandler& windowHandler, InventoryUiServices& services,
        GameScripts::Configs::IConfigHolder& configHolder, AnalyticProvider& analyticProvider,
        TimeManager& timeManager);
    void Open(const std::any& openData) override;
    // The kind of button isn't looked at: every such event fades the window out, and it closes
    // when the fade is complete.
    void OnEvent(EventTag<IBackpackBtnClick>, InventoryButtonType) override { AnimateOpenClose(); }
    void OnEvent(EventTag<IBackpackLockClick>) override;

private:
    Task<> BuildSlots() override;
    // Makes the cells from column start on, as many as the configuration gives for one block.
    Task<> BuildBlock(int start, Ref<Transform> place);
    Task<> UnlockSlot(BackpackSlotProductId block);

    GameScripts::Configs::IConfigHolder& _configHolder;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    // Blocks whose cells are made or being made. Nothing is taken out again, as the cells outlast
    // a closing of the window.
    std::vector<BackpackSlotProductId> _unlockedBackpackSlot;
};
