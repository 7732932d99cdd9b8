#pragma once

#include "engine/scene/SceneReader.h"

class HudHandler;
class PlayerControllerNew;
class PlayerStateHolder;
class TimeManager;
struct IAudioSystem;
struct IWindowHandler;

struct AlienTabletData
{
    Ref<Transform> AlienTabletGO; // in the player's hands, hidden while the tablet is down
};
BOOST_DESCRIBE_STRUCT(AlienTabletData, (), (AlienTabletGO))

// The tablet on which the player reads: up with a text, the game stands still; down again when the window is closed.
// Its own screen tells how far the ship is charged.
class AlienTabletController : public Object
{
public:
    AlienTabletController(AlienTabletData& data, IWindowHandler& windowHandler, IAudioSystem& audioSystem,
        PlayerControllerNew& playerController, PlayerStateHolder& playerStateHolder, TimeManager& timeManager,
        HudHandler& hudHandler);

    // `tabletHiden` is called when it is down again. False: the hands weren't free, and nothing has happened.
    Task<bool> ShowTablet(std::string key, std::function<void()> tabletHiden);
    Task<bool> ShowCharge() { return ShowTablet({}, {}); }
    void HideTablet(); // for the window that was read

    Signal<bool> OnAlienTabletActivated; // whether it can be raised: not while it is on its way, up or down

private:
    Task<> Raise(std::string key);
    void OpenWindow(const std::string& key);
    Task<> Lower();
    void HandlePlayerState();
    Task<> UntilAnimated(std::string state);
    void SetArrowVisible(bool isVisible);

    static constexpr float animationTime = 1.2f; // seconds
    AlienTabletData& _data;
    IWindowHandler& _windowHandler;
    IAudioSystem& _audioSystem;
    PlayerControllerNew& _playerController;
    PlayerStateHolder& _playerStateHolder;
    TimeManager& _timeManager;
    HudHandler& _hudHandler;
    std::function<void()> _tabletHiden;
    bool _isRead = false; // its window is open
};
