/*
 * Declares the teleport, whose authored fields say which collider it listens to, where it leads
 * and how the screen is covered. OnWake and OnEnable set it up, and OnEntered uses the services to
 * leave the level.
 */
#pragma once

#include "engine/scene/SceneReader.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

class Collider;
class CollisionProvider;
class PlayerControllerNew;
class PlayerStateHolder;
class ProcessController;
class SceneController;
struct IAudioSystem;
struct IWindowHandler;

// A humming hologram that sends whoever walks into it to another level.
class TriggerLevelTeleportView : public Component
{
public:
    void CheckAuthored(const JsonIn& in) const override;
    void OnWake() override;
    void OnEnable() override;

private:
    // Shared by Hum and CheckAuthored, so the sound that is checked is the one that is played.
    static constexpr const char* hum = "event:/RoviZav/Hologram";
    Routine Hum();
    void OnEntered(Collider& collider);

    // Must be set, as OnWake subscribes to it without asking.
    Ref<CollisionProvider> sphereCollider;
    std::string targetLevelName;
    // Transparent makes OnEntered load at once; with any other type the cover has to call the
    // function.
    ScreenBlockerOpenData::Type screenBlockerOpenType = ScreenBlockerOpenData::Type::FadeIn;
    Service<PlayerControllerNew> _playerController{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<SceneController> _sceneController{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<ProcessController> _processController{this};
    BOOST_DESCRIBE_CLASS(TriggerLevelTeleportView, (), (), (), (sphereCollider, targetLevelName, screenBlockerOpenType))
};
