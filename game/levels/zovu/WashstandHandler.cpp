/*
 * Runs a puzzle in which ducks are put on two places and a row of guards opens once both hold king
 * ducks. A placement accepts a duck from the player, or one found there after loading, and raises
 * OnDuckPlaced. WashstandHandler counts the king ducks, locks the places at two, passes the
 * verdict to the guards and then raises its own OnDuckPlaced, on which CrownSign blinks. Guards
 * and sign also follow the state of a flow, "Open" for the one and "IsGreen" for the other.
 */
#include "game/levels/zovu/WashstandHandler.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/flow/ILoader.h"
#include "game/inventory/ItemType.h"
#include "game/items/Duck.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/PlayerInteractSystem.h"

REGISTER_COMPONENT(WashstandPlacement)
REGISTER_COMPONENT(SecurityDuck)
REGISTER_COMPONENT(SecurityDucksHandler)
REGISTER_COMPONENT(WashstandHandler)
REGISTER_COMPONENT(CrownSign)

void WashstandPlacement::OnStart() { FindDuck(); }

// A king duck of an earlier visit stands there already.
Task<> WashstandPlacement::FindDuck()
{
    // The query waits for the loader, or it could come too early for a duck that is loaded; what
    // it finds goes through Accept like a fresh one and is counted.
    co_await Until([this] { return _loader->IsLoaded(); });
    // The radius of 0.01 finds only what touches the very spot. IsFree is asked for each hit, so a
    // duck with two colliders is accepted once.
    for (Collider* each : Physics::OverlapSphere(GetTransform().GetPosition(), 0.01f))
        if (auto* duck = each->GetObject().Find<Duck>(); duck != nullptr && IsFree())
            Accept(*duck);
}

void WashstandPlacement::Accept(Duck& duck)
{
    _placedDuck = duck;
    SetAimable(false); // else it would cover the duck
    duck.OnTookItem.Add(this, &WashstandPlacement::HandleTaken);
    OnDuckPlaced.Raise(duck);
}

// PlaceDuck asks this too, so the button in the HUD and the act agree.
bool WashstandPlacement::IsCanInteract() const
{
    const auto* held = _playerInteractSystem->ItemInHands();
    return IsFree() && !_isComplete && !_isUsed
        && (_itemsHolder->IsInInventory(ItemType::ToyDuck) || _itemsHolder->IsInInventory(ItemType::KingToyDuck)
            || (held != nullptr && held->Find<Duck>() != nullptr));
}

void WashstandPlacement::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(
        IsCanInteract() ? SpecialButtonStates::Interact : SpecialButtonStates::Inactive);
}

// The duck in his hands, or else the first one that he carries.
Item* WashstandPlacement::FindItem(const Duck* inHands) const
{
    // With a duck in hand only its type counts, so an equal duck from the inventory may be
    // returned; without one either kind will do.
    const auto ducks = _itemsHolder->GetItems(
        [inHands](const Item& item)
        {
            const ItemType type = item.Type();
            return (inHands != nullptr ? type == inHands->GetItemType()
                                       : type == ItemType::ToyDuck || type == ItemType::KingToyDuck)
                && InventoryExtension::IsInInventory(item);
        });
    return ducks.empty() ? nullptr : ducks.front();
}

Task<> WashstandPlacement::PlaceDuck()
{
    if (!IsCanInteract())
        co_return;
    const auto* held = _playerInteractSystem->ItemInHands();
    const Duck* inHands = held == nullptr ? nullptr : held->Find<Duck>();
    if (held != nullptr && inHands == nullptr)
        co_return;
    Item* item = FindItem(inHands);
    if (item == nullptr)
        co_return;
    _isUsed = true; // a second use finds it begun
    const Ref<BackpackItem> found = co_await _itemsReferencesMediator->FindReferenceAsync(item);
    _isUsed = false;
    auto* duck = dynamic_cast<Duck*>(found.Get());
    // The place is asked again after the wait, which may have changed it; a reference that is no
    // Duck ends the attempt too.
    if (duck == nullptr || !IsFree())
        co_return;
    _playerInteractSystem->InsertItemFromInventory(*duck, GetTransform());
    duck->GetTransform().SetRotation(Quaternion::Euler({0, 180, 0}));
    Accept(*duck);
}

void WashstandPlacement::HandleTaken(Duck& duck)
{
    if (&duck != _placedDuck.Get())
        return;
    duck.OnTookItem.Remove(this, &WashstandPlacement::HandleTaken);
    _placedDuck = {};
    SetAimable(true);
    OnDuckTaken.Raise(duck);
}

void WashstandPlacement::SetAimable(bool isAimable)
{
    if (auto* collider = GetObject().Find<Collider>())
        collider->SetEnabled(isAimable);
}

static const AnimatorName Closed = "Close";

void SecurityDuck::Open()
{
    // A moment left running would shut the guard again when its 1.5 seconds are up.
    StopRoutine(std::exchange(_moment, nullptr));
    _animator->SetBool(Closed, false);
}

void SecurityDuck::Close() { _animator->SetBool(Closed, true); }

void SecurityDuck::TempOpen()
{
    // A guard already open, for good or for a moment, is left alone, so a second wrong duck does
    // not prolong the moment.
    if (_animator->GetBool(Closed))
        _moment = StartRoutine(OpenForAMoment());
}

Routine SecurityDuck::OpenForAMoment()
{
    _animator->SetBool(Closed, false);
    co_await Seconds(1.5f);
    _animator->SetBool(Closed, true);
    _moment = nullptr;
}

void SecurityDucksHandler::OnWake()
{
    _interactable->OnStateChange.Add(this, &SecurityDucksHandler::HandleStateChange);
}

void SecurityDucksHandler::HandleStateChange()
{
    if (_interactable->State() == "Open")
    {
        // Opening is final for the flow: later states no longer reach this handler, so they cannot
        // close the row.
        _interactable->OnStateChange.Remove(this, &SecurityDucksHandler::HandleStateChange);
        return OpenRow();
    }
    for (const Ref<SecurityDuck>& each : _securityDucks)
        each->Close();
    Quack("event:/GeneralCity/Sewerage/Duck/DuckIdle");
}

void SecurityDucksHandler::OpenRow()
{
    _blockCollider->SetEnabled(false);
    for (const Ref<SecurityDuck>& each : _securityDucks)
        each->Open();
    Quack("event:/GeneralCity/Sewerage/Duck/DuckIdle");
}

void SecurityDucksHandler::SetState(bool isComplete, const Duck* duck)
{
    // The cast also fails on null. A first king duck passes it but is met with silence, for the
    // count is 1; the second makes it 2 and opens the row.
    if (dynamic_cast<const KingDuck*>(duck) == nullptr)
    {
        for (const Ref<SecurityDuck>& each : _securityDucks)
            each->TempOpen();
        Quack("event:/GeneralCity/Sewerage/Duck/DuckIdle");
        return Quack("event:/GeneralCity/Sewerage/Duck/DuckClose");
    }
    if (!isComplete)
        return;
    OpenRow();
    Quack("event:/GeneralCity/Sewerage/Duck/DuckYes");
}

void SecurityDucksHandler::Quack(const std::string& path) const
{
    _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}

void WashstandHandler::CheckAuthored(const JsonIn& in) const
{
    // The number must agree with the 2 in IsComplete().
    if (_placements.size() != 2)
        in.Report("needs two places, for two king ducks");
}

void WashstandHandler::OnWake()
{
    for (const Ref<WashstandPlacement>& each : _placements)
    {
        each->OnDuckPlaced.Add(this, &WashstandHandler::HandlePlaced);
        each->OnDuckTaken.Add(this, &WashstandHandler::HandleTaken);
    }
}

void WashstandHandler::HandlePlaced(Duck& duck)
{
    // Only king ducks count, here and in HandleTaken: king placed, plain duck placed, plain duck
    // taken, king placed gives 1, 1, 1, 2.
    if (dynamic_cast<KingDuck*>(&duck) != nullptr)
        ++_currentDucksCount;
    if (IsComplete())
        for (const Ref<WashstandPlacement>& each : _placements)
        {
            each->SetIsComplete(true);
            if (auto* king = dynamic_cast<KingDuck*>(each->PlacedDuck()))
                king->InteractableFlow()->SetState("IsComplete");
        }
    // Kept before the signal is raised, because CrownSign reads LastDuck() to pick its colour.
    _lastDuck = duck;
    _securityDucks->SetState(IsComplete(), &duck);
    OnDuckPlaced.Raise();
}

void WashstandHandler::HandleTaken(Duck& duck)
{
    if (dynamic_cast<KingDuck*>(&duck) != nullptr)
        --_currentDucksCount;
}

void CrownSign::OnWake()
{
    _material = _renderer->GetMaterial();
    _startColor = _material->GetColor();
    _interactable->OnStateChange.Add(this, &CrownSign::HandleStateChange);
    _washstandHandler->OnDuckPlaced.Add(this, &CrownSign::HandlePlaced);
}

void CrownSign::SetColor(const Color& color)
{
    _material->SetColor(color);
    if (_emissiveSprite)
        _emissiveSprite->color = color;
}

void CrownSign::HandleStateChange()
{
    if (_interactable->State() != "IsGreen")
        return SetColor(_startColor);
    // Ended first, or the blink would put the start colour back over the green.
    StopRoutine(std::exchange(_blinking, nullptr));
    SetColor({0, 1, 0, 1});
    // Green is the last word: without these two removals the next duck or state would change the
    // colour.
    _interactable->OnStateChange.Remove(this, &CrownSign::HandleStateChange);
    _washstandHandler->OnDuckPlaced.Remove(this, &CrownSign::HandlePlaced);
}

void CrownSign::HandlePlaced()
{
    StopRoutine(std::exchange(_blinking, nullptr));
    _blinking = StartRoutine(
        Blink(dynamic_cast<const KingDuck*>(_washstandHandler->LastDuck()) != nullptr ? Color{0, 1, 0, 1}
                                                                                      : Color{1, 0, 0, 1}));
}

Routine CrownSign::Blink(Color color)
{
    // With 2 seconds and 0.1 for each half it makes about ten flashes. The time is checked only
    // between whole flashes, so the blink ends on the start colour.
    const double end = FrameLoop::Current().GetClock().time + _blinkTime;
    while (FrameLoop::Current().GetClock().time < end)
    {
        SetColor(color);
        co_await Seconds(0.1f);
        SetColor(_startColor);
        co_await Seconds(0.1f);
    }
}
