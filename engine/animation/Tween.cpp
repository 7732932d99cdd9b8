#include "engine/animation/Tween.h"

#include "engine/base/Random.h"

struct TweenState
{
    struct Child
    {
        float start;
        std::shared_ptr<TweenState> tween;
    };

    Ref<Object> target;
    std::string id;
    float duration = 0, delay = 0, elapsed = 0;
    int loops = 1;
    LoopType loopType = LoopType::Restart;
    Ease ease = Ease::OutQuad;
    Curve curve;
    TweenClock clock = TweenClock::Game;
    bool isBegun = false, isPaused = false, isComplete = false, isDead = false, isInSequence = false;
    std::function<void()> begin, update, complete, kill;
    std::function<void(float)> apply;
    std::function<float()> length; // of the way, for speeds
    std::vector<Child> children;
    float lastChildStart = 0;
    TaskSource<> done;

    float Whole() const { return loops < 0 ? std::numeric_limits<float>::infinity() : duration * float(loops); }

    // Shows the state at a time after the delay; callbacks of children run when their time is passed.
    void Show(float time)
    {
        if (!std::exchange(isBegun, true) && begin)
            begin();
        const bool isOver = time >= Whole();
        float part = 1, turn = 0;
        if (duration > 0)
        {
            turn = isOver ? float(loops - 1) : std::floor(time / duration);
            part = isOver ? 1 : (time - turn * duration) / duration;
        }
        const bool isBack = loopType == LoopType::Yoyo && int(turn) % 2 == 1;
        if (isBack)
            part = 1 - part;
        if (!children.empty())
            ShowChildren(part * duration, isBack);
        if (apply)
            apply(part == 1 && curve.IsEmpty() ? 1 : curve.IsEmpty() ? Evaluate(ease, part) : curve.At(part));
        if (update)
            update();
    }

    void ShowChildren(float time, bool isBack)
    {
        const auto show = [&](Child& child)
        {
            TweenState& tween = *child.tween;
            if (tween.isDead || !tween.target)
                return;
            const float own = time - child.start - tween.delay;
            if (own < 0 && !tween.isBegun)
                return;
            const bool wasComplete = tween.isComplete;
            tween.isComplete = own >= tween.Whole();
            if (wasComplete && tween.isComplete)
                return;
            tween.Show(std::max(0.0f, own));
            if (tween.isComplete && !wasComplete && tween.complete)
                tween.complete();
        };
        if (isBack)
            for (auto child = children.rbegin(); child != children.rend(); ++child)
                show(*child);
        else
            for (std::size_t i = 0; i < children.size(); ++i)
                show(children[i]);
    }

    void NewTurn() // of a sequence that starts again
    {
        for (const Child& child : children)
        {
            child.tween->isComplete = false;
            child.tween->NewTurn();
        }
    }

    void End(bool isFinished)
    {
        if (isDead)
            return;
        isDead = true;
        const auto self = done; // callbacks may drop the last handle
        if (isFinished && target)
        {
            isComplete = true;
            if (complete)
                Log::Guard(complete);
        }
        if (kill)
            Log::Guard(kill);
        for (const Child& child : children) // kept: one of them may be calling
            child.tween->End(false);
        self.Set();
    }
};

namespace
{
    // All running tweens; they live in the frame loop's phases.
    class TweenRunner : public Object
    {
    public:
        static TweenRunner& Current()
        {
            static std::unique_ptr<TweenRunner> runner;
            FrameLoop& loop = FrameLoop::Current();
            if (runner == nullptr || runner->_loop != &loop || runner->_loopNumber != loop.number)
            {
                runner = std::make_unique<TweenRunner>();
                runner->_loop = &loop;
                runner->_loopNumber = loop.number;
                loop.At(Phase::Tweens).Add(runner.get(), &TweenRunner::StepFrame);
                loop.At(Phase::FixedStep).Add(runner.get(), &TweenRunner::StepFixed);
            }
            return *runner;
        }

        void Add(std::shared_ptr<TweenState> tween) { tweens.push_back(std::move(tween)); }

        std::vector<std::shared_ptr<TweenState>> tweens;

    private:
        void StepFrame()
        {
            const Clock& clock = FrameLoop::Current().GetClock();
            Step(TweenClock::Game, float(clock.step));
            Step(TweenClock::Real, float(clock.realStep));
            std::erase_if(tweens, [](const auto& each) { return each->isDead || each->isInSequence; });
        }
        void StepFixed() { Step(TweenClock::Fixed, float(FrameLoop::Current().GetClock().fixedStep)); }

        void Step(TweenClock clock, float seconds)
        {
            const std::size_t count = tweens.size(); // new ones start in the next frame
            for (std::size_t i = 0; i < count; ++i)
            {
                TweenState& tween = *tweens[i];
                if (tween.clock != clock || tween.isDead || tween.isPaused || tween.isInSequence)
                    continue;
                const auto held = tweens[i];
                if (!tween.target)
                    tween.End(false);
                else if (seconds > 0 || tween.Whole() == 0)
                    Log::Guard([&] { Advance(tween, seconds); });
            }
        }
        static void Advance(TweenState& tween, float seconds)
        {
            const float before = tween.elapsed - tween.delay;
            tween.elapsed += seconds;
            const float time = tween.elapsed - tween.delay;
            if (time < 0)
                return;
            if (!tween.children.empty() && tween.duration > 0 && before >= 0 && time < tween.Whole()
                && std::floor(before / tween.duration) != std::floor(time / tween.duration))
            {
                tween.Show(std::floor(time / tween.duration) * tween.duration - 1e-4f); // the end of the last turn
                tween.NewTurn();
            }
            tween.Show(time);
            if (time >= tween.Whole())
                tween.End(true);
        }

        FrameLoop* _loop = nullptr;
        unsigned _loopNumber = 0;
    };

    template <class Wanted>
    void KillWhere(const Wanted& isWanted, bool complete)
    {
        const auto tweens = TweenRunner::Current().tweens;
        for (const auto& tween : tweens)
            if (!tween->isDead && isWanted(*tween))
            {
                if (complete && tween->target && tween->loops > 0)
                    Log::Guard([&] { tween->Show(tween->Whole()); });
                tween->End(complete);
            }
    }

    Vector3 WithAxis(Vector3 value, int axis, float to)
    {
        value[axis] = to;
        return value;
    }

    float Swing(float part, int swings) // dies out, ends at 0
    {
        return part >= 1 ? 0 : std::sin(part * float(swings) * 3.14159265f) * (1 - part);
    }
}

Tween Tween::Make(Object& target, float seconds, std::function<void()> begin, std::function<void(float)> apply)
{
    auto state = std::make_shared<TweenState>();
    state->target = target;
    state->duration = std::max(0.0f, seconds);
    state->begin = std::move(begin);
    state->apply = std::move(apply);
    TweenRunner::Current().Add(state);
    return Tween(std::move(state));
}

Tween Tween::Move(Transform& target, const Vector3& to, float seconds)
{
    const Tween tween = To<Vector3>(
        target, [&target] { return target.GetPosition(); }, [&target](const Vector3& at) { target.SetPosition(at); },
        to, seconds);
    tween._state->length = [&target, to] { return Distance(target.GetPosition(), to); };
    return tween;
}

Tween Tween::LocalMove(Transform& target, const Vector3& to, float seconds)
{
    const Tween tween = To<Vector3>(
        target, [&target] { return target.GetLocalPosition(); },
        [&target](const Vector3& at) { target.SetLocalPosition(at); }, to, seconds);
    tween._state->length = [&target, to] { return Distance(target.GetLocalPosition(), to); };
    return tween;
}

Tween Tween::MoveAxis(Transform& target, int axis, float to, float seconds, bool isLocal)
{
    return To<float>(
        target, [=, &target] { return (isLocal ? target.GetLocalPosition() : target.GetPosition())[axis]; },
        [=, &target](float value)
        {
            if (isLocal)
                target.SetLocalPosition(WithAxis(target.GetLocalPosition(), axis, value));
            else
                target.SetPosition(WithAxis(target.GetPosition(), axis, value));
        },
        to, seconds);
}

Tween Tween::Rotate(Transform& target, const Vector3& toDegrees, float seconds, bool isLocal)
{
    const auto from = std::make_shared<Quaternion>();
    const Quaternion to = Quaternion::Euler(toDegrees);
    const Tween tween = Make(
        target, seconds, [=, &target] { *from = isLocal ? target.GetLocalRotation() : target.GetRotation(); },
        [=, &target](float part)
        {
            const Quaternion now = part == 1 ? to : Slerp(*from, to, part);
            isLocal ? target.SetLocalRotation(now) : target.SetRotation(now);
        });
    tween._state->length
        = [=, &target] { return Angle(isLocal ? target.GetLocalRotation() : target.GetRotation(), to); };
    return tween;
}

Tween Tween::RotateBy(Transform& target, const Vector3& degrees, float seconds)
{
    const auto from = std::make_shared<Quaternion>();
    const Tween tween = Make(
        target, seconds, [=, &target] { *from = target.GetLocalRotation(); },
        [=, &target](float part) { target.SetLocalRotation(*from * Quaternion::Euler(degrees * part)); });
    tween.SetLength([=] { return degrees.Length(); });
    return tween;
}

Tween Tween::Scale(Transform& target, const Vector3& to, float seconds)
{
    return To<Vector3>(
        target, [&target] { return target.GetLocalScale(); }, [&target](const Vector3& s) { target.SetLocalScale(s); },
        to, seconds);
}

Tween Tween::PunchScale(Transform& target, const Vector3& strength, float seconds, int swings)
{
    const auto from = std::make_shared<Vector3>();
    return Make(
        target, seconds, [=, &target] { *from = target.GetLocalScale(); },
        [=, &target](float part) { target.SetLocalScale(*from + strength * Swing(part, swings)); })
        .SetEase(Ease::Linear);
}

Tween Tween::ShakePosition(Transform& target, float strength, float seconds, int swings)
{
    const auto from = std::make_shared<Vector3>();
    const auto ways = std::make_shared<std::vector<Vector3>>();
    return Make(
        target, seconds,
        [=, &target]
        {
            *from = target.GetLocalPosition();
            for (int i = 0; i <= swings; ++i)
                ways->push_back(i == 0 || i == swings ? Vector3() : Random::OnUnitSphere() * strength);
        },
        [=, &target](float part)
        {
            const float at = part * float(swings);
            const auto index = std::min(std::size_t(at), ways->size() - 2);
            const Vector3 way = Lerp((*ways)[index], (*ways)[index + 1], at - float(index));
            target.SetLocalPosition(*from + way * (1 - part));
        })
        .SetEase(Ease::Linear);
}

Tween Tween::Path(Transform& target, std::vector<Vector3> points, float seconds, bool isLocal)
{
    const auto way = std::make_shared<std::vector<Vector3>>(std::move(points));
    const auto place = [=, &target] { return isLocal ? target.GetLocalPosition() : target.GetPosition(); };
    const Tween tween = Make(
        target, seconds, [=] { way->insert(way->begin(), place()); },
        [=, &target](float part)
        {
            const auto& p = *way;
            const float at = Clamp01(part) * float(p.size() - 1);
            const auto i = std::min(std::size_t(at), p.size() < 2 ? 0 : p.size() - 2);
            const float t = at - float(i);
            const Vector3& a = p[i == 0 ? 0 : i - 1];
            const Vector3 &b = p[i], &c = p[std::min(i + 1, p.size() - 1)], &d = p[std::min(i + 2, p.size() - 1)];
            const Vector3 now = 0.5f
                * (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t));
            isLocal ? target.SetLocalPosition(now) : target.SetPosition(now);
        });
    tween.SetLength(
        [=]
        {
            float length = 0;
            Vector3 last = place();
            for (const Vector3& point : *way)
                length += Distance(std::exchange(last, point), point);
            return length;
        });
    return tween;
}

Tween Tween::Delay(Object& target, float seconds, std::function<void()> then)
{
    return Make(target, seconds, {}, {}).OnComplete(std::move(then));
}

const Tween& Tween::SetEase(Ease ease) const { return _state->ease = ease, *this; }
const Tween& Tween::SetEase(Curve curve) const { return _state->curve = std::move(curve), *this; }
const Tween& Tween::SetLoops(int count, LoopType type) const
{
    _state->loops = count == 0 ? 1 : count;
    _state->loopType = type;
    return *this;
}
const Tween& Tween::SetDelay(float seconds) const { return _state->delay = seconds, *this; }
const Tween& Tween::SetSpeed(float unitsPerSecond) const
{
    if (_state->length && unitsPerSecond > 0)
        _state->duration = _state->length() / unitsPerSecond;
    return *this;
}
void Tween::SetLength(std::function<float()> length) const { _state->length = std::move(length); }
const Tween& Tween::SetClock(TweenClock clock) const { return _state->clock = clock, *this; }
const Tween& Tween::SetId(std::string id) const { return _state->id = std::move(id), *this; }
const Tween& Tween::OnUpdate(std::function<void()> callback) const
{
    return _state->update = std::move(callback), *this;
}
const Tween& Tween::OnComplete(std::function<void()> callback) const
{
    return _state->complete = std::move(callback), *this;
}
const Tween& Tween::OnKill(std::function<void()> callback) const { return _state->kill = std::move(callback), *this; }

bool Tween::IsActive() const { return _state != nullptr && !_state->isDead; }
bool Tween::IsComplete() const { return _state != nullptr && _state->isComplete; }
void Tween::SetPaused(bool isPaused) const { _state->isPaused = isPaused; }

void Tween::Kill(bool complete) const
{
    if (IsActive())
        KillWhere([this](const TweenState& each) { return &each == _state.get(); }, complete);
}

Task<> Tween::GetTask() const
{
    if (!IsActive())
    {
        const TaskSource<> done;
        done.Set();
        return done.GetTask();
    }
    return _state->done.GetTask();
}

void Tween::Kill(const Object& target, bool complete)
{
    KillWhere([&](const TweenState& each) { return each.target == &target; }, complete);
}
void Tween::Kill(const std::string& id, bool complete)
{
    KillWhere([&](const TweenState& each) { return each.id == id; }, complete);
}
void Tween::KillAll()
{
    KillWhere([](const TweenState&) { return true; }, false);
}
std::size_t Tween::GetCount() { return TweenRunner::Current().tweens.size(); }

Sequence::Sequence(Object& target)
    : Tween(Tween::Make(target, 0, {}, {}))
{
    _state->ease = Ease::Linear;
}

Sequence& Sequence::Insert(float at, const Tween& tween)
{
    tween._state->isInSequence = true;
    _state->children.push_back({at, tween._state});
    _state->duration = std::max(_state->duration, at + tween._state->delay + tween._state->Whole());
    _state->lastChildStart = at;
    return *this;
}

Sequence& Sequence::Append(const Tween& tween) { return Insert(_state->duration, tween); }
Sequence& Sequence::Join(const Tween& tween) { return Insert(_state->lastChildStart, tween); }

Sequence& Sequence::AppendInterval(float seconds)
{
    _state->lastChildStart = _state->duration += seconds;
    return *this;
}

Sequence& Sequence::AppendCallback(std::function<void()> callback)
{
    return Append(Tween::Make(*_state->target, 0, {}, {}).OnComplete(std::move(callback)));
}
