#pragma once

#include "game/level/locks/LockCode.h"
#include "game/level/platforms/IElevatorHandler.h"

// A lock whose title tells whether it is open.
template <class Lock>
class Terminal : public Lock
{
public:
    void Open() override
    {
        Lock::Open();
        ShowTitle(true);
    }
    void SetUnlocked() override
    {
        Lock::SetUnlocked();
        ShowTitle(true);
    }
    void SetLocked() override
    {
        Lock::SetLocked();
        ShowTitle(false);
    }

private:
    void ShowTitle(bool isOpen) const
    {
        if (!_lockStateTitle)
            return;
        _lockStateTitle->SetText(isOpen ? _openText : _closeText);
        _lockStateTitle->SetColor(isOpen ? _openColor : _closeColor);
    }

    Ref<Text> _lockStateTitle;
    Color _openColor, _closeColor;
    std::string _openText, _closeText; // as they are: alien script has no terms
    BOOST_DESCRIBE_CLASS(Terminal, (Lock), (), (), (_lockStateTitle, _openColor, _closeColor, _openText, _closeText))
};

// Opens at a press from its open side, without a word.
class ButtonLockTerminal : public Terminal<LockBase>
{
public:
    void Interact() override;
    void UpdateHud() override;

private:
    BOOST_DESCRIBE_CLASS(ButtonLockTerminal, (Terminal<LockBase>), (), (), ())
};

class LockCodeTerminal : public Terminal<LockCode>
{
    BOOST_DESCRIBE_CLASS(LockCodeTerminal, (Terminal<LockCode>), (), (), ())
};

// Calls the level's elevator at each use, locked or not; somebody else has to open it.
class ButtonLockShuttleTerminal : public ButtonLockTerminal
{
public:
    void Interact() override;
    void UpdateHud() override;

private:
    ElevatorButtonType elevatorButtonType = ElevatorButtonType::Up;
    Service<IElevatorHandler> _elevatorHandler{this};
    BOOST_DESCRIBE_CLASS(ButtonLockShuttleTerminal, (ButtonLockTerminal), (), (), (elevatorButtonType))
};

// The right code calls the elevator, and so does each use from then on.
class LockCodeShuttleTerminal : public LockCodeTerminal
{
public:
    void Interact() override;
    void UpdateHud() override;
    void OnWake() override;

private:
    void CallElevator();

    ElevatorButtonType elevatorButtonType = ElevatorButtonType::Up;
    Service<IElevatorHandler> _elevatorHandler{this};
    BOOST_DESCRIBE_CLASS(LockCodeShuttleTerminal, (LockCodeTerminal), (), (), (elevatorButtonType))
};
