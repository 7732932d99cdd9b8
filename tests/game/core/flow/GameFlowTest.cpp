/*
 * Plays the way between menu and levels in a running game and checks what is saved, muted and
 * shown along it. A test starts a journey, sends requests to the progress controller taken from
 * the game's container, and steps frames until an expected text appears. Loading takes many
 * frames, so the state after a load is checked once the "Tap to continue" prompt is there. The
 * failure tests first write damaged content into a folder of their own and then start the journey
 * on it.
 */
#include "engine/audio/Audio.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/flow/ProcessController.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/skins/SceneControllerStoryModeWrapper.h"
#include "tests/ChangedContent.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/MainRoad.h"

namespace
{
    struct GameFlow : testing::Test
    {
        // Optional, because content has to be damaged before the game starts, and because some
        // tests start several games in turn. Get, Begin's waits and ToTheMenu need it to be
        // filled.
        std::optional<Journey> journey;
        template <class T>
        T& Get()
        {
            return journey->game.GetContainer().Resolve<T>();
        }
        void Begin()
        {
            journey.emplace("StartScene");
            journey->WaitFor("Play", 600);
            journey->Step(60);
        }
        void ToTheMenu()
        {
            // The menu also comes up behind a loading window, so the prompt has to be waited for
            // and tapped before the menu can be used.
            Get<SceneController>().LoadMainMenu();
            journey->WaitFor("Tap to continue", 900);
            TapToContinue(*journey);
        }
    };

    TEST_F(GameFlow, ARefusedRequestWipesNothing)
    {
        Begin();
        Get<GameProgressCtrl>().StartNewGame();
        Get<GameProgressCtrl>().StartNewGame(); // pressed twice
        // These two requests arrive while the first one is still loading, so they are the refused
        // ones. The game then goes on to its prompt as usual.
        Get<GameProgressCtrl>().StartGhostMode();
        journey->WaitFor("Tap to continue", 900);
        TapToContinue(*journey);
        Get<LockDataHolder>().SaveLock("cellar", true);
        ToTheMenu();
        // An older slot of one record had to serve, and the last level is one of a newer version.
        Get<GlobalDataHolder>().Data().lastPlayedDifficulty = "Hard";
        Get<PlayerDataHolder>().Data().lastLevelName = "Level77";
        // "Level77" is unknown here, so continuing falls back to ZuzeRuze. That fallback must not
        // count as a new game: the one saved lock is still there afterwards.
        Get<GameProgressCtrl>().ContinueLastLevel();
        EXPECT_EQ(Get<SceneController>().ActiveLevelName(), Scenes::ZuzeRuze);
        journey->WaitFor("Tap to continue", 900);
        TapToContinue(*journey);
        ToTheMenu();
        EXPECT_EQ(Get<LockDataHolder>().Data().elements.size(), 1u);
        // From the menu the request is accepted, and the locks are wiped at once, before any
        // further frame is stepped.
        Get<GameProgressCtrl>().StartNewGame();
        EXPECT_EQ(Get<LockDataHolder>().Data().elements.size(), 0u);
    }

    TEST_F(GameFlow, ASavedBlockHouseGoesOnAsOne)
    {
        Begin();
        auto& houses = Get<HouseSkinSavesHolder>();
        houses.UnlockSkin(Const::SKIN_DEFAULT_minecraft, "test");
        houses.SetEquippedSkin(Const::SKIN_DEFAULT_minecraft);
        // With the block skin equipped, both the plain level name and the block house's own name
        // have to end in the same scene and mode.
        for (const std::string& saved : {Scenes::Level1, Scenes::Level1Minecraft})
        {
            Get<GameProgressCtrl>().ContinueLevel(saved);
            // The first round ends with its prompt still on screen. Without waiting for it to go,
            // the second round would find the old prompt and check the old level.
            journey->WaitUntilGone("Tap to continue");
            journey->WaitFor("Tap to continue", 1800);
            EXPECT_EQ(Get<SceneController>().ActiveSceneName(), Scenes::Level1Minecraft);
            EXPECT_EQ(Get<SceneControllerStoryModeWrapper>().LoadedMode(), HouseSkinMode::Minecraft) << saved;
        }
    }

    TEST_F(GameFlow, GhostRemembersTheModeBeforeIt)
    {
        Begin();
        auto& difficulty = Get<DifficultyDataHolder>();
        auto& player = Get<PlayerDataHolder>();
        difficulty.SetDifficultyLevel(DifficultyMode::Hard);
        Get<GameProgressCtrl>().StartNewGame();
        journey->WaitFor("Tap to continue", 900);
        EXPECT_EQ(player.Data().currentDifficulty, "Hard");
        // In the second round the current difficulty is already "Ghost". Copying it blindly would
        // make "Ghost" the previous one too, and "Hard" would be lost.
        for (int i = 0; i < 2; ++i) // the second time out of Ghost itself
        {
            difficulty.SetDifficultyLevel(DifficultyMode::Ghost);
            Get<GameProgressCtrl>().StartGhostMode();
            journey->WaitUntilGone("Tap to continue");
            journey->WaitFor("Tap to continue", 900);
            EXPECT_EQ(player.Data().currentDifficulty, "Ghost");
            EXPECT_EQ(player.Data().previousDifficulty, "Hard");
        }
    }

    TEST_F(GameFlow, GhostPlaysWithThingsOfHisOwn)
    {
        Begin();
        auto& things = Get<IInventoryProvider>();
        const auto count = [&](ItemType type) { return things.GetInventoryItemsCount(type); };
        things.Payout(ItemType::Saw, 1);
        Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode::Ghost);
        // Preparing alone must leave the player's things in place; they are exchanged only when
        // Ghost mode really starts.
        Get<InventoryHandler>().GhostModePrepare();
        EXPECT_EQ(count(ItemType::Saw), 1) << "the menu only shows Ghost";
        Get<GameProgressCtrl>().StartGhostMode();
        journey->WaitFor("Tap to continue", 900);
        TapToContinue(*journey);
        // The player's saw is set aside and Ghost begins without one. The cheese paid out next
        // belongs to Ghost, so in the menu the counts turn round: saw 1, cheese 0.
        EXPECT_EQ(count(ItemType::Saw), 0);
        things.Payout(ItemType::Cheese, 1);
        ToTheMenu();
        EXPECT_EQ(count(ItemType::Saw), 1);
        EXPECT_EQ(count(ItemType::Cheese), 0);
        things.Payout(ItemType::Shovel, 1); // a gift in the menu
        // The last level was a Ghost one, so continuing brings his cheese back at once, while the
        // shovel received in the menu stays with the player.
        Get<GameProgressCtrl>().ContinueLastLevel();
        EXPECT_EQ(count(ItemType::Cheese), 1);
        EXPECT_EQ(count(ItemType::Shovel), 0);
        journey->WaitFor("Tap to continue", 900);
        ToTheMenu();
        // One saw and one shovel: neither the gift nor the older item was lost in the second
        // exchange.
        EXPECT_EQ(count(ItemType::Saw) + count(ItemType::Shovel), 2);
    }

    // The loading window mutes a level, whatever becomes of it; the player's own switch is none of its business.
    TEST_F(GameFlow, ALevelIsSilentOnlyBehindItsLoadingWindow)
    {
        Begin();
        auto& sounds = Audio::GetBus("bus:/Sounds");
        EXPECT_FALSE(sounds.isMuted);
        Get<GameProgressCtrl>().StartNewGame();
        journey->WaitFor("Tap to continue", 900);
        // The mute sits on the audio bus only. The saved setting still says that sounds are on, so
        // nothing of the loading state ends up in the player's choice.
        EXPECT_TRUE(sounds.isMuted);
        EXPECT_TRUE(Get<SettingsHolder>().Sounds());
        TapToContinue(*journey);
        EXPECT_FALSE(sounds.isMuted);

        Get<GameProgressCtrl>().RestartCurrentLevel();
        journey->WaitFor("Tap to continue", 900);
        EXPECT_TRUE(sounds.isMuted);
        ToTheMenu(); // away under the loading window
        EXPECT_FALSE(sounds.isMuted);
    }

    class BrokenStep : public Component, public IProcess
    {
    public:
        void Inject(ProcessController& processController) { processController.AddProcess(*this); }
        int ProcessPriority() const override { return 5; }
        Task<> PreProcess() override { co_return; }
        // Waits a frame before it throws, so the failure comes in the middle of loading and not in
        // the call that starts the step.
        Task<> Process() override
        {
            co_await NextFrame();
            if (failures-- > 0)
                throw std::runtime_error("a step broke");
        }
        // Static, so the count outlives the scene: with 1 the first load throws and lowers it to
        // 0, and a later load of the same scene gets through.
        static inline int failures = 0;
    };
    REGISTER_COMPONENT(BrokenStep)

    void AddBrokenStep(const ContentFolder& content, const std::string& scene)
    {
        BrokenStep::failures = 1;
        std::ifstream file(content.path / scene);
        std::string text(std::istreambuf_iterator<char>(file), {});
        const std::string start = "\"objects\": [";
        // The new object goes in front of the scene's first one. The marker must occur in the file
        // with exactly this spacing, and the closing comma needs another object behind it.
        text.insert(text.find(start) + start.size(), R"({"components": [{"BrokenStep": {}}]},)");
        content.Write(scene, text);
    }

    TEST_F(GameFlow, ABrokenLevelLeadsBackToTheMenu)
    {
        const ContentFolder content;
        content.TakeGame();
        AddBrokenStep(content, "scenes/TestScene.json");
        Begin();
        Get<GameProgressCtrl>().StartNewGame();
        journey->WaitFor("GotIt", 900);
        journey->Step(30); // it grows
        journey->Press("GotIt");
        journey->WaitUntilGone("GotIt");
        // Closing the popup isn't enough here: the loading window remains and its own text has to
        // be tapped to get back to the menu.
        journey->Press("This level can't be loaded. Tap to go back to the menu");
        journey->WaitFor("Tap to continue", 900);
        TapToContinue(*journey);
        EXPECT_TRUE(Get<SceneController>().IsMainMenu());
        Log::TakeProblems();
        // The journey is a member of the fixture and would outlive the local content folder, so
        // the game is ended while its files still exist.
        journey.reset();
    }

    TEST_F(GameFlow, ABrokenMenuOffersAnotherTry)
    {
        const ContentFolder content;
        content.TakeGame();
        AddBrokenStep(content, "scenes/DuziZireVaro.json");
        // Begin can't be used, since it waits for "Play" and this menu fails on its first load.
        // The step fails just once, so the retry behind "GotIt" succeeds.
        journey.emplace("StartScene");
        journey->WaitFor("The menu couldn't be opened. Try again", 900);
        journey->Step(30);
        journey->TakePicture("BrokenMenu");
        journey->Press("GotIt");
        journey->WaitFor("Tap to continue", 900);
        TapToContinue(*journey);
        journey->WaitFor("Play");
        Log::TakeProblems();
        journey.reset();
    }

    TEST_F(GameFlow, ALevelThatCantStartLeadsBackToTheMenu)
    {
        // Damaged; without its installer; without a player.
        for (const std::string& file : {std::string("{"), std::string(R"({"objects": []})"),
                 ChangedContent("scenes/TestScene.json", R"("player": "player",)", "")})
        {
            const ContentFolder content;
            content.TakeGame();
            content.Write("scenes/TestScene.json", file);
            Begin();
            Get<GameProgressCtrl>().StartNewGame();
            journey->WaitFor("GotIt", 900); // the player is told
            journey->Step(30);
            journey->Press("GotIt");
            journey->WaitFor("Tap to continue", 900);
            TapToContinue(*journey);
            EXPECT_TRUE(Get<SceneController>().IsMainMenu());
            EXPECT_TRUE(journey->Sees("Play"));
            Log::TakeProblems();
            // Ends this game before its content folder goes; the next round starts a new one on
            // differently damaged content.
            journey.reset();
        }
    }

    TEST_F(GameFlow, AFailingListenerDoesntKeepTheSceneFromChanging)
    {
        Begin();
        Object listener;
        auto& scenes = Get<SceneController>();
        // Three events around a scene change each get a listener that throws. The new game must
        // still reach its prompt, so a throwing listener may not cut the change short.
        for (Signal<>* event : {&scenes.LoadSceneEvent, &scenes.GameLoadingEvent, &scenes.GameExitingEvent})
            event->Add(&listener, [] { throw std::runtime_error("a listener broke"); });
        Get<GameProgressCtrl>().StartNewGame();
        journey->WaitFor("Tap to continue", 900);
        Log::TakeProblems();
    }

    TEST_F(GameFlow, ALevelThatIsOnlyTriedOutIsntTheLastOne)
    {
        journey.emplace("TestScene");
        auto& player = Get<PlayerDataHolder>();
        // A copy, not a reference, since it has to keep the values from before the restart for the
        // comparison.
        const PlayerData before = player.Data();
        Get<GameProgressCtrl>().RestartCurrentLevel(); // he was caught there
        journey->WaitFor("Tap to continue", 900);
        EXPECT_EQ(player.Data().lastLevelName, before.lastLevelName);
        EXPECT_EQ(player.Data().lastLevel1, before.lastLevel1);
        TapToContinue(*journey);
        ToTheMenu();
        // The trial scene stands in for the level that is asked for, but the record must name the
        // level asked for: ZuzeRuze, not TestScene.
        Get<SceneController>().SetTrialLevel("TestScene"); // in place of any level
        Get<GameProgressCtrl>().StartNewGame();
        journey->WaitFor("Tap to continue", 900);
        EXPECT_EQ(player.Data().lastLevelName, Scenes::ZuzeRuze);
    }

    TEST_F(GameFlow, TheMenuKnowsTheWayBackToEarth)
    {
        Begin();
        Get<GameProgressCtrl>().StartNewGame(Scenes::Level2);
        journey->WaitFor("Tap to continue", 900);
        TapToContinue(*journey);
        // Makes ZuzeRuze the level played last. The Level2 expected at the end must therefore come
        // from choosing "The basement", not from simply continuing.
        Get<GameProgressCtrl>().ContinueLevel(Scenes::ZuzeRuze);
        journey->WaitFor("Tap to continue", 900);
        TapToContinue(*journey);
        ToTheMenu();
        journey->Press("Play");
        journey->WaitFor("Continue");
        journey->Press("Continue");
        journey->WaitFor("The basement");
        journey->Step(30);
        journey->TakePicture("Levels");
        journey->Press("The basement");
        journey->Press("Go");
        EXPECT_EQ(Get<SceneController>().ActiveLevelName(), Scenes::Level2);
    }

    TEST_F(GameFlow, WithoutAMenuTheGameSaysWhyItEnds)
    {
        // First a menu scene that exists but has no objects, then no scene file at all. Neither
        // leaves a menu to go back to, so the game has to quit and count as broken.
        for (const bool isThere : {true, false})
        {
            const ContentFolder content;
            content.TakeGame();
            if (isThere)
                content.Write("scenes/DuziZireVaro.json", R"({"objects": []})");
            else
                std::filesystem::remove(content.path / "scenes/DuziZireVaro.json");
            journey.emplace("StartScene");
            journey->Until(
                "the game gives up", [&] { return journey->game.IsQuitting(); }, 900);
            EXPECT_TRUE(journey->game.IsBroken());
            Log::TakeProblems();
            journey.reset();
        }
    }

    TEST_F(GameFlow, AnUnknownLevelLeadsBackToTheMenu)
    {
        Begin();
        Get<GameProgressCtrl>().ContinueLevel("Nowhere");
        journey->WaitFor("Tap to continue", 900);
        // The menu loads behind the popup, so its prompt is there first. The popup is closed
        // before tapping, as it would otherwise still be in the way.
        journey->Step(30);
        journey->Press("GotIt"); // the player was told, too
        journey->WaitUntilGone("GotIt");
        TapToContinue(*journey);
        EXPECT_TRUE(Get<SceneController>().IsMainMenu());
        EXPECT_TRUE(journey->Sees("Play"));
        Log::TakeProblems();
    }

    TEST_F(GameFlow, ABrokenErrorPopupAsksForNoFurtherOne)
    {
        const ContentFolder content;
        content.TakeGame();
        // The popup's template is cut down to a bare RectTransform, so showing an error fails and
        // is a problem itself.
        content.Write("templates/windows/ErrorPopup.json", R"({"components": [{"RectTransform": {}}]})");
        journey.emplace("TestScene");
        journey->Step(60);
        Log::TakeProblems();
        Log::Exception(std::make_exception_ptr(std::runtime_error("the first")));
        journey->Step(60);
        // Sixty frames would be enough for a chain of popups about popups to show. The first error
        // must stay in front, with at most two more behind it.
        const std::vector<std::string> problems = Log::TakeProblems();
        EXPECT_EQ(problems.front(), "the first");
        EXPECT_LT(problems.size(), 4u);
        journey.reset();
    }
}
