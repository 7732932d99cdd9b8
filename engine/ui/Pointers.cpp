#include "engine/ui/Pointers.h"

#include "engine/frame/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace
{
    constexpr float dragDistance = 12; // pixels before a press is no click any more for what can be dragged

    template <class Handler>
    Component* FindHandler(const RectTransform* element)
    {
        if (element == nullptr)
            return nullptr;
        for (const SceneObject* object = &element->GetObject(); object != nullptr; object = object->GetParent())
            for (const auto& component : object->GetComponents())
                if (component->IsRunning() && dynamic_cast<Handler*>(component.get()) != nullptr)
                    return component.get();
        return nullptr;
    }

    std::unique_ptr<Pointers> current;
    unsigned currentLoop = 0;
}

Pointers& Pointers::Current()
{
    if (current == nullptr || currentLoop != FrameLoop::Current().number)
    {
        current.reset();
        current = std::make_unique<Pointers>();
        currentLoop = FrameLoop::Current().number;
        Input::Listen();
    }
    return *current;
}

Pointers::Pointers() { Input::SetTaker(this); }
Pointers::~Pointers() { Input::SetTaker(nullptr); }

RectTransform* Pointers::Hit(Vector2 screen)
{
    const std::vector<Canvas*>& canvases = Canvas::All();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if ((*canvas)->GetMode() != CanvasMode::World)
            if (RectTransform* hit = (*canvas)->Hit(screen))
                return hit;
    return nullptr;
}

bool Pointers::IsInteractable(const SceneObject& object)
{
    for (const SceneObject* each = &object; each != nullptr; each = each->GetParent())
        if (const auto* group = each->Find<CanvasGroup>(); group != nullptr && !group->IsInteractable())
            return false;
    return true;
}

void Pointers::TakePointer(const PointerInput& input)
{
    if (input.kind == PointerInput::Kind::Down)
    {
        const RectTransform* hit = Hit(input.position);
        Press press;
        press.event = {input.finger, input.position, input.position, {}};
        focus = nullptr;
        if (hit == nullptr)
        {
            _presses.erase(input.finger);
            return passedDown.Raise(press.event);
        }
        press.down = FindHandler<IPointerDown>(hit);
        press.drag = FindHandler<IPointerDrag>(hit);
        press.click = FindHandler<IPointerClick>(hit);
        if (press.down == nullptr)
            press.down = FindHandler<IPointerUp>(hit);
        const Press& placed = _presses[input.finger] = press;
        if (auto* handler = dynamic_cast<IPointerDown*>(press.down.Get()))
            handler->OnPointerDown(placed.event);
        return;
    }
    const auto found = _presses.find(input.finger);
    if (found == _presses.end())
        return;
    Press& press = found->second;
    press.event.delta = input.position - press.event.position;
    press.event.position = input.position;
    press.isDragged |= (press.event.position - press.event.pressPosition).Length() > dragDistance;
    const PointerEvent event = press.event;
    if (input.kind == PointerInput::Kind::Move)
    {
        if (auto* handler = dynamic_cast<IPointerDrag*>(press.drag.Get());
            handler != nullptr && !(event.delta == Vector2()))
            handler->OnPointerDrag(event);
        return;
    }
    const Press ended = press;
    _presses.erase(found);
    Log::Guard(
        [&]
        {
            if (auto* handler = dynamic_cast<IPointerUp*>(ended.down.Get()))
                handler->OnPointerUp(event);
        });
    // A list that was dragged isn't clicked; a click counts where the finger leaves the element it pressed.
    const bool isScrolled
        = ended.isDragged && ended.drag && !(ended.drag == ended.click.Get()) && !(ended.drag == ended.down.Get());
    if (auto* handler = dynamic_cast<IPointerClick*>(ended.click.Get());
        handler != nullptr && !isScrolled && ended.click == FindHandler<IPointerClick>(Hit(event.position)))
        handler->OnPointerClick(event);
}

bool Pointers::TakeWheel(float steps)
{
    Component* handler = FindHandler<IPointerScroll>(Hit(Input::GetPointerPosition()));
    if (handler == nullptr)
        return false;
    dynamic_cast<IPointerScroll*>(handler)->OnPointerScroll(steps);
    return true;
}
