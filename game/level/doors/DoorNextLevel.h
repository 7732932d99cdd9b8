#pragma once

#include "game/data/records/PlayerSpawnPointType.h"
#include "game/level/doors/DoorBase.h"

class GameProgressCtrl;
class PlayerDataHolder;
class PlayerInteractSystem;
class PlayerStateHolder;

// An exit: when its door stands open the screen fades, and the next level begins at the remembered point. The door has
// to be of a kind that raises DoorOpen, and one that no character opens.
class DoorNextLevel : public Component
{
public:
    const DoorBase* Door() const { return _door.Get(); }

    void CheckAuthored(const JsonIn& in) const override;
    void OnWake() override;

private:
    void Leave();
    Task<> LeaveOnceFree();
    void Continue();

    std::string _nextLevelName;
    Ref<DoorBase> _door;
    PlayerSpawnPointType rememberSpawnPoint = PlayerSpawnPointType::Default;

    Service<GameProgressCtrl> _gameProgressCtrl{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<PlayerInteractSystem> _playerInteractSystem{this};
    Service<PlayerDataHolder> _playerDataHolder{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    BOOST_DESCRIBE_CLASS(DoorNextLevel, (), (), (), (_nextLevelName, _door, rememberSpawnPoint))
};
