#pragma once

#include "engine/scene/Scene.h"

// Builds objects from their description in scene files and templates:
//
//     {"id": "door1", "name": "Door", "position": [0, 1, 2], "rotation": [0, 90, 0], "scale": [1, 1, 1],
//      "active": false, "tag": "Door", "layer": "Default", "template": "Door",
//      "components": [{"BoxCollider": {"size": [1, 2, 0.1]}}, {"Door": {"hinge": "hinge1"}, "enabled": false}],
//      "children": [...]}
//
// Everything may be absent. With "template" the object is an instance of it: what stands here is laid over it, also
// over the components it already has. References name ids of the same file; inside an instance "door1/hinge".
// All objects are built before the first field is read, so references may point anywhere.
struct IObjectFinder
{
    virtual ~IObjectFinder() = default;
    virtual SceneObject* FindObject(const std::string& id) const = 0;
};

class SceneReader : public IObjectFinder
{
public:
    SceneReader(Scene& scene, JsonReading& reading);
    ~SceneReader() override;

    SceneObject& ReadObject(const JsonIn& in, SceneObject* parent);
    void ReadObjects(const JsonIn& in); // the list of a scene file
    void ReadFields(); // once, after all objects

    SceneObject* FindObject(const std::string& id) const override;
    // The object that the field being read refers to: the reading's context, an IObjectFinder, knows it. Null, and
    // reported, when there is none; a file read outside any scene leaves its references empty.
    static SceneObject* ReadObjectReference(const JsonIn& in);

private:
    struct Scope // the ids of one file
    {
        Scope* outer = nullptr;
        std::unordered_map<std::string, SceneObject*> objects;
    };
    struct Pending
    {
        Component* component;
        JsonIn fields;
        Scope* scope;
    };
    void Fill(SceneObject& object, const JsonIn& in, bool isOverlay);
    void FillFromTemplate(SceneObject& object, const JsonIn& in, const std::string& address);
    void ReadComponents(SceneObject& object, const JsonIn& in, bool isOverlay);

    Scene& _scene;
    JsonReading& _reading;
    void* _outerContext;
    std::vector<std::unique_ptr<Scope>> _scopes;
    Scope* _scope;
    std::vector<Pending> _pending;
    std::vector<JsonDocument> _documents; // of templates in use
    std::vector<std::string> _underway; // templates that are being read, from the outermost in
};

template <class T>
struct Records::Custom<Ref<T>>
{
    static bool Read(const JsonIn& in, Ref<T>& value)
    {
        if (in.IsNull())
            return value = nullptr, true;
        SceneObject* object = SceneReader::ReadObjectReference(in);
        if (object == nullptr)
            return false;
        if constexpr (std::is_base_of_v<T, SceneObject>)
            value = static_cast<T*>(object);
        else
        {
            T* found = object->Find<T>();
            if (found == nullptr)
                return in.Report("names \"" + object->name + "\", which has no " + std::string(NameOf<T>())), false;
            value = found;
        }
        return true;
    }
};
