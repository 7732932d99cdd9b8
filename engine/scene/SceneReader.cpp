#include "engine/scene/SceneReader.h"

#include "engine/scene/ContentCheck.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/Room.h"
#include "engine/scene/Template.h"

REGISTER_ASSET(Template, "templates")

namespace
{
    struct Repetition
    {
        int count = 1;
        Vector3 step;
        int rows = 1;
        Vector3 rowStep;
    };
    BOOST_DESCRIBE_STRUCT(Repetition, (), (count, step, rows, rowStep))
    constexpr int mostRepetitions = 10'000; // more is a slip of the keyboard

    // Those that the game asks for: whoever comes into an area, and of anything else.
    struct TagList
    {
        std::vector<std::string> areas, names;
    };
    BOOST_DESCRIBE_STRUCT(TagList, (), (areas, names))
    REGISTER_RECORD("tags.json", TagList)

    void CheckTag(const JsonIn& in, const std::string& tag, bool isOfArea)
    {
        static const TagList known = []
        {
            TagList read;
            Assets::ReadRecord("tags.json", read);
            return read;
        }();
        const auto has = [&](const std::vector<std::string>& list)
        { return std::find(list.begin(), list.end(), tag) != list.end(); };
        if (isOfArea && !has(known.areas))
            in.Report("is no area's tag: nobody listens for \"" + tag + "\"" + Records::Suggest(tag, known.areas));
        else if (!has(known.areas) && !has(known.names))
            in.Report("knows no tag \"" + tag + "\"" + Records::Suggest(tag, known.names));
    }

    // The place with the object's id or name, by which people find it.
    JsonIn Labelled(JsonIn in)
    {
        std::string label;
        for (const char* name : {"id", "name", "template", "include"})
            if (const auto member = in.Member(name); label.empty() && member)
                member->Get(label);
        if (!label.empty())
            in.path += "(" + label + ")";
        return in;
    }

    std::string ReadText(const JsonIn& in, const char* name)
    {
        std::string text;
        if (const auto member = in.Member(name))
            Records::Read(*member, text);
        return text;
    }
}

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
        in.Report("finds no object \"" + id + "\"" + Records::Suggest(id, finder->ListIds()));
    return found;
}

bool SceneReader::IsWholeScene(const JsonIn& in)
{
    const auto* finder = static_cast<const IObjectFinder*>(in.reading->context);
    return finder != nullptr && finder->isWholeScene;
}

SceneObject* SceneReader::FindObject(const std::string& id) const
{
    for (const Scope* scope = _scope; scope != nullptr; scope = scope->outer)
        if (const auto found = scope->objects.find(id); found != scope->objects.end())
            return found->second;
    return _scene.FindById(id);
}

std::vector<std::string> SceneReader::ListIds() const
{
    std::vector<std::string> ids;
    for (const Scope* scope = _scope; scope != nullptr; scope = scope->outer)
        for (const auto& [id, object] : scope->objects)
            ids.push_back(id);
    std::sort(ids.begin(), ids.end());
    return ids;
}

void SceneReader::ReadObjects(const JsonIn& in, SceneObject* parent)
{
    if (!in.IsList())
        return in.Report("wants a list of objects");
    for (std::size_t i = 0; i < in.Count(); ++i)
    {
        const JsonIn entry = Labelled(in.At(i));
        const auto repeat = entry.Member("repeat");
        Repetition repetition;
        if (!repeat || !Records::Read(*repeat, repetition))
        {
            ReadOne(entry, parent, 0);
            continue;
        }
        const auto [count, step, rows, rowStep] = repetition;
        if (count < 1 || rows < 1 || count > mostRepetitions / rows)
        {
            repeat->Report("wants a count and rows from 1 on, " + std::to_string(mostRepetitions) + " objects at most");
            continue;
        }
        for (int number = 0; number < count * rows; ++number)
        {
            SceneObject& object = ReadOne(entry, parent, number + 1);
            object.SetLocalPosition(
                object.GetLocalPosition() + step * float(number % count) + rowStep * float(number / count));
        }
    }
}

SceneObject& SceneReader::ReadOne(const JsonIn& in, SceneObject* parent, int number)
{
    SceneObject& object = parent == nullptr ? _scene.Add("object") : parent->AddChild("object");
    std::string id = ReadText(in, "id");
    if (number > 0 && !id.empty())
        id += std::to_string(number);
    if (!id.empty() && !_scope->objects.emplace(id, &object).second)
        in.Member("id")->Report("is there twice");
    const Scope* parts = nullptr;
    const std::string address = ReadText(in, "template");
    if (!address.empty() && in.path.empty()) // the top of a template that builds on another: their ids are one
    {
        FillFromTemplate(object, *in.Member("template"), address);
        parts = _scope;
    }
    else if (!address.empty())
    {
        Scope* outer = _scope;
        Scope* inner = _scopes.emplace_back(std::make_unique<Scope>()).get();
        inner->outer = outer;
        _scope = inner;
        FillFromTemplate(object, *in.Member("template"), address);
        _scope = outer;
        if (!id.empty())
            for (const auto& [innerId, each] : inner->objects)
                outer->objects.emplace(id + "/" + innerId, each);
        parts = inner;
    }
    else if (const std::string included = ReadText(in, "include"); !included.empty())
    {
        FillFromTemplate(object, *in.Member("include"), included);
        _included.push_back(included);
        parts = _scope;
    }
    Fill(object, in, parts);
    return object;
}

void SceneReader::FillFromTemplate(SceneObject& object, const JsonIn& in, const std::string& address)
{
    if (std::find(_underway.begin(), _underway.end(), address) != _underway.end())
        return in.Report("puts \"" + address + "\" into itself");
    const auto source = Assets::Load<Template>(address);
    if (source == nullptr)
        return in.Report("finds no template \"" + address + "\"" + Records::Suggest(address, Assets::List<Template>()));
    _underway.push_back(address);
    const JsonIn root = _documents.emplace_back(source->GetDocument()).Root(_reading);
    const std::string base = ReadText(root, "template");
    if (!base.empty())
        FillFromTemplate(object, *root.Member("template"), base);
    object.name = address;
    if (std::string id; root.Member("id") && Records::Read(*root.Member("id"), id)) // its parts may refer to it
        _scope->objects.emplace(id, &object);
    Fill(object, root, base.empty() ? nullptr : _scope);
    _underway.pop_back();
}

void SceneReader::Fill(SceneObject& object, const JsonIn& in, const Scope* parts)
{
    const auto read = [&]<class T>(const char* name, T value, auto&& use)
    {
        if (const auto member = in.Member(name); member && Records::Read(*member, value))
            use(value);
    };
    read("name", std::string(), [&](const std::string& name) { object.name = name; });
    read("tag", std::string(),
        [&](const std::string& tag)
        {
            object.tag = tag;
            if (_reading.isStrict)
                CheckTag(*in.Member("tag"), tag, ReadText(in, "layer") == "Zone");
        });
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
        ReadComponents(object, *components, parts != nullptr);
    if (const auto members = in.Member("parts"))
        FillParts(*members, parts);
    if (const auto member = in.Member("room"))
        if (Room room; Records::Read(*member, room))
            ReadObjects(
                _documents.emplace_back(JsonDocument::Parse(room.WriteObjects(), _reading)).Root(_reading), &object);
    if (const auto children = in.Member("children"))
        ReadObjects(*children, &object);
    Records::ReportUnknown(in,
        {"id", "template", "include", "repeat", "name", "tag", "position", "rotation", "scale", "active", "layer",
            "components", "parts", "room", "children"});
}

void SceneReader::FillParts(const JsonIn& in, const Scope* parts)
{
    if (parts == nullptr)
        return in.Report("belongs beside a \"template\" or \"include\"");
    in.EachMember(
        [&](const std::string& id, const JsonIn& overlay)
        {
            const auto found = parts->objects.find(id);
            if (found == parts->objects.end())
            {
                std::vector<std::string> known;
                for (const auto& [each, object] : parts->objects)
                    known.push_back(each);
                return overlay.Report("is no part of the template" + Records::Suggest(id, known));
            }
            for (const char* name : {"id", "template", "include", "repeat", "parts"})
                if (const auto member = overlay.Member(name))
                    member->Report("has no meaning for a part");
            SceneObject& part = *found->second; // an id that is added here may move the others
            Fill(part, overlay, parts);
        });
}

void SceneReader::ReadComponents(SceneObject& object, const JsonIn& in, bool isOverlay)
{
    if (!in.IsList())
        return in.Report("wants a list of components");
    std::unordered_map<const ComponentType*, std::size_t> seen;
    const auto findOrAdd = [&](const ComponentType& type) -> Component&
    {
        std::size_t number = isOverlay ? seen[&type]++ : SIZE_MAX; // which one of its class the entry belongs to
        for (const auto& each : object.GetComponents())
            if (&each->GetType() == &type && number-- == 0)
                return *each;
        return object.Add(type);
    };
    for (std::size_t i = 0; i < in.Count(); ++i)
    {
        const JsonIn entry = in.At(i);
        if (!entry.IsObject())
        {
            entry.Report("wants {\"the component's class\": {…}}");
            continue;
        }
        std::vector<Component*> components;
        entry.EachMember(
            [&](const std::string& key, const JsonIn& value)
            {
                if (key == "enabled")
                    return;
                const ComponentType* type = ComponentType::Find(key);
                if (type == nullptr)
                {
                    std::vector<std::string> known;
                    for (const ComponentType* each : ComponentType::All())
                        known.emplace_back(each->name);
                    return value.Report("is no known component" + Records::Suggest(key, known));
                }
                if (!value.IsObject())
                    return value.Report("wants an object of fields");
                components.push_back(&findOrAdd(*type));
                _pending.push_back({components.back(), value, _scope});
            });
        bool isEnabled = true;
        if (const auto member = entry.Member("enabled"); member && Records::Read(*member, isEnabled))
            for (Component* component : components)
                component->SetEnabled(isEnabled);
    }
}

void SceneReader::ReadFields()
{
    for (const Pending& pending : _pending)
    {
        _scope = pending.scope;
        pending.component->GetType().read(pending.fields, *pending.component);
    }
    if (_reading.isStrict)
        CheckFields();
    _pending.clear();
    _scope = _scopes.front().get();
    for (const auto& [id, object] : _scope->objects)
        _scene.SetId(id, *object);
}

void SceneReader::CheckFields() const
{
    // What is authored of one component in several files: the last one can mend it, so it is told of the mistakes.
    std::unordered_map<const Component*, std::vector<const JsonIn*>> places;
    for (const Pending& pending : _pending)
        places[pending.component].push_back(&pending.fields);
    for (const Pending& pending : _pending)
    {
        const std::vector<const JsonIn*>& all = places[pending.component];
        if (all.back() != &pending.fields)
            continue;
        pending.component->CheckAuthored(pending.fields);
        if (const auto listUnset = pending.component->GetType().listUnset)
            for (const char* name : listUnset(*pending.component))
                if (std::none_of(
                        all.begin(), all.end(), [&](const JsonIn* in) { return in->Member(name).has_value(); }))
                    pending.fields.Report("lacks \"" + std::string(name) + "\"; null says that there is none");
    }
}

SceneObject& Template::Build(Scene& scene, Transform* parent, const std::function<void(SceneObject&)>& adjust) const
{
    JsonReading reading;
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
