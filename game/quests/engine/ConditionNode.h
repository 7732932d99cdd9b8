#pragma once

#include "engine/graph/CallableNodes.h"
#include "game/quests/engine/QuestConditionProgress.h"

// Made from the values and, for the rest of its constructor, the container's services. It needs no binding.
template <class TCondition, class... T>
std::unique_ptr<TCondition> MakeCondition(Container& container, T... values)
{
    Argument arguments[] = {{&typeId<T>, &values}..., {}};
    Construction construction(container, {{arguments, sizeof...(T)}});
    return std::unique_ptr<TCondition>(New<TCondition>(construction));
}

template <class T, FixedText Name, class Input = ValueIn<T>>
struct Parameter
{
    using Type = T;
    using Port = Input;
    static constexpr FixedText name = Name;
};

// A node that gives a hub its condition. The values of its inputs and services of the level are what the condition's
// constructor asks for; it is made at the first read and kept:
//
//     REGISTER_NODE_AS(TimeConditionNode, ConditionNode<TimerCondition, Parameter<float, "time">>)
template <class TCondition, class... Parameters>
class ConditionNode : public GraphNode
{
public:
    void OnInjected(Container& container) override { _container = &container; }
    TCondition& GetCondition()
    {
        if (_condition == nullptr)
            _condition = _inputs.Call([this](typename Parameters::Type... values)
                { return MakeCondition<TCondition>(*_container, std::move(values)...); });
        return *_condition;
    }

protected:
    Callable::Inputs<typename Parameters::Port...> _inputs{this, Parameters::name.text...};

private:
    ValueOut<Ref<TCondition>> _output{this, "Condition", [this] { return Ref<TCondition>(GetCondition()); }};
    Container* _container = nullptr;
    std::unique_ptr<TCondition> _condition;
};

// The same for a condition with progress, which also gets its ConditionData and the progress to begin with. Its node
// names this base in BOOST_DESCRIBE_CLASS, so that the settings are read.
template <class TCondition, class TProgress, class... T>
class ConditionProgressNode : public GraphNode
{
public:
    explicit ConditionProgressNode(Callable::NameOf<T>... names)
        : _inputs(this, names...)
    {
    }
    void OnInjected(Container& container) override { _container = &container; }
    TCondition& GetCondition()
    {
        if (_condition == nullptr)
        {
            int questId = 0;
            GetGraph().variables.Get(QuestSystem::Const::QuestId, questId);
            const ConditionData data{questId, uid.empty() ? GetName() : uid, attribute};
            _condition = _inputs.Call(
                [&](T... values)
                {
                    return MakeCondition<TCondition, T..., ConditionData, TProgress>(
                        *_container, std::move(values)..., data, static_cast<TProgress&>(*defaultProgress.object));
                });
        }
        return *_condition;
    }

private:
    ConditionAttribute attribute = ConditionAttribute::None;
    SavedProgress defaultProgress{std::make_shared<TProgress>()};
    std::string uid; // the key of the saved progress within its quest: its own, or the node's name
    BOOST_DESCRIBE_CLASS(ConditionProgressNode, (), (), (), (attribute, defaultProgress, uid))

    Callable::Inputs<ValueIn<T>...> _inputs;
    ValueOut<Ref<TCondition>> _output{this, "Condition", [this] { return Ref<TCondition>(GetCondition()); }};
    Container* _container = nullptr;
    std::unique_ptr<TCondition> _condition;
};
