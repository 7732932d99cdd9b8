/*
 * Puts the player into the fountain and freezes it: the ice must lift him by more than 2 units and
 * the water must leave his screen.
 */
#include "game/levels/earth/spaceport/WaterfallActivationPanel.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(Fountain, ItsIceCarriesWhoStoodInIt)
    {
        LevelJourney game("Level3");
        game.LeaveInPeace();
        auto& jet = game.Find<FontainPressure>();
        const Vector3 place = jet.GetTransform().GetPosition() + Vector3{0.5f, -0.4f, 0.25f};
        game.Find("player").SetPosition(place);
        game.Step(30);
        // Shows that he really stood in the water before it froze.
        EXPECT_TRUE(game.Find("player/screen/water").IsActive());
        jet.HandleBulletHit(BulletAttribute::Freeze);
        game.Step(30);
        EXPECT_GT(game.GetPosition().y, place.y + 2);
        EXPECT_FALSE(game.Find("player/screen/water").IsActive());
    }
}
