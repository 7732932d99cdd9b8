/*
 * Graphs keep named values through QuestPropertyDataHolder: setting turns a value into text, and
 * getting turns the text back into the type chosen on the reading node. Nodes share nothing but
 * that holder and the property's name, so a misspelt name would just look like a value not set
 * yet. To catch this, the content check compares authored names with those that SetPropertyNode
 * writes in the graphs.
 */
#include "game/quests/nodes/PropertyNodes.h"

#include "engine/graph/Graph.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Remember.h"

REGISTER_NODE(GetPropertyNode)
REGISTER_NODE(SetPropertyNode)
REGISTER_NODE(HasPropertyNode)
REGISTER_NODE(RemovePropertyNode)

static const std::vector<std::string>& ListSetProperties()
{
    return Remember(
        []
        {
            // ShipLanded counts as set though no node need name it; a property set from code alone
            // has to be added here too, or its readers are reported.
            std::vector<std::string> names{QuestProperties::ShipLanded};
            GraphAsset::VisitAll("SetPropertyNode",
                [&](const JsonIn& node)
                {
                    // A node without an authored name adds nothing to the list.
                    if (const auto name = node.Member("Property Name"))
                        name->Get(names.emplace_back());
                });
            return names;
        });
}

void PropertyIn::Check(const JsonIn& place) const
{
    RequiredIn::Check(place);
    if (!ContentCheck::IsRunning())
        return; // a test may set it by hand
    // Names must match exactly. One that isn't authored on the port can't be known here and
    // passes.
    const std::vector<std::string>& known = ListSetProperties();
    if (const auto name = FindAuthored(); name && std::find(known.begin(), known.end(), *name) == known.end())
        place.Report("asks for the property \"" + *name + "\", which nobody sets" + Records::Suggest(*name, known));
}

template <class T>
void GetPropertyNode::AddResult()
{
    AddPort<ValueOut<T>>(
        "Result", [this] { return _questPropertyDataHolder->GetProperty<T>(_valueInputPropertyName.Get()); });
}

// A property that was not set gives an empty record, while text that can't be read as a record
// throws.
GraphValue GetPropertyNode::GetRecord()
{
    const auto text = _questPropertyDataHolder->GetProperty(_valueInputPropertyName.Get());
    GraphValue record;
    if (text.has_value() && !Records::FromText(*text, record).empty())
        throw std::runtime_error("the property " + _valueInputPropertyName.Get() + " holds no record");
    return record;
}

void GetPropertyNode::RegisterPorts(const JsonIn&)
{
    // Each case calls its port "Result", so links keep their name whatever the type. A new
    // PropertyType needs a case here, or the node has no result.
    switch (type)
    {
        case PropertyType::Text: // one that was never set is no text, which leaves a port its own value
            AddPort<ValueOut<std::optional<std::string>>>(
                "Result", [this] { return _questPropertyDataHolder->GetProperty(_valueInputPropertyName.Get()); });
            break;
        case PropertyType::Flag:
            AddResult<bool>();
            break;
        case PropertyType::Integer:
            AddResult<int>();
            break;
        case PropertyType::Number:
            AddResult<float>();
            break;
        case PropertyType::Record:
            AddPort<ValueOut<GraphValue>>("Result", [this] { return GetRecord(); });
            break;
    }
}

void SetPropertyNode::Set(Flow flow)
{
    const std::string name = PropertyName.Get();
    // Stored before Out is called, so nodes further along the flow read the new value.
    _questPropertyDataHolder->SetProperty(name, PropertyValue.Get().ToText());
    Out.Call(flow);
}

void RemovePropertyNode::Remove(Flow flow)
{
    _questPropertyDataHolder->RemoveProperty(PropertyName.Get());
    Out.Call(flow);
}
