#include "engine/render/Graphics.h"
#include "tests/game/ai/Hunt.h"

namespace
{
    void Shoot(Hunt& hunt, const Vector3& from, const Vector3& at, const char* name)
    {
        SceneObject& camera = *hunt.scene->FindById("camera");
        camera.SetPosition(from);
        camera.LookAt(at);
        hunt.Step(2);
        Screenshot(std::string("/tmp/hunt_") + name + ".png");
    }
    TEST(Ridazizu, Lives)
    {
        Hunt hunt;
        hunt.PlacePlayer({2, 0.05f, 2});
        const auto r = [&] { return hunt.ridazizu->GetTransform().GetPosition(); };
        const auto p = [&] { return hunt.player->GetTransform().GetPosition(); };
        Shoot(hunt, {0, 22, -24}, {0, 0, -2}, "all");
        Shoot(hunt, r() + hunt.ridazizu->GetTransform().GetForward() * 2.4f + Vector3{0.6f, 1.4f, 0}, r() + Vector3{0, 1, 0}, "idle");
        hunt.Until([&] { return hunt.Kind() == StateAiType::ChasePlayer; });
        hunt.Seconds(0.5);
        Shoot(hunt, p() + Vector3{0, 1.6f, 0}, r() + Vector3{0, 1, 0}, "chase");
        hunt.Until([&] { return hunt.Kind() == StateAiType::CatchPlayer; });
        hunt.Seconds(0.3);
        Shoot(hunt, p() + Vector3{0, 1.6f, 0}, p() + Vector3{0, 1.6f, 0} + hunt.player->GetTransform().GetForward(), "catch1");
        hunt.Seconds(4);
        Shoot(hunt, p() + Vector3{0, 1.6f, 0}, p() + Vector3{0, 1.6f, 0} + hunt.player->GetTransform().GetForward(), "catch2");
        Shoot(hunt, r() + Vector3{3, 1.4f, 0}, r() + Vector3{0, 1, 0}, "catchside");
        hunt.ridazizu->SetState<RidazizuStunnedState>(EnemyState::Stunned);
        hunt.Seconds(1);
        Shoot(hunt, p() + Vector3{0, 1.6f, 0}, r() + Vector3{0, 1, 0}, "stunned");
        hunt.ridazizu->SetParalyzed(StunType::Freeze);
        hunt.Seconds(1);
        std::printf("%d\n", int(hunt.Kind()));
        hunt.ridazizu->SetParalyzedInfo(StunType::None, 0);
        hunt.ridazizu->SetParalyzed(StunType::Freeze);
        hunt.Seconds(1);
        Shoot(hunt, p() + Vector3{0, 1.6f, 0}, r() + Vector3{0, 1, 0}, "frozen");
    }
}
