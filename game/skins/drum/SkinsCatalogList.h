#pragma once

#include "engine/ui/Controls.h"
#include "game/skins/Skin.h"
#include "game/ui/framework/View.h"

class Image;
class Text;

// A name in the list of the older skins catalogue.
class SkinScrollItem : public View
{
public:
    void OnWake() override;
    void OnPop() override;
    void OnPush() override;
    void Init(std::shared_ptr<Skin> skin);
    void HighlightName(bool isCurrent);
    const std::shared_ptr<Skin>& GetSkin() const { return _currentSkin; }
    ViewSignal<SkinScrollItem&> OnItemClick{this};

private:
    void OnSkinUnlocked(Skin& skin);

    Ref<Text> _skinName;
    Ref<Image> _lockImg;
    Ref<Button> _button;
    std::shared_ptr<Skin> _currentSkin;
    BOOST_DESCRIBE_CLASS(SkinScrollItem, (View), (), (), (_skinName, _lockImg, _button))
};

// An endless list of rows: what leaves at one end comes in at the other. The row in the middle is the current one; let
// go, the list comes to rest with a row there.
class SkinsCatalogList : public Component, public IPointerDrag, public IPointerScroll
{
public:
    void SetRows(std::vector<Ref<RectTransform>> rows); // from above; the first one is current
    void GoTo(std::size_t row); // the shorter way
    void Shift(int rows); // down, or up
    std::size_t Current() const { return _current; }
    Signal<int> Passed; // the next row, or the one before (-1), has become the current one

    void OnPointerDragPossible(const PointerEvent&) override;
    void OnPointerDragBegin(const PointerEvent&) override { _isDragging = true; }
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerDragEnd(const PointerEvent&) override;
    void OnPointerScroll(float steps) override { Shift(steps > 0 ? -1 : 1); }
    void OnFrame() override;

private:
    void MoveTo(float offset);
    void Rest(float offset);
    float PixelsPerRow() const;

    float rowHeight = 110, friction = 4; // units; of the swing, per second
    std::vector<Ref<RectTransform>> _rows;
    std::size_t _current = 0;
    float _offset = 0, _speed = 0; // in rows, from the first one; per second
    bool _isDragging = false;
    BOOST_DESCRIBE_CLASS(SkinsCatalogList, (), (), (), (rowHeight, friction))
};

// A strip across which one swipes: once for each length of the way.
class SwipePanelDetector : public Component, public IPointerDrag
{
public:
    void OnPointerDragPossible(const PointerEvent& event) override { _lastMousePos = event.position; }
    void OnPointerDrag(const PointerEvent& event) override;
    Signal<> OnSwipeLeft, OnSwipeRight; // the finger goes the other way: it pulls the drum

private:
    float baseSwipeLength = 160; // pixels of a screen that is 1920 wide
    Vector2 _lastMousePos;
    BOOST_DESCRIBE_CLASS(SwipePanelDetector, (), (), (), (baseSwipeLength))
};
