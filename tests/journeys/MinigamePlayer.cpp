/*
 * Plays the minigames by the game's own input, so that tests can see whether a person could win
 * them. Each method waits until its game is running, reads the state from its facade or views,
 * acts by key or tap until it is over, and tells who won, or for the wires how many turns it took.
 * With isSure the player is steady and takes pictures; without it he reacts late, aims badly and
 * chooses at random. Keys held down are shared input, so each method lets go of its own before it
 * ends.
 */
#include "tests/journeys/MinigamePlayer.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/ui/ElementFinder.h"
#include "engine/ui/Graphic.h"
#include "game/minigames/crane/MinigameCraneRules.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/minigames/lever/MinigameLeverView.h"
#include "game/minigames/pipes/MiniGamePipesGrid.h"
#include "game/player/PlayerStateHolder.h"

#include <queue>

namespace
{
    using PipeData = PipesManager::PipeData;
    using State = MinigameLever::GameStateDto::GameState;

    // The puzzle on the screen, matched with the level it was made from. The level knows how the
    // pieces lie when solved, the cells know how they lie now. If nothing matches, level stays
    // null, which has to be asked before the methods below are used.
    struct Puzzle
    {
        std::vector<MinigamePipesCellView*> cells;
        const Level* level = nullptr;
        int columns = 0;

        explicit Puzzle(PlayerJourney& game)
        {
            for (const LevelsManager* each : game.GetScene().FindAll<LevelsManager>())
            {
                columns = each->numberOfCols;
                cells = each->GetObject().FindAllInChildren<MinigamePipesCellView>();
                for (const Level& candidate : each->levels)
                    if (candidate.cells.size() == cells.size() && Shows(candidate))
                        level = &candidate;
            }
        }
        const PipeData* Kind(const Level& shown, int index) const
        {
            return GridUtil::GetPipeByIdentifier(shown.cells[std::size_t(index)].pipeIdentifier);
        }
        SceneObject& Picture(int index) const { return *cells[std::size_t(index)]->GetObject().FindChild("Pipe"); }
        bool Shows(const Level& candidate) const
        {
            for (int i = 0; i < int(cells.size()); ++i)
            {
                const PipeData* kind = Kind(candidate, i);
                const auto sprite = Picture(i).Find<Image>()->GetSprite();
                // The picture does not depend on how a piece is turned, so a shuffled puzzle can
                // be recognised by it. A piece may show its plain or its connected sprite, and a
                // cell without a known kind decides nothing.
                if (kind != nullptr && sprite != kind->sprite && sprite != kind->connectSprite)
                    return false;
            }
            return true;
        }
        // Searches breadth first from the source and notes for each cell where it was reached
        // from. The way is then read backwards from the destination; it contains the destination
        // but not the source. With 4 columns, cell 5 has the neighbours 4, 6, 1 and 9.
        std::vector<int> FindWay(const Level::Path& path) const // as the level is drawn
        {
            std::map<int, int> before;
            std::queue<int> open;
            open.push(path.sourceIndex);
            while (!open.empty())
            {
                const int at = open.front();
                open.pop();
                const PipeData* kind = Kind(*level, at);
                // The two member pointers name the side that leads out and the opposite one that
                // leads in, so one function serves four directions.
                const auto follow = [&](int next, PipeData::Path PipeData::*out, PipeData::Path PipeData::*back)
                {
                    if (!(kind->*out).enabled || next < 0 || next >= int(cells.size()))
                        return;
                    const PipeData* there = Kind(*level, next);
                    // Two pieces are joined only if both are open towards each other. emplace
                    // fails for a cell already reached, which keeps the search from going in
                    // circles.
                    if (there != nullptr && (there->*back).enabled && before.emplace(next, at).second)
                        open.push(next);
                };
                // Without the checks of the column, the last cell of a row would be joined with
                // the first of the next. Above and below, the range check in follow is enough.
                if (at % columns > 0)
                    follow(at - 1, &PipeData::leftPath, &PipeData::rightPath);
                if (at % columns < columns - 1)
                    follow(at + 1, &PipeData::rightPath, &PipeData::leftPath);
                follow(at - columns, &PipeData::topPath, &PipeData::bottomPath);
                follow(at + columns, &PipeData::bottomPath, &PipeData::topPath);
            }
            std::vector<int> way;
            // If the destination was not reached, at throws here instead of giving a wrong way.
            for (int at = path.destinationIndex; at != path.sourceIndex; at = before.at(at))
                way.push_back(at);
            return way;
        }
        // Left, top, right, bottom go clockwise, so moving the last entry to the front is a
        // quarter turn. A bend open to left and top, 1100, that should be open to right and
        // bottom, 0011, goes over 0110 and needs 2. Both must be the same shape, or the loop would
        // not end.
        int TurnsLeft(int index) const
        {
            const Pipe& piece = *cells[std::size_t(index)]->Pipe();
            const PipeData& kind = *Kind(*level, index);
            std::array now{
                piece.leftPath.enabled, piece.topPath.enabled, piece.rightPath.enabled, piece.bottomPath.enabled};
            const std::array wanted{
                kind.leftPath.enabled, kind.topPath.enabled, kind.rightPath.enabled, kind.bottomPath.enabled};
            int turns = 0;
            for (; now != wanted; ++turns)
                std::rotate(now.begin(), now.end() - 1, now.end());
            return turns;
        }
    };
}

// The result shows for two seconds.
static void ShowEnd(PlayerJourney& game, bool isSure, const std::string& picture)
{
    game.Step(20);
    if (isSure)
        game.TakePicture(picture);
    // 130 steps together, a little more than two seconds at 60 steps a second.
    game.Step(110);
}

int MinigamePlayer::JoinWires(PlayerJourney& game, double secondsPerTurn)
{
    game.WaitFor("Lead the current to every lamp");
    game.Step(30);
    const Puzzle puzzle(game);
    if (puzzle.level == nullptr)
        game.Fail("finds no puzzle", std::source_location::current());
    int turns = 0;
    for (const Level::Path& path : puzzle.level->paths)
        for (const int index : puzzle.FindWay(path))
            for (int left = puzzle.TurnsLeft(index); left > 0; --left, ++turns)
            {
                game.Tap(
                    ElementFinder::GetVisiblePart(*RectTransform::Of(puzzle.cells[std::size_t(index)]->GetObject()))
                        ->GetCenter());
                // Half a second for a turn makes 27 steps.
                game.Step(int(secondsPerTurn * 60) - 3);
            }
    return turns;
}

bool MinigamePlayer::PumpLever(PlayerJourney& game, bool isSure)
{
    // Pumps until one lamp is missing, lets the lever rest until one lamp is left, and starts
    // again, each time a little late.
    constexpr double lateness = 0.3;
    const double tap = isSure ? 0.15 : 0.2;
    auto& lever = game.Get<MinigameLeverDataHolder>();
    auto& facade = game.Get<MinigameLeverFacade>();
    game.Until("the lever can be pumped", [&] { return lever.State().State == State::InProgress; });
    Object eyes;
    const Clock& clock = FrameLoop::Current().GetClock();
    // 1e9 stands for "not yet", and 0 lets him start at once.
    double letsGoAt = 1e9, takesItAt = 0, nextTap = 0;
    lever.OnLampsChanged.Add(&eyes,
        [&](int lamps)
        {
            // If the last but one lamp comes on at 10, the sure player stops at 10.8, the other
            // somewhere between 10.3 and 11.3. If one lamp is left at 14, he goes on at 14.3, and
            // the time to stop is open again.
            if (lamps == LeverMinigameSoundHandler::LampsCount - 1)
                letsGoAt = clock.time + lateness + (isSure ? 0.5f : Random::Range(0.f, 1.f));
            else if (lamps == 1)
                takesItAt = clock.time + lateness, letsGoAt = 1e9;
        });
    bool isWon = false;
    facade.EndGameEvent.Add(&eyes, [&](EndGameReason reason) { isWon = reason == EndGameReason::Win; });
    while (facade.IsInProgress())
    {
        if (clock.time >= takesItAt && clock.time < letsGoAt && clock.time >= nextTap)
        {
            // The taps are uneven as with a real finger: 0.105 to 0.195 seconds apart if he is
            // sure, otherwise 0.14 to 0.26.
            nextTap = clock.time + tap * Random::Range(0.7f, 1.3f);
            game.Key("Space", 2);
        }
        else
            game.Step();
    }
    ShowEnd(game, isSure, "Lever4");
    return isWon;
}

// Steers only the height: the cabin turns by itself, and Space is held whenever the load hangs
// below the height he aims for. That height comes from the obstacles just ahead, or from the
// parcel when the way is free.
bool MinigamePlayer::SteerCrane(PlayerJourney& game, bool isSure)
{
    constexpr float lateness = 0.3f, misjudged = 0.14f; // seconds, metres
    auto& facade = game.Get<MinigameCraneFacade>();
    auto& views = game.Get<MinigameCraneViewController>();
    game.Until("the crane stands", [&] { return facade.IsInProgress(); });
    game.Step(30);
    if (game.Sees("Got it"))
        game.Press("Got it");
    Object eyes;
    bool isWon = false;
    facade.EndGameEvent.Add(&eyes, [&](EndGameReason reason) { isWon = reason == EndGameReason::Win; });
    const Vector3 centre = views.Crane()->Cabin().GetPosition();
    const auto angleOf = [&](const Vector3& place)
    {
        const Vector3 way = place - centre;
        // Degrees around the cabin, 0 along z and growing towards x, as the cabin's own angle is
        // counted. A place straight towards -x gives -90 and becomes 270.
        const float angle = std::atan2(way.x, way.z) * 57.29578f;
        return angle < 0 ? angle + 360 : angle;
    };
    float error = 0, zoneSeen = -1;
    bool isHeld = false;
    const auto hold = [&](bool isWanted)
    {
        // Input is told only of changes, not at each look.
        if (isHeld != isWanted)
            Input::Key("Space", isHeld = isWanted);
    };
    for (int frame = 0; facade.IsInProgress(); ++frame)
    {
        game.Step();
        if (game.Sees("Leave the crane")) // the offer of a revival
            game.Press("Leave the crane");
        // He looks and decides every ninth frame, 0.15 seconds at 60 a second; in between the key
        // stays as it is.
        if (frame % 9 != 0 || views.Crane() == nullptr)
            continue;
        // A new misjudgement every 45 frames, up to 1.7 * 0.14 = 0.238 metres either way. 45 is a
        // multiple of 9, so the line above does not skip it.
        if (!isSure && frame % 45 == 0)
            error = Random::Range(-1.7f, 1.7f) * misjudged;
        const float angle = views.Crane()->Cabin().GetLocalEulerAngles().y;
        const float height = views.Crane()->DistancePoint().GetPosition().y;
        constexpr float lowest = 0.6f, highest = 3.3f, berth = 0.6f;
        float from = lowest, to = highest;
        bool isFree = true;
        // Counts obstacles from 9 degrees behind the load to 30 ahead.
        for (const auto& each : views.Obstacles()->Views)
            if (const float ahead = angleOf(each->GetTransform().GetPosition()) - angle; ahead > -9 && ahead < 30)
            {
                const Bounds bounds = each->GetObject().Find<Collider>()->GetBounds();
                // What reaches down below 0.1 stands on the ground and is passed above; the rest
                // hangs and is passed below. Something 12 degrees away or more counts only if
                // nothing was found before it, so that it does not narrow the gap too early.
                if (isFree || ahead < 12)
                    bounds.min.y < 0.1f ? from = bounds.max.y : to = bounds.min.y;
                isFree = false;
            }
        const Vector3 parcel = facade.WinPoint().GetPosition();
        const float toParcel = angleOf(parcel) - angle;
        // Between two obstacles he takes the middle, otherwise he keeps 0.6 away. A stack 1.5 high
        // gives 2.1, something hanging down to 2.4 gives 1.8, and both together give 1.95.
        float target = from > lowest && to < highest ? (from + to) / 2 : from > lowest ? from + berth : to - berth;
        if (isFree)
            target = toParcel > -12 && toParcel < 32 ? parcel.y + 0.25f : 1.7f;
        hold(height + error < target);
        // Counts the time the sign has been seen, one look being 0.15 seconds. It starts from
        // -0.15, so the looks give 0, 0.15 and 0.3, and he grabs at the third. Once the sign is
        // gone, the count starts over.
        zoneSeen = game.Sees("Now!") ? zoneSeen + 0.15f : -0.15f;
        if (zoneSeen >= lateness)
        {
            if (isSure)
                game.TakePicture("Crane5");
            hold(false);
            game.Key("E", 2);
        }
    }
    // The game may end while Space is down, and the key would then stay down for whatever comes
    // next.
    hold(false);
    ShowEnd(game, isSure, "Crane6");
    return isWon;
}

// Turns the camera towards whoever is talking, and back to the middle when nobody is. The icon
// tells him that someone has begun; only after his reaction time does he look where the speaker
// stands.
bool MinigamePlayer::Listen(PlayerJourney& game, bool isSure)
{
    constexpr float lateness = 0.3f, longestSearch = 0.9f, aimed = 2; // seconds, degrees
    auto& facade = game.Get<MinigameEavesdroppingFacade>();
    game.Until("they whisper", [&] { return facade.IsInProgress(); });
    Object eyes;
    bool isWon = false;
    const Clock& clock = FrameLoop::Current().GetClock();
    double turnsAt = 1e9;
    facade.EndGameEvent.Add(&eyes, [&](EndGameReason reason) { isWon = reason == EndGameReason::Win; });
    facade.MemberIconUpdated.Add(&eyes,
        [&](const std::shared_ptr<Sprite>& icon) {
            // An icon at 20 makes the sure player turn at 20.3 and the other between 20.3 and
            // 21.2. Without an icon he has nothing to turn to.
            turnsAt = icon == nullptr ? 1e9 : clock.time + lateness + (isSure ? 0 : Random::Range(0.f, longestSearch));
        });
    std::string held;
    // Holds at most one key: the old one is released before the new one goes down, and an empty
    // name just releases.
    const auto hold = [&](const std::string& key)
    {
        if (key == held)
            return;
        if (!held.empty())
            Input::Key(held, false);
        if (!key.empty())
            Input::Key(key, true);
        held = key;
    };
    while (facade.IsInProgress())
    {
        const Transform& camera = facade.View()->Camera().GetTransform();
        float goal = 0; // the middle, while nobody talks
        if (clock.time >= turnsAt && facade.CurrentMember() != nullptr)
        {
            const Vector3 way = facade.CurrentMember()->GetTransform().GetPosition() - camera.GetPosition();
            // Into the space of the camera's parent, because the camera's local angle is what it
            // is compared with.
            const Vector3 local = camera.GetParent()->InverseTransformDirection(way);
            goal = std::atan2(local.x, local.z) * 57.29578f;
        }
        // Brings the angle to between -180 and 180, so that 350 becomes -10. Otherwise a camera
        // slightly left of the middle would seem far to the right and be turned the wrong way.
        const float turned = std::remainder(camera.GetLocalEulerAngles().y, 360.f);
        // Two degrees either way are good enough; without this play he would sway between both
        // keys. With the goal at 15 he presses D at 12 and nothing at 13.5.
        hold(goal > turned + aimed ? "D" : goal < turned - aimed ? "A" : "");
        game.Step();
    }
    hold("");
    ShowEnd(game, isSure, "Listen4");
    return isWon;
}

namespace
{
    // Walks to the goal as an unsteady person would: from corner to corner of the path, aiming a
    // little beside each and letting go of the key late. It gives up as soon as isOver says so.
    void Creep(PlayerJourney& game, const Vector3& goal, float near, const std::function<bool()>& isOver)
    {
        constexpr float lateness = 0.3f, misaimed = 0.035f; // seconds, of the way
        const auto flat = [](const Vector3& way) { return Vector3{way.x, 0, way.z}; };
        const auto start = Navigation::SamplePosition(game.GetPosition(), 2);
        const auto path = Navigation::CalculatePath(
            start.position, Navigation::SamplePosition(goal, 2).position, ScriptedRun::OnFoot());
        for (const Vector3& corner : path.corners)
        {
            float left = flat(corner - game.GetPosition()).Length();
            // Only the last corner uses the distance the caller asked for; the others are passed
            // closely, so that he does not cut them.
            const float enough = &corner == &path.corners.back() ? near : 0.1f;
            if (isOver())
                return;
            // Too near to be worth a step, as the corner he starts from usually is.
            if (left < enough + 0.2f)
                continue;
            const float off = Random::Range(-misaimed, misaimed);
            const Vector3 way = flat(corner - game.GetPosition());
            // The shift is at right angles to the way and grows with it: over 4 metres it is at
            // most 14 centimetres.
            game.LookAt(corner + Vector3{way.z * off, 1.2f, -way.x * off});
            Input::Key("W", true);
            for (int frame = 0; frame < 900 && !isOver(); ++frame)
            {
                game.Step();
                const float now = flat(corner - game.GetPosition()).Length();
                // A distance that grows again means he has gone past the corner or is sliding off,
                // so he stops there instead of walking on for the full 900 frames.
                if (now > left || now < enough)
                    break;
                left = now;
            }
            // Up to 18 more steps with the key still down, before he notices.
            game.Step(int(Random::Range(0.f, lateness) * 60));
            Input::Key("W", false);
            game.Step(10); // he comes to a stop, or into a bottle
        }
    }
}

// Fetches the correct thing and carries it outside. The sure player goes straight to it; the other
// creeps from thing to thing and tries each until he has it or the game is over.
bool MinigamePlayer::Search(PlayerJourney& game, bool isSure)
{
    auto& facade = game.Get<MinigameFindItemFacade>();
    game.Until("he sleeps", [&] { return facade.IsInProgress(); });
    Object eyes;
    bool isWon = false;
    facade.EndGameEvent.Add(&eyes, [&](EndGameReason reason) { isWon = reason == EndGameReason::Win; });
    const auto isOver = [&] { return !facade.IsInProgress(); };
    // C is pressed only if he does not sit yet, as he should be crouching before he moves.
    if (!game.Get<PlayerStateHolder>().HasState(PlayerState::IsSitting))
        game.Key("C", 3);
    game.Step(30);
    const Vector3 outside{1.5f, 6, 12.5f};
    std::vector<MinigameFindItemView*> things = game.GetScene().FindAll<MinigameFindItemView>();
    // Keeps the order but starts anywhere, so the number of wrong things tried before the right
    // one differs from run to run.
    std::rotate(things.begin(), things.begin() + Random::Range(0, int(things.size())), things.end());
    for (auto* each : things)
    {
        const bool isCorrect = each->MinigameItemType() == FindItemType::Correct;
        if (isOver() || (isSure && !isCorrect))
            continue;
        const Vector3 place = each->GetObject().GetPosition();
        if (isSure)
            game.Use(each->GetObject());
        else
            Creep(game, place, 1, isOver);
        if (!isSure && !isOver())
        {
            // Creeping has left him about a metre away and looking a little beside it, so he has
            // to aim anew before he takes it.
            game.LookAt(place);
            game.Step(20);
            game.Key("E", 3);
            game.Step(40);
        }
        if (isCorrect)
            break;
    }
    if (isSure)
    {
        game.Step(60);
        game.TakePicture("Search2");
        game.GoTo(outside);
    }
    else if (!isOver())
        Creep(game, outside, 0.1f, isOver);
    // The end is decided by the game, which may need a moment after he has arrived.
    game.Until("he is out", isOver, 120);
    game.TakePicture("Search3");
    if (isWon)
        game.Key("C", 3);
    // As long as ShowEnd takes, so that the result is gone when the caller goes on.
    game.Step(130);
    return isWon;
}
