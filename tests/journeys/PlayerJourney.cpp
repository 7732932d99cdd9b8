#include "tests/journeys/PlayerJourney.h"

#include "engine/input/Input.h"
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

void PlayerJourney::LookAt(const Vector3& point, Place place)
{
    constexpr float pixelsPerDegree = 3.4f;
    for (int i = 0; i < 60; ++i)
    {
        const Vector3 wanted = Quaternion::LookRotation(point - Eyes().GetPosition()).EulerAngles();
        const Vector3 now = Eyes().GetEulerAngles();
        const float right = std::remainder(wanted.y - now.y, 360.0f), down = std::remainder(wanted.x - now.x, 360.0f);
        if (std::abs(right) < 0.4f && std::abs(down) < 0.4f)
            return;
        const Vector2 way{
            std::clamp(right * pixelsPerDegree, -300.0f, 300.0f), std::clamp(-down * pixelsPerDegree, -150.0f, 150.0f)};
        isWithMouse ? Turn(way * 3, 4, place) : Look(way, 4, place);
    }
    Fail("can't look there", place);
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
