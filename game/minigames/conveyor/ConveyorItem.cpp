/*
 * Carries an item along one path segment at a time and switches its states. MoveToNextCheckPoint
 * starts a coroutine that moves the item each frame and hands it to the segment's checkpoint on
 * arrival. Leaving the Move state cancels that coroutine, so a fallen item is no longer moved
 * along the path.
 */
#include "game/minigames/conveyor/ConveyorItem.h"

#include "game/minigames/conveyor/PathSegmentList.h"

namespace MiniGameConveyor
{
    void MoveState::MoveToNextCheckPoint(float speed, PathSegment* segment)
    {
        _moveCancellation.Cancel();
        _moveCancellation = {};
        MoveProcess(speed, segment, _moveCancellation);
    }

    Task<> MoveState::MoveProcess(float speed, PathSegment* segment, Cancellation cancellation)
    {
        _conveyorItem.CurrentPathSegment = segment;
        float distance = 0;
        const auto isThere = [](const Vector3& a, const Vector3& b) { return a.x == b.x && a.y == b.y && a.z == b.z; };
        // Ends on exact equality, so the path has to finish at the checkpoint's very position. At
        // speed 2 with steps of 0.02 the item gains 0.04 a frame; on a paused belt it gains
        // nothing.
        while (!isThere(_conveyorItem.Position(), segment->CheckPoint->PointPosition))
        {
            distance += speed * ConveyorTime::DeltaTime();
            _conveyorItem.SetPosition(segment->PathSmoother->GetPointAtDistance(distance));
            _conveyorItem.SetRotation(segment->PathSmoother->GetRotationAtDistance(distance));
            co_await NextFrame();
            if (cancellation.IsCancelled())
                co_return;
        }
        segment->CheckPoint->Handle(_conveyorItem);
    }

    void ItemStateMachine::ChangeState(ItemStateType type)
    {
        if (type == _currentState)
            return;
        if (const auto left = _states.find(_currentState); left != _states.end())
            left->second->Disable();
        // Set before the listeners are told, as one of them may call ChangeState again from
        // within.
        _currentState = type;
        _states.at(type)->Active();
        ChangeStateEvent.Raise(type);
    }

    void ItemStateMachine::Dispose()
    {
        if (const auto left = _states.find(_currentState); left != _states.end())
            left->second->Disable();
        // No listener hears of this change; a checkpoint's hold that ends later finds None and
        // leaves the item alone.
        _currentState = ItemStateType::None;
        ChangeStateEvent = {};
    }
}
