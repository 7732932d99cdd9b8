#include "game/player/AlienTabletController.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/effects/HelpArrow.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

AlienTabletController::AlienTabletController(AlienTabletData& data, IWindowHandler& windowHandler,
    IAudioSystem& audioSystem, PlayerControllerNew& playerController, PlayerStateHolder& playerStateHolder,
    TimeManager& timeManager, HudHandler& hudHandler)
    : _data(data)
    , _windowHandler(windowHandler)
    , _audioSystem(audioSystem)
    , _playerController(playerController)
    , _playerStateHolder(playerStateHolder)
    , _timeManager(timeManager)
    , _hudHandler(hudHandler)
{
    _playerStateHolder.OnStateChange.Add(this, &AlienTabletController::HandlePlayerState);
}

// Whoever is caught reads no further: closed, the window puts the tablet away.
void AlienTabletController::HandlePlayerState()
{
    if (!_isRead || !_playerStateHolder.HasOwnState(PlayerState::IsCaught))
        return;
    _isRead = false;
    for (const WindowType window : {WindowType::AlienTablet, WindowType::PopupNewspaper})
        if (_windowHandler.IsOpenOrOpening(window))
            _windowHandler.CloseWindow(window);
}

Task<bool> AlienTabletController::ShowTablet(std::string key, std::function<void()> tabletHiden)
{
    co_await Until([this] { return !_playerStateHolder.HasState(PlayerState::IsDroppingItem); });
    if (!_playerStateHolder.HasState(PlayerState::CanTakeOtherItem))
        co_return false;
    _tabletHiden = std::move(tabletHiden);
    OnAlienTabletActivated.Raise(false);
    _playerController.HideItemInHandsAsync([this, key] { Raise(key); });
    co_return true;
}

Task<> AlienTabletController::Raise(std::string key)
{
    _playerController.TakeTablet();
    SetArrowVisible(false);
    _audioSystem.PlaySound("event:/UI/Button");
    _data.AlienTabletGO->GetObject().SetActive(true);
    _hudHandler.SetHudActive(false);
    co_await UntilAnimated("TakeTablet");
    if (_playerStateHolder.HasState(PlayerState::IsControlDisabled))
    {
        _windowHandler.CloseWindow(WindowType::PopupNewspaper);
        HideTablet();
        co_return;
    }
    OpenWindow(key);
}

void AlienTabletController::OpenWindow(const std::string& key)
{
    _isRead = true;
    if (key.empty())
        return _windowHandler.OpenWindow(WindowType::AlienTablet, _data);
    _windowHandler.OpenWindow(WindowType::PopupNewspaper, std::pair(key, std::function<void()>()));
    _timeManager.PauseGame(this);
}

void AlienTabletController::HideTablet()
{
    _isRead = false;
    _timeManager.ResumeGame(this);
    _playerController.HideTablet();
    Lower();
}

Task<> AlienTabletController::Lower()
{
    co_await UntilAnimated("HideTablet");
    if (!_playerStateHolder.HasOwnState(PlayerState::IsCaught))
        _hudHandler.SetHudActive(true);
    SetArrowVisible(true);
    _data.AlienTabletGO->GetObject().SetActive(false);
    OnAlienTabletActivated.Raise(true);
    if (_tabletHiden)
        _tabletHiden();
}

Task<> AlienTabletController::UntilAnimated(std::string state)
{
    co_await Until([this, state] { return _playerController.Animation().animator->GetState(1).IsName(state); });
    co_await Seconds(animationTime);
}

void AlienTabletController::SetArrowVisible(bool isVisible)
{
    if (auto* arrow = _playerController.GetObject().FindInChildren<HelpArrow>(true))
        arrow->SetVisible(isVisible);
}
