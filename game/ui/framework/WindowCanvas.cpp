/*
 * Makes the canvas a window sits on and keeps panels within the safe area. WindowCanvasBuilder
 * instantiates the template and applies the window's order, scaling, camera and mode.
 * SetCanvasBounds fits a panel when it is added, and Tick refits the living ones once the
 * orientation has changed.
 */
#include "game/ui/framework/WindowCanvas.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneManager.h"

#include <stdexcept>

Canvas& WindowCanvasBuilder::Create(int sortingOrder, const WindowCanvasConfig& config) const
{
    if (_canvasTemplate == nullptr)
        throw std::runtime_error("windows have no canvas: its template is missing");
    Canvas& canvas = *_canvasTemplate->Instantiate(*SceneManager::Current().GetActive()).Find<Canvas>();
    canvas.SetSortingOrder(sortingOrder);
    UpdateCanvasSettings(canvas, config);
    return canvas;
}

void WindowCanvasBuilder::UpdateCanvasSettings(Canvas& canvas, const WindowCanvasConfig& config) const
{
    canvas.SetScaler(config.ReferenceResolution, config.Match, config.ScreenMatchMode, float(config.PixelsPerUnit));
    if (config.RenderMode != CanvasMode::Overlay)
        canvas.SetCamera(_camera);
    canvas.SetMode(config.RenderMode);
    if (config.AlignmentType != CanvasAlignmentType::Custom)
        canvas.GetObject().SetActive(true);
}

SetCanvasBounds::SetCanvasBounds(Container& container)
{
    // A safe area as wide as the screen leaves nothing to follow, so no ticks are requested.
    if (Canvas::GetSafeArea().width == float(Screen::GetWidth()))
        return;
    container.ticks.Add(this);
    _deviceOrientation = int(Screen::GetOrientation());
}

void SetCanvasBounds::Add(RectTransform& panel)
{
    if (std::find(_panels.begin(), _panels.end(), Ref(panel)) != _panels.end())
        return;
    _panels.push_back(panel);
    Fit(panel);
}

void SetCanvasBounds::Tick()
{
    if (_deviceOrientation == int(Screen::GetOrientation()))
        return;
    _deviceOrientation = int(Screen::GetOrientation());
    for (const Ref<RectTransform>& panel : _panels)
        if (panel)
            Fit(*panel);
}

// Trims one side only and keeps the full height. On a screen 2000 wide with a safe area from 100
// to 1900, LandscapeLeft anchors the panel from 0.05 to 1, any other orientation from 0 to 0.95.
void SetCanvasBounds::Fit(RectTransform& panel) const
{
    const Rect area = Canvas::GetSafeArea();
    const float width = float(Screen::GetWidth());
    if (_deviceOrientation == int(Screen::Orientation::LandscapeLeft))
        panel.SetAnchors({area.x / width, 0}, {1, 1});
    else
        panel.SetAnchors({0, 0}, {(area.x + area.width) / width, 1});
}
