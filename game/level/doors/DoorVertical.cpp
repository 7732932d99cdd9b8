#include "game/level/doors/DoorVertical.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/ValveInteract.h"
#include "game/level/SaveComponentModel.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(DoorVertical)

static constexpr float gateSpeed = 0.5f, valveSpeed = 65; // metres and degrees a second

void DoorVertical::Say(const std::string& text) const { _windowHandler->OpenWindow(WindowType::PopupText, text); }

void DoorVertical::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::UseFaucet); }

bool DoorVertical::CheckCanUse() const
{
    return !_isInserting && _SaveComponentBase->IsLock() && (insertedValve || !_process);
}

void DoorVertical::Interact()
{
    _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(false, SubEventId::GameWindow, "Fuset");
    if (!CheckCanUse())
        return Say(LocalizationTerms::VALVE_DENIED());
    if (_itemsHolder->CanTakeFromInventory(ItemType::WaterValve))
    {
        InsertValve();
        return;
    }
    Say(LocalizationTerms::NEED_VALVE());
    OnInteracted.Raise();
}

Task<> DoorVertical::InsertValve()
{
    _isInserting = true;
    const Ref<BackpackItem> item
        = co_await _referencesMediator->FindReferenceAsync(_itemsHolder->FindToTake(ItemType::WaterValve));
    _isInserting = false;
    if (!item)
        co_return;
    _valve = dynamic_cast<ValveInteract*>(item.Get());
    _playerInteractSystem->HideItemInHands();
    if (_valve)
    {
        _referencesMediator->RemoveFromInventory(*_valve, true);
        _valve->SetPanel(*this);
        _playerInteractSystem->InsertItem(*_valve, *instaledValve, false);
    }
    UseValve();
    _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(true, SubEventId::GameWindow, "Fuset");
    OnInteracted.Raise();
}

void DoorVertical::UseValve()
{
    if (_process)
        return;
    if (insertedValve && _valve)
        insertedValve = _valve->GetObject();
    if (!valveInstaled)
        return Say(LocalizationTerms::NEED_VALVE());
    _audioSystem->PlaySound3DAtPosition(
        water ? "event:/Level2/OpenWater" : "event:/Level2/OpenPipeGate", GetTransform().GetPosition());
    _SaveComponentBase->SetState(false);
    _saveComponentModel->SaveLock(*_SaveComponentBase);
    opened ? CloseDoor() : OpenDoor();
}

void DoorVertical::OpenDoor()
{
    if (!opened && valveInstaled)
        StartRoutine(MoveGate(true));
}

void DoorVertical::CloseDoor()
{
    if (opened && valveInstaled)
        StartRoutine(MoveGate(false));
}

Routine DoorVertical::MoveGate(bool isUp)
{
    Transform& gate = _SaveComponentBase->GetTransform();
    const float direction = isUp ? 1 : -1;
    _process = true;
    for (float way = 0; way <= verticaleValue;)
    {
        const float step = float(FrameLoop::Current().GetClock().step);
        const float part = std::min(gateSpeed * step, verticaleValue - way + 0.001f);
        way += part;
        gate.SetPosition(gate.GetPosition() + Vector3{0, direction * part, 0});
        instaledValve->SetLocalRotation(
            instaledValve->GetLocalRotation() * Quaternion::Euler({0, 0, direction * valveSpeed * step}));
        co_await NextFrame();
    }
    _process = false;
    opened = isUp;
    OnChangeState.Raise();
}

void DoorVertical::OnStart()
{
    StartRoutine(Replay());
    RestoreValve();
}

// Unless the player has taken it out, it is still in; of two panels in the one that comes last.
Task<> DoorVertical::RestoreValve()
{
    if (!_levelSpawner)
        co_return;
    co_await NextFrame(); // by then the lock is as it was saved
    const Ref<BackpackItem> item = co_await _levelSpawner->Reclaim(ItemType::WaterValve);
    if (!item || !_SaveComponentBase || _SaveComponentBase->IsLock())
        co_return;
    _valve = dynamic_cast<ValveInteract*>(item.Get());
    if (!_valve)
        co_return;
    _valve->SetPanel(*this);
    BackpackItemExtentions::InsertIntoParent(*_valve, *instaledValve, false);
}

Routine DoorVertical::Replay()
{
    co_await Seconds(2);
    if (_SaveComponentBase && !_SaveComponentBase->IsLock())
        UseValve();
}

void DoorVertical::UninstallValve()
{
    if (!valveInstaled)
        return;
    valveInstaled = false;
    if (auto* valve = instaledValve->FindInChildren<ValveInteract>())
        valve->RemovePanel();
    if (auto* usable = instaledValve->FindInChildren<IInteractable>())
        usable->Interact();
    _playerInteractSystem->HideInventoryItem(nullptr);
}
