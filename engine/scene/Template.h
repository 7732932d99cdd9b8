#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Scene.h"

// A stored object tree: content/templates/<name>.json. Written like an object of a scene file (see SceneReader.h).
class Template : public Asset
{
public:
    void Read(const JsonIn& in) { _object = in.Copy(); }

    // Named "Crate(Clone)", injected before it wakes. Null parent: a root of the scene.
    // `adjust` may set what must be there before anything is injected.
    SceneObject& Instantiate(
        Scene& scene, Transform* parent = nullptr, const std::function<void(SceneObject&)>& adjust = {}) const;

    // Its components as they are stored, without an instance: they never wake and belong to no scene.
    SceneObject& GetPrototype() const;
    template <class T>
    T* Find() const
    {
        return GetPrototype().Find<T>();
    }

    const JsonDocument& GetDocument() const { return _object; }

private:
    SceneObject& Build(Scene& scene, Transform* parent, const std::function<void(SceneObject&)>& adjust) const;

    JsonDocument _object;
    mutable std::unique_ptr<Scene> _prototype;
};
