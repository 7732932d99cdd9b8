/*
 * Builds the flows that quest nodes pass on, and the functions that fold conditions into one
 * result. A new flow keeps the quest id and the registered parameters but gets its own hub.
 */
#include "game/quests/engine/QuestHelper.h"

#include "game/quests/engine/QuestCondition.h"

// Created on the first call, so names can be registered during static initialisation, whatever the
// order of the source files.
static std::vector<std::string>& NewFlowParameters()
{
    static std::vector<std::string> names;
    return names;
}

int QuestHelper::GetQuestId(const Flow& flow) { return flow.Get<int>(QuestSystem::Const::QuestId); }

Ref<IConditionHubChain> QuestHelper::GetConditionHub(const Flow& flow)
{
    return flow.Get<Ref<IConditionHubChain>>(QuestSystem::Const::ConditionHub);
}

Flow QuestHelper::NewFlow(const Flow& old, const Ref<IConditionHubChain>& conditionHub,
    const std::vector<std::pair<std::string, GraphValue>>& other)
{
    Flow flow;
    flow.Set(QuestSystem::Const::QuestId, GetQuestId(old));
    flow.Set(QuestSystem::Const::ConditionHub, conditionHub);
    for (const auto& [name, value] : other)
        flow.Set(name, value);
    // Set after `other`: a registered name that is also given there is written again, with the old
    // flow's value.
    for (const std::string& name : NewFlowParameters())
        flow.Set(name, old.Get<GraphValue>(name));
    return flow;
}

void QuestHelper::AddNewFlowParameter(const std::string& name)
{
    std::vector<std::string>& names = NewFlowParameters();
    if (std::find(names.begin(), names.end(), name) == names.end())
        names.push_back(name);
}

// The function holds a reference to the condition, which must outlive it, and reads State() at
// each call. For AndNot, a true result before and a true condition give true && !true, so false.
std::function<bool(bool)> QuestHelper::CompletedFunc(const QuestCondition& condition, ConditionSign sign)
{
    switch (sign)
    {
        case ConditionSign::None:
            return [&](bool) { return condition.State(); };
        case ConditionSign::Not:
            return [&](bool) { return !condition.State(); };
        case ConditionSign::And:
            return [&](bool before) { return before && condition.State(); };
        case ConditionSign::Or:
            return [&](bool before) { return before || condition.State(); };
        case ConditionSign::AndNot:
            return [&](bool before) { return before && !condition.State(); };
        case ConditionSign::OrNot:
            return [&](bool before) { return before || !condition.State(); };
    }
    throw std::out_of_range("no such sign: " + std::to_string(int(sign)));
}
