#pragma once

#include "engine/ui/Pointers.h"

class Collider;

// Parts for puzzles in the scene: pieces that are tapped, slots that hold them, and what turns when it is done. They
// need a collider, or one below them, to be tapped. TestPuzzle puts them together.

struct IMinigameObject
{
    virtual ~IMinigameObject() = default;
    virtual const std::string& ID() const = 0;
    virtual bool IsHighlighted() const = 0;
    virtual bool IsActive() const = 0;
    virtual bool IsSelected() const = 0;
    virtual void Initialize() = 0;
    virtual void Highlight() = 0;
    virtual void RemoveHighlight() = 0;
    virtual void SetActive(bool isActive) = 0;
    virtual void Select() = 0;
    virtual void Deselect() = 0;
};

struct IObjectSelector
{
    virtual ~IObjectSelector() = default;
    virtual bool CanBeSelected() const = 0;
    virtual bool CanBeDeselected() const = 0;
    virtual void Select() = 0;
    virtual void Deselect() = 0;
    Signal<> OnSelect, OnDeselect;
};

// How slots move the pieces.
struct IObjectPositionController
{
    virtual ~IObjectPositionController() = default;
    virtual Vector3 InitialPosition() const = 0; // in the world
    virtual void SetPosition(const Vector3& position) = 0;
};

// Its puzzle calls Initialize before it uses it.
struct IMinigameSlot
{
    virtual ~IMinigameSlot() = default;
    virtual const std::string& TargetObjectID() const = 0;
    virtual bool IsOccupied() const = 0;
    virtual bool IsCanBeSelected() const = 0;
    virtual IObjectPositionController* CurrentObject() const = 0; // null: none
    virtual void Initialize() = 0;
    virtual void SetObject(IObjectPositionController& piece, bool withoutChengePosition = false) = 0;
    virtual void RemoveObject(bool withoutChengePosition = false) = 0;
    virtual void SetCanBeSelected(bool canBeSelected) = 0;
};

class BaseSelector : public Component, public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent&) override { OnSelect.Raise(); }
    Signal<> OnSelect;

private:
    BOOST_DESCRIBE_CLASS(BaseSelector, (), (), (), ())
};

// Base of the pieces.
class BaseMinigameObject : public Component, public IMinigameObject
{
public:
    const std::string& ID() const override { return objectID; }
    bool IsHighlighted() const override { return _isHighlighted; }
    bool IsActive() const override { return _isActive; }
    bool IsSelected() const override { return _isSelected; }
    void Initialize() override {}
    void Select() override { _isSelected = true; }
    void Deselect() override { _isSelected = false; }
    void Highlight() override { _isHighlighted = true; }
    void RemoveHighlight() override { _isHighlighted = false; }
    void SetActive(bool isActive) override { _isActive = isActive; }

private:
    std::string objectID;
    bool _isHighlighted = false, _isActive = false, _isSelected = false;
    BOOST_DESCRIBE_CLASS(BaseMinigameObject, (), (), (), (objectID))
};

// Taps select the piece, and let go of it, as far as both are allowed.
class BaseObjectSelector : public Component, public IObjectSelector, public IPointerClick
{
public:
    bool CanBeSelected() const override { return _canBeSelected; }
    bool CanBeDeselected() const override { return _canBeDeselected; }
    BaseMinigameObject* SelectingObject() const { return selectingObject.Get(); }
    void Select() override;
    void Deselect() override;
    void OnWake() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    Ref<BaseMinigameObject> selectingObject;
    bool canBeSelectedOnStart = false, canBeDeselectedOnStart = false;
    bool _canBeSelected = false, _canBeDeselected = false;
    BOOST_DESCRIBE_CLASS(
        BaseObjectSelector, (), (), (), (selectingObject, canBeSelectedOnStart, canBeDeselectedOnStart))
};

// Holds a piece at its own place, and sends it home when that is taken out.
class BaseMinigameSlot : public Component, public IMinigameSlot
{
public:
    const std::string& TargetObjectID() const override { return targetObjectID; }
    bool IsOccupied() const override { return _isOccupied; }
    bool IsCanBeSelected() const override { return _isCanBeSelected; }
    IObjectPositionController* CurrentObject() const override { return _currentObject.Get(); }
    void Initialize() override;
    virtual void OnSelect() { OnSlotSelected.Raise(*this); }
    void SetObject(IObjectPositionController& piece, bool withoutChengePosition = false) override;
    void RemoveObject(bool withoutChengePosition = false) override;
    void SetCanBeSelected(bool canBeSelected) override;

    Signal<BaseMinigameSlot&> OnSlotSelected;

private:
    Ref<Transform> slotTransform;
    std::string targetObjectID;
    Ref<BaseSelector> slotSelector;
    Ref<Collider> slotCollider;
    bool _isOccupied = false, _isCanBeSelected = false;
    Ref<IObjectPositionController> _currentObject;
    BOOST_DESCRIBE_CLASS(BaseMinigameSlot, (), (), (), (slotTransform, targetObjectID, slotSelector, slotCollider))
};

// Sends each piece that is put there back to where it came from.
class BaseInitialPositionProviderArea : public Component, public IMinigameSlot
{
public:
    const std::string& TargetObjectID() const override { return targetObjectID; }
    bool IsOccupied() const override { return false; }
    bool IsCanBeSelected() const override { return _isCanBeSelected; }
    IObjectPositionController* CurrentObject() const override { return _currentObject.Get(); }
    void Initialize() override;
    virtual void OnSelect() { OnSlotSelected.Raise(*this); }
    void SetObject(IObjectPositionController& piece, bool withoutChengePosition = false) override;
    void RemoveObject(bool = false) override { _currentObject = nullptr; }
    void SetCanBeSelected(bool canBeSelected) override { _isCanBeSelected = canBeSelected; }

    Signal<BaseInitialPositionProviderArea&> OnSlotSelected;

private:
    std::string targetObjectID;
    Ref<BaseSelector> slotSelector;
    bool _isCanBeSelected = false;
    Ref<IObjectPositionController> _currentObject;
    BOOST_DESCRIBE_CLASS(BaseInitialPositionProviderArea, (), (), (), (targetObjectID, slotSelector))
};

class BaseRotator : public Component
{
public:
    void Rotate();
    Signal<> OnComplete;

private:
    bool isLocal = true; // by so much about its own axes; or to there in the world
    float duration = 1; // seconds
    Vector3 EndRotation; // degrees, also more than a turn
    bool useTimescale = false; // or in real time
    BOOST_DESCRIBE_CLASS(BaseRotator, (), (), (), (isLocal, duration, EndRotation, useTimescale))
};
