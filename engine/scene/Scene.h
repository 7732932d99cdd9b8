#pragma once

#include "engine/base/Event.h"
#include "engine/container/Container.h"
#include "engine/frame/Frame.h"

class Scene;
class SceneObject;

// Behaviour on a scene object. Overridden callbacks are called, others cost nothing.
class Component : public Object
{
public:
    virtual void OnWake() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    SceneObject& GetObject() const { return *_object; }
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool isEnabled);

    // Runs up to its first wait inside the call. Null on an object that is switched off; one that
    // has merely not woken yet accepts it.
    std::shared_ptr<Work> StartRoutine(const Routine& routine);
    void StopRoutines();

private:
    friend class SceneObject;
    friend class Scene;
    enum Callback
    {
        FixedStep = 1,
        Frame = 2,
        Late = 4,
        Start = 8
    };
    template <class Class>
    static constexpr int CallbacksOf()
    {
        using Inherited = void (Component::*)();
        return (std::is_same_v<decltype(&Class::OnFixedStep), Inherited> ? 0 : FixedStep)
            | (std::is_same_v<decltype(&Class::OnFrame), Inherited> ? 0 : Frame)
            | (std::is_same_v<decltype(&Class::OnLate), Inherited> ? 0 : Late)
            | (std::is_same_v<decltype(&Class::OnStart), Inherited> ? 0 : Start);
    }
    void Update(); // brings wake and enable in line with the flags
    void Leave();

    SceneObject* _object = nullptr;
    void (*_inject)(Component&, Container&) = nullptr;
    int _callbacks = 0;
    bool _isEnabled = true, _isAwake = false, _isRunning = false, _isStarted = false;
    std::vector<std::shared_ptr<Work>> _routines;
};

class SceneObject : public Object
{
public:
    SceneObject(Scene& scene, SceneObject* parent, std::string name);

    template <class Class, class... Arguments>
    Class& Add(Arguments&&... arguments)
    {
        auto component = std::make_unique<Class>(std::forward<Arguments>(arguments)...);
        Class& added = *component;
        added._callbacks = Component::CallbacksOf<Class>();
        if constexpr (hasInject<Class>)
            added._inject
                = [](Component& each, Container& container) { container.InjectInto(static_cast<Class&>(each)); };
        Adopt(std::move(component));
        return added;
    }
    SceneObject& AddChild(std::string name);
    template <class T>
    T* Find() const
    {
        for (const auto& component : _components)
            if (T* found = dynamic_cast<T*>(component.get()); found != nullptr && !component->IsGone())
                return found;
        return nullptr;
    }

    Scene& GetScene() const { return _scene; }
    bool IsActive() const { return _isActive && (_parent == nullptr || _parent->IsActive()); }
    void SetActive(bool isActive);
    // Callbacks now, gone now, memory freed at the end of the frame.
    void Destroy();

    std::string name;

private:
    friend class Component;
    friend class Scene;
    void Adopt(std::unique_ptr<Component> component);
    // A snapshot, in hierarchy order: callbacks may add, move and destroy what is being visited.
    void Collect(std::vector<Component*>& components) const;
    std::vector<Component*> Components() const
    {
        std::vector<Component*> components;
        Collect(components);
        return components;
    }
    void Disappear();

    Scene& _scene;
    SceneObject* _parent;
    bool _isActive = true, _isEnding = false;
    std::vector<std::unique_ptr<Component>> _components;
    std::vector<std::unique_ptr<SceneObject>> _children;
};

class Scene : public Object
{
public:
    explicit Scene(Container* project);
    ~Scene() override { Close(); }

    SceneObject& Add(std::string name);
    // Inject all, create the eager services, raise `opened`, wake and enable, initialise: in this order.
    void Open();
    // Objects first, while the services still work; then the container; then the memory.
    void Close();

    Container& GetContainer() { return *_container; }
    Signal<> opened;

private:
    friend class Component;
    friend class SceneObject;
    void RunStarts();
    void RunFixedStep();
    void RunFrame();
    void RunLate();
    void Tick();

    std::unique_ptr<Container> _container;
    std::vector<std::unique_ptr<SceneObject>> _roots;
    std::vector<Ref<Component>> _starting;
    CallList<Component> _fixedStep, _frame, _late;
    bool _isInjecting = false; // from then on, what is added is injected at once
    bool _isOpen = false; // ... and wakes at once
};
