#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/scene/SceneReader.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/level/locks/ILockTarget.h"
#include "game/player/IInteractable.h"

class InputSystem;
class ItemsHolder;
class ItemsReferencesMediator;
class LockDataHolder;
class PlayerAction;
class PlayerControllerNew;
class PlayerInteractSystem;
struct IAudioSystem;
struct IWindowHandler;

// Which side of a lock has to face the player.
enum class OpenAxis
{
    Forward = 0,
    Back = 1,
    Up = 2,
    Down = 3,
    Left = 4,
    Right = 5
};
BOOST_DESCRIBE_ENUM(OpenAxis, Forward, Back, Up, Down, Left, Right)

// Keeps its target shut until it is opened, and remembers that under its uid. What is saved counts from the moment of
// opening; the target follows after the lock's own motion, which goes on when the lock is switched off meanwhile.
class LockBase : public HighlightableObject, public IInteractable
{
public:
    bool IsLocked() const { return _isLocked; }
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override = 0;
    virtual bool CheckCanInteractWithLock() const; // the player looks at the side that opens
    virtual void Open(); // for good: saved, told, announced
    virtual void SetUnlocked(); // without a word: restored, or for a while
    virtual void SetLocked();
    // Open on somebody else's behalf: the target is unlocked, but stays as it stands.
    virtual void ForceOpen();

    void SetMinOpenAngle(float angle) { _minOpenAngle = angle; }
    ILockTarget* LockTargetComponent() const { return _lockTarget.Get(); }
    // For who finds his target only in the level. A lock that is open already tells it so.
    void BindTo(ILockTarget& target);
    const std::string& Uid() const { return _uid; }

    Signal<> OnLockOpen;

    void CheckAuthored(const JsonIn& in) const override; // no second lock of a scene has its uid
    void Inject(); // binds and restores, before anything wakes

protected:
    void InvokeInteractEvent() { OnInteracted.Raise(); }
    bool IsOpenForGood() const { return _isOpenForGood; } // false also while it is open for a moment
    void KeepOpen() { _isOpenForGood = true; }
    void OpeningComplete(); // the lock's own motion has ended: now the target, and the player hears of it
    void ReleaseTarget();
    virtual void OpenTarget();
    void Save();
    void ShowText(const std::string& term) const; // none: nothing
    void Play(const AudioEventReference& sound) const; // where it is; what the level lacks stays silent
    void PlayFlat(const std::string& path) const; // everywhere

    std::string _uid; // empty: neither saved nor restored
    Ref<ILockTarget> _lockTarget;
    ::OpenAxis _openAxis = OpenAxis::Forward;
    float _minOpenAngle = 90; // between that side and the player's view
    std::string _lockedMessageKey = "USE_LOCKED", _openMessageKey;
    AudioEventReference _lockedSound, _openSound;

    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    Service<ItemsReferencesMediator> _mediator{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerAction> _playerAction{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<PlayerInteractSystem> _interactSystem{this};
    Service<LockDataHolder> _lockDataHolder{this};

private:
    bool _isLocked = true, _isOpenForGood = false, _isForced = false;
    BOOST_DESCRIBE_CLASS(LockBase, (HighlightableObject), (),
        (_uid, _lockTarget, _openAxis, _minOpenAngle, _lockedMessageKey, _openMessageKey, _lockedSound, _openSound), ())
};
