#pragma once

#include "engine/scene/Template.h"
#include "game/ui/framework/WindowConfig.h"

// Gives every window a canvas of its own, made from the scene's canvas template.
class WindowCanvasBuilder : public Object
{
public:
    WindowCanvasBuilder(std::shared_ptr<Template> canvasTemplate, Named<Camera, "UiCamera"> camera)
        : _canvasTemplate(std::move(canvasTemplate))
        , _camera(camera)
    {
    }
    Canvas& Create(int sortingOrder, const WindowCanvasConfig& config) const;

private:
    void UpdateCanvasSettings(Canvas& canvas, const WindowCanvasConfig& config) const;

    std::shared_ptr<Template> _canvasTemplate;
    Camera* _camera;
};

// Keeps rectangles clear of the cut-out at one side of the screen, also when the device is turned.
class SetCanvasBounds : public Implements<ITickable>
{
public:
    explicit SetCanvasBounds(Container& container);
    void Add(RectTransform& panel);
    void Tick() override;

private:
    void Fit(RectTransform& panel) const;

    std::vector<Ref<RectTransform>> _panels;
    int _deviceOrientation = 0;
};
