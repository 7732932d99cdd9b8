/*
 * Sends requests to HintModel in a running scene and checks the Hint objects that come of them:
 * how many there are, where they stand, and how they turn and scale with the player. Requests go
 * through Show; since views take time to appear, Shown first runs 30 steps and then collects the
 * positions.
 */
#include "engine/texts/Localisation.h"
#include "game/level/markers/Hint.h"
#include "tests/game/level/Placing.h"

#include <gmock/gmock.h>

namespace
{
    struct Signs : Hunt
    {
        HintModel& model = Get<HintModel>();
        SceneObject& lever = GetScene().Add("lever");
        void Show(HintAxis side, HintType type = HintType::AttentionIcon, const std::string& term = {})
        {
            model.ShowHint({lever, type, side, nullptr, nullptr, term});
        }
        std::vector<Vector3> Shown()
        {
            Step(30); // views come in time
            std::vector<Vector3> places;
            for (const Hint* each : GetScene().FindAll<Hint>())
                places.push_back(each->GetTransform().GetPosition());
            return places;
        }
    };

    TEST(HintModel, ShowsOneSignForEachTargetAndNoneThatNobodyWants)
    {
        Signs signs;
        signs.lever.SetPosition({1, 1, 1});
        signs.Show(HintAxis::Top);
        signs.model.HideHint(&signs.lever); // while its view is being made
        EXPECT_THAT(signs.Shown(), testing::SizeIs(0));
        signs.Show(HintAxis::Left);
        signs.Show(HintAxis::Top);
        // The second request for the same target changes nothing: the sign stays at the left, 1 -
        // 1.7 = -0.7 on x, though Top was asked for last.
        EXPECT_THAT(signs.Shown(), testing::ElementsAre(Vector3(1 - 1.7f, 1, 1)));
        signs.model.HideHint(&signs.lever);
        signs.Show(HintAxis::Top, HintType::InfoText, "MAP_LIMIT");
        // Once the old sign is hidden a new request counts again, and Top gives 1 + 1.7 = 2.7 on
        // y.
        EXPECT_THAT(signs.Shown(), testing::ElementsAre(Vector3(1, 2.7f, 1)));
    }

    TEST(HintModel, ASignTurnsToThePlayersEyes)
    {
        Signs signs;
        signs.Show(HintAxis::Top);
        // Called for its 30 steps only, without which there would be no Hint to find.
        signs.Shown();
        const Transform& sign = signs.GetScene().Find<Hint>()->GetTransform();
        signs.player->GetTransform().SetRotation(Quaternion::Euler(0, 180, 0));
        signs.Seconds(0.1);
        // After 0.1 seconds over 45 degrees of the half turn are still left, so the sign turns
        // gradually.
        EXPECT_GT(Angle(sign.GetRotation(), signs.player->GetTransform().GetRotation()), 45);
        signs.Seconds(2);
        EXPECT_EQ(sign.GetRotation(), signs.player->GetTransform().GetRotation());
        EXPECT_GT(sign.GetLocalScale().x, 0);
        signs.player->GetObject().SetActive(false);
        signs.Step(1);
        EXPECT_EQ(sign.GetLocalScale().x, 0) << "a film has taken him away";
    }
}
