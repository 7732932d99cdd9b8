#include "game/services/analytics/SendAnalytics.h"

void SendAnalytics(const std::string& event, const std::vector<AnalyticParameter>& parameters)
{
    AnalyticsPlatform::Current().LogEvent(event, {parameters.begin(), parameters.end()});
}
