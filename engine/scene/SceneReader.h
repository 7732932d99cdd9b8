#pragma once

#include "engine/scene/Scene.h"

// Builds objects from their description in scene files and templates:
//
//     {"id": "door1", "name": "Door", "position": [0, 1, 2], "rotation": [0, 90, 0], "scale": [1, 1, 1],
//      "active": false, "tag": "Door", "layer": "Default",
//      "components": [{"BoxCollider": {"size": [1, 2, 0.1]}}, {"Door": {"hinge": "hinge1"}, "enabled": false}],
//      "children": [...]}
//
// Everything may be absent. Ids name objects of the same file, those inside an instance "door1/hinge". All objects are
// built before the first field is read, so references may point anywhere.
//
// "template": "Door" makes the object an instance. What stands beside it is laid over the template: fields replace
// its fields, children come behind its children, and of two components of one class the first entry changes the first
// component, the second entry the second, or adds it. "parts": {"hinge": {"position": [1, 0, 0], "components": [...],
// "children": [...]}} does the same to objects inside it, by the ids that its file gives them.
//
// "include": "Cellar" is a template, too, but its ids belong to the file that includes it, and it may refer to that
// file's: so a large level is written in several files.
//
// "repeat": {"count": 5, "step": [2, 0, 0], "rows": 3, "rowStep": [0, 0, 1.5]} builds 15 of the object, each a step
// further; their ids are numbered: "crate1" to "crate15".
//
// "room": {"size": [4, 3, 5]} puts walls, floor and ceiling round the object: see Room.h.
struct IObjectFinder
{
    virtual ~IObjectFinder() = default;
    virtual SceneObject* FindObject(const std::string& id) const = 0;
    virtual std::vector<std::string> ListIds() const { return {}; } // to name the one that may be meant
    bool isWholeScene = false; // while content is checked: an id that isn't found is nowhere
};

class SceneReader : public IObjectFinder
{
public:
    SceneReader(Scene& scene, JsonReading& reading);
    ~SceneReader() override;

    SceneObject& ReadObject(const JsonIn& in, SceneObject* parent) { return ReadOne(in, parent, 0); }
    void ReadObjects(const JsonIn& in, SceneObject* parent = nullptr); // the list of a scene file, or children
    void ReadFields(); // once, after all objects
    const std::vector<std::string>& GetIncluded() const { return _included; } // templates read by "include"

    SceneObject* FindObject(const std::string& id) const override;
    std::vector<std::string> ListIds() const override;
    // The object that the field being read refers to: the reading's context, an IObjectFinder, knows it. Null, and
    // reported, when there is none; a file read outside any scene leaves its references empty.
    static SceneObject* ReadObjectReference(const JsonIn& in);
    static bool IsWholeScene(const JsonIn& in);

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
    SceneObject& ReadOne(const JsonIn& in, SceneObject* parent, int number); // 0: not repeated
    // `parts`: the ids of the template that the object was made from; null: it was made from none.
    void Fill(SceneObject& object, const JsonIn& in, const Scope* parts);
    void FillParts(const JsonIn& in, const Scope* parts);
    void FillFromTemplate(SceneObject& object, const JsonIn& in, const std::string& address);
    void ReadComponents(SceneObject& object, const JsonIn& in, bool isOverlay);
    void CheckFields() const;

    Scene& _scene;
    JsonReading& _reading;
    void* _outerContext;
    std::vector<std::unique_ptr<Scope>> _scopes;
    Scope* _scope;
    std::vector<Pending> _pending;
    std::vector<JsonDocument> _documents; // of templates in use
    std::vector<std::string> _included;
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
