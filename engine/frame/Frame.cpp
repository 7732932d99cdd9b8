#include "engine/frame/Frame.h"

#include <utility>

static FrameLoop* current = nullptr;

void Work::BelongTo(Object* owner)
{
    auto& works = owner->GetLife()->works;
    if (works.size() == works.capacity())
        std::erase_if(works, [](const auto& each) { return each.expired(); });
    works.push_back(weak_from_this());
    isDropped |= owner->IsGone();
}

void Work::Resume()
{
    if (frame == nullptr || isRunning)
        return;
    const auto self = shared_from_this();
    isRunning = true;
    frame.resume();
}

void Work::Drop()
{
    if (isDone)
        return;
    isDropped = true;
    if (!isRunning)
        End();
}

bool Work::Pause()
{
    isRunning = false;
    if (isDropped)
        End();
    return !isDropped;
}

void Work::End()
{
    const auto self = shared_from_this();
    isDone = true;
    error = std::make_exception_ptr(Dropped());
    if (const auto handle = std::exchange(frame, nullptr))
        handle.destroy();
    if (const auto ended = std::exchange(inner, nullptr))
        ended->Drop();
    WakeWaiters();
}

void Work::Finish()
{
    if (isDone)
        return;
    isRunning = false;
    isDone = true;
    frame = nullptr;
    if (error != nullptr)
        FrameLoop::Current().Watch(shared_from_this());
    WakeWaiters();
}

void Work::WakeWaiters()
{
    for (const auto& each : std::exchange(waiters, {}))
        if (auto waiter = each.lock(); waiter != nullptr && current != nullptr)
            current->ContinueSoon(std::move(waiter));
}

void Coroutines::WaitAwaiter::await_suspend(std::coroutine_handle<>)
{
    if (work.Pause())
        FrameLoop::Current().Park(work, std::move(wait));
}

static unsigned lastLoopNumber = 0;

FrameLoop::FrameLoop()
    : number(++lastLoopNumber)
    , _outer(std::exchange(current, this))
{
}

FrameLoop::~FrameLoop()
{
    // What still waits is dropped, and who awaits it told so, until nobody waits any more.
    while (!_tasks.empty() || !_routines.empty() || !_endOfFrame.empty() || !_ready.empty())
    {
        for (auto* list : {&_tasks, &_routines, &_endOfFrame})
            for (const Parked& parked : std::exchange(*list, {}))
                parked.work->Drop();
        RunReady();
    }
    FreeRetired();
    current = _outer;
}

FrameLoop& FrameLoop::Current() { return *current; }

FrameLoop* FrameLoop::Find() { return current; }

TimeBudget::TimeBudget(double seconds)
    : _end(std::chrono::steady_clock::now()
        + std::chrono::duration_cast<std::chrono::steady_clock::duration>(std::chrono::duration<double>(seconds)))
{
}

bool TimeBudget::IsSpent() const
{
    return !FrameLoop::Current().isScripted && std::chrono::steady_clock::now() >= _end;
}

void FrameLoop::Park(Work& work, Wait wait)
{
    const double now = wait.kind == Wait::Kind::Frames ? double(_clock.frame)
        : wait.kind == Wait::Kind::RealTime            ? _clock.realTime
                                                       : _clock.time;
    const double due = now + wait.amount;
    auto& list = wait.kind == Wait::Kind::EndOfFrame ? _endOfFrame : work.isRoutine ? _routines : _tasks;
    list.push_back({work.shared_from_this(), std::move(wait), due});
}

bool FrameLoop::IsDue(const Parked& parked) const
{
    if (parked.wait.cancellation && parked.wait.cancellation->IsCancelled())
        return true;
    switch (parked.wait.kind)
    {
        case Wait::Kind::Frames:
            return double(_clock.frame) >= parked.due;
        case Wait::Kind::GameTime:
            return _clock.time >= parked.due;
        case Wait::Kind::RealTime:
            return _clock.realTime >= parked.due;
        case Wait::Kind::Condition:
            return parked.wait.condition();
        case Wait::Kind::EndOfFrame:
            return true;
    }
    return true;
}

void FrameLoop::RunDue(std::vector<Parked>& list)
{
    // In place: what is parked meanwhile lands behind `count`; an entry is taken out while its own code runs.
    const std::size_t count = list.size();
    std::size_t kept = 0;
    for (std::size_t i = 0; i < count; ++i)
    {
        if (list[i].work->frame == nullptr)
            continue;
        Parked parked = std::move(list[i]);
        bool isDue = false;
        try
        {
            isDue = IsDue(parked);
        }
        catch (...)
        {
            Log::Exception(std::current_exception());
            parked.work->Drop();
            continue;
        }
        if (!isDue)
        {
            list[kept++] = std::move(parked);
            continue;
        }
        parked.work->Resume();
        RunReady();
    }
    list.erase(list.begin() + long(kept), list.begin() + long(count));
}

void FrameLoop::RunReady()
{
    while (!_ready.empty())
        for (const auto& work : std::exchange(_ready, {}))
            work->Resume();
}

void FrameLoop::Step(double realSeconds)
{
    ++_clock.frame;
    _clock.realTime += realSeconds;
    _clock.realStep = realSeconds;
    _clock.step = realSeconds * _clock.scale;
    _clock.time += _clock.step;

    const auto run = [this](Phase phase) { Log::Guard([&] { At(phase).Raise(); }); };
    run(Phase::Input);
    run(Phase::Start);
    for (_fixedRest += _clock.step; _fixedRest >= _clock.fixedStep; _fixedRest -= _clock.fixedStep)
    {
        _isInFixedStep = true;
        run(Phase::FixedStep);
        run(Phase::Physics);
        run(Phase::Contacts);
        _isInFixedStep = false;
    }
    run(Phase::Agents);
    run(Phase::Ticks);
    RunReady();
    RunDue(_tasks);
    run(Phase::Frame);
    RunDue(_routines);
    run(Phase::Tweens);
    run(Phase::Animation);
    run(Phase::Bones);
    run(Phase::Late);
    run(Phase::Canvases);
    run(Phase::Draw);
    RunDue(_endOfFrame);
    if (!_failed.empty())
        for (const auto& work : std::exchange(_failed, {}))
            if (!work->errorSeen)
                Log::Exception(work->error);
    run(Phase::SceneSwitch);
    FreeRetired();
}

void FrameLoop::Retire(std::unique_ptr<Object> object)
{
    object->Vanish();
    _retired.push_back(std::move(object));
}

void FrameLoop::FreeRetired()
{
    while (!_retired.empty())
        std::exchange(_retired, {}).clear();
}
