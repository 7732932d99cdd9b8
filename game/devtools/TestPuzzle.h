#pragma once

#include "game/minigames/objects/MinigameObjects.h"

class PipeMono;

// A ball of the puzzle; the chosen one is larger.
class TestPiece : public BaseMinigameObject, public IObjectPositionController
{
public:
    void OnWake() override { _initialPosition = GetTransform().GetPosition(); }
    Vector3 InitialPosition() const override { return _initialPosition; }
    void SetPosition(const Vector3& position) override { GetTransform().SetPosition(position); }
    void Select() override;
    void Deselect() override;

private:
    Vector3 _initialPosition;
    BOOST_DESCRIBE_CLASS(TestPiece, (BaseMinigameObject), (), (), ())
};

// Shows the parts of scene puzzles at work: once its wire is joined, each ball goes to the cup of its colour, and the
// wheel turns. The tray takes balls back.
class TestPuzzle : public Component
{
public:
    void OnStart() override;
    bool IsSolved() const { return _isSolved; }

private:
    void TurnWire();
    void Choose(BaseObjectSelector& selector);
    void Put(BaseMinigameSlot& slot);
    TestPiece* TakeChosen(); // out of the slot where it lay; null: none

    std::vector<Ref<BaseObjectSelector>> _pieces;
    std::vector<Ref<BaseMinigameSlot>> _slots;
    Ref<BaseInitialPositionProviderArea> _tray;
    Ref<PipeMono> _wire;
    Ref<BaseSelector> _wireButton;
    Ref<BaseRotator> _wheel;
    bool _isSolved = false;
    BOOST_DESCRIBE_CLASS(TestPuzzle, (), (), (), (_pieces, _slots, _tray, _wire, _wireButton, _wheel))
};
