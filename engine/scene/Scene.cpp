#include "engine/scene/Scene.h"

void ComponentCalls::Add(Component& component)
{
    _items.push_back(&component);
    _isSorted = false;
}

void ComponentCalls::Remove(Component& component)
{
    const auto found = std::find(_items.begin(), _items.end(), &component);
    if (found == _items.end())
        return;
    if (_running > 0)
        *found = nullptr;
    else
        _items.erase(found);
}

void ComponentCalls::Run(void (Component::*callback)())
{
    if (_items.empty())
        return;
    if (_running == 0 && !std::exchange(_isSorted, true))
    {
        std::erase(_items, nullptr);
        if (_items.empty()) // all have left since the last call
            return;
        _items.front()->GetScene().Number();
        std::sort(_items.begin(), _items.end(),
            [](const Component* a, const Component* b)
            {
                if (a->_type->callOrder != b->_type->callOrder)
                    return a->_type->callOrder < b->_type->callOrder;
                if (a->_object != b->_object)
                    return a->_object->_sequence < b->_object->_sequence;
                return a->_place < b->_place;
            });
    }
    ++_running;
    bool hasLeft = false;
    const std::size_t count = _items.size();
    for (std::size_t i = 0; i < count; ++i)
        if (Component* component = _items[i])
            Log::Guard([&] { (component->*callback)(); });
        else
            hasLeft = true;
    if (--_running == 0 && hasLeft)
        std::erase(_items, nullptr);
}

Scene::Scene(Container* project, std::string name)
    : _name(std::move(name))
    , _container(std::make_unique<Container>(project))
{
}

Scene::~Scene() { Close(); }

SceneObject& Scene::Add(std::string name)
{
    ChangeOrder();
    return *_roots.emplace_back(std::make_unique<SceneObject>(*this, nullptr, std::move(name)));
}

std::vector<Component*> Scene::Components() const
{
    std::vector<Component*> found;
    for (const auto& root : _roots)
        root->Collect(found);
    return found;
}

SceneObject* Scene::FindById(const std::string& id) const
{
    const auto found = _byId.find(id);
    return found == _byId.end() ? nullptr : found->second.Get();
}

void Scene::InjectInto(Component& component)
{
    if (component.IsGone())
        return;
    try
    {
        component.TakeServices(*_container);
        if (component._type->inject != nullptr)
            component._type->inject(component, *_container);
    }
    catch (const ContainerError& error)
    {
        component._isComplete = false;
        Log::Error(std::string(component._type->name) + " on \"" + component.GetObject().name + "\": " + error.what());
    }
    catch (...)
    {
        Log::Exception(std::current_exception());
    }
}

void Scene::Open()
{
    const auto built = Components();
    for (Component* component : built)
        if (auto* installer = dynamic_cast<IInstaller*>(component))
            Log::Guard([&] { installer->Install(*_container); });
    _isInjecting = true;
    for (Component* component : built)
        InjectInto(*component);
    _container->CreateEager();
    Log::Guard([&] { opened.Raise(); });
    FrameLoop& loop = FrameLoop::Current();
    loop.At(Phase::Start).Add(this, &Scene::RunStarts);
    loop.At(Phase::FixedStep).Add(this, &Scene::RunFixedStep);
    loop.At(Phase::Ticks).Add(this, &Scene::Tick);
    loop.At(Phase::Frame).Add(this, &Scene::RunFrame);
    loop.At(Phase::Late).Add(this, &Scene::RunLate);
    _isOpen = true;
    for (Component* component : Components())
        component->Update();
    _container->Initialize();
}

void Scene::EndBuilding(SceneObject& root)
{
    if (--_building > 0 || !_isInjecting)
        return;
    const auto built = root.Components();
    for (Component* component : built)
        InjectInto(*component);
    for (Component* component : root.Components())
        component->Update();
}

void Scene::Close()
{
    if (_container == nullptr)
        return;
    _isOpen = false; // nobody wakes any more
    for (std::size_t i = 0; i < _roots.size(); ++i)
        _roots[i]->Disappear();
    _container->End();
    _container.reset();
    _roots.clear();
}

void Scene::ChangeOrder()
{
    _isNumbered = false;
    _fixedStep.Sort();
    _frame.Sort();
    _late.Sort();
}

void Scene::Number()
{
    if (std::exchange(_isNumbered, true))
        return;
    unsigned number = 0;
    const auto visit = [&](const auto& self, SceneObject& object) -> void
    {
        object._sequence = number++;
        for (const auto& child : object._children)
            self(self, *child);
    };
    for (const auto& root : _roots)
        visit(visit, *root);
}

void Scene::RunStarts()
{
    if (_starting.empty())
        return;
    for (const auto& component : std::exchange(_starting, {}))
        if (component && component->_isRunning && !std::exchange(component->_isStarted, true))
            Log::Guard([&] { component->OnStart(); });
}

void Scene::RunFixedStep()
{
    _container->FixedTick();
    _fixedStep.Run(&Component::OnFixedStep);
}
void Scene::RunFrame() { _frame.Run(&Component::OnFrame); }
void Scene::RunLate() { _late.Run(&Component::OnLate); }
void Scene::Tick() { _container->Tick(); }
