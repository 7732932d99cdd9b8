/*
 * Slides the content under the view, driven by finger, wheel or its own swing. The two are
 * measured anew each time as a Room, and Move shifts the content's anchored position, dropping the
 * axis that is switched off. OnPointerDrag gathers the finger's way in _dragged, OnFrame makes a
 * velocity of it and lets that run out after the release, and OnLate updates the bar and raises
 * changed when position or sizes differ from those last seen.
 */
#include "engine/ui/ScrollView.h"

#include "engine/frame/Frame.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(ScrollView)

static constexpr float slowest = 5; // slower swings end
static constexpr float stretch = 0.35f; // of the finger's way, where the content is pulled too far

// Both are compared in the view's own space. Content 300 high in a view of 100 has hidden.y 200;
// passed.y is 200 at the top and 0 at the bottom. Differences below 0.01 become 0, or rounding
// noise would count as excess and slow the finger.
ScrollView::Room ScrollView::GetRoom() const
{
    if (!_content)
        return {};
    const Rect view = GetRectTransform().GetRect();
    Vector3 corners[4];
    _content->GetWorldCorners(corners);
    const Vector3 low = GetTransform().InverseTransformPoint(corners[0]);
    const Vector3 high = GetTransform().InverseTransformPoint(corners[2]);
    const auto round = [](float value) { return std::abs(value) < 0.01f ? 0 : value; };
    return {{round(high.x - low.x - view.width), round(high.y - low.y - view.height)},
        {round(view.x - low.x), round(view.y - low.y)}};
}

// A passed.x of -30 means that the content begins 30 to the right of the view's left side; the
// result, -30, moves it back. Content 40 too short has its top in place when passed.y is -40.
Vector2 ScrollView::Room::GetExcess() const
{
    // What is shorter than the view stays at its left and top.
    return {passed.x - std::clamp(passed.x, 0.0f, std::max(0.0f, hidden.x)),
        passed.y - (hidden.y > 0 ? std::clamp(passed.y, 0.0f, hidden.y) : hidden.y)};
}

Vector2 ScrollView::GetNormalizedPosition() const
{
    const Room room = GetRoom();
    return {
        room.hidden.x > 0 ? room.passed.x / room.hidden.x : 0, room.hidden.y > 0 ? room.passed.y / room.hidden.y : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position)
{
    const Room room = GetRoom();
    _velocity = {};
    Move(room.passed
        - Vector2{std::max(0.0f, room.hidden.x) * position.x, room.hidden.y * (room.hidden.y > 0 ? position.y : 1)});
}

void ScrollView::Move(Vector2 way)
{
    way = Along(way);
    if (_content && !(way == Vector2()))
        _content->SetAnchoredPosition(_content->GetAnchoredPosition() + way);
}

void ScrollView::OnPointerDrag(const PointerEvent& event)
{
    const RectTransform& rect = GetRectTransform();
    const Vector2 way = Along(rect.ToLocal(event.position) - rect.ToLocal(event.position - event.delta));
    const Vector2 excess = GetRoom().GetExcess();
    Move({excess.x == 0 ? way.x : way.x * stretch, excess.y == 0 ? way.y : way.y * stretch});
    // The whole way counts, not the shortened one. OnFrame empties this once a frame, so a resting
    // finger lets the velocity sink.
    _dragged += way;
}

void ScrollView::OnPointerScroll(float steps)
{
    Move(_isVertical ? Vector2{0, -steps * _wheelStep} : Vector2{steps * _wheelStep, 0});
    Move(GetRoom().GetExcess());
}

void ScrollView::OnFrame()
{
    const auto step = float(FrameLoop::Current().GetClock().realStep);
    if (!_isMoving || step <= 0)
        return;
    if (_isDragged)
    {
        _velocity = Lerp(_velocity, std::exchange(_dragged, {}) / step, step * 15);
        return;
    }
    Move(_velocity * step);
    const Vector2 excess = Along(GetRoom().GetExcess());
    const bool isHome = excess.Length() < 0.5f;
    // The exponential makes the return independent of the frame rate: at 12 per second a step of
    // 0.05 covers about 45 % of the excess.
    Move(isHome ? excess : excess * (1 - std::exp(-_returnSpeed * step)));
    _velocity = _velocity * std::exp(-(isHome ? _friction : 5 * _friction) * step);
    if (_velocity.Length() < slowest)
        _velocity = {};
    _isMoving = !isHome || !(_velocity == Vector2());
}

void ScrollView::OnLate()
{
    if (!_content)
        return;
    const std::array now{_content->GetAnchoredPosition(), _content->GetSize(), GetRectTransform().GetSize()};
    if (now == _seen)
        return;
    // Zeros in _seen mean that nothing was told yet: the bar is set, but changed is not raised.
    const bool isFirst = std::exchange(_seen, now) == std::array<Vector2, 3>{};
    ShowBar();
    if (!isFirst)
        changed.Raise(GetNormalizedPosition());
}

void ScrollView::OnDisable()
{
    _velocity = {};
    _isDragged = false;
    RectMask::OnDisable();
}

void ScrollView::ShowBar()
{
    if (!_bar)
        return;
    const Room room = GetRoom();
    const Vector2 view = GetRectTransform().GetSize();
    // View 100, hidden 300 and passed 150 make a whole of 400, so the bar spans 0.375 to 0.625.
    const auto part = [](float view, float hidden, float passed) -> std::pair<float, float>
    {
        const float whole = view + std::max(0.0f, hidden);
        const float low = hidden > 0 ? std::clamp(passed, 0.0f, hidden) / whole : 0;
        return {low, low + view / whole};
    };
    const auto [low, high]
        = _isVertical ? part(view.y, room.hidden.y, room.passed.y) : part(view.x, room.hidden.x, room.passed.x);
    _bar->GetObject().SetActive((_isVertical ? room.hidden.y : room.hidden.x) > 0.5f);
    if (_isVertical)
        _bar->SetAnchors({1, low}, {1, high});
    else
        _bar->SetAnchors({low, 0}, {high, 0});
}
