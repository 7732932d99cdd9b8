#pragma once

#include "game/services/analytics/AnalyticProvider.h"

// Binds handlers of analytics events in a container, and finds them by event. Each is made when its event is first
// published, unless it has something to watch.
class AnalyticEventSource : public Implements<IEventFactory>
{
public:
    explicit AnalyticEventSource(Container& container)
        : _container(container)
    {
    }
    std::vector<IAnalyticsHandlerBase*> Create(const TypeId& eventType) override;

protected:
    template <class Event, class Handler>
    auto Attach()
    {
        static_assert(std::is_base_of_v<typename Event::IAnalyticsHandler, Handler>);
        _events[&typeId<Event>].push_back(
            [](Container& container) -> IAnalyticsHandlerBase*
            {
                typename Event::IAnalyticsHandler& handler = container.Resolve<Handler>();
                return &handler;
            });
        return _container.BindWithInterfaces<Handler>();
    }

private:
    using Factory = IAnalyticsHandlerBase* (*)(Container&);
    Container& _container;
    std::unordered_map<const TypeId*, std::vector<Factory>> _events;
};

// Has a scene's handlers answer as long as the scene lives, with those of the whole run.
class AnalyticEventSourceHolder : public Implements<IDisposable>
{
public:
    AnalyticEventSourceHolder(std::vector<IEventFactory*> analyticBinders, AnalyticProvider& analyticProvider);
    void Dispose() override { _analyticProvider.Remove(_analyticBinders); }

private:
    std::vector<IEventFactory*> _analyticBinders;
    AnalyticProvider& _analyticProvider;
};

// For the container's life.
template <class Source>
void BindAnalyticEventSource(Container& container)
{
    const auto source = std::make_shared<Source>(container);
    container.Bind<IEventFactory>().Instance(*source).With(source);
}

// A scene's installer installs its own (AnalyticEventSources.h).
template <class Source>
struct AnalyticInstaller
{
    void Install(Container& container)
    {
        container.BindWithInterfaces<AnalyticEventSourceHolder>();
        BindAnalyticEventSource<Source>(container);
    }
};
