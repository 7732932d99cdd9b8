#include "engine/scene/SceneReader.h"

#include "engine/scene/ObjectLayers.h"
#include "engine/scene/Template.h"

REGISTER_ASSET(Template, "templates")

SceneReader::SceneReader(Scene& scene, JsonReading& reading)
    : _scene(scene)
    , _reading(reading)
    , _outerContext(std::exchange(reading.context, static_cast<IObjectFinder*>(this)))
    , _scope(_scopes.emplace_back(std::make_unique<Scope>()).get())
{
}

SceneReader::~SceneReader() { _reading.context = _outerContext; }

SceneObject* SceneReader::ReadObjectReference(const JsonIn& in)
{
    std::string id;
    if (!in.Get(id))
        return in.Report("wants the id of an object"), nullptr;
    const auto* finder = static_cast<const IObjectFinder*>(in.reading->context);
    if (finder == nullptr)
        return nullptr;
    SceneObject* found = finder->FindObject(id);
    if (found == nullptr)
        in.Report("finds no object \"" + id + "\"");
    return found;
}

SceneObject* SceneReader::FindObject(const std::string& id) const
{
    for (const Scope* scope = _scope; scope != nullptr; scope = scope->outer)
        if (const auto found = scope->objects.find(id); found != scope->objects.end())
            return found->second;
    return _scene.FindById(id);
}

void SceneReader::ReadObjects(const JsonIn& in)
{
    for (std::size_t i = 0; i < in.Count(); ++i)
        ReadObject(in.At(i), nullptr);
}

SceneObject& SceneReader::ReadObject(const JsonIn& in, SceneObject* parent)
{
    SceneObject& object = parent == nullptr ? _scene.Add("object") : parent->AddChild("object");
    std::string text;
    std::string id;
    if (const auto member = in.Member("id"); member && Records::Read(*member, id))
        if (!_scope->objects.emplace(id, &object).second)
            member->Report("is there twice");
    if (const auto member = in.Member("template"); member && Records::Read(*member, text))
    {
        Scope* outer = _scope;
        Scope* inner = _scopes.emplace_back(std::make_unique<Scope>()).get();
        inner->outer = outer;
        _scope = inner;
        FillFromTemplate(object, *member, text);
        _scope = outer;
        if (!id.empty())
            for (const auto& [innerId, each] : inner->objects)
                outer->objects.emplace(id + "/" + innerId, each);
    }
    Fill(object, in, in.Member("template").has_value());
    return object;
}

void SceneReader::FillFromTemplate(SceneObject& object, const JsonIn& in, const std::string& address)
{
    if (std::find(_underway.begin(), _underway.end(), address) != _underway.end())
        return in.Report("puts \"" + address + "\" into itself");
    const auto source = Assets::Load<Template>(address);
    if (source == nullptr)
        return in.Report("finds no template \"" + address + "\"");
    _underway.push_back(address);
    const JsonIn root = _documents.emplace_back(source->GetDocument()).Root(_reading);
    std::string base;
    if (const auto member = root.Member("template"); member && Records::Read(*member, base))
        FillFromTemplate(object, *member, base);
    object.name = address;
    if (std::string id; root.Member("id") && Records::Read(*root.Member("id"), id)) // its parts may refer to it
        _scope->objects.emplace(id, &object);
    Fill(object, root, !base.empty());
    _underway.pop_back();
}

void SceneReader::Fill(SceneObject& object, const JsonIn& in, bool isOverlay)
{
    const auto read = [&]<class T>(const char* name, T value, auto&& use)
    {
        if (const auto member = in.Member(name); member && Records::Read(*member, value))
            use(value);
    };
    read("name", std::string(), [&](const std::string& name) { object.name = name; });
    read("tag", std::string(), [&](const std::string& tag) { object.tag = tag; });
    read("position", Vector3(), [&](const Vector3& position) { object.SetLocalPosition(position); });
    read("rotation", Vector3(), [&](const Vector3& degrees) { object.SetLocalEulerAngles(degrees); });
    read("scale", Vector3(), [&](const Vector3& scale) { object.SetLocalScale(scale); });
    read("active", true, [&](bool isActive) { object.SetActive(isActive); });
    read("layer", std::string(),
        [&](const std::string& name)
        {
            const int layer = ObjectLayers::Find(name);
            layer < 0 ? in.Report("knows no layer \"" + name + "\"") : object.SetLayer(layer);
        });
    if (const auto components = in.Member("components"))
        ReadComponents(object, *components, isOverlay);
    if (const auto children = in.Member("children"))
        for (std::size_t i = 0; i < children->Count(); ++i)
            ReadObject(children->At(i), &object);
    Records::ReportUnknown(in,
        {"id", "template", "name", "tag", "position", "rotation", "scale", "active", "layer", "components",
            "children"});
}

void SceneReader::ReadComponents(SceneObject& object, const JsonIn& in, bool isOverlay)
{
    for (std::size_t i = 0; i < in.Count(); ++i)
    {
        const JsonIn entry = in.At(i);
        bool isEnabled = true;
        Component* component = nullptr;
        entry.EachMember(
            [&](const std::string& key, const JsonIn& value)
            {
                if (key == "enabled")
                {
                    Records::Read(value, isEnabled);
                    return;
                }
                const ComponentType* type = ComponentType::Find(key);
                if (type == nullptr)
                    return value.Report("is no known component");
                const auto& present = object.GetComponents();
                const auto found = std::find_if(
                    present.begin(), present.end(), [&](const auto& each) { return &each->GetType() == type; });
                component = isOverlay && found != present.end() ? found->get() : &object.Add(*type);
                _pending.push_back({component, value, _scope});
            });
        if (component != nullptr && !isEnabled)
            component->SetEnabled(false);
    }
}

void SceneReader::ReadFields()
{
    for (const Pending& pending : _pending)
    {
        _scope = pending.scope;
        pending.component->GetType().read(pending.fields, *pending.component);
    }
    _pending.clear();
    _scope = _scopes.front().get();
    for (const auto& [id, object] : _scope->objects)
        _scene.SetId(id, *object);
}

SceneObject& Template::Build(Scene& scene, Transform* parent, const std::function<void(SceneObject&)>& adjust) const
{
    JsonReading reading;
    reading.source = "templates/" + name + ": ";
    SceneReader reader(scene, reading);
    SceneObject& object = reader.ReadObject(_object.Root(reading), parent == nullptr ? nullptr : &parent->GetObject());
    reader.ReadFields();
    if (adjust)
        adjust(object);
    for (const std::string& problem : reading.problems)
        Log::Error(problem);
    return object;
}

SceneObject& Template::Instantiate(
    Scene& scene, Transform* parent, const std::function<void(SceneObject&)>& adjust) const
{
    scene.BeginBuilding();
    SceneObject& object = Build(scene, parent,
        [&](SceneObject& built)
        {
            built.name = name + "(Clone)";
            if (adjust)
                adjust(built);
        });
    scene.EndBuilding(object);
    return object;
}

SceneObject& Template::GetPrototype() const
{
    if (_prototype == nullptr)
    {
        _prototype = std::make_unique<Scene>(nullptr, name);
        Build(*_prototype, nullptr, [&](SceneObject& object) { object.name = name; });
    }
    return *_prototype->GetRoots().front();
}
