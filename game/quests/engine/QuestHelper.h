#pragma once

#include "engine/graph/GraphNode.h"

// Names that all quest nodes share: ports and flow parameters.
namespace QuestSystem::Const
{
    inline constexpr const char* ConditionHub = "ConditionHub"; // the hub that fired the flow
    inline constexpr const char* QuestId = "QuestId"; // also a variable of each quest's graph
    inline constexpr const char* In = "In";
    inline constexpr const char* Out = "Out";
    inline constexpr const char* Sign = "Sign";
    inline constexpr const char* IsResetProgress = "IsResetProgress";
    inline constexpr const char* ProgressionConditions = "ProgressionConditions";
}

// When a hub stops following its conditions, and what of it is saved. Saving includes stopping.
enum class ConditionHubAttribute
{
    None = 0,
    FixedOnTrue = 1,
    FixedOnFalse = 2,
    SaveOnTrue = 5,
    SaveOnFalse = 10,
    AlwaysOn = 16 // the hub gets "AlwaysOnOut"
};
BOOST_DESCRIBE_ENUM(ConditionHubAttribute, None, FixedOnTrue, FixedOnFalse, SaveOnTrue, SaveOnFalse, AlwaysOn)
constexpr ConditionHubAttribute operator|(ConditionHubAttribute a, ConditionHubAttribute b)
{
    return ConditionHubAttribute(int(a) | int(b));
}

// What one member of a chain of hubs asks of the others.
enum class HubActionAttribute
{
    StopTrackingPrevious = 1,
    StopTrackingNext = 2,
    Save = 4
};
constexpr HubActionAttribute operator|(HubActionAttribute a, HubActionAttribute b)
{
    return HubActionAttribute(int(a) | int(b));
}

// Of a condition with progress.
enum class ConditionAttribute
{
    None = 0,
    Save = 1
};
BOOST_DESCRIBE_ENUM(ConditionAttribute, None, Save)
constexpr ConditionAttribute operator|(ConditionAttribute a, ConditionAttribute b)
{
    return ConditionAttribute(int(a) | int(b));
}

// How a condition joins the result of those before it.
enum class ConditionSign
{
    None = 0, // replaces it
    Not = 1,
    And = 2,
    Or = 3,
    AndNot = 4,
    OrNot = 5
};
BOOST_DESCRIBE_ENUM(ConditionSign, None, Not, And, Or, AndNot, OrNot)

struct IConditionHubStateObserver
{
    virtual ~IConditionHubStateObserver() = default;
    virtual void HubStateHandle(std::optional<bool> state) = 0; // none: there is no result now
};

// A member of a chain of hubs: each knows the one whose branch led to it.
struct IConditionHubChain
{
    virtual ~IConditionHubChain() = default;
    virtual ConditionHubAttribute Attribute() const = 0;
    virtual bool FromSavedState() const = 0;
    virtual Signal<HubActionAttribute>& ConditionActionEvent() = 0; // to the members after this one
    virtual void Attach(IConditionHubStateObserver& observer) = 0;
    virtual void DeAttach(IConditionHubStateObserver& observer) = 0;
    virtual void ConditionAction(HubActionAttribute action) = 0; // from the members after this one
};

class QuestCondition;

namespace QuestHelper
{
    int GetQuestId(const Flow& flow); // 0 when it carries none
    Ref<IConditionHubChain> GetConditionHub(const Flow& flow);

    // The flow that a quest node sends on: same quest, the given hub, and the parameters named by AddNewFlowParameter.
    Flow NewFlow(const Flow& old, const Ref<IConditionHubChain>& conditionHub,
        const std::vector<std::pair<std::string, GraphValue>>& other = {});
    void AddNewFlowParameter(const std::string& name);

    template <class Flags>
        requires Records::isFlags<Flags>
    constexpr bool Contains(Flags first, Flags second) // every flag of the second
    {
        return (int(first) & int(second)) == int(second);
    }

    // From the result of the conditions before it to the new one.
    std::function<bool(bool)> CompletedFunc(const QuestCondition& condition, ConditionSign sign);
}

// A node that writes or reads the quest its flow belongs to. Behind an event of a quest's graph there is none, and the
// checker says so.
struct IQuestFlowUser
{
    virtual ~IQuestFlowUser() = default;
    virtual bool NeedsQuestFlow() const { return true; }
};
