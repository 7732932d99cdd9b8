#include "engine/scene/SceneObject.h"

#include "engine/scene/Scene.h"

SceneObject::SceneObject(Scene& scene, SceneObject* parent, std::string name)
    : name(std::move(name))
    , _scene(&scene)
{
    _parent = parent;
}

SceneObject::~SceneObject() = default;

SceneObject& SceneObject::AddChild(std::string childName)
{
    _scene->ChangeOrder();
    return *_children.emplace_back(std::make_unique<SceneObject>(*_scene, this, std::move(childName)));
}

Component& SceneObject::Add(const ComponentType& type)
{
    auto component = type.make();
    Component& added = *component;
    Adopt(std::move(component), type);
    return added;
}

void SceneObject::Adopt(std::unique_ptr<Component> component, const ComponentType& type)
{
    component->_object = this;
    component->_type = &type;
    component->_place = _components.empty() ? 0 : _components.back()->_place + 1;
    Component& added = *_components.emplace_back(std::move(component));
    if (_scene->_building > 0)
        return;
    if (_scene->_isInjecting)
        _scene->InjectInto(added);
    added.Update();
}

bool SceneObject::Visit(bool alsoInactive, const std::function<bool(Component&)>& visitor) const
{
    for (const auto& component : _components)
        if (!visitor(*component))
            return false;
    for (const auto& child : _children)
        if ((alsoInactive || child->_isActive) && !child->Visit(alsoInactive, visitor))
            return false;
    return true;
}

void SceneObject::Collect(std::vector<Component*>& components) const
{
    for (const auto& component : _components)
        components.push_back(component.get());
    for (const auto& child : _children)
        child->Collect(components);
}

std::vector<Component*> SceneObject::Components() const
{
    std::vector<Component*> components;
    Collect(components);
    return components;
}

void SceneObject::SetActive(bool isActive)
{
    if (std::exchange(_isActive, isActive) == isActive || _isEnding)
        return;
    for (Component* component : Components())
    {
        component->Update();
        if (!component->GetObject().IsActive())
            component->StopRoutines();
    }
}

void SceneObject::SetLayer(int layer, bool withChildren)
{
    if (layer < 0 || layer > 31)
        return Log::Error(name + " can't be put on an unknown layer");
    _layer = layer;
    Invalidate(); // whoever follows the object looks at its layer, too
    if (withChildren)
        for (const auto& child : _children)
            child->SetLayer(layer, true);
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const
{
    return _parent != nullptr ? _parent->_children : _scene->_roots;
}

void SceneObject::Disappear()
{
    // The callbacks come before the Refs go empty: an object can still take itself out of a list.
    _isEnding = true;
    const std::vector<Component*> components = Components();
    for (Component* component : components)
        component->Leave();
    for (Component* component : components)
        if (!std::exchange(component->_isEnding, true))
            component->End();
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
    auto& siblings = Siblings();
    const auto found
        = std::find_if(siblings.begin(), siblings.end(), [&](const auto& each) { return each.get() == this; });
    auto self = std::move(*found);
    siblings.erase(found);
    FrameLoop::Current().Retire(std::move(self));
}

void SceneObject::MoveTo(Scene& scene)
{
    if (&scene == _scene || _isEnding)
        return;
    SetParent(nullptr);
    auto& from = _scene->_roots;
    const auto found = std::find_if(from.begin(), from.end(), [&](const auto& each) { return each.get() == this; });
    scene._roots.push_back(std::move(*found));
    from.erase(found);
    Enter(scene);
}

void SceneObject::Enter(Scene& scene)
{
    const std::vector<Component*> components = Components();
    for (Component* component : components)
        component->Enlist(false);
    const auto rename = [&](const auto& self, SceneObject& object) -> void
    {
        object._scene = &scene;
        for (const auto& child : object._children)
            self(self, *child);
    };
    rename(rename, *this);
    scene.ChangeOrder();
    for (Component* component : components)
        component->Enlist(true);
}

void SceneObject::Destroy(double seconds) { DestroyLater(seconds); }

Task<> SceneObject::DestroyLater(double seconds)
{
    co_await Seconds(seconds);
    Destroy();
}

void Transform::SetParent(Transform* parent, bool keepWorldPose)
{
    SceneObject& self = GetObject();
    SceneObject* target = parent == nullptr ? nullptr : &parent->GetObject();
    if (target == _parent || self._isEnding)
        return;
    if (target != nullptr && target->IsChildOf(self))
        throw std::logic_error(self.name + " can't become a child of its own child " + target->name);
    const Pose world = World();
    const bool wasActive = self.IsActive();

    auto& from = self.Siblings();
    const auto found = std::find_if(from.begin(), from.end(), [&](const auto& each) { return each.get() == this; });
    auto owned = std::move(*found);
    from.erase(found);
    _parent = target;
    if (target != nullptr && target->_scene != self._scene)
        self.Enter(*target->_scene);
    self.Siblings().push_back(std::move(owned));
    Invalidate();
    if (keepWorldPose)
    {
        const Vector3 above = target == nullptr ? Vector3::one : target->GetScale();
        const auto divide = [](float a, float b) { return b == 0 ? a : a / b; };
        SetLocalScale({divide(world.scale.x, above.x), divide(world.scale.y, above.y), divide(world.scale.z, above.z)});
        SetPose(world.position, world.rotation);
    }
    self.GetScene().ChangeOrder();
    for (Component* component : self.Components())
    {
        if (!component->IsGone())
            Log::Guard([&] { component->OnParentChanged(); });
        if (wasActive != self.IsActive())
            component->Update();
    }
}

std::size_t Transform::GetSiblingIndex() const
{
    const auto& siblings = GetObject().Siblings();
    return std::find_if(siblings.begin(), siblings.end(), [&](const auto& each) { return each.get() == this; })
        - siblings.begin();
}

void Transform::SetSiblingIndex(std::size_t index)
{
    auto& siblings = GetObject().Siblings();
    const auto from = siblings.begin() + long(GetSiblingIndex());
    const auto to = siblings.begin() + long(std::min(index, siblings.size() - 1));
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    Invalidate(); // what is drawn in this order notices
    GetObject().GetScene().ChangeOrder();
}
