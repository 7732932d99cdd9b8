// hunt LIVES LEVEL MODE HABIT: how often somebody is chased and gets away, as a row of the table of tools/hunt.sh.
#include "game/ai/drones/ScorpionDrone.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/items/Trap.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"
#include "tools/hunt/HuntedPerson.h"

#include <fmt/format.h>

namespace
{
    constexpr double frame = 1.0 / 60, longestLife = 240;
    constexpr double calm = 5; // seconds without a hunter: he has got away
    constexpr double helplessness = 2.5; // seconds before a catch in which he couldn't move

    struct Tally
    {
        int chases = 0, escapes = 0, catches = 0, unwarned = 0, helpless = 0, tricked = 0, trickedAway = 0;
        double seconds = 0, chased = 0;
    };

    // A new life in the level, with its locks open or not.
    void Begin(LevelJourney& game, const std::string& level, DifficultyMode mode, Habit habit)
    {
        Container& project = game.game.GetContainer();
        project.Resolve<DifficultyDataHolder>().SetDifficultyLevel(mode);
        project.Resolve<PlayerDataHolder>().Data().currentDifficulty = DifficultyDataHolder::NameOf(mode);
        project.Resolve<GameProgressCtrl>().RestartCurrentLevel();
        game.EnterNextLevel();
        game.Until("the hunter is there", [&] { return game.Get<NpcLevelSpawner>().Ridazizu() != nullptr; });
        if (habit != Habit::Locked)
            for (LockBase* each : game.GetScene().FindAll<LockBase>())
                if (each->GetObject().IsActive() && each->IsLocked())
                    each->ForceOpen();
        for (Trap* each : game.GetScene().FindAll<Trap>()) // he has seen them
            each->GetObject().SetActive(false);
        game.Step(60);
        if (level == "Level1") // behind the gate
            game.Get<PlayerControllerNew>().SetPositionAndRotation({0.6f, 0, -4.4f}, {});
        game.Step(20);
    }

    void Live(const std::string& level, DifficultyMode mode, Habit habit, unsigned seed, Tally& tally)
    {
        LevelJourney game(level, seed);
        Begin(game, level, mode, habit);
        auto& spawner = game.Get<NpcLevelSpawner>();
        std::vector<BaseAI*> hunters = {spawner.Ridazizu()};
        if (spawner.Policeman() != nullptr)
            hunters.push_back(spawner.Policeman());
        HuntedPerson person(game, hunters, habit, seed);
        const auto& state = game.Get<PlayerStateHolder>();

        double now = 0, chasedFrom = -1, huntedAt = -99, firstSign = -1, lastSign = -99, helplessAt = -99;
        int tricks = 0; // before this chase
        const auto end = [&](int& count)
        {
            if (person.Tricks() > std::exchange(tricks, person.Tricks()))
                ++tally.tricked, tally.trickedAway += &count == &tally.escapes;
            ++tally.chases, ++count;
            tally.chased += now - chasedFrom;
            chasedFrom = -1;
        };
        const Ref<BaseAI> watched(*hunters.front()); // gone once he has left the level by a door
        for (; now < longestLife; now += frame)
        {
            person.Act();
            game.Step();
            if (!watched)
                break;
            for (const BaseAI* each : hunters)
            {
                if (!each->GetObject().IsActive())
                    continue;
                if (HuntedPerson::Hunts(*each))
                    huntedAt = now;
                const float distance = Distance(each->GetTransform().GetPosition(), person.Feet());
                const bool isHeard = distance < 8 && each->NavAgent().GetVelocity().Length() > 0.5f; // his steps
                if (isHeard || HuntedPerson::Comes(*each)
                    || (person.Sees(*each, HuntedPerson::halfView) && distance < 16))
                {
                    if (now - lastSign > 3)
                        firstSign = now;
                    lastSign = now;
                }
            }
            if (chasedFrom < 0 && huntedAt == now)
                chasedFrom = now;
            if (state.HasState(PlayerState::IsCaught))
            {
                if (chasedFrom < 0)
                    chasedFrom = now;
                tally.unwarned += now - firstSign < 1;
                tally.helpless += now - helplessAt < helplessness;
                end(tally.catches);
                break;
            }
            if (state.HasState(PlayerState::IsControlDisabled))
                helplessAt = now;
            if (chasedFrom >= 0 && now - huntedAt > calm)
                end(tally.escapes);
        }
        tally.seconds += now;
    }
}

int main(int count, char** arguments)
{
    Tally tally;
    DifficultyMode mode{};
    Habit habit{};
    if (count != 5 || !Records::EnumFromText(arguments[3], mode) || !Records::EnumFromText(arguments[4], habit))
        return fmt::print(stderr, "hunt LIVES LEVEL MODE HABIT\n"), 2;
    testing::InitGoogleTest();
    for (int life = 1; life <= std::atoi(arguments[1]); ++life)
        Live(arguments[2], mode, habit, unsigned(life), tally);

    const auto share = [](int part, int whole) { return 100.0 * part / std::max(1, whole); };
    fmt::print(
        "{:<9} {:<7} {:<7} {:6} {:6.0f} % {:7} {:7.0f} % {:7.0f} % {:6.0f} s {:9.0f} s {:5.0f} s {:5} {:4.0f} %\n",
        arguments[2], arguments[3], arguments[4], tally.chases, share(tally.escapes, tally.chases), tally.catches,
        share(tally.unwarned, tally.catches), share(tally.helpless, tally.catches),
        tally.chased / std::max(1, tally.chases), (tally.seconds - tally.chased) / std::max(1, tally.chases),
        tally.seconds / std::max(1, tally.catches), tally.tricked, share(tally.trickedAway, tally.tricked));
}
