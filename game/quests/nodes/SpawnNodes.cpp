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
        Service<SpawnProvider> _spawnProvider{this};

        Task<> Spawn(Flow flow)
        {
            _views.value = co_await _spawnProvider->SpawnAsync({_spawnType.Get()});
            _out.Call(flow);
        }
    };
    REGISTER_NODE(SpawnViewsNode)

    class DespawnViewsNode : public GraphNode
    {
        RequiredIn<SpawnType> _spawnType{this, "Spawn Type"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &DespawnViewsNode::Despawn};
        Service<SpawnProvider> _spawnProvider{this};

        Task<> Despawn(Flow flow)
        {
            _spawnProvider->Despawn({_spawnType.Get()});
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
            if (auto* object = dynamic_cast<BackpackItem*>(view.Get()))
                co_await _backpackItemUtils->InitializeBackpackItem(*object);
            co_return Flow();
        }
        Service<BackpackItemUtils> _backpackItemUtils{this};
    };
    REGISTER_NODE(InitAsBackpackItem)

    class SpawnDendroidCheckPointNode : public CallableActionFlowNodeAsync<>
    {
        Task<> Invoke() override { return _miniDendroidSpawner->SpawnCheckpoint(); }
        Service<MiniDendroidSpawner> _miniDendroidSpawner{this};
    };
    REGISTER_NODE(SpawnDendroidCheckPointNode)
}
