/*
 * Takes a lock from shut to open and passes the result to its target. Interact tests the viewing
 * angle, then Open sets the flags, announces and saves; the target is released separately, through
 * OpeningComplete or ReleaseTarget. SetUnlocked and SetLocked change lock and target together
 * without saving.
 */
#include "game/level/locks/LockBase.h"

#include "engine/texts/Localisation.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

static Vector3 DirectionOf(OpenAxis axis, const Transform& transform)
{
    switch (axis)
    {
        case OpenAxis::Back:
            return -transform.GetForward();
        case OpenAxis::Up:
            return transform.GetUp();
        case OpenAxis::Down:
            return -transform.GetUp();
        case OpenAxis::Left:
            return -transform.GetRight();
        case OpenAxis::Right:
            return transform.GetRight();
        default:
            return transform.GetForward();
    }
}

void LockBase::Inject()
{
    if (_lockTarget)
        _lockTarget->SetLock(this);
    if (_uid.empty() || !_lockDataHolder->IsUnlocked(_uid))
        return;
    // SetUnlocked does not mark the lock as open for good, so the flag is set separately; without
    // it Interact would treat a restored lock as still to be opened.
    SetUnlocked();
    _isOpenForGood = true;
}

void LockBase::BindTo(ILockTarget& target)
{
    _lockTarget = target;
    target.SetLock(this);
    // A target bound late missed the earlier SetUnlocked, so it is repeated, which also raises
    // OnLockOpen again.
    if (!_isLocked)
        SetUnlocked();
}

void LockBase::Interact()
{
    OnInteracted.Raise();
    if (_isOpenForGood)
        return;
    if (CheckCanInteractWithLock())
    {
        Open();
        Play(_openSound);
        UpdateHud(); // it is still in sight
    }
    else
    {
        ShowText(_lockedMessageKey);
        Play(_lockedSound);
    }
}

bool LockBase::CheckCanInteractWithLock() const
{
    const Vector3 view = _playerController->GetTransform().GetForward();
    // The side that opens and the view must point against each other. With a minimum of 90,
    // looking straight at that side gives 180 and passes; looking the same way as it gives 0 and
    // fails.
    return _minOpenAngle <= Angle(DirectionOf(_openAxis, GetTransform()), view);
}

void LockBase::Open()
{
    // Both flags are set before the signal, so listeners already see an open lock.
    _isLocked = false;
    _isOpenForGood = true;
    OnLockOpen.Raise();
    Save();
    ShowText(_openMessageKey);
}

void LockBase::ForceOpen()
{
    if (_isOpenForGood)
        return;
    // Set before Open, so that ReleaseTarget later unlocks the target but does not open it.
    _isForced = true;
    Open();
}

void LockBase::SetUnlocked()
{
    _isLocked = false;
    if (_lockTarget)
        _lockTarget->SetUnlocked();
    OnLockOpen.Raise();
}

void LockBase::SetLocked()
{
    _isLocked = true;
    // Cleared together, so that a later ordinary opening is not taken for a forced one.
    _isOpenForGood = _isForced = false;
    if (_lockTarget)
        _lockTarget->SetLocked();
}

void LockBase::OpeningComplete()
{
    // ReleaseTarget makes the same test, but without it here the player event would be raised for
    // a lock that was shut again during its motion.
    if (!_lockTarget || _isLocked)
        return;
    ReleaseTarget();
    _playerAction->OnLockOpened.Raise(*this);
}

void LockBase::ReleaseTarget()
{
    if (!_lockTarget || _isLocked)
        return;
    _lockTarget->SetUnlocked();
    if (!_isForced)
        OpenTarget();
}

void LockBase::OpenTarget() { _lockTarget->Open(); }

void LockBase::Save()
{
    if (!_uid.empty())
        _lockDataHolder->SaveOpenAtOnce(_uid); // its key is gone in the next moment
}

void LockBase::ShowText(const std::string& term) const
{
    if (!term.empty())
        _windowHandler->OpenWindow(WindowType::PopupText, Localisation::Get(term));
}

void LockBase::Play(const AudioEventReference& sound) const
{
    if (const std::string path = AudioEventExtensions::GetPath(sound); !path.empty())
        _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}

void LockBase::PlayFlat(const std::string& path) const
{
    if (!AudioEventExtensions::GetPath({path}).empty())
        _audioSystem->PlaySound(path);
}
