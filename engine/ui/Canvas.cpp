/*
 * Lays out, paints and hit-tests trees of interface elements. Once a frame UpdateAll marks trees
 * whose fonts, screen size or transforms have changed, lays the marked ones out, then paints the
 * stale pictures and numbers them from back to front. The layout belongs to the root canvas of a
 * tree, while a canvas inside it keeps a picture, a layer and a record of painted objects of its
 * own. Hit brings the layout up to date itself, so it can be asked between frames.
 */
#include "engine/ui/Canvas.h"

#include "engine/frame/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Layout.h"

REGISTER_COMPONENT(Canvas)
REGISTER_COMPONENT(CanvasGroup)
REGISTER_COMPONENT(RectMask)

namespace
{
    std::vector<Canvas*> canvases;
    std::optional<Rect> safeArea;
    constexpr int mostLayoutPasses = 8; // sizes that depend on each other settle in a few
    constexpr float faintest = 0.002f; // less alpha isn't painted
    constexpr float narrowestScreen = 4.0f / 3; // windows are laid out down to this; on narrower ones they shrink
    constexpr float worldSharpness = 2; // letters in the scene are looked at closely

    // In the order of the hierarchy, parents first.
    bool StandsBefore(const SceneObject& first, const SceneObject& second)
    {
        const auto depth = [](const SceneObject* object)
        {
            int depth = 0;
            for (; object->GetParent() != nullptr; object = object->GetParent())
                ++depth;
            return depth;
        };
        const SceneObject *a = &first, *b = &second;
        // Positive when the first stands deeper. The deeper one climbs until both are level: with
        // depths 3 and 1 this is 2, and the first goes up two parents.
        const int below = depth(a) - depth(b);
        for (int i = below; i > 0; --i)
            a = a->GetParent();
        for (int i = below; i < 0; ++i)
            b = b->GetParent();
        // Meeting here means that one is the other or stands above it. The upper one comes first,
        // and an object doesn't stand before itself, as a sort needs.
        if (a == b)
            return below < 0;
        for (; a->GetParent() != b->GetParent(); b = b->GetParent())
            a = a->GetParent();
        return a->GetSiblingIndex() < b->GetSiblingIndex();
    }

    Vector2 ScreenSize() { return {float(Screen::GetWidth()), float(Screen::GetHeight())}; }
}

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

const std::vector<Canvas*>& Canvas::All()
{
    // SetSortingOrder doesn't tell this list, so the order is checked at every call and sorted
    // when something is out of place.
    if (!std::is_sorted(canvases.begin(), canvases.end(), &IsBelow))
        std::stable_sort(canvases.begin(), canvases.end(), &IsBelow);
    return canvases;
}

bool Canvas::IsBelow(const Canvas* a, const Canvas* b)
{
    if (a->GetSortingOrder() != b->GetSortingOrder())
        return a->GetSortingOrder() < b->GetSortingOrder();
    // Among equal orders whole trees are compared by when their roots were switched on: what
    // belongs to root 3 lies below what belongs to root 5.
    if (&a->GetRoot() != &b->GetRoot())
        return a->GetRoot()._opened < b->GetRoot()._opened;
    return a != b && StandsBefore(a->GetObject(), b->GetObject());
}

void Canvas::OnEnable()
{
    ElementPart::OnEnable();
    Pointers::Current(); // from now on somebody takes the fingers
    static unsigned loop = 0;
    // Remembers the loop that UpdateAll was last added to, so further canvases don't add it again,
    // while a new loop gets it anew.
    if (const unsigned now = FrameLoop::Current().number; std::exchange(loop, now) != now)
    {
        static Object listener;
        FrameLoop::Current().At(Phase::Canvases).Add(&listener, [] { UpdateAll(); });
    }
    canvases.push_back(this);
    static unsigned lastOpened = 0;
    _opened = ++lastOpened;
    // The new one may stand between others and their root, or between elements and their canvas,
    // so what they remember is dropped. This has to precede MarkLayoutChanged, which looks the
    // root up again.
    for (Canvas* each : canvases)
        each->_root = nullptr;
    for (const RectTransform* rect : GetObject().FindAllInChildren<RectTransform>(true))
        rect->_canvas = nullptr;
    MarkLayoutChanged();
    _layer = std::make_unique<DrawLayer>();
    _isPainted = false;
}

void Canvas::OnDisable()
{
    std::erase(canvases, this);
    _layer = nullptr;
    ElementPart::OnDisable();
}

Canvas& Canvas::GetRoot() const
{
    if (!_root)
    {
        const SceneObject* parent = GetObject().GetParent();
        // The search begins at the parent, so a canvas can't find itself. The nearest one above
        // passes the question on, and each on the way remembers the answer.
        Canvas* above = parent == nullptr ? nullptr : parent->FindInParents<Canvas>();
        _root = above == nullptr ? const_cast<Canvas*>(this) : &above->GetRoot();
    }
    return *_root;
}

void Canvas::SetMode(CanvasMode mode) { _mode = mode, MarkLayoutChanged(); }
void Canvas::SetCamera(Ref<Camera> camera) { _camera = std::move(camera), MarkLayoutChanged(); }
Camera* Canvas::GetCamera() const
{
    const Canvas& root = GetRoot();
    return root._camera ? root._camera.Get() : Camera::Main();
}

void Canvas::SetScaler(Vector2 referenceResolution, float match, ScreenMatchMode matchMode, float pixelsPerUnit)
{
    _referenceResolution = referenceResolution;
    _match = match;
    _matchMode = matchMode;
    _pixelsPerUnit = pixelsPerUnit;
    MarkLayoutChanged();
}

Rect Canvas::GetSafeArea() { return safeArea.value_or(Rect{0, 0, ScreenSize().x, ScreenSize().y}); }
void Canvas::SetSafeArea(std::optional<Rect> area) { safeArea = area; }

void Canvas::MarkLayoutChanged() { GetRoot()._isLaidOut = false; }

void Canvas::MarkPictureChanged()
{
    if (!std::exchange(_isPainted, false))
        return;
    // Inner pictures go stale as well, because Paint takes fading and clipping from what stands
    // above them.
    for (Canvas* each : canvases)
        if (each->GetObject().IsChildOf(GetObject()))
            each->_isPainted = false;
}

void Canvas::UpdateScale()
{
    RectTransform& rect = *RectTransform::Of(GetObject());
    _screen = ScreenSize();
    if (_mode == CanvasMode::World)
    {
        _scaleFactor = 1;
        return rect.Place({}, {});
    }
    const float wide = _screen.x / _referenceResolution.x;
    // A screen narrower than 4:3 counts as less high than it is: 1080 by 1920 gives min(1920, 810)
    // / 1080 = 0.75, where the full height would give 1.78 and leave too little width.
    const float high = std::min(_screen.y, _screen.x / narrowestScreen) / _referenceResolution.y;
    // For 3840 by 1080 and a reference of 1920 by 1080, wide is 2 and high is 1: Expand takes 1,
    // Shrink 2, and a match of 0.5 the geometric mean, about 1.41.
    _scaleFactor = _matchMode == ScreenMatchMode::Expand ? std::min(wide, high)
        : _matchMode == ScreenMatchMode::Shrink          ? std::max(wide, high)
                                                         : std::pow(wide, 1 - _match) * std::pow(high, _match);
    Transform& transform = GetTransform();
    // The parent's scale is divided out, so that one unit ends up as _scaleFactor pixels: below a
    // parent of scale 2 a factor of 1 becomes a local 0.5.
    const float above = transform.GetParent() == nullptr ? 1 : transform.GetParent()->GetScale().x;
    const float scale = _scaleFactor / (above == 0 ? 1 : above);
    transform.SetPose({_screen.x / 2, _screen.y / 2, 0}, {}); // whoever carries it may turn
    transform.SetLocalScale({scale, scale, scale});
    rect.SetAnchor(RectTransform::Anchor::Center);
    // Written here because the size follows from the screen and not from a parent: 1080 pixels at
    // 0.75 are 1440 units.
    rect._laidOut = rect._size = _screen / _scaleFactor;
    rect._placed = {transform.GetLocalPosition().x, transform.GetLocalPosition().y};
}

// Places elements on the way down, by the size and pivot of the nearest one above, and lets
// layouts arrange on the way back up, after their children have been placed. An object without a
// RectTransform hands its parent's values on.
void Canvas::LayOut(SceneObject& object, Vector2 parentSize, Vector2 parentPivot)
{
    if (!object.IsActiveSelf())
        return;
    RectTransform* rect = RectTransform::Of(object);
    if (rect != nullptr)
    {
        if (&object != &GetObject())
            rect->Place(parentSize, parentPivot);
        parentSize = rect->_laidOut;
        parentPivot = rect->_pivot;
    }
    for (std::size_t i = 0; i < object.GetChildCount(); ++i)
        LayOut(object.GetChild(i), parentSize, parentPivot);
    if (rect != nullptr)
        for (Layout* layout : rect->GetParts().layouts)
            layout->Arrange(rect->_laidOut);
}

void Canvas::LayOutNow()
{
    Canvas& root = GetRoot();
    if (root._isLaidOut || !root.IsRunning())
        return;
    // Set before the work starts, so that a LayOutNow called from within returns at once instead
    // of starting over.
    root._isLaidOut = true;
    root.UpdateScale();
    for (int pass = 0; pass < mostLayoutPasses; ++pass)
    {
        // Whoever marks the layout during a pass asks for another one. What hasn't settled after
        // eight is taken as it stands.
        root._isLaidOut = true;
        root.LayOut(root.GetObject(), {}, {});
        if (root._isLaidOut)
            break;
    }
    root._isLaidOut = true;
    root.MarkPictureChanged();
}

bool Canvas::HaveTransformsChanged() const
{
    for (const auto& [object, version] : _seen)
        if (!object || object->GetVersion() != version)
            return true;
    return false;
}

void Canvas::UpdateAll()
{
    Fonts::Tidy();
    static unsigned fonts = 0;
    const bool haveFontsChanged = std::exchange(fonts, Fonts::GetVersion()) != Fonts::GetVersion();
    const Vector2 screen = ScreenSize();
    for (Canvas* canvas : canvases)
        if (haveFontsChanged || (canvas->IsRoot() && !(canvas->_screen == screen)) || canvas->HaveTransformsChanged())
            canvas->MarkLayoutChanged();
    for (Canvas* canvas : canvases)
        canvas->LayOutNow();
    int place = 0;
    for (Canvas* canvas : All())
    {
        if (!canvas->_isPainted)
            canvas->Paint();
        // Set in each frame, painted or not, because SetSortingOrder marks nothing as changed.
        canvas->_layer->order = canvas->GetSortingOrder();
        canvas->_layer->place = ++place;
    }
}

void Canvas::Paint()
{
    Canvas& root = GetRoot();
    const bool isInWorld = root._mode == CanvasMode::World;
    const SceneObject& canvas = root.GetObject();
    _layer->space = isInWorld              ? DrawLayer::Space::World
        : root._mode == CanvasMode::Camera ? DrawLayer::Space::Camera
                                           : DrawLayer::Space::Overlay;
    _layer->camera = root._camera;
    _layer->distance = root._distance;
    _layer->showsThroughWalls = root._showsThroughWalls;
    _layer->sceneLayer = canvas.GetLayer();
    if (isInWorld)
        _layer->toWorld = Matrix4::FromPose(canvas.GetPosition(), canvas.GetRotation(), canvas.GetScale());
    _layer->list.vertices.clear();
    _layer->list.indices.clear();
    _layer->list.commands.clear();
    _seen.clear();

    // Whoever paints can report through this that the picture isn't final yet; _isPainted then
    // stays false and the next frame paints again.
    bool isUnsettled = false;
    Painter painter(_layer->list);
    painter.isUnsettled = &isUnsettled;
    painter.restScale = root._scaleFactor;
    painter.pixelsPerUnit = root._pixelsPerUnit;
    painter.sharpness = isInWorld ? worldSharpness : 1;
    // What lies above an inner canvas fades and clips it, too.
    for (const SceneObject* above = GetObject().GetParent(); !IsRoot() && above != nullptr; above = above->GetParent())
        if (const RectTransform* rect = RectTransform::Of(*above))
        {
            const auto& parts = rect->GetParts();
            painter.alpha *= parts.group == nullptr ? 1 : parts.group->GetAlpha();
            // A canvas with an order of its own still fades with what is above it but isn't
            // clipped, so an open list can reach out of a masked window.
            if (parts.mask == nullptr || _overridesSorting)
                continue;
            painter.Stand(*above, isInWorld ? &canvas : nullptr);
            painter.Clip(rect->GetRect());
        }
    PaintElement(GetObject(), painter);
    _isPainted = !isUnsettled;
}

// The painter is a copy, so alpha and clipping set here reach the children but not the siblings.
void Canvas::PaintElement(const SceneObject& object, Painter painter)
{
    if (!object.IsActiveSelf())
        return;
    if (const RectTransform* rect = RectTransform::Of(object))
    {
        const auto& parts = rect->GetParts();
        if (parts.canvas != nullptr && &object != &GetObject())
            return; // it paints itself
        painter.alpha *= parts.group == nullptr ? 1 : parts.group->GetAlpha();
        if (painter.alpha < faintest)
            return;
        const Canvas& root = GetRoot();
        painter.Stand(object, root._mode == CanvasMode::World ? &root.GetObject() : nullptr);
        // This fades the children too, whereas the tint is taken back after the element's own
        // graphics.
        if (parts.control != nullptr && !parts.control->IsInteractable())
            painter.alpha *= parts.control->GetDisabledAlpha();
        painter.tint = parts.control == nullptr ? Color() : parts.control->GetTint();
        const Rect area = rect->GetRect();
        for (Graphic* graphic : parts.graphics)
        {
            painter.material = &graphic->GetMaterial();
            graphic->Paint(painter, area);
        }
        painter.tint = {};
        // Clipping begins after the element's own graphics, so a mask cuts what is below it and
        // not itself.
        if (parts.mask != nullptr)
            painter.Clip(area);
    }
    _seen.emplace_back(object, object.GetVersion());
    object.GetPosition(); // read, so that the next change is noticed
    for (std::size_t i = 0; i < object.GetChildCount(); ++i)
        PaintElement(object.GetChild(i), painter);
}

// The uppermost at a place, below this object.
RectTransform* Canvas::FindHit(const SceneObject& object, Vector2 screen) const
{
    if (!object.IsActiveSelf())
        return nullptr;
    RectTransform* rect = RectTransform::Of(object);
    bool isInside = false;
    if (rect != nullptr)
    {
        const auto& parts = rect->GetParts();
        if (parts.canvas != nullptr && &object != &GetObject())
            return nullptr;
        isInside = rect->Contains(screen);
        // Either case ends the search for the whole branch, including children that reach out of
        // the mask.
        if ((parts.group != nullptr && !parts.group->BlocksRaycasts()) || (parts.mask != nullptr && !isInside))
            return nullptr;
    }
    // Later children are painted over earlier ones and over their parent, so they are asked in
    // reverse and the element itself last.
    for (std::size_t i = object.GetChildCount(); i-- > 0;)
        if (RectTransform* hit = FindHit(object.GetChild(i), screen))
            return hit;
    if (!isInside)
        return nullptr;
    const auto& graphics = rect->GetParts().graphics;
    return std::any_of(graphics.begin(), graphics.end(), [](const Graphic* each) { return each->CatchesHits(); })
        ? rect
        : nullptr;
}

// What lies above an inner canvas lets fingers through to it, or not.
bool Canvas::IsInReach(Vector2 screen) const
{
    for (const SceneObject* above = GetObject().GetParent(); !IsRoot() && above != nullptr; above = above->GetParent())
        if (const RectTransform* rect = RectTransform::Of(*above))
        {
            const auto& parts = rect->GetParts();
            if ((parts.group != nullptr && !parts.group->BlocksRaycasts())
                || (parts.mask != nullptr && !_overridesSorting && !rect->Contains(screen)))
                return false;
        }
    return true;
}

RectTransform* Canvas::Hit(Vector2 screen)
{
    LayOutNow();
    return IsInReach(screen) ? FindHit(GetObject(), screen) : nullptr;
}

void CanvasGroup::SetAlpha(float alpha)
{
    if (std::exchange(_alpha, alpha) != alpha)
        ChangePicture();
}
void CanvasGroup::SetInteractable(bool isInteractable)
{
    _isInteractable = isInteractable;
    ChangePicture();
}
