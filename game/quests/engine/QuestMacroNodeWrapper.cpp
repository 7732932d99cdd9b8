/*
 * Runs the graph of one quest within a chain, and checks chains and view data against each other.
 * A flow comes in through Enter, which stamps the quest's id on a flow part of its own and listens
 * to the quest's status until the graph stops; a status that arrives makes Update halt the hub in
 * that flow. The checks run no graph: VisitFlow gathers the nodes that a flow could reach, and the
 * Check methods compare such sets. The last part holds the view data file against the nodes found
 * in the graph assets.
 */
#include "game/quests/engine/QuestMacroNodeWrapper.h"

#include "engine/scene/ContentCheck.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/texts/TermCheck.h"
#include "game/core/constants/Levels.h"
#include "game/quests/engine/ConditionHubNode.h"
#include "game/quests/engine/FlowControlNodes.h"
#include "game/quests/engine/QuestStatusNodes.h"
#include "game/quests/engine/QuestViewDataBase.h"
#include "game/quests/nodes/HintNodes.h"

REGISTER_COMPONENT(ChainFlowScriptController)
REGISTER_NODE(QuestMacroNodeWrapper)

static Graph& Running(const GraphRunner& runner)
{
    // The graph is null while the chain isn't running. Both kinds of call come through here, so
    // each throws with the object's name then and doesn't drop the call.
    if (Graph* graph = runner.GetGraph())
        return *graph;
    throw std::logic_error("the quest chain on \"" + runner.GetObject().name + "\" doesn't run");
}

GraphValue ChainFlowScriptController::CallFunction(const std::string& name, const std::vector<GraphValue>& arguments)
{
    return Running(*this).CallFunction(name, arguments);
}

void ChainFlowScriptController::CallFunctionAsync(
    const std::string& name, std::function<void(const GraphValue&)> callback, const std::vector<GraphValue>& arguments)
{
    Running(*this).CallFunctionAsync(name, std::move(callback), arguments);
}

void QuestMacroNodeWrapper::DeclareVariables(const JsonIn* declared, GraphVariables& variables)
{
    // The quest's id is only the default. It is declared if the JSON has no member QuestId or a
    // null there; with any other value nothing is declared here.
    const auto own = declared == nullptr ? std::nullopt : declared->Member(QuestSystem::Const::QuestId);
    if (!own || own->IsNull())
        variables.Declare(QuestSystem::Const::QuestId, GraphValue::From(id));
}

void QuestMacroNodeWrapper::Enter(EntryNode& entry, Flow flow)
{
    _flow = flow.Part(); // another quest behind the same output has an id of its own
    _flow.Set(QuestSystem::Const::QuestId, id);
    // Contains is asked first, so a quest without a status record isn't taken for Dead and goes
    // on.
    if (_questStatusHolder->Contains(id) && _questStatusHolder->GetData(id) == QuestStatus::Dead)
        return;
    // A quest can be entered more than once. Detaching first keeps this node from being attached
    // twice, and attaching before MacroNode::Enter lets it hear a status that is set during the
    // entry itself.
    _questStatusHolder->Detach(id, *this);
    _questStatusHolder->Attach(id, *this);
    MacroNode::Enter(entry, _flow);
}

void QuestMacroNodeWrapper::Update(int, const QuestStatus&)
{
    // The arguments are ignored: each status update has the same effect. The hub is looked up in
    // the flow of the last Enter, anew for each action, and without a hub there nothing happens.
    for (const auto action : {HubActionAttribute::StopTrackingNext, HubActionAttribute::StopTrackingPrevious})
        if (const auto hub = QuestHelper::GetConditionHub(_flow))
            hub->ConditionAction(action);
}

void QuestMacroNodeWrapper::OnGraphStopped()
{
    // Detached before the base stops the graph, so that a later status no longer reaches the hub
    // through this node.
    _questStatusHolder->Detach(id, *this);
    MacroNode::OnGraphStopped();
}

static std::vector<const FlowOut*> FlowOutsOf(const GraphNode& node)
{
    std::vector<const FlowOut*> outs;
    for (const GraphPort* port : node.GetPorts())
        if (const auto* out = dynamic_cast<const FlowOut*>(port))
            outs.push_back(out);
    return outs;
}

using Passage = bool (*)(const GraphNode&);
// The passage that stops nowhere. A Passage is a plain function pointer, so lambdas used as one
// can't capture anything.
static constexpr Passage everywhere = [](const GraphNode&) { return true; };

// Declared ahead because the two overloads call each other.
static void VisitFlow(const GraphNode& from, std::set<const GraphNode*>& reached, Passage isPassed);

// Begins behind the output: the node that owns it is reached only if a loop leads back to it.
static void VisitFlow(const FlowOut& out, std::set<const GraphNode*>& reached, Passage isPassed)
{
    for (const FlowIn* target : out.targets)
        VisitFlow(*target->node, reached, isPassed);
}

static void VisitFlow(const GraphNode& from, std::set<const GraphNode*>& reached, Passage isPassed)
{
    // The node is inserted before isPassed is asked, so one that stops the walk still counts as
    // reached, and only what lies behind it doesn't. A failed insert ends loops: in A > B > A the
    // second A is refused.
    if (!reached.insert(&from).second || !isPassed(from))
        return;
    for (const FlowOut* out : FlowOutsOf(from))
        VisitFlow(*out, reached, isPassed);
}

static bool IsEvent(const GraphNode& node) // flows begin there
{
    const auto isIn = [](const GraphPort* port) { return dynamic_cast<const FlowIn*>(port) != nullptr; };
    const auto& ports = node.GetPorts();
    // A node without any flow port is no event either: it needs at least one output and must have
    // no input.
    return !FlowOutsOf(node).empty() && std::none_of(ports.begin(), ports.end(), isIn);
}

bool QuestMacroNodeWrapper::CanDie() const
{
    // It is enough that a node with the authored status Dead is there; whether a flow gets to it
    // isn't asked. A quest without an inner graph can't die.
    if (GetInner() != nullptr)
        for (const SetQuestStatusNode* node : GetInner()->FindAll<SetQuestStatusNode>())
            if (node->NeedsQuestFlow() && node->Data.authored == QuestStatus::Dead)
                return true;
    return false;
}

void QuestMacroNodeWrapper::Check(const JsonIn& place) const
{
    // CheckTasks fetches the quest's view data by id, so it runs only if there is some. The other
    // checks need just the graphs and run either way.
    if (!QuestViewDataBase::Instance().Contains(id))
        place.Report("has no view data for quest " + std::to_string(id));
    else
        CheckTasks(place);
    CheckReached(place);
    CheckCompleted(place);
    CheckQuestFlows(place);
    CheckNeighbours(place);
}

static bool IsTaskBegun(const GraphNode& node)
{
    const auto* task = dynamic_cast<const SetTaskViewStatusNode*>(&node);
    // Only an authored Active counts. If the status isn't authored, the task isn't taken as begun.
    return task != nullptr && task->Status.FindAuthored() == TaskStatus::Active;
}

static bool HasArrowHint(const QuestInfo& quest, TaskId task)
{
    const std::vector<HintData> hints = quest.GetHints(task);
    // One hint with Arrow is enough, and a task without hints gives false.
    return std::any_of(hints.begin(), hints.end(),
        [](const HintData& hint) { return QuestAttributeUtils::Contains(hint.hintAttribute, HintAttribute::Arrow); });
}

void QuestMacroNodeWrapper::CheckTasks(const JsonIn& place) const
{
    const QuestInfo quest = QuestViewDataBase::Instance().Get(id);
    if (GetInner() == nullptr)
        return;
    for (const SetTaskViewStatusNode* node : GetInner()->FindAll<SetTaskViewStatusNode>())
    {
        // Without an authored task there is nothing to compare, and the node is passed over.
        const auto task = node->Id.FindAuthored();
        if (task && quest.FindTask(*task) == nullptr)
            place.Report("sets the task " + Records::EnumToText(*task) + " at \"" + node->GetName()
                + "\", which the view data of quest " + std::to_string(id) + " lacks");
        else if (task && IsTaskBegun(*node) && !HasArrowHint(quest, *task))
        {
            // The walk ends at the next node that begins a task, as arrows behind it belong to
            // that one. With task A > arrow 1 > task B > arrow 2, and no Arrow among the hints of
            // A, only arrow 1 is reported for A.
            std::set<const GraphNode*> reached; // while this is the flow's task
            for (const FlowOut* out : FlowOutsOf(*node))
                VisitFlow(*out, reached, [](const GraphNode& each) { return !IsTaskBegun(each); });
            for (const SetHelpArrowTargetNode* arrow : GetInner()->FindAll<SetHelpArrowTargetNode>())
                if (reached.contains(arrow))
                    place.Report("never shows the arrow \"" + arrow->GetName() + "\": the hints of "
                        + Records::EnumToText(*task) + " lack the attribute Arrow");
        }
    }
}

// A quest that is done when the level begins anew has to lead on to those behind it.
void QuestMacroNodeWrapper::CheckCompleted(const JsonIn& place) const
{
    if (GetInner() == nullptr)
        return;
    // An output of this node and the inner node that feeds it share an id. Outputs without targets
    // are left out, since no quest waits behind them.
    std::set<const GraphNode*> exits;
    for (const FlowOut* out : FlowOutsOf(*this))
        if (!out->targets.empty())
            exits.insert(GetInner()->FindNode(out->id));
    // Tells whether the named output of a node can reach one of the exits. Each call has a set of
    // its own, as nodes left from another walk would give a wrong answer.
    const auto leadsOn = [&](const GraphNode& node, const char* output)
    {
        std::set<const GraphNode*> reached;
        for (const FlowOut* out : FlowOutsOf(node))
            if (out->id == output)
                VisitFlow(*out, reached, everywhere);
        return std::any_of(exits.begin(), exits.end(), [&](const GraphNode* exit) { return reached.contains(exit); });
    };
    // That Else reaches an exit shows that the quest is meant to lead on, so Completed has to
    // reach one as well. If Else > talk > exit is there and Completed has no target, it is
    // reported; if neither output gets to an exit, it isn't.
    for (const QuestStatusSelectedNode* status : GetInner()->FindAll<QuestStatusSelectedNode>())
        if (status->NeedsQuestFlow() && status->Selects(QuestStatus::Completed) && leadsOn(*status, "Else")
            && !leadsOn(*status, "Completed"))
            place.Report("doesn't lead on from \"" + status->GetName()
                + "\" once it is Completed: after a restart the quests behind it never begin");
}

void QuestMacroNodeWrapper::CheckReached(const JsonIn& place) const
{
    // Two walks over the chain's graph from its events: one through everything, one that stops at
    // quests that can die. In start > A > B, where A can die, the first reaches A and B, the
    // second only A, so B is reported. A second way start > B would put B in both sets.
    std::set<const GraphNode*> reached, reachedAlive;
    for (const GraphNode* node : GetGraph().FindAll<GraphNode>())
        if (IsEvent(*node))
        {
            VisitFlow(*node, reached, everywhere);
            VisitFlow(*node, reachedAlive,
                [](const GraphNode& each)
                {
                    const auto* quest = dynamic_cast<const QuestMacroNodeWrapper*>(&each);
                    return quest == nullptr || !quest->CanDie();
                });
        }
    if (!reached.contains(this))
        place.Report("is started by nothing");
    else if (!reachedAlive.contains(this))
        place.Report("is only started by a quest that may be Dead: after a restart it never begins");
}

void QuestMacroNodeWrapper::CheckQuestFlows(const JsonIn& place) const
{
    if (GetInner() == nullptr)
        return;
    // A flow that begins at an inner event hasn't come through Enter, where the id is set, so a
    // node that needs the quest's flow must not lie behind one. Entry nodes are left out because
    // their flows do come from there.
    for (const GraphNode* event : GetInner()->FindAll<GraphNode>())
        if (IsEvent(*event) && dynamic_cast<const EntryNode*>(event) == nullptr)
        {
            // A set for each event, so that the report can name the event the flow came from.
            std::set<const GraphNode*> reached;
            VisitFlow(*event, reached, everywhere);
            for (const GraphNode* node : GetInner()->FindAll<GraphNode>())
                if (const auto* user = dynamic_cast<const IQuestFlowUser*>(node);
                    user != nullptr && user->NeedsQuestFlow() && reached.contains(node))
                    place.Report("would write to quest 0 at \"" + node->GetName() + "\": the flow from \""
                        + event->GetName() + "\" belongs to no quest");
        }
}

static bool LeadsToSeveralQuests(const FlowOut& out)
{
    const auto isQuest
        = [](const GraphNode* node) { return dynamic_cast<const QuestMacroNodeWrapper*>(node) != nullptr; };
    // The walk stops at the first quest on each path, so quests in a row count as one. Out > A > B
    // gives 1, while an output that leads to both A and B gives 2.
    std::set<const GraphNode*> reached;
    VisitFlow(out, reached,
        [](const GraphNode& node) { return dynamic_cast<const QuestMacroNodeWrapper*>(&node) == nullptr; });
    return std::count_if(reached.begin(), reached.end(), isQuest) > 1;
}

// Of quests behind the same hub, the status of one stops what the others wait for.
void QuestMacroNodeWrapper::CheckNeighbours(const JsonIn& place) const
{
    if (GetInner() == nullptr)
        return;
    for (const ConditionHubNode* hub : GetInner()->FindAll<ConditionHubNode>())
    {
        std::set<const GraphNode*> reached; // with this hub in their flow
        // Outputs that the hub keeps always on are left out, as a status doesn't stop what waits
        // there. The walk ends at the next hub or WaitAllQuestNode, though that node itself is
        // still reached.
        for (const FlowOut* out : FlowOutsOf(*hub))
            if (!hub->IsAlwaysOn(*out))
                VisitFlow(*out, reached,
                    [](const GraphNode& node)
                    {
                        return dynamic_cast<const ConditionHubNode*>(&node) == nullptr
                            && dynamic_cast<const WaitAllQuestNode*>(&node) == nullptr;
                    });
        // Matters because of Update: each quest behind this output gets the hub in its flow, and a
        // status of any one of them makes that hub stop tracking for the others too.
        for (const FlowOut* out : FlowOutsOf(*this))
            if (reached.contains(GetInner()->FindNode(out->id)) && LeadsToSeveralQuests(*out))
                place.Report("leads to several quests from its hub \"" + hub->GetName()
                    + "\": a status of one stops the others, unless the hub is AlwaysOn there");
    }
}

// Started means here that some graph asset holds a node with this id; whether a flow gets to the
// node is for CheckReached. Nodes whose id is missing or can't be read are skipped.
static std::set<int> FindStartedQuests()
{
    std::set<int> quests;
    GraphAsset::VisitAll("QuestMacroNodeWrapper",
        [&](const JsonIn& quest)
        {
            std::int64_t id = 0;
            if (const auto given = quest.Member("id"); given && given->Get(id))
                quests.insert(int(id));
        });
    return quests;
}

// The tasks are kept as text, as they stand in the assets, so whoever compares must turn the enum
// into text first. A node whose Id isn't plain text adds nothing.
static std::set<std::string> FindSetTasks()
{
    std::set<std::string> tasks;
    GraphAsset::VisitAll("SetTaskViewStatusNode",
        [&](const JsonIn& node)
        {
            if (std::string task; node.Member("Id") && node.Member("Id")->Get(task))
                tasks.insert(task);
        });
    return tasks;
}

static void CheckTexts(const JsonIn& in) // of a quest, a task or a hint, and all in it
{
    // A missing or empty text is allowed; only a term that is there gets checked.
    for (const char* name : {"titleKey", "descriptionKey", "placeKey", "body"})
        if (std::string term; in.Member(name) && in.Member(name)->Get(term) && !term.empty())
            Localisation::CheckTerm(*in.Member(name), term);
    if (const auto hint = in.Member("defaultHint"))
        CheckTexts(*hint);
    // The same function goes down from the quest to its tasks and from a task to its hints, since
    // a list that a level lacks is skipped.
    for (const char* name : {"taskViewInfo", "hints"})
        if (const auto list = in.Member(name))
            for (std::size_t i = 0; i < list->Count(); ++i)
                CheckTexts(list->At(i));
}

// The constant is there for its initialiser, which registers the check when the program starts.
static const bool isViewDataChecked = ContentCheck::Add("resources/Zanthor2QuestViewDataBase.json",
    [](const JsonIn& in)
    {
        QuestViewDataBase quests;
        Records::Read(in, quests);
        const std::set<int> started = FindStartedQuests();
        const std::set<std::string> tasks = FindSetTasks();
        const auto& scenes = Const::AvailableScenes();
        for (std::size_t i = 0; i < quests.questViewInfo.size(); ++i)
        {
            // The records give the values and the JSON gives the place to report at, so the index
            // i has to mean the same quest in both. The same holds for j and the tasks below.
            const JsonIn quest = in.Member("questViewInfo")->At(i);
            if (!started.contains(quests.questViewInfo[i].id))
                quest.Report("is started by no chain");
            for (const std::string& scene : quests.questViewInfo[i].playedIn)
                if (std::find(scenes.begin(), scenes.end(), scene) == scenes.end())
                    quest.Report("is played in \"" + scene + "\", which levels.json doesn't name"
                        + Records::Suggest(scene, scenes));
            CheckTexts(quest);
            const std::vector<TaskViewInfo>& shown = quests.questViewInfo[i].taskViewInfo;
            // None is accepted as long as the quest shows no tasks.
            if (!shown.empty() && quests.questViewInfo[i].npcType == NpcType::None)
                quest.Report("has tasks but no npcType: it stands on no page of the journal");
            for (std::size_t j = 0; j < shown.size(); ++j)
                if (!tasks.contains(Records::EnumToText(shown[j].id)))
                    quest.Member("taskViewInfo")->At(j).Report("is a task that no quest sets");
        }
    });
