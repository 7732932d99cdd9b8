/*
 * Runs a stove whose door and knobs open and close, and on which a quest cooks a capsule in a pot.
 * Every click arrives at Stove::Interact: without the quest it just turns the clicked part, with
 * it PlaceItems fetches pot and capsule from the inventory. Once both are there, Cook runs the
 * steam and the wait, and Complete swaps the capsule for a plant. _isBusy spans all of this up to
 * the end of the heating, so clicks in between do nothing.
 */
#include "game/level/props/Stove.h"

#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/Pot.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(StoveInteractablePart)
REGISTER_COMPONENT(StoveHandle)
REGISTER_COMPONENT(Stove)

using namespace InteractableFlowStateNames;

bool StoveInteractablePart::IsOpened() const { return interactableFlow->State() == Opened; }

void StoveInteractablePart::PlayInteraction()
{
    const std::string& state = interactableFlow->State();
    // A flow in some other state is left as it is.
    if (state == Opened || state == Closed)
        SetState(state == Closed);
}

void StoveInteractablePart::SetState(bool isOpened)
{
    // The state changes at once and the turning follows, so IsOpened already gives the new answer
    // while the part still moves.
    interactableFlow->SetState(isOpened ? Opened : Closed);
    Animate(isOpened ? openedRotation : closedRotation);
}

void StoveInteractablePart::Animate(const Vector3& rotation)
{
    // A quick second click would otherwise leave two tweens pulling the part to different angles.
    _turning.Kill();
    _turning = Tween::Rotate(GetTransform(), rotation, rotationDuration, true);
}

void StoveHandle::OnWake()
{
    if (controlledEffect)
        controlledEffect->SetActive(false);
}

void StoveHandle::SetState(bool isOpened)
{
    // PlayInteraction calls this virtually, so the flame follows the knob however it is turned.
    StoveInteractablePart::SetState(isOpened);
    if (controlledEffect)
        controlledEffect->SetActive(isOpened);
}

bool StoveHandle::IsItemInHeatingTrigger(const SceneObject& item) const { return heaterTrigger->Contains(item); }
Transform& StoveHandle::HeatingRoot() const { return heaterTrigger->GetTransform(); }

void Stove::OnWake()
{
    View::OnWake();
    // The Ref is captured by copy, since the loop's reference does not last until the click.
    for (const Ref<StoveHandle>& each : handles)
        each->InteractableFlow().OnInteracted.Add(this, [this, each] { Interact(each.Get()); });
    door->InteractableFlow().OnInteracted.Add(this, [this] { Interact(door.Get()); });
    interactable->OnInteracted.Add(this, [this] { Interact(nullptr); });
    interactable->SetEnabled(_questActive);
}

void Stove::StartWork()
{
    _questActive = true;
    interactable->SetEnabled(true);
}

void Stove::StopWork()
{
    _questActive = false;
    interactable->SetEnabled(false);
}

void Stove::SetInteractable(bool isInteractable)
{
    for (const Ref<StoveHandle>& each : handles)
        each->SetInteractable(isInteractable);
    door->SetInteractable(isInteractable);
    // The stove itself also needs the quest: if StopWork comes during cooking, the release
    // afterwards leaves it off.
    interactable->SetEnabled(isInteractable && _questActive);
    for (const BackpackItem* each : {static_cast<BackpackItem*>(_placedPotItem.Get()), _placedCapsuleItem.Get()})
        if (WorldItem* usable = each == nullptr ? nullptr : each->GetWorldItem())
            usable->SetEnabled(isInteractable);
}

void Stove::Interact(StoveInteractablePart* source)
{
    if (_isBusy)
        return;
    if (_questActive)
        PlaceItems(source);
    else if (source != nullptr)
        source->PlayInteraction();
}

bool Stove::IsPotInPlace() const
{
    // The trigger is asked anew each time, so a pot that has since left the burner no longer
    // counts.
    return _placedPotItem && _placedPotLocation
        && _placedPotLocation->IsItemInHeatingTrigger(_placedPotItem->GetObject());
}

StoveHandle& Stove::ChooseBurner() const
{
    const auto opened
        = std::find_if(handles.begin(), handles.end(), [](const Ref<StoveHandle>& each) { return each->IsOpened(); });
    // The first open knob wins, else the first of all; handles must not be empty.
    return opened == handles.end() ? *handles.front() : **opened;
}

Task<> Stove::PlaceItems(Ref<StoveInteractablePart> source)
{
    // Set before the first wait, or a second click could place the items twice.
    _isBusy = true;
    bool isPlaced = false;
    if (!IsPotInPlace())
    {
        _placedPotLocation = ChooseBurner();
        const Ref<BackpackItem> pot = co_await TryPlaceItem(ItemType::Pot, _placedPotLocation->HeatingRoot());
        _placedPotItem = dynamic_cast<Pot*>(pot.Get());
        isPlaced = bool(_placedPotItem);
    }
    if (_placedPotItem)
        _placedCapsuleItem = co_await TryPlaceItem(ItemType::CryoCapsule, *_placedPotItem->HeatingRoot());
    // With both items there the stove stays busy until Cook lets it go; otherwise it is free again
    // now.
    _isBusy = _placedPotItem && _placedCapsuleItem;
    if (_isBusy)
    {
        // PlayInteraction toggles, so calling it on an open knob would put the flame out.
        if (!_placedPotLocation->IsOpened())
            _placedPotLocation->PlayInteraction();
        Cook();
    }
    else if (!isPlaced && source)
        source->PlayInteraction();
}

Task<Ref<BackpackItem>> Stove::TryPlaceItem(ItemType type, Ref<Transform> destination)
{
    Item* item = _itemsHolder->FindInInventory(type);
    if (item == nullptr)
        co_return nullptr;
    const Ref<BackpackItem> object = co_await _itemsReferencesMediator->FindReferenceAsync(*item);
    // The destination may vanish during the wait, which is why it is passed as a Ref.
    if (!object || !destination)
        co_return nullptr;
    _playerInteractSystem->InsertItemFromInventory(*object, *destination);
    co_return object;
}

Task<> Stove::Cook()
{
    interactable->SetState("StoveCooking");
    SetInteractable(false);
    const Ref<ParticleSystem> steam = _placedPotItem->HeatingEffect();
    if (steam)
    {
        steam->GetObject().SetActive(true);
        steam->Play();
    }
    co_await Seconds(heatingEffectDuration);
    if (steam)
        steam->Stop();
    _isBusy = false;
    SetInteractable(true);
    // Not awaited: the state below changes without waiting for the plant's object.
    Complete();
    interactable->SetState("StoveDone");
    co_await Seconds(heatingEffectPostDelay);
    if (steam)
        steam->GetObject().SetActive(false);
}

Task<> Stove::Complete()
{
    // The member is emptied first, so nothing here still points to the destroyed capsule and a
    // later click can place another.
    if (BackpackItem* capsule = std::exchange(_placedCapsuleItem, nullptr).Get())
        _itemsReferencesMediator->Destroy(*capsule);
    Item& plant = _inventoryProvider->CreateItem(ItemType::CryoPlant);
    plant.AddAttribute(ItemAttribute::Story);
    const Ref<BackpackItem> object = co_await _itemsReferencesMediator->FindReferenceAsync(plant);
    // The pot may be gone after the wait, and the plant needs its heating root as parent.
    if (!object || !_placedPotItem)
        co_return;
    _itemsReferencesMediator->AddToScene(*object);
    BackpackItemExtentions::InsertIntoParent(*object, *_placedPotItem->HeatingRoot(), false);
}
