/*
 * Moves a platform between two heights and keeps track of who stands in its cabin. The cabin's
 * trigger events feed Board and Leave, which maintain _inside; CallElevator starts a tween and
 * ignores further calls until it has arrived and stayed a while.
 */
#include "game/devtools/TestElevator.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/BaseAI.h"
#include "game/core/helpers/EntityExtensions.h"

REGISTER_COMPONENT(TestElevator)

void TestElevator::OnWake()
{
    // The height at waking is the lower stop. With _low at 1 and a _height of 4, the upper one is
    // at 5.
    _low = GetTransform().GetPosition().y;
    if (!_cabin)
        return;
    _cabin->TriggerEnterEvent.Add(this, &TestElevator::Board);
    _cabin->TriggerEventExit.Add(this, &TestElevator::Leave);
}

bool TestElevator::IsPlayerInElevator() const
{
    return std::any_of(_inside.begin(), _inside.end(),
        [](const Ref<SceneObject>& each) { return each && EntityExtensions::IsPlayer(*each); });
}

void TestElevator::CallElevator(ElevatorPointType stop)
{
    // Objects that are gone must not block the elevator for good, so they are dropped before the
    // emptiness test.
    std::erase_if(_entering, [](const Ref<SceneObject>& each) { return !each; });
    if (_isMoving || stop == _stop || !_entering.empty() || FrameLoop::Current().GetClock().time < _arrival + _stay)
        return;
    _stop = stop;
    _isMoving = true;
    Tween::MoveAxis(GetTransform(), 1, stop == ElevatorPointType::Up ? _low + _height : _low, _seconds)
        .SetClock(TweenClock::Fixed)
        .OnComplete(
            [this]
            {
                _isMoving = false;
                _arrival = FrameLoop::Current().GetClock().time;
            });
}

void TestElevator::Board(Collider& other)
{
    SceneObject& object = other.GetObject();
    if (object.Find<BaseBehaviour>() == nullptr)
        return;
    _inside.emplace_back(object);
    // Only those with a BaseAI are parented, and so carried along by the platform's transform.
    if (object.Find<BaseAI>() != nullptr)
        object.SetParent(&GetObject());
}

void TestElevator::Leave(Collider& other)
{
    SceneObject& object = other.GetObject();
    std::erase(_inside, &object);
    // Someone who has been given another parent meanwhile keeps it.
    if (object.GetParent() == &GetObject())
        object.SetParent(nullptr);
}
