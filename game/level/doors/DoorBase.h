#pragma once

#include "engine/navigation/NavigationSurface.h"
#include "engine/render/OcclusionPortal.h"
#include "engine/scene/SceneReader.h"
#include "game/level/interaction/IInteractingEntity.h"
#include "game/level/locks/ILockTarget.h"
#include "game/player/IInteractable.h"
#include "game/player/InputSystem.h"

class AnalyticProvider;
class PlayerAction;
class PlayerControllerNew;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

// What all doors share: the player's use, the lock that may guard them, the quests' own lock. How one moves is the
// business of its kind, and so is which of the signals it raises:
//     DoorOpen    hinged, elevator and animated doors, when they stand open
//     DoorClosed  lifting and cabin doors, when they stand closed
//     OnCulled    hinged doors: true as they begin to open, false when they are closed
class DoorBase : public Component, public IInteractable, public ILockTarget
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override; // OnInteracted comes before any motion: IsOpened tells how the door stood
    void UpdateHud() override;
    LockBase* Lock() const override { return _lock.Get(); }
    void SetLock(LockBase* lock) override;
    void SetLocked() override = 0;
    void SetUnlocked() override; // the lock is kept aside, for ForceLock
    void Open() override = 0;
    virtual void Close() = 0;
    virtual void SetOpen() {} // at once, without motion, where a kind can

    virtual void ForceUnlock(); // opens its lock, too, but leaves the door as it stands
    void ForceUnlockAndOpen();
    void ForceLock(); // with the lock that it has or had; without one nothing happens
    void ForceLockAndClose();
    static void UnlockAllDoors(); // of the loaded scenes

    virtual void EnableNavMeshObstacle();
    virtual void DisableNavMeshObstacle();

    bool IsOpened() const { return _isOpened; }
    bool IsProcessOpen() const { return _isProcessOpen; } // it moves
    bool IsLockedByLock() const; // it has a lock, and that is locked
    const std::string& DoorName() const { return _doorName; }
    void SetDoorName(const std::string& name) { _doorName = name; }
    static const std::string& LockedMessageKey();
    IInteractingEntity* InteractingEntity() const { return _interactingEntity.Get(); }
    void SetInteractingEntity(IInteractingEntity* entity); // who came last; null: the player

    // The quests' lock and button, apart from any LockBase.
    bool customLocked = false;
    bool HideLockedMessage = false; // its sound is heard
    SpecialButtonStates CustomSpecialButtonState = SpecialButtonStates::Locked;
    bool UseCustomSpecialButtonState = false;

    Signal<> OnMoved; // every kind: IsOpened has just been brought up to date
    Signal<> DoorOpen, DoorClosed;
    Signal<bool> OnCulled;

protected:
    virtual void DoInteract() = 0;
    void SetOpened(bool isOpened);
    void UseLock() const; // hands the use on to the lock
    bool IsVisitor(bool (*isOne)(const ::SceneObject&)) const; // is who came last one of these? Nobody is none
    void ShowLocked() const;
    std::shared_ptr<IClipHolder> Play(const std::string& path) const; // at the door; null: the level doesn't have it

    bool _isOpened = false, _isProcessOpen = false;
    Ref<NavigationObstacle> _navMeshObstacle; // let it sit on the leaf: it carves where that comes to rest
    Ref<OcclusionPortal> _occlusionPortal;
    std::string _doorName = "Door"; // for analytics
    Ref<LockBase> _lock, _lockHolder;
    Ref<IInteractingEntity> _interactingEntity;

    Service<InputSystem> _inputSystem{this};
    Service<PlayerAction> _playerAction{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<AnalyticProvider> _analyticProvider{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<IAudioSystem> _audioSystem{this};

private:
    BOOST_DESCRIBE_CLASS(DoorBase, (),
        (customLocked, HideLockedMessage, CustomSpecialButtonState, UseCustomSpecialButtonState),
        (_navMeshObstacle, _occlusionPortal, _doorName), ())
};
