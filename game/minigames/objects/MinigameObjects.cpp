/*
 * Turns taps in the scene into selected pieces, filled slots and turning objects. A tap reaches a
 * selector, which changes its piece or raises a signal that the slot passes on with itself as the
 * argument. Slots know pieces only as something with a position and a place to go home to. They
 * hear no taps until Initialize has subscribed them to their selector.
 */
#include "game/minigames/objects/MinigameObjects.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(BaseSelector)
REGISTER_COMPONENT(BaseObjectSelector)
REGISTER_COMPONENT(BaseMinigameSlot)
REGISTER_COMPONENT(BaseInitialPositionProviderArea)
REGISTER_COMPONENT(BaseRotator)

void BaseObjectSelector::OnWake()
{
    // The start values can only grant: false leaves a flag as it is.
    _canBeSelected = _canBeSelected || canBeSelectedOnStart;
    _canBeDeselected = _canBeDeselected || canBeDeselectedOnStart;
}

void BaseObjectSelector::OnPointerClick(const PointerEvent&)
{
    if (!selectingObject || !selectingObject->IsActive())
        return;
    if (_canBeSelected && !selectingObject->IsSelected())
        Select();
    else if (_canBeDeselected && selectingObject->IsSelected())
        Deselect();
}

// Skips the checks that a tap goes through, so selectingObject must be set. Listeners are told
// last and find the piece already changed.
void BaseObjectSelector::Select()
{
    selectingObject->Select();
    OnSelect.Raise();
}

void BaseObjectSelector::Deselect()
{
    selectingObject->Deselect();
    OnDeselect.Raise();
}

void BaseMinigameSlot::Initialize()
{
    _isCanBeSelected = true;
    slotSelector->OnSelect.Add(this, [this] { OnSelect(); });
}

void BaseMinigameSlot::SetCanBeSelected(bool canBeSelected)
{
    _isCanBeSelected = canBeSelected;
    // OnSelect doesn't look at the flag, it is the collider that keeps taps away.
    slotCollider->SetEnabled(canBeSelected);
}

void BaseMinigameSlot::SetObject(IObjectPositionController& piece, bool)
{
    _currentObject = piece;
    piece.SetPosition(slotTransform->GetPosition());
    _isOccupied = true;
}

void BaseMinigameSlot::RemoveObject(bool)
{
    // An empty slot has no piece to send home and is just marked free.
    if (const auto piece = std::exchange(_currentObject, nullptr))
        piece->SetPosition(piece->InitialPosition());
    _isOccupied = false;
}

void BaseInitialPositionProviderArea::Initialize()
{
    slotSelector->OnSelect.Add(this, [this] { OnSelect(); });
}

void BaseInitialPositionProviderArea::SetObject(IObjectPositionController& piece, bool)
{
    _currentObject = piece;
    // The piece goes home at once but stays the current object until another comes or RemoveObject
    // is called.
    piece.SetPosition(piece.InitialPosition());
}

void BaseRotator::Rotate()
{
    Transform& self = GetTransform();
    // Shared by both callbacks: the first stores the starting angles, the second blends from them.
    // From 10 to 90 degrees, half way gives 10 + 80 * 0.5 = 50.
    const auto from = std::make_shared<Vector3>();
    const Tween turn = isLocal
        ? Tween::RotateBy(self, EndRotation, duration)
        : Tween::Make(
            self, duration, [&self, from] { *from = self.GetEulerAngles(); },
            [&self, from, to = EndRotation](float part) { self.SetEulerAngles(*from + (to - *from) * part); });
    turn.SetClock(useTimescale ? TweenClock::Game : TweenClock::Real).OnComplete([this] { OnComplete.Raise(); });
}
