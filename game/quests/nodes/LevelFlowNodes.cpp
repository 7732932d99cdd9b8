/*
 * Moves the game between levels and along the route inside one. The loading nodes write what the
 * next scene needs into the player's or the global data before they ask a service for the load.
 * The checkpoint node keeps a list, an index and a route number between flows, which starting,
 * passing and stopping change together. The version node compares the running build with the text
 * it stored at its former arrival.
 */
#include "engine/graph/CallableNodes.h"
#include "engine/physics/Collider.h"
#include "game/core/constants/BuildSettings.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/player/PlayerSpawnController.h"

// Nodes that lead through a level and on to the next.
namespace
{
    // Goes on in another level of the story, with "rememberSpawnPoint" at a place of its own. The graph ends here.
    class LoadSceneNode : public GraphNode
    {
    public:
        // The text of an enumerator is what Load hands on as the level, so renaming one changes
        // the scene that is asked for.
        enum class Name
        {
            None = 0,
            Level1 = 1,
            Level2 = 2,
            Level3 = 3,
            Level4 = 4,
            ZuzeRuze = 5,
            RoviZav = 6
        };
        BOOST_DESCRIBE_NESTED_ENUM(Name, None, Level1, Level2, Level3, Level4, ZuzeRuze, RoviZav)

        void RegisterPorts(const JsonIn&) override
        {
            // The port exists only with this setting on, so the setting must be filled in before
            // the ports are registered. Otherwise _spawnPoint stays null, and Load leaves the
            // remembered point alone.
            if (_rememberSpawnPoint)
                _spawnPoint = &AddPort<RequiredIn<PlayerSpawnPointType>>("Spawn Point");
        }

    private:
        RequiredIn<Name> _sceneName{this, "Scene Name"};
        ValueIn<PlayerSpawnPointType>* _spawnPoint = nullptr;
        FlowIn _in{this, "In", &LoadSceneNode::Load};
        bool _rememberSpawnPoint = false;
        Service<GameProgressCtrl> _gameProgressCtrl{this};
        Service<PlayerDataHolder> _playerDataHolder{this};
        BOOST_DESCRIBE_CLASS(LoadSceneNode, (), (), (), (_rememberSpawnPoint))

        void Load(Flow)
        {
            const Name name = _sceneName.Get();
            // None (0) and a number past 6 are refused before anything is written, so a wrong
            // level leaves the player data unchanged.
            if (name < Name::Level1 || name > Name::RoviZav)
                throw std::out_of_range("there is no such level: " + Records::EnumToText(name));
            if (_spawnPoint != nullptr)
                _playerDataHolder->Data().rememberedSpawnPoint = _spawnPoint->Get();
            _gameProgressCtrl->ContinueLevel(Records::EnumToText(name)); // scenes are named like that
        }
    };
    REGISTER_NODE(LoadSceneNode)

    class FinishTutorialNode : public CallableActionNode<>
    {
        void Invoke() override
        {
            // Cleared before the load, because nodes in a level read it: SetPatrolPointSetNode
            // chooses its routes by this flag.
            _globalDataHolder->Data().isTutorialActive = false;
            _sceneController->LoadLoadingScene(Scenes::Level1, Scenes::LoadingScene);
        }
        Service<GlobalDataHolder> _globalDataHolder{this};
        Service<SceneController> _sceneController{this};
    };
    REGISTER_NODE(FinishTutorialNode)

    // A level's quests stand as they were left: now the player comes to his place.
    class QuestInitializationFinishedNode : public GraphNode
    {
        void Finish(Flow) { _playerSpawnController->SpawnPlayer(); }

        FlowIn In{this, "In", &QuestInitializationFinishedNode::Finish};
        Service<PlayerSpawnController> _playerSpawnController{this};
    };
    REGISTER_NODE(QuestInitializationFinishedNode)

    // Shows one checkpoint after another. The route that "In" began last is the one that counts.
    class CheckpointListNode : public GraphNode
    {
        RequiredIn<std::vector<Ref<CollisionProvider>>> _list{this, "Checkpoints"};
        FlowOut _reached{this, "On Checkpoint Reached"};
        ValueOut<Ref<CollisionProvider>> _current{this, "Current", [this] { return GetCurrent(); }};
        FlowIn _in{this, "In", &CheckpointListNode::Start};
        FlowIn _stop{this, "Stop", &CheckpointListNode::Stop};

        std::vector<Ref<CollisionProvider>> _checkpoints;
        // Equal to the size of the list when the route is over, and also before the first route,
        // when both are 0.
        std::size_t _currentCheckpoint = 0;
        int _route = 0;
        Flow _flow;

        Ref<CollisionProvider> GetCurrent() const
        {
            return _currentCheckpoint < _checkpoints.size() ? _checkpoints[_currentCheckpoint]
                                                            : Ref<CollisionProvider>();
        }
        void Start(Flow flow)
        {
            // Has to come first, while list and index still point at the old checkpoint; later its
            // handler could no longer be found and removed.
            Leave();
            ++_route;
            _flow = std::move(flow);
            _checkpoints = _list.Get();
            _currentCheckpoint = 0;
            ShowCurrent();
        }
        void Stop(Flow)
        {
            Leave();
            ++_route;
            // Hides the ones not yet reached too. List and index stay, so Current still gives the
            // checkpoint where the route stopped.
            for (const Ref<CollisionProvider>& each : _checkpoints)
                if (each)
                    each->GetObject().SetActive(false);
        }
        void ShowCurrent()
        {
            if (_currentCheckpoint == _checkpoints.size())
                return;
            // An empty reference counts as reached. In a list of A, empty, B, passing A fires the
            // output twice in a row and then shows B.
            CollisionProvider* checkpoint = Need(_checkpoints[_currentCheckpoint]);
            if (checkpoint == nullptr) // nobody could ever reach it
                return Pass();
            checkpoint->GetObject().SetActive(true);
            checkpoint->OnTriggerEnterHandler.Add(this, &CheckpointListNode::OnEntered);
        }
        void OnEntered(Collider& collider)
        {
            if (EntityExtensions::IsPlayer(collider.GetObject()))
                Pass();
        }
        void Pass()
        {
            Leave();
            // Moves on before the flow is fired, so Current read behind the output gives the next
            // checkpoint, or nothing after the last one.
            ++_currentCheckpoint;
            // The graph behind the output may call Start or Stop, and both raise _route. If it was
            // 4 and is 5 afterwards, a new Start has already shown its first checkpoint, and
            // showing it here again would add the handler twice.
            const int route = _route;
            Fire(_reached, _flow);
            if (route == _route) // neither stopped nor begun anew
                ShowCurrent();
        }
        void Leave()
        {
            if (const Ref<CollisionProvider> checkpoint = GetCurrent())
            {
                checkpoint->OnTriggerEnterHandler.Remove(this, &CheckpointListNode::OnEntered);
                checkpoint->GetObject().SetActive(false);
            }
        }
    };
    REGISTER_NODE(CheckpointListNode)

    // Has the game been updated since this was asked last?
    class CheckGameVersionNode : public GraphNode
    {
        FlowOut _changed{this, "Changed"}, _unchanged{this, "Unchanged"};
        FlowIn _in{this, "In", &CheckGameVersionNode::Compare};
        Service<GlobalDataHolder> _globalDataHolder{this};

        void Compare(Flow flow)
        {
            const std::string& version = BuildSettings::Get().version;
            (_globalDataHolder->Data().lastApplicationVersion == version ? _unchanged : _changed).Call(flow);
            // Stored on both branches, so the next arrival in the same build goes out by
            // Unchanged. An older build counts as changed just like a newer one.
            _globalDataHolder->Data().lastApplicationVersion = version;
        }
    };
    REGISTER_NODE(CheckGameVersionNode)
}
