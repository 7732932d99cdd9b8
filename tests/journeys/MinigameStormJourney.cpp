/*
 * Draws mini-games of a real level at random, starts, disturbs and ends them, and checks after
 * each that the level is as it was before. MinigameStorm brings the level to rest once, describes
 * it in a line of text and keeps that. Each round of PlayOne then picks a facade, lets DoAnything
 * interfere up to seven times, ends the game, waits until it is gone, calms the level down again
 * and compares a fresh description with the kept one. The comparison works only with a level at
 * rest, so CalmDown has to come before each call of Level.
 */
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/ThemeManager.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"
#include "game/minigames/crane/MinigameCraneFacade.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/minigames/lever/MinigameLeverFacade.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewUi.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    // Starts, pauses and leaves games at any moment, also while they load, with whatever key held.
    class MinigameStorm : public LevelJourney
    {
    public:
        MinigameStorm(const std::string& scene, std::uint64_t seed)
            : LevelJourney(scene, seed)
        {
            // The order counts: the description is taken only after CalmDown has seen the level at
            // rest. Taken earlier, with a window open or the HUD still missing, it would be a
            // wrong measure for the rounds that follow.
            LeaveInPeace();
            CalmDown();
            _before = Level();
        }
        void PlayOne()
        {
            // Held as a Ref and asked again after each stretch of frames, because the level may be
            // loaded anew during the round and take its facade with it.
            Ref<MinigameFacade> facade(Any());
            const std::string name = Records::EnumToText(facade->Type());
            Object listener;
            int ends = 0;
            // Counts how often this one facade announces its end. The count is judged only when
            // all is over, so a second announcement that comes late is still noticed.
            facade->EndGameEvent.Add(&listener, [&](EndGameReason) { ++ends; });
            // The start is kept but not waited for, so what follows can fall into the loading. Its
            // outcome may be read only once IsDone is true.
            const Task<bool> start = facade->StartGame();
            const int moments = Random::Range(0, 8);
            // Collects what was done for the trace of a failure: "Lever 12 pause start" is a lever
            // game, a draw that let 12 frames pass, the settings opened and closed, and another
            // start.
            std::string did = name;
            for (int i = 0; i < moments && facade && !facade->IsEnding(); ++i)
                did += " " + DoAnything(*facade);
            // DoAnything presses these two and never lets them go. Without this they would still
            // be held in the next round.
            Input::Key("Space", false);
            Input::Key("W", false);
            // The upper bound is left out, so the reasons are 1, 2 or 3, never 0.
            const auto reason = EndGameReason(Random::Range(1, 4));
            const bool isRefused = start.IsDone() && !start.GetOutcome()->value.value();
            did += isRefused ? " refused" : " " + Records::EnumToText(reason);
            if (facade)
                facade->EndGame(facade->Type() == FacadeMinigame::Conveyor ? EndGameReason::Close : reason);
            // In about three of ten rounds a second end comes 0 to 59 frames after the first,
            // perhaps while the game is still closing. It must not be announced again.
            if (facade && Random::Value() < 0.3f)
            {
                Step(Random::Range(0, 60));
                if (facade)
                    facade->EndGame(EndGameReason::Close);
            }
            SCOPED_TRACE(did);
            // Only the address is kept, to see later whether the level was replaced; the scene
            // behind it may be gone by then.
            Scene* const scene = &GetScene();
            Until(
                "it has ended",
                [&]
                {
                    // Closed at each check and not just once, as a window may also open while the
                    // game is ending.
                    CloseWindows();
                    return !facade || (!facade->IsInProgress() && !facade->IsEnding());
                },
                900);
            Step(5);
            // A start counts only if it is done, had no error and answered true. Such a game must
            // end exactly once; a refused or failed one must announce no end at all.
            const bool hasStarted
                = start.IsDone() && !start.GetOutcome()->error && start.GetOutcome()->value.value_or(false);
            EXPECT_EQ(ends, hasStarted ? 1 : 0);
            CalmDown();
            // A new scene has not been through LeaveInPeace yet, unlike the one the constructor
            // prepared.
            if (&GetScene() != scene)
                LeaveInPeace();
            EXPECT_EQ(Level(), _before);
            const std::string problems = testing::PrintToString(Log::TakeProblems());
            // GoogleTest prints an empty list as "{}", so any problem in the log fails here with
            // its text.
            EXPECT_EQ(problems, "{}");
        }

    private:
        // Draws among the facades this scene has. Find gives null for the others and add leaves
        // those out, so the same code serves levels with different games. At least one must be
        // there, because the draw goes straight into the list.
        MinigameFacade& Any()
        {
            std::vector<MinigameFacade*> all;
            const auto add = [&](auto* facade)
            {
                if (facade != nullptr)
                    all.push_back(facade);
            };
            Container& container = GetScene().GetContainer();
            add(container.Find<MinigameLeverFacade>());
            add(container.Find<MinigameCraneFacade>());
            add(container.Find<MinigameEavesdroppingFacade>());
            add(container.Find<MinigameFindItemFacade>());
            add(container.Find<MiniGameConveyor::MiniGameConveyorFacade>());
            add(container.Find<MinigameBugsFacade>());
            add(container.Find<MinigameRobocatFacade>());
            add(container.Find<MiniDendroidFacade>());
            add(container.Find<CamerasMiniGameFacade>());
            return *all[std::size_t(Random::Range(0, int(all.size())))];
        }
        // Draws one of eight things and returns a word for the trace. 6 and 7 only let time pass,
        // and so does 5 unless the game is the one with the cameras.
        std::string DoAnything(MinigameFacade& facade)
        {
            const int what = Random::Range(0, 8);
            auto& windows = Get<IWindowHandler>();
            if (what == 0)
            {
                windows.OpenWindow(WindowType::SettingsPopup);
                Step(Random::Range(1, 40));
                windows.CloseWindow(WindowType::SettingsPopup);
                return "pause";
            }
            if (what == 1)
            {
                // May hit the running game itself or another one. Its task is dropped; PlayOne
                // counts only the ends of the facade it chose.
                Any().StartGame();
                return "start";
            }
            if (what == 2)
                Key("Escape");
            else if (what == 3)
                Input::Key("Space", true);
            else if (what == 4)
                Input::Key("W", true);
            else if (what == 5 && facade.Type() == FacadeMinigame::PoliceCameras)
                Random::Value() < 0.5f ? dynamic_cast<CamerasMiniGameFacade&>(facade).NextCamera()
                                       : dynamic_cast<CamerasMiniGameFacade&>(facade).SwitchCameraMode();
            // Half of the waits last 0 to 5 frames, so that the next thing follows almost at once;
            // the others last 10 to 299.
            const int frames = Random::Value() < 0.5f ? Random::Range(0, 6) : Random::Range(10, 300);
            Step(frames);
            return std::to_string(frames);
        }
        bool CloseWindows() // that cover the level; was there any?
        {
            bool wasAny = false;
            for (ScenarioView* view : GetScene().FindAll<ScenarioView>())
                if (Contains(view->Attributes(), WindowAttribute::Modal) && Get<IWindowHandler>().IsOpen(view->Type()))
                {
                    // A true result makes CalmDown count its quiet checks from zero again.
                    Get<IWindowHandler>().CloseWindow(view->Type());
                    wasAny = true;
                }
            return wasAny;
        }
        // Closes what covers the level, and enters it again after a loss.
        void CalmDown()
        {
            // Rest means 61 quiet checks in a row. If a window turns up at the fortieth, the count
            // starts again, so a short calm between two popups is not taken for the end.
            int quietFrames = 0;
            Until(
                "the player is in his level",
                [&]
                {
                    bool isQuiet = GetScene().FindById("player") != nullptr && !Time().IsPause();
                    if (Sees("Tap to continue"))
                    {
                        isQuiet = false;
                        Tap({640, 360});
                    }
                    // What follows asks for the player and needs him to exist. The tap stands
                    // before this return, so it is given even while there is no player.
                    if (!isQuiet && GetScene().FindById("player") == nullptr)
                        return false;
                    // CloseWindows stands on the left of the && so that it runs even if the level
                    // is known to be restless already.
                    isQuiet = !CloseWindows() && isQuiet;
                    if (Sees("Skip"))
                    {
                        isQuiet = false;
                        Press("Skip");
                    }
                    isQuiet = isQuiet && Find("player").IsActive() && Get<HudHandler>().IsHudActive()
                        && !Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled)
                        && !Get<IWindowHandler>().IsOpenOrOpening(WindowType::ScreenBlocker);
                    quietFrames = isQuiet ? quietFrames + 1 : 0;
                    return quietFrames > 60;
                },
                4000);
        }
        TimeManager& Time() { return game.GetContainer().Resolve<TimeManager>(); }
        // What the player notices of it.
        std::string Level()
        {
            // Each thing adds its word only while it is there, so two differing texts show what a
            // game left behind: one camera name too many, or "taken". The order of the cameras
            // counts as well.
            std::string all;
            for (const Camera* each : Camera::All())
                all += each->GetObject().name + " ";
            for (const PlayerState each : {PlayerState::IsCaught, PlayerState::IsControlDisabled})
                all += Get<PlayerStateHolder>().HasState(each) ? Records::EnumToText(each) + " " : "";
            all += Get<HudHandler>().IsHudActive() ? "HUD " : "";
            all += Get<MinigameHelper>().IsTaken() ? "taken " : "";
            all += Get<NpcLevelSpawner>().Ridazizu()->GetObject().IsActive() ? "hunter " : "";
            // Leaves out the first letter, so a type is found whether it begins its "minigame"
            // with a capital or a small M.
            for (const ScenarioView* view : GetScene().FindAll<ScenarioView>())
                if (const std::string type = Records::EnumToText(view->Type()); type.find("inig") != std::string::npos)
                    all += type + " ";
            return all + Get<IAudioSystem>().CurrentThemeClip();
        }
        std::string _before;
    };

    // GAMES=200 ./test MinigameStorm for an hour of it.
    class MinigameStorms : public testing::TestWithParam<const char*>
    {
    };
    INSTANTIATE_TEST_SUITE_P(Each, MinigameStorms, testing::Values("ZuzeRuze", "Level1"));
    TEST_P(MinigameStorms, NobodyGetsStuckAndNoGameEndsTwice)
    {
        const char* games = std::getenv("GAMES");
        const char* seed = std::getenv("SEED");
        MinigameStorm storm(GetParam(), seed == nullptr ? 1 : std::uint64_t(std::atoi(seed)));
        // Four games a level unless GAMES says otherwise. The first failed round ends the test,
        // since the next one would be measured in a level that is already spoiled.
        for (int i = games == nullptr ? 4 : std::atoi(games); i > 0 && !HasFailure(); --i)
            storm.PlayOne();
    }
}
