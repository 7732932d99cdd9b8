#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/Text.h"
#include "game/inventory/Item.h"
#include "game/ui/framework/View.h"

// One slot of an inventory on the screen. Its item can be tapped, dragged onto another cell, or dragged away.
class InventoryViewCell : public View, public IPointerDown, public IPointerDrag, public IPointerUp, public IPointerClick
{
public:
    // What is dropped onto a dropper, or beside the whole window, goes into the world.
    void Init(const ::Coord& coord, Canvas& canvas, std::vector<Ref<RectTransform>> droppers);
    const ::Coord& Coord() const { return _coord; }
    Item* CurrentItem() const { return _currentItem.Get(); }
    void UpdateView(Item& item, std::shared_ptr<Sprite> sprite);
    void UpdateItemInfo();
    void SetKeys(const std::string& button); // that tap it; empty: none
    void ResetCell();
    void ResetDrag();
    void OnPush() override;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnApplicationFocus(bool) override { ResetDrag(); }

    ViewSignal<Item&> OnItemClickEvent{this}, OnItemDropped{this};
    ViewSignal<Item&, ::Coord> OnItemMove{this};

private:
    Ref<Image> image;
    Ref<Text> countText;
    ::Coord _coord;
    Ref<Canvas> _canvas;
    std::vector<Ref<RectTransform>> _droppers;
    Ref<Item> _currentItem;
    bool _isDragging = false;
    BOOST_DESCRIBE_CLASS(InventoryViewCell, (View), (), (), (image, countText))
};
