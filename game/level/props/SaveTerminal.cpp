/*
 * Counts the seconds since the last save and opens the save popup with that count and the
 * configured limits. The count is a coroutine that runs until its token is cancelled. Using the
 * terminal ends it; the popup's callback sets the number to zero and starts a new one.
 */
#include "game/level/props/SaveTerminal.h"

#include "engine/scene/ContentCheck.h"
#include "engine/scene/RegisterComponent.h"

#include "game/player/InputSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/SaveGamePopupOpenData.h"

REGISTER_COMPONENT(SaveTerminal)
REGISTER_RECORD("resources/RemoteConfigs/SaveGameConfig.json", SaveGameConfig)

void SaveTerminal::OnStart()
{
    _configHolder->Attach(*this);
    StartPlayTimer();
}

void SaveTerminal::OnDestroy() { _configHolder->Detach(*this); }

void SaveTerminal::StartPlayTimer()
{
    // After a use the old token is cancelled and would end the new count at its first check.
    _cancellationTokenSource = {};
    CountPlayTime(_cancellationTokenSource);
}

Task<> SaveTerminal::CountPlayTime(Cancellation end)
{
    for (;;)
    {
        // The wait can end by cancellation instead of time, so the token is asked before the
        // second is counted.
        co_await RealSeconds(1).Unless(end);
        if (end.IsCancelled())
            co_return;
        ++_playTime;
    }
}

void SaveTerminal::Interact()
{
    _cancellationTokenSource.Cancel();
    _windowHandler->OpenWindow(WindowType::SaveGamePopup,
        SaveGamePopupOpenData{_saveGameConfig.adsType, float(_adsConfig.adsWatchCountDownSec),
            float(_adsConfig.interstitialWatchCountDownSec), _playTime,
            [self = Ref(this)]
            {
                // The popup may outlive the terminal; the Ref is then empty.
                if (self)
                    self->HandleSave();
            }});
    OnInteracted.Raise();
}

void SaveTerminal::HandleSave()
{
    _playTime = 0;
    _cancellationTokenSource.Cancel();
    StartPlayTimer();
}

void SaveTerminal::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }
