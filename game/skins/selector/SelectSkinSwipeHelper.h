#pragma once

#include "engine/ui/Pointers.h"

// Turns a drag across its element into swipes: once each, or all the way with how far it has come.
class SelectSkinSwipeHelper : public Component, public IPointerDrag
{
public:
    enum class SwipeMode
    {
        None = 0,
        Discrete = 1,
        Continuous = 2
    };
    BOOST_DESCRIBE_NESTED_ENUM(SwipeMode, None, Discrete, Continuous)

    void OnPointerDragPossible(const PointerEvent& event) override;
    void OnPointerDragBegin(const PointerEvent&) override { OnSwipeStart.Raise(); }
    void OnPointerDrag(const PointerEvent& event) override;

    Signal<> OnSwipeStart;
    Signal<> OnSwipeLeftDiscrete, OnSwipeRightDiscrete, OnSwipeUpDiscrete, OnSwipeDownDiscrete;
    // 1: as far as the base distance.
    Signal<float> OnSwipeLeftContinuous, OnSwipeRightContinuous, OnSwipeUpContinuous, OnSwipeDownContinuous;

private:
    void Follow(float way, SwipeMode mode, bool& isHandled, Signal<>& forth, Signal<>& back, Signal<float>& farForth,
        Signal<float>& farBack) const;

    float minDiscreteSwipeDistance = 100, baseContinuousSwipeDistance = 100; // pixels
    SwipeMode horizontalSwipeMode = SwipeMode::None, verticalSwipeMode = SwipeMode::None;
    Vector2 _startPosition;
    bool _swipeHandledHorizontal = false, _swipeHandledVertical = false;
    BOOST_DESCRIBE_CLASS(SelectSkinSwipeHelper, (), (), (),
        (minDiscreteSwipeDistance, baseContinuousSwipeDistance, horizontalSwipeMode, verticalSwipeMode))
};
