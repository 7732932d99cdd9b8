/*
 * Turns a press into at most one action, a click or a swipe in one of four directions. Dragging
 * raises the swipe as soon as the way is long enough, without waiting for the release; a click
 * counts only if the way is short.
 */
#include "game/ui/shell/widgets/SwipeClickHandler.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"

REGISTER_COMPONENT(SwipeClickHandler)

SwipeClickHandler::ActionType SwipeClickHandler::GetSwipeDirection() const
{
    const Vector2 way = _endpressPosition - _startPressPosition;
    // The longer part decides, and a tie goes sideways: (30, -40) is a swipe down, (-30, 30) one
    // to the left.
    if (std::abs(way.x) >= std::abs(way.y))
        return way.x < 0 ? ActionType::SwipeLeft : ActionType::SwipeRight;
    return way.y < 0 ? ActionType::SwipeDown : ActionType::SwipeUp;
}

void SwipeClickHandler::SetColor(const Color& color)
{
    auto* image = GetObject().Find<Image>();
    // Kept from the first call, so that later tints multiply the original colour and not each
    // other.
    if (!_ownColor)
        _ownColor = image->GetColor();
    image->SetColor(*_ownColor * color);
}

void SwipeClickHandler::OnPointerDown(const PointerEvent& event)
{
    _isInvoked = false;
    _startPressPosition = _endpressPosition = event.position;
}

void SwipeClickHandler::OnPointerDrag(const PointerEvent& event)
{
    _endpressPosition = event.position;
    if (GetWay() >= minSwipeDistance)
        Invoke(GetSwipeDirection());
}

void SwipeClickHandler::OnPointerClick(const PointerEvent&)
{
    if (GetWay() <= maxClickDistance)
        Invoke(ActionType::Click);
}

void SwipeClickHandler::Invoke(ActionType action)
{
    // A refused action leaves the press open: dragging on in an allowed direction can still count.
    if (!_isInvoked && IsActionAllowed(action))
    {
        _isInvoked = true;
        OnSwipeClick.Raise(action);
    }
}
