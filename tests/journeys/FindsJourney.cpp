#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/CarryableItems.h"
#include "game/items/Trap.h"
#include "game/level/locks/LockCode.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/inventory/InventoryUiServices.h"
#include "tests/journeys/LevelJourney.h"

// What no quest leads to: whoever looks round finds it by himself.
namespace
{
    TEST(Finds, ThePlantGivesItsGunForTheButterflyBehindTheCodeOnItsCard)
    {
        LevelJourney game("Level3");
        game.LeaveInPeace();
        auto& code = *game.Find("quarantineTerminal").Find<LockCode>();
        game.Use(game.Find("quarantineTerminal"));
        for (const int digit : code.Code())
            game.Press(std::to_string(digit));
        game.Press("Enter");
        game.Until("the quarantine is open", [&] { return !code.IsLocked(); });
        game.Step(120);
        game.Pick("PortButterfly");
        const Vector3 plant = game.Find("plant").GetPosition();
        game.GoTo(plant - Vector3{0, 0, 1.5f});
        game.LookAt(plant + Vector3::up);
        game.Get<InventoryUiServices>().DropItem(*game.Get<ItemsHolder>().FindInInventory(ItemType::Butterfly));
        game.Step(180);
        game.Pick("00510fb1-f24d-4fd2-ad98-f1c70b5e0072");
    }

    TEST(Finds, VinesSayWhatCutsThemAndLetGoOfTheirCell)
    {
        LevelJourney game("Level3");
        game.LeaveInPeace();
        game.Step(60);
        SceneObject& cell = game.Find("vine1/hook").FindInChildren<EnergyCellView>()->GetObject();
        game.Use(cell);
        const auto& windows = game.Get<IWindowHandler>();
        game.Until("they say it", [&] { return windows.IsOpen(WindowType::PopupText); });
        game.Own("PortNippers");
        game.Use(cell);
        game.Step(120);
        game.Pick("PortCellVine");
    }

    TEST(Finds, AWallOpensForWhoWalksAlongIt)
    {
        LevelJourney game("Level2");
        game.Step(60);
        game.Find("player").SetPosition({8, -4.4f, 23});
        game.Pick("BasementBlaster");
    }

    TEST(Finds, TheTrapInTheBasementCallsHimOnHard)
    {
        LevelJourney game("Level2");
        Container& project = game.game.GetContainer();
        project.Resolve<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode::Hard);
        project.Resolve<GameProgressCtrl>().RestartCurrentLevel();
        game.EnterNextLevel();
        const SceneObject& him = game.Get<NpcLevelSpawner>().Ridazizu()->GetObject();
        game.Step(60);
        ASSERT_FALSE(him.IsActive());
        game.Find("player").SetPosition(game.GetScene().FindAll<Trap>().front()->GetTransform().GetPosition());
        game.Until(
            "he comes", [&] { return him.IsActive(); }, 600); // long before he would come by himself
    }
}
