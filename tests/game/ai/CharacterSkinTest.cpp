#include "game/ai/models/CharacterSkin.h"
#include "engine/scene/Template.h"

#include <gtest/gtest.h>

namespace
{
    TEST(CharacterSkin, ShowsWhatItIsAskedFor)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        scene.Open();
        SceneObject& object = Assets::Load<Template>("SKIN_DEFAULT")->Instantiate(scene);
        auto& skin = *object.Find<ICharacterSkin>();
        const auto shows = [&](AnimatorName state)
        {
            loop.Step(0.02);
            return skin.IsStatePlaying(state.hash, true);
        };
        EXPECT_GT(skin.GetIdleClipDuration(), 1);
        skin.SetAnimation(AnimState::Run);
        EXPECT_TRUE(shows("Run"));
        skin.SetAnimation(AnimState::Walk);
        skin.SetAnimation(AnimState::Fire); // no animation of its own, but it takes the last wish back
        EXPECT_FALSE(shows("Walk"));
        skin.SetMovementSpeedMultiplier(0);
        EXPECT_EQ(skin.AnimatorController().GetFloat("moveSpeedMultiplier"), 0.5f);

        const auto before = skin.SkinnedRenderer()->GetSharedMaterials();
        skin.SetFreezeTexture();
        EXPECT_NE(skin.SkinnedRenderer()->GetSharedMaterials(), before);
        skin.SetBaseTexture();
        EXPECT_EQ(skin.SkinnedRenderer()->GetSharedMaterials(), before);

        Log::TakeProblems();
        EXPECT_EQ(skin.GetClipDuration("Waltz"), 0);
        EXPECT_EQ(skin.GetClipDuration("Waltz"), 0);
        EXPECT_EQ(Log::TakeProblems().size(), 1u) << "told once";
        scene.Close();
    }
}
