#pragma once

#include "engine/scene/SceneObject.h"

// Components that share one callback, called in scene order. They may join and leave while it runs:
// who leaves isn't called any more, who joins is called from the next run on.
class ComponentCalls
{
public:
    void Add(Component& component);
    void Remove(Component& component);
    void Run(void (Component::*callback)());
    void Sort() { _isSorted = false; }

private:
    std::vector<Component*> _items;
    int _running = 0;
    bool _isSorted = true;
};

// Owns its objects and the container of its services.
class Scene : public Object
{
public:
    explicit Scene(Container* project, std::string name = {});
    ~Scene() override;

    SceneObject& Add(std::string name);
    // Installers run, all are injected, eager services made, `opened` raised; then all wake, then Initialize.
    void Open();
    // Objects first, while the services still work; then the container; then the memory.
    void Close();

    // Objects built between these two aren't injected and don't wake until the outermost End, which does both.
    void BeginBuilding() { ++_building; }
    void EndBuilding(SceneObject& root);

    const std::string& GetName() const { return _name; }
    Container& GetContainer() { return *_container; }
    bool IsOpen() const { return _isOpen; }
    const std::vector<std::unique_ptr<SceneObject>>& GetRoots() const { return _roots; }

    // By the stable id that its file gives it; "crate1/lid" inside an instance of a template.
    SceneObject* FindById(const std::string& id) const;
    void SetId(const std::string& id, SceneObject& object) { _byId[id] = object; }

    // In hierarchy order; only active objects unless asked.
    template <class T>
    std::vector<T*> FindAll(bool alsoInactive = false) const
    {
        std::vector<T*> found;
        for (const auto& root : _roots)
            if (alsoInactive || root->IsActiveSelf())
                for (T* each : root->FindAllInChildren<T>(alsoInactive))
                    found.push_back(each);
        return found;
    }
    template <class T>
    T* Find(bool alsoInactive = false) const
    {
        for (const auto& root : _roots)
            if (alsoInactive || root->IsActiveSelf())
                if (T* found = root->FindInChildren<T>(alsoInactive))
                    return found;
        return nullptr;
    }

    Signal<> opened; // injected, not yet awake

private:
    friend class Component;
    friend class ComponentCalls;
    friend class SceneObject;
    friend class Transform;
    std::vector<Component*> Components() const;
    void InjectInto(Component& component);
    void ChangeOrder();
    void Number();
    void RunStarts();
    void RunFixedStep();
    void RunFrame();
    void RunLate();
    void Tick();

    std::string _name;
    std::unique_ptr<Container> _container;
    std::vector<std::unique_ptr<SceneObject>> _roots;
    std::unordered_map<std::string, Ref<SceneObject>> _byId;
    std::vector<Ref<Component>> _starting;
    ComponentCalls _fixedStep, _frame, _late;
    int _building = 0;
    bool _isNumbered = false;
    bool _isInjecting = false; // from then on, what is added is injected at once
    bool _isOpen = false; // ... and wakes at once
};
