/*
 * Sets up a scene with a fixed picture size for the render tests, so that the place of a thing in
 * the picture can be worked out beforehand. A test adds boxes, calls Look to draw and keep a
 * picture, reads colours with At and compares them with ExpectColor. At reads the last picture, so
 * Look has to come first, and again after each change to the scene.
 */
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

// A small scene to take pictures of: a camera at the origin that looks along +z, under plain white light.
struct Gallery
{
    // At 160 by 90 pixels the camera's axis meets the picture at (80, 45). The sun exists but is
    // dark; tests that need it raise its intensity.
    Gallery()
    {
        Screen::SetSize(160, 90);
        camera.clear = Camera::Clear::Color;
        camera.background = {0, 0, 0, 1};
        Atmosphere& air = scene.Add("air").Add<Atmosphere>();
        air.lightFromAbove = air.lightFromBelow = {1, 1, 1, 1};
        Light& sun = scene.Add("sun").Add<Light>();
        sun.kind = Light::Kind::Sun;
        sun.intensity = 0;
        scene.Open();
    }
    // The screen size is static, so a size other than the small one is set for what runs next.
    ~Gallery() { Screen::SetSize(1280, 720); }

    // A box of one colour, or of the given material.
    MeshRenderer& AddBox(const Vector3& position, const Color& color, const char* material = nullptr)
    {
        SceneObject& object = scene.Add("box");
        object.SetPosition(position);
        MeshRenderer& renderer = object.Add<MeshRenderer>();
        renderer.SetMesh(Assets::Load<Mesh>("Box"));
        renderer.color = color;
        if (material != nullptr)
            renderer.SetSharedMaterial(Assets::Load<Material>(material));
        return renderer;
    }

    void Look() { picture = Graphics::Get()->TakePicture(); }
    Color At(int x, int y) const // from the lower left
    {
        // Rows are stored from the top: y = 0 reads row 89 of 90. A pixel takes four bytes.
        const std::uint8_t* pixel = &picture->pixels[std::size_t((picture->height - 1 - y) * picture->width + x) * 4];
        return {float(pixel[0]) / 255, float(pixel[1]) / 255, float(pixel[2]) / 255, float(pixel[3]) / 255};
    }

    FrameLoop loop;
    Scene scene{nullptr};
    // Made from scene, so it has to be declared after it.
    Camera& camera = scene.Add("camera").Add<Camera>();
    std::shared_ptr<Texture> picture;
};

// The tolerance is about 10 of 255 steps; alpha isn't compared.
inline void ExpectColor(const Color& is, const Color& wanted, float tolerance = 0.04f)
{
    EXPECT_TRUE(std::abs(is.r - wanted.r) < tolerance && std::abs(is.g - wanted.g) < tolerance
        && std::abs(is.b - wanted.b) < tolerance)
        << is.r << " " << is.g << " " << is.b << ", wanted " << wanted.r << " " << wanted.g << " " << wanted.b;
}
