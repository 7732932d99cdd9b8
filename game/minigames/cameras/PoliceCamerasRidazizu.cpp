/*
 * Moves and animates the Ridazizu of the camera game. His behaviour graph decides and calls
 * SetState with a state's name; ChangeState then ends the old state's routine and starts the
 * animation or routine of the new one. Appear must be done before he enters a room, because the
 * clip times are read from his model. A shock comes from outside the graph, switches it off and
 * holds the state until it has run out. A landed blow is reported through OnCameraHit.
 */
#include "game/minigames/cameras/PoliceCamerasRidazizu.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/graph/CharacterNodes.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "game/ai/AnimState.h"
#include "game/ai/ICharacterSkin.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsPool.h"

REGISTER_COMPONENT(PoliceCamerasRidazizu)

namespace
{
    // The order matters: BlockGlyph draws from index 1 on, to leave out the plain Idle.
    constexpr AnimState idleAnimations[]
        = {AnimState::Idle, AnimState::Watching, AnimState::LookingAround, AnimState::WarmUp};

    // Picks a place before one of the glyphs.
    struct GetRandomGlyphBlockPoint : ActionTask<>
    {
        ValueIn<std::vector<Ref<PoliceCamerasGlyphView>>> Glyphs{this, "Glyphs"};
        ValueOut<Ref<SceneObject>> MovePoint{this, "MovePoint"};

    protected:
        void OnExecute() override
        {
            std::vector<Ref<PoliceCamerasGlyphView>> glyphs = Glyphs.Get();
            // Dropped first, so the second draw below cannot meet an empty list.
            std::erase_if(glyphs, [](const auto& each) { return !each || each->BlockPositions().empty(); });
            if (glyphs.empty())
                return EndAction(false);
            // The glyph is drawn first, then one of its places. With one glyph of 1 place and
            // another of 3, the single place comes up half the time and each of the three one time
            // in six.
            const auto& places = glyphs[std::size_t(Random::Range(0, int(glyphs.size())))]->BlockPositions();
            MovePoint.value = places[std::size_t(Random::Range(0, int(places.size())))];
            EndAction(true);
        }
    };
    REGISTER_NODE(GetRandomGlyphBlockPoint)

    // Turns as its goal faces.
    struct RotateLerp : ActionTask<Transform>
    {
        ValueIn<Ref<SceneObject>> MovePoint{this, "MovePoint"};
        ValueIn<float> Speed{this, "Speed", 8};

    protected:
        void OnUpdate() override
        {
            const Ref<SceneObject> goal = MovePoint.Get();
            if (!goal)
                return EndAction(false);
            // Each update covers a part of what remains, so the turn gets ever slower near its
            // goal; this threshold is what ends it.
            if (Angle(agent->GetRotation(), goal->GetRotation()) <= 1)
                return EndAction(true);
            // A step of 0.02 at speed 8 turns him by 0.16 of the rest. The cap at 1 below keeps a
            // long frame from turning him past the goal.
            const float part = float(FrameLoop::Current().GetClock().step) * Speed.Get();
            agent->SetRotation(Lerp(agent->GetRotation(), goal->GetRotation(), std::min(part, 1.0f)));
        }
    };
    REGISTER_NODE(RotateLerp)
}

// He wears what the player has dressed his neighbour in.
Task<> PoliceCamerasRidazizu::Appear()
{
    // Loading the model may take several frames, in which the graph must not drive him. Enter
    // switches it on again.
    graph->SetEnabled(false);
    const std::shared_ptr<Skin> skin = _skinsController->GetSelectedSkin();
    // The model is kept while the skin is the same, and built anew if the skin changed or the
    // model is gone.
    if (skin != _equippedSkin || !_skinComponent)
    {
        if (_skinComponent)
            dynamic_cast<Component&>(*_skinComponent).GetObject().Destroy();
        _equippedSkin = skin;
        ICharacterSkin* model = co_await _skinsPool->Pop(skin);
        _skinComponent = model;
        SceneObject& object = dynamic_cast<Component&>(*model).GetObject();
        object.SetParent(&GetTransform(), false);
        object.SetLocalPosition({});
        object.SetLocalRotation({});
        model->SetCurrSkin(skin);
    }
    _state = RidazizuState::None;
    _isAttackingCamera = false;
}

void PoliceCamerasRidazizu::Enter(Room room)
{
    // Ends a running routine and frees the agent before he is moved.
    ChangeState(RidazizuState::None);
    navAgent->Warp(room.position);
    GetTransform().SetRotation(room.rotation);
    // All variables are set before the graph restarts, so its first node already reads the new
    // room.
    graph->variables.Set("Glyphs", room.glyphs);
    graph->variables.Set("PatrolPoints", room.patrolPoints);
    graph->variables.Set("CameraHitPoint", room.cameraHitPoint);
    graph->variables.Set("CameraHitWaitTime", room.cameraHitWaitTime);
    graph->SetEnabled(true);
    graph->Restart();
}

void PoliceCamerasRidazizu::SetState(const std::string& state)
{
    RidazizuState value{};
    // Ignored during a shock, so the graph cannot cut it short. An unknown name changes nothing
    // either.
    if (_state != RidazizuState::Shock && boost::describe::enum_from_string(state.c_str(), value))
        ChangeState(value);
}

// Whoever leaves a state on the way gives back what it has taken.
void PoliceCamerasRidazizu::ChangeState(RidazizuState state)
{
    // Asking for the current state again does not restart its animation or routine.
    if (state == _state)
        return;
    StopRoutine(std::exchange(_routine, nullptr));
    navAgent->isStopped = false;
    _state = state;
    switch (state)
    {
        // Plays nothing, so the last animation stays until another state asks for one.
        case RidazizuState::None:
            _isAttackingCamera = false;
            break;
        case RidazizuState::Idle:
            _routine = StartRoutine(Idle());
            break;
        case RidazizuState::Shock:
            break;
        case RidazizuState::BlockGlyph:
            // Index 1 to 3: Watching, LookingAround or WarmUp.
            Play(idleAnimations[Random::Range(1, 4)]);
            break;
        case RidazizuState::Run:
            Play(AnimState::Run);
            break;
        case RidazizuState::Patrol:
        case RidazizuState::Walk:
            Play(AnimState::Walk);
            break;
        case RidazizuState::HitCamera:
            _routine = StartRoutine(Strike());
            break;
        case RidazizuState::RunToCamera:
            Play(AnimState::Run);
            // Stays set through HitCamera as well, and is cleared when he returns to None.
            _isAttackingCamera = true;
            break;
    }
}

void PoliceCamerasRidazizu::Play(AnimState animation)
{
    if (_skinComponent)
        _skinComponent->SetAnimation(animation);
}

float PoliceCamerasRidazizu::ClipSeconds() const
{
    Animator& animator = _skinComponent->AnimatorController();
    // During a blend the clip that was just asked for is the next state; otherwise it is the
    // current one. Needs a model.
    const AnimatorStateInfo next = animator.GetNextState();
    return next ? next.length : animator.GetState().length;
}

Routine PoliceCamerasRidazizu::Idle()
{
    Play(idleAnimations[Random::Range(0, 4)]);
    // The animator takes up the request with its next update; measured at once, the length could
    // be that of the old clip.
    co_await NextFrame();
    co_await Seconds(ClipSeconds());
    // Cleared first, or ChangeState would stop the very routine it is called from.
    _routine = nullptr;
    ChangeState(RidazizuState::None);
}

void PoliceCamerasRidazizu::Shock(float seconds)
{
    // A second shock neither prolongs nor restarts the first.
    if (_state == RidazizuState::Shock)
        return;
    // Stops a strike that is under way; before its delay has passed, the hit is then not raised.
    ChangeState(RidazizuState::Shock);
    _routine = StartRoutine(BeShocked(seconds));
}

// His graph begins anew afterwards: a blow that was on its way is off.
Routine PoliceCamerasRidazizu::BeShocked(float seconds)
{
    graph->SetEnabled(false);
    navAgent->ResetPath();
    navAgent->isStopped = true;
    Play(AnimState::Shock);
    // Half the time shocked, half stunned: 6 seconds give 3 and 3.
    co_await Seconds(seconds / 2);
    Play(AnimState::Stun);
    co_await Seconds(seconds / 2);
    _routine = nullptr;
    // Before the graph is switched on, since SetState refuses every state while the shock lasts.
    ChangeState(RidazizuState::None);
    graph->SetEnabled(true);
}

Routine PoliceCamerasRidazizu::Strike()
{
    Play(AnimState::HitCamera);
    co_await Seconds(HitCameraDelay);
    OnCameraHit.Raise();
    // Waits out the rest of the clip: 3.5 seconds leave 1.5, and a clip shorter than the delay
    // leaves none.
    co_await Seconds(std::max(ClipSeconds() - HitCameraDelay, 0.0f));
    _routine = nullptr;
    ChangeState(RidazizuState::None);
}

void PoliceCamerasRidazizu::OnPush()
{
    // Stops the routine, so no blow or idle clip runs on after he is put away.
    ChangeState(RidazizuState::None);
    graph->SetEnabled(false);
    View::OnPush();
}
