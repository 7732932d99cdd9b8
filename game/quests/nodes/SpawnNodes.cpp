/*
 * These nodes spawn and despawn whole layouts of views, make a spawned view into a usable backpack
 * item, and spawn a checkpoint of the dendroid minigame. Spawning takes time, so the nodes are
 * coroutines that hold the flow until the service is done. Services a level may lack are optional,
 * and each node has its own way on without them.
 */
#include "game/items/BackpackItem.h"
#include "game/level/spawning/BackpackItemUtils.h"
#include "game/minigames/dendroid/MiniDendroidSpawner.h"
#include "game/quests/nodes/CallableFlowNodes.h"

// Nodes that bring things into the level and take them out again.
namespace
{
    class SpawnViewsNode : public GraphNode
    {
        RequiredIn<SpawnType> _spawnType{this, "Spawn Type"};
        FlowOut _out{this, "Out"};
        ValueOut<std::optional<std::vector<Ref<View>>>> _views{this, "Result"}; // of the last layout that is whole
        FlowIn _in{this, "In", &SpawnViewsNode::Spawn};
        OptionalService<SpawnProvider> _spawnProvider{this}; // absent: the level has no layouts

        Task<> Spawn(Flow flow)
        {
            // The type is copied before the wait, so the request doesn't depend on what the port
            // gives later.
            const SpawnType type = _spawnType.Get();
            // Without a provider the result is an empty list, not a missing one, and the flow goes
            // on. The result is stored before Out is called, so the nodes behind it can read the
            // new views.
            _views.value = _spawnProvider ? co_await _spawnProvider->SpawnAsync({type}) : SpawnProvider::Views();
            _out.Call(flow);
        }
    };
    REGISTER_NODE(SpawnViewsNode)

    class DespawnViewsNode : public GraphNode
    {
        RequiredIn<SpawnType> _spawnType{this, "Spawn Type"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &DespawnViewsNode::Despawn};
        OptionalService<SpawnProvider> _spawnProvider{this};

        Task<> Despawn(Flow flow)
        {
            const SpawnType type = _spawnType.Get();
            if (_spawnProvider)
                _spawnProvider->Despawn({type});
            // Out comes three frames after the despawn, with or without a provider, so what
            // follows doesn't run in the same frame.
            co_await Frames(3);
            _out.Call(flow);
        }
    };
    REGISTER_NODE(DespawnViewsNode)

    // Other views are left alone.
    class InitAsBackpackItem : public CallableFunctionNodeAsync<Flow, Ref<View>>
    {
    public:
        InitAsBackpackItem()
            : CallableFunctionNodeAsync("view")
        {
        }

    private:
        Task<Flow> Invoke(Ref<View> view) override
        {
            // The cast gives null for a null view as well as for another kind, so both are passed
            // over.
            if (auto* object = dynamic_cast<BackpackItem*>(view.Get()))
            {
                // An item that has an id keeps it; a new one is given before initialisation, which
                // thus finds the id filled.
                if (object->Uid.empty()) // fresh from the pool
                    object->RandomUid();
                co_await _backpackItemUtils->InitializeBackpackItem(*object);
            }
            co_return Flow();
        }
        Service<BackpackItemUtils> _backpackItemUtils{this};
    };
    REGISTER_NODE(InitAsBackpackItem)

    class SpawnDendroidCheckPointNode : public CallableActionFlowNodeAsync<>
    {
        Task<> Invoke() override
        {
            // A level without the spawner gets an error in the log, and the call then ends
            // normally.
            if (_miniDendroidSpawner)
                co_await _miniDendroidSpawner->SpawnCheckpoint();
            else
                Log::Error(GetPlace() + ": the level has no crab-gun game");
        }
        OptionalService<MiniDendroidSpawner> _miniDendroidSpawner{this};
    };
    REGISTER_NODE(SpawnDendroidCheckPointNode)
}
