#pragma once

#include "engine/input/InputState.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"

#include <map>

struct PointerEvent
{
    int finger = 0;
    Vector2 position, pressPosition;
    Vector2 delta; // since the last event
    bool isCancelled = false; // a release that isn't the player's: hidden, taken over by a list, the focus is lost
};

// What components may want to hear: of elements, and of things in the scene that have a collider. The nearest object at
// or above the touched one that listens gets the event, all its listening components in order.
struct IPointerDown
{
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
// Goes to what was pressed, wherever the finger is by then; at once when that is hidden, or dragging moves a list
// below.
struct IPointerUp
{
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct IPointerClick // pressed and released on the same object, after the release
{
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};
struct IPointerDrag // once per frame, with the summed way
{
    virtual ~IPointerDrag() = default;
    virtual void OnPointerDragPossible(const PointerEvent&) {} // pressed there
    virtual void OnPointerDragBegin(const PointerEvent&) {}
    virtual void OnPointerDrag(const PointerEvent& event) = 0;
    virtual void OnPointerDragEnd(const PointerEvent&) {}
};
struct IPointerHover // the mouse lies above it, no button held; and has left it
{
    virtual ~IPointerHover() = default;
    virtual void OnPointerHover(bool isAbove) = 0;
};
struct IPointerScroll
{
    virtual ~IPointerScroll() = default;
    virtual void OnPointerScroll(float steps) = 0;
};

// Gets the keys while it has the focus; the game doesn't see them.
struct IKeyboardTaker
{
    virtual ~IKeyboardTaker() = default;
    virtual void OnFocus(bool hasFocus) = 0;
    virtual void OnKey(const std::string& key) = 0;
    virtual void OnText(const std::string& text) = 0;
};

// Leads the fingers to the elements they touch; what no element catches is the game's.
class Pointers : public Object, public IInputTaker
{
public:
    static Pointers& Current();
    Pointers();
    ~Pointers() override;

    bool TakePointer(const PointerInput& input) override;
    bool TakeWheel(float steps) override;
    bool TakeKey(const std::string& key) override;
    bool TakeText(const std::string& text) override;
    void EndInput() override;

    // The topmost element there; null: the game's own view.
    static RectTransform* Hit(Vector2 screen);
    static bool IsInteractable(const SceneObject& object); // no group above forbids it
    // A finger on its middle would touch it: only then its keys count.
    bool IsReachable(const SceneObject& element) const;
    static Vector2 GetMiddle(const SceneObject& element); // pixels of the screen
    Signal<> told; // the frame's input: controls look after their keys now

    void SetFocus(Component* taker); // null: nobody
    bool HasFocus(const Component& taker) const { return _focus == &taker; }
    // A press beside it, or the back key, does nothing but call `close`: lists that hang open.
    void OpenPopup(SceneObject& popup, Object& owner, std::function<void()> close);
    void ClosePopup() { _popup = nullptr; }

    Signal<const PointerEvent&> passedDown; // presses that no element caught

private:
    struct Press
    {
        PointerEvent event; // as last told
        Ref<SceneObject> pressed, dragged, clicked;
        bool isDragging = false;
    };
    bool IsPopupOpen() const { return _popup && _popup->IsActive() && _popupOwner; }
    void ClosePopupByPlayer();
    void ReleaseHidden();
    void Hover(Vector2 screen);
    bool IsMeantForAnother(const PointerInput& input, const SceneObject* object);
    void Begin(const PointerInput& input);
    void Move(Press& press, Vector2 position);
    void End(Press press, bool isCancelled);
    static void Release(Press& press, bool isCancelled);
    static SceneObject* Touch(Vector2 screen);

    std::map<int, Press> _presses;
    double _lastTime = -1; // the last press on an element
    Vector2 _lastPosition;
    Ref<Canvas> _lastCanvas;
    Ref<SceneObject> _hovered;
    Ref<Component> _focus;
    Ref<SceneObject> _popup;
    Ref<Object> _popupOwner;
    std::function<void()> _closePopup;
};
