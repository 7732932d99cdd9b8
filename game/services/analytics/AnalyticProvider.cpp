#include "game/services/analytics/AnalyticProvider.h"

void AnalyticProvider::Add(const std::vector<IEventFactory*>& sources)
{
    _events.insert(_events.end(), sources.begin(), sources.end());
    _handlers.clear();
}

void AnalyticProvider::Remove(const std::vector<IEventFactory*>& sources)
{
    std::erase_if(
        _events, [&](IEventFactory* each) { return std::find(sources.begin(), sources.end(), each) != sources.end(); });
}

const std::vector<Ref<IAnalyticsHandlerBase>>& AnalyticProvider::HandlersOf(const TypeId& eventType)
{
    const auto [found, isNew] = _handlers.try_emplace(&eventType);
    if (isNew)
        for (IEventFactory* source : _events)
            for (IAnalyticsHandlerBase* handler : source->Create(eventType))
                found->second.emplace_back(handler);
    return found->second;
}
