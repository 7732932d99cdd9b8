/*
 * A small puzzle driven by selection events. OnStart prepares the wire, the slots and the tray and
 * connects their events; turning the wire decides whether the balls can be chosen at all. A click
 * on a slot or on the tray then moves the chosen ball there, and both go through TakeChosen. Each
 * ball put into a slot leads to a new check for the solution.
 */
#include "game/devtools/TestPuzzle.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "game/minigames/pipes/PipeMono.h"

REGISTER_COMPONENT(TestPiece)
REGISTER_COMPONENT(TestPuzzle)

void TestPiece::Select()
{
    BaseMinigameObject::Select();
    // A fixed scale, not a factor on the present one: choosing the ball twice doesn't make it grow
    // twice.
    GetTransform().SetLocalScale(Vector3::one * 1.35f);
}

void TestPiece::Deselect()
{
    BaseMinigameObject::Deselect();
    GetTransform().SetLocalScale(Vector3::one);
}

void TestPuzzle::OnStart()
{
    const auto pipes = Assets::Load<Template>("PipesManager");
    _wire->Init(*pipes->Find<PipesManager>()->Find("━"));
    _wire->DelayedRotation(); // upright
    _wire->SetNormalSprite();
    _wireButton->OnSelect.Add(this, &TestPuzzle::TurnWire);
    // The lambda holds a copy of the reference, since the loop's variable is gone by the time
    // somebody clicks.
    for (const auto& each : _pieces)
        each->OnSelect.Add(this, [this, each] { Choose(*each); });
    for (const auto& each : _slots)
    {
        each->Initialize();
        each->OnSlotSelected.Add(this, &TestPuzzle::Put);
    }
    _tray->Initialize();
    _tray->OnSlotSelected.Add(this,
        [this](BaseInitialPositionProviderArea& tray)
        {
            if (TestPiece* piece = TakeChosen())
                tray.SetObject(*piece);
        });
}

void TestPuzzle::TurnWire()
{
    _wire->DelayedRotation();
    // Both ends must be open. One more turn can part the wire again, and then the balls are
    // switched off again, too.
    const bool isJoined = _wire->leftPath.enabled && _wire->rightPath.enabled;
    isJoined ? _wire->SetConnectSprite() : _wire->SetNormalSprite();
    for (const auto& each : _pieces)
        each->SelectingObject()->SetActive(isJoined);
}

// Keeps at most one ball chosen. TakeChosen relies on this, as it takes the first selected one it
// finds.
void TestPuzzle::Choose(BaseObjectSelector& selector)
{
    for (const auto& each : _pieces)
        if (each != &selector && each->SelectingObject()->IsSelected())
            each->Deselect();
}

TestPiece* TestPuzzle::TakeChosen()
{
    const auto chosen = std::find_if(
        _pieces.begin(), _pieces.end(), [](const auto& each) { return each->SelectingObject()->IsSelected(); });
    if (chosen == _pieces.end())
        return nullptr;
    (*chosen)->Deselect();
    auto* piece = dynamic_cast<TestPiece*>((*chosen)->SelectingObject());
    // The ball leaves its old slot before it goes anywhere else; otherwise two slots would hold
    // the same one.
    for (const auto& slot : _slots)
        if (slot->CurrentObject() == piece)
            slot->RemoveObject();
    return piece;
}

void TestPuzzle::Put(BaseMinigameSlot& slot)
{
    TestPiece* piece = TakeChosen();
    if (piece == nullptr || slot.IsOccupied())
        return;
    slot.SetObject(*piece);
    const bool isSolved = std::all_of(_slots.begin(), _slots.end(),
        [](const auto& each)
        {
            const auto* held = dynamic_cast<TestPiece*>(each->CurrentObject());
            // An empty slot counts as wrong: with two of three balls in place the puzzle is still
            // unsolved.
            return held != nullptr && held->ID() == each->TargetObjectID();
        });
    // The exchange runs only when the puzzle is solved. It returns the old value, so the first
    // time it gives false and the wheel turns; after that it gives true and the method ends here.
    if (!isSolved || std::exchange(_isSolved, true))
        return;
    _wheel->Rotate();
    for (const auto& each : _slots)
        each->SetCanBeSelected(false);
}
