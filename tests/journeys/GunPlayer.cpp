/*
 * Plays the lever, camera and gun games through the player's own input. The loops look at the
 * scene afresh in each round, choose a bottle, glyph or enemy, turn to it, act and let some frames
 * pass, until the game reports that it is over. The helpers at the top supply the geometry and the
 * human error: where a bottle is on the belt, what the mount can reach, and how far off and how
 * slowly a hand aims. PackBottles and Shoot play a single round, while WinBottles and Win wrap
 * them with the start, the end and a check of the result.
 */
#include "tests/journeys/GunPlayer.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/minigames/cameras/PoliceCamerasRidazizu.h"
#include "game/minigames/conveyor/ConveyorViews.h"
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"
#include "game/minigames/guns/GunEnemyView.h"
#include "game/minigames/guns/GunGame.h"
#include "game/player/PlayerRaycaster.h"

namespace
{
    // Seconds until a bottle needs a lever's help; none: it is past it, or far away.
    struct LeverNeed
    {
        const char* lever;
        Vector3 stand; // in the hall
        float from, to; // metres of the belt
    };
    // The stretches don't overlap, so a bottle is inside that of one lever at most. Stretches are
    // measured as WayOnBelt does, and a stand is a point local to the "line" object.
    const LeverNeed needs[] = {{"packLever", {0.6f, 0, -2}, 22, 27}, {"secondLever", {-3.9f, 0, -1.9f}, 13, 18},
        {"firstLever", {-3.9f, 0, 1.9f}, 5.5f, 11}};

    // The belt runs in three straight legs, and each begins with the length of those before it.
    // The first goes towards smaller x: 5.2 is its start and -6.4 its end, at 11.6. The second
    // goes from z 3.9 to -3.9 and ends at 19.4. The third goes back towards larger x, so x = 0
    // there is 25.8. At the first corner both formulas give 11.6, so no bottle jumps.
    float WayOnBelt(const Vector3& place) // of a bottle, in the hall
    {
        if (place.z > 3.3f)
            return 5.2f - place.x;
        if (place.x < -5.8f)
            return 11.6f + 3.9f - place.z;
        return 19.4f + 6.4f + place.x;
    }

    // As far as the gun or the camera turns.
    bool CanAim(const Vector3& point, const AimLimits& limits)
    {
        const Transform& eye = Camera::Main()->GetTransform();
        // The mount is the parent of the part that turns, so the angles don't depend on where the
        // gun points now. The main camera has to sit below a GunTurretView, so this works only
        // while a gun or a camera is manned.
        const Transform& mount = *eye.GetObject().FindInParents<GunTurretView>()->RotationRoot().GetParent();
        const Vector3 angles
            = Quaternion::LookRotation(mount.GetRotation().Inverse() * (point - eye.GetPosition())).EulerAngles();
        // Euler angles may come as 350 where the range speaks of -10. The remainder drops whole
        // turns: 350 - -10 = 360 leaves 0, which is within. The 0.1 allows for rounding.
        const auto isWithin = [](float angle, const Vector2& range)
        { return std::abs(std::remainder(angle - GunAim::Within(angle, range), 360.0f)) < 0.1f; };
        return isWithin(angles.y, limits.horizontal) && isWithin(angles.x, limits.vertical);
    }

    // A hand takes longer to carry a mouse further: 0.12 s and 4 bits a second, to within 2 degrees.
    int HandFrames(float angle) { return int(7 + std::log2(angle / 4 + 1) / 4 * 60); }

    Vector3 Near(const Vector3& point, GunPlayer::Skill skill)
    {
        // Turns the degrees into a length at that distance: 10 away with a scatter of 2 gives
        // about 0.35 along each axis. A scatter of 0 returns the point itself.
        const float slip = Distance(point, Camera::Main()->GetTransform().GetPosition()) * skill.scatter * 3.14f / 180;
        const auto off = [slip] { return Random::Range(-slip, slip); };
        return point + Vector3{off(), off(), off()};
    }

    // Turns to it as a person does: a little off, and no faster than a hand goes.
    void AimAt(PlayerJourney& game, const Vector3& point, float angle, GunPlayer::Skill skill)
    {
        // The frames that LookAt takes count towards the hand's time. A turn of 28 degrees needs 7
        // + 3 / 4 * 60 = 52 frames, so after 10 spent in LookAt 42 are left to wait. A scatter of
        // 1 or less counts as a steady hand and isn't slowed.
        const auto start = game.game.GetLoop().GetClock().frame;
        game.LookAt(Near(point, skill));
        if (game.isWithMouse && skill.scatter > 1)
            game.Step(std::max(0, HandFrames(angle) - int(game.game.GetLoop().GetClock().frame - start)));
    }

    // Aims at the body and not at the object's origin, which may lie elsewhere. The enemy needs a
    // collider in itself or below it.
    Vector3 MiddleOf(const SceneObject& enemy) { return enemy.FindInChildren<Collider>()->GetBounds().Center(); }

    std::vector<SceneObject*> Enemies(PlayerJourney& game)
    {
        // Plain pointers, good only until the game steps on, so the list is built anew for each
        // choice. Gun enemies without health are left out, as they would draw fire for nothing.
        std::vector<SceneObject*> found;
        for (const auto* each : game.GetScene().FindAll<GunEnemyView>())
            if (each->Health() > 0)
                found.push_back(&each->GetObject());
        for (const auto* each : game.GetScene().FindAll<MinigameBugsBugView>())
            found.push_back(&each->GetObject());
        return found;
    }
}

void GunPlayer::PackBottles(PlayerJourney& game, bool isSure)
{
    const auto& controller = game.Get<MiniGameConveyor::MiniGameController>();
    const Transform& hall = game.Find("line");
    const auto pull = [&](const char* id, const Vector3& stand)
    {
        if (!isSure)
            game.Step(Random::Range(10, 130)); // he sees late, looks elsewhere, and hesitates
        game.WalkTo(hall.TransformPoint(stand), 0.6f);
        SceneObject& lever = game.Find(id);
        game.LookAt(lever.FindInChildren<Collider>()->GetBounds().Center());
        // For an unsure player with a mouse this is a turn of 5 degrees, which makes 24 frames.
        game.Step(!isSure && game.isWithMouse ? HandFrames(5) : 3);
        try
        {
            // The lever may have been disabled during the walk and the hesitation. Then the main
            // loop chooses again.
            if (!lever.Find<InteractableFlow>()->IsEnabled())
                return;
            game.Until(
                "it is aimed at",
                [&]
                {
                    const SceneObject* aim = game.Get<PlayerRaycaster>().FoundTarget.Get();
                    return aim != nullptr && aim->IsChildOf(lever);
                },
                60);
            game.isWithMouse ? game.Key("E", 2) : game.Press("Action");
            // Waits out the throw, so that the next round sees the lever in its new state.
            game.Step(int(ConveyorLeverView::ThrowTime * 60));
        }
        catch (const ScriptFailure&)
        {
            if (controller.IsStarted()) // else it was over meanwhile
                throw;
        }
    };
    const float speed = game.Get<MiniGameConveyor::MiniGameDataHolder>().Config().speed;
    while (controller.IsStarted())
    {
        const LeverNeed* next = nullptr;
        float nearest = 100;
        for (const auto* bottle : game.GetScene().FindAll<BottleView>())
            for (const LeverNeed& need : needs)
            {
                const float way = WayOnBelt(hall.InverseTransformPoint(bottle->GetTransform().GetPosition()));
                const auto* lever = game.Find(need.lever).Find<ConveyorLeverView>();
                // With a speed of 0.5, a bottle at 12 leaves the second lever's stretch in (18 -
                // 12) / 0.5 + 1 = 13 seconds. A lever that stays thrown for longer than that needs
                // no pull for this bottle.
                const float rest = (need.to - way) / speed + 1; // seconds, with the station's hold
                if (way < need.from - 4 || way > need.to || !lever->GetObject().Find<InteractableFlow>()->IsEnabled()
                    || lever->LeftTime() > rest || need.from - way > nearest)
                    continue;
                // Negative once the bottle is inside the stretch, so such a bottle goes before
                // those still on their way, and the one furthest in goes first.
                nearest = need.from - way;
                next = &need;
            }
        if (next == nullptr)
            game.Step(10);
        else if (nearest > 1.5f) // a lever that is thrown too early creeps back too early
        {
            game.WalkTo(hall.TransformPoint(next->stand), 0.6f);
            game.Step(5);
        }
        else
            pull(next->lever, next->stand);
    }
}

void GunPlayer::SearchCameras(PlayerJourney& game, Skill skill)
{
    const auto& facade = game.Get<CamerasMiniGameFacade>();
    const auto& data = game.Get<PoliceCamerasMiniGameData>();
    if (facade.IsModeShock())
        game.isWithMouse ? game.Key("F", 2) : game.Press("Mode");
    // The first camera's limits are kept when the loop switches to another one, so the cameras
    // have to share them.
    const AimLimits limits{data.cameras[0].limitsHorizontal, data.cameras[0].limitsVertical};
    const auto turnTo = [&](const Vector3& point)
    {
        const Transform& eye = Camera::Main()->GetTransform();
        try
        {
            AimAt(game, point, Angle(point - eye.GetPosition(), eye.GetForward()), skill);
        }
        catch (const ScriptFailure&)
        {
            if (facade.StunLeft() == 0 && facade.IsInProgress()) // else the camera was struck out meanwhile
                throw;
        }
        game.Step(skill.reaction);
    };
    // Both count for the present camera and start again at the switch. Waits for a hidden glyph
    // and rounds on a visible one add to the same idle count, so neither can hold the player there
    // for ever.
    int idle = 0, looks = 0;
    while (facade.IsInProgress())
    {
        const Transform& eye = Camera::Main()->GetTransform();
        const PoliceCamerasGlyphView* found = nullptr;
        bool isHidden = false;
        // While the stun lasts nothing is looked for, and the round goes straight on to the switch
        // of cameras below.
        if (facade.StunLeft() == 0)
            for (const auto* each : game.GetScene().FindAll<PoliceCamerasGlyphView>())
            {
                constexpr float sight = 38; // degrees to either side
                const Vector3 way = each->GetTransform().GetPosition() - eye.GetPosition();
                const RayHit hit = Physics::Raycast(eye.GetPosition(), way.Normalized(), way.Length());
                if (Angle(way, eye.GetForward()) > sight || !CanAim(each->GetTransform().GetPosition(), limits))
                    continue;
                // A ray that meets nothing, or the glyph itself, has a free way. Of other
                // obstacles only the Ridazizu is worth waiting for, since he moves on.
                if (!hit || hit.object->FindInParents<PoliceCamerasGlyphView>() == each)
                    found = each;
                else
                    isHidden |= hit.object->FindInParents<PoliceCamerasRidazizu>() != nullptr;
            }
        if (found == nullptr && isHidden && ++idle <= 20) // he doesn't stand before it for ever
        {
            game.Step(30);
            continue;
        }
        if (found == nullptr && looks < 2 && facade.StunLeft() == 0) // to the left and to the right
        {
            const Transform& mount = *eye.GetObject().FindInParents<GunTurretView>()->RotationRoot().GetParent();
            // Measured from the mount and not from the present view, so the second look doesn't
            // add to the first. Limits of -60 and 60 give -42 and then 42.
            const float side = (looks++ == 0 ? limits.horizontal.x : limits.horizontal.y) * 0.7f;
            turnTo(eye.GetPosition() + mount.GetRotation() * Quaternion::Euler({10, side, 0}) * Vector3{0, 0, 5});
            continue;
        }
        if (found == nullptr || ++idle > 20)
        {
            idle = looks = 0;
            game.isWithMouse ? game.Key("2", 2) : game.Press("Next");
            game.Step(30);
            continue;
        }
        // Turns only when the view has left the glyph, because a new turn would bring a new
        // scatter.
        const RayHit aim = Physics::Raycast(eye.GetPosition(), eye.GetForward(), 30);
        if (!aim || aim.object->FindInParents<PoliceCamerasGlyphView>() != found)
            turnTo(found->GetTransform().GetPosition());
        game.Step(20);
    }
}

// Fires at the enemy that needs the smallest turn, again and again, until the game is decided.
// Enemies beyond the gun's limits are passed over.
void GunPlayer::Shoot(PlayerJourney& game, const GunGame& gunGame, Skill skill)
{
    const Ref<const GunGame> running = gunGame; // a loss ends the level
    while (running && running->IsInProgress())
    {
        const Transform& eye = Camera::Main()->GetTransform();
        SceneObject* target = nullptr;
        float nearest = 1000;
        for (SceneObject* each : Enemies(game))
        {
            const Vector3 way = each->GetPosition() - eye.GetPosition();
            const float angle = Angle(way, eye.GetForward());
            if (angle < nearest && CanAim(MiddleOf(*each), gunGame.Rules().limits))
            {
                nearest = angle;
                target = each;
            }
        }
        if (target == nullptr)
        {
            game.Step(10);
            continue;
        }
        // A small turn to the next enemy, or staying on the same one, costs no time to react.
        if (nearest > 5)
            game.Step(skill.reaction);
        const Ref<SceneObject> alive = target;
        if (!alive)
            continue;
        // Measured after the reaction, since the enemy has moved on since it was chosen.
        const Vector3 middle = MiddleOf(*alive);
        try
        {
            AimAt(game, middle, nearest, skill);
        }
        catch (const ScriptFailure&)
        {
            continue; // it is beside the gun by now, where it can't be hit
        }
        // Aiming takes frames in which the game may have ended, so it is asked again before the
        // trigger is held.
        if (running && running->IsInProgress())
            game.isWithMouse ? game.Key("Mouse Left", 30) : game.Hold("Fire", 30);
    }
}

void GunPlayer::WinBottles(PlayerJourney& game)
{
    const auto& facade = game.Get<MiniGameConveyor::MiniGameConveyorFacade>();
    const auto& data = game.Get<MiniGameConveyor::MiniGameDataHolder>();
    // Four rounds are played at most, and the score is read before each, so a target already
    // reached starts none.
    for (int tries = 0; data.Score() < data.Config().targetAmount; ++tries)
    {
        if (tries == 4)
            game.Fail("packs too few bottles", std::source_location::current());
        for (int presses = 0; !facade.IsInProgress(); ++presses) // not while the gardener is on his way somewhere
        {
            if (presses == 10)
                game.Fail("can't start the line", std::source_location::current());
            game.Use(game.Find("bottleStart"));
            game.Step(180);
        }
        PackBottles(game);
        // The score and the start button are looked at again only once the closing phase is over,
        // too.
        game.Until("it has ended", [&] { return !facade.IsInProgress() && !facade.IsEnding(); });
    }
}

void GunPlayer::Win(PlayerJourney& game, const GunGame& gunGame)
{
    game.Until(
        "the gun is manned", [&] { return gunGame.IsInProgress(); }, 600);
    // A scatter below 1 also spares him the time of the hand in AimAt.
    Shoot(game, gunGame, {5, 0.4f});
    if (gunGame.Kills() < gunGame.TotalKills())
        game.Fail("is beaten", std::source_location::current());
    game.Until(
        "he has left the gun", [&] { return !gunGame.IsEnding(); }, 600);
    game.Step(30);
}
