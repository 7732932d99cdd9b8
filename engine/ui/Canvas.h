#pragma once

#include "engine/render/DrawList.h"
#include "engine/ui/RectTransform.h"

class Graphic;

enum class CanvasMode
{
    Overlay = 0,
    Camera = 1,
    World = 2
};
BOOST_DESCRIBE_ENUM(CanvasMode, Overlay, Camera, World)
enum class ScreenMatchMode
{
    MatchWidthOrHeight = 0,
    Expand = 1,
    Shrink = 2
};
BOOST_DESCRIBE_ENUM(ScreenMatchMode, MatchWidthOrHeight, Expand, Shrink)

// The root of a tree of elements, and their picture. It is laid out and drawn anew only when something has changed.
class Canvas : public Component
{
public:
    static constexpr int callOrder = 1000;
    Canvas();
    ~Canvas() override;

    int GetSortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order); // higher ones lie above
    CanvasMode GetMode() const { return _mode; }
    void SetMode(CanvasMode mode);
    void SetCamera(Ref<Camera> camera);
    void SetScaler(Vector2 referenceResolution, float match, ScreenMatchMode matchMode, float pixelsPerUnit);
    float GetScaleFactor() const { return _scaleFactor; } // pixels of one unit
    Vector2 GetSize() const { return _size; } // in units

    void MarkLayoutChanged() { _isLaidOut = _isDrawn = false; }
    void MarkPictureChanged() { _isDrawn = false; }
    void LayOutNow();

    // The topmost element at a point of the screen that catches hits; null when there is none.
    RectTransform* Hit(Vector2 screen);
    static const std::vector<Canvas*>& All(); // running ones, the topmost last
    static void UpdateAll(); // the last step before drawing

    // The part of the screen that has no cut-outs, in pixels; empty: all of it.
    static Rect GetSafeArea();
    static void SetSafeArea(std::optional<Rect> area);

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class RectTransform;
    void UpdateScale();
    void LayOut(SceneObject& object, Vector2 parentSize, Vector2 parentPivot);
    void Draw();
    bool HaveTransformsChanged();

    int _sortingOrder = 0;
    CanvasMode _mode = CanvasMode::Overlay;
    ScreenMatchMode _matchMode = ScreenMatchMode::MatchWidthOrHeight;
    Vector2 _referenceResolution{1920, 1080};
    float _match = 1, _pixelsPerUnit = 100;
    Ref<Camera> _camera;

    float _scaleFactor = 1;
    Vector2 _size, _screen;
    bool _isLaidOut = false, _isDrawn = false;
    std::vector<std::pair<Ref<SceneObject>, unsigned>> _seen; // what was drawn, and how it stood then
    std::unique_ptr<DrawLayer> _layer;

    BOOST_DESCRIBE_CLASS(
        Canvas, (), (), (), (_sortingOrder, _mode, _matchMode, _referenceResolution, _match, _pixelsPerUnit))
};

// Fades and blocks everything below it.
class CanvasGroup : public Component
{
public:
    float GetAlpha() const { return _alpha; }
    void SetAlpha(float alpha);
    bool IsInteractable() const { return _isInteractable; } // its controls react
    void SetInteractable(bool isInteractable);
    bool BlocksRaycasts() const { return _blocksRaycasts; } // it catches hits at all
    void SetBlocksRaycasts(bool blocks) { _blocksRaycasts = blocks; }

private:
    float _alpha = 1;
    bool _isInteractable = true, _blocksRaycasts = true;
    BOOST_DESCRIBE_CLASS(CanvasGroup, (), (), (), (_alpha, _isInteractable, _blocksRaycasts))
};

// Clips what is below it to its own rectangle.
class RectMask : public Component
{
};
