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

    const JsonDocument& GetDocument() const { return _object; }

private:
    JsonDocument _object;
};
