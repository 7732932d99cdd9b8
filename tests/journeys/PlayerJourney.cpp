#include "tests/journeys/PlayerJourney.h"

#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "tests/journeys/MainRoad.h"

PlayerJourney::PlayerJourney(const std::string& scene, std::uint64_t seed, const std::filesystem::path& saves)
    : Journey(scene, seed, saves)
{
    if (scene == "StartScene")
    {
        LoadLevel(*this, "New game");
        TapToContinue(*this);
    }
    WaitFor("Throw", 600);
    Until("he may move", [this] { return !Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled); });
}

void PlayerJourney::WalkTo(const Vector3& point, float near, Place place)
{
    const auto way = [&] { return Vector3(point.x, 0, point.z) - Vector3(GetPosition().x, 0, GetPosition().z); };
    for (int i = 0; i < 60 && way().Length() > near; ++i)
    {
        LookAt(point + Vector3{0, 1.5f, 0}, place);
        Input::Key("W", true);
        const float before = way().Length();
        float nearest = before;
        for (int frame = 0; frame < 30 && way().Length() > near && way().Length() < nearest + 0.1f; ++frame)
        {
            Step();
            nearest = std::min(nearest, way().Length());
        }
        Input::Key("W", false);
        Step(2);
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
    Until("it is aimed at", [&] { return Get<PlayerRaycaster>().FoundTarget == &thing; });
    Press("Action");
    Until("it is held", [&] { return Get<PlayerInteractSystem>().ItemInHands() == &thing; });
    Step(40);
}

void PlayerJourney::Use(SceneObject& thing, Place place)
{
    const auto* collider = thing.FindInChildren<Collider>();
    const auto middle = [&] { return collider == nullptr ? thing.GetPosition() : collider->GetBounds().Center(); };
    for (const float near : {1.5f, 1.0f, 0.6f})
    {
        GoTo(middle(), near, place);
        LookAt(middle(), place);
        const auto isAimed = [&]
        {
            const SceneObject* aim = Get<PlayerRaycaster>().FoundTarget.Get();
            return aim != nullptr && aim->IsChildOf(thing);
        };
        for (int i = 0; i < 20 && !isAimed(); ++i)
            Step();
        if (!isAimed())
            continue;
        Press("Action", place);
        return;
    }
    Fail("can't reach " + thing.name, place);
}
