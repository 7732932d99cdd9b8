/*
 * Keeps one signal per input and moment, and one per axis. Subscribing fills these tables, and
 * Tick walks them, polls the engine and raises what applies. The templates accept a handler from a
 * base class of the subscriber, since the two types are deduced separately.
 */
#pragma once

#include "engine/container/Container.h"

#include <boost/describe/enum.hpp>
#include <compare>
#include <map>

// The values are indices into _axisEvents and into the axis names in Tick, so a new axis needs a
// place in both.
enum class InputManagerAxis
{
    Horizontal = 0,
    Vertical = 1,
    HorizontalLook = 2,
    VerticalLook = 3
};
BOOST_DESCRIBE_ENUM(InputManagerAxis, Horizontal, Vertical, HorizontalLook, VerticalLook)

// A virtual button by its name, or a key: KeyCode("Escape").
struct InputName
{
    // Lets a string literal pass directly as an input; by way of std::string it would take two
    // conversions, which C++ doesn't do implicitly.
    InputName(const char* button)
        : name(button)
    {
    }
    InputName(std::string button, bool isKey = false)
        : name(std::move(button))
        , isKey(isKey)
    {
    }
    // Orders by name, then by isKey, so a button and a key of the same name have separate entries
    // in the map.
    auto operator<=>(const InputName&) const = default;

    std::string name;
    bool isKey = false;
};
inline InputName KeyCode(std::string key) { return {std::move(key), true}; }

// Tells subscribers of held, pressed and released buttons and keys, and of axes that aren't at rest, once a frame.
class InputManagerBase : public Implements<ITickable>
{
public:
    template <class Subscriber, class Class>
    void SubscribeBtn(const InputName& input, Subscriber* subscriber, void (Class::*handler)())
    {
        _events[Held][input].Add(subscriber, handler);
    }
    template <class Subscriber, class Class>
    void SubscribeBtnDown(const InputName& input, Subscriber* subscriber, void (Class::*handler)())
    {
        _events[Pressed][input].Add(subscriber, handler);
    }
    template <class Subscriber, class Class>
    void SubscribeBtnUp(const InputName& input, Subscriber* subscriber, void (Class::*handler)())
    {
        _events[Released][input].Add(subscriber, handler);
    }
    // Must name the same moment as the subscription: a handler added by SubscribeBtnDown isn't
    // found here. The entry stays in the map with its signal, and Tick passes over it once nobody
    // is left.
    template <class Subscriber, class Class>
    void UnSubscribeBtn(const InputName& input, Subscriber* subscriber, void (Class::*handler)())
    {
        _events[Held][input].Remove(subscriber, handler);
    }
    template <class Subscriber, class Class>
    void UnSubscribeBtnDown(const InputName& input, Subscriber* subscriber, void (Class::*handler)())
    {
        _events[Pressed][input].Remove(subscriber, handler);
    }
    template <class Subscriber, class Class>
    void UnSubscribeBtnUp(const InputName& input, Subscriber* subscriber, void (Class::*handler)())
    {
        _events[Released][input].Remove(subscriber, handler);
    }
    template <class Subscriber, class Class>
    void SubscribeAxis(InputManagerAxis axis, Subscriber* subscriber, void (Class::*handler)(float))
    {
        _axisEvents[int(axis)].Add(subscriber, handler);
    }
    template <class Subscriber, class Class>
    void UnSubscribeAxis(InputManagerAxis axis, Subscriber* subscriber, void (Class::*handler)(float))
    {
        _axisEvents[int(axis)].Remove(subscriber, handler);
    }

    void Tick() override;

private:
    // Index into _events and into the question tables of Tick.
    enum Moment
    {
        Held,
        Pressed,
        Released
    };
    std::map<InputName, Signal<>> _events[3]; // never shrink: handlers may subscribe while they are called
    Signal<float> _axisEvents[4];
};
