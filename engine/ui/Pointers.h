#pragma once

#include "engine/input/InputState.h"
#include "engine/ui/RectTransform.h"

#include <map>

struct PointerEvent
{
    int finger = 0;
    Vector2 position, pressPosition;
    Vector2 delta; // since the last frame
};

// What components of elements may want to hear. The nearest one at or above the topmost element gets it.
struct IPointerDown
{
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
struct IPointerUp // goes to whom the press went, wherever the finger is, and also when that was hidden meanwhile
{
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct IPointerClick
{
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};
struct IPointerDrag // once per frame, with the summed way
{
    virtual ~IPointerDrag() = default;
    virtual void OnPointerDrag(const PointerEvent& event) = 0;
};
struct IPointerScroll
{
    virtual ~IPointerScroll() = default;
    virtual void OnPointerScroll(float steps) = 0;
};

// Leads the fingers to the elements they touch; what no element catches is the game's.
class Pointers : public Object, public IInputTaker
{
public:
    static Pointers& Current();
    Pointers();
    ~Pointers() override;

    void TakePointer(const PointerInput& input) override;
    bool TakeWheel(float steps) override;
    bool TakesText() const override { return bool(focus); }

    // The topmost element there; null: the game's own view.
    static RectTransform* Hit(Vector2 screen);
    static bool IsInteractable(const SceneObject& object); // no group above forbids it

    Ref<Component> focus; // the text field that has the keyboard
    Signal<const PointerEvent&> passedDown; // presses that no element caught

private:
    struct Press
    {
        PointerEvent event;
        Ref<Component> down, drag, click;
        bool isDragged = false;
    };
    std::map<int, Press> _presses;
};
