#include "engine/navigation/Navigation.h"
#include "game/level/locks/LockCode.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/LevelJourney.h"

// What no quest leads to in the city and the laboratory: whoever looks round finds it by himself.
namespace
{
    TEST(CityFinds, TheCodeBesideTheSeedsOpensTheToolRoom)
    {
        LevelJourney game("RoviZav"); // nobody hunts there yet
        game.Step(60);
        const std::string written = game.Find("toolCode").FindInChildren<Text>()->GetText();
        game.StartAgain(); // he is caught with the code in his head
        const auto& code = *game.Find("toolLock").Find<LockCode>();
        game.Use(game.Find("toolLock"));
        for (const char digit : written)
            game.Press(std::string(1, digit));
        game.Press("Enter");
        game.Until("the room is open", [&] { return !code.IsLocked(); });
        game.Step(120);
        game.Pick("LabBlaster");
        game.TakePicture("ToolRoom");
        game.GoTo({17, 0, 16.6f}); // and out again
    }

    TEST(CityFinds, ItsCameraCanBeSwitchedOff)
    {
        LevelJourney game("RoviZav");
        game.Step(60);
        game.Use(game.Find("toolShield"));
        game.Until(
            "the wires are there", [&] { return game.Get<IWindowHandler>().IsOpen(WindowType::MiniGameWiresCameras); });
        game.Step(60);
        game.TakePicture("ToolWires");
    }

    TEST(CityFinds, AGunForSowingStandsUnderTheMuseumsRoof)
    {
        LevelJourney game("ZuzeRuze");
        game.LeaveInPeace();
        game.Find("player").SetPosition({0, 9.1f, 21});
        game.Step(30);
        game.Pick("CityFlowerGun");
        game.Pick("CityBattery3");
        game.TakePicture("MuseumAttic");

        // Whoever hunts him there gets through the room with the first label, which lies on two layers of its tile,
        // past the screen in the bedroom and round the rack in the store.
        for (const auto& [from, to] :
            {std::pair(Vector3{-5, 9, 22}, Vector3{-5, 9, 19}), std::pair(Vector3{5, 9, 13}, Vector3{8, 9, 9.6f}),
                std::pair(Vector3{11.5f, 6, 10}, Vector3{15, 6, 8})})
            EXPECT_EQ(Navigation::CalculatePath(from, to).status, PathStatus::Complete) << Records::ToText(to, true);
    }
}
