/*
 * Puts hazards near the player or the hunter, lets game time pass and checks what comes of it. A
 * test usually takes a Yard, adds the hazard from its template, places the player and steps the
 * game; the shield test and the second turret test load MechanicsScene instead, where the hazards
 * are already in place. Many checks sit a little before and a little after the moment a change is
 * due, often reckoned from the current difficulty settings, so a changed setting moves the check
 * with it.
 */
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/items/Bullet.h"
#include "game/level/hazards/CamerasShieldController.h"
#include "game/level/hazards/ElectricFloorController.h"
#include "game/level/hazards/SecurityCameraController.h"
#include "game/level/hazards/TVTrap.h"
#include "game/level/hazards/ToxicSmokeController.h"
#include "game/level/hazards/Turret.h"
#include "game/player/effects/ScreenEffects.h"
#include "tests/game/level/Placing.h"

namespace
{
    const Vector3 spot{9, 0, -3}; // open ground in the yard

    struct Yard : Hunt
    {
        template <class T>
        T& Add(const std::string& name, const Vector3& at = spot, const Vector3& degrees = {})
        {
            // The result of the search is dereferenced unchecked, so the template must hold a T.
            return *AddTemplate(*this, name, at, degrees).FindInChildren<T>(true);
        }
        void FreePlayer(const Vector3& at) // he stands there by his own strength
        {
            // The stop is lifted after the placing, so that afterwards a hazard is what holds him;
            // three steps then pass before the caller reads anything.
            PlacePlayer(at);
            player->UnStopPlayer();
            Step(3);
        }
        // Keeps the hunter out of tests with long waits, so that what befalls the player comes
        // from the hazard.
        void IgnorePlayer() { ridazizu->SetIgnorePlayer(true); }
        const DifficultySettings& Settings() { return Get<DifficultyDataHolder>().GetCurrentDifficultySettings(); }
    };

    // Yard, as the base, is complete before the member is initialised, so Add may be called there.
    // At a pitch of 32 degrees the view drops 4 * tan(32) = 2.5 over the 4 units to the spot, and
    // so meets it just above the ground.
    struct CameraYard : Yard
    {
        // It looks down onto the spot.
        SecurityCameraController& camera
            = Add<SecurityCameraController>("SecurityCamera", spot + Vector3{0, 2.6f, -4}, {32, 0, 0});
    };

    TEST(SecurityCamera, CallsTheHunterUntilHeHasLooked)
    {
        CameraYard yard;
        yard.Put({2, 0, -7}, {0, 0, -7});
        yard.PlacePlayer(spot);
        yard.Seconds(yard.Settings().cameraDetectPlayerTime - 0.3);
        EXPECT_FALSE(yard.camera.IsAlarm());
        yard.HidePlayer();
        yard.Seconds(1);
        EXPECT_FALSE(yard.camera.IsAlarm()) << "he was gone in time";
        yard.PlacePlayer(spot);
        ASSERT_TRUE(yard.Within(yard.Settings().cameraDetectPlayerTime + 0.2, [&] { return yard.camera.IsAlarm(); }));
        // Hidden before the hunter is watched, so that his walk answers the alarm and not the
        // sight of the player.
        yard.HidePlayer();
        EXPECT_TRUE(yard.Becomes(StateAiType::WalkToDestination, 1));
        EXPECT_TRUE(yard.Within(15, [&] { return !yard.camera.IsAlarm(); })) << "he has come";
    }

    TEST(SecurityCamera, RingsNoLongerThanItMattersToAnybody)
    {
        CameraYard yard;
        yard.ridazizu->SetActiveAi(false); // nobody comes to look
        yard.camera.ActivateCamera();
        // Brackets the end of the alarm: it still rings after 15 seconds and has stopped by 25,
        // though nobody came.
        yard.Seconds(15);
        EXPECT_TRUE(yard.camera.IsAlarm());
        yard.Seconds(10);
        EXPECT_FALSE(yard.camera.IsAlarm());
        // Rung anew so that DisableCamera has an alarm to end; with no step between, it must end
        // within the call.
        yard.camera.ActivateCamera();
        yard.camera.DisableCamera();
        EXPECT_FALSE(yard.camera.IsAlarm()) << "switched off with its box";
    }

    TEST(SecurityCamera, SeesNobodyWhileItIsStunned)
    {
        CameraYard yard;
        yard.IgnorePlayer();
        yard.camera.HandleBulletHit(BulletAttribute::BreakWindows);
        EXPECT_FALSE(yard.camera.IsStun());
        yard.camera.HandleBulletHit(BulletAttribute::Freeze | BulletAttribute::Shock);
        EXPECT_TRUE(yard.camera.IsStun());
        yard.PlacePlayer(spot);
        // The hit was both Freeze and Shock, and the freeze duration is the one that counts: still
        // stunned 0.5 s before it is over, free 0.5 s after.
        yard.Seconds(yard.Settings().mechanismFreezeDuration - 0.5);
        EXPECT_TRUE(yard.camera.IsStun());
        yard.Seconds(1);
        EXPECT_FALSE(yard.camera.IsStun());
        // He was placed during the stun and has not moved since, so even a wait longer than the
        // detection time raises no alarm.
        yard.Seconds(yard.Settings().cameraDetectPlayerTime + 0.5);
        EXPECT_FALSE(yard.camera.IsAlarm()) << "only who comes in is noticed";
        yard.HidePlayer();
        yard.camera.DisableCamera();
        yard.camera.StunCamera(StunType::Hit);
        yard.Seconds(yard.Settings().mechanismStunnedDuration + 1);
        EXPECT_TRUE(yard.camera.IsStun()) << "for good";
        // A fresh camera, as the first stays stunned. Type None throws here, whereas
        // Turret::StunTurret takes it and stays unstunned.
        auto& other = yard.Add<SecurityCameraController>("SecurityCamera");
        EXPECT_THROW(other.StunCamera(StunType::None), std::out_of_range);
    }

    TEST(CamerasShield, WorksAgainWhenTheTimedStunsAreOver)
    {
        Stage stage("MechanicsScene", 1);
        const auto& settings = stage.Get<DifficultyDataHolder>().GetCurrentDifficultySettings();
        auto& camera = *stage.Find("hazards/camera").Find<SecurityCameraController>();
        // One camera is off from the start, yet AreCamerasDisabled must turn false again once the
        // shock is over.
        stage.Find("hazards/secondCamera").Find<SecurityCameraController>()->DisableCamera();
        auto& shield = *stage.Find("hazards/shield").Find<CamerasShieldController>();
        shield.HandleBulletHit(BulletAttribute::Shock);
        EXPECT_TRUE(shield.AreCamerasDisabled() && camera.IsStun());
        stage.Seconds(settings.mechanismShockedDuration + 0.5);
        EXPECT_FALSE(shield.AreCamerasDisabled());
        auto& inventory = stage.game.GetContainer().Resolve<IInventoryProvider>();
        inventory.Payout(ItemType::Nippers, 1);
        shield.Interact();
        EXPECT_TRUE(camera.IsDisabledForever());
        EXPECT_EQ(inventory.GetInventoryItemsCount(ItemType::Nippers), 1) << "the nippers stay";
    }

    int CountBullets(Journey& journey) { return int(journey.GetScene().FindAll<Bullet>().size()); }

    TEST(Turret, FreezesThePlayerUnlessSomethingStandsBetween)
    {
        Yard yard;
        yard.IgnorePlayer();
        auto& turret = yard.Add<Turret>("Turret", {12, 0, -3}, {0, -90, 0});
        // Stands at x 10 between the turret at 12 and the player at 7, thin along the line of
        // fire. The turret must hold its fire, not just hit the wall, hence the count of 0
        // bullets.
        SceneObject& wall = AddTemplate(yard, "Wall", {10, 1.5f, -3});
        wall.SetLocalScale({0.2f, 3, 4});
        yard.PlacePlayer({7, 0, -3});
        yard.Seconds(3);
        EXPECT_EQ(CountBullets(yard), 0);
        wall.Destroy();
        auto& flags = yard.Get<PlayerStateHolder>();
        ASSERT_TRUE(yard.Within(3, [&] { return flags.HasState(PlayerState::IsFrozen); }));
        EXPECT_LE(CountBullets(yard), 1) << "one at a time";
        ASSERT_TRUE(yard.Within(10, [&] { return !flags.HasState(PlayerState::IsFrozen); }));
        yard.Seconds(2.5);
        EXPECT_FALSE(flags.HasState(PlayerState::IsFrozen)) << "he has thawed, and may still go";
        turret.StunTurret(StunType::None);
        EXPECT_FALSE(turret.IsStunned());
        // The freeze decides the length: the Hit that follows neither cuts it short nor carries it
        // 0.5 s past frozenTime.
        turret.StunTurret(StunType::Freeze);
        turret.StunTurret(StunType::Hit);
        yard.Seconds(yard.Settings().turretSettings.frozenTime - 0.5);
        EXPECT_TRUE(turret.IsStunned());
        yard.Seconds(1);
        EXPECT_FALSE(turret.IsStunned());
        turret.StunTurret(StunType::Shocked);
        // Destroyed in the middle of a stun. No expectation follows; the second just has to pass
        // without trouble from the turret that is gone.
        turret.GetObject().Destroy();
        yard.Seconds(1);
    }

    TEST(Turret, WaitsForTheConfigurationOfItsLevel)
    {
        Stage stage("MechanicsScene", 1);
        stage.PlacePlayer({5, 3, 4});
        EXPECT_TRUE(stage.Within(4, [&] { return stage.Get<PlayerStateHolder>().HasState(PlayerState::IsFrozen); }));
    }

    TEST(ElectricFloor, ShocksOnceInEachLivePhaseAndOnlyWhoStandsThere)
    {
        Yard yard;
        yard.IgnorePlayer();
        int shocks = 0;
        // Shocks are counted by the noise they make. The comparison adds 1 for a Stun noise and 0
        // for other sources.
        PlayerControllerNew::OnMakingNoise().Add(
            yard.player, [&](const Vector3&, NoiseSource source) { shocks += source == NoiseSource::Stun; });
        auto& floor = yard.Add<ElectricFloorController>("ElectricFloor");
        yard.Seconds(0.5);
        yard.FreePlayer(spot + Vector3::up * 0.1f);
        EXPECT_TRUE(floor.IsActive());
        EXPECT_EQ(shocks, 1) << "at once";
        ASSERT_TRUE(yard.Within(2, [&] { return !floor.IsActive(); }));
        EXPECT_EQ(shocks, 1) << "not again by his own stop";
        // How long the floor stays off: with a shockedDuration of 2 that is 5 seconds. It is still
        // off at 4.5, and by 5.5 the player, who has stayed, has had his second shock.
        const double pause = 3 + yard.Settings().shockedDuration;
        yard.Seconds(pause - 0.5);
        EXPECT_FALSE(floor.IsActive()) << "his shock has worn off, and he may still go";
        yard.Seconds(1);
        EXPECT_EQ(shocks, 2);
        yard.player->StopAllEffects();
        yard.FreePlayer({12, 0, -6});
        // A live phase ends within 2 seconds and the pause follows, so this wait reaches the next
        // live phase with the player elsewhere.
        yard.Seconds(pause + 2);
        EXPECT_EQ(shocks, 2);
    }

    TEST(ToxicSmoke, EndsTheLevelForWhoStays)
    {
        Yard yard;
        yard.IgnorePlayer();
        yard.Add<ToxicSmokeController>("ToxicSmoke");
        auto& effect = *yard.player->GetObject().FindInChildren<PoisonedEffect>(true);
        yard.FreePlayer(spot);
        yard.Seconds(4.5);
        EXPECT_TRUE(effect.IsEnabled());
        yard.FreePlayer({12, 0, -7});
        yard.Seconds(2);
        EXPECT_FALSE(effect.IsEnabled()) << "the view is clear again";
        yard.FreePlayer(spot);
        // Two stays of 4.5 s make 9 s together, yet he is not caught: leaving has reset the time.
        // A single stay ends him between 4.5 and 5.5 s.
        yard.Seconds(4.5);
        auto& flags = yard.Get<PlayerStateHolder>();
        EXPECT_FALSE(flags.HasState(PlayerState::IsCaught)) << "he has the whole time again";
        yard.Seconds(1);
        EXPECT_TRUE(flags.HasState(PlayerState::IsCaught));
        yard.player->UnCatch();
        EXPECT_TRUE(flags.HasState(PlayerState::IsCaught)) << "nothing frees him from there on";
    }

    TEST(TVTrap, LuresTheHunterWhoSwitchesItOff)
    {
        Yard yard;
        yard.Put({2, 0, -7}, {0, 0, -7});
        auto& television = yard.Add<TVTrap>("TVTrap");
        television.Interact();
        EXPECT_TRUE(television.IsActive());
        EXPECT_TRUE(yard.Within(15, [&] { return !television.IsActive(); }));
        // He started about 8 units away, so being this near shows that he walked up to the set.
        EXPECT_LT(Distance(yard.ridazizu->GetTransform().GetPosition(), spot), 2.5f);
        television.Interact();
        yard.Seconds(0.1);
        EXPECT_FALSE(television.IsActive()) << "he still stands there";
    }

    TEST(ShockOnTouch, PushesNobodyThroughAWall)
    {
        Yard yard;
        yard.IgnorePlayer();
        auto& flags = yard.Get<PlayerStateHolder>();
        // Centred on z -1.8 and scaled to 0.2 in depth, so a wall of unit size has its near face
        // at -1.9. The player starts at -3.05 and must stay short of -2 when pushed.
        SceneObject& wall = AddTemplate(yard, "Wall", {10, 1.5f, -1.8f});
        wall.SetLocalScale({4, 3, 0.2f});
        SceneObject& post = AddTemplate(yard, "ShockPost", {10, 0, -3.6f});
        yard.FreePlayer({10, 0, -3.05f});
        // Moved 0.05 closer, to 0.5 from the player, so that the touch begins now and pushes him
        // towards the wall.
        post.SetPosition({10, 0, -3.55f});
        ASSERT_TRUE(yard.Within(1, [&] { return flags.HasState(PlayerState::IsFrozen); }));
        yard.Seconds(0.5);
        EXPECT_LT(yard.GetPosition().z, -2);
        wall.Destroy();
        // The first shock has to be over before the next touch, or the frozen flag below could
        // still be the old one.
        yard.Seconds(yard.Settings().shockedDuration);
        yard.player->StopAllEffects();
        yard.Seconds(0.1);
        // Behind him again, wherever the first push left him. With the wall gone he must get past
        // -1.6, beyond where it stood.
        post.SetPosition(yard.GetPosition() + Vector3{0, 0, -0.45f});
        ASSERT_TRUE(yard.Within(1, [&] { return flags.HasState(PlayerState::IsFrozen); }));
        yard.Seconds(0.5);
        EXPECT_GT(yard.GetPosition().z, -1.6f) << "nothing in the way";
    }
}
