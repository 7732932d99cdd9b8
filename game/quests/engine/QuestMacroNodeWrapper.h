#pragma once

#include "engine/graph/BasicNodes.h"
#include "game/quests/engine/QuestHelper.h"
#include "game/quests/engine/QuestStatusHolder.h"

// Runs the graphs of a level's quests, one QuestMacroNodeWrapper a quest:
//
//     {"nodes": {"start": {"GraphStartNode": {}}, "apple": {"QuestMacroNodeWrapper": {"macro": "BringApple", "id":
//     7}}},
//      "flows": ["start > apple.Begin"]}
class ChainFlowScriptController : public GraphRunner
{
public:
    GraphValue CallFunction(const std::string& name, const std::vector<GraphValue>& arguments = {});
    void CallFunctionAsync(const std::string& name, std::function<void(const GraphValue&)> callback,
        const std::vector<GraphValue>& arguments = {});
    BOOST_DESCRIBE_CLASS(ChainFlowScriptController, (GraphRunner), (), (), ())
};

// One quest of a chain: a private copy of its graph, which finds its id in the variable "QuestId". A quest that is Dead
// is closed: no flow enters it or leaves it again, so nothing should stand only behind one.
class QuestMacroNodeWrapper : public MacroNode, public IQuestDataObserver<QuestStatus>
{
public:
    int GetId() const { return id; }
    void Check(const JsonIn& place) const override;
    void OnGraphStopped() override;
    void Update(int questId, const QuestStatus& status) override; // the hubs that led into the quest stop tracking

protected:
    void DeclareVariables(const JsonIn* declared, GraphVariables& variables) override;
    bool HasPort(const EntryValueNode& entry) const override { return entry.GetName() != QuestSystem::Const::QuestId; }
    void Enter(EntryNode& entry, Flow flow) override;

private:
    bool CanDie() const;
    void CheckTasks(const JsonIn& place) const;
    void CheckReached(const JsonIn& place) const;
    void CheckCompleted(const JsonIn& place) const;
    void CheckQuestFlows(const JsonIn& place) const;
    void CheckNeighbours(const JsonIn& place) const;

    int id = 0;
    Service<QuestStatusHolder> _questStatusHolder{this};
    Flow _flow; // that last entered
    BOOST_DESCRIBE_CLASS(QuestMacroNodeWrapper, (MacroNode), (), (), (id))
};
