#pragma once

#include "engine/base/Log.h"
#include "engine/base/Signal.h"

#include <chrono>
#include <coroutine>
#include <exception>
#include <optional>
#include <string_view>

// Ends waits early. Copies are one and the same.
class Cancellation
{
public:
    void Cancel() const { *_isCancelled = true; }
    bool IsCancelled() const { return *_isCancelled; }

private:
    std::shared_ptr<bool> _isCancelled = std::make_shared<bool>(false);
};

// What a coroutine can wait for besides another one.
struct Wait
{
    enum class Kind
    {
        Frames,
        GameTime,
        RealTime,
        Condition,
        EndOfFrame
    };
    Kind kind = Kind::Frames;
    double amount = 1; // frames or seconds
    std::function<bool()> condition = {};
    std::optional<Cancellation> cancellation = {};

    // Cancelled, the wait ends in the next task step; the code after it asks the cancellation.
    Wait Unless(Cancellation given) const
    {
        Wait wait = *this;
        wait.cancellation = std::move(given);
        return wait;
    }
};
inline Wait NextFrame() { return {}; }
inline Wait Frames(int count) { return {Wait::Kind::Frames, double(count)}; }
// Zero seconds still give up the frame.
inline Wait Seconds(double seconds) { return seconds > 0 ? Wait{Wait::Kind::GameTime, seconds} : NextFrame(); }
inline Wait RealSeconds(double seconds) { return seconds > 0 ? Wait{Wait::Kind::RealTime, seconds} : NextFrame(); }
inline Wait Until(std::function<bool()> condition) { return {Wait::Kind::Condition, 0, std::move(condition)}; }
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame, 0}; }

// One coroutine, as its owner, its waiters and the frame loop know it.
class Work : public std::enable_shared_from_this<Work>
{
public:
    virtual ~Work() = default;

    void BelongTo(Object* owner);
    void Resume();
    // Waiting work ends at once, running work at its next wait; who awaits it gets the error Dropped.
    void Drop();
    // Called by an awaiter; false: the work has ended and its frame, the awaiter included, is gone.
    bool Pause();
    void Finish();

    std::coroutine_handle<> frame;
    std::vector<std::weak_ptr<Work>> waiters;
    std::shared_ptr<Work> inner; // awaited routine: ends with this one
    std::exception_ptr error;
    bool isRoutine = false;
    bool isRunning = false;
    bool isDone = false; // with or without a result
    bool isDropped = false;
    bool errorSeen = false;

private:
    void End();
    void WakeWaiters();
};

template <class T>
class Outcome : public Work
{
public:
    T Take()
    {
        errorSeen = true;
        if (error != nullptr)
            std::rethrow_exception(error);
        if constexpr (std::is_copy_constructible_v<T>)
            return *value;
        else
            return std::move(*value);
    }
    std::optional<T> value;
};

template <>
class Outcome<void> : public Work
{
public:
    void Take()
    {
        errorSeen = true;
        if (error != nullptr)
            std::rethrow_exception(error);
    }
};

template <class T = void>
class Task;
class Routine;

namespace Coroutines
{
    struct WaitAwaiter
    {
        Work& work;
        Wait wait;
        bool await_ready() const { return !work.isDropped && wait.kind == Wait::Kind::Condition && wait.condition(); }
        void await_suspend(std::coroutine_handle<>);
        void await_resume() const {}
    };

    template <class T>
    struct TaskAwaiter
    {
        Work& work;
        std::shared_ptr<Outcome<T>> awaited;
        // A finished task continues at once, but never into a dead owner.
        bool await_ready() const { return !work.isDropped && awaited->isDone; }
        void await_suspend(std::coroutine_handle<>)
        {
            if (work.Pause())
                awaited->waiters.push_back(work.weak_from_this());
        }
        T await_resume() const { return awaited->Take(); }
    };

    template <class T>
    struct Cancellable
    {
        std::shared_ptr<Outcome<T>> awaited;
        Cancellation cancellation;
    };
    template <class T>
    struct CancellableAwaiter : WaitAwaiter
    {
        Cancellable<T> task;
        T await_resume() const { return task.cancellation.IsCancelled() ? T() : task.awaited->Take(); }
    };

    template <class T, bool Lazy>
    class Promise
    {
    public:
        // The coroutine's own arguments: the first Object among them owns the work (usually `this`).
        template <class... Arguments>
        explicit Promise(Arguments&... arguments)
        {
            static_assert(
                (std::is_polymorphic_v<Arguments> || ...), "a coroutine belongs to an Object: `this` or a parameter");
            (Consider(arguments), ...);
            outcome->isRoutine = Lazy;
        }

        struct Start
        {
            Work& work;
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<>) const
            {
                if constexpr (!Lazy)
                    work.Resume();
            }
            void await_resume() const noexcept {}
        };
        struct End
        {
            Work& work;
            bool await_ready() const noexcept
            {
                work.Finish();
                return true; // the frame frees itself
            }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        Start initial_suspend()
        {
            outcome->frame = std::coroutine_handle<Promise>::from_promise(*this);
            return {*outcome};
        }
        End final_suspend() noexcept { return {*outcome}; }
        void unhandled_exception() { outcome->error = std::current_exception(); }

        WaitAwaiter await_transform(Wait wait) { return {*outcome, std::move(wait)}; }
        template <class U>
        TaskAwaiter<U> await_transform(const Task<U>& task)
        {
            return {*outcome, task.GetOutcome()};
        }
        template <class U>
        CancellableAwaiter<U> await_transform(const Cancellable<U>& task)
        {
            const auto isDone = [awaited = task.awaited] { return awaited->isDone; };
            return {{*outcome, Until(isDone).Unless(task.cancellation)}, task};
        }
        TaskAwaiter<void> await_transform(const Routine& routine);

        std::shared_ptr<Outcome<T>> outcome = std::make_shared<Outcome<T>>();

    private:
        template <class Argument>
        void Consider(Argument& argument)
        {
            if constexpr (std::is_polymorphic_v<Argument>)
                if (!_isOwned)
                    if (Object* owner = ObjectOf(&argument))
                    {
                        outcome->BelongTo(owner);
                        _isOwned = true;
                    }
        }
        bool _isOwned = false;
    };

    template <class T, bool Lazy>
    struct ValuePromise : Promise<T, Lazy>
    {
        using Promise<T, Lazy>::Promise;
        template <class Value>
        void return_value(Value&& value)
        {
            this->outcome->value.emplace(std::forward<Value>(value));
        }
    };
    template <bool Lazy>
    struct ValuePromise<void, Lazy> : Promise<void, Lazy>
    {
        using Promise<void, Lazy>::Promise;
        void return_void() {}
    };

    template <class Closure>
    void RefuseCaptures()
    {
        static_assert(std::is_empty_v<Closure>, "a coroutine lambda captures nothing: pass it what it needs");
    }

    // Parameters live on in the frame; what they refer to may not.
    template <class Parameter>
    constexpr bool SurvivesWait()
    {
        using Plain = std::remove_reference_t<Parameter>;
        if constexpr (!std::is_reference_v<Parameter>)
            return !std::is_same_v<Parameter, std::string_view>;
        else if constexpr (requires { sizeof(Plain); })
            return std::is_polymorphic_v<Plain> || std::is_empty_v<Plain>;
        else // the closure of a lambda; it is complete when the function's body is compiled
            return static_cast<void>(&RefuseCaptures<Plain>), true;
    }
}

// Work that runs up to its first wait inside the call and goes on in the frame loop.
template <class T>
class Task
{
public:
    struct promise_type : Coroutines::ValuePromise<T, false>
    {
        using Coroutines::ValuePromise<T, false>::ValuePromise;
        Task get_return_object() { return Task(this->outcome); }
    };

    explicit Task(std::shared_ptr<Outcome<T>> outcome)
        : _outcome(std::move(outcome))
    {
    }
    bool IsDone() const { return _outcome->isDone; }
    bool IsDropped() const { return _outcome->isDropped; }
    void Drop() const { _outcome->Drop(); }
    // To await it until cancelled: then the value is T(), and the task goes on alone.
    Coroutines::Cancellable<T> Unless(Cancellation cancellation) const { return {_outcome, std::move(cancellation)}; }
    const std::shared_ptr<Outcome<T>>& GetOutcome() const { return _outcome; }

private:
    std::shared_ptr<Outcome<T>> _outcome;
};

// The other end of a task without a coroutine: a tween, an asset, a web answer.
template <class T = void>
class TaskSource
{
public:
    Task<T> GetTask() const { return Task<T>(_outcome); }
    template <class... Value>
    void Set(Value&&... value) const
    {
        if constexpr (!std::is_void_v<T>)
            _outcome->value.emplace(std::forward<Value>(value)...);
        _outcome->Finish();
    }

private:
    std::shared_ptr<Outcome<T>> _outcome = std::make_shared<Outcome<T>>();
};

// Frame-stepped work that a component hosts; it starts when the component starts it.
class Routine
{
public:
    struct promise_type : Coroutines::ValuePromise<void, true>
    {
        using Coroutines::ValuePromise<void, true>::ValuePromise;
        Routine get_return_object() { return Routine(outcome); }
    };

    explicit Routine(std::shared_ptr<Outcome<void>> outcome)
        : _outcome(std::move(outcome))
    {
    }
    Routine(Routine&&) = default;
    ~Routine()
    {
        if (_outcome != nullptr && !_isStarted)
            _outcome->Drop();
    }
    template <class Host>
    std::shared_ptr<Outcome<void>> Begin(Host&& host) const
    {
        _isStarted = true;
        host(_outcome);
        _outcome->Resume();
        return _outcome;
    }

private:
    std::shared_ptr<Outcome<void>> _outcome;
    mutable bool _isStarted = false;
};

template <class T, bool Lazy>
Coroutines::TaskAwaiter<void> Coroutines::Promise<T, Lazy>::await_transform(const Routine& routine)
{
    return {*outcome, routine.Begin([this](const auto& inner) { outcome->inner = inner; })};
}

template <class T, class... Parameters>
struct std::coroutine_traits<Task<T>, Parameters...>
{
    static_assert((Coroutines::SurvivesWait<Parameters>() && ...),
        "a coroutine keeps its parameters across waits: take them by value, or as Ref");
    using promise_type = typename Task<T>::promise_type;
};
template <class... Parameters>
struct std::coroutine_traits<Routine, Parameters...>
{
    static_assert((Coroutines::SurvivesWait<Parameters>() && ...),
        "a coroutine keeps its parameters across waits: take them by value, or as Ref");
    using promise_type = Routine::promise_type;
};

enum class Phase
{
    Input,
    Start,
    FixedStep,
    Physics,
    Contacts,
    Agents,
    Ticks,
    Frame,
    Tweens,
    Animation,
    Bones,
    Late,
    Canvases, // laid out and painted, so that the picture shows them as they are
    Draw,
    SceneSwitch,
    Count
};

struct Clock
{
    double time = 0, realTime = 0, scale = 1;
    double step = 0, realStep = 0, fixedStep = 0.02; // game time, unscaled time, time of one fixed step
    long frame = 0;
};

// Real time that a long loop may take before it gives up the frame. Never spent in a scripted run.
class TimeBudget
{
public:
    explicit TimeBudget(double seconds);
    bool IsSpent() const;

private:
    std::chrono::steady_clock::time_point _end;
};

// Runs everything once per frame, in the one order there is.
class FrameLoop
{
public:
    FrameLoop();
    ~FrameLoop();
    static FrameLoop& Current();
    static FrameLoop* Find(); // null before the first and after the last
    const unsigned number; // tells loops apart that follow each other at one address

    // Every clock advances by the frame step only, and what comes from outside arrives after a fixed number of frames:
    // the same script gives the same frames on any machine.
    bool isScripted = false;

    void Step(double realSeconds);
    void SkipFrame(double realSeconds) { _clock.realTime += realSeconds; } // while the game is suspended
    Signal<>& At(Phase phase) { return _phases[std::size_t(phase)]; }
    const Clock& GetClock() const { return _clock; }
    bool IsInFixedStep() const { return _isInFixedStep; }
    double GetFixedPart() const { return _fixedRest / _clock.fixedStep; } // how far the frame is towards the next step
    void SetTimeScale(double scale) { _clock.scale = scale; }

    void Park(Work& work, Wait wait);
    void ContinueSoon(std::shared_ptr<Work> work) { _ready.push_back(std::move(work)); }
    void Watch(std::shared_ptr<Work> failed) { _failed.push_back(std::move(failed)); }
    // Gone now, freed at the end of the frame: code that still runs inside it stays safe.
    void Retire(std::unique_ptr<Object> object);
    void FreeRetired();

private:
    struct Parked
    {
        std::shared_ptr<Work> work;
        Wait wait;
        double due;
    };
    bool IsDue(const Parked& parked) const;
    void RunDue(std::vector<Parked>& list);
    void RunReady();

    FrameLoop* _outer; // current again when this one ends
    std::array<Signal<>, std::size_t(Phase::Count)> _phases;
    Clock _clock;
    double _fixedRest = 0;
    bool _isInFixedStep = false;
    std::vector<Parked> _tasks, _routines, _endOfFrame;
    std::vector<std::shared_ptr<Work>> _ready, _failed;
    std::vector<std::unique_ptr<Object>> _retired;
};
