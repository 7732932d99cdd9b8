#pragma once

#include "engine/scene/SceneReader.h"

class Animator;
class HudHandler;
class PlayerControllerNew;
class PlayerInteractSystem;
class TimeManager;
struct IWindowHandler;

// A few seconds in which the player watches what a panel does with his key: the level stands still, an animator plays
// on. Whoever begins one ends it, at the latest when it is switched off itself.
class KeyCinematic : public Object
{
public:
    struct Cast
    {
        Ref<Animator> animator;
        Ref<SceneObject> stage; // with the camera; on meanwhile
        std::vector<Ref<SceneObject>> hidden; // the player's eyes and figure
    };
    explicit KeyCinematic(ServiceUser* owner);
    void Begin(const Cast& cast, const std::string& state);
    void End(); // nothing when none plays
    bool IsPlaying() const { return _isPlaying; }

private:
    void Show(bool isCinematic);

    Cast _cast;
    bool _isPlaying = false;
    Service<TimeManager> _timeManager;
    Service<IWindowHandler> _windowHandler;
    Service<HudHandler> _hudHandler;
    Service<PlayerControllerNew> _playerController;
    Service<PlayerInteractSystem> _playerInteractSystem;
};
BOOST_DESCRIBE_STRUCT(KeyCinematic::Cast, (), (animator, stage, hidden))
