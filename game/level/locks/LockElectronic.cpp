/*
 * Keeps a red and a green lamp in step with the door that a key lock guards, by listening to the
 * door's signals while enabled.
 */
#include "game/level/locks/LockElectronic.h"

#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemType.h"

REGISTER_COMPONENT(LockElectronic)

void LockElectronic::OnWake()
{
    LockKey::OnWake();
    // The cast is to a reference, so a target that is no DoorBase throws std::bad_cast. Without a
    // target _door stays empty and no signals are followed.
    if (LockTargetComponent() != nullptr)
        _door = dynamic_cast<DoorBase&>(*LockTargetComponent());
    ShowClosed();
}

void LockElectronic::OnEnable()
{
    if (!_door)
        return;
    _door->DoorOpen.Add(this, &LockElectronic::ShowOpen);
    _door->DoorClosed.Add(this, &LockElectronic::ShowClosed);
}

void LockElectronic::OnDisable()
{
    LockKey::OnDisable();
    if (!_door)
        return;
    _door->DoorOpen.Remove(this, &LockElectronic::ShowOpen);
    _door->DoorClosed.Remove(this, &LockElectronic::ShowClosed);
}

void LockElectronic::ShowLamps(bool isOpen) const
{
    if (_lampRedLight)
        _lampRedLight->SetActive(!isOpen);
    if (_lampGreenLight)
        _lampGreenLight->SetActive(isOpen);
}
