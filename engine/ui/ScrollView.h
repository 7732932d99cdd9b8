#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Pointers.h"

// Moves its "content" behind its own rectangle: under the finger, on by itself after a swing, and back when it was
// pulled too far. "bar" is an element that shows which part is in sight.
class ScrollView : public RectMask, public IPointerDrag, public IPointerScroll
{
public:
    void SetContent(Ref<RectTransform> content) { _content = std::move(content); }
    Vector2 GetNormalizedPosition() const; // 0, 0: the left end and the bottom; beyond while it is pulled too far
    void SetNormalizedPosition(Vector2 position);
    Vector2 GetVelocity() const { return _velocity; } // units per second
    void SetVelocity(Vector2 velocity) { _velocity = velocity, _isMoving = true; }

    void OnPointerDragPossible(const PointerEvent&) override { _velocity = {}; }
    void OnPointerDragBegin(const PointerEvent&) override { _isDragged = _isMoving = true; }
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerDragEnd(const PointerEvent&) override { _isDragged = false; }
    void OnPointerScroll(float steps) override;
    void OnFrame() override;
    void OnLate() override;
    void OnDisable() override;

    Signal<Vector2> changed; // the normalised position: once in a frame in which the content has moved or changed size

private:
    struct Room
    {
        Vector2 hidden; // how much more there is than fits; negative: how much less
        Vector2 passed; // of it, at the left and below
        Vector2 GetExcess() const; // the content's way back to where it belongs
    };
    Room GetRoom() const;
    Vector2 Along(Vector2 way) const { return {_isHorizontal ? way.x : 0, _isVertical ? way.y : 0}; }
    void Move(Vector2 way);
    void ShowBar();

    Ref<RectTransform> _content, _bar;
    bool _isHorizontal = false, _isVertical = true;
    float _wheelStep = 90;
    float _friction = 3; // of the swing, per second
    float _returnSpeed = 12; // per second
    bool _isDragged = false, _isMoving = false;
    Vector2 _velocity;
    Vector2 _dragged; // in this frame
    std::array<Vector2, 3> _seen; // position and sizes that were last told
    BOOST_DESCRIBE_CLASS(
        ScrollView, (), (), (), (_content, _bar, _isHorizontal, _isVertical, _wheelStep, _friction, _returnSpeed))
};
