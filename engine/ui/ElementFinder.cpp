/*
 * Looks for elements as somebody in front of the screen would, by name or by text and as far as
 * they can be seen, and says what keeps one from being pressed. Visit goes through the running
 * canvases from front to back, and GetVisiblePart decides what counts as seen. FindObstacle asks
 * the hit test of Pointers what really lies at a point.
 */
#include "engine/ui/ElementFinder.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

#include <numeric>

namespace
{
    constexpr float faintest = 0.05f; // less alpha isn't seen

    Rect Intersect(const Rect& a, const Rect& b)
    {
        // Rectangles that don't touch give a negative size: 0 to 10 and 20 to 30 make a width of
        // -10. Further cuts can't bring it back above 0, and GetVisiblePart relies on that.
        const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
        return {x, y, std::min(a.x + a.width, b.x + b.width) - x, std::min(a.y + a.height, b.y + b.height) - y};
    }

    Rect ToScreen(const RectTransform& element)
    {
        Vector3 corners[4];
        element.GetWorldCorners(corners);
        // Canvases in the scene need the camera; for the others UpdateScale has made world
        // positions the same as pixels.
        if (const Canvas* canvas = element.GetCanvas(); canvas->GetMode() == CanvasMode::World)
            for (Vector3& corner : corners)
            {
                corner = canvas->GetCamera() == nullptr ? Vector3() : canvas->GetCamera()->WorldToScreen(corner);
                // Without a camera z is 0 as well. One corner that isn't in front of the camera is
                // enough to count the whole element as not seen.
                if (corner.z <= 0)
                    return {};
            }
        Bounds bounds{corners[0], corners[0]};
        for (const Vector3& corner : corners)
            bounds.Include(corner);
        return {bounds.min.x, bounds.min.y, bounds.Size().x, bounds.Size().y};
    }

    // Front to back: canvases from the topmost down, and in each what is drawn last first.
    void Visit(const std::function<bool(RectTransform&)>& visitor)
    {
        // A copy, because All hands out the live list, which changes when a canvas is switched on
        // or off meanwhile.
        const std::vector<Canvas*> canvases = Canvas::All();
        for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        {
            const auto elements = (*canvas)->GetObject().FindAllInChildren<RectTransform>();
            for (auto element = elements.rbegin(); element != elements.rend(); ++element)
                if (!visitor(**element))
                    return;
        }
    }

    // Whoever answers a finger there: the element or the nearest above it.
    const SceneObject* FindControl(const SceneObject& object)
    {
        for (const SceneObject* each = &object; each != nullptr; each = each->GetParent())
            if (each->Find<IPointerDown>() != nullptr || each->Find<IPointerClick>() != nullptr)
                return each;
        return nullptr;
    }
}

std::optional<Rect> ElementFinder::GetVisiblePart(const RectTransform& element)
{
    if (!element.IsRunning() || element.GetCanvas() == nullptr)
        return {};
    Rect part = Intersect(ToScreen(element), {0, 0, float(Screen::GetWidth()), float(Screen::GetHeight())});
    float alpha = 1;
    // The most opaque graphic counts; an element without any keeps 1 and is judged by groups and
    // area alone.
    if (const auto graphics = element.GetObject().FindAll<Graphic>(); !graphics.empty())
        alpha = std::accumulate(graphics.begin(), graphics.end(), 0.0f,
            [](float most, const Graphic* each) { return std::max(most, each->GetColor().a); });
    for (const SceneObject* object = &element.GetObject(); object != nullptr; object = object->GetParent())
    {
        // Groups multiply, from the element itself upwards: 0.5 inside 0.08 leaves 0.04, which is
        // under faintest.
        if (const auto* group = object->Find<CanvasGroup>())
            alpha *= group->GetAlpha();
        if (const auto* mask = object->Find<RectMask>(); mask != nullptr && mask->IsRunning())
            part = Intersect(part, ToScreen(*object->Find<RectTransform>()));
    }
    if (alpha < faintest || part.width <= 0 || part.height <= 0)
        return {};
    return part;
}

RectTransform* ElementFinder::Find(const std::string& nameOrText)
{
    RectTransform* named = nullptr;
    RectTransform* reading = nullptr;
    Visit(
        [&](RectTransform& element)
        {
            const SceneObject& object = element.GetObject();
            const auto* text = object.Find<Text>();
            const bool reads = text != nullptr && text->GetPlainText() == nameOrText;
            // A matching text wins over a matching name, even one further in front. The foremost
            // named element is kept while the search goes on, and the first matching text ends it.
            // Visibility is asked last, as it walks up all the parents.
            if ((reads || (named == nullptr && object.name == nameOrText)) && GetVisiblePart(element))
                (reads ? reading : named) = &element;
            return reading == nullptr;
        });
    return reading != nullptr ? reading : named;
}

std::string ElementFinder::FindObstacle(const RectTransform& element, Vector2 screen)
{
    const SceneObject* control = FindControl(element.GetObject());
    if (control == nullptr)
        return "it is nothing to press";
    if (const auto* selectable = control->Find<Selectable>(); selectable != nullptr && !selectable->IsInteractable())
        return "it is switched off";
    const RectTransform* hit = Pointers::Hit(screen);
    if (hit == nullptr)
        return "it doesn't catch the finger";
    // Controls are compared, not elements: a label hit inside a button still leads to the button.
    if (FindControl(hit->GetObject()) != control)
        return "\"" + hit->GetObject().name + "\" lies above it";
    return {};
}

std::vector<std::string> ElementFinder::ListTexts()
{
    std::vector<std::string> texts;
    Visit(
        [&](RectTransform& element)
        {
            const auto* text = element.GetObject().Find<Text>();
            if (text != nullptr && !text->GetPlainText().empty() && GetVisiblePart(element))
                texts.push_back(text->GetPlainText());
            return true;
        });
    return texts;
}
