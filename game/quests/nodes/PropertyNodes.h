#pragma once

#include "engine/graph/GraphNode.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"

// Saved named values, for graphs. A value is kept as text and read back as its "type"; the name of an enumeration is a
// Text, which fits the ports of that enumeration.
enum class PropertyType
{
    Text,
    Flag,
    Integer,
    Number,
    Record
};
BOOST_DESCRIBE_ENUM(PropertyType, Text, Flag, Integer, Number, Record)

// The name of a property that somebody sets: without one the game could wait for ever.
struct PropertyIn : RequiredIn<std::string>
{
    using RequiredIn::RequiredIn;
    void Check(const JsonIn& place) const override;
};

class GetPropertyNode : public GraphNode
{
public:
    void RegisterPorts(const JsonIn& in) override;

private:
    template <class T>
    void AddResult();
    GraphValue GetRecord();

    PropertyType type = PropertyType::Text;
    PropertyIn _valueInputPropertyName{this, "Property Name"};
    Service<QuestPropertyDataHolder> _questPropertyDataHolder{this};
    BOOST_DESCRIBE_CLASS(GetPropertyNode, (), (), (), (type))
};

struct SetPropertyNode : GraphNode
{
    void Set(Flow flow);
    RequiredIn<std::string> PropertyName{this, "Property Name"};
    RequiredIn<GraphValue> PropertyValue{this, "Property Value"};
    FlowOut Out{this, "Out"};
    FlowIn In{this, "In", &SetPropertyNode::Set};

private:
    Service<QuestPropertyDataHolder> _questPropertyDataHolder{this};
};

struct HasPropertyNode : GraphNode
{
    PropertyIn PropertyName{this, "Property Name"};
    ValueOut<bool> Result{this, "Result", [this] { return _questPropertyDataHolder->HasProperty(PropertyName.Get()); }};

private:
    Service<QuestPropertyDataHolder> _questPropertyDataHolder{this};
};

struct RemovePropertyNode : GraphNode
{
    void Remove(Flow flow);
    PropertyIn PropertyName{this, "Property Name"};
    FlowOut Out{this, "Out"};
    FlowIn In{this, "In", &RemovePropertyNode::Remove};

private:
    Service<QuestPropertyDataHolder> _questPropertyDataHolder{this};
};
