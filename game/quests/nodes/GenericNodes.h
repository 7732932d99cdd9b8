#pragma once

#include "engine/graph/CallableNodes.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/player/PlayerControllerNew.h"

// The value for the current difficulty mode; only that one is read.
struct SelectOnDifficultyNode : GraphNode
{
    GraphValue Select() const;
    ValueIn<GraphValue> Ghost{this, "Ghost"}, Normal{this, "Normal"}, Hard{this, "Hard"}, Insane{this, "Insane"};
    ValueOut<GraphValue> Result{this, "Result", [this] { return Select(); }};

private:
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
};

// Lets the flow pass when both flags are the same.
struct IfEqualsNode : GraphNode
{
    void Compare(Flow flow);
    FlowOut Out{this, "Out"};
    ValueIn<bool> Bool1{this, "Bool1"}, Bool2{this, "Bool2"};
    FlowIn In{this, "In", &IfEqualsNode::Compare};
};

struct EnumerableLastNode : PureFunctionNode<GraphValue, std::vector<GraphValue>>
{
    EnumerableLastNode()
        : PureFunctionNode("enumerable")
    {
    }
    GraphValue Invoke(std::vector<GraphValue> enumerable) override;
};

// The player's object, or the component of the class named "component" on him or what he carries.
class GetPlayerFunction : public GraphNode
{
public:
    void Check(const JsonIn& place) const override;

private:
    Ref<Object> Invoke() const;
    std::string component;
    ValueOut<Ref<Object>> _output{this, "Value", [this] { return Invoke(); }};
    Service<PlayerControllerNew> _playerControllerNew{this};
    BOOST_DESCRIBE_CLASS(GetPlayerFunction, (), (), (), (component))
};

// Base of nodes that act on an authored list of objects of several scenes.
template <class T>
class CrossSceneObjectRefListNode : public GraphNode
{
public:
    std::vector<CrossSceneObjectRef<T>> list;

protected:
    virtual void Invoke() = 0;
    CrossSceneObjectsHolder& SceneObjectsHolder() const { return *_sceneObjectsHolder; }

private:
    FlowIn _in{this, "In",
        [this](const Flow& flow)
        {
            Invoke();
            _out.Call(flow);
        }};
    FlowOut _out{this, "Out"};
    Service<CrossSceneObjectsHolder> _sceneObjectsHolder{this};
    BOOST_DESCRIBE_CLASS(CrossSceneObjectRefListNode, (), (list), (), ())
};
