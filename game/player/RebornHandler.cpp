/*
 * Drives windows, HUD and player controller through a capture. RebornStart comes first; Reborn
 * undoes it, with UnCatch as its last step, while Reload hands the restart to the screen blocker
 * as a callback instead of doing it at once.
 */
#include "game/player/RebornHandler.h"

#include "game/core/flow/GameProgressCtrl.h"
#include "game/player/PlayerControllerNew.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

RebornHandler::RebornHandler(IWindowHandler& windowHandler, IAdvertisementHandler* advertisementHandler,
    GameProgressCtrl& gameProgressCtrl, PlayerControllerNew& playerController, HudHandler& hudHandler)
    : _windowHandler(windowHandler)
    , _advertisementHandler(advertisementHandler)
    , _gameProgressCtrl(gameProgressCtrl)
    , _playerController(playerController)
    , _hudHandler(hudHandler)
{
}

void RebornHandler::RebornStart()
{
    // A blocker still on its way counts, too: it would otherwise open over the caught player.
    if (_windowHandler.IsOpenOrOpening(WindowType::ScreenBlocker))
        _windowHandler.CloseWindow(WindowType::ScreenBlocker);
    _playerController.Catch();
}

void RebornHandler::Reborn()
{
    Event1();
    ResetRewardedState();
    if (!_hudHandler.IsHudActive())
        _hudHandler.SetHudActive(true);
    _playerController.UnCatch();
}

void RebornHandler::ResetRewardedState()
{
    // There may be no advertisements; then there is no state to put back to Hint.
    if (_advertisementHandler != nullptr)
        _advertisementHandler->RewardedState = RewardedState::Hint;
}

void RebornHandler::Reload()
{
    _windowHandler.OpenWindow(WindowType::ScreenBlocker,
        ScreenBlockerOpenData{ScreenBlockerOpenData::Type::FadeIn,
            [self = Ref(this)]
            {
                // The handler may have died by the time the blocker calls; then nothing restarts.
                if (self)
                    self->RestartLevel();
            }});
}

void RebornHandler::RestartLevel()
{
    OnPlayerLoose.Raise();
    _gameProgressCtrl.RestartCurrentLevel();
}
