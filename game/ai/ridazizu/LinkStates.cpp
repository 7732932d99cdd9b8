#include "game/ai/ridazizu/LinkStates.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "game/ai/ElevatorOffMeshLink.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"

namespace
{
    constexpr float nearEndSquared = 0.1f, insideSquared = 0.2f;
    constexpr float onMeshDistance = 0.1f; // farther away the agent would pull him over
    constexpr float lookAhead = 0.5f, deepestStep = 0.5f;

    Vector3 AtHeight(Vector3 point, float height)
    {
        point.y = height;
        return point;
    }
}

LinkCrossing::LinkCrossing(::BaseAI& baseAI)
    : start(baseAI.GetTransform().GetPosition())
    , end(baseAI.NavAgent().GetLink().end + Vector3::up * baseAI.NavAgent().baseOffset)
    , destination(baseAI.NavAgent().GetDestination())
{
}

void LinkCrossing::Complete(::BaseAI& baseAI) const
{
    baseAI.GetTransform().SetPosition(end);
    baseAI.NavAgent().updateRotation = true;
    baseAI.NavAgent().SetEnabled(false);
    baseAI.NavAgent().SetEnabled(true);
    baseAI.NavAgent().SetDestination(destination);
}

Routine RidazizuWaitElevatorState::Start()
{
    Ridazizu& ridazizu = Character();
    NavigationAgent& agent = ridazizu.NavAgent();
    const Ref<NavigationLink> link = agent.GetLink().link;
    const auto* elevatorLink = link ? link->GetObject().Find<ElevatorOffMeshLink>() : nullptr;
    if (_elevatorHandler == nullptr || elevatorLink == nullptr)
    {
        ridazizu.SetState<RidazizuJumpState>(EnemyState::Jumping);
        co_return;
    }
    agent.speed = 0;
    if (ICharacterSkin* skin = ridazizu.CharacterSkin())
        skin->SetBaseTexture();
    ridazizu.SetTarget(nullptr);
    ridazizu.SetAnimation(AnimState::Idle);
    agent.autoTraverseLinks = false;

    const bool isFromStart = (agent.GetLink().start - link->GetStart()).SquaredLength() < nearEndSquared;
    Ref<Transform> target = isFromStart && link->GetEndObject() != nullptr ? *link->GetEndObject() : link->GetObject();
    const ElevatorPointType stop = elevatorLink->PointType();
    const Vector3 destination = agent.GetDestination();
    while (!_elevatorHandler->IsElevatorHere(stop) || !_elevatorHandler->IsDoorsOpened()
        || _elevatorHandler->IsDoorsProcess())
    {
        if (!_elevatorHandler->IsElevatorInProcess() && !_elevatorHandler->IsDoorsProcess())
            _elevatorHandler->CallElevator(stop);
        co_await NextFrame();
    }
    agent.SetEnabled(false);
    agent.SetEnabled(true);
    agent.SetDestination(destination);
    co_await Until([&agent] { return !agent.IsPathPending(); });
    co_await NextFrame();
    ridazizu.SetState<RidazizuEnterElevatorState>(EnemyState::EnterElevator, target);
}

bool RidazizuWaitElevatorState::CanInterrupt(EnemyState next) const
{
    if (next == EnemyState::ChasePlayer || next == EnemyState::Catch)
        return BaseAI.IsOnPlatform() && _elevatorHandler != nullptr && _elevatorHandler->IsPlayerInElevator();
    return next != EnemyState::WaitElevator;
}

Routine RidazizuEnterElevatorState::Start()
{
    Ridazizu& ridazizu = Character();
    NavigationAgent& agent = ridazizu.NavAgent();
    Transform& self = ridazizu.GetTransform();
    Ref<Transform> target = Value;
    Vector3 destination = agent.GetDestination();
    if (target)
        ridazizu.SaveStateData(SaveData{target, destination});
    else if (const auto saved = ridazizu.TryGetSavedStateData<SaveData>())
    {
        target = saved->lastTarget;
        destination = saved->lastDestination;
    }
    if (target)
    {
        if (_elevatorHandler != nullptr)
            _elevatorHandler->StartEnteringElevator(ridazizu.GetObject());
        const Vector3 end = target->GetPosition() + Vector3::up * agent.baseOffset;
        const Vector3 lookAt
            = AtHeight(end + (end - self.GetPosition()).Normalized() * lookAhead, self.GetPosition().y);
        agent.updatePosition = agent.updateRotation = false;
        agent.speed = 0;
        ridazizu.SetAnimation(AnimState::Run);
        const auto isInside = [&]
        {
            const float left = AtHeight(self.GetPosition() - end, 0).SquaredLength();
            return left < insideSquared
                && (left == 0 || Navigation::SamplePosition(ridazizu.GetFeet(), onMeshDistance));
        };
        while (!isInside())
        {
            const float step = ridazizu.RunSpeed() * float(FrameLoop::Current().GetClock().step);
            Vector3 position = MoveTowards(self.GetPosition(), end, step);
            const RayHit ground = Physics::Raycast(position + self.GetUp(), -self.GetUp(), 1 + deepestStep);
            if (ground) // or a gap before the cabin
                position.y = ground.point.y + agent.baseOffset;
            self.SetPosition(position);
            self.LookAt(AtHeight(lookAt, position.y));
            co_await NextFrame();
        }
        co_await NextFrame();
    }
    ridazizu.ClearSavedData();
    if (_elevatorHandler != nullptr)
        _elevatorHandler->FinishEnteringElevator(ridazizu.GetObject());
    _processing = false;
    ridazizu.SetState<RidazizuWalkToDestinationState>(EnemyState::MoveToPosition, destination);
}

bool RidazizuEnterElevatorState::CanInterrupt(EnemyState next) const
{
    return !_processing || next == EnemyState::Paralyzed || next == EnemyState::Stunned;
}

void RidazizuEnterElevatorState::Dispose(bool force)
{
    if (force)
    {
        BaseAI.ClearSavedData();
        if (_elevatorHandler != nullptr)
            _elevatorHandler->FinishEnteringElevator(BaseAI.GetObject());
    }
    else if (_processing)
        return; // to be resumed
    NavigationAgent& agent = BaseAI.NavAgent();
    agent.updatePosition = agent.updateRotation = agent.autoTraverseLinks = true;
    agent.SetEnabled(false); // off the link, where he stands
    agent.SetEnabled(true);
}

Routine RidazizuJumpState::Start()
{
    Ridazizu& ridazizu = Character();
    NavigationAgent& agent = ridazizu.NavAgent();
    if (!ridazizu.IsInterruptedState(EnemyState::Jumping) && agent.IsOnLink())
        ridazizu.SaveStateData(LinkCrossing(BaseAI));
    const auto crossing = ridazizu.TryGetSavedStateData<LinkCrossing>();
    co_await NextFrame();
    if (!crossing)
    {
        Finish();
        co_return;
    }
    Transform& self = ridazizu.GetTransform();
    const Vector3 end = crossing->end;
    const Vector3 top = (crossing->start + end) * 0.5f + Vector3::up * (agent.height + ridazizu.JumpOffset());
    const auto wayLeft = [&](const Vector3& from) { return AtHeight(end - from, 0).Length(); };
    const bool isPastTop = wayLeft(self.GetPosition()) <= wayLeft(top); // he was broken off there
    ridazizu.SetAnimation(AnimState::JumpForward);
    // One second, or two while clips blend.
    const std::size_t seconds
        = ridazizu.CharacterSkin() ? ridazizu.CharacterSkin()->AnimatorController().GetPlayingClips().size() : 0;
    self.LookAt(AtHeight(end, self.GetPosition().y));
    agent.updateRotation = false;
    agent.SetEnabled(false);
    _flight = Tween::Path(self, isPastTop ? std::vector{end} : std::vector{top, end}, float(seconds));
    _flight.OnComplete(
        [state = Ref<RidazizuJumpState>(this)]
        {
            if (state)
                state->Finish();
        });
}

void RidazizuJumpState::Finish()
{
    _isJumped = true;
    Character().EndCrossing();
    BaseAI.ReturnToPreviousState();
}

template <class TSwimmingPoolJumpState>
Routine SwimmingPoolJumpState<TSwimmingPoolJumpState>::Start()
{
    static const AnimatorName forwardMovement = "ForwardMovement";
    Ridazizu& ridazizu = this->Character();
    Transform& self = ridazizu.GetTransform();
    const LinkCrossing crossing(ridazizu);
    ridazizu.SaveStateData(crossing);
    const Vector3 start = self.GetPosition(), end = crossing.end;
    self.LookAt(AtHeight(end, start.y));
    ridazizu.NavAgent().SetEnabled(false);
    ridazizu.SetAnimation(AnimationState());
    // Asked for anew each time: he may be dressed in another model meanwhile.
    const auto plays = [&]
    {
        return ridazizu.CharacterSkin() != nullptr
            && ridazizu.CharacterSkin()->IsStatePlaying(AnimationStateTag().hash, false);
    };
    while (ridazizu.CharacterSkin() != nullptr && !plays())
        co_await NextFrame();
    while (plays())
    {
        // While the clip is blended in, an earlier jump still has its say about how far he is.
        Animator& animator = ridazizu.CharacterSkin()->AnimatorController();
        const bool isBlended = !animator.GetNextState();
        self.SetPosition(Lerp(start, end, isBlended ? animator.GetFloat(forwardMovement) : 0));
        co_await NextFrame();
    }
    _isLanded = true;
    ridazizu.EndCrossing();
    ridazizu.ReturnToPreviousState();
}

template class SwimmingPoolJumpState<RidazizuJumpIntoSwimmingPoolState>;
template class SwimmingPoolJumpState<RidazizuJumpFromSwimmingPoolState>;
