/*
 * Measures each drag from the position stored when it becomes possible, picks the longer axis anew
 * on every move and raises that axis's signals as its mode asks. A discrete swipe fires once per
 * axis until the next start position is stored.
 */
#include "game/skins/selector/SelectSkinSwipeHelper.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(SelectSkinSwipeHelper)

void SelectSkinSwipeHelper::OnPointerDragPossible(const PointerEvent& event)
{
    _startPosition = event.position;
    _swipeHandledHorizontal = _swipeHandledVertical = false;
}

void SelectSkinSwipeHelper::OnPointerDrag(const PointerEvent& event)
{
    const Vector2 way = event.position - _startPosition;
    // A tie goes to the horizontal axis.
    if (std::abs(way.x) >= std::abs(way.y))
        Follow(way.x, horizontalSwipeMode, _swipeHandledHorizontal, OnSwipeRightDiscrete, OnSwipeLeftDiscrete,
            OnSwipeRightContinuous, OnSwipeLeftContinuous);
    else
        Follow(way.y, verticalSwipeMode, _swipeHandledVertical, OnSwipeUpDiscrete, OnSwipeDownDiscrete,
            OnSwipeUpContinuous, OnSwipeDownContinuous);
}

void SelectSkinSwipeHelper::Follow(float way, SwipeMode mode, bool& isHandled, Signal<>& forth, Signal<>& back,
    Signal<float>& farForth, Signal<float>& farBack) const
{
    // With a base distance of 100, a way of -150 raises farBack with 1.5.
    if (mode == SwipeMode::Continuous)
        (way > 0 ? farForth : farBack)
            .Raise(baseContinuousSwipeDistance > 0 ? std::abs(way) / baseContinuousSwipeDistance : 1);
    else if (mode == SwipeMode::Discrete && !isHandled && std::abs(way) > minDiscreteSwipeDistance)
    {
        isHandled = true;
        (way > 0 ? forth : back).Raise();
    }
}
