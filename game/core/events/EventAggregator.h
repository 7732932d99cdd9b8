#pragma once

#include "engine/base/Event.h"
#include "engine/container/Container.h"
#include "game/core/events/WeakList.h"

template <class... Events>
struct IPublisher;

// The event bus of a scene. Handlers are found in the container, by the event interface they implement, the first time
// an event is used; others subscribe. Everyone is held weakly. Publishing returns when every handler has run; what a
// handler throws ends the publication and reaches the publisher.
class EventAggregator : public Implements<IDisposable>
{
public:
    EventAggregator(std::vector<IPublisher<>*> publishers, Container& container);
    explicit EventAggregator(Object& handler); // a private one: what is published there reaches this object alone

    void Bind(IPublisher<>& publisher);

    template <class Event, class... Values>
    void Publish(Values&&... values)
    {
        GetList<Event>().template ForEach<Event>(
            [&](Event& subscriber) { subscriber.OnEvent(EventTag<Event>(), values...); });
    }
    template <class Event>
    void Subscribe(Event* subscriber)
    {
        GetList<Event>().Add(ObjectOf(subscriber), subscriber);
    }
    template <class Event>
    void UnSubscribe(Event* subscriber)
    {
        GetList<Event>().Remove(ObjectOf(subscriber));
    }

    void Dispose() override;

private:
    template <class Event>
    std::vector<Event*> FindHandlers()
    {
        if (_container != nullptr)
            return _container->ResolveAll<Event>();
        auto* handler = dynamic_cast<Event*>(_handler.Get());
        return handler == nullptr ? std::vector<Event*>() : std::vector<Event*>{handler};
    }
    template <class Event>
    WeakList& GetList()
    {
        if (const auto found = _subscribers.find(&typeId<Event>); found != _subscribers.end())
            return *found->second;
        auto list = std::make_unique<WeakList>();
        for (Event* subscriber : FindHandlers<Event>())
            list->Add(ObjectOf(subscriber), subscriber);
        // Creating them may have used this very event.
        return *_subscribers.emplace(&typeId<Event>, std::move(list)).first->second;
    }

    std::unordered_map<const TypeId*, std::unique_ptr<WeakList>> _subscribers;
    Container* _container = nullptr; // none for a private bus
    Ref<Object> _handler;
    std::vector<Ref<IPublisher<>>> _publishers;
};

// Gives a scene its bus, made when its container starts.
struct EventAggregatorInstaller : Object
{
    void Install(Container& container);
};
