#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/core/audio/AudioEventSystem.h"

class AnalyticProvider;
class PlayerControllerNew;
class PlayerStateHolder;
class PoisonedEffect;
class RebornHandler;
class SceneController;

// A cloud of gas. The player coughs in it, sees less and less, and starts the level again when he stays.
class ToxicSmokeController : public Component
{
public:
    ToxicSmokeController();
    void LeaveSmoke(); // the view clears by itself

private:
    void Enter(SceneObject& player);
    void Leave(SceneObject& player);
    Routine Suffocate();
    void Cough();
    void EndGame();
    PoisonedEffect* FindEffect();

    Ref<PoisonedEffect> _poisonedEffect; // none: the player's own
    AudioEventReference coughSound;
    float timeToDie = 5; // seconds
    bool _isStayInSmoke = false;
    double _enterTime = 0;
    ClipHolderPointer _coughClip;
    std::shared_ptr<Work> _suffocation;
    Occupants _player;

    Service<RebornHandler> _rebornHandler{this};
    Service<SceneController> _sceneController{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    Service<AnalyticProvider> _analyticProvider{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(ToxicSmokeController, (), (), (), (_poisonedEffect, coughSound, timeToDie))
};
