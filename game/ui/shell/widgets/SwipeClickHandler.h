#pragma once

#include "engine/ui/Pointers.h"

class Image;
struct Color;

// Tells clicks on its image from swipes across it, and which way they went: one of them for each press.
class SwipeClickHandler : public Component, public IPointerDown, public IPointerDrag, public IPointerClick
{
public:
    enum class ActionType
    {
        Click = 0,
        SwipeLeft = 1,
        SwipeRight = 2,
        SwipeUp = 3,
        SwipeDown = 4
    };

    // The allowed actions are bits of their numbers: a click always is, and up where left and right both are.
    bool IsActionAllowed(ActionType currentAction) const { return (int(currentAction) & ~_allowedActions) == 0; }
    void AddAllowedAction(ActionType newAction) { _allowedActions |= int(newAction); }
    void RemoveAllowedAction(ActionType oldAction) { _allowedActions ^= int(oldAction); } // adds one that wasn't there
    void ReplaceAllwedAction(ActionType oldAction, ActionType newAction)
    {
        _allowedActions = int(oldAction) ^ (int(newAction) | _allowedActions);
    }
    ActionType GetSwipeDirection() const;
    void SetColor(const Color& color); // on top of its own

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

    Signal<ActionType> OnSwipeClick;

private:
    void Invoke(ActionType action);
    float GetWay() const { return (_endpressPosition - _startPressPosition).Length(); }

    float maxClickDistance = 20, minSwipeDistance = 20; // pixels
    int _allowedActions = 0;
    std::optional<Color> _ownColor;
    Vector2 _startPressPosition, _endpressPosition;
    bool _isInvoked = false;
    BOOST_DESCRIBE_CLASS(SwipeClickHandler, (), (), (), (maxClickDistance, minSwipeDistance, _allowedActions))
};
