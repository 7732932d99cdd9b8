/*
 * Steers the player from a quest graph and reports back what happens to him. Some nodes do one
 * thing and pass the flow on at once. The raycaster and zone nodes keep the flow of their last
 * start and fire it with each event, and a new start takes the old handlers off first. Two nodes
 * use coroutines, one to wait for the end of a turn, the other for the middle of an arm animation.
 */
#include "engine/animation/Tween.h"
#include "engine/graph/GraphNode.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/items/QuestObject.h"
#include "game/level/zones/ZoneTrigger.h"
#include "game/player/PlayerControlHold.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/ui/hud/HudHandler.h"

// Stands outside the anonymous namespace, because Boost.Describe needs the description in the
// namespace of the enum itself.
BOOST_DESCRIBE_ENUM(TypeCarryAnimation, Default, Magnet)

// Nodes that guide the player and watch him.
namespace
{
    struct GetPlayerSpawnPointNode : GraphNode
    {
        // The same field that LoadSceneNode can write before it leaves, so a level can begin at
        // the place chosen in the one before.
        ValueOut<PlayerSpawnPointType> SpawnPoint{
            this, "Spawn Point", [this] { return _playerDataHolder->Data().rememberedSpawnPoint; }};

    private:
        Service<PlayerDataHolder> _playerDataHolder{this};
    };
    REGISTER_NODE(GetPlayerSpawnPointNode)

    struct SetPlayerSpawnPointNode : GraphNode
    {
        RequiredIn<PlayerSpawnPointType> SpawnPoint{this, "Spawn Point"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &SetPlayerSpawnPointNode::Set};

        void Set(Flow flow)
        {
            _playerDataHolder->Data().rememberedSpawnPoint = SpawnPoint.Get();
            Out.Call(flow);
        }

    private:
        Service<PlayerDataHolder> _playerDataHolder{this};
    };
    REGISTER_NODE(SetPlayerSpawnPointNode)

    // Turns his head. The look that began last is the one he follows; one that began before goes on at once.
    class PlayerLookAtNode : public GraphNode
    {
        RequiredIn<Ref<SceneObject>> _target{this, "Target"};
        ValueIn<float> _secondsPerDegree{this, "SecondsPerDegree", 0.02f};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &PlayerLookAtNode::LookAt};
        Service<PlayerControlHold> _playerControlHold{this};
        Service<PlayerControllerNew> _playerController{this};

        // From a turn that ends, or breaks off with the graph, he looks on as he stands.
        struct Turn
        {
            Turn(Ref<PlayerControllerNew> player, Tween tween, std::shared_ptr<void> hold)
                : player(player)
                , tween(std::move(tween))
                , hold(std::move(hold))
            {
            }
            // A copy would kill the tween and restore the view when it dies, while the original
            // still turns.
            Turn(const Turn&) = delete;
            ~Turn()
            {
                // Killed first, so that it no longer turns the camera when the view is restored.
                tween.Kill();
                if (player)
                    player->View().RestoreLocalRotation();
            }
            Ref<PlayerControllerNew> player;
            Tween tween;
            // Released after the body of the destructor has run, so this hold ends once the view
            // is restored.
            std::shared_ptr<void> hold; // of his controls
        };

        Task<> LookAt(Flow flow)
        {
            if (const SceneObject* target = Need(_target.Get()))
            {
                const Vector3 point = target->GetPosition();
                const Turn turn(Ref<PlayerControllerNew>(*_playerController), Begin(point, _secondsPerDegree.Get()),
                    _playerControlHold->Take());
                // The turn lives in this block alone, so it is wound up and its hold given back
                // before Out is called.
                co_await turn.tween.GetTask();
            }
            _out.Call(flow);
        }

        Tween Begin(const Vector3& point, float secondsPerDegree) const
        {
            // One id for all nodes of this kind, so a look begun by another node also ends the one
            // that runs.
            static const std::string id = "PlayerLookAt";
            SceneObject& body = _playerController->GetObject();
            SceneObject& camera = _playerController->View().MainCamera();
            const Quaternion look = Quaternion::LookRotation(point - camera.GetPosition());
            // The time grows with the angle between the body's rotation and the line of sight: at
            // 0.02 a turn of 90 degrees takes 1.8 seconds.
            const float seconds = Angle(look, body.GetRotation()) * secondsPerDegree;
            // Split between two objects: the body takes the turn to the side and stays upright,
            // the camera takes the tilt. Both run for the same time and end together.
            const Vector3 angles = look.EulerAngles();
            // Must come before SetId, or the new sequence would be killed with the old one.
            Tween::Kill(id);
            Sequence sequence(body);
            sequence.Append(Tween::Rotate(body, {0, angles.y, 0}, seconds))
                .Join(Tween::Rotate(camera, {angles.x, 0, 0}, seconds, true))
                .SetId(id);
            return sequence;
        }
    };
    REGISTER_NODE(PlayerLookAtNode)

    struct StopPlayerNode : GraphNode // no node frees him again
    {
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &StopPlayerNode::Stop};

        void Stop(Flow flow)
        {
            _playerController->StopPlayer();
            Out.Call(flow);
        }

    private:
        Service<PlayerControllerNew> _playerController{this};
    };
    REGISTER_NODE(StopPlayerNode)

    // The arm reaches out. The middle of it comes for each arrival, also when the player vanishes before.
    class CarryInteractAnimation : public GraphNode
    {
        RequiredIn<TypeCarryAnimation> _type{this, "Type carry anim"};
        FlowOut _out{this, "Out"}, _middle{this, "MiddleAnimation"};
        FlowIn _in{this, "In", &CarryInteractAnimation::Play};
        Service<PlayerControllerSettings> _settings{this};
        // Arrivals whose middle has not come yet. Above 0 a wait is already running.
        int _awaited = 0;

        // Without a receiver, or with one that has stopped, the wait for the event gives up.
        bool IsShown() const
        {
            const auto& receiver = _settings->playerAnimationEventReceiver;
            return receiver && receiver->IsRunning();
        }
        void Play(Flow flow)
        {
            PlayerAnimationHelper::OnCarryInteract(_settings->playerAnimation, _type.Get());
            // The first arrival starts the wait and later ones are just counted: two in quick
            // succession share one handler and fire the middle twice.
            if (_awaited++ == 0)
                WaitForMiddle();
            _out.Call(flow);
        }
        Task<> WaitForMiddle()
        {
            const auto receiver = _settings->playerAnimationEventReceiver;
            if (receiver)
                receiver->MidCarryInteractAnimEvent.Add(this, &CarryInteractAnimation::OnMiddle);
            // Without this frame a missing receiver would fire the middle at once, before Play has
            // called Out.
            co_await NextFrame();
            co_await Until([this] { return _awaited == 0 || !IsShown(); });
            // After the event the count is 0 and this call fires nothing; otherwise it fires the
            // middle that never came.
            OnMiddle();
        }
        void OnMiddle()
        {
            if (const auto receiver = _settings->playerAnimationEventReceiver)
                receiver->MidCarryInteractAnimEvent.Remove(this, &CarryInteractAnimation::OnMiddle);
            // Set to 0 before the firing, so an arrival caused by it starts a wait of its own and
            // is not lost.
            for (int count = std::exchange(_awaited, 0); count > 0; --count)
                Fire(_middle);
        }
    };
    REGISTER_NODE(CarryInteractAnimation)

    struct AnimateCrouchButtonNode : GraphNode
    {
        ValueIn<bool> Value{this, "Value"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &AnimateCrouchButtonNode::Animate};

        void Animate(Flow flow)
        {
            _hudHandler->SitAnimate(Value.Get());
            Out.Call(flow);
        }

    private:
        Service<HudHandler> _hudHandler{this};
    };
    REGISTER_NODE(AnimateCrouchButtonNode)

    // Tells what the player looks at, with the flow that started it last.
    class PlayerRaycasterNode : public GraphNode
    {
        FlowOut _found{this, "On Target Found"}, _lost{this, "On Target Lost"};
        // Read from the raycaster at the moment of asking, so after a loss it gives what the
        // raycaster holds then.
        ValueOut<Ref<SceneObject>> _target{this, "Found Target", [this] { return _playerRaycaster->FoundTarget; }};
        FlowIn _start{this, "Start", &PlayerRaycasterNode::Start};
        FlowIn _stop{this, "Stop", [this](const Flow&) { Stop(); }};
        Service<PlayerRaycaster> _playerRaycaster{this};
        Flow _flow;

        void Start(Flow flow)
        {
            // Takes off the handlers of an earlier start, or each target would be told twice.
            Stop();
            _flow = std::move(flow);
            _playerRaycaster->OnTarget.Add(this, &PlayerRaycasterNode::OnFound);
            _playerRaycaster->OffTarget.Add(this, &PlayerRaycasterNode::OnLost);
        }
        void Stop()
        {
            _playerRaycaster->OnTarget.Remove(this, &PlayerRaycasterNode::OnFound);
            _playerRaycaster->OffTarget.Remove(this, &PlayerRaycasterNode::OnLost);
        }
        void OnFound() { Fire(_found, _flow); }
        void OnLost() { Fire(_lost, _flow); }
    };
    REGISTER_NODE(PlayerRaycasterNode)

    // Switches a zone on and tells who comes and goes, with the flow that started it last.
    class ZoneTriggerNode : public GraphNode
    {
    public:
        enum class Type
        {
            Player = 0,
            QuestObject = 1
        };
        BOOST_DESCRIBE_NESTED_ENUM(Type, Player, QuestObject)

    private:
        RequiredIn<Ref<ZoneTrigger>> _target{this, "Target"};
        ValueIn<Type> _type{this, "Type"};
        FlowOut _entered{this, "On Enter"}, _left{this, "On Exit"};
        // Written by the object events alone; while the node watches the player it keeps its last
        // value.
        ValueOut<Ref<QuestObject>> _capturedObject{this, "Captured Object"};
        FlowIn _start{this, "Start", &ZoneTriggerNode::Start};
        FlowIn _stop{this, "Stop", [this](const Flow&) { Stop(); }};
        Ref<ZoneTrigger> _zoneTrigger;
        Flow _flow;

        void Start(Flow flow)
        {
            const Ref<ZoneTrigger> target = _target.Get();
            const Type type = _type.Get();
            // The same zone started again just drops its handlers and stays switched on; a
            // different target, or none, switches the old zone off first.
            if (_zoneTrigger == target)
                Leave();
            else
                Stop();
            _zoneTrigger = Need(target);
            if (!_zoneTrigger)
                return;
            _zoneTrigger->GetObject().SetActive(true);
            _flow = std::move(flow);
            if (type == Type::Player)
            {
                _zoneTrigger->OnPlayerInZone.Add(this, &ZoneTriggerNode::OnPlayerEntered);
                _zoneTrigger->OnPlayerExitZone.Add(this, &ZoneTriggerNode::OnPlayerLeft);
            }
            else if (type == Type::QuestObject)
            {
                _zoneTrigger->OnObjectInZone.Add(this, &ZoneTriggerNode::OnObjectEntered);
                _zoneTrigger->OnObjectExitZone.Add(this, &ZoneTriggerNode::OnObjectLeft);
            }
        }
        void Stop()
        {
            Leave();
            if (_zoneTrigger)
                _zoneTrigger->GetObject().SetActive(false);
            // Forgotten, so a second Stop does not switch off a zone that something else may have
            // switched on since.
            _zoneTrigger = {};
        }
        void Leave()
        {
            if (!_zoneTrigger)
                return;
            // All four come off, because the type of the last start is not kept. This relies on
            // Remove accepting handlers that were never added.
            _zoneTrigger->OnPlayerInZone.Remove(this, &ZoneTriggerNode::OnPlayerEntered);
            _zoneTrigger->OnPlayerExitZone.Remove(this, &ZoneTriggerNode::OnPlayerLeft);
            _zoneTrigger->OnObjectInZone.Remove(this, &ZoneTriggerNode::OnObjectEntered);
            _zoneTrigger->OnObjectExitZone.Remove(this, &ZoneTriggerNode::OnObjectLeft);
        }
        void OnPlayerEntered() { Fire(_entered, _flow); }
        void OnPlayerLeft() { Fire(_left, _flow); }
        void OnObjectEntered(QuestObject& object)
        {
            // Set before the flow is fired, so the nodes behind it read the object that has just
            // entered.
            _capturedObject.value = object;
            Fire(_entered, _flow);
        }
        void OnObjectLeft(QuestObject& object)
        {
            // This is the one that left. With A and B in the zone, A's leaving puts A here
            // although B is still inside.
            _capturedObject.value = object;
            Fire(_left, _flow);
        }
    };
    REGISTER_NODE(ZoneTriggerNode)

    struct SetPlayerState : GraphNode
    {
        RequiredIn<PlayerState> State{this, "State to set"};
        ValueIn<bool> Value{this, "State bool value"};
        FlowIn In{this, "In", &SetPlayerState::Set};
        FlowOut Out{this, "Out"};

        void Set(Flow flow)
        {
            const PlayerState state = State.Get();
            // Changed before Out is called, so the nodes behind it meet the new state.
            _playerStateHolder->SetState(state, Value.Get());
            Out.Call(flow);
        }

    private:
        Service<PlayerStateHolder> _playerStateHolder{this};
    };
    REGISTER_NODE(SetPlayerState)
}
