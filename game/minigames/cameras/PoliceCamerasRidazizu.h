#pragma once

#include "game/level/interaction/IInteractingEntity.h"
#include "game/minigames/cameras/Glyphs.h"

class GraphRunner;
class NavigationAgent;
class Skin;
class SkinsController;
class SkinsPool;
struct ICharacterSkin;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

enum class AnimState;
enum class RidazizuState
{
    None = 0,
    Idle = 1,
    Shock = 2,
    BlockGlyph = 3,
    Run = 4,
    Patrol = 5,
    Walk = 6,
    HitCamera = 7,
    RunToCamera = 8
};
BOOST_DESCRIBE_ENUM(RidazizuState, None, Idle, Shock, BlockGlyph, Run, Patrol, Walk, HitCamera, RunToCamera)

// He of the camera game: walks the watched rooms, stands before glyphs and strikes cameras out, led by his graph, which
// waits while he is shocked.
class PoliceCamerasRidazizu : public View, public IInteractingEntity
{
public:
    struct Room // what his graph is told of it
    {
        Vector3 position;
        Quaternion rotation;
        std::vector<Ref<PoliceCamerasGlyphView>> glyphs;
        std::vector<Ref<SceneObject>> patrolPoints;
        Ref<SceneObject> cameraHitPoint;
        float cameraHitWaitTime = 0; // seconds
    };
    Task<> Appear(); // done when his model is there
    void Enter(Room room); // at once, and his graph begins anew
    void Shock(float seconds);
    void SetState(const std::string& state); // by his graph
    bool IsAttackingCamera() const { return _isAttackingCamera; }
    Component& GetInfo() override { return *this; }

    void OnPush() override;

    static constexpr float HitCameraDelay = 2; // seconds, until a blow lands
    ViewSignal<> OnCameraHit{this};

private:
    void ChangeState(RidazizuState state);
    Routine Idle();
    Routine BeShocked(float seconds);
    Routine Strike();
    void Play(AnimState animation);
    float ClipSeconds() const;

    Ref<NavigationAgent> navAgent;
    Ref<GraphRunner> graph;
    RidazizuState _state = RidazizuState::None;
    bool _isAttackingCamera = false;
    std::shared_ptr<Work> _routine;
    std::shared_ptr<Skin> _equippedSkin;
    Ref<ICharacterSkin> _skinComponent;
    Service<SkinsController> _skinsController{this};
    Service<SkinsPool> _skinsPool{this};
    BOOST_DESCRIBE_CLASS(PoliceCamerasRidazizu, (View), (SetState), (), (navAgent, graph))
};
