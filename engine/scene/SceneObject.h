#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/Transform.h"

// A named thing of a scene: a pose, components, children. Its scene owns it, it owns its components.
class SceneObject final : public Transform
{
public:
    SceneObject(Scene& scene, SceneObject* parent, std::string name);
    ~SceneObject() override;

    template <class Class, class... Arguments>
    Class& Add(Arguments&&... arguments)
    {
        auto component = std::make_unique<Class>(std::forward<Arguments>(arguments)...);
        Class& added = *component;
        Adopt(std::move(component), componentType<Class>);
        return added;
    }
    Component& Add(const ComponentType& type);
    SceneObject& AddChild(std::string name);

    // By class or interface. In children and parents: this object included; only active objects unless asked.
    template <class T>
    T* Find() const
    {
        for (const auto& component : _components)
            if (T* found = As<T>(*component))
                return found;
        return nullptr;
    }
    template <class T>
    T* FindInParents() const
    {
        for (const SceneObject* object = this; object != nullptr; object = object->GetParent())
            if (T* found = object->Find<T>())
                return found;
        return nullptr;
    }
    template <class T>
    T* FindInChildren(bool alsoInactive = false) const
    {
        T* found = nullptr;
        Visit(alsoInactive, [&](Component& component) { return (found = As<T>(component)) == nullptr; });
        return found;
    }
    template <class T>
    std::vector<T*> FindAll() const
    {
        std::vector<T*> found;
        for (const auto& component : _components)
            if (T* each = As<T>(*component))
                found.push_back(each);
        return found;
    }
    template <class T>
    std::vector<T*> FindAllInChildren(bool alsoInactive = false) const
    {
        std::vector<T*> found;
        Visit(alsoInactive,
            [&](Component& component)
            {
                if (T* each = As<T>(component))
                    found.push_back(each);
                return true;
            });
        return found;
    }
    const std::vector<std::unique_ptr<Component>>& GetComponents() const { return _components; }

    Scene& GetScene() const { return *_scene; }
    bool IsActive() const { return _isActive && (_parent == nullptr || _parent->IsActive()); }
    bool IsActiveSelf() const { return _isActive; }
    void SetActive(bool isActive); // wakes and enables inside the call
    int GetLayer() const { return _layer; }
    void SetLayer(int layer, bool withChildren = false);

    // Callbacks now, gone now, memory freed at the end of the frame.
    void Destroy();
    void Destroy(double seconds);
    bool IsEnding() const { return _isEnding; }
    // Becomes a root there; nothing is injected anew, nobody notices. A parent in another scene takes it there, too.
    void MoveTo(Scene& scene);

    std::string name;
    std::string tag;

private:
    friend class Component;
    friend class ComponentCalls;
    friend class Scene;
    friend class Transform;

    template <class T>
    static T* As(Component& component)
    {
        return component.IsGone() ? nullptr : dynamic_cast<T*>(&component);
    }
    // In hierarchy order, until the visitor answers false.
    bool Visit(bool alsoInactive, const std::function<bool(Component&)>& visitor) const;
    void Adopt(std::unique_ptr<Component> component, const ComponentType& type);
    // A snapshot, in hierarchy order: callbacks may add, move and destroy what is being visited.
    void Collect(std::vector<Component*>& components) const;
    std::vector<Component*> Components() const;
    void Disappear();
    void Enter(Scene& scene);
    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    Task<> DestroyLater(double seconds);

    Scene* _scene;
    int _layer = 0;
    unsigned _sequence = 0; // in scene order, as last numbered
    bool _isActive = true, _isEnding = false;
    std::vector<std::unique_ptr<Component>> _components;
};
