/*
 * Shows one item with its count and turns pointer input into signals for whoever owns the cell.
 * UpdateView binds an item and ResetCell lets it go; between the two the cell listens to the
 * item's CountEvent. A press lifts the picture onto the canvas, dragging moves it, and the release
 * puts it back before deciding between a drop, a move and nothing.
 */
#include "game/ui/inventory/InventoryViewCell.h"

#include "engine/ui/KeyPress.h"

REGISTER_COMPONENT(InventoryViewCell)

void InventoryViewCell::Init(const ::Coord& coord, Canvas& canvas, std::vector<Ref<RectTransform>> droppers)
{
    _coord = coord;
    _canvas = canvas;
    _droppers = std::move(droppers);
    ResetCell();
}

void InventoryViewCell::SetKeys(const std::string& button)
{
    GetObject().Find<KeyPress>()->SetButton(button);
    GetObject().FindInChildren<KeyCap>(true)->SetButton(button);
}

void InventoryViewCell::OnPush()
{
    View::OnPush();
    SetKeys({});
}

void InventoryViewCell::UpdateView(Item& item, std::shared_ptr<Sprite> sprite)
{
    // Unsubscribes from the previous item first. Even when the same item is shown again, its
    // CountEvent holds this handler once.
    ResetCell();
    _currentItem = item;
    item.CountEvent.Add(this, &InventoryViewCell::UpdateItemInfo);
    // Has to come before the next line, which moves the sprite away and leaves the pointer null.
    image->SetEnabled(sprite != nullptr);
    image->SetSprite(std::move(sprite));
    UpdateItemInfo();
}

void InventoryViewCell::UpdateItemInfo()
{
    const int count = _currentItem ? _currentItem->Count() : 0;
    // A single item shows no number: a count of 1 gives an empty text, 5 gives "5".
    countText->SetText(count > 1 ? std::to_string(count) : "");
}

void InventoryViewCell::ResetCell()
{
    ResetDrag();
    if (_currentItem)
        _currentItem->CountEvent.Remove(this, &InventoryViewCell::UpdateItemInfo);
    _currentItem = nullptr;
    image->SetEnabled(false);
    UpdateItemInfo();
}

// Above everything else of its window while it is dragged.
void InventoryViewCell::OnPointerDown(const PointerEvent&)
{
    if (!_currentItem || !_canvas)
        return;
    _isDragging = true;
    image->GetTransform().SetParent(&_canvas->GetTransform());
}

void InventoryViewCell::OnPointerDrag(const PointerEvent& event)
{
    if (_isDragging)
        image->GetRectTransform().SetAnchoredPosition(_canvas->GetRectTransform().ToLocal(event.position));
}

void InventoryViewCell::ResetDrag()
{
    // Reads and clears the flag in one step, so a call without a drag, as from ResetCell, leaves
    // the picture alone.
    if (!std::exchange(_isDragging, false))
        return;
    image->GetTransform().SetParent(&GetTransform());
    image->GetTransform().SetSiblingIndex(0);
    image->GetRectTransform().SetAnchoredPosition({});
}

void InventoryViewCell::OnPointerUp(const PointerEvent& event)
{
    ResetDrag();
    if (!_currentItem || !_canvas || event.isCancelled)
        return;
    const RectTransform* hit = _canvas->Hit(event.position);
    const auto isHit = [hit](const Ref<RectTransform>& dropper) { return dropper.Get() == hit; };
    if (hit == nullptr || std::any_of(_droppers.begin(), _droppers.end(), isHit))
        return OnItemDropped.Raise(*_currentItem);
    // Only a hit on another cell's own object moves the item. A plain tap ends on this cell and
    // raises nothing here.
    const auto* cell = hit->GetObject().Find<InventoryViewCell>();
    if (cell != nullptr && cell != this)
        OnItemMove.Raise(*_currentItem, cell->_coord);
}

void InventoryViewCell::OnPointerClick(const PointerEvent&)
{
    if (_currentItem)
        OnItemClickEvent.Raise(*_currentItem);
}
