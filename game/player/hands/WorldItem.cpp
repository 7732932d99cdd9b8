/*
 * Lets an object be used, taken into the hand or the inventory, and brought back when it gets out
 * of reach. Interact asks the children first; TakeItemAnimation checks the player's state,
 * TakeItemLogic decides between inventory and hand, and PlaceItemLogic sets the grip and marks the
 * item as owned. From then on OnFixedStep checks whether it has come to rest where it can be
 * taken. The same step records the velocity by which OnContact judges a hit.
 */
#include "game/player/hands/WorldItem.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/core/constants/Layers.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/SkinBox.h"
#include "game/items/Trap.h"
#include "game/level/interaction/InteractionBridge.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerAnimation.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/HandReach.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/analytics/ResourceEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(WorldItem)

static constexpr float deepestFall = 60; // metres beneath the player: no level reaches so far down
static constexpr float stillSpeed = 0.05f; // metres a second
static constexpr double restSeconds = 3;
static constexpr float trapReach = 1; // metres

void WorldItem::OnStart()
{
    if (destroyRigidBodyOnStart)
        if (::Rigidbody* body = Rigidbody())
            body->Destroy();
}

::Rigidbody* WorldItem::Rigidbody() const
{
    // Looked up again as long as there is none, so a body added later by CreateRigidBody is found
    // too.
    if (!_rigidbody)
        _rigidbody = GetObject().Find<::Rigidbody>();
    return _rigidbody.Get();
}

void WorldItem::CreateRigidBody()
{
    if (Rigidbody() == nullptr)
        GetObject().Add<::Rigidbody>();
}

// Using.

bool WorldItem::IsTakeable() const { return IsTakeAllowed && GetObject().Find<SkinBox>() == nullptr; }

void WorldItem::Interact()
{
    // The flag is up while the children are being asked, so a child that calls back into this
    // object doesn't start a second round. If a usable child was found, the item itself is neither
    // reported as used nor taken.
    if (_isInteracting || !IsEnabled() || (!IgnoreChildInteraction && ForwardToChildren()))
        return;
    OnInteracted.Raise();
    if (IsTakeable())
        TakeItemAnimation();
}

bool WorldItem::ForwardToChildren()
{
    // Gathered before the first call, and as references, because an interaction may destroy other
    // children or change the hierarchy that is being searched.
    std::vector<Ref<IInteractable>> usable;
    for (IInteractable* each : GetObject().FindAllInChildren<IInteractable>())
    {
        const auto* component = dynamic_cast<Component*>(each);
        // Components on this same object are left out, this one among them; only those further
        // down count.
        if (component != nullptr && component->IsEnabled() && &component->GetObject() != &GetObject()
            && dynamic_cast<InteractionBridge*>(each) == nullptr)
            usable.emplace_back(each);
    }
    _isInteracting = true;
    for (const Ref<IInteractable>& each : usable)
        if (each)
            each->Interact();
    _isInteracting = false;
    return !usable.empty();
}

void WorldItem::OnPointerClick(const PointerEvent&)
{
    // A click takes the item directly: the children aren't asked and OnInteracted isn't raised.
    if (IsTakeable())
        TakeItemAnimation();
}

void WorldItem::UpdateHud()
{
    if (_playerController == nullptr || !IsEnabled())
        return;
    InputSystem& input = _playerInteractSystem->InputSystem();
    if (!IsTakeAllowed)
        return input.SetSpecialButtonState(SpecialButtonStates::Interact);
    input.SetSpecialButtonState(SpecialButtonStates::TakeItem);
    _playerAction->PushPullHint.Raise();
}

void WorldItem::OnFixedStep()
{
    ::Rigidbody* body = Rigidbody();
    // Without a body, or with a kinematic one, the velocity is zero. That also keeps the first
    // branch below from dereferencing a null body, since it needs a downward speed.
    _velocity = body == nullptr || body->IsKinematic() ? Vector3() : body->GetVelocity();
    // Holds for items he never owned as well: with the player at a height of 10, anything still
    // falling below -50 is brought back.
    if (_velocity.y < 0 && _playerController != nullptr
        && GetTransform().GetPosition().y < _playerController->GetTransform().GetPosition().y - deepestFall)
        ReturnToPlayer(*body);
    else if (_isOwned && body != nullptr && _playerController != nullptr)
        LookAfter(*body);
}

void WorldItem::SetOwned(bool isOwned)
{
    _isOwned = isOwned;
    // Forgets the old viewpoint, and the new time gives the item a full rest period before the
    // first check.
    _eye.reset();
    _nextLook = FrameLoop::Current().GetClock().time + restSeconds;
}

void WorldItem::LookAfter(::Rigidbody& body)
{
    const double now = FrameLoop::Current().GetClock().time;
    // While the body is kinematic the viewpoint follows the camera step by step; once it is free,
    // the last one stays.
    if (body.IsKinematic() || !_eye)
        _eye = _playerController->View().MainCamera().GetPosition(); // where he stands when he lets go
    // Each movement puts the check off. An item that comes to rest at second 10 is looked at from
    // second 13 on, and then every three seconds while it lies still.
    if (body.IsKinematic() || _velocity.Length() > stillSpeed)
        _nextLook = now + restSeconds;
    if (now < _nextLook)
        return;
    _nextLook = now + restSeconds;
    if (!IsEnabled() || !IsTakeAllowed || !Navigation::HasMesh() || HandReach::CanTake(*_eye, GetObject())
        || LiesInWait())
        return;
    // A viewpoint found here replaces the remembered one, so the next check starts from it.
    // Without one the item is brought back.
    if (const std::optional<Vector3> eye = HandReach::FindEye(*_eye, GetObject()))
        _eye = eye;
    else
        ReturnToPlayer(body);
}

// A trap serves also where only others walk.
bool WorldItem::LiesInWait() const
{
    const auto* trap = GetObject().Find<Trap>();
    // Only a set trap with walkable ground within trapReach may stay out of his reach.
    return trap != nullptr && trap->IsSet() && Navigation::SamplePosition(GetTransform().GetPosition(), trapReach);
}

// What the inventory takes can neither be heard nor go off beside him.
void WorldItem::ReturnToPlayer(::Rigidbody& body)
{
    // The inventory comes first. Only an item that isn't made for it, or that it refuses, is put
    // down near the player.
    if (auto* item = GetObject().Find<BackpackItem>();
        item != nullptr && _referencesMediator->AddToInventory(*item, false))
        return _playerAction->OnInventoryUpdate.Raise();
    const Transform& player = _playerController->GetTransform();
    const Vector3 eye = player.GetPosition() + Vector3::up * 1.5f;
    // The old viewpoint belongs to the place where the item was lost; LookAfter takes a new one at
    // its next step.
    _eye.reset();
    // Otherwise it would arrive with the speed of its fall.
    body.SetVelocity({});
    GetTransform().SetPosition(eye - player.GetForward()); // he may be looking into the abyss
    PlayerInteractItem::KeepBeforeWalls(GetObject(), eye);
    PlayerInteractItem::PutDown(GetObject());
    GetObject().SetLayer(Layers::Default(), true);
}

void WorldItem::OnContact(const Contact& contact)
{
    // The velocity is the one recorded at the last fixed step, because the collision may already
    // have slowed the body itself.
    if (_velocity.Length() <= hitSpeed)
        return;
    if (auto* hit = contact.object.Find<IWorldItemDamageable>())
        hit->HandleWorldItemHit(*this);
}

// Taking.

void WorldItem::TakeItemAnimation()
{
    if (!_hudHandler->IsHudActive() || _playerInteractSystem == nullptr)
        return;
    if (::Rigidbody* body = Rigidbody())
        body->SetContinuous(false);
    if (!_playerStateHolder->HasState(PlayerState::CanTakeItem)
        || _playerStateHolder->HasState(PlayerState::IsHidingItem))
        return;
    // Comes before the taking, so that pick-ups are already blocked while this one is going on.
    _playerInteractSystem->TakeItemDelay(1000);
    TakeItemLogic();
}

void WorldItem::TakeItemLogic()
{
    const bool isCarrying = _playerStateHolder->HasState(PlayerState::CarryItem);
    if (auto* object = GetObject().Find<BackpackItem>())
    {
        if (_referencesMediator->IsConcreteItemInInventory(*object))
            return;
        // A refusal ends everything here: the item stays where it is and neither TakeBackpackItem
        // nor Take is raised.
        if (!_referencesMediator->AddToInventory(*object, !isCarrying))
            return _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::INVENTORY_FULL());
        // With something else in the hands, the item goes into the inventory without being shown
        // in the hand.
        if (!isCarrying)
            TakeInHand();
        StopBlinking();
        if (object->GetItemType() == ItemType::Battery)
            _analyticProvider->GetEvent<IEventSourceItemResourceAe>().Publish(Analytics::ResourceCurrency::Batteries, 1,
                Analytics::ItemType::Play, Analytics::ItemId::TakenBatteries);
        _playerAction->TakeBackpackItem.Raise(*object);
    }
    else if (isCarrying)
    {
        // Runs only after the hands have been emptied, which takes time, so the item may be gone
        // by then.
        const auto take = [self = Ref(this)]
        {
            if (self)
                self->TakeRegularItem();
        };
        // What belongs to the inventory is put away there, anything else is dropped. In both cases
        // Take below may be raised before this item is in the hand.
        if (_playerInteractSystem->InventoryItemInHands())
            _playerInteractSystem->HideInventoryItem(take);
        else
            _playerInteractSystem->ThrowItemAsync(take);
    }
    else
        TakeRegularItem();
    _playerAction->Take.Raise();
}

void WorldItem::TakeRegularItem()
{
    TakeInHand();
    StopBlinking();
    _playerAction->TakeRegularItem.Raise();
    OnItemTake();
}

void WorldItem::TakeInHand()
{
    PlaceItemLogic();
    PlayerAnimation& animation = _playerController->Animation();
    // A Throw trigger left over from before could otherwise still play after the taking.
    animation.ItemResetTrigger("Throw");
    animation.ItemSetTrigger("Take");
    animation.ItemSetBool("Carry", true);
    animation.SetBool("Carry", true);
}

void WorldItem::StopBlinking()
{
    static constexpr const char* blinked = "Blinked";
    auto* animator = GetObject().Find<Animator>();
    if (animator == nullptr)
        return;
    for (const AnimatorParameter& parameter : animator->GetParameters())
        if (parameter.name == blinked) // a gun's animator has others
            return animator->SetBool(blinked, false);
}

void WorldItem::PlaceItemLogic()
{
    // Also restarts the rest period, so an earlier life on the floor doesn't count.
    SetOwned(true);
    if (_playerInteractSystem->ItemInHands() != nullptr && _playerInteractSystem->ItemInHands() != &GetObject())
        _playerInteractSystem->HideItemInHands(); // whoever takes this one may not have asked
    struct Hold
    {
        const char* flag;
        Ref<::SceneObject> place;
        bool isTwoHanded;
    };
    // Indexed by the number of the ItemSize, so the rows must keep the order of that enum, and a
    // new size needs a row. The value 3, for example, picks SmallItem, which sets the right
    // fingers only. The empty first row stands for None, which is skipped below.
    const Hold holds[]{{}, {"BigItem", _settings->bigItemHoldPosition, true},
        {"MiddleItem", _settings->midItemHoldPosition, true}, {"SmallItem", _settings->smallItemHoldPosition, false},
        {"PistolItem", _settings->pistolItemHoldPosition, false}};
    PlayerAnimation& animation = _playerController->Animation();
    PlayerIK& hands = animation.IK();
    if (ItemSize != ::ItemSize::None)
    {
        const Hold& hold = holds[int(ItemSize)];
        // Clears the flag of the previous item first, or two sizes would be set at once.
        animation.ResetItemSize();
        animation.ItemSetBool(hold.flag, true);
        GetObject().SetParent(hold.place.Get());
        hands.SetRightFingers(_right);
        if (hold.isTwoHanded)
            hands.SetLeftFingers(_left);
        const auto pose = [](const Ref<::SceneObject>& anchor, const Vector3& position, const Vector3& rotation)
        {
            if (!anchor)
                return;
            anchor->SetLocalEulerAngles(rotation);
            anchor->SetLocalPosition(position);
        };
        pose(_rightAnchor, rightPos, rightRot);
        pose(_leftAnchor, leftPos, leftRot);
    }
    _playerInteractSystem->SetItemInHands(GetObject());
    // Relative to the hold place made the parent above, and written after SetItemInHands so that
    // these values are the last word. For the size None the parent isn't changed here.
    GetTransform().SetLocalPosition(itemPos);
    GetTransform().SetLocalEulerAngles(itemRot);
    hands.SetItemSize(ItemSize);
    hands.SetAcnhors(_rightAnchor.Get(), _leftAnchor.Get());
}

void WorldItem::SaveFingers()
{
    // The reverse of PlaceItemLogic: records the present grip so that the next taking restores it.
    // The item must already hang on its hold place, as the values are local to the parent. The
    // left hand is saved for the same two sizes that are marked as two-handed there.
    const PlayerIK& hands = _playerController->Animation().IK();
    itemPos = GetTransform().GetLocalPosition();
    itemRot = GetTransform().GetLocalEulerAngles();
    _right = hands.RightHand().SaveFingers();
    if (ItemSize == ::ItemSize::Big || ItemSize == ::ItemSize::Middle)
        _left = hands.LeftHand().SaveFingers();
}

void WorldItem::SaveAnchor(const Ref<::SceneObject>& anchor, Vector3& position, Vector3& rotation)
{
    // Without an anchor the stored values stay as they were; PlaceItemLogic skips a missing anchor
    // in the same way.
    if (!anchor)
        return;
    position = anchor->GetLocalPosition();
    rotation = anchor->GetLocalEulerAngles();
}
