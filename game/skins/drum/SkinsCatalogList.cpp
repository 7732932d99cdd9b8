/*
 * Keeps rows on an endless ring addressed by one fractional offset, counted in rows. Drags, the
 * swing after them and tweens all change it through MoveTo, which places the rows and announces
 * each one passed, while Rest ends a movement on a whole row. The row view keeps its lock up to
 * date while it is in use, and the swipe strip cuts a sideways drag into separate steps.
 */
#include "game/skins/drum/SkinsCatalogList.h"

#include "engine/animation/Tween.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(SkinScrollItem)
REGISTER_COMPONENT(SkinsCatalogList)
REGISTER_COMPONENT(SwipePanelDetector)

void SkinScrollItem::OnWake()
{
    View::OnWake();
    _button->clicked.Add(this, [this] { OnItemClick.Raise(*this); });
}

void SkinScrollItem::OnPop()
{
    View::OnPop();
    Skin::OnSkinUnlocked().Add(this, &SkinScrollItem::OnSkinUnlocked);
}

void SkinScrollItem::OnPush()
{
    Skin::OnSkinUnlocked().Remove(this, &SkinScrollItem::OnSkinUnlocked);
    View::OnPush();
}

void SkinScrollItem::Init(std::shared_ptr<Skin> skin)
{
    _currentSkin = std::move(skin);
    _skinName->SetTerm(_currentSkin->Id());
    _lockImg->SetEnabled(!_currentSkin->IsUnlocked());
}

void SkinScrollItem::OnSkinUnlocked(Skin& skin)
{
    // The signal comes for whichever skin was unlocked, and possibly before Init has given this
    // row one.
    if (_currentSkin != nullptr && skin.Id() == _currentSkin->Id())
        _lockImg->SetEnabled(false);
}

void SkinScrollItem::HighlightName(bool isCurrent) { _skinName->SetAlpha(isCurrent ? 1 : 0.6f); }

void SkinsCatalogList::SetRows(std::vector<Ref<RectTransform>> rows)
{
    _rows = std::move(rows);
    _current = 0;
    _speed = 0;
    _isDragging = false;
    Tween::Kill(*this);
    MoveTo(0);
}

// Rows lie in a ring: each at its shorter distance from the middle.
void SkinsCatalogList::MoveTo(float offset)
{
    if (_rows.empty())
        return;
    const int count = int(_rows.size());
    _offset = offset;
    // With 5 rows and offset 0, row 4 gets remainder(4, 5) = -1 and stands one row above the
    // middle instead of four below it.
    for (int i = 0; i < count; ++i)
        if (_rows[std::size_t(i)])
            _rows[std::size_t(i)]->SetAnchoredPosition(
                {0, -rowHeight * std::remainder(float(i) - _offset, float(count))});
    // The offset is not wrapped and may be negative, so the index is brought into range here: -1
    // with 5 rows gives 4.
    const int nearest = ((int(std::lround(_offset)) % count) + count) % count;
    // From row 4 to row 0 of 5 the difference is -4, more than half the ring, so it becomes +1.
    int way = nearest - int(_current);
    if (std::abs(way) * 2 > count)
        way -= way > 0 ? count : -count;
    for (const int step = way > 0 ? 1 : -1; way != 0; way -= step)
    {
        // _current changes before each signal, one row at a time, so a listener that reads
        // Current() finds the row just reached even when one move crosses several.
        _current = std::size_t((int(_current) + step + count) % count);
        Passed.Raise(step);
    }
}

void SkinsCatalogList::Rest(float offset)
{
    constexpr float seconds = 0.2f;
    // Without a speed OnFrame stays idle and does not work against the tween.
    _speed = 0;
    Tween::Kill(*this);
    Tween::To(
        *this, [this] { return _offset; }, [this](float value) { MoveTo(value); }, offset, seconds)
        .SetClock(TweenClock::Real);
}

void SkinsCatalogList::GoTo(std::size_t row)
{
    Rest(_offset + std::remainder(float(row) - _offset, float(_rows.size())));
}

void SkinsCatalogList::Shift(int rows)
{
    const int count = int(_rows.size());
    if (count > 0)
        GoTo(std::size_t((int(_current) + rows % count + count) % count));
}

// Needs at least one row. A row 100 units high and drawn 150 high gives 1.5 * 110 = 165; one
// without height gives 1, so that the caller can divide.
float SkinsCatalogList::PixelsPerRow() const
{
    Vector3 corners[4];
    _rows.front()->GetWorldCorners(corners);
    const float height = (corners[1] - corners[0]).Length();
    return height > 0 ? height * rowHeight / _rows.front()->GetSize().y : 1;
}

void SkinsCatalogList::OnPointerDragPossible(const PointerEvent&)
{
    _speed = 0;
    Tween::Kill(*this);
}

void SkinsCatalogList::OnPointerDrag(const PointerEvent& event)
{
    if (_rows.empty())
        return;
    const float way = event.delta.y / PixelsPerRow();
    const double step = FrameLoop::Current().GetClock().realStep;
    _speed = step > 0 ? std::clamp(way / float(step), -12.0f, 12.0f) : 0;
    MoveTo(_offset + way);
}

void SkinsCatalogList::OnPointerDragEnd(const PointerEvent&)
{
    _isDragging = false;
    if (_speed == 0)
        Rest(std::round(_offset));
}

void SkinsCatalogList::OnFrame()
{
    constexpr float slow = 1.4f; // rows per second
    if (_isDragging || _speed == 0)
        return;
    const auto step = float(FrameLoop::Current().GetClock().realStep);
    // The exponential makes the swing independent of the frame rate: with friction 4 it falls from
    // 12 to 1.4 rows per second in about 0.54 s.
    _speed *= std::exp(-friction * step);
    if (std::abs(_speed) < slow)
        return Rest(std::round(_offset));
    MoveTo(_offset + _speed * step);
}

void SwipePanelDetector::OnPointerDrag(const PointerEvent& event)
{
    const float length = baseSwipeLength * float(Screen::GetWidth()) / 1920, way = event.position.x - _lastMousePos.x;
    if (std::abs(way) < length)
        return;
    // The starting point moves only once a full length is covered, so slow drags add up. On a
    // screen 2400 wide that length is 200 pixels.
    _lastMousePos = event.position;
    (way > 0 ? OnSwipeLeft : OnSwipeRight).Raise();
}
