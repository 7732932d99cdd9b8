/*
 * Gathers the objects that all holders in the scene name and marks their renderers as static.
 */
#include "game/core/scene/StaticObjectsBaker.h"

#include "engine/render/MeshRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(StaticObjectsHolder)
REGISTER_COMPONENT(StaticObjectsBaker)

Task<> StaticObjectsBaker::Batch()
{
    // Holders are looked up only after the wait, so those that appear during this frame are
    // included.
    co_await EndOfFrame();
    BakeStaticObjects();
}

void StaticObjectsBaker::BakeStaticObjects()
{
    for (StaticObjectsHolder* holder : GetScene().FindAll<StaticObjectsHolder>())
    {
        _holders.emplace_back(*holder);
        // Moves the holder's object under the baker; the objects it names aren't reparented here.
        holder->GetObject().SetParent(&GetObject(), true);
        _staticObjects.insert(_staticObjects.end(), holder->staticObjects.begin(), holder->staticObjects.end());
    }
    // Objects that are gone or have no mesh renderer are passed over.
    for (const Ref<SceneObject>& object : _staticObjects)
        if (object)
            if (auto* renderer = object->Find<MeshRenderer>())
                renderer->isStatic = true;
    _isBaked = true;
}
