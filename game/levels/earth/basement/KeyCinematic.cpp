/*
 * Stages a short scene around a panel: Begin stops the game and the player, hides the HUD and what
 * is in his hands, and plays one animator state; End gives back the game, HUD and controls. The
 * owner has to call End, since nothing here notices when the animation is over.
 */
#include "game/levels/earth/basement/KeyCinematic.h"

#include "engine/animation/Animator.h"
#include "game/core/helpers/FadeEffectData.h"
#include "game/core/pause/TimeManager.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

KeyCinematic::KeyCinematic(ServiceUser* owner)
    : _timeManager(owner)
    , _windowHandler(owner)
    , _hudHandler(owner)
    , _playerController(owner)
    , _playerInteractSystem(owner)
{
}

void KeyCinematic::Begin(const Cast& cast, const std::string& state)
{
    // A scene still playing is closed with its own cast before the new one replaces it.
    End();
    _isPlaying = true;
    _cast = cast;
    _timeManager->PauseGame(this);
    _windowHandler->OpenWindow(
        WindowType::ScreenBlocker, ScreenBlockerOpenData{ScreenBlockerOpenData::Type::Transparent, {}});
    _hudHandler->SetHudActive(false);
    _windowHandler->OpenWindow(WindowType::FadeEffectView, FadeEffectData::CinematicBorders());
    _playerController->StopPlayer();
    _playerInteractSystem->HideItemInHands();
    Show(true);
    // The game is paused, so on the game's clock the animation would not move on.
    _cast.animator->clock = AnimationClock::Real;
    _cast.animator->Play(state);
}

void KeyCinematic::End()
{
    // Without this test a stray call would close windows and release the player though no scene
    // had begun.
    if (!std::exchange(_isPlaying, false))
        return;
    Show(false);
    if (_cast.animator)
        _cast.animator->clock = AnimationClock::Game;
    _windowHandler->CloseWindow(WindowType::ScreenBlocker);
    _hudHandler->SetHudActive(true);
    _windowHandler->CloseWindow(WindowType::FadeEffectView);
    _playerController->UnStopPlayer();
    _timeManager->ResumeGame(this);
}

void KeyCinematic::Show(bool isCinematic)
{
    if (_cast.stage)
        _cast.stage->SetActive(isCinematic);
    for (const Ref<SceneObject>& each : _cast.hidden)
        if (each)
            each->SetActive(!isCinematic);
}
