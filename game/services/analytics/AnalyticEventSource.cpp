/*
 * Makes the handlers bound to an event, and adds a scene's sources to the provider.
 */
#include "game/services/analytics/AnalyticEventSource.h"

std::vector<IAnalyticsHandlerBase*> AnalyticEventSource::Create(const TypeId& eventType)
{
    std::vector<IAnalyticsHandlerBase*> handlers;
    // An event without handlers gives an empty list.
    if (const auto found = _events.find(&eventType); found != _events.end())
        for (const Factory make : found->second)
            Log::Guard([&] { handlers.push_back(make(_container)); });
    return handlers;
}

AnalyticEventSourceHolder::AnalyticEventSourceHolder(
    std::vector<IEventFactory*> analyticBinders, AnalyticProvider& analyticProvider)
    : _analyticBinders(std::move(analyticBinders))
    , _analyticProvider(analyticProvider)
{
    // The list stays in the member because Dispose removes the same sources.
    _analyticProvider.Add(_analyticBinders);
}
