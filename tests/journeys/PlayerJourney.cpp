/*
 * Drives the player on foot through a level by looking, walking and pressing, as input would. The
 * constructors bring a scene to the point where he may move, passing any film on the way. After
 * that WalkTo, Take and Use each wait for the game to confirm a state before the next move, and
 * fail the journey when a place or thing can't be reached. PlacesAround supplies Use with spots to
 * stand on.
 */
#include "tests/journeys/PlayerJourney.h"

#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "tests/journeys/MainRoad.h"

PlayerJourney::PlayerJourney(const std::string& scene, std::uint64_t seed, const std::filesystem::path& saves)
    : Journey(scene, seed, saves)
{
    // From the start scene the level is reached through the menu; any other scene is already the
    // level and only has to become ready.
    if (scene == "StartScene")
    {
        LoadLevel(*this, "New game");
        EnterLevel();
    }
    else
        Begin();
}

PlayerJourney::PlayerJourney(
    const std::string& scene, const std::string& trialLevel, const std::filesystem::path& saves)
    : Journey(scene, 1, saves)
{
    // Has to be set before the menu loads a level. Which button starts it depends on whether the
    // saves are of a first launch.
    game.GetContainer().Resolve<SceneController>().SetTrialLevel(trialLevel);
    LoadLevel(*this, game.GetContainer().Resolve<GlobalDataHolder>().Data().isFirstLaunch ? "New game" : "Continue");
    EnterLevel();
}

void PlayerJourney::EnterLevel()
{
    TapToContinue(*this);
    Begin();
    Step(30);
    // An inactive player is taken as the sign that a film is running.
    const auto isHere = [this] { return Find("player").IsActive(); };
    if (isHere())
        return;
    Until(
        "the film can be skipped, or ends by itself", [&] { return isHere() || Sees("Skip"); }, 900);
    // The film may have ended by itself during the wait, and then there is nothing left to skip.
    isHere() ? Begin() : SkipFilm();
}

void PlayerJourney::SkipFilm()
{
    WaitFor("Skip", 600);
    Press("Skip");
    Until("the level is back", [this] { return Find("player").IsActive(); });
    Begin();
}

void PlayerJourney::Begin()
{
    WaitFor("Throw", 600);
    // The button can be on screen while control is still disabled, so both are awaited.
    Until("he may move", [this] { return !Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled); });
    game.GetContainer().Resolve<SessionDataHolder>().Data().questReminderPopupDisabled = true; // he needs no hints
}

void PlayerJourney::WalkTo(const Vector3& point, float near, Place place)
{
    // Height is left out, so a point above or below him counts as reached once he is level with it
    // on the ground plan.
    const auto way = [&] { return Vector3(point.x, 0, point.z) - Vector3(GetPosition().x, 0, GetPosition().z); };
    // Up to 60 legs of at most 30 frames, each aimed anew, which corrects the drift of the one
    // before.
    for (int i = 0; i < 60 && way().Length() > near; ++i)
    {
        LookAt(point + Vector3{0, 1.5f, 0}, place);
        Input::Key("W", true);
        const float before = way().Length();
        float nearest = before;
        // A leg also ends once he is 0.1 farther than his nearest approach, as when he has walked
        // past the point.
        for (int frame = 0; frame < 30 && way().Length() > near && way().Length() < nearest + 0.1f; ++frame)
        {
            Step();
            nearest = std::min(nearest, way().Length());
        }
        Input::Key("W", false);
        Step(2);
        // With near 0.3, ending a leg 0.7 away after starting it at 0.72 counts as arrival: within
        // 0.8, and less than 0.05 gained.
        if (way().Length() < near + 0.5f && way().Length() > before - 0.05f)
            return; // something stands there; he has glided round it
    }
    if (way().Length() > near + 0.5f)
        Fail("can't get there", place);
}

void PlayerJourney::Take(SceneObject& thing)
{
    Until("the hands can take", [this] { return Get<PlayerStateHolder>().HasState(PlayerState::CanTakeItem); });
    LookAt(thing.GetPosition() + Vector3{0, 0.05f, 0});
    // The ray must hit this very object; Use accepts a child of it as well.
    Until("it is aimed at", [&] { return Get<PlayerRaycaster>().FoundTarget == &thing; });
    Press("Action");
    Until("it is held", [&] { return Get<PlayerInteractSystem>().ItemInHands() == &thing; });
    Step(40);
}

// Where he can stand to reach a point, the nearest way first.
static std::vector<Vector3> PlacesAround(const Vector3& point, const Vector3& from)
{
    std::vector<std::pair<float, Vector3>> places;
    // Tries 36 spots: three rings, one every 30 degrees.
    for (const float distance : {0.9f, 1.4f, 1.9f})
        for (int i = 0; i < 12; ++i)
        {
            const Vector3 away = Quaternion::Euler({0, float(i) * 30, 0}) * Vector3{0, 0, distance};
            // Looks for ground below the point, since that may be the middle of something at hand
            // height.
            const NavigationPoint ground = Navigation::SamplePosition(point + away - Vector3{0, 0.8f, 0}, 1.6f);
            // Sampling can shift a spot by up to 1.6, so its real distance is checked again.
            if (!ground || Distance(ground.position, point) > 2.4f)
                continue;
            const NavigationPath path = Navigation::CalculatePath(from, ground.position, ScriptedRun::OnFoot());
            if (path.status == PathStatus::Complete)
                places.emplace_back(path.GetLength(), ground.position);
        }
    std::sort(places.begin(), places.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    std::vector<Vector3> sorted;
    // Neighbouring spots may land on nearly the same ground; of those within 0.5 the one with the
    // shortest way stays.
    for (const auto& [length, place] : places)
        if (std::none_of(
                sorted.begin(), sorted.end(), [&](const Vector3& each) { return Distance(each, place) < 0.5f; }))
            sorted.push_back(place);
    return sorted;
}

void PlayerJourney::Use(SceneObject& thing, Place place)
{
    const auto* collider = thing.FindInChildren<Collider>();
    // Asked anew each time, because the thing may move while he walks. Without a collider its
    // origin has to do.
    const auto middle = [&] { return collider == nullptr ? thing.GetPosition() : collider->GetBounds().Center(); };
    const auto isAimed = [&]
    {
        const SceneObject* aim = Get<PlayerRaycaster>().FoundTarget.Get();
        return aim != nullptr && aim->IsChildOf(thing);
    };
    std::vector<Vector3> places = PlacesAround(middle(), GetPosition());
    // Waits up to 20 times 30 frames for a first reachable spot.
    for (int i = 0; i < 20 && places.empty(); ++i, places = PlacesAround(middle(), GetPosition()))
        Step(30); // a door or a lift may still move
    for (const Vector3& stand : places)
    {
        GoTo(stand, 0.3f, place);
        LookAt(middle(), place);
        // Gives the raycaster up to 20 frames to find the thing after the turn; if it doesn't,
        // something may be in the way and the next spot is tried.
        for (int i = 0; i < 20 && !isAimed(); ++i)
            Step();
        // Checked before the aim, since an inactive thing needs no press any more.
        if (!thing.IsActive()) // used on the way, since it stood in his
            return;
        if (isAimed())
            return Press("Action", place);
    }
    Fail("can't reach " + thing.name, place);
}
