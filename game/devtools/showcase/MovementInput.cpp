/*
 * Drives the showcase character. OnFrame picks the target nearest the middle of the screen, reads
 * the keys and moves the aim; while canMove holds it also shoots, walks and falls. Casts run as
 * routines beside it and share its flags: casting marks a cast under way, canMove stops the
 * walking, and canUlt opens a time in which a key sets useUlt for the waiting Ult. A slot is an
 * index into the lists of effects, icons and casting times, so these have to keep the same order.
 */
#include "game/devtools/showcase/MovementInput.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "game/devtools/showcase/CameraShaker.h"
#include "game/devtools/showcase/FrontAttack.h"
#include "game/devtools/showcase/TargetProjectile.h"

namespace Showcase
{
    REGISTER_COMPONENT(MovementInput)

    constexpr int shotSlot = 8, strikeSlot = 9;
    constexpr float aimSpeed = 3000; // pixels per second
    const Vector3 keepPosition = Vector3::one; // an ultimate's place: where it is

    static float FrameTime() { return float(FrameLoop::Current().GetClock().step); }
    static bool IsAimed() { return Input::IsKeyPressed(Input::mouseButton); }
    static bool IsBrokenOff() { return Input::IsKeyPressed("Mouse Right"); }
    static Vector3 AlongGround(const Vector3& way) { return Vector3(way.x, 0, way.z).Normalized(); }

    // A slot past the end gives null, so lists may be shorter than the number of slots; a negative
    // one becomes a huge unsigned index and ends up there, too.
    SceneObject* MovementInput::At(const std::vector<Ref<SceneObject>>& list, int slot)
    {
        return std::size_t(slot) < list.size() ? list[std::size_t(slot)].Get() : nullptr;
    }

    void MovementInput::OnStart()
    {
        casting = false;
        anim = GetObject().FindInChildren<Animator>();
        cam = Camera::Main();
        controller = GetObject().Find<CharacterController>();
        for (const auto* list : {&Effects, &EffectsCast, &UltimateEffect})
            for (const Ref<SceneObject>& effect : *list)
                if (auto* particles = effect ? ParticlesOf(*effect) : nullptr)
                {
                    particles->Stop(); // in the game they play by themselves
                    particles->Clear();
                }
        // Casts take effects off their parents, so these are noted now for putting them back.
        // Empty entries are kept, or the slots would shift.
        const auto parentsOf = [](const std::vector<Ref<SceneObject>>& list)
        {
            std::vector<Ref<Transform>> parents;
            for (const Ref<SceneObject>& each : list)
                parents.emplace_back(each ? each->GetParent() : nullptr);
            return parents;
        };
        _castParents = parentsOf(EffectsCast);
        _ultimateParents = parentsOf(UltimateEffect);
        _aimPlace = {float(Screen::GetWidth()) / 2, float(Screen::GetHeight()) / 2, 0};
    }

    void MovementInput::OnFrame()
    {
        // Without targets or camera even the keys are not read. The line below relies on this, as
        // targetIndex gives 0 for an empty list.
        if (screenTargets.empty() || !cam)
            return;
        target = screenTargets[std::size_t(targetIndex())];
        // This ends the casts without a set time, which repeat while casting holds; Attack then
        // tidies up in StopCasting.
        if (IsBrokenOff() && casting)
            casting = false;
        ReadKeys();
        UserInterface();
        // A cast that holds the character holds falling as well.
        if (!canMove)
            return;
        ShootAndStrike();
        InputMagnitude();
        Fall();
    }

    void MovementInput::UseUltOr(Routine (MovementInput::*cast)(int), int slot)
    {
        // canUlt and useUlt carry no slot: a press is taken by the Ult that is waiting.
        if (canUlt)
            useUlt = true;
        else
            StartRoutine((this->*cast)(slot));
    }

    void MovementInput::ReadKeys()
    {
        if (Input::IsKeyPressed("1"))
            UseUltOr(&MovementInput::PreCast, 0);
        // fastSkillrefresh blocks a second FastPlay until the first is over, but not a press meant
        // for an ultimate.
        if (Input::IsKeyPressed("2") && !casting && (canUlt || !fastSkillrefresh))
            UseUltOr(&MovementInput::FastPlay, 1);
        if (Input::IsKeyPressed("3"))
            StartRoutine(PreCast(2));
        if (Input::IsKeyPressed("4"))
            StartRoutine(PreCast(3));
        if (Input::IsKeyPressed("Z"))
            StartRoutine(FrontAttack(4));
        if (Input::IsKeyPressed("X"))
            StartRoutine(FrontAttack(5));
        if (Input::IsKeyPressed("C"))
            UseUltOr(&MovementInput::PreCast, 6);
        if (Input::IsKeyPressed("V"))
            UseUltOr(&MovementInput::FrontAttack, 7);
    }

    // ---- aiming and walking

    int MovementInput::targetIndex() const
    {
        const Vector2 middle{float(Screen::GetWidth() / 2), float(Screen::GetHeight() / 2)};
        int nearest = 0;
        float smallest = std::numeric_limits<float>::max();
        for (std::size_t i = 0; i < screenTargets.size(); ++i)
        {
            if (!screenTargets[i])
                continue;
            const Vector3 place = cam->WorldToScreen(screenTargets[i]->GetPosition());
            const float distance = (Vector2{place.x, place.y} - middle).Length();
            // An equal distance goes to the later entry: 40, 25, 25 gives index 2. With nothing
            // but empty entries the result is 0, and target is empty then.
            if (distance > smallest)
                continue;
            smallest = distance;
            nearest = int(i);
        }
        return nearest;
    }

    void MovementInput::MoveAim(const Vector3& place)
    {
        // At 60 frames per second the aim moves 50 pixels a frame at most.
        _aimPlace = MoveTowards(_aimPlace, place, aimSpeed * FrameTime());
        const float scale = aim->GetRectTransform().GetCanvas()->GetScaleFactor();
        aim->GetRectTransform().SetAnchoredPosition(Vector2{_aimPlace.x, _aimPlace.y} / scale);
    }

    void MovementInput::UserInterface()
    {
        const float width = float(Screen::GetWidth()), height = float(Screen::GetHeight());
        activeTarger = false;
        if (target)
        {
            const Vector3 place = cam->WorldToScreen(target->GetPosition() + Offset());
            // The middle third each way: on 1920 x 1080, 640 to 1280 across and 360 to 720 up.
            // place.z > 0 leaves out what is behind the camera.
            const bool isInMiddle = std::abs(place.x - width / 2) < width / 6
                && std::abs(place.y - height / 2) < height / 6 && place.z > 0 && place.x > 0 && place.y > 0;
            // The way is tested just for a target in the middle; something in between makes it no
            // target.
            activeTarger = isInMiddle
                && !Physics::IsBlocked(
                    GetTransform().GetPosition() + Offset(), target->GetPosition() + Offset() * 2, collidingLayer.bits);
            if (activeTarger)
                return MoveAim(place);
        }
        MoveAim({width / 2, height / 2, 0});
    }

    Vector3 MovementInput::CameraHeading() const { return AlongGround(cam->GetTransform().GetForward()); }

    void MovementInput::InputMagnitude()
    {
        InputX = Input::GetKeyAxis("Horizontal");
        InputZ = Input::GetKeyAxis("Vertical");
        anim->SetFloat("InputZ", InputZ, VerticalAnimTime, FrameTime() * 2);
        anim->SetFloat("InputX", InputX, HorizontalAnimSmoothTime, FrameTime() * 2);
        // The square of the length: half a push on one axis gives 0.25, both axes in full give 2.
        // allowPlayerRotation is compared with this square.
        Speed = InputX * InputX + InputZ * InputZ;
        if (Speed > allowPlayerRotation)
        {
            anim->SetFloat("InputMagnitude", Speed, StartAnimTime, FrameTime());
            PlayerMoveAndRotation();
        }
        else if (Speed < allowPlayerRotation)
            anim->SetFloat("InputMagnitude", Speed, StopAnimTime, FrameTime());
    }

    void MovementInput::PlayerMoveAndRotation()
    {
        const Vector3 right = AlongGround(cam->GetTransform().GetRight());
        // Normalised, so walking diagonally is no faster.
        desiredMoveDirection = (CameraHeading() * InputZ + right * InputX).Normalized();
        if (blockRotationPlayer)
            return;
        const Quaternion heading = Quaternion::LookRotation(CameraHeading());
        // The character faces where the camera looks, not where it walks, so it can step back and
        // sideways. desiredRotationSpeed is the share turned in one frame.
        GetTransform().SetRotation(Slerp(GetTransform().GetRotation(), heading, desiredRotationSpeed));
        const bool isBackwards = InputZ < -0.5f;
        controller->Move(desiredMoveDirection * (FrameTime() * (isBackwards ? velocity / 1.5f : velocity)));
    }

    void MovementInput::Fall()
    {
        isGrounded = controller->IsGrounded();
        // This is the way of one frame, not a speed per second: at 0.02 s a frame it runs -0.02,
        // -0.04, -0.06 and returns to 0 on the ground.
        verticalVel = isGrounded ? 0 : verticalVel - FrameTime();
        controller->Move({0, verticalVel, 0});
    }

    void MovementInput::TurnTo(const Vector3& point, float seconds)
    {
        // One turn at a time: Shoot calls this in each frame while the button is held, and calls
        // during a turn are dropped.
        if (!rotateState)
            StartRoutine(RotateToTarget(seconds, point));
    }

    Routine MovementInput::RotateToTarget(float rotatingTime, Vector3 targetPoint)
    {
        rotateState = true;
        const Quaternion goal = Quaternion::LookRotation(AlongGround(targetPoint - GetTransform().GetPosition()));
        for (;;)
        {
            // While walking, PlayerMoveAndRotation turns the character, so this turn is applied
            // only when it stands; the time runs on either way.
            if (Speed == 0)
                GetTransform().SetRotation(Slerp(GetTransform().GetRotation(), goal, 20 * FrameTime()));
            rotatingTime -= FrameTime();
            if (rotatingTime <= 0 || GetTransform().GetRotation() == goal)
                break;
            co_await NextFrame();
        }
        rotateState = false;
    }

    // ---- the shot and the strike

    void MovementInput::BlendAiming(bool isAiming)
    {
        // At 0.02 s a frame one call closes a fifth of the gap: from 0 to 0.2.
        secondLayerWeight = Lerp(secondLayerWeight, isAiming ? 1.0f : 0.0f, 10 * FrameTime());
    }

    void MovementInput::ShootAndStrike()
    {
        // The aim is off while a marker is shown, and then neither shot nor strike is possible.
        const bool hasTarget = aim->IsEnabled() && activeTarger;
        const bool isShooting = hasTarget && Input::IsKeyHeld(Input::mouseButton);
        BlendAiming(isShooting);
        if (isShooting)
            Shoot();
        fireCountdown -= FrameTime();
        const bool isStriking = hasTarget && IsBrokenOff();
        BlendAiming(isStriking);
        if (isStriking)
            Strike();
        if (anim->GetLayerCount() > 1)
            anim->SetLayerWeight(1, secondLayerWeight);
    }

    void MovementInput::Shoot()
    {
        // Before the countdown check, so the character keeps turning to the target between shots.
        TurnTo(target->GetPosition(), fireRate);
        if (fireCountdown > 0)
            return;
        SceneObject& shot = projectile->Instantiate(GetScene(), nullptr,
            [this](SceneObject& made) { made.SetPose(FirePoint->GetPosition(), FirePoint->GetRotation()); });
        shot.Find<TargetProjectile>()->UpdateTarget(target, Offset());
        PlayWithSound(At(Effects, shotSlot));
        Shake(0.1f, 2, 0.2f, 0);
        fireCountdown = fireRate;
    }

    void MovementInput::Strike()
    {
        TurnTo(target->GetPosition(), fireRate);
        // Hung on the target, so the effect goes along with it.
        LeaveCopy(*strike, target->GetPosition(), target->GetRotation(), target.Get());
        PlayWithSound(At(Effects, strikeSlot));
        Shake(0.15f, 2, 0.2f, 0);
    }

    // ---- casts

    void MovementInput::PlayWithSound(const SceneObject* effect)
    {
        if (effect == nullptr)
            return;
        if (auto* particles = ParticlesOf(*effect))
            particles->Play();
        if (const auto* sound = effect->Find<EffectSound>())
            sound->Play();
    }

    void MovementInput::Shake(float amplitude, float frequency, float duration, float wait)
    {
        StartRoutine(cameraShaker->Shake(amplitude, frequency, duration, wait));
    }

    void MovementInput::ShowAim(bool isShown) const { aim->SetEnabled(isShown); }

    void MovementInput::ShowUltIcon(int slot, bool isShown) const
    {
        if (SceneObject* icon = At(ultIcons, slot))
            icon->SetActive(isShown);
    }

    void MovementInput::SetAnimZero()
    {
        // InputMagnitude does not run while canMove is off, so the last walking values would
        // otherwise stay.
        for (const char* each : {"InputMagnitude", "InputZ", "InputX"})
            anim->SetFloat(each, 0);
    }

    void MovementInput::MainSoundPlay() const
    {
        if (soundComponent)
            soundComponent->Play();
    }

    void MovementInput::CastSoundPlay() const
    {
        if (soundComponentCast)
            soundComponentCast->Play();
    }

    void MovementInput::MarkGround(Vector3& point, Quaternion& heading) const
    {
        const Transform& eye = cam->GetTransform();
        const RayHit hit = Physics::Raycast(
            eye.GetPosition() + Vector3::up * 2, eye.GetForward(), Physics::endless, collidingLayer.bits);
        point = hit.point;
        heading = Quaternion::LookRotation(CameraHeading());
        // Aim and marker take turns: one is shown exactly when the other is not.
        ShowAim(!hit);
        TargetMarker->SetActive(bool(hit));
        // First the heading, then the tilt from upright to the slope. The heading handed back
        // stays level.
        if (hit)
            TargetMarker->SetPose(hit.point, Quaternion::FromTo(Vector3::up, hit.normal) * heading);
    }

    Routine MovementInput::PreCast(int slot)
    {
        const SceneObject* main = At(Effects, slot);
        // Without a cast effect or marker there is nothing to place, and the attack starts at
        // once.
        if (At(EffectsCast, slot) == nullptr || !TargetMarker)
        {
            if (casting)
                co_return;
            Effect = ParticlesOf(*main);
            soundComponent = main->Find<EffectSound>();
            casting = true;
            StartRoutine(Attack(slot));
            co_return;
        }
        for (;;)
        {
            Vector3 point;
            Quaternion heading;
            MarkGround(point, heading);
            // A click during another cast chooses nothing, and the marker stays.
            const bool isChosen = IsAimed() && !casting;
            if (IsBrokenOff() || isChosen)
            {
                ShowAim(true);
                TargetMarker->SetActive(false);
                if (isChosen)
                    BeginCast(slot, point, heading);
                co_return;
            }
            co_await NextFrame();
        }
    }

    void MovementInput::BeginCast(int slot, const Vector3& point, const Quaternion& heading)
    {
        TurnTo(point, 1);
        casting = true;
        SceneObject& cast = *At(EffectsCast, slot);
        // Off its parent first, so the effect stays on the chosen spot when the character moves;
        // EndEffects puts it back.
        cast.SetParent(nullptr);
        cast.SetPose(point, heading);
        currEffect = ParticlesOf(cast);
        soundComponentCast = cast.Find<EffectSound>();
        const SceneObject& main = *At(Effects, slot);
        Effect = ParticlesOf(main);
        soundComponent = main.Find<EffectSound>();
        StartRoutine(OnCast(slot));
        StartRoutine(Attack(slot));
        // A casting time of 3 opens the ultimate from 0.5 to 3.5 seconds after the start, for the
        // same point and heading.
        if (At(UltimateEffect, slot) != nullptr)
            StartRoutine(Ult(slot, 0.5f, castingTime.at(std::size_t(slot)), point, heading, true));
    }

    Routine MovementInput::OnCast(int slot)
    {
        const float time = castingTime.at(std::size_t(slot));
        while (casting)
        {
            currEffect->Play();
            if (time > 0 && slot == 0)
                Shake(0.2f, 5, 2, 1.5f);
            if (time > 0 && slot == 3)
                Shake(0.6f, 6, 0.3f, 1.45f);
            CastSoundPlay();
            // A set casting time plays the effect once; with 0 it repeats each second until
            // casting is cleared.
            co_await Seconds(time > 0 ? time : 1);
            if (time > 0)
                co_return;
        }
    }

    Routine MovementInput::Attack(int slot)
    {
        canMove = false;
        SetAnimZero();
        const float time = castingTime.at(std::size_t(slot));
        // With a casting time this runs once; with 0 it repeats about every 0.9 seconds until the
        // right button ends it. Either way StopCasting gives the flags back.
        while (casting)
        {
            if (slot == 0 || slot == 2 || slot == 6)
                anim->SetTrigger("Attack1");
            if (slot == 3)
                anim->SetTrigger("Attack2");
            if (slot == 0 || slot == 3)
                Shake(0.2f, 5, 3, 0);
            if (slot == 2)
                Shake(0.2f, 6, 1.5f, 0);
            if (slot == 6)
                Shake(0.45f, 6, 0.5f, 0.8f);
            Effect->Play();
            MainSoundPlay();
            co_await Seconds(time > 0 ? time : 0.9f);
            if (time > 0)
                break;
            co_await NextFrame();
        }
        StopCasting(slot);
    }

    void MovementInput::EndEffects(int slot)
    {
        for (const auto* list : {&Effects, &EffectsCast})
            if (const SceneObject* effect = At(*list, slot))
                if (auto* particles = ParticlesOf(*effect))
                    particles->Stop(); // lasting ones, too
        if (SceneObject* cast = At(EffectsCast, slot))
        {
            // The slot is within _castParents, because that list was made from EffectsCast entry
            // by entry.
            cast->SetParent(_castParents[std::size_t(slot)].Get());
            cast->SetLocalPosition({});
        }
    }

    void MovementInput::StopCasting(int slot)
    {
        soundComponent = nullptr;
        soundComponentCast = nullptr;
        EndEffects(slot);
        if (slot == 2)
            anim->Play("Blend Tree");
        currNumber = slot;
        casting = false;
        canMove = true;
    }

    Routine MovementInput::FastPlay(int slot)
    {
        // casting and canMove are left alone, so the character can walk on during this.
        fastSkillrefresh = true;
        PlayWithSound(At(Effects, slot));
        SceneObject* cast = At(EffectsCast, slot);
        if (cast != nullptr)
        {
            cast->SetParent(nullptr);
            PlayWithSound(cast);
        }
        if (slot == 1)
            Shake(0.3f, 5, 0.5f, 0);
        if (At(UltimateEffect, slot) != nullptr)
            StartRoutine(Ult(slot, 0, 1.5f, {}, GetTransform().GetRotation(), false));
        co_await Seconds(castingTime.at(std::size_t(slot)));
        EndEffects(slot);
        fastSkillrefresh = false;
    }

    Routine MovementInput::FrontAttack(int slot)
    {
        if (!TargetMarker2 || casting)
            co_return;
        ShowAim(false);
        TargetMarker2->SetActive(true);
        Vector3 heading, point;
        for (;;)
        {
            const Vector3 forward = cam->GetTransform().GetForward();
            // Not normalised: looking 60 degrees down halves it, and point is then 2 metres away
            // instead of 4.
            heading = {forward.x, 0, forward.z};
            TargetMarker2->SetRotation(Quaternion::LookRotation(heading));
            point = GetTransform().GetPosition() + heading * 4;
            if (IsBrokenOff())
            {
                TargetMarker2->SetActive(false);
                ShowAim(true);
                co_return;
            }
            if (IsAimed() && !casting)
                break;
            co_await NextFrame();
        }
        casting = true;
        canMove = false;
        SetAnimZero();
        TargetMarker2->SetActive(false);
        TurnTo(point, 1);
        anim->SetTrigger("FrontAttack");
        // Waits 1 second, as the code below does before it sends off the parts.
        Shake(0.4f, 7, 0.45f, 1);
        const SceneObject& main = *At(Effects, slot);
        soundComponent = main.Find<EffectSound>();
        MainSoundPlay();
        co_await Seconds(1);
        // The full name is needed, because FrontAttack alone means this method here.
        for (Showcase::FrontAttack* part : main.FindAllInChildren<Showcase::FrontAttack>())
            part->PrepeareAttack(point);
        if (At(UltimateEffect, slot) != nullptr)
            StartRoutine(
                Ult(slot, 0, 1.5f, slot == 7 ? keepPosition : Vector3(), Quaternion::LookRotation(heading), slot == 7));
        co_await Seconds(castingTime.at(std::size_t(slot)));
        StopCasting(slot);
        ShowAim(true);
    }

    Routine MovementInput::Ult(
        int slot, float enableTime, float dissableTime, Vector3 pivotPosition, Quaternion pivotRotation, bool ChangePos)
    {
        if (enableTime > 0)
            co_await Seconds(enableTime);
        canUlt = true;
        ShowUltIcon(slot, true);
        // Waits for a key. When the time is up first, the icon goes and both flags are cleared, so
        // no press is left over for the next ultimate.
        for (; !useUlt; co_await NextFrame())
        {
            dissableTime -= FrameTime();
            if (dissableTime > 0)
                continue;
            ShowUltIcon(slot, false);
            canUlt = useUlt = false;
            co_return;
        }
        SceneObject& ultimate = *At(UltimateEffect, slot);
        if (ChangePos)
        {
            ultimate.SetParent(nullptr);
            // keepPosition, (1, 1, 1), stands for no place of its own: the effect is turned but
            // stays where it was.
            if (pivotPosition != keepPosition)
                ultimate.SetPosition(pivotPosition);
            ultimate.SetRotation(pivotRotation);
        }
        PlayWithSound(&ultimate);
        if (slot == 0)
            Shake(0.4f, 5, 0.35f, 0.1f);
        if (slot == 1)
            Shake(0.15f, 2, 0.2f, 0);
        if (slot == 6)
            Shake(0.2f, 7, 3, 0);
        if (slot == 7)
            Shake(0.55f, 7.5f, 0.35f, 0);
        ShowUltIcon(slot, false);
        // Cleared before the wait, so the keys cast again while the effect still plays.
        canUlt = useUlt = false;
        co_await Seconds(DurationOf(ultimate));
        if (auto* particles = ParticlesOf(ultimate))
            particles->Stop(); // a lasting one, too
        // Without ChangePos the effect was not taken off its parent, so there is nothing to put
        // back.
        if (!ChangePos)
            co_return;
        ultimate.SetParent(_ultimateParents[std::size_t(slot)].Get());
        ultimate.SetLocalPosition({});
    }
}
