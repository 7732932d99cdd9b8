#pragma once

#include "engine/base/Records.h"
#include "engine/scene/Scene.h"

// An object that others find by kind and name.
struct ICrossSceneObject
{
    virtual ~ICrossSceneObject() = default;
    virtual std::string Name() const = 0;
};
template <class T>
struct ICrossSceneObjectOf : virtual ICrossSceneObject
{
    virtual T* ObjectRef() = 0;
};

// While content is checked: the name must belong to an object of some scene or template.
void NoteCrossSceneName(const JsonIn& in, const std::string& name);

// A name in authored data that stands for a registered object of one kind: "Gate".
template <class T>
struct CrossSceneObjectRef
{
    std::string ObjectName;
    BOOST_DESCRIBE_CLASS(CrossSceneObjectRef, (), (ObjectName), (), ())
};
template <class T>
struct Records::Custom<CrossSceneObjectRef<T>>
{
    static bool Read(const JsonIn& in, CrossSceneObjectRef<T>& value)
    {
        return Records::Read(in, value.ObjectName) && (NoteCrossSceneName(in, value.ObjectName), true);
    }
    static void Write(const JsonOut& out, const CrossSceneObjectRef<T>& value) { out.Set(value.ObjectName); }
};

// The registry of a level. Every refusal and failed look-up is an error in the log, never an exception.
class CrossSceneObjectsHolder : public Object
{
public:
    template <class T>
    void Add(ICrossSceneObjectOf<T>* crossSceneObject)
    {
        if (crossSceneObject == nullptr || crossSceneObject->ObjectRef() == nullptr)
            return Log::Error("Couldnot add NULL object");
        AddNamed(typeId<T>, *crossSceneObject, crossSceneObject->ObjectRef());
    }
    template <class T>
    bool Contains(const std::string& objectName) const
    {
        return Find(typeId<T>, objectName) != nullptr;
    }
    template <class T>
    T* Get(const std::string& objectName) const
    {
        if (void* found = Find(typeId<T>, objectName))
            return static_cast<T*>(found);
        Log::Error("Couldnot find object \"" + objectName + "\" for type \"" + std::string(typeId<T>.name) + "\"");
        return nullptr;
    }
    template <class T>
    T* Get(const CrossSceneObjectRef<T>& crossSceneObjectRef) const
    {
        return Get<T>(crossSceneObjectRef.ObjectName);
    }
    // Only the entry that holds this very object.
    template <class T>
    bool Remove(ICrossSceneObjectOf<T>& crossSceneObject)
    {
        return RemoveNamed(typeId<T>, crossSceneObject);
    }

private:
    struct Entry
    {
        const ICrossSceneObject* registered;
        Ref<Object> life;
        void* object;
    };
    void AddNamed(const TypeId& kind, ICrossSceneObject& registered, void* object);
    bool RemoveNamed(const TypeId& kind, const ICrossSceneObject& registered);
    void* Find(const TypeId& kind, const std::string& name) const;

    std::map<std::pair<const TypeId*, std::string>, Entry> sceneObjects;
};

// Registers its scene object, under `name` or the object's own name; a name that is taken is left alone.
class CrossSceneEntity : public Component, public ICrossSceneObjectOf<SceneObject>
{
public:
    void Inject();
    void OnDestroy() override;
    std::string Name() const override { return _name.empty() ? GetObject().name : _name; }
    SceneObject* ObjectRef() override { return &GetObject(); }

private:
    std::string _name;
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    BOOST_DESCRIBE_CLASS(CrossSceneEntity, (), (), (), (_name))
};

// A named list of scene objects.
class EntitiesGroup : public Component, public ICrossSceneObjectOf<EntitiesGroup>
{
public:
    void Inject();
    void OnDestroy() override;
    std::string Name() const override { return _name.empty() ? GetObject().name : _name; }
    EntitiesGroup* ObjectRef() override { return this; }
    const std::vector<Ref<SceneObject>>& Objects() const { return _objects; }

private:
    std::string _name;
    std::vector<Ref<SceneObject>> _objects;
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    BOOST_DESCRIBE_CLASS(EntitiesGroup, (), (), (), (_name, _objects))
};

// Registers its entities before any component of the scene is injected.
class CrossSceneObjectsInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    std::vector<Ref<CrossSceneEntity>> crossSceneEntities;
    BOOST_DESCRIBE_CLASS(CrossSceneObjectsInstaller, (), (), (), (crossSceneEntities))
};
