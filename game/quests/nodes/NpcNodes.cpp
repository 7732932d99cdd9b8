/*
 * Moves and questions the two hunters, Ridazizu and the policeman. The nodes reach them through a
 * small helper around the optional spawner, or take them as an input, and test for an empty
 * reference before use. Two nodes are coroutines: one waits until it is settled whether Ridazizu
 * comes, the other holds a pose for some seconds and tests its references again after the wait.
 */
#include "engine/graph/CallableNodes.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"

// Nodes for the characters that hunt the player. Where the level has none, nothing happens and the flow goes on.
namespace
{
    class Hunters
    {
    public:
        explicit Hunters(GraphNode* node)
            : _npcLevelSpawner(node)
        {
        }
        // Asks the spawner anew at each call, so a character who appears later is found. A level
        // without a spawner and one without him give the same empty reference.
        Ref<Ridazizu> GetRidazizu() const
        {
            return _npcLevelSpawner ? Ref<Ridazizu>(_npcLevelSpawner->Ridazizu()) : Ref<Ridazizu>();
        }
        Ref<Policeman> GetPoliceman() const
        {
            return _npcLevelSpawner ? Ref<Policeman>(_npcLevelSpawner->Policeman()) : Ref<Policeman>();
        }
        // False without a spawner, so nobody waits for a character that cannot come.
        bool AreComing() const { return _npcLevelSpawner && !_npcLevelSpawner->IsInit(); }

    private:
        OptionalService<NpcLevelSpawner> _npcLevelSpawner;
    };

    class GetNeighbourNode : public PureFunctionNode<Ref<BaseAI>>
    {
        Ref<BaseAI> Invoke() override { return _hunters.GetRidazizu().Get(); }
        Hunters _hunters{this};
    };
    REGISTER_NODE(GetNeighbourNode)

    class GetPolicemanNode : public PureFunctionNode<Ref<BaseAI>>
    {
        Ref<BaseAI> Invoke() override { return _hunters.GetPoliceman().Get(); }
        Hunters _hunters{this};
    };
    REGISTER_NODE(GetPolicemanNode)

    struct AIHasStateNode : PureFunctionNode<EnemyState, Ref<BaseAI>>
    {
        AIHasStateNode()
            : PureFunctionNode("AI")
        {
        }
        // None is also the state that the catch animation sets, so it does not prove that the
        // reference was empty.
        EnemyState Invoke(Ref<BaseAI> ai) override { return ai ? ai->State() : EnemyState::None; }
    };
    REGISTER_NODE(AIHasStateNode)

    class MoveNeighbourToNoise : public CallableFunctionNode<Flow, Vector3>
    {
    public:
        MoveNeighbourToNoise()
            : CallableFunctionNode("noisePosition")
        {
        }

    private:
        Flow Invoke(Vector3 noisePosition) override
        {
            // The source of the noise is fixed here, while SetPlayerNoiseLevel takes it from a
            // port.
            if (Ridazizu* ridazizu = Need(_hunters.GetRidazizu()))
                ridazizu->StartWalkToNoise(noisePosition, NoiseSource::DetectPlayer);
            return {};
        }
        Hunters _hunters{this};
    };
    REGISTER_NODE(MoveNeighbourToNoise)

    // He hears the player, as soon as he is there.
    class SetPlayerNoiseLevel : public GraphNode
    {
        FlowIn _in{this, "In", &SetPlayerNoiseLevel::MakeNoise};
        RequiredIn<NoiseSource> _noiseLevel{this, "Noise level"};
        FlowOut _out{this, "Out"};
        Service<PlayerControllerNew> _player{this};
        Hunters _hunters{this};

        bool IsDecided() const
        {
            const Ref<Ridazizu> ridazizu = _hunters.GetRidazizu();
            // If he exists, the matter is settled once he is active, and one who stays inactive
            // holds the flow back as long. If he does not exist, it is open while the spawner is
            // still at work, and settled when the spawner is done or absent.
            return ridazizu ? ridazizu->GetObject().IsActiveSelf() : !_hunters.AreComing();
        }
        Task<> MakeNoise(Flow flow)
        {
            co_await Until([this] { return IsDecided(); });
            // Position and noise level are read after the wait, so he goes to where the player is
            // by then, not to where the player was when the flow came in.
            if (Ridazizu* ridazizu = Need(_hunters.GetRidazizu()))
                ridazizu->StartWalkToNoise(_player->GetTransform().GetPosition(), _noiseLevel.Get());
            _out.Call(flow);
        }
    };
    REGISTER_NODE(SetPlayerNoiseLevel)

    class TeleportNeighbourNode : public GraphNode
    {
        RequiredIn<Vector3> _position{this, "Position"};
        ValueIn<Vector3> _rotation{this, "Rotation"}; // degrees
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &TeleportNeighbourNode::Teleport};
        Hunters _hunters{this};

        void Teleport(Flow flow)
        {
            const Vector3 position = _position.Get();
            const Quaternion rotation = Quaternion::Euler(_rotation.Get());
            if (Ridazizu* ridazizu = Need(_hunters.GetRidazizu()))
                ridazizu->Teleport(position, rotation);
            _out.Call(flow);
        }
    };
    REGISTER_NODE(TeleportNeighbourNode)

    // Gives a character another of the routes that the level has for him; "Index" counts from 1.
    class SetPatrolPointSetNode : public GraphNode
    {
    public:
        // The choice between tutorial and normal routes is made once, here; a later change of the
        // flag does not reach this node. Without spawn data the list stays empty, and Set logs the
        // route as missing.
        void Inject(NpcLevelSpawnData* spawnData, GlobalDataHolder& globalDataHolder)
        {
            if (spawnData != nullptr)
                _npcSpawnDataArray
                    = globalDataHolder.Data().isTutorialActive ? spawnData->tutorialNpcData : spawnData->normalNpcData;
        }

    private:
        RequiredIn<Ref<BaseAI>> _target{this, "Target"};
        ValueIn<int> _index{this, "Index", 1};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &SetPatrolPointSetNode::Set};
        std::vector<NpcSpawnData> _npcSpawnDataArray;

        void Set(Flow flow)
        {
            if (BaseAI* target = Need(_target.Get()))
            {
                // Index 1 becomes 0, the first route. Index 0 wraps round to the largest
                // std::size_t, fails the size test below and is logged as route 0, because adding
                // 1 wraps it back. A negative index fails that test too.
                const std::size_t index = std::size_t(_index.Get()) - 1;
                // A character is matched with his routes by name, so his name must equal the
                // template's; the first match counts.
                const auto found = std::find_if(_npcSpawnDataArray.begin(), _npcSpawnDataArray.end(),
                    [&](const NpcSpawnData& each) { return each.templateName == target->Name(); });
                if (found != _npcSpawnDataArray.end() && index < found->patrolPointSets.size())
                    target->SetPatrolPoints(found->patrolPointSets[index].patrolPoints);
                else
                    Log::Error(GetPlace() + ": the level has no route " + std::to_string(index + 1) + " for "
                        + target->Name());
            }
            _out.Call(flow);
        }
    };
    REGISTER_NODE(SetPatrolPointSetNode)

    // The tutorial's fright: he stands there as if to catch the player, and walks away.
    class TutorialRidazizuCatchAnimationNode : public GraphNode
    {
        RequiredIn<Vector3> _position{this, "Position"};
        RequiredIn<Ref<Transform>> _target{this, "Target"};
        ValueIn<float> _delay{this, "Delay"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &TutorialRidazizuCatchAnimationNode::Run};
        Hunters _hunters{this};

        Task<> Run(Flow flow)
        {
            // Held as references, since both may vanish during the delay.
            const Ref<Transform> target = _target.Get();
            const float delay = _delay.Get();
            const Ref<Ridazizu> ridazizu = _hunters.GetRidazizu();
            if (Need(ridazizu) == nullptr || Need(target) == nullptr)
            {
                _out.Call(flow);
                co_return;
            }
            Pose(*ridazizu, target->GetPosition());
            co_await Seconds(delay);
            if (Need(ridazizu) != nullptr)
            {
                ridazizu->DisableRidazizuAI(false);
                // The position is read again, so he walks to where the target is after the delay.
                // With the target gone he patrols instead of being left in his pose.
                if (Need(target) != nullptr)
                    ridazizu->WalkToDestination(target->GetPosition());
                else
                    ridazizu->Patrol();
            }
            _out.Call(flow);
        }
        void Pose(Ridazizu& ridazizu, const Vector3& point) const
        {
            ridazizu.GetObject().SetActive(true);
            ridazizu.SetState<NoneState>(EnemyState::None);
            ridazizu.NavAgent().ResetPath(); // wherever he was going
            ridazizu.NavAgent().Warp(_position.Get());
            // Turned after the warp, because the direction to the point depends on where he
            // stands.
            ridazizu.TurnTo(point);
            ridazizu.SetAnimation(AnimState::Catch);
        }
    };
    REGISTER_NODE(TutorialRidazizuCatchAnimationNode)
}
