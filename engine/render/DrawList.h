#pragma once

#include "engine/base/Math.h"
#include "engine/base/Object.h"

#include <cstdint>
#include <memory>
#include <vector>

class Camera;
class Material;
class Texture;

struct FlatVertex
{
    Vector2 position; // pixels, the origin at the lower left
    Vector2 uv; // 0, 0: upper left of the texture
    Color color;
};

// Flat triangles in the order of drawing: what the user interface hands to the renderer once per frame.
struct DrawList
{
    struct Command
    {
        std::shared_ptr<const Texture> texture; // null: plain colour
        std::shared_ptr<const Material> material; // null: as it is; its effects: see Material.h
        float clip[4] = {0, 0, 1e6f, 1e6f}; // left, bottom, right, top
        std::uint32_t firstIndex = 0, indexCount = 0;
    };
    std::vector<FlatVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Command> commands;
};

// A draw list on the screen: it is drawn in every frame while it exists and is visible.
class DrawLayer
{
public:
    enum class Space
    {
        Overlay, // above all cameras
        Camera, // above what its camera draws, and hidden by what is nearer than `distance`
        World // a flat thing among the others; seen by cameras that draw its scene layer
    };

    DrawLayer();
    ~DrawLayer();
    DrawLayer(const DrawLayer&) = delete;
    DrawLayer& operator=(const DrawLayer&) = delete;
    static const std::vector<DrawLayer*>& All(); // in the order of drawing

    DrawList list;
    bool isVisible = true;
    Space space = Space::Overlay;
    int order = 0, place = 0; // lower ones first, among equal orders by place, then as they were made
    Ref<Camera> camera; // Camera: null means the main camera
    float distance = 0; // Camera: metres; 0: nothing hides it
    bool showsThroughWalls = false; // World
    Matrix4 toWorld; // World: from the list's pixels
    int sceneLayer = 0; // World
};
