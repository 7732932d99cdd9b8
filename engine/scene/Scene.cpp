#include "engine/scene/Scene.h"

#include <utility>

void Component::SetEnabled(bool isEnabled)
{
    _isEnabled = isEnabled;
    Update();
}

void Component::Update()
{
    if (IsGone() || !_object->GetScene()._isOpen)
        return;
    if (!_object->IsActive())
        return Leave();
    if (!std::exchange(_isAwake, true))
        Log::Guard([&] { OnWake(); });
    if (!_isEnabled || !_object->IsActive())
        return Leave();
    if (IsGone() || std::exchange(_isRunning, true))
        return;
    Scene& scene = _object->GetScene();
    if (_callbacks & FixedStep)
        scene._fixedStep.Add(this);
    if (_callbacks & Frame)
        scene._frame.Add(this);
    if (_callbacks & Late)
        scene._late.Add(this);
    if ((_callbacks & Start) && !_isStarted)
        scene._starting.emplace_back(this);
    Log::Guard([&] { OnEnable(); });
}

void Component::Leave()
{
    if (!std::exchange(_isRunning, false))
        return;
    Scene& scene = _object->GetScene();
    if (_callbacks & FixedStep)
        scene._fixedStep.Remove(this);
    if (_callbacks & Frame)
        scene._frame.Remove(this);
    if (_callbacks & Late)
        scene._late.Remove(this);
    Log::Guard([&] { OnDisable(); });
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

void Component::StopRoutines()
{
    for (const auto& routine : std::exchange(_routines, {}))
        routine->Drop();
}

SceneObject::SceneObject(Scene& scene, SceneObject* parent, std::string name)
    : name(std::move(name))
    , _scene(scene)
    , _parent(parent)
{
}

SceneObject& SceneObject::AddChild(std::string childName)
{
    return *_children.emplace_back(std::make_unique<SceneObject>(_scene, this, std::move(childName)));
}

void SceneObject::Adopt(std::unique_ptr<Component> component)
{
    component->_object = this;
    Component& added = *_components.emplace_back(std::move(component));
    if (_scene._isInjecting && added._inject != nullptr)
        added._inject(added, _scene.GetContainer());
    added.Update();
}

void SceneObject::Collect(std::vector<Component*>& components) const
{
    for (const auto& component : _components)
        components.push_back(component.get());
    for (const auto& child : _children)
        child->Collect(components);
}

void SceneObject::SetActive(bool isActive)
{
    _isActive = isActive;
    for (Component* component : Components())
    {
        component->Update();
        if (!component->GetObject().IsActive())
            component->StopRoutines();
    }
}

void SceneObject::Disappear()
{
    // The callbacks come before the Refs go empty: an object can still take itself out of a list.
    _isEnding = true;
    for (Component* component : Components())
        component->Leave();
    for (Component* component : Components())
        if (component->_isAwake && !component->IsGone())
            Log::Guard([&] { component->OnDestroy(); });
    for (Component* component : Components())
    {
        component->Vanish();
        component->GetObject().Vanish();
    }
    Vanish();
}

void SceneObject::Destroy()
{
    if (_isEnding)
        return;
    Disappear();
    auto& siblings = _parent != nullptr ? _parent->_children : _scene._roots;
    const auto found
        = std::find_if(siblings.begin(), siblings.end(), [&](const auto& each) { return each.get() == this; });
    auto self = std::move(*found);
    siblings.erase(found);
    FrameLoop::Current().Retire(std::move(self));
}

Scene::Scene(Container* project)
    : _container(std::make_unique<Container>(project))
{
    FrameLoop& loop = FrameLoop::Current();
    loop.At(Phase::Start).Add(this, &Scene::RunStarts);
    loop.At(Phase::FixedStep).Add(this, &Scene::RunFixedStep);
    loop.At(Phase::Ticks).Add(this, &Scene::Tick);
    loop.At(Phase::Frame).Add(this, &Scene::RunFrame);
    loop.At(Phase::Late).Add(this, &Scene::RunLate);
}

SceneObject& Scene::Add(std::string name)
{
    return *_roots.emplace_back(std::make_unique<SceneObject>(*this, nullptr, std::move(name)));
}

void Scene::Open()
{
    const auto components = [this]
    {
        std::vector<Component*> found;
        for (const auto& root : _roots)
            root->Collect(found);
        return found;
    };
    const auto built = components();
    _isInjecting = true;
    for (Component* component : built)
        if (component->_inject != nullptr && !component->IsGone())
            component->_inject(*component, *_container);
    _container->CreateEager();
    Log::Guard([&] { opened.Raise(); });
    _isOpen = true;
    for (Component* component : components())
        component->Update();
    _container->Initialize();
}

void Scene::Close()
{
    if (_container == nullptr)
        return;
    for (std::size_t i = 0; i < _roots.size(); ++i)
        _roots[i]->Disappear();
    _container->End();
    _container.reset();
    _roots.clear();
}

void Scene::RunStarts()
{
    for (const auto& component : std::exchange(_starting, {}))
        if (component && component->_isRunning && !std::exchange(component->_isStarted, true))
            Log::Guard([&] { component->OnStart(); });
}

void Scene::RunFixedStep()
{
    _fixedStep.Run([](Component& each) { each.OnFixedStep(); });
}
void Scene::RunFrame()
{
    _frame.Run([](Component& each) { each.OnFrame(); });
}
void Scene::RunLate()
{
    _late.Run([](Component& each) { each.OnLate(); });
}
void Scene::Tick() { _container->Tick(); }
