#pragma once

#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Camera;
class Graphic;
class Material;
class Renderer;
class RectTransform;
class SceneObject;
struct Rect;
struct Shader;

// Questions about what stands in the scene.
namespace EntityExtensions
{
    bool IsPlayer(const SceneObject& object); // by its layer
    bool IsEnemy(const SceneObject& object);
    void SetAlpha(Graphic& graphic, float value);
}

namespace CameraExtensions
{
    bool IsInCamera(const Camera& camera, const Bounds& bounds); // touches what the camera sees
}

namespace RendererExtensions
{
    Rect MakeRectWider(); // the screen and ten pixels more, to the right and to the top
    bool IsVisible(const RectTransform& element); // any of it within that
}

// The look of what is frozen. Callers keep the earlier materials to undo it.
namespace RendererHelper
{
    void SetFreezeShader(Renderer& renderer);
    void SetFreezeTexture(Material& material, const Shader& shader);
}

namespace EngineHelper
{
    inline bool IsNull(const Object* object) { return object == nullptr || object->IsGone(); }
    template <class T>
    bool IsNull(const Ref<T>& object)
    {
        return !object;
    }
}
