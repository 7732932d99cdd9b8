#pragma once

#include "engine/container/Container.h"
#include "engine/platform/AnalyticsPlatform.h"

struct IAnalyticsHandlerBase
{
    virtual ~IAnalyticsHandlerBase() = default;
};

// Something worth telling the analytics service, with the types of its values:
//     struct IOpenWindowDesignAe : IAnalyticsEvent<WindowType> {};
// A handler implements IOpenWindowDesignAe::IAnalyticsHandler and makes the service's event of it.
template <class... Values>
struct IAnalyticsEvent
{
    using ValueTypes = TypeList<Values...>;
    struct IAnalyticsHandler : virtual IAnalyticsHandlerBase
    {
        virtual void Handle(Values... values) = 0;
    };
};

// A source of handlers: each scene brings its own (AnalyticEventSources.h).
struct IEventFactory
{
    virtual ~IEventFactory() = default;
    virtual std::vector<IAnalyticsHandlerBase*> Create(const TypeId& eventType) = 0;
};

template <class Event>
struct AnalyticHandlers
{
    const std::vector<Ref<IAnalyticsHandlerBase>>& Handlers;

    // A report never breaks what it reports.
    template <class... Values>
    void Publish(const Values&... values) const
    {
        for (const Ref<IAnalyticsHandlerBase>& each : Handlers)
            if (each)
                AnalyticsPlatform::Guard(
                    [&] { dynamic_cast<typename Event::IAnalyticsHandler&>(*each).Handle(values...); });
    }
};

// Features publish through it: analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(type). Without a handler
// nothing happens. Between two scenes only handlers of the whole run answer.
class AnalyticProvider : public Object
{
public:
    template <class Event>
    AnalyticHandlers<Event> GetEvent()
    {
        return {HandlersOf(typeId<Event>)};
    }
    void Add(const std::vector<IEventFactory*>& sources);
    void Remove(const std::vector<IEventFactory*>& sources);

private:
    const std::vector<Ref<IAnalyticsHandlerBase>>& HandlersOf(const TypeId& eventType);

    std::vector<IEventFactory*> _events;
    std::unordered_map<const TypeId*, std::vector<Ref<IAnalyticsHandlerBase>>> _handlers; // as first asked for
};
