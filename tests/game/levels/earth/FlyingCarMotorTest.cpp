/*
 * Drops a motor on its side and waits until it stands upright.
 */
#include "tests/game/level/Placing.h"

namespace
{
    TEST(FlyingCarMotor, RightsItselfOnceItRestsOnItsSide)
    {
        Journey game("MechanicsScene");
        const SceneObject& motor = AddTemplate(game, "FlyingCarMotor", {2, 0.4f, -4}, {90, 0, 0});
        const auto lean = [&] { return Angle(motor.GetRotation() * Vector3{0, 1, 0}, {0, 1, 0}); };
        game.Step(90);
        // Still lying after 90 steps: it mustn't right itself while falling.
        EXPECT_GT(lean(), 80);
        game.Until("it stands", [&] { return lean() < 5; });
    }
}
