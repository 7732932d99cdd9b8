/*
 * Runs a shell creature that trades one item for another, with its stage kept in
 * ShellMonsterDataHolder. A SetState there raises StateUpdated; the view passes the new state to
 * interactableFlow and then moves the shell, switches the zone and cloud, and plays sounds.
 * Changes that begin in the flow return to the record through HandleFlowState. Food handed over or
 * brought into the zone sets "Opened", which spawns the reward; "Disabled" follows when the reward
 * has been taken and the player is outside insideTrigger.
 */
#include "game/levels/zovu/ShellMonster.h"

#include "engine/animation/Tween.h"
#include "engine/audio/SoundCheck.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/flow/ILoader.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/level/zones/ColliderHandler.h"
#include "game/level/zones/CollisionProvider.h"

REGISTER_COMPONENT(ShellMonsterView)

static constexpr const char *idleSound = "event:/RoviZav/ShellMonster/ShellMonsterIdle",
                            *openSound = "event:/RoviZav/ShellMonster/ShellMonsterOpen",
                            *closeSound = "event:/RoviZav/ShellMonster/ShellMonsterClose";

void ShellMonsterView::CheckAuthored(const JsonIn& in) const
{
    for (const char* sound : {idleSound, openSound, closeSound})
        SoundCheck::Report(in, sound);
}

void ShellMonsterDataHolder::SetState(const std::string& state)
{
    // This check ends the circle between record and flow: the record updates the flow, the flow
    // reports back, and the equal state stops here without another signal.
    if (State() == state)
        return;
    Data().State = state;
    // Listeners get a copy, so one that sets a new state during the signal does not alter the text
    // the others receive.
    StateUpdated.Raise(std::string(state));
}

void ShellMonsterView::OnEnable()
{
    interactableFlow->SetState(_dataHolder->State()); // or it would begin by telling that it is hungry
    // Once the creature has been fed, its food has no more use in the level.
    if (_dataHolder->State() != "Closed")
        _levelSpawner->Remove(needItemType);
    // The subscriptions come after the SetState above, so that first change is not sent back to
    // the record.
    _dataHolder->StateUpdated.Add(this, &ShellMonsterView::HandleStateUpdated);
    interactableFlow->OnStateChange.Add(this, &ShellMonsterView::HandleFlowState);
    interactableFlow->OnInteracted.Add(this, &ShellMonsterView::HandleInteract);
    colliderHandler->TriggerEnterEvent.Add(this, &ShellMonsterView::HandleInZone);
    _itemsReferencesMediator->OnPickUpItem.Add(this, &ShellMonsterView::HandlePickUp);
    insideTrigger->OnTriggerEnterHandler.Add(this, &ShellMonsterView::HandleEntered);
    insideTrigger->OnTriggerExitHandler.Add(this, &ShellMonsterView::HandleLeft);
    Begin();
}

// Its voice is there once the level is.
Task<> ShellMonsterView::Begin()
{
    co_await Until([this] { return _loader->IsLoaded(); });
    // The creature may have been switched off during the wait.
    if (!GetObject().IsActive())
        co_return;
    _idleClip = _audioSystem->PlaySound3DAtTransform(idleSound, GetTransform());
    // SetState reaches HandleStateUpdated through the signal. In the other branch the record
    // already has the right state and would stay silent, so the handler is called directly.
    if (_dataHolder->State() == "Opened") // what it gave in an earlier visit isn't given again
        _dataHolder->SetState("Disabled");
    else
        HandleStateUpdated(std::string(_dataHolder->State()));
}

void ShellMonsterView::OnDisable()
{
    // Mirrors OnEnable line by line; a subscription added there needs its removal here, or a
    // second enabling would handle events twice.
    _dataHolder->StateUpdated.Remove(this, &ShellMonsterView::HandleStateUpdated);
    interactableFlow->OnStateChange.Remove(this, &ShellMonsterView::HandleFlowState);
    interactableFlow->OnInteracted.Remove(this, &ShellMonsterView::HandleInteract);
    colliderHandler->TriggerEnterEvent.Remove(this, &ShellMonsterView::HandleInZone);
    _itemsReferencesMediator->OnPickUpItem.Remove(this, &ShellMonsterView::HandlePickUp);
    insideTrigger->OnTriggerEnterHandler.Remove(this, &ShellMonsterView::HandleEntered);
    insideTrigger->OnTriggerExitHandler.Remove(this, &ShellMonsterView::HandleLeft);
    _dataHolder->Save();
}

void ShellMonsterView::Play(const char* path) const { _audioSystem->PlaySound3DAtTransform(path, GetTransform()); }

void ShellMonsterView::StopIdle()
{
    if (_idleClip != nullptr && _idleClip->IsPlaying())
        _idleClip->Stop();
}

void ShellMonsterView::Turn(const Vector3& angle, std::function<void()> then)
{
    // An unfinished turn is stopped first, so two tweens do not pull the shell towards different
    // angles.
    Tween::Kill(*topPartShell);
    Tween::Rotate(*topPartShell, angle, animationDuration, true).OnComplete(std::move(then));
}

void ShellMonsterView::HandleStateUpdated(const std::string& state)
{
    interactableFlow->SetState(state);
    // Branches on what the flow holds after the call, not on the argument.
    if (interactableFlow->State() == "Closed")
        Close();
    else if (interactableFlow->State() == "Opened")
        Open();
    else if (interactableFlow->State() == "Disabled")
        Disable();
}

void ShellMonsterView::Close()
{
    Play(closeSound);
    // The item zone and the cloud are on only while the creature is closed.
    itemZone->GetObject().SetActive(true);
    Turn(closedAngle);
    cloud->GetObject().SetActive(true);
}

void ShellMonsterView::Open()
{
    StopIdle();
    Play(openSound);
    Turn(openAngle);
    itemZone->GetObject().SetActive(false);
    cloud->GetObject().SetActive(false);
    // Not awaited: the shell opens at once and the reward appears when its reference has been
    // found.
    SpawnRewardItem();
}

void ShellMonsterView::Disable()
{
    // A shell that is already shut, as when a "Disabled" record is loaded, neither turns nor makes
    // a sound, and its idle voice goes on.
    if (Angle(topPartShell->GetLocalRotation(), Quaternion::Euler(closedAngle)) > 0.1f)
    {
        StopIdle();
        // The idle clip stopped above starts again only when the turn is complete.
        Turn(closedAngle,
            [this]
            {
                if (_idleClip != nullptr)
                    _idleClip->Play();
            });
        Play(closeSound);
    }
    itemZone->GetObject().SetActive(false);
    cloud->GetObject().SetActive(false);
}

void ShellMonsterView::HandleFlowState()
{
    // With the record at "Disabled" and the reward in the inventory, a change in the flow is not
    // written back, so the creature stays shut.
    if (_dataHolder->State() != "Disabled" || _inventoryProvider->GetInventoryItemsCount(rewardItemType) == 0)
        _dataHolder->SetState(interactableFlow->State());
}

void ShellMonsterView::HandleInteract()
{
    if (interactableFlow->State() != "Closed" || !_itemsHolder->IsInInventory(needItemType))
        return;
    _itemsReferencesMediator->TryRemoveItemsFromInventory(needItemType, 1);
    _dataHolder->SetState("Opened");
}

void ShellMonsterView::HandleInZone(Collider& collider)
{
    // Other colliders enter as well; anything that is not the wanted item is ignored.
    auto* item = collider.GetObject().Find<BackpackItem>();
    if (item == nullptr || item->GetItemType() != needItemType)
        return;
    _itemsReferencesMediator->Destroy(*item);
    _dataHolder->SetState("Opened");
}

Task<> ShellMonsterView::SpawnRewardItem()
{
    // Finding the reference can take time and can yield nothing, in which case no reward appears.
    const Ref<BackpackItem> item
        = co_await _itemsReferencesMediator->FindReferenceAsync(_inventoryProvider->CreateItem(rewardItemType));
    if (!item)
        co_return;
    // Remembered so that HandlePickUp can recognise this very object.
    _reward = item;
    _itemsReferencesMediator->AddToScene(*item);
    item->GetTransform().SetPosition(rewardPos->GetPosition());
    // A kinematic body is not moved by gravity or collisions, so the reward stays at rewardPos.
    if (auto* body = item->GetObject().Find<Rigidbody>())
        body->SetKinematic(true);
}

void ShellMonsterView::HandlePickUp(BackpackItem& item)
{
    // Compared by address: another item of the same type does not count as the reward.
    if (!_reward || &item != _reward.Get())
        return;
    _reward = {};
    _playerTakesItem = true;
    // With the player still inside, the shutting is left to HandleLeft.
    if (!_playerInTrigger)
        _dataHolder->SetState("Disabled");
}

void ShellMonsterView::HandleEntered(Collider& collider)
{
    if (EntityExtensions::IsPlayer(collider.GetObject()))
        _playerInTrigger = true;
}

void ShellMonsterView::HandleLeft(Collider& collider)
{
    if (!EntityExtensions::IsPlayer(collider.GetObject()))
        return;
    _playerInTrigger = false;
    // Further exits come here too, but setting "Disabled" again has no effect because the state is
    // equal.
    if (_playerTakesItem)
        _dataHolder->SetState("Disabled");
}
