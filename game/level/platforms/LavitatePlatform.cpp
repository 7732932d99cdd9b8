/*
 * Carries its object towards a randomly picked mark in fixed steps, while the body, a child, bobs
 * in local space; so the two motions add up without disturbing each other. Reaching a mark picks
 * the next.
 */
#include "game/level/platforms/LavitatePlatform.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(LavitatePlatform)

static constexpr float arrivalDistance = 0.001f, turn = 6.2831853f;

void LavitatePlatform::OnWake()
{
    _startLocalPos = _platform->GetLocalPosition();
    SetNextPointToMove();
}

void LavitatePlatform::SetNextPointToMove()
{
    if (!_movePoints.empty())
        _currentPointToMove = _movePoints[std::size_t(Random::Range(0, int(_movePoints.size())))];
}

void LavitatePlatform::OnFixedStep()
{
    if (!_isCanMove || !_currentPointToMove)
        return;
    const auto step = float(FrameLoop::Current().GetClock().fixedStep);
    Bob(step);
    const Vector3 goal = _currentPointToMove->GetPosition();
    GetTransform().SetPosition(MoveTowards(GetTransform().GetPosition(), goal, _speed * step));
    _isGotToPoint = Distance(GetTransform().GetPosition(), goal) <= arrivalDistance;
    if (_isGotToPoint)
        SetNextPointToMove();
}

void LavitatePlatform::Bob(float seconds)
{
    _timer = std::fmod(_timer + _ampSpeed * seconds, turn);
    // The cosine term runs from 0 to 1 and back, so the bob begins at the start position: with
    // _amplitude 2 it adds 0, then 2 at half a turn.
    _platform->SetLocalPosition(_startLocalPos + Vector3::up * (_amplitude * (1 - std::cos(_timer)) / 2));
}
