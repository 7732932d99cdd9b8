#include "engine/ui/Canvas.h"

#include "engine/frame/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Pointers.h"

REGISTER_COMPONENT(Canvas)
REGISTER_COMPONENT(CanvasGroup)
REGISTER_COMPONENT(RectMask)

namespace
{
    std::vector<Canvas*> canvases;
    std::optional<Rect> safeArea;
    constexpr int mostLayoutPasses = 4; // sizes that depend on each other settle in a few

    void KeepOrder()
    {
        std::stable_sort(canvases.begin(), canvases.end(),
            [](const Canvas* a, const Canvas* b) { return a->GetSortingOrder() < b->GetSortingOrder(); });
    }
}

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

const std::vector<Canvas*>& Canvas::All() { return canvases; }

void Canvas::OnEnable()
{
    Pointers::Current(); // from now on somebody takes the fingers
    static unsigned loop = 0;
    if (std::exchange(loop, FrameLoop::Current().number) != loop)
    {
        static Object listener;
        FrameLoop::Current().At(Phase::Draw).Add(&listener, [] { UpdateAll(); });
    }
    canvases.push_back(this);
    KeepOrder();
    _layer = std::make_unique<DrawLayer>();
    MarkLayoutChanged();
}

void Canvas::OnDisable()
{
    std::erase(canvases, this);
    _layer.reset();
}

void Canvas::SetSortingOrder(int order)
{
    _sortingOrder = order;
    KeepOrder();
    if (_layer != nullptr)
        _layer->order = order;
}

void Canvas::SetMode(CanvasMode mode) { _mode = mode, MarkLayoutChanged(); }
void Canvas::SetCamera(Ref<Camera> camera) { _camera = std::move(camera), MarkLayoutChanged(); }

void Canvas::SetScaler(Vector2 referenceResolution, float match, ScreenMatchMode matchMode, float pixelsPerUnit)
{
    _referenceResolution = referenceResolution;
    _match = match;
    _matchMode = matchMode;
    _pixelsPerUnit = pixelsPerUnit;
    MarkLayoutChanged();
}

Rect Canvas::GetSafeArea()
{
    return safeArea.value_or(Rect{0, 0, float(Screen::GetWidth()), float(Screen::GetHeight())});
}
void Canvas::SetSafeArea(std::optional<Rect> area) { safeArea = area; }

void Canvas::UpdateScale()
{
    _screen = {float(Screen::GetWidth()), float(Screen::GetHeight())};
    if (_mode == CanvasMode::World)
    {
        _scaleFactor = 1;
        const auto* rect = GetObject().Find<RectTransform>();
        _size = rect == nullptr ? _referenceResolution : rect->_size;
        return;
    }
    const float wide = _screen.x / _referenceResolution.x, high = _screen.y / _referenceResolution.y;
    _scaleFactor = _matchMode == ScreenMatchMode::Expand ? std::min(wide, high)
        : _matchMode == ScreenMatchMode::Shrink          ? std::max(wide, high)
                                                         : std::pow(wide, 1 - _match) * std::pow(high, _match);
    _size = _screen / _scaleFactor;
    Transform& transform = GetTransform();
    transform.SetPosition({_screen.x / 2, _screen.y / 2, 0});
    transform.SetLocalScale({_scaleFactor, _scaleFactor, _scaleFactor});
}

void Canvas::LayOut(SceneObject& object, Vector2 parentSize, Vector2 parentPivot)
{
    if (!object.IsActiveSelf())
        return;
    Vector2 size = parentSize, pivot = parentPivot;
    if (auto* rect = object.Find<RectTransform>(); rect != nullptr && &object != &GetObject())
    {
        rect->Place(parentSize, parentPivot);
        size = rect->_laidOut;
        pivot = rect->_pivot;
    }
    for (Layout* layout : object.FindAll<Layout>())
        if (layout->IsEnabled())
            layout->Arrange(size);
    for (std::size_t i = 0; i < object.GetChildCount(); ++i)
        LayOut(object.GetChild(i), size, pivot);
}

void Canvas::LayOutNow()
{
    if (std::exchange(_isLaidOut, true))
        return;
    UpdateScale();
    for (int pass = 0; pass < mostLayoutPasses; ++pass)
    {
        _isLaidOut = true;
        LayOut(GetObject(), _size, {0.5f, 0.5f});
        if (_isLaidOut)
            break;
    }
    _isLaidOut = true;
    _isDrawn = false;
}

bool Canvas::HaveTransformsChanged()
{
    for (const auto& [object, version] : _seen)
        if (!object || object->GetVersion() != version)
            return true;
    return false;
}

void Canvas::Draw()
{
    _layer->order = _sortingOrder;
    _layer->space = _mode == CanvasMode::Overlay ? DrawLayer::Space::Overlay
        : _mode == CanvasMode::Camera            ? DrawLayer::Space::Camera
                                                 : DrawLayer::Space::World;
    _layer->camera = _camera;
    _layer->sceneLayer = GetObject().GetLayer();
    _layer->list.vertices.clear();
    _layer->list.indices.clear();
    _layer->list.commands.clear();
    _seen.clear();
    Matrix4 toPixels;
    if (_mode == CanvasMode::World)
    {
        // The picture lies in the canvas's own units; the renderer places it.
        const Transform& transform = GetTransform();
        _layer->toWorld = Matrix4::FromPose(transform.GetPosition(), transform.GetRotation(), transform.GetScale());
    }
    const auto visit = [&](const auto& self, const SceneObject& object, float alpha, const float* clip) -> void
    {
        if (!object.IsActiveSelf())
            return;
        _seen.emplace_back(const_cast<SceneObject&>(object), object.GetVersion());
        object.GetPosition(); // read, so that the next change is noticed
        const auto* rect = object.Find<RectTransform>();
        if (const auto* group = object.Find<CanvasGroup>())
            alpha *= group->GetAlpha();
        Painter painter{_layer->list, object, toPixels, _scaleFactor, alpha, clip};
        if (rect != nullptr && alpha > 0.002f)
            for (Graphic* graphic : object.FindAll<Graphic>())
                if (graphic->IsEnabled())
                    graphic->Paint(painter, rect->GetRect());
        float own[4];
        if (rect != nullptr && object.Find<RectMask>() != nullptr)
        {
            const Rect area = rect->GetRect();
            const Vector2 low = painter.ToPixels({area.x, area.y}),
                          high = painter.ToPixels({area.x + area.width, area.y + area.height});
            own[0] = std::max(clip[0], std::min(low.x, high.x)), own[1] = std::max(clip[1], std::min(low.y, high.y));
            own[2] = std::min(clip[2], std::max(low.x, high.x)), own[3] = std::min(clip[3], std::max(low.y, high.y));
            clip = own;
        }
        for (std::size_t i = 0; i < object.GetChildCount(); ++i)
            self(self, object.GetChild(i), alpha, clip);
    };
    const float everything[] = {-1e6f, -1e6f, 1e6f, 1e6f};
    visit(visit, GetObject(), 1, everything);
}

void Canvas::UpdateAll()
{
    const std::vector<Canvas*> all = canvases;
    for (Canvas* canvas : all)
    {
        if (canvas->_screen.x != float(Screen::GetWidth()) || canvas->_screen.y != float(Screen::GetHeight()))
            canvas->MarkLayoutChanged();
        canvas->LayOutNow();
        if (!std::exchange(canvas->_isDrawn, true) || canvas->HaveTransformsChanged())
            canvas->Draw();
        canvas->_isDrawn = true;
    }
}

RectTransform* Canvas::Hit(Vector2 screen)
{
    LayOutNow();
    RectTransform* hit = nullptr;
    const auto visit = [&](const auto& self, const SceneObject& object) -> void
    {
        if (!object.IsActiveSelf())
            return;
        auto* rect = object.Find<RectTransform>();
        if (const auto* group = object.Find<CanvasGroup>(); group != nullptr && !group->BlocksRaycasts())
            return;
        const bool isInside = rect != nullptr && rect->Contains(screen);
        if (isInside)
            for (const Graphic* graphic : object.FindAll<Graphic>())
                if (graphic->IsEnabled() && graphic->CatchesHits())
                    hit = rect; // what is drawn later lies above
        if (object.Find<RectMask>() != nullptr && !isInside)
            return;
        for (std::size_t i = 0; i < object.GetChildCount(); ++i)
            self(self, object.GetChild(i));
    };
    visit(visit, GetObject());
    return hit;
}

void CanvasGroup::SetAlpha(float alpha)
{
    if (std::exchange(_alpha, alpha) != alpha)
        if (auto* canvas = GetObject().FindInParents<Canvas>())
            canvas->MarkPictureChanged();
}
void CanvasGroup::SetInteractable(bool isInteractable)
{
    _isInteractable = isInteractable;
    if (auto* canvas = GetObject().FindInParents<Canvas>())
        canvas->MarkPictureChanged();
}
