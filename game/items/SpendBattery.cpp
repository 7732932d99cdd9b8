#include "game/items/SpendBattery.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/Item.h"
#include "game/inventory/ItemType.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
#include "game/services/analytics/ResourceEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

bool SpendBattery(Item* batteries, const std::string& itemId, BatteriesSpawnHolder& batteriesSpawnHolder,
    AnalyticProvider& analyticProvider, IWindowHandler& windowHandler)
{
    if (batteries == nullptr)
    {
        windowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::NO_BATTERIES());
        return false;
    }
    const std::string uid = batteries->UId().back();
    batteriesSpawnHolder.RegisterDestroyed(uid);
    batteries->RemoveUid({uid});
    analyticProvider.GetEvent<IEventSinkChargeItemResourceAe>().Publish(
        Analytics::ResourceCurrency::Batteries, 1, Analytics::ItemType::Play, itemId);
    return true;
}
