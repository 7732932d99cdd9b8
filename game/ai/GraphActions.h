#pragma once

#include "engine/graph/CharacterNodes.h"
#include "game/player/PlayerControllerNew.h"

class GameProgressCtrl;
class PlayerStateHolder;
class ViewPool;
struct IWindowHandler;

// What authored graphs do with characters and views.

// Catches the player and restarts the level behind a fade.
class CatchPlayer : public ActionTask<PlayerControllerNew>
{
protected:
    void OnExecute() override;

private:
    Service<IWindowHandler> _windowHandler{this};
    Service<GameProgressCtrl> _gameProgressCtrl{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
};

// Also reaches what stands beside the mesh: it goes to the nearest point there.
class ImprovedSeek : public MoveToObjectTask
{
protected:
    void OnUpdate() override;
};

// Takes a pooled view at the agent's place.
class PopView : public ActionTask<Transform>
{
public:
    ValueIn<std::string> ViewName{this, "ViewName"};

protected:
    void OnExecute() override;

private:
    Service<ViewPool> _viewPool{this};
};

class PushView : public ActionTask<View>
{
protected:
    void OnExecute() override { agent->Push.Raise(); }
};
