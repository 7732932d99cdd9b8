/*
 * Runs a throw over several frames. Begin remembers the held object, the force and the aimed point
 * and starts the clip; OpenHand lets the object go, and Supply then fetches the next one for the
 * hand in its own time. IsDroppingItem is set by Begin and cleared at the end of OpenHand or by
 * Abandon; Begin refuses while it is set, and LetFall waits for it to go.
 */
#include "game/player/hands/PlayerThrow.h"

#include "engine/render/Camera.h"
#include "game/core/constants/Layers.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerAnimation.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/PlayerInteractCollider.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/player/hands/WorldItem.h"

static constexpr double supplySeconds = 1;

PlayerThrow::PlayerThrow(PlayerInteractSystem& hands, PlayerStateHolder& playerStateHolder,
    PlayerInteractCollider& playerInteractCollider, PlayerInteractItem& playerInteractItem,
    PlayerAnimation& playerAnimation, ItemsReferencesMediator& itemsReferencesMediator)
    : _hands(hands)
    , _playerStateHolder(playerStateHolder)
    , _playerInteractCollider(playerInteractCollider)
    , _playerInteractItem(playerInteractItem)
    , _playerAnimation(playerAnimation)
    , _itemsReferencesMediator(itemsReferencesMediator)
{
}

void PlayerThrow::Disable()
{
    // The supply that OpenHand starts hangs on the token cancelled below, so nothing is fetched
    // for a player who is switched off.
    if (_playerStateHolder.HasState(PlayerState::IsDroppingItem))
        OpenHand();
    _cancellationTokenSource.Cancel();
}

void PlayerThrow::HandleHeldItem(const SceneObject* item)
{
    if (_itemToDrop && _itemToDrop.Get() != item)
        Abandon(); // the clip that opens the hand may never come to its end
}

bool PlayerThrow::Begin(float powerMultiplier)
{
    SceneObject* item = _hands.ItemInHands();
    if (item == nullptr || _playerStateHolder.HasState(PlayerState::IsDroppingItem)
        || _playerStateHolder.HasState(PlayerState::IsControlDisabled))
        return false;
    _playerStateHolder.SetState(PlayerState::CanTakeOtherItem, false);
    _itemToDrop = item;
    _throwPowerMultiply = powerMultiplier;
    _aim = _playerInteractItem.GetAim();
    const auto* worldItem = item->Find<WorldItem>();
    _playerInteractCollider.EnableThrowCollider(worldItem == nullptr ? ItemSize::None : worldItem->ItemSize, 300);
    _playerStateHolder.SetState(PlayerState::IsDroppingItem, true);
    PlayerAnimationHelper::OnThrowItem(_playerAnimation);
    _hands.UpdateHud();
    return true;
}

void PlayerThrow::Abandon()
{
    // The object stays in the hands. If the flag stayed set, Begin would go on refusing and
    // LetFall would go on waiting.
    _itemToDrop = nullptr;
    _hands.UpdateHud();
    _playerStateHolder.SetState(PlayerState::IsDroppingItem, false);
    _playerStateHolder.SetState(PlayerState::CanTakeOtherItem, true);
}

Task<> PlayerThrow::OpenHand()
{
    const Ref<SceneObject> item = _hands.ItemInHands();
    // Switched off together with the player, he still lets go of it.
    const Camera* camera = _playerInteractItem.MainCamera();
    if (!item || item != _itemToDrop || !item->IsActiveSelf() || camera == nullptr)
    {
        if (_playerStateHolder.HasState(PlayerState::IsDroppingItem))
            Abandon();
        co_return;
    }
    // It flies to what he aimed at, though he may have turned and run since.
    const Transform& eyes = camera->GetTransform();
    // Turns the offset from the eyes out of the present view into the aimed direction. If he aimed
    // north and now looks east, an object half a metre east of the eyes is moved to half a metre
    // north of them.
    const Quaternion back = Quaternion::LookRotation(_aim - eyes.GetPosition()) * eyes.GetRotation().Inverse();
    item->SetPosition(eyes.GetPosition() + back * (item->GetPosition() - eyes.GetPosition()));
    _hands.MakeFree(*item);
    item->SetParent(nullptr);
    item->SetLayer(Layers::ThrownItem());
    _playerInteractItem.ThrowItem(*item, _playerInteractItem.GetThrowDirection(*item, _aim), _throwPowerMultiply);
    PlayerAnimationHelper::OnThrowEvent(_playerAnimation);
    _playerStateHolder.SetState(PlayerState::CarryItem, false);
    Supply(item);
    _playerInteractItem.NotifyItemThrown(*item);
    // Cleared before the hands are emptied, so that HandleHeldItem finds no throw to abandon.
    _itemToDrop = nullptr;
    if (item)
        _hands.ThrownConcreteItem.Raise(*item);
    // A listener may have filled the hands again by now; only the thrown object is taken out of
    // them.
    if (item == _hands.ItemInHands())
        _hands.SetHeld(nullptr);

    co_await Frames(10);
    _playerStateHolder.SetState(PlayerState::CanTakeOtherItem, true);
    _hands.UpdateHud();
    _hands.OnThrowItem.Raise();

    co_await NextFrame();
    // By now the object may be destroyed or picked up again; a held one keeps its layer.
    if (item && item != _hands.ItemInHands())
        item->SetLayer(Layers::Default());
    _playerStateHolder.SetState(PlayerState::IsDroppingItem, false);
    _hands.UpdateHud();
}

// The next one is fetched only when the hand is ready for it.
Task<> PlayerThrow::Supply(Ref<SceneObject> thrown)
{
    // A copy, because Enable replaces the member: a supply begun before Disable must still see its
    // own token cancelled.
    const Cancellation cancellation = _cancellationTokenSource;
    co_await Seconds(supplySeconds).Unless(cancellation);
    const auto isWanted
        = [&] { return !cancellation.IsCancelled() && !_playerStateHolder.HasState(PlayerState::CarryItem); };
    if (!isWanted())
        co_return;
    const Ref<BackpackItem> next = co_await _playerInteractItem.GetItemToSetInHands(thrown);
    // Asked again after the fetch, which takes time too. An object no longer wanted is given back,
    // unless the hands already hold that very one.
    if (next && isWanted())
        _hands.TakeFromInventory(*next);
    else if (next && _hands.ItemInHands() != &next->GetObject())
        _itemsReferencesMediator.ReleaseReference(next.Get());
}

Task<> PlayerThrow::LetFall(std::function<void()> onThrown)
{
    // onThrown also runs after a refused Begin: with no throw running there is nothing to wait
    // for, and with one running it waits for that one.
    Begin(0);
    co_await Until([this] { return !_playerStateHolder.HasState(PlayerState::IsDroppingItem); });
    if (onThrown)
        onThrown();
}
