/*
 * Small actors for a demonstration scene, independent of one another apart from a helper for
 * sounds. Door, walker and faller each start a coroutine when they start and loop in it; lift and
 * spinner hand their endless motion to tweens and keep no state of their own. The switch acts on
 * clicks, and the music waits once for the level to be ready.
 */
#include "game/devtools/TestLevel.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/ThemeManager.h"
#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"

REGISTER_COMPONENT(TestDoor)
REGISTER_COMPONENT(TestWalker)
REGISTER_COMPONENT(TestLift)
REGISTER_COMPONENT(TestFaller)
REGISTER_COMPONENT(TestSpinner)
REGISTER_COMPONENT(TestSwitch)
REGISTER_COMPONENT(TestMusic)

static void Play(const std::string& path, Transform& where)
{
    // The sound is attached before it starts, so that it begins at its place. Nobody keeps the
    // instance: it is released at once and can't be stopped from here later.
    const AudioInstancePointer sound = Audio::CreateInstance(Audio::FindEvent(path));
    sound->AttachTo(where);
    sound->Start();
    sound->Release();
}

// Looks for colliders within 0.8 of the place and asks whether a NavigationAgent sits on their
// object or above it. A body without an agent doesn't hold the door open.
bool TestDoor::IsSomebodyAt(const Vector3& place) const
{
    const std::vector<Collider*> near = Physics::OverlapSphere(place, 0.8f);
    return std::any_of(near.begin(), near.end(),
        [](const Collider* each) { return each->GetObject().FindInParents<NavigationAgent>() != nullptr; });
}

// With the default times one round takes 3 + 0.8 + 5 + 0.8 = 9.6 seconds, longer if somebody
// stands in the way. `_isOpen` is true only between the end of opening and the start of shutting.
Routine TestDoor::Work()
{
    const Vector3 shut = GetTransform().GetLocalPosition();
    auto* obstacle = GetObject().Find<NavigationObstacle>();
    for (;;)
    {
        co_await Seconds(_shutSeconds);
        Play("event:/Level2/BasementDoor/BasementDoorAutomaticalDefaultOpen", GetTransform());
        Tween::LocalMove(GetTransform(), shut + _way, _moveSeconds).SetEase(Ease::InOutCubic);
        co_await Seconds(_moveSeconds);
        _isOpen = true;
        // The way is freed only after the door has finished opening, and cut again only after it
        // has finished shutting.
        if (obstacle != nullptr)
            obstacle->SetEnabled(false);
        co_await Seconds(_openSeconds);
        co_await Until([this, shut] { return !IsSomebodyAt(shut); });
        _isOpen = false;
        Play("event:/Level2/BasementDoor/BasementDoorAutomaticalDefaultOpen", GetTransform());
        Tween::LocalMove(GetTransform(), shut, _moveSeconds).SetEase(Ease::InOutCubic);
        co_await Seconds(_moveSeconds);
        if (obstacle != nullptr)
            obstacle->SetEnabled(true);
    }
}

// Feeds the agent's speed to the animation in units of 4: a speed of 2 gives 0.5, standing still
// gives 0. Without an agent or a figure nothing happens.
void TestWalker::OnFrame()
{
    const auto* agent = GetObject().Find<NavigationAgent>();
    auto* figure = GetObject().FindInChildren<Animator>();
    if (agent != nullptr && figure != nullptr)
        figure->SetFloat(
            "moveSpeed", agent->GetVelocity().Length() / 4, 0.4f, float(FrameLoop::Current().GetClock().step));
}

Routine TestWalker::Walk()
{
    auto* agent = GetObject().Find<NavigationAgent>();
    // An empty way must end the routine: the outer loop would otherwise spin without ever reaching
    // a co_await, and the frame would never finish.
    while (agent != nullptr && !_way.empty())
        for (const Vector3& point : _way)
        {
            // A shut door leaves half a path: wait there and ask again.
            while (Distance(GetTransform().GetPosition(), point) > 0.5f)
            {
                agent->SetDestination(point);
                co_await Seconds(0.5);
            }
            co_await Seconds(_pause);
        }
}

void TestLift::OnStart()
{
    const Vector3 low = GetTransform().GetLocalPosition();
    // Each leg takes `_seconds`, so with the defaults it is back at the bottom after 6 seconds.
    // The top is reckoned once, from where the lift stands at its start.
    Tween::LocalMove(GetTransform(), low + Vector3{0, _height, 0}, _seconds)
        .SetEase(Ease::InOutCubic)
        .SetClock(TweenClock::Fixed)
        .SetLoops(-1, LoopType::Yoyo);
}

Routine TestFaller::Fall()
{
    const Vector3 top = GetTransform().GetPosition();
    for (;;)
    {
        co_await Seconds(_interval);
        GetTransform().SetPosition(top);
        // Setting the position leaves the speed as it was; without this the next fall would begin
        // with the speed of the last.
        if (auto* body = GetObject().Find<Rigidbody>())
            body->SetVelocity({});
    }
}

void TestFaller::OnContact(const Contact& contact)
{
    // Soft touches of speed 1 or less stay silent, so a body settling on the floor doesn't keep
    // thudding.
    if (contact.relativeVelocity.Length() > 1)
        Play("event:/General/Thud", GetTransform());
}

void TestSpinner::OnStart()
{
    Tween::RotateBy(GetTransform(), {0, 360, 0}, _seconds).SetEase(Ease::Linear).SetLoops(-1);
    // A quarter of the turn's time for swelling and another for shrinking: at 4 seconds a turn, it
    // breathes twice in each.
    Tween::Scale(GetTransform(), GetTransform().GetLocalScale() * _swell, _seconds / 4)
        .SetEase(Ease::InOutSine)
        .SetLoops(-1, LoopType::Yoyo);
}

void TestSwitch::OnStart()
{
    GetObject().SetActive(_sceneController->ActiveLevelName().empty());
    if (auto* button = GetObject().Find<Button>())
        button->clicked.Add(this, &TestSwitch::Toggle);
}

void TestSwitch::Toggle()
{
    if (_target)
        _target->SetActive(!_target->IsActiveSelf());
}

// Inside this class the name hides the file's `Play(path, where)`, which the door and the faller
// use.
Task<> TestMusic::Play()
{
    co_await Until([this] { return _processController->IsProcessed(); });
    _themeManager->PlayTheme(_theme.path);
}
