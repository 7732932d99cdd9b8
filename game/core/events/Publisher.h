#pragma once

#include "game/core/events/EventAggregator.h"

// Whoever raises events: struct Shop : Implements<IPublisher<IBoughtEvent, IClosedEvent>> … Event1(item);
// The bus of the current scene finds publishers that are bound under IPublisher<> and sets itself into them; a scene
// component takes the bus in its Inject and stores it itself.
template <>
struct IPublisher<>
{
    virtual ~IPublisher() = default;
    Ref<::EventAggregator> EventAggregator;
};

namespace EventPublishing
{
    using Delivery = std::function<void(EventAggregator&)>;

    // At once when the publisher has a bus, else in the first frame in which it has one. What a handler throws is
    // logged and never reaches the publisher. Dropped when the publisher dies first.
    void Publish(IPublisher<>& publisher, const Delivery& deliver);
    void Hold(IPublisher<>& publisher, Delivery deliver);

    // How a payload waits: objects as Ref, everything else as a copy.
    template <class T>
    auto Keep(T& value)
    {
        if constexpr (std::is_polymorphic_v<std::remove_cv_t<T>>)
            return Ref<T>(value);
        else if constexpr (std::is_pointer_v<std::remove_cv_t<T>>)
        {
            if constexpr (std::is_polymorphic_v<std::remove_pointer_t<std::remove_cv_t<T>>>)
                return std::pair(value == nullptr, Ref<std::remove_pointer_t<std::remove_cv_t<T>>>(value));
            else
                return value;
        }
        else
            return std::remove_cv_t<T>(value);
    }
    template <class T>
    bool IsAlive(const Ref<T>& kept)
    {
        return bool(kept);
    }
    template <class T>
    bool IsAlive(const std::pair<bool, Ref<T>>& kept)
    {
        return kept.first || kept.second;
    }
    template <class T>
    bool IsAlive(const T&)
    {
        return true;
    }
    template <class T>
    T& Restore(Ref<T>& kept)
    {
        return *kept;
    }
    template <class T>
    T* Restore(std::pair<bool, Ref<T>>& kept)
    {
        return kept.second.Get();
    }
    template <class T>
    T& Restore(T& kept)
    {
        return kept;
    }

    template <class Event, class... Values>
    void Raise(IPublisher<>& publisher, Values&... values)
    {
        if (publisher.EventAggregator)
            return Publish(publisher, [&](EventAggregator& bus) { bus.Publish<Event>(values...); });
        Hold(publisher,
            [kept = std::tuple(Keep(values)...)](EventAggregator& bus) mutable
            {
                std::apply(
                    [&](auto&... each)
                    {
                        if ((IsAlive(each) && ...))
                            bus.Publish<Event>(Restore(each)...);
                    },
                    kept);
            });
    }
}

// The bus asks for IPublisher<>. Bound under its own events, by BindWithInterfaces, a publisher would never be heard:
// it is Bind<IPublisher<>, …>().
template <class First, class... Others>
inline constexpr TypeId typeId<IPublisher<First, Others...>> = []
{ static_assert(sizeof(First*) == 0, "bind it under IPublisher<>"); }();

// Event1 raises the first of its events, Event2 the second, …
template <class First, class... Others>
struct IPublisher<First, Others...> : virtual IPublisher<>
{
protected:
    template <std::size_t Index>
    using EventAt = boost::mp11::mp_at_c<boost::mp11::mp_list<First, Others...>, Index>;

    template <class... Values>
    void Event1(Values&&... values)
    {
        EventPublishing::Raise<EventAt<0>>(*this, values...);
    }
    template <class... Values>
    void Event2(Values&&... values)
    {
        EventPublishing::Raise<EventAt<1>>(*this, values...);
    }
    template <class... Values>
    void Event3(Values&&... values)
    {
        EventPublishing::Raise<EventAt<2>>(*this, values...);
    }
    template <class... Values>
    void Event4(Values&&... values)
    {
        EventPublishing::Raise<EventAt<3>>(*this, values...);
    }
};
