#pragma once

#include "engine/render/DrawList.h"
#include "engine/ui/RectTransform.h"

class Painter;

enum class CanvasMode
{
    Overlay = 0,
    Camera = 1,
    World = 2 // a flat thing in the scene: one unit is one metre, less its scale
};
BOOST_DESCRIBE_ENUM(CanvasMode, Overlay, Camera, World)
enum class ScreenMatchMode
{
    MatchWidthOrHeight = 0,
    Expand = 1,
    Shrink = 2
};
BOOST_DESCRIBE_ENUM(ScreenMatchMode, MatchWidthOrHeight, Expand, Shrink)

// The root of a tree of elements, and their picture: laid out and painted anew only when something has changed. One
// inside another is an element of it with a picture of its own, above the outer one's or in an order of its own.
class Canvas : public ElementPart
{
public:
    Canvas();
    ~Canvas() override;

    int GetSortingOrder() const { return _overridesSorting || IsRoot() ? _sortingOrder : GetRoot().GetSortingOrder(); }
    void SetSortingOrder(int order) { _sortingOrder = order; } // higher ones lie above
    void SetOverridesSorting(bool overrides) { _overridesSorting = overrides; } // of one inside another
    CanvasMode GetMode() const { return GetRoot()._mode; }
    void SetMode(CanvasMode mode);
    Camera* GetCamera() const; // the main one when none was set; may be null
    void SetCamera(Ref<Camera> camera);
    void SetScaler(Vector2 referenceResolution, float match, ScreenMatchMode matchMode, float pixelsPerUnit);
    float GetScaleFactor() const { return GetRoot()._scaleFactor; } // pixels of one unit
    float GetPixelsPerUnit() const { return GetRoot()._pixelsPerUnit; } // of sprites that say 100
    Canvas& GetRoot() const;
    bool IsRoot() const { return &GetRoot() == this; }

    void MarkLayoutChanged();
    void MarkPictureChanged();
    void LayOutNow();

    RectTransform* Hit(Vector2 screen); // the topmost that catches hits at a point of the screen, if any
    static const std::vector<Canvas*>& All(); // running ones, the topmost last
    static void UpdateAll(); // before drawing

    // The part of the screen that has no cut-outs, in pixels; empty: all of it.
    static Rect GetSafeArea();
    static void SetSafeArea(std::optional<Rect> area);

    void OnEnable() override;
    void OnDisable() override;
    void OnParentChanged() override { _root = nullptr; }

private:
    void UpdateScale();
    void LayOut(SceneObject& object, Vector2 parentSize, Vector2 parentPivot);
    void Paint();
    void PaintElement(const SceneObject& object, Painter painter);
    bool HaveTransformsChanged() const;
    static bool IsBelow(const Canvas* a, const Canvas* b);
    bool IsInReach(Vector2 screen) const;
    RectTransform* FindHit(const SceneObject& object, Vector2 screen) const;

    int _sortingOrder = 0;
    bool _overridesSorting = false;
    CanvasMode _mode = CanvasMode::Overlay;
    ScreenMatchMode _matchMode = ScreenMatchMode::MatchWidthOrHeight;
    Vector2 _referenceResolution{1920, 1080};
    float _match = 1; // 0: the width counts, 1: the height
    float _pixelsPerUnit = 100;
    Ref<Camera> _camera;
    float _distance = 0; // Camera: metres from it; 0: nothing hides it
    bool _showsThroughWalls = false; // World: nothing hides it

    mutable Ref<Canvas> _root;
    float _scaleFactor = 1;
    Vector2 _screen;
    unsigned _opened = 0; // counts all that were switched on: of equal orders the last one lies above
    bool _isLaidOut = false, _isPainted = false;
    std::vector<std::pair<Ref<const SceneObject>, unsigned>> _seen; // what was painted, and how it stood then
    std::unique_ptr<DrawLayer> _layer;

    BOOST_DESCRIBE_CLASS(Canvas, (), (), (),
        (_sortingOrder, _overridesSorting, _mode, _matchMode, _referenceResolution, _match, _pixelsPerUnit, _camera,
            _distance, _showsThroughWalls))
};

// Fades and blocks everything below it.
class CanvasGroup : public ElementPart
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
class RectMask : public ElementPart
{
};
