#include "engine/scene/Component.h"

#include "engine/scene/Scene.h"

Transform& Component::GetTransform() const { return *_object; }
Scene& Component::GetScene() const { return _object->GetScene(); }

void Component::SetEnabled(bool isEnabled)
{
    _isEnabled = isEnabled;
    if (_object != nullptr)
        Update();
}

void Component::Update()
{
    if (IsGone() || _isEnding || !_isComplete || !GetScene()._isOpen || GetScene()._building > 0)
        return;
    if (!_object->IsActive())
        return Leave();
    if (!std::exchange(_isAwake, true))
        Log::Guard([&] { OnWake(); });
    if (!_isEnabled || !_object->IsActive())
        return Leave();
    if (IsGone() || _isEnding || std::exchange(_isRunning, true))
        return;
    Enlist(true);
    Log::Guard([&] { OnEnable(); });
}

void Component::Enlist(bool isCalled)
{
    if (!_isRunning)
        return;
    Scene& scene = GetScene();
    const auto set = [&](int callback, ComponentCalls& calls)
    {
        if (_type->callbacks & callback)
            isCalled ? calls.Add(*this) : calls.Remove(*this);
    };
    set(ComponentType::FixedStep, scene._fixedStep);
    set(ComponentType::Frame, scene._frame);
    set(ComponentType::Late, scene._late);
    if (isCalled && (_type->callbacks & ComponentType::Start) && !_isStarted)
        scene._starting.emplace_back(this);
}

void Component::Leave()
{
    if (!_isRunning)
        return;
    Enlist(false);
    _isRunning = false;
    Log::Guard([&] { OnDisable(); });
}

void Component::End()
{
    Leave();
    if (_isAwake && !IsGone())
        Log::Guard([&] { OnDestroy(); });
}

void Component::Destroy()
{
    if (IsGone() || _object->_isEnding || std::exchange(_isEnding, true))
        return;
    End();
    auto& siblings = _object->_components;
    const auto found
        = std::find_if(siblings.begin(), siblings.end(), [&](const auto& each) { return each.get() == this; });
    auto self = std::move(*found);
    siblings.erase(found);
    FrameLoop::Current().Retire(std::move(self));
}

std::shared_ptr<Work> Component::StartRoutine(const Routine& routine)
{
    if (IsGone() || !_object->IsActive())
        return nullptr;
    std::erase_if(_routines, [](const auto& each) { return each->isDone; });
    return routine.Begin(
        [this](const std::shared_ptr<Work>& work)
        {
            work->BelongTo(this);
            _routines.push_back(work);
        });
}

void Component::StopRoutine(const std::shared_ptr<Work>& routine)
{
    if (routine != nullptr)
        routine->Drop();
}

void Component::StopRoutines()
{
    for (const auto& routine : std::exchange(_routines, {}))
        routine->Drop();
}
