#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/ObjectLayers.h"

class Texture;

// Draws what it sees, on the screen or into a texture. It looks along its object's forward.
class Camera : public Component
{
public:
    enum class Clear
    {
        Sky,
        Color,
        Depth, // draws over what the cameras before it drew
        Nothing
    };
    BOOST_DESCRIBE_NESTED_ENUM(Clear, Sky, Color, Depth, Nothing)

    // The running camera whose object is tagged "MainCamera", else the first running one on the screen. May be null.
    static Camera* Main();
    static const std::vector<Camera*>& All(); // running ones, in the order of drawing

    float fieldOfView = 60; // degrees, from the lower to the upper edge
    float nearDistance = 0.05f, farDistance = 300;
    bool isOrthographic = false;
    float orthographicSize = 5; // half the height, in metres
    int depth = 0; // lower ones draw first
    Clear clear = Clear::Sky;
    Color background{0.1f, 0.1f, 0.12f, 1};
    LayerMask layers; // what it draws
    std::map<std::string, float> cullDistances; // per layer name, instead of the far distance
    std::vector<float> viewport{0, 0, 1, 1}; // left, bottom, width, height as parts of its picture
    std::shared_ptr<Texture> target; // null: the screen

    void SetCullDistance(int layer, float distance) { _cullDistances[layer] = distance; } // 0: as far as it sees
    float GetCullDistance(int layer) const
    {
        return _cullDistances[layer] > 0 ? _cullDistances[layer] : std::numeric_limits<float>::max();
    }

    // Pixels from the lower left, and the distance ahead (negative behind the camera).
    Vector3 WorldToScreen(const Vector3& point) const;
    Vector3 ScreenToWorld(const Vector3& point) const;
    Vector3 WorldToViewport(const Vector3& point) const; // 0..1 from the lower left
    Vector3 ViewportToWorld(const Vector3& point) const;
    Ray ViewportToRay(Vector2 point) const; // from the near distance on
    Ray ScreenToRay(Vector2 point) const;

    Vector2 GetPixelSize() const; // of its part of the picture
    float GetAspect() const;
    Matrix4 GetView() const; // from the world to the camera's space: x right, y up, z ahead
    Matrix4 GetProjection() const; // as OpenGL wants it

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Vector2 GetPictureSize() const;
    float _cullDistances[32] = {};

    BOOST_DESCRIBE_CLASS(Camera, (),
        (fieldOfView, nearDistance, farDistance, isOrthographic, orthographicSize, depth, clear, background, layers,
            cullDistances, viewport, target),
        (), ())
};
