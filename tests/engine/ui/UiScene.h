#pragma once

#include "engine/frame/Frame.h"
#include "engine/render/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Controls.h"
#include "tests/Story.h"

// An open scene with an empty canvas on a screen of 1280 x 720, where a unit is two thirds of a pixel.
struct UiScene
{
    FrameLoop loop;
    Scene scene{nullptr};
    SceneObject& canvas = scene.Add("canvas");

    UiScene()
    {
        Screen::SetSize(1280, 720);
        Input::Reset();
        canvas.Add<Canvas>();
        scene.Open();
    }
    ~UiScene()
    {
        scene.Close();
        Input::Reset();
    }

    SceneObject& Add(SceneObject& parent, const std::string& name, Vector2 position, Vector2 size)
    {
        SceneObject& object = parent.AddChild(name);
        auto& rect = object.Add<RectTransform>();
        rect.SetAnchoredPosition(position);
        rect.SetSizeDelta(size);
        return object;
    }
    SceneObject& AddTemplate(const std::string& name)
    {
        SceneObject& object = Assets::Load<Template>(name)->Instantiate(scene, &canvas);
        Step();
        return object;
    }
    void Step(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
            loop.Step(0.02);
    }

    static Vector2 Place(const SceneObject& object, Vector2 part = {0.5f, 0.5f}) // on the screen
    {
        Vector3 corners[4];
        RectTransform::Of(object)->GetWorldCorners(corners);
        return {Lerp(corners[0].x, corners[2].x, part.x), Lerp(corners[0].y, corners[2].y, part.y)};
    }
    void Press(Vector2 at)
    {
        Input::PointerDown(0, at);
        Step();
    }
    void Move(Vector2 to)
    {
        Input::PointerMove(0, to);
        Step();
    }
    void Release(Vector2 at)
    {
        Input::PointerUp(0, at);
        Step();
    }
    void Click(Vector2 at)
    {
        Press(at);
        Release(at);
    }
    void Click(const SceneObject& object) { Click(Place(object)); }
    void Type(const std::string& key)
    {
        Input::Key(key, true);
        Input::Key(key, false);
        Step(2);
    }
};
