/*
 * Opens a lock with a key item or a fitting bullet, and brings it back when it is locked again.
 * Open records the opening through LockBase, then starts OpenWithKey, which deals with the key and
 * goes on to AnimationSequence; a bullet leads there directly. SetUnlocked skips the animation and
 * takes on the opened look at once. The sequences run over many frames, so they ask IsLocked again
 * before they clear the way. LockKeyWithPhysics puts in its own sequence and remembers the closed
 * pose of its parts for ShowClosedLock.
 */
#include "game/level/locks/LockKey.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/PlayerInteractSystem.h"

REGISTER_COMPONENT(LockKey)
REGISTER_COMPONENT(LockKeyWithPhysics)

void LockKey::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(IsOpenForGood() ? SpecialButtonStates::Inactive
            : CheckCanInteractWithLock()                ? SpecialButtonStates::UseKey
                                                        : SpecialButtonStates::Locked);
}

bool LockKey::CheckCanInteractWithLock() const
{
    return LockBase::CheckCanInteractWithLock()
        && (_keyType == ItemType::None || _itemsHolder->CanTakeFromInventory(_keyType));
}

void LockKey::Open()
{
    if (IsOpenForGood())
        return;
    LockBase::Open(); // saved before the key is gone
    OpenWithKey();
}

Task<> LockKey::OpenWithKey()
{
    // With no key type there is nothing to show or use up, and the sequence starts at once.
    Item* key = _keyType == ItemType::None ? nullptr : _itemsHolder->FindToTake(_keyType);
    if (key != nullptr && _consumeKey)
        _mediator->RemoveFromInventoryAndDestroy(_keyType);
    else if (key != nullptr)
    {
        // Whatever happens to the hands meanwhile, the way opens.
        static constexpr double longest = 3;
        const double end = FrameLoop::Current().GetClock().time + longest;
        const Task<> showing = ShowKey(key);
        co_await Until([showing, end] { return showing.IsDone() || FrameLoop::Current().GetClock().time > end; });
    }
    co_await AnimationSequence();
}

Task<> LockKey::ShowKey(Ref<Item> key) { co_await _interactSystem->SwapToItem(key, false); }

Task<> LockKey::AnimationSequence()
{
    // The opening completes 0.5 s in and the hiding comes 2 s in. The lock may be locked again in
    // between, and hiding it then would take away a closed lock.
    co_await Seconds(0.5);
    OpeningComplete();
    co_await Seconds(1.5);
    if (!IsLocked())
        HideOpenedLock();
}

void LockKey::HideOpenedLock()
{
    if (_hideOpenedLock)
        return GetObject().SetActive(false);
    MakeWay();
}

void LockKey::MakeWay()
{
    for (Collider* each : GetObject().FindAll<Collider>())
        each->SetEnabled(false);
}

void LockKey::SetUnlocked()
{
    LockBase::SetUnlocked();
    HideOpenedLock();
}

void LockKey::ShowClosedLock()
{
    GetObject().SetActive(true);
    for (Collider* each : GetObject().FindAll<Collider>())
        each->SetEnabled(true);
}

void LockKey::SetLocked()
{
    ShowClosedLock();
    LockBase::SetLocked();
}

void LockKey::HandleBulletHit(BulletAttribute attributes)
{
    if (_openWithShocker && BulletHelper::HasAttribute(attributes, BulletAttribute::OpenAlienLock))
        HandleBulletInteraction();
}

// No key is looked for or used up here, so a shock opens the lock for a player who has none.
void LockKey::HandleBulletInteraction()
{
    if (IsOpenForGood())
        return;
    LockBase::Open();
    AnimationSequence();
}

Task<> LockKeyWithPhysics::AnimationSequence()
{
    // Has to come before the first part is let loose, since falling changes the very pose that is
    // to be restored.
    RememberClosedParts();
    for (const Ref<Rigidbody>& part : _physicsParts)
    {
        if (part)
            part->SetKinematic(false);
        // The pause stands outside the check, so an empty entry takes its half second too. Three
        // entries take 1.5 s before the rotating parts start, and OpeningComplete follows at 2 s
        // without waiting for their turn to end.
        co_await Seconds(0.5);
    }
    for (const RotatingPart& part : _rotatingParts)
        if (part.target)
            Tween::Rotate(*part.target, part.endRotation, 2, true).SetEase(Ease::OutBounce);
    co_await Seconds(0.5);
    OpeningComplete();
    HidePhysicsParts();
    if (!IsLocked())
        MakeWay();
}

void LockKeyWithPhysics::HideOpenedLock()
{
    // SetUnlocked leads here without any animation before it, so the closed pose may not have been
    // taken yet.
    RememberClosedParts();
    LockKey::HideOpenedLock();
    HidePhysicsParts();
    for (const RotatingPart& part : _rotatingParts)
        if (part.target)
            part.target->SetLocalEulerAngles(part.endRotation);
}

void LockKeyWithPhysics::RememberClosedParts()
{
    // Only the first record counts. Once opened, the parts stand in their opened pose, and a
    // second record would make that the closed one.
    if (!_closedParts.empty())
        return;
    const auto remember = [this](Transform& part) {
        _closedParts.push_back({part, part.GetLocalPosition(), part.GetLocalRotation()});
    };
    for (const Ref<Rigidbody>& part : _physicsParts)
        if (part)
            remember(part->GetTransform());
    for (const RotatingPart& part : _rotatingParts)
        if (part.target)
            remember(*part.target);
}

void LockKeyWithPhysics::ShowClosedLock()
{
    LockKey::ShowClosedLock();
    for (const Ref<Rigidbody>& part : _physicsParts)
        if (part)
        {
            // Kinematic again before the pose is restored below, so that physics doesn't move the
            // part out of it.
            part->SetKinematic(true);
            part->GetObject().SetActive(true);
        }
    for (const ClosedPart& each : _closedParts)
        if (each.part)
        {
            // A turn still running would overwrite the restored rotation.
            Tween::Kill(*each.part);
            each.part->SetLocalPosition(each.position);
            each.part->SetLocalRotation(each.rotation);
        }
}

void LockKeyWithPhysics::HidePhysicsParts()
{
    for (const Ref<Rigidbody>& part : _physicsParts)
        if (part)
            part->GetObject().SetActive(false);
}
