#pragma once

#include "game/quests/engine/ConditionHub.h"

// Watches its conditions from the moment a flow comes in, and fires "True" or "False" whenever their result changes:
//
//     "done": {"ConditionHubNode": {"conditionEntities": ["apple", "night"], "conditionHubAttribute": "SaveOnTrue",
//         "apple": {"HasBackpackItemConditionNode": {"itemType": "Apple", "amount": 1}},
//         "night": {"HasPropertyConditionNode": {"propertyName": "IsNight"}}, "Signnight": "Or"}}
//
// Each entry joins the result of those before it by its sign, which is "And" where none is written; "None", the first
// one's, replaces it.
class ConditionHubNode : public GraphNode, public IConditionHubStateObserver
{
public:
    void RegisterPorts(const JsonIn& in) override;
    void OnGraphStopped() override;
    // The key of the saved result within its quest: its own, or the node's name. Renaming it forgets what was saved.
    const std::string& Uid() const { return _uid.empty() ? GetName() : _uid; }
    // Authored so that what stands behind this output can't stop it.
    bool IsAlwaysOn(const FlowOut& output) const
    {
        return _alwaysOnOut != nullptr && _alwaysOnOut->authored == (&output == _trueOutput);
    }

private:
    void Enter(Flow flow);
    void HubStateHandle(std::optional<bool> state) override;

    std::vector<std::string> _conditionEntities;
    ConditionHubAttribute _conditionHubAttribute = ConditionHubAttribute::None;
    std::string _uid;
    BOOST_DESCRIBE_CLASS(ConditionHubNode, (), (), (), (_conditionEntities, _conditionHubAttribute, _uid))

    ValueIn<bool> _isResetProgress{this, QuestSystem::Const::IsResetProgress};
    std::vector<ConditionEntity> _entities;
    ValueIn<bool>* _alwaysOnOut = nullptr;
    FlowOut* _trueOutput = nullptr;
    FlowOut* _falseOutput = nullptr;
    Service<ConditionHubHolder> _conditionHubHolder{this};
    std::unique_ptr<ConditionHub> _conditionHub;
    Flow _flow;
};
