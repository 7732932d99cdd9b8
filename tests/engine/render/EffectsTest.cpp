/*
 * Runs particles, the camera rig, levels of detail, materials and flat shapes frame by frame with
 * a fixed step of 0.02 s, so that the results don't depend on the speed of the machine. The first
 * two tests build a bare scene and read the state of its objects. The others use Gallery; of
 * these, the one for levels of detail asks which renderers are enabled, while the last two take
 * pictures and check single pixels. Static settings, such as the detail bias, outlive a test and
 * have to be put back.
 */
#include "engine/render/CameraRig.h"
#include "engine/render/LevelOfDetail.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "tests/engine/render/Gallery.h"

namespace
{
    // Steps the loop through the given time. Half a step is taken off the end so that rounding in
    // the summed time can't add a frame: 0.5 s gives the times 0 to 0.48, which are 25 steps.
    void Play(FrameLoop& loop, double seconds)
    {
        for (double time = 0; time < seconds - 0.01; time += 0.02)
            loop.Step(0.02);
    }

    TEST(ParticleSystem, PlaysItsRoundAndRunsOutWithItsChildren)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& object = scene.Add("splash");
        ParticleSystem& splash = object.Add<ParticleSystem>();
        ParticleSystem& drops = object.AddChild("drops").Add<ParticleSystem>();
        splash.playsOnWake = false; // the drops wait with it
        splash.isLooping = drops.isLooping = false;
        splash.duration = drops.duration = 1;
        splash.rate = 20;
        splash.lifetime = 0.5f;
        drops.rate = 0;
        drops.bursts = {{0.5f, 7}};
        drops.lifetime = 2;
        scene.Open();
        // The drops keep their own playsOnWake, and IsAlive counts children unless it is given
        // false, so this also proves that the drops haven't begun by themselves.
        Play(loop, 0.5);
        EXPECT_FALSE(splash.IsAlive());
        splash.startColor = {1, 0, 0, 1};
        splash.Play();
        EXPECT_TRUE(splash.IsAlive());
        // 20 a second for 0.4 s makes 8, and with a life of 0.5 s none has died yet. The burst is
        // still 0.1 s away.
        Play(loop, 0.4);
        EXPECT_EQ(splash.GetLiveCount(), 8);
        EXPECT_EQ(drops.GetLiveCount(), 0);
        // At 0.9 s births and deaths balance at 20 * 0.5 = 10; one more or less depends on which
        // of them a frame has just counted.
        Play(loop, 0.5);
        EXPECT_NEAR(splash.GetLiveCount(), 10, 1); // as many die as come
        EXPECT_EQ(drops.GetLiveCount(), 7);
        // Scaled time stands still, so five seconds of steps may neither age a particle nor end
        // the burst's life of 2 s.
        loop.SetTimeScale(0);
        Play(loop, 5);
        EXPECT_EQ(drops.GetLiveCount(), 7);
        loop.SetTimeScale(1);
        // Now it is 1.8 s after Play: splash stopped sending at 1 s and its last particles died by
        // 1.5 s, but the drops born at 0.5 s live until 2.5 s. So it is dead by itself and alive
        // with its child.
        Play(loop, 0.9);
        EXPECT_EQ(splash.GetLiveCount(), 0);
        EXPECT_FALSE(splash.IsAlive(false));
        EXPECT_TRUE(splash.IsAlive());
        Play(loop, 1);
        EXPECT_FALSE(splash.IsAlive());
        EXPECT_FALSE(drops.IsPlaying());

        splash.isLooping = true;
        splash.Play(false);
        // Three seconds are three times the duration, so only a looping system still has its 10
        // particles.
        Play(loop, 3);
        EXPECT_NEAR(splash.GetLiveCount(), 10, 1);
        // Stop ends the sending but lets the living particles finish, so 0.6 s, a little more than
        // one lifetime, empties it.
        splash.Stop();
        EXPECT_FALSE(splash.IsEmitting());
        EXPECT_TRUE(splash.IsAlive());
        Play(loop, 0.6);
        EXPECT_FALSE(splash.IsAlive());
    }

    TEST(CameraRig, FollowsSoftlyAndBlendsToTheForemostCamera)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& ship = scene.Add("ship");
        SceneObject& eye = scene.Add("eye");
        Camera& camera = eye.Add<Camera>();
        CameraRig& rig = eye.Add<CameraRig>();
        SceneObject& mount = scene.Add("mount");
        VirtualCamera& chase = mount.Add<VirtualCamera>();
        chase.follow = chase.lookAt = ship;
        chase.offset = {0, 0, -5};
        chase.damping = {1, 1, 0};
        scene.Open();
        loop.Step(0.02);
        EXPECT_EQ(eye.GetPosition(), Vector3(0, 0, -5)); // the first one is there at once
        // A jump of 10 m shows the damping: one frame makes up less than 2 m, and after another
        // second about a hundredth of the way, 0.1 m, is left.
        ship.SetPosition({10, 0, 0});
        loop.Step(0.02);
        EXPECT_LT(eye.GetPosition().x, 2);
        Play(loop, 1);
        EXPECT_NEAR(eye.GetPosition().x, 9.9f, 0.1f);

        SceneObject& still = scene.Add("still");
        still.SetPosition({0, 100, 0});
        VirtualCamera& other = still.Add<VirtualCamera>();
        other.priority = 20;
        other.fieldOfView = 30;
        // The new camera wins by its priority, and the rig blends from y = 0 to y = 100, so half
        // the blend time gives about 50. The second stretch runs past the end, where the pose has
        // to be exact and no longer just near.
        Play(loop, rig.blendTime / 2);
        EXPECT_EQ(rig.GetActive(), &other);
        EXPECT_NEAR(eye.GetPosition().y, 50, 5);
        Play(loop, rig.blendTime);
        EXPECT_EQ(eye.GetPosition(), Vector3(0, 100, 0));
        EXPECT_EQ(camera.fieldOfView, 30);
        EXPECT_EQ(other.GetNoise(), nullptr);

        still.Add<CameraNoise>().frequencyGain = 10;
        Play(loop, 0.2);
        // The shake has to be there but stay small: between 0.1 mm and 10 cm from the resting
        // place.
        const float shake = Distance(eye.GetPosition(), {0, 100, 0});
        EXPECT_TRUE(shake > 1e-4f && shake < 0.1f) << shake;
    }

    TEST(LevelOfDetail, ShowsOneLevelByDistance)
    {
        Gallery gallery;
        MeshRenderer& fine = gallery.AddBox({0, 0, 5}, {});
        MeshRenderer& coarse = gallery.AddBox({0, 0, 5}, {});
        LevelOfDetail& levels = fine.GetObject().Add<LevelOfDetail>();
        // A level holds the distance up to which it is shown, and its renderers: fine up to 10,
        // coarse up to 20, nothing beyond.
        levels.levels = {{10, {fine}}, {20, {coarse}}};
        // Moves the camera and not the boxes: from z = 5 - distance, both are exactly that far
        // away. One step lets the component choose, then the renderers still enabled are named.
        const auto shown = [&](float distance)
        {
            gallery.camera.GetTransform().SetPosition({0, 0, 5 - distance});
            gallery.loop.Step(0.02);
            return std::string(fine.IsEnabled() ? "fine" : "") + (coarse.IsEnabled() ? "coarse" : "");
        };
        EXPECT_EQ(shown(5), "fine");
        EXPECT_EQ(shown(15), "coarse");
        EXPECT_EQ(shown(30), "");
        // A bias of 2 doubles the reach, so 15 lies within 2 * 10. It is static and would carry
        // over into later tests if it weren't set back to 1.
        LevelOfDetail::SetBias(2);
        EXPECT_EQ(shown(15), "fine");
        LevelOfDetail::SetBias(1);
    }

    TEST(Materials, SharedOnesShowEverywhereOwnCopiesDoNot)
    {
        Gallery gallery;
        const auto shared = std::make_shared<Material>();
        MeshRenderer& left = gallery.AddBox({-1, 0, 4}, {});
        MeshRenderer& right = gallery.AddBox({1, 0, 4}, {});
        left.SetSharedMaterial(shared);
        right.SetSharedMaterial(shared);
        // GetMaterial gives right a copy of its own, so the red set on the shared material
        // afterwards reaches only left. From then on GetSharedMaterial returns that copy too.
        right.GetMaterial()->SetColor("_Color", {0, 0, 1, 1});
        shared->SetColor({1, 0, 0, 1});
        EXPECT_EQ(right.GetMaterial(), right.GetSharedMaterial());
        gallery.Look();
        ExpectColor(gallery.At(60, 45), {1, 0, 0});
        ExpectColor(gallery.At(100, 45), {0, 0, 1});

        // An outline comes in front of the list, a highlight at its end; the old list brings the old looks back.
        const auto before = left.GetSharedMaterials();
        const auto outline = std::make_shared<Material>(*Shader::Find("Custom/SimpleLitOutline"));
        outline->SetColor("_OutlineColor", {0, 1, 0, 1});
        outline->SetFloat("_OutlineWidth", 0.05f);
        left.SetMaterials({outline, before[0]});
        gallery.Look();
        ExpectColor(gallery.At(60, 45), {1, 0, 0});
        // The left edge of the box lies within these columns. Somewhere there the green line has
        // to show, while the middle of the box stays red.
        bool hasLine = false;
        for (int x = 20; x < 60; ++x)
            hasLine |= gallery.At(x, 45).g > 0.9f;
        EXPECT_TRUE(hasLine);
        left.SetMaterials(before);
        gallery.Look();
        for (int x = 20; x < 60; ++x)
            EXPECT_LT(gallery.At(x, 45).g, 0.1f);
        EXPECT_FALSE(shared->SetShader("Custom/Unknown"));
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
    }

    TEST(FlatShapes, SpritesLinesAndTrailsAreDrawn)
    {
        Gallery gallery;
        SpriteRenderer& sprite = gallery.scene.Add("sprite").Add<SpriteRenderer>();
        // One white pixel at one pixel per unit makes a square of 1 m, which the colour turns red.
        sprite.sprite = std::make_shared<Sprite>();
        sprite.sprite->texture = std::make_shared<Texture>(1, 1);
        sprite.sprite->texture->pixels = {255, 255, 255, 255};
        sprite.sprite->pixelsPerUnit = 1;
        sprite.color = {1, 0, 0, 1};
        // At z = 3 a metre covers about 26 pixels, so y = 1 lands at 45 + 26 = 71 and the line's y
        // = -1 at 19. The trail runs between them at 45, and none of the three overlap.
        sprite.GetTransform().SetPosition({0, 1, 3});
        LineRenderer& line = gallery.scene.Add("line").Add<LineRenderer>();
        line.points = {{-5, -1, 3}, {5, -1, 3}};
        line.startWidth = line.endWidth = 0.4f;
        line.SetColor({0, 1, 0, 1});
        SceneObject& runner = gallery.scene.Add("runner");
        TrailRenderer& trail = runner.Add<TrailRenderer>();
        trail.startWidth = trail.endWidth = 0.4f;
        trail.startColor = trail.endColor = {0, 0, 1, 1};
        // The trail grows out of the places that the runner passes, so it has to move over several
        // frames, here from x = -1 to 0.8. Pixel 70 is at about x = -0.4, which lies on its way.
        for (int i = 0; i < 10; ++i)
        {
            runner.SetPosition({float(i) * 0.2f - 1, 0, 3});
            gallery.loop.Step(0.02);
        }
        gallery.Look();
        ExpectColor(gallery.At(80, 71), {1, 0, 0});
        ExpectColor(gallery.At(40, 19), {0, 1, 0});
        ExpectColor(gallery.At(70, 45), {0, 0, 1});
        // For 40 steps, or 0.8 s, the runner stands still. By then the trail has to be gone from
        // the pixel where it was seen.
        for (int i = 0; i < 40; ++i)
            gallery.loop.Step(0.02);
        gallery.Look();
        ExpectColor(gallery.At(70, 45), {0, 0, 0});
    }
}
