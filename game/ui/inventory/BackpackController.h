#pragma once

#include "engine/ui/Controls.h"
#include "game/inventory/ItemConfigs.h"
#include "game/ui/inventory/InventoryUiController.h"

class AnalyticProvider;
class BackpackController;
class TimeManager;

struct IBackpackBtnClick : IEvent<IBackpackBtnClick, InventoryButtonType>
{
};

// A block of slots that the player can be given.
struct AdditionalBackpackSlots
{
    BackpackSlotProductId backpackSlotProductId{};
    Ref<SceneObject> lockedSlot; // covers it until then
    Ref<Transform> backpackSlot;
};
BOOST_DESCRIBE_STRUCT(AdditionalBackpackSlots, (), (backpackSlotProductId, lockedSlot, backpackSlot))

class BackpackView : public InventoryView<BackpackController, IBackpackBtnClick>
{
    using Base = InventoryView<BackpackController, IBackpackBtnClick>;

public:
    Task<> Initialize() override;
    Transform* UnlockSlot(BackpackSlotProductId block); // where its cells go

private:
    Ref<Button> closeBtn;
    std::vector<AdditionalBackpackSlots> additionalBackpackSlots;
    BOOST_DESCRIBE_CLASS(BackpackView, (Base), (), (), (closeBtn, additionalBackpackSlots))
};

// All that the player carries. The game stands still meanwhile.
class BackpackController : public Extends<InventoryUiController<BackpackView>, IBackpackBtnClick>
{
public:
    BackpackController(BackpackView& view, ::IWindowHandler& windowHandler, InventoryUiServices& services,
        GameScripts::Configs::IConfigHolder& configHolder, AnalyticProvider& analyticProvider,
        TimeManager& timeManager);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<IBackpackBtnClick>, InventoryButtonType) override { AnimateOpenClose(); }

private:
    Task<> BuildSlots() override;
    Task<> BuildBlock(int start, Ref<Transform> place);
    Task<> UnlockSlot(BackpackSlotProductId block);

    GameScripts::Configs::IConfigHolder& _configHolder;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    std::vector<BackpackSlotProductId> _unlockedBackpackSlot;
};
