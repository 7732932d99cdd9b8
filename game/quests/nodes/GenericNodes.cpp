/*
 * Small general nodes: they choose a value or let a flow pass, and find the player's object or one
 * of its components. The values are worked out when an output is read, so they follow the current
 * difficulty and player.
 */
#include "game/quests/nodes/GenericNodes.h"

REGISTER_NODE(SelectOnDifficultyNode)
REGISTER_NODE(IfEqualsNode)
REGISTER_NODE(EnumerableLastNode)
REGISTER_NODE(GetPlayerFunction)

GraphValue SelectOnDifficultyNode::Select() const
{
    switch (_difficultyDataHolder->GetCurrentDifficultyMode())
    {
        case DifficultyMode::Ghost:
            return Ghost.Get();
        case DifficultyMode::Normal:
            return Normal.Get();
        case DifficultyMode::Hard:
            return Hard.Get();
        case DifficultyMode::Insane:
            return Insane.Get();
    }
    // Reached only with a value that no case above names.
    throw std::out_of_range("no such difficulty mode");
}

void IfEqualsNode::Compare(Flow flow)
{
    const bool first = Bool1.Get(), second = Bool2.Get();
    // Unequal flags end the flow here, as there is no second output.
    if (first == second)
        Out.Call(flow);
}

GraphValue EnumerableLastNode::Invoke(std::vector<GraphValue> enumerable)
{
    // Calling back() on an empty vector is undefined, so this is refused first.
    if (enumerable.empty())
        throw std::invalid_argument("an empty list has no last element");
    return enumerable.back();
}

void GetPlayerFunction::Check(const JsonIn& place) const
{
    // An empty name is valid: it asks for the object itself.
    if (!component.empty() && ComponentType::Find(component) == nullptr)
        place.Report("knows no component \"" + component + "\"");
}

Ref<Object> GetPlayerFunction::Invoke() const
{
    SceneObject& player = _playerControllerNew->GetObject();
    if (component.empty())
        return player;
    // The name must match exactly, so a derived class isn't found by its base's name. The first
    // match wins.
    for (Component* each : player.FindAllInChildren<Component>())
        if (each->GetType().name == component)
            return *each;
    return {};
}
