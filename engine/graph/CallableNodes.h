#pragma once

#include "engine/graph/GraphNode.h"

// Nodes that are one function. Its parameters are the value inputs, named in the constructor:
//
//     struct PushView : CallableActionNode<Ref<View>>
//     {
//         PushView() : CallableActionNode("view") {}
//         void Invoke(Ref<View> view) override { view->Push(); }
//     };
namespace Callable
{
    template <class>
    using NameOf = const char*; // one name for each parameter, or it doesn't compile

    template <class Result>
    struct Outcome
    {
        using Type = Result;
        static constexpr bool isAwaited = false;
    };
    template <class T>
    struct Outcome<Task<T>>
    {
        using Type = T;
        static constexpr bool isAwaited = true;
    };

    template <class... Port>
    class Inputs
    {
    public:
        Inputs(GraphNode* node, NameOf<Port>... names)
            : _ports{&node->AddPort<Port>(names)...}
        {
        }
        template <class Function>
        auto Call(Function function) const // read first to last
        {
            auto values = std::apply([](const auto*... ports) { return std::tuple{ports->Get()...}; }, _ports);
            return std::apply([&](auto&... each) { return function(std::move(each)...); }, values);
        }
        template <std::size_t Which>
        const auto& Get() const
        {
            return *std::get<Which>(_ports);
        }

    private:
        std::tuple<Port*...> _ports;
    };

    // A flow in calls the function; then, for one that is a task when that is done, the flow goes on. A result is kept
    // for "Value".
    template <class Ports, class Result, class... T>
    class Node : public GraphNode
    {
    public:
        explicit Node(NameOf<T>... names)
            : _out(this, Ports::out)
            , _inputs(this, names...)
        {
            if constexpr (hasValue)
                _value = &AddPort<ValueOut<Value>>("Value");
            _in = &AddPort<FlowIn>(Ports::in, [this](Flow flow) { Enter(std::move(flow)); });
        }

    protected:
        virtual Result Invoke(T... values) = 0;

    private:
        static constexpr bool hasValue = !std::is_void_v<typename Outcome<Result>::Type>;
        using Value = std::conditional_t<hasValue, typename Outcome<Result>::Type, bool>;

        Result Call()
        {
            return _inputs.Call([this](T... values) { return Invoke(std::move(values)...); });
        }
        void Enter(Flow flow)
        {
            if constexpr (Outcome<Result>::isAwaited)
                _in->Watch(Await(std::move(flow)));
            else
            {
                if constexpr (hasValue)
                    _value->value = Call();
                else
                    Call();
                _out.Call(flow);
            }
        }
        Task<> Await(Flow flow)
        {
            if constexpr (Outcome<Result>::isAwaited)
            {
                if constexpr (hasValue)
                    _value->value = co_await Call();
                else
                    co_await Call();
            }
            _out.Call(flow);
            co_return;
        }

        FlowOut _out;
        FlowIn* _in = nullptr;
        Inputs<ValueIn<T>...> _inputs;
        ValueOut<Value>* _value = nullptr;
    };

    struct BlankPorts
    {
        static constexpr const char *in = " ", *out = " ";
    };
}

// Both flow ports are named " ".
template <class... T>
class CallableActionNode : public Callable::Node<Callable::BlankPorts, void, T...>
{
    using Callable::Node<Callable::BlankPorts, void, T...>::Node;
};
template <class Result, class... T>
class CallableFunctionNode : public Callable::Node<Callable::BlankPorts, Result, T...>
{
    using Callable::Node<Callable::BlankPorts, Result, T...>::Node;
};

// No flow: "Value" calls the function at every read.
template <class Result, class... T>
class PureFunctionNode : public GraphNode
{
public:
    explicit PureFunctionNode(Callable::NameOf<T>... names)
        : _inputs(this, names...)
    {
        AddPort<ValueOut<Result>>(
            "Value", [this] { return _inputs.Call([this](T... values) { return Invoke(std::move(values)...); }); });
    }

protected:
    virtual Result Invoke(T... values) = 0;

private:
    Callable::Inputs<ValueIn<T>...> _inputs;
};
