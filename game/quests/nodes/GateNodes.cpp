/*
 * These nodes decide whether and where a flow goes on. The gate remembers a lock flag, the
 * sequence remembers how many expected values have matched, and the comparer keeps no state
 * between calls but works out its answer from its inputs each time. Flows that aren't let through
 * are dropped, not stored for later.
 */
#include "engine/graph/GraphNode.h"
#include "engine/scene/SceneObject.h"

// Nodes that let a flow pass or not.
namespace
{
    struct FlowGateNode : GraphNode
    {
        // Flows that arrive while the gate is locked are lost; unlocking doesn't send them on. The
        // type is written with colons because this member hides its name.
        FlowIn Flow{this, "Flow",
            [this](const ::Flow& flow)
            {
                if (!IsLocked)
                    Passed.Call(flow);
            }};
        FlowIn LockGate{this, "LockGate", [this](const ::Flow&) { IsLocked = true; }};
        FlowIn UnlockGate{this, "UnlockGate", [this](const ::Flow&) { IsLocked = false; }};
        FlowOut Passed{this, "Flow"};
        // Authored as the starting state, then changed by the two gate inputs.
        bool IsLocked = false;
        BOOST_DESCRIBE_CLASS(FlowGateNode, (), (IsLocked), (), ())
    };
    REGISTER_NODE(FlowGateNode)

    // Expects the values of "Conditions" one after another, like the digits of a combination.
    class FlowConditionSequence : public GraphNode
    {
        ValueIn<std::optional<std::string>> _currentValue{this, "CurrentValue"};
        FlowIn _flow{this, "Flow", &FlowConditionSequence::Test};
        FlowIn _reset{this, "Reset", &FlowConditionSequence::Reset};
        FlowOut _met{this, "ConditionMet"}, _notMet{this, "ConditionNotMet"}, _finish{this, "Finish"};
        std::optional<std::vector<std::string>> Conditions; // none: every value matches
        std::size_t _conditionCount = 0; // matched so far
        bool _isFinished = false;
        BOOST_DESCRIBE_CLASS(FlowConditionSequence, (), (), (), (Conditions))

        void Test(Flow flow)
        {
            // A missing list differs from an empty one: missing lets every flow through as met,
            // without ever finishing, while an empty list gives no output for a value that is
            // present.
            if (!Conditions.has_value())
                return _met.Call(flow);
            const std::optional<std::string> value = _currentValue.Get();
            // A missing value is "not met" but keeps the progress, unlike a wrong value. This test
            // comes before the finished test, so it answers even after the end.
            if (!value.has_value())
                return _notMet.Call(flow);
            // After the last match, further values get no answer until Reset. The size test also
            // guards the index below.
            if (_isFinished || _conditionCount >= Conditions->size())
                return;
            // A wrong value starts the sequence over and isn't itself tried as the first one. With
            // "4", "7" expected, the input 4, 4, 7 gives met, not met, not met.
            if (*value != (*Conditions)[_conditionCount])
            {
                _notMet.Call(flow);
                _conditionCount = 0;
                return;
            }
            _met.Call(flow);
            // The last value fires both outputs: with "4", "7" expected, 7 gives "ConditionMet"
            // and then "Finish".
            if (++_conditionCount != Conditions->size())
                return;
            _finish.Call(flow);
            _isFinished = true;
        }
        void Reset(Flow)
        {
            _isFinished = false;
            _conditionCount = 0;
        }
    };
    REGISTER_NODE(FlowConditionSequence)

    enum class CheckMode
    {
        Any = 0,
        All = 1
    };
    BOOST_DESCRIBE_ENUM(CheckMode, Any, All)

    // Is one object, or any or all of "Checklist", among those of "InputList"?
    class ObjectComparerNode : public GraphNode
    {
    public:
        void RegisterPorts(const JsonIn&) override
        {
            // Just one of the two ports is created, and the pointer that stays null tells IsMet
            // which way to compare. The authored flag must therefore be read before this runs.
            if (_checkOnlyOneObject)
                _object = &AddPort<RequiredIn<Ref<SceneObject>>>(PortName("CheckOject", "input_checkobject"));
            else
                _list = &AddPort<RequiredIn<Objects>>(PortName("Checklist", "input_checklist"));
            _inputList = &AddPort<RequiredIn<std::optional<Objects>>>(PortName("InputList", "input_inputlist"));
        }

    private:
        using Objects = std::vector<Ref<SceneObject>>;
        FlowIn _check{this, {"CheckCondition", "input_flow_check_condition"}, &ObjectComparerNode::CheckCondition};
        FlowOut _true{this, "True"}, _false{this, "False"};
        ValueIn<Ref<SceneObject>>* _object = nullptr;
        ValueIn<Objects>* _list = nullptr;
        ValueIn<std::optional<Objects>>* _inputList = nullptr;
        CheckMode _checkMode = CheckMode::Any;
        bool _checkOnlyOneObject = false;
        BOOST_DESCRIBE_CLASS(ObjectComparerNode, (), (), (), (_checkMode, _checkOnlyOneObject))

        void CheckCondition(Flow) { (IsMet() ? _true : _false).Call({}); }
        bool IsMet() const
        {
            const auto among = _inputList->Get();
            // No list at all is false in both modes, even if there is nothing to look for.
            if (!among.has_value())
                return false;
            // An empty reference never counts as found, even if the input list holds empty ones
            // too. In "All" mode a single empty entry thus makes the answer false.
            const auto isThere = [&](const Ref<SceneObject>& object)
            { return object && std::find(among->begin(), among->end(), object) != among->end(); };
            if (_object != nullptr)
                return isThere(_object->Get());
            const Objects list = _list->Get();
            // With an empty checklist, "All" is true and "Any" is false.
            return _checkMode == CheckMode::All ? std::all_of(list.begin(), list.end(), isThere)
                                                : std::any_of(list.begin(), list.end(), isThere);
        }
    };
    REGISTER_NODE(ObjectComparerNode)
}
