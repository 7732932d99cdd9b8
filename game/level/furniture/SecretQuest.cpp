/*
 * Opens a way behind a bookcase once a SecretRocket is fitted. Interact and the input system's
 * OnSecretQuest signal both lead to CheckParts, which fits the part, moves the bookcase or shows a
 * text. FitPart saves the lock, puts the part in its holder and starts MoveBookcase, which ends
 * with PushPlayer. On a later visit OnWake finds the lock open and sets the bookcase aside, and
 * OnStart has ShowPart put the part back in view.
 */
#include "game/level/furniture/SecretQuest.h"

#include "engine/animation/Tween.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(SecretQuest)

static constexpr float fittingTime = 1; // seconds, before the bookcase moves

void SecretQuest::Inject() { _inputSystem->OnSecretQuest.Add(this, &SecretQuest::CheckParts); }

void SecretQuest::OnWake()
{
    // Taken before the first push, because PushPlayer moves the pusher away from here and needs
    // the starting x again.
    if (_playerPusher)
        _startPusherLocalPos = _playerPusher->GetLocalPosition();
    if (_uid.empty() || !_lockDataHolder->IsUnlocked(_uid))
        return;
    _isPartsConnected = true;
    _isClosed = false;
    // Done at once, without a slide or a push: from x 2 with an offset of 1.5 the bookcase starts
    // at 3.5.
    _objectToMove->SetPosition(_objectToMove->GetPosition() + Vector3::right * _offsetDistance);
}

void SecretQuest::OnStart()
{
    if (_isPartsConnected)
        ShowPart();
}

Task<> SecretQuest::ShowPart()
{
    co_await Until([this] { return _inventoryProvider->IsInit(); });
    Ref<BackpackItem> part;
    if (_levelSpawner)
        part = co_await _levelSpawner->Reclaim(ItemType::SecretRocket);
    // Without a spawner, or when it has no such part to give back, a new one is made so that the
    // holder isn't left empty.
    if (!part)
    {
        Item& item = _inventoryProvider->CreateItem(ItemType::SecretRocket);
        item.AddAttribute(ItemAttribute::Story);
        part = co_await _itemsReferencesMediator->FindReferenceAsync(item);
    }
    if (part)
        BackpackItemExtentions::InsertIntoParent(*part, *_holdPlace, true);
}

void SecretQuest::Interact()
{
    _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(false, SubEventId::GameWindow, "SecretQuest");
    CheckParts();
    OnInteracted.Raise();
}

void SecretQuest::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void SecretQuest::CheckParts()
{
    // FitPart waits for the part's reference, and a second press in that time would start fitting
    // it again.
    if (_isFitting)
        return;
    const bool hasPart = _itemsHolder->IsInInventory(ItemType::SecretRocket);
    if (_isPartsConnected)
    {
        // A press during the slide gets here too, since _isClosed falls only when the tween
        // completes. MoveBookcase then turns it away through _isMoving.
        if (_isClosed)
            MoveBookcase(0);
    }
    else if (_isClosed && hasPart)
        FitPart();
    else
        _windowHandler->OpenWindow(
            WindowType::PopupText, hasPart ? LocalizationTerms::DRAGON_HAND_TEXT() : LocalizationTerms::DRAGON_TEXT());
}

Task<> SecretQuest::FitPart()
{
    _isFitting = true;
    const Ref<BackpackItem> part
        = co_await _itemsReferencesMediator->FindReferenceAsync(_itemsHolder->FindInInventory(ItemType::SecretRocket));
    // Cleared before the test, so that a lookup without a result leaves the player free to try
    // again.
    _isFitting = false;
    if (!part)
        co_return;
    // Saved ahead of the slide, so leaving halfway through it still counts as opened.
    _lockDataHolder->SaveOpenAtOnce(_uid);
    _playerInteractSystem->HideItemInHands();
    _itemsReferencesMediator->RemoveFromInventory(*part, true);
    _playerInteractSystem->InsertItem(*part, *_holdPlace, true);
    _isPartsConnected = true;
    MoveBookcase(fittingTime);
}

Task<> SecretQuest::MoveBookcase(float delay)
{
    _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(true, SubEventId::GameWindow, "SecretQuest");
    // Tests and sets the flag in one step. A second slide would reckon its goal from a bookcase
    // already under way and carry it too far.
    if (std::exchange(_isMoving, true))
        co_return;
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/SecretRoom/SecretRoom", GetTransform());
    co_await Seconds(delay);
    Tween::MoveAxis(*_objectToMove, 0, _objectToMove->GetPosition().x + _offsetDistance, _moveTimeDuration)
        .OnComplete(
            [self = Ref(this)]
            {
                if (self)
                    self->_isMoving = self->_isClosed = false;
            });
    co_await Seconds(_moveTimeDuration);
    PushPlayer();
}

void SecretQuest::PushPlayer()
{
    Transform& pusher = *_playerPusher;
    const Vector3 now = pusher.GetLocalPosition();
    // An earlier push left x one unit lower, so x goes back to its start while y and z stay as
    // they are now.
    pusher.SetLocalPosition({_startPusherLocalPos.x, now.y, now.z});
    pusher.GetObject().SetActive(true);
    Tween::MoveAxis(pusher, 0, _startPusherLocalPos.x - 1, 0.5f, true)
        .OnComplete([object = &pusher.GetObject()] { object->SetActive(false); });
}
