#include "benchmarks/game/GameRun.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/inventory/Inventory.h"

#include <benchmark/benchmark.h>

namespace
{
    // Every slot taken, with stacks where there are some.
    void Fill(IInventoryProvider& provider)
    {
        for (const ItemType type : {ItemType::Apple, ItemType::Battery, ItemType::IceTrap})
            provider.Payout(type, 10);
        provider.Payout(ItemType::Gun, 30);
    }

    // A frame of the test level with nothing in the inventory, and with all slots full and 60 things lying about.
    void InventoryFrame(benchmark::State& state)
    {
        GameRun run("TestScene");
        Application& game = run.game;
        Container& container = game.GetScenes().GetActive()->GetContainer();
        for (int i = 0; i < 60 && state.range(0) == 1; ++i)
        {
            container.Resolve<ViewPool>().Pop(
                i % 2 == 0 ? "Apple" : "Battery", {float(i % 10) - 27, 0.1f, 0.6f * float(i / 10) - 2.5f}, {}, {}, {});
        }
        if (state.range(0) == 1)
            Fill(container.Resolve<IInventoryProvider>());
        for (int i = 0; i < 600; ++i) // until they lie still
            game.Step();
        for (auto _ : state)
            game.Step();
    }
    BENCHMARK(InventoryFrame)->ArgName("full")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

    // Something has changed in a full inventory: the frame's write.
    void InventorySave(benchmark::State& state)
    {
        const SaveFolder saves;
        Inventory inventory;
        Fill(inventory.provider);
        auto& holder = inventory.container.Resolve<InventoryDataHolder>();
        Item& apples = *inventory.items.GetItem(ItemType::Apple);
        for (auto _ : state)
        {
            apples.AddUid({});
            holder.Tick();
        }
    }
    BENCHMARK(InventorySave)->Unit(benchmark::kMicrosecond);

    // A thing from the backpack is dropped onto the full belt.
    void InventoryMove(benchmark::State& state)
    {
        const SaveFolder saves;
        Inventory inventory;
        Fill(inventory.provider);
        Item& apples = *inventory.items.GetItem(ItemType::Apple);
        int slot = 0;
        for (auto _ : state)
            inventory.provider.MoveTo(apples, {++slot % 5, int(InventoryType::Belt)});
    }
    BENCHMARK(InventoryMove)->Unit(benchmark::kMicrosecond);
}
