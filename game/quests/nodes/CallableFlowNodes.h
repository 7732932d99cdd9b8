#pragma once

#include "engine/graph/CallableNodes.h"

// The families of quest nodes that are one function (see CallableNodes.h). Flows come to "In" and leave by "Out".
namespace Callable
{
    struct NamedPorts
    {
        static constexpr const char *in = "In", *out = "Out";
    };
}

template <class... T>
class CallableActionFlowNode : public Callable::Node<Callable::NamedPorts, void, T...>
{
    using Callable::Node<Callable::NamedPorts, void, T...>::Node;
};
template <class... T>
class CallableActionFlowNodeAsync : public Callable::Node<Callable::NamedPorts, Task<>, T...>
{
    using Callable::Node<Callable::NamedPorts, Task<>, T...>::Node;
};
template <class Result, class... T>
class CallableFunctionFlowNode : public Callable::Node<Callable::NamedPorts, Result, T...>
{
    using Callable::Node<Callable::NamedPorts, Result, T...>::Node;
};
// The only one whose flow ports are both named " ".
template <class Result, class... T>
class CallableFunctionNodeAsync : public Callable::Node<Callable::BlankPorts, Task<Result>, T...>
{
    using Callable::Node<Callable::BlankPorts, Task<Result>, T...>::Node;
};
