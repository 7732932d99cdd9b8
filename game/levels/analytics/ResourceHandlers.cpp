#include "game/levels/analytics/ResourceHandlers.h"

void SendResource(GAResourceFlowType flow, Analytics::ResourceCurrency currency, float amount,
    Analytics::ItemType category, const std::string& item)
{
    SendAnalytics(flow == GAResourceFlowType::Sink ? "spend_virtual_currency" : "earn_virtual_currency",
        {{"ResourceFlowType", flow}, {"currency", currency}, {"quantity", amount}, {"item_category", category},
            {"item_id", item}});
}
