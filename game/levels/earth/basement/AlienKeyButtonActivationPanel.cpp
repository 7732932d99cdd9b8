#include "game/levels/earth/basement/AlienKeyButtonActivationPanel.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/Utilities.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"
#include "game/items/AlienKey.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/levels/earth/basement/PanelLights.h"
#include "game/levels/zovu/AnimationHandler.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(AlienKeyButtonActivationPanel)

static const Vector3 joystickTurn{25, 0, 0};
static const Quaternion keyRotation = Quaternion::Euler({-211.101f, -1.98099f, -89.67401f});

static bool IsActivated(const Item* key)
{
    const auto* known = dynamic_cast<const ActivatedKeyItem*>(key);
    return known != nullptr && known->AdditionalData().isActivated;
}

void AlienKeyButtonActivationPanel::OnEnable()
{
    _playerAction->Take.Add(this, &AlienKeyButtonActivationPanel::PlayerTakeAlienActivatedKey);
    _cinematicAnimationHandler->OnAnimationEnd.Add(this, &AlienKeyButtonActivationPanel::HandleEndCinematic);
}

void AlienKeyButtonActivationPanel::OnDisable()
{
    _playerAction->Take.Remove(this, &AlienKeyButtonActivationPanel::PlayerTakeAlienActivatedKey);
    if (_cinematicAnimationHandler)
        _cinematicAnimationHandler->OnAnimationEnd.Remove(this, &AlienKeyButtonActivationPanel::HandleEndCinematic);
    _keyCinematic.End();
}

void AlienKeyButtonActivationPanel::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void AlienKeyButtonActivationPanel::Interact()
{
    const Item* key = _itemsHolder->FindInInventory(ItemType::AlienKey);
    if (!_isAlreadyUsed && !_isKeySetup && key != nullptr && !IsActivated(key))
    {
        StartCinematic();
        return;
    }
    _windowHandler->OpenWindow(WindowType::PopupText,
        _isAlreadyUsed || _isKeySetup ? LocalizationTerms::VALVE_DENIED() : LocalizationTerms::NEED_KEY());
    OnInteracted.Raise();
}

void AlienKeyButtonActivationPanel::OnStart()
{
    if (!_uid.empty() && _lockDataHolder->IsUnlocked(_uid))
        Restore();
}

Task<> AlienKeyButtonActivationPanel::Restore()
{
    _isAlreadyUsed = true;
    if (_lockDataHolder->IsUnlocked(_portalUid)) // the key has gone on into the portal
        co_return;
    co_await Until([this] { return _levelSpawner->IsInit(); });
    Item* item = _itemsHolder->GetItem(ItemType::AlienKey);
    if (item == nullptr || IsActivated(item))
        co_return;
    if (InventoryExtension::IsInInventory(*item)) // the game ended before it was taken
    {
        if (auto* known = dynamic_cast<ActivatedKeyItem*>(item))
            known->SetActivated();
        co_return;
    }
    _isKeySetup = _joystickLowered = true;
    joystick->Rotate(joystickTurn);
    if (const Ref<BackpackItem> key = co_await PlaceKey())
        ActivateKey(*key);
}

Task<> AlienKeyButtonActivationPanel::StartCinematic()
{
    _isKeySetup = true; // a second use finds it begun
    _audioSystem->PlaySound("event:/Level2/BasementCinematicActivateAlienKey");
    _keyCinematic.Begin(_cinematic, "UseAlienKey");
    const Ref<BackpackItem> key
        = co_await _itemsReferencesMediator->FindReferenceAsync(_itemsHolder->FindInInventory(ItemType::AlienKey));
    if (key)
    {
        _lockDataHolder->SaveOpenAtOnce(_uid);
        _itemsReferencesMediator->RemoveFromInventory(*key, true);
        key->GetObject().SetActive(false);
    }
    OnInteracted.Raise();
}

void AlienKeyButtonActivationPanel::HandleEndCinematic()
{
    if (!_keyCinematic.IsPlaying())
        return;
    _isAlreadyUsed = true;
    _playerController->SetPositionAndRotation(
        _playerPositionAfterEndCinematic->GetPosition(), _playerPositionAfterEndCinematic->GetRotation());
    _keyCinematic.End();
    LowerTheJoystick();
}

Task<Ref<BackpackItem>> AlienKeyButtonActivationPanel::PlaceKey()
{
    const Ref<BackpackItem> key
        = co_await _itemsReferencesMediator->FindReferenceAsync(_itemsHolder->GetItem(ItemType::AlienKey));
    if (!key)
        co_return key;
    ::SceneObject& object = key->GetObject();
    object.SetParent(&GetObject());
    object.SetActive(true);
    if (auto* body = object.Find<Rigidbody>())
        body->SetKinematic(true);
    object.SetPosition(_alienKeyPositionAfterEndCinematic->GetPosition());
    object.SetRotation(keyRotation);
    Utilities::SetColliders(&object, false);
    co_return key;
}

Task<> AlienKeyButtonActivationPanel::LowerTheJoystick()
{
    const Ref<BackpackItem> key = co_await PlaceKey();
    if (!key || !_isKeySetup || std::exchange(_joystickLowered, true))
        co_return;
    _audioSystem->PlaySound("event:/Level2/BasementJoystick");
    Tween::RotateBy(*joystick, joystickTurn, 1)
        .OnComplete(
            [this, key]
            {
                if (!key)
                    return;
                ActivateKey(*key);
                _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::KEY_ACTIVATED());
                OnAlienKeyActivated.Raise();
            });
}

void AlienKeyButtonActivationPanel::ActivateKey(BackpackItem& key)
{
    if (auto* known = dynamic_cast<ActivatedKeyItem*>(_itemsReferencesMediator->GetItem(key)))
        known->SetActivated();
    if (auto* glowing = dynamic_cast<AlienKey*>(&key))
        glowing->SetState(true);
    PanelLights::SetColor(_lightsRend, PanelLights::Go);
    Utilities::SetColliders(&key.GetObject(), true);
    Utilities::ChangeLayersRecursively(key.GetObject(), ObjectLayers::Find("Default"));
}

void AlienKeyButtonActivationPanel::PlayerTakeAlienActivatedKey()
{
    if (IsActivated(_itemsHolder->FindInInventory(ItemType::AlienKey)))
        _isKeySetup = false;
}
