/*
 * Follows each finger from press to release and tells the listening components what happens to it.
 * TakePointer leads a press to Begin, later input to Move, and its end to End; _presses keeps per
 * finger who was found at the start, so later events go there wherever the finger is. An open
 * popup and the second press of a double click can swallow a press before anyone hears of it. Keys
 * and text go to the component with the focus. The results tell the input whether something here
 * took it or whether it is left to the game.
 */
#include "engine/ui/Pointers.h"

#include "engine/frame/Frame.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace
{
    constexpr float dragDistance = 0.015f; // of the screen's height, before a press on a button drags the list below it
    constexpr double doubleClickTime = 0.3; // seconds from press to press
    constexpr float screenThickness = 0.15f; // metres: a canvas may lie a little below the surface that carries it

    template <class Handler>
    bool Listens(const SceneObject& object)
    {
        const auto& components = object.GetComponents();
        return std::any_of(components.begin(), components.end(),
            [](const auto& each) { return each->IsRunning() && dynamic_cast<Handler*>(each.get()) != nullptr; });
    }

    // Starts with the object itself and climbs; null gives null.
    template <class Handler>
    SceneObject* FindListener(SceneObject* object)
    {
        while (object != nullptr && !Listens<Handler>(*object))
            object = object->GetParent();
        return object;
    }

    // Whoever is hidden hears only what `alsoHidden` allows.
    template <class Handler, class Call>
    void Tell(const Ref<SceneObject>& object, const Call& call, bool alsoHidden = false)
    {
        if (!object)
            return;
        // Collected before the first call, as a handler may add or remove components. Each
        // reference is tested again because an earlier handler may have destroyed its component.
        std::vector<Ref<Component>> listeners;
        for (const auto& component : object->GetComponents())
            if ((component->IsRunning() || alsoHidden) && dynamic_cast<Handler*>(component.get()) != nullptr)
                listeners.emplace_back(component.get());
        for (const Ref<Component>& listener : listeners)
            if (listener)
                Log::Guard([&] { call(dynamic_cast<Handler&>(*listener)); });
    }

    std::unique_ptr<Pointers> current;
    unsigned currentLoop = 0;
}

Pointers& Pointers::Current()
{
    if (current == nullptr || currentLoop != FrameLoop::Current().number)
    {
        // The old one has to go first: its destructor clears the input's taker, which would
        // otherwise unregister the new one.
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
    // Canvases on the screen come before those in the world, each group from the end of the list.
    for (const bool isInWorld : {false, true})
        for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
            if (((*canvas)->GetMode() == CanvasMode::World) == isInWorld)
                if (RectTransform* hit = (*canvas)->Hit(screen))
                    return hit;
    return nullptr;
}

// An element on the screen wins outright; one in the world competes with the colliders along the
// camera's ray.
SceneObject* Pointers::Touch(Vector2 screen)
{
    RectTransform* element = Hit(screen);
    if (element != nullptr && element->GetCanvas()->GetMode() != CanvasMode::World)
        return &element->GetObject();
    const Camera* camera = Camera::Main();
    const Ray ray = camera == nullptr ? Ray() : camera->ScreenToRay(screen);
    const RayHit hit = camera == nullptr ? RayHit() : Physics::Raycast(ray.origin, ray.direction);
    if (element == nullptr)
        return hit.object;
    const Vector2 local = element->ToLocal(screen);
    const float distance = Distance(ray.origin, element->GetTransform().TransformPoint({local.x, local.y, 0}));
    // For an element 2 m away, a collider at 1.9 m counts as its own surface, while one at 1.8 m
    // covers it.
    return hit && hit.distance < distance - screenThickness ? hit.object : &element->GetObject();
}

// One forbidding group is enough, on the object itself or anywhere above; a group further down
// can't allow it again.
bool Pointers::IsInteractable(const SceneObject& object)
{
    for (const SceneObject* each = &object; each != nullptr; each = each->GetParent())
        if (const auto* group = each->Find<CanvasGroup>(); group != nullptr && !group->IsInteractable())
            return false;
    return true;
}

// While a popup is open, this is false for every element.
bool Pointers::IsReachable(const SceneObject& element) const
{
    if (!element.IsActive() || !IsInteractable(element) || IsPopupOpen())
        return false;
    const RectTransform* hit = Hit(GetMiddle(element));
    // The topmost hit may be a part of the element, such as a label on a button.
    return hit != nullptr && hit->GetObject().IsChildOf(element);
}

// The element needs a RectTransform within a canvas. Corners 0 and 2 lie opposite each other, so
// the pivot doesn't matter.
Vector2 Pointers::GetMiddle(const SceneObject& element)
{
    Vector3 corners[4];
    RectTransform::Of(element)->GetWorldCorners(corners);
    Vector3 middle = (corners[0] + corners[2]) * 0.5f;
    const Canvas* canvas = RectTransform::Of(element)->GetCanvas();
    if (canvas->GetMode() == CanvasMode::World && canvas->GetCamera() != nullptr)
        middle = canvas->GetCamera()->WorldToScreen(middle);
    return {middle.x, middle.y};
}

void Pointers::SetFocus(Component* taker)
{
    if (_focus == taker)
        return;
    // The focus has changed before anyone is told, so HasFocus already gives the new answer inside
    // OnFocus.
    const Ref<Component> before = std::exchange(_focus, Ref<Component>(taker));
    if (auto* left = dynamic_cast<IKeyboardTaker*>(before.Get()))
        left->OnFocus(false);
    if (auto* taken = dynamic_cast<IKeyboardTaker*>(taker))
        taken->OnFocus(true);
}

void Pointers::OpenPopup(SceneObject& popup, Object& owner, std::function<void()> close)
{
    _popup = popup;
    _popupOwner = owner;
    _closePopup = std::move(close);
}

void Pointers::ClosePopupByPlayer()
{
    // Forgotten first, so that the popup no longer counts as open while its callback runs.
    _popup = nullptr;
    // A copy, since the callback may open another popup and so replace _closePopup while it is
    // running.
    const auto close = _closePopup;
    close();
}

bool Pointers::TakePointer(const PointerInput& input)
{
    if (input.kind == PointerInput::Kind::Down)
    {
        Begin(input);
        // A press kept in the map is taken, even if it was only swallowed.
        return _presses.count(input.finger) > 0;
    }
    const auto found = _presses.find(input.finger);
    if (found == _presses.end())
    {
        if (input.kind == PointerInput::Kind::Move && input.finger == 0 && !Input::IsKeyHeld(Input::mouseButton))
            Hover(input.position);
        return false;
    }
    // The end of a press may bring a last movement, which is told before the release.
    Move(found->second, input.position);
    if (input.kind == PointerInput::Kind::Move)
        return true;
    // Copied and erased before End, as the handlers called there may change the map.
    const Press press = found->second;
    _presses.erase(found);
    End(press, input.kind == PointerInput::Kind::Cancel);
    return true;
}

void Pointers::Hover(Vector2 screen)
{
    RectTransform* hit = Hit(screen);
    SceneObject* above = FindListener<IPointerHover>(hit == nullptr ? nullptr : &hit->GetObject());
    if (_hovered == above)
        return;
    const auto tell = [](const Ref<SceneObject>& object, bool isAbove)
    {
        Tell<IPointerHover>(
            object, [&](IPointerHover& each) { each.OnPointerHover(isAbove); }, true);
    };
    // The old object hears that it was left before the new one is entered. Hidden components are
    // told as well, so that none stays highlighted.
    tell(std::exchange(_hovered, Ref<SceneObject>(above)), false);
    tell(_hovered, true);
}

// The second press of a double click means what the first one hit, not the window which that has opened or uncovered.
bool Pointers::IsMeantForAnother(const PointerInput& input, const SceneObject* object)
{
    const RectTransform* element = object == nullptr ? nullptr : RectTransform::Of(*object);
    if (element == nullptr || input.finger < 0) // a key's press knows whom it means
        return false;
    Canvas& canvas = element->GetCanvas()->GetRoot();
    const double now = FrameLoop::Current().GetClock().realTime;
    // On a screen 1080 pixels high, the two presses must lie less than 16.2 pixels apart.
    const bool isSecond = now - _lastTime < doubleClickTime
        && (input.position - _lastPosition).Length() < dragDistance * float(Screen::GetHeight());
    // Returns without remembering this press, so a third one is still measured against the first.
    if (isSecond && _lastCanvas && !(_lastCanvas == &canvas))
        return true;
    _lastTime = now;
    _lastPosition = input.position;
    _lastCanvas = canvas;
    return false;
}

// Finds the listeners for the whole life of the press, then tells them. Popup, double click and
// focus are settled before, so an OnPointerDown may set a new focus without losing it here.
void Pointers::Begin(const PointerInput& input)
{
    if (const auto before = _presses.find(input.finger); before != _presses.end()) // its end was never told
    {
        const Press lost = before->second;
        _presses.erase(before);
        End(lost, true);
    }
    Press press;
    press.event = {input.finger, input.position, input.position, {}};
    SceneObject* object = Touch(input.position);
    if (IsPopupOpen() && (object == nullptr || !object->IsChildOf(*_popup)))
    {
        // Kept without listeners, so that the moves and the release of this press are swallowed,
        // too.
        _presses[input.finger] = press;
        return ClosePopupByPlayer();
    }
    if (IsMeantForAnother(input, object))
    {
        _presses[input.finger] = press;
        return;
    }
    const bool isElement = object != nullptr && RectTransform::Of(*object) != nullptr;
    SceneObject* typing = FindListener<IKeyboardTaker>(object);
    // A press anywhere but on the object that has the focus takes it away.
    if (_focus && (typing == nullptr || &_focus->GetObject() != typing))
        SetFocus(nullptr);
    press.pressed = FindListener<IPointerDown>(object);
    press.dragged = FindListener<IPointerDrag>(object);
    press.clicked = FindListener<IPointerClick>(object);
    // An object that listens only for releases has to be remembered as pressed, or it would never
    // hear one.
    if (!press.pressed)
        press.pressed = FindListener<IPointerUp>(object);
    // An element catches the press even if nobody listens; a thing in the scene does so only with
    // a listener.
    if (isElement || press.pressed || press.dragged || press.clicked)
        _presses[input.finger] = press;
    const PointerEvent event = press.event;
    // Raised for things in the scene as well, including those that listen themselves.
    if (!isElement)
        passedDown.Raise(event);
    Tell<IPointerDrag>(press.dragged, [&](IPointerDrag& each) { each.OnPointerDragPossible(event); });
    Tell<IPointerDown>(press.pressed, [&](IPointerDown& each) { each.OnPointerDown(event); });
}

// Empties press.pressed while telling it, so a second Release of the same press reaches nobody.
// Hidden components hear it, too, and can let go of their pressed state.
void Pointers::Release(Press& press, bool isCancelled)
{
    PointerEvent event = press.event;
    event.isCancelled = isCancelled;
    Tell<IPointerUp>(
        std::exchange(press.pressed, nullptr), [&](IPointerUp& each) { each.OnPointerUp(event); }, true);
}

void Pointers::Move(Press& press, Vector2 position)
{
    if (position == press.event.position || !press.dragged)
    {
        press.event.position = position;
        return;
    }
    if (!press.isDragging)
    {
        // A list waits for a clear movement; then the button on it is let go.
        const bool isOther = press.pressed && !(press.pressed == press.dragged);
        // The position stays as it was, so the first drag event carries the whole way. At 1080
        // pixels of height, a step to 10 pixels waits, and a further one to 20 starts the drag
        // with a delta of 20.
        if (isOther && (position - press.event.pressPosition).Length() < dragDistance * float(Screen::GetHeight()))
            return;
        press.isDragging = true;
        if (isOther)
        {
            Release(press, true);
            // Once the list has taken over, the release mustn't click the button. Where the
            // pressed object is itself the dragged one, the click stays possible.
            press.clicked = nullptr;
        }
        Tell<IPointerDrag>(press.dragged, [&](IPointerDrag& each) { each.OnPointerDragBegin(press.event); });
    }
    press.event.delta = position - press.event.position;
    press.event.position = position;
    const PointerEvent event = press.event;
    Tell<IPointerDrag>(press.dragged, [&](IPointerDrag& each) { each.OnPointerDrag(event); });
}

// Tells the release first, then the click, then the end of the drag. A drag that has begun gets
// its end even if the press is cancelled.
void Pointers::End(Press press, bool isCancelled)
{
    press.event.delta = {};
    const PointerEvent event = press.event;
    const Ref<SceneObject> pressed = press.pressed;
    Release(press, isCancelled);
    // The finger must still be over the clicked object, though it may have moved to another part
    // of it.
    if (press.clicked && !isCancelled && press.clicked == FindListener<IPointerClick>(Touch(event.position)))
        Tell<IPointerClick>(press.clicked, [&](IPointerClick& each) { each.OnPointerClick(event); });
    if (press.isDragging)
        Tell<IPointerDrag>(press.dragged, [&](IPointerDrag& each) { each.OnPointerDragEnd(event); });
}

void Pointers::EndInput()
{
    // Hidden controls let go before the others look after their keys.
    ReleaseHidden();
    told.RaiseEach([](const auto& call) { Log::Guard(call); });
}

void Pointers::ReleaseHidden()
{
    for (auto& [finger, press] : _presses)
        if (press.pressed && !press.pressed->IsActive())
        {
            // Cleared in the map before the handlers run. The press itself stays, so the finger is
            // still taken until it lifts.
            Press hidden = press;
            press.pressed = press.clicked = nullptr;
            return Release(hidden, true); // which may change the list; the next one has time
        }
}

bool Pointers::TakeWheel(float steps)
{
    RectTransform* hit = Hit(Input::GetPointerPosition());
    SceneObject* listener = FindListener<IPointerScroll>(hit == nullptr ? nullptr : &hit->GetObject());
    if (listener != nullptr)
        Tell<IPointerScroll>(*listener, [&](IPointerScroll& each) { each.OnPointerScroll(steps); });
    // Any element keeps the wheel from the game, even if none there scrolls.
    return hit != nullptr;
}

bool Pointers::TakeKey(const std::string& key)
{
    // The back key closes the popup even if a component has the focus.
    if (key == Input::backKey && IsPopupOpen())
        return ClosePopupByPlayer(), true;
    auto* taker = dynamic_cast<IKeyboardTaker*>(_focus.Get());
    // A taker that is switched off leaves the keys to the game, though it keeps the focus.
    if (taker == nullptr || !_focus->IsRunning())
        return false;
    taker->OnKey(key);
    return true;
}

bool Pointers::TakeText(const std::string& text)
{
    auto* taker = dynamic_cast<IKeyboardTaker*>(_focus.Get());
    if (taker == nullptr || !_focus->IsRunning())
        return false;
    taker->OnText(text);
    return true;
}
