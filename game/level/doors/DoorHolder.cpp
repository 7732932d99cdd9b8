#include "game/level/doors/DoorHolder.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"

REGISTER_COMPONENT(DoorHolder)

bool DoorHolder::IsCharacter(const SceneObject& object)
{
    return object.Find<IInteractingEntity>() != nullptr || EntityExtensions::IsEnemy(object);
}

void DoorHolder::OnWake()
{
    if (!_newChildDoor)
        return;
    _guests.Entered.Add(this, &DoorHolder::Come);
    _guests.Left.Add(this, &DoorHolder::Leave);
    if (_occlusionPortal)
        _newChildDoor->OnCulled.Add(this, &DoorHolder::SetPortal);
}

void DoorHolder::SetPortal(bool isOpen) { _occlusionPortal->isOpen = isOpen; }

void DoorHolder::Come(SceneObject& guest)
{
    if (!_newChildDoor)
        return;
    if (auto* entity = guest.Find<IInteractingEntity>())
        _newChildDoor->SetInteractingEntity(entity);
    if (EntityExtensions::IsEnemy(guest))
        StartRoutine(OpenFor(guest));
}

void DoorHolder::Leave(SceneObject& guest)
{
    if (!_newChildDoor)
        return;
    if (EntityExtensions::IsEnemy(guest) && _newChildDoor->IsOpened() && !_newChildDoor->IsProcessOpen()
        && _newChildDoor->Lock() == nullptr)
        _newChildDoor->Close();
    _newChildDoor->SetInteractingEntity(nullptr);
}

// It opens as soon as he faces it, and again whenever it has shut or been unlocked before him.
Routine DoorHolder::OpenFor(Ref<SceneObject> guest)
{
    co_await NextFrame();
    for (;;)
    {
        co_await Until(
            [this, guest] { return !IsWaiting(guest) || (CanOpen() && CheckAngleAcceptableForOpen(*guest)); });
        if (!IsWaiting(guest))
            co_return;
        if (auto* entity = guest->Find<IInteractingEntity>())
            _newChildDoor->SetInteractingEntity(entity);
        _newChildDoor->Open();
        co_await Until([this, guest] { return !IsWaiting(guest) || !CanOpen(); });
    }
}

bool DoorHolder::CanOpen() const
{
    return !_newChildDoor->IsOpened() && !_newChildDoor->IsProcessOpen() && _newChildDoor->Lock() == nullptr
        && !_newChildDoor->customLocked;
}

bool DoorHolder::IsWaiting(const Ref<SceneObject>& guest) const
{
    return guest && _newChildDoor && _guests.Has(*guest);
}

bool DoorHolder::CheckAngleAcceptableForOpen(const Transform& guest) const
{
    static constexpr float widest = 85;
    return Angle(GetTransform().GetPosition() - guest.GetPosition(), guest.GetForward()) < widest;
}
