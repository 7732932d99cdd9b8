#include "game/ai/policeman/PatrolStates.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/StuckTest.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanSpecialAnimationData.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/difficulty/DifficultyDataHolder.h"

namespace
{
    constexpr float shortestPause = 2, longestPause = 4; // seconds
    constexpr float nearestMeshDistance = 3;

    void WalkTo(Policeman& policeman, const Vector3& point)
    {
        policeman.NavAgent().SetDestination(point);
        policeman.NavAgent().speed = policeman.WalkSpeed();
        policeman.SetAnimation(AnimState::Walk);
    }
}

Routine PolicemanPatrollingState::Start()
{
    Policeman& policeman = Character();
    if (!policeman.HasPatrolPoints())
        co_return;
    const Vector3 point = policeman.GetNextPatrolPoint();
    WalkTo(policeman, point);
    StuckTest stuckTest;
    float distance = 0;
    do // a frame at least: the next point may be this one
    {
        co_await NextFrame();
        distance = Distance(policeman.GetTransform().GetPosition(), point);
    } while (distance > StoppingDistance && !stuckTest.IsStuck(distance));

    if (_specialAnimations != nullptr && Random::Value() <= _specialAnimations->animationPlayChance)
        if (const PolicemanSpecialAnimation special = _specialAnimations->Get(policeman.GetCurrentPatrolPoint());
            special.animation != AnimState::None)
        {
            policeman.SetState<PolicemanSpecialAnimationState>(EnemyState::Patrol, special.animation, special.target);
            co_return;
        }
    policeman.Patrol();
}

Routine PolicemanSpecialAnimationState::Start()
{
    Policeman& policeman = Character();
    const NavigationPoint place
        = Value2 ? Navigation::SamplePosition(Value2->GetPosition(), nearestMeshDistance) : NavigationPoint();
    if (!place)
    {
        policeman.Patrol();
        co_return;
    }
    WalkTo(policeman, place.position);
    StuckTest stuckTest;
    for (float distance; (distance = Distance(policeman.GetFeet(), place.position)) > StoppingDistance;)
    {
        if (stuckTest.IsStuck(distance)) // somebody stands there
        {
            policeman.Patrol();
            co_return;
        }
        co_await NextFrame();
    }
    if (Value2)
    {
        const float seconds
            = Angle(policeman.GetTransform().GetRotation(), Value2->GetRotation()) * RotationTimePerDegree;
        _turn = Tween::Rotate(policeman.GetTransform(), Value2->GetEulerAngles(), seconds);
        co_await Until([this] { return !_turn.IsActive(); });
    }
    policeman.SetAnimation(Value1);
    co_await NextFrame();
    if (const ICharacterSkin* skin = policeman.CharacterSkin())
        co_await Seconds(skin->AnimatorController().GetNextState().length);
    policeman.Patrol();
}

void PolicemanSpecialAnimationState::Dispose(bool) { _turn.Kill(); }

PolicemanIdleWaitingState::PolicemanIdleWaitingState(::BaseAI& baseAI, DifficultyDataHolder& difficultyDataHolder)
    : IdleWaitingState(baseAI)
    , _vanSettings(difficultyDataHolder.GetCurrentDifficultySettings().policeVanSettings)
{
}

Routine PolicemanIdleWaitingState::Start()
{
    Policeman& policeman = Character();
    policeman.NavAgent().speed = 0;
    if (ICharacterSkin* skin = policeman.CharacterSkin())
        skin->SetBaseTexture();
    policeman.SetAnimation(AnimState::Idle);
    co_await Seconds(policeman.IsPlayerInVanDangerZone()
            ? Random::Range(_vanSettings.minPolicemanIdleTime, _vanSettings.maxPolicemanIdleTime)
            : Random::Range(shortestPause, longestPause));
    policeman.Patrol();
}

Routine PolicemanAngryState::Start()
{
    Policeman& policeman = Character();
    policeman.NavAgent().speed = 0;
    if (Value)
        policeman.TurnTo(Value->GetPosition());
    policeman.SetAnimation(AnimState::Angry);
    _audioSystem.PlaySound("event:/PolicemanAngry");
    co_await NextFrame();
    static const AnimatorName angryAnimationStateTag = "angry";
    while (policeman.CharacterSkin() != nullptr
        && policeman.CharacterSkin()->IsStatePlaying(angryAnimationStateTag.hash, true))
        co_await NextFrame();
    policeman.Patrol();
}
