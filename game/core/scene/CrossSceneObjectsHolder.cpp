/*
 * Registers objects by kind and name and hands them out while they live. The installer adds its
 * entities first, other entities and groups add themselves on injection, and each is removed when
 * destroyed. Besides that, a content check collects the names that data refers to and compares
 * them with the names found in scenes.
 */
#include "game/core/scene/CrossSceneObjectsHolder.h"

#include "engine/scene/ContentCheck.h"
#include "engine/scene/RegisterComponent.h"

#include <set>

REGISTER_COMPONENT(CrossSceneEntity)
REGISTER_COMPONENT(EntitiesGroup)
REGISTER_COMPONENT(CrossSceneObjectsInstaller)

namespace
{
    std::set<std::string> registeredNames;
    std::vector<std::pair<std::string, JsonDocument>> usedNames;

    void Look(const Scene& scene)
    {
        for (const ICrossSceneObject* object : scene.FindAll<ICrossSceneObject>(true))
            registeredNames.insert(object->Name());
    }
    // Runs on the collected names, since a reference may be read before the scene that holds its
    // object. Both collections are left empty for the next check.
    void Conclude(JsonReading& reading)
    {
        const std::vector<std::string> known(registeredNames.begin(), registeredNames.end());
        for (const auto& [name, place] : std::exchange(usedNames, {}))
            if (!name.empty() && registeredNames.count(name) == 0)
                place.Root(reading).Report(
                    "finds no cross-scene object \"" + name + "\" in any scene" + Records::Suggest(name, known));
        registeredNames.clear();
    }
    const bool isChecked = ContentCheck::AddOverview(&Look, &Conclude);
}

void NoteCrossSceneName(const JsonIn& in, const std::string& name)
{
    // The copy keeps the place in the data, so that the report can point to it later.
    if (ContentCheck::IsRunning())
        usedNames.emplace_back(name, in.Copy());
}

// The kind is part of the key, so a group and a scene object may share a name. It also tells which
// type the untyped pointer is cast back to, so both must come from the same T.
void CrossSceneObjectsHolder::AddNamed(const TypeId& kind, ICrossSceneObject& registered, void* object)
{
    const std::string name = registered.Name();
    if (name.empty())
        return Log::Error("Couldnot add object with empty name");
    Entry& entry = sceneObjects[{&kind, name}];
    // A new entry has no life yet, and one whose object died counts as free; both are filled
    // below.
    if (entry.life)
    {
        Log::Error("Couldnot add duplicate cross scene object with name: " + name);
        return Log::Error("First occurence of " + name);
    }
    entry = {&registered, ObjectOf(&registered), object};
}

// Searches by address, not by name: the name may have changed since, and another object may hold
// it.
bool CrossSceneObjectsHolder::RemoveNamed(const TypeId& kind, const ICrossSceneObject& registered)
{
    return std::erase_if(sceneObjects,
               [&](const auto& each) { return each.first.first == &kind && each.second.registered == &registered; })
        > 0;
}

void* CrossSceneObjectsHolder::Find(const TypeId& kind, const std::string& name) const
{
    const auto found = sceneObjects.find({&kind, name});
    return found == sceneObjects.end() || !found->second.life ? nullptr : found->second.object;
}

// The installer may have added this entity already; adding again would log a duplicate.
void CrossSceneEntity::Inject()
{
    if (!_crossSceneObjectsHolder->Contains<SceneObject>(Name()))
        _crossSceneObjectsHolder->Add<SceneObject>(this);
}

void CrossSceneEntity::OnDestroy() { _crossSceneObjectsHolder->Remove<SceneObject>(*this); }

// Unlike entities, a group adds itself unchecked, so a taken name is logged as an error.
void EntitiesGroup::Inject() { _crossSceneObjectsHolder->Add<EntitiesGroup>(this); }

void EntitiesGroup::OnDestroy() { _crossSceneObjectsHolder->Remove<EntitiesGroup>(*this); }

void CrossSceneObjectsInstaller::Install(Container& container)
{
    auto* crossSceneObjectsHolder = container.Find<CrossSceneObjectsHolder>();
    if (crossSceneObjectsHolder == nullptr)
        return Log::Error("crossSceneObjectsHolder is null");
    for (std::size_t i = 0; i < crossSceneEntities.size(); ++i)
        if (CrossSceneEntity* entity = crossSceneEntities[i].Get(); entity == nullptr)
            Log::Error("crossSceneEntity is null at " + std::to_string(i));
        else if (!crossSceneObjectsHolder->Contains<SceneObject>(entity->Name()))
            crossSceneObjectsHolder->Add<SceneObject>(entity);
}
