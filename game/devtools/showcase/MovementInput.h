#pragma once

#include "engine/physics/Physics.h"
#include "game/devtools/showcase/EffectParts.h"

class Animator;
class Camera;
class CharacterController;
class Image;

namespace Showcase
{
    class CameraShaker;

    // Who tries out the effects. W, A, S, D walk; 1, 2, 3, 4, Z, X, C and V cast, the left button says where and the
    // right one breaks off; a second press of 1, 2, C or V while its icon is shown fires the last cast's ultimate.
    // Without a cast the left button shoots at the marked target, and the right one strikes there.
    //
    // The slots of the arrays: the eight keys in that order, then the shot and the strike.
    class MovementInput : public Component
    {
    public:
        void OnStart() override;
        void OnFrame() override;

        void StopCasting(int slot);
        void SetAnimZero();
        void MainSoundPlay() const;
        void CastSoundPlay() const;
        int targetIndex() const; // of the target nearest to the middle of the screen
        void UserInterface();
        void InputMagnitude();
        void PlayerMoveAndRotation();

        float velocity = 9; // metres per second
        float InputX = 0, InputZ = 0;
        Vector3 desiredMoveDirection;
        bool blockRotationPlayer = false;
        float desiredRotationSpeed = 0.1f; // part of the turn in each frame
        Animator* anim = nullptr;
        float Speed = 0, allowPlayerRotation = 0.1f; // squared
        Ref<Camera> cam;
        CharacterController* controller = nullptr;
        bool isGrounded = false;
        float secondLayerWeight = 0; // of the arms that aim
        float HorizontalAnimSmoothTime = 0.2f, VerticalAnimTime = 0.2f, StartAnimTime = 0.3f, StopAnimTime = 0.15f;
        float verticalVel = 0; // metres per frame
        bool canMove = true;
        Ref<SceneObject> TargetMarker, TargetMarker2; // on the ground: of casts there, and of attacks ahead
        std::vector<Ref<SceneObject>> Effects, EffectsCast, UltimateEffect;
        std::shared_ptr<Template> projectile, strike; // what the last two slots cast
        bool canUlt = false, useUlt = false;
        std::vector<float> castingTime; // seconds; 0: until it is broken off
        bool casting = false;
        int currNumber = 0; // of the last finished cast
        LayerMask collidingLayer;
        bool fastSkillrefresh = false;
        std::vector<Ref<SceneObject>> ultIcons;
        Ref<Image> aim;
        Vector2 uiOffset; // from a target's position to where one aims
        std::vector<Ref<Transform>> screenTargets;
        Ref<Transform> target;
        bool activeTarger = false; // the aim has found it
        Ref<Transform> FirePoint;
        float fireRate = 0.1f, fireCountdown = 0; // seconds
        bool rotateState = false;
        Ref<CameraShaker> cameraShaker;

    private:
        Routine PreCast(int slot);
        Routine FastPlay(int slot);
        Routine FrontAttack(int slot);
        Routine OnCast(int slot);
        Routine Attack(int slot);
        Routine Ult(int slot, float enableTime, float dissableTime, Vector3 pivotPosition, Quaternion pivotRotation,
            bool ChangePos);
        Routine RotateToTarget(float rotatingTime, Vector3 targetPoint);

        void ReadKeys();
        void UseUltOr(Routine (MovementInput::*cast)(int), int slot);
        void ShootAndStrike();
        void Shoot();
        void Strike();
        void Fall();
        void TurnTo(const Vector3& point, float seconds);
        void BlendAiming(bool isAiming);
        void BeginCast(int slot, const Vector3& point, const Quaternion& heading);
        void EndEffects(int slot);
        void MarkGround(Vector3& point, Quaternion& heading) const;
        void ShowAim(bool isShown) const;
        void ShowUltIcon(int slot, bool isShown) const;
        void MoveAim(const Vector3& place);
        void Shake(float amplitude, float frequency, float duration, float wait);
        Vector3 Offset() const { return {uiOffset.x, uiOffset.y, 0}; }
        Vector3 CameraHeading() const; // along the ground
        static SceneObject* At(const std::vector<Ref<SceneObject>>& list, int slot);
        static void PlayWithSound(const SceneObject* effect);

        Ref<ParticleSystem> currEffect, Effect; // of the cast that runs
        Ref<EffectSound> soundComponent, soundComponentCast;
        std::vector<Ref<Transform>> _castParents, _ultimateParents; // by slot: where detached ones return to
        Vector3 _aimPlace; // pixels, and the depth

        BOOST_DESCRIBE_CLASS(MovementInput, (),
            (velocity, blockRotationPlayer, desiredRotationSpeed, allowPlayerRotation, HorizontalAnimSmoothTime,
                VerticalAnimTime, StartAnimTime, StopAnimTime, canMove, TargetMarker, TargetMarker2, Effects,
                EffectsCast, UltimateEffect, projectile, strike, castingTime, collidingLayer, ultIcons, aim, uiOffset,
                screenTargets, FirePoint, fireRate, cameraShaker),
            (), ())
    };
}
