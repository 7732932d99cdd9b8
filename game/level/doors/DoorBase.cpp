/*
 * Holds what doors share: interaction, the attached lock, HUD state, forced locking and sound.
 * Interact handles the custom lock itself and leaves the rest to DoInteract of the derived door. A
 * lock taken off by SetUnlocked is kept in _lockHolder, from where ForceLock can put it back.
 */
#include "game/level/doors/DoorBase.h"

#include "engine/scene/SceneManager.h"
#include "engine/texts/Localisation.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/locks/LockBase.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

const std::string& DoorBase::LockedMessageKey()
{
    static const std::string key = "USE_LOCKED";
    return key;
}

void DoorBase::SetLock(LockBase* lock) { _lock = lock; }
bool DoorBase::IsLockedByLock() const { return _lock && _lock->IsLocked(); }

void DoorBase::Interact()
{
    const auto report = [this](bool success)
    { _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(success, SubEventId::GameWindow, _doorName); };
    // Each attempt is reported as a failure first; if no lock holds the door after DoInteract, a
    // success follows. One successful use therefore publishes two events.
    report(false);
    _playerAction->DoorClick.Raise();
    if (customLocked)
    {
        // HideLockedMessage suppresses just the popup; the event and the sound still follow.
        if (!HideLockedMessage)
            ShowLocked();
        OnInteracted.Raise();
        Play("event:/GeneralCity/Door/LockedDoor");
        return;
    }
    DoInteract();
    OnInteracted.Raise();
    if (!IsLockedByLock())
        report(true);
}

void DoorBase::UpdateHud()
{
    // The first match wins: a custom state hides even a custom lock, and that hides the attached
    // lock.
    if (UseCustomSpecialButtonState)
        _inputSystem->SetSpecialButtonState(CustomSpecialButtonState);
    else if (customLocked)
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Locked);
    else if (IsLockedByLock())
        _lock->UpdateHud();
    else
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact);
}

void DoorBase::SetUnlocked()
{
    // Without this check a second call would overwrite the kept lock with null.
    if (_lock)
        _lockHolder = std::exchange(_lock, nullptr);
}

void DoorBase::ForceUnlock()
{
    // A lock that is only open for a moment would shut the door again.
    if (const Ref<LockBase> lock = _lock ? _lock : _lockHolder)
        lock->ForceOpen();
    SetUnlocked();
}

void DoorBase::ForceUnlockAndOpen()
{
    ForceUnlock();
    Open();
}

void DoorBase::ForceLock()
{
    if (!_lock)
        _lock = _lockHolder;
    // A door that never had a lock stays unlocked; ForceLockAndClose then merely closes it.
    if (_lock)
        _lock->SetLocked();
}

void DoorBase::ForceLockAndClose()
{
    ForceLock();
    Close();
}

void DoorBase::UnlockAllDoors()
{
    for (const auto& scene : SceneManager::Current().GetOpen())
        for (DoorBase* door : scene->FindAll<DoorBase>(true))
            door->ForceUnlock();
}

void DoorBase::EnableNavMeshObstacle()
{
    if (_navMeshObstacle)
        _navMeshObstacle->SetEnabled(true);
}

void DoorBase::DisableNavMeshObstacle()
{
    if (_navMeshObstacle)
        _navMeshObstacle->SetEnabled(false);
}

void DoorBase::SetInteractingEntity(IInteractingEntity* entity) { _interactingEntity = entity; }

void DoorBase::SetOpened(bool isOpened)
{
    _isOpened = isOpened;
    // Raised on each call, even if the value is unchanged.
    OnMoved.Raise();
}

void DoorBase::UseLock() const
{
    if (_lock)
        _lock->Interact();
}

bool DoorBase::IsVisitor(bool (*isOne)(const ::SceneObject&)) const
{
    // False while nobody has been noticed, so the predicate isn't called without an entity.
    return _interactingEntity && isOne(_interactingEntity->GetInfo().GetObject());
}

void DoorBase::ShowLocked() const
{
    _windowHandler->OpenWindow(WindowType::PopupText, Localisation::Get(LockedMessageKey()));
}

std::shared_ptr<IClipHolder> DoorBase::Play(const std::string& path) const
{
    // An event without a path plays nothing, and the caller gets null instead of a clip holder.
    if (AudioEventExtensions::GetPath({path}).empty())
        return nullptr;
    return _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}
