#include "game/levels/earth/basement/AlienKeyButtonActivationPanel.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/Utilities.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemsReferencesMediator.h"
#include "game/items/AlienKey.h"
#include "game/levels/earth/basement/PanelLights.h"
#include "game/levels/zovu/AnimationHandler.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"

REGISTER_COMPONENT(AlienKeyButtonActivationPanel)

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

Task<> AlienKeyButtonActivationPanel::StartCinematic()
{
    _isKeySetup = true; // a second use finds it begun
    _audioSystem->PlaySound("event:/Level2/BasementCinematicActivateAlienKey");
    _keyCinematic.Begin(_cinematic, "UseAlienKey");
    const Ref<BackpackItem> key
        = co_await _itemsReferencesMediator->FindReferenceAsync(_itemsHolder->FindInInventory(ItemType::AlienKey));
    if (key)
    {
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
    PlaceKey();
}

Task<> AlienKeyButtonActivationPanel::PlaceKey()
{
    const Ref<BackpackItem> key
        = co_await _itemsReferencesMediator->FindReferenceAsync(_itemsHolder->GetItem(ItemType::AlienKey));
    if (!key)
        co_return;
    ::SceneObject& object = key->GetObject();
    object.SetParent(&GetObject());
    object.SetActive(true);
    if (auto* body = object.Find<Rigidbody>())
        body->SetKinematic(true);
    object.SetPosition(_alienKeyPositionAfterEndCinematic->GetPosition());
    object.SetRotation(keyRotation);
    Utilities::SetColliders(&object, false);
    LowerTheJoystick();
}

void AlienKeyButtonActivationPanel::LowerTheJoystick()
{
    if (!_isKeySetup || std::exchange(_joystickLowered, true))
        return;
    Tween::RotateBy(*joystick, {25, 0, 0}, 1).OnComplete([this] { ActivateKey(); });
    _audioSystem->PlaySound("event:/Level2/BasementJoystick");
}

Task<> AlienKeyButtonActivationPanel::ActivateKey()
{
    Item* item = _itemsHolder->GetItem(ItemType::AlienKey);
    const Ref<BackpackItem> key = co_await _itemsReferencesMediator->FindReferenceAsync(item);
    if (!key)
        co_return;
    if (auto* known = dynamic_cast<ActivatedKeyItem*>(_itemsReferencesMediator->GetItem(*key)))
        known->SetActivated();
    if (auto* glowing = dynamic_cast<AlienKey*>(key.Get()))
        glowing->SetState(true);
    PanelLights::SetColor(_lightsRend, PanelLights::Go);
    Utilities::SetColliders(&key->GetObject(), true);
    Utilities::ChangeLayersRecursively(key->GetObject(), ObjectLayers::Find("Default"));
    _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::KEY_ACTIVATED());
    OnAlienKeyActivated.Raise();
}

void AlienKeyButtonActivationPanel::PlayerTakeAlienActivatedKey()
{
    if (IsActivated(_itemsHolder->FindInInventory(ItemType::AlienKey)))
        _isKeySetup = false;
}
