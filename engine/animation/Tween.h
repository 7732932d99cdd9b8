#pragma once

#include "engine/animation/AnimationClock.h"
#include "engine/animation/Curve.h"
#include "engine/animation/Ease.h"
#include "engine/frame/Frame.h"
#include "engine/scene/Transform.h"

using TweenClock = AnimationClock;
enum class LoopType
{
    Restart,
    Yoyo
};

struct TweenState;

// A value that changes over time. It starts by itself and goes on without its handle; a dead target ends it silently.
//     Tween::Move(door, {0, 2, 0}, 0.5f).SetEase(Ease::OutBack).OnComplete([…]);
// Callbacks belong to the target: what they capture must live as long.
class Tween
{
public:
    Tween() = default;

    static Tween Move(Transform& target, const Vector3& to, float seconds);
    static Tween LocalMove(Transform& target, const Vector3& to, float seconds);
    static Tween MoveAxis(Transform& target, int axis, float to, float seconds, bool isLocal = false); // 0: x
    static Tween Rotate(
        Transform& target, const Vector3& toDegrees, float seconds, bool isLocal = false); // shortest way
    static Tween RotateBy(Transform& target, const Vector3& degrees, float seconds); // local; may exceed a turn
    static Tween Scale(Transform& target, const Vector3& to, float seconds);
    static Tween PunchScale(Transform& target, const Vector3& strength, float seconds, int swings = 5);
    static Tween ShakePosition(Transform& target, float strength, float seconds, int swings = 10);
    // Smoothly through all points, in the world or the parent's space.
    static Tween Path(Transform& target, std::vector<Vector3> points, float seconds, bool isLocal = false);

    // Any value with + - and * float, by getter and setter.
    template <class T, class Get, class Set>
    static Tween To(Object& target, Get get, Set set, T to, float seconds)
    {
        struct Way
        {
            T from{}, to{};
        };
        const auto way = std::make_shared<Way>(Way{{}, to});
        const Tween tween = Make(
            target, seconds, [get, way] { way->from = get(); },
            [set, way](float part) { set(part == 1 ? way->to : T(way->from + (way->to - way->from) * part)); });
        if constexpr (std::is_same_v<T, float>)
            tween.SetLength([get, to] { return std::abs(to - get()); });
        return tween;
    }
    static Tween Delay(Object& target, float seconds, std::function<void()> then);
    // The general form: `begin` remembers where it starts, `apply` gets 0 to 1, eased.
    static Tween Make(Object& target, float seconds, std::function<void()> begin, std::function<void(float)> apply);

    const Tween& SetEase(Ease ease) const;
    const Tween& SetEase(Curve curve) const;
    const Tween& SetLoops(int count, LoopType type = LoopType::Restart) const; // -1: for ever
    const Tween& SetDelay(float seconds) const;
    const Tween& SetSpeed(float unitsPerSecond) const; // instead of the duration: metres, degrees, units of a float
    const Tween& SetClock(TweenClock clock) const;
    const Tween& SetId(std::string id) const;
    const Tween& OnUpdate(std::function<void()> callback) const;
    const Tween& OnComplete(std::function<void()> callback) const;
    const Tween& OnKill(std::function<void()> callback) const; // also after it has completed

    bool IsActive() const;
    bool IsComplete() const;
    void SetPaused(bool isPaused) const;
    void Kill(bool complete = false) const; // stays where it stands, unless it is completed first
    Task<> GetTask() const; // done when it has completed or was killed

    static void Kill(const Object& target, bool complete = false);
    static void Kill(const std::string& id, bool complete = false);
    static void KillAll(); // without completing
    static std::size_t GetCount();

protected:
    friend class Sequence;
    explicit Tween(std::shared_ptr<TweenState> state)
        : _state(std::move(state))
    {
    }
    void SetLength(std::function<float()> length) const; // of the way to go
    std::shared_ptr<TweenState> _state;
};

// Tweens one after another or together, as one tween.
class Sequence : public Tween
{
public:
    explicit Sequence(Object& target);
    Sequence& Append(const Tween& tween);
    Sequence& Join(const Tween& tween); // with the one appended last
    Sequence& Insert(float at, const Tween& tween);
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(std::function<void()> callback);
};
