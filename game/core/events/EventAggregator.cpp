/*
 * Connects publishers with their bus and delivers events, at once through Publish or later through
 * Hold. A bus made with a container sets itself into the given publishers, and Dispose takes it
 * out again; a private bus has just one handler.
 */
#include "game/core/events/EventAggregator.h"

#include "engine/frame/Frame.h"
#include "game/core/events/Publisher.h"

EventAggregator::EventAggregator(std::vector<IPublisher<>*> publishers, Container& container)
    : _container(&container)
{
    for (IPublisher<>* publisher : publishers)
    {
        _publishers.emplace_back(publisher);
        Bind(*publisher);
    }
}

EventAggregator::EventAggregator(Object& handler)
    : _handler(handler)
{
}

// Doesn't remember the publisher, so Dispose clears only those given to the constructor.
void EventAggregator::Bind(IPublisher<>& publisher) { publisher.EventAggregator = this; }

void EventAggregator::Dispose()
{
    // A publisher may be gone or belong to another bus by now.
    for (const Ref<IPublisher<>>& publisher : _publishers)
        if (publisher && publisher->EventAggregator == this)
            publisher->EventAggregator = nullptr;
}

void EventAggregatorInstaller::Install(Container& container)
{
    container.BindWithInterfaces<EventAggregator>().Eager();
}

void EventPublishing::Publish(IPublisher<>& publisher, const Delivery& deliver)
{
    // The publisher must have a bus here; Raise checks that first.
    const Ref<EventAggregator> bus = publisher.EventAggregator;
    Log::Guard([&] { deliver(*bus); });
}

void EventPublishing::Hold(IPublisher<>& publisher, Delivery deliver)
{
    // Captures nothing: parameters live on in the coroutine, while captures would die with this
    // lambda when Hold returns.
    const auto wait = [](IPublisher<>& owner, Delivery deliver) -> Task<>
    {
        co_await NextFrame();
        co_await Until([&owner] { return bool(owner.EventAggregator); });
        deliver(*owner.EventAggregator);
    };
    wait(publisher, std::move(deliver));
}
