/*
 * Counts on the closing of interstitials to offer the DisableAdsPopup window at a configured
 * interval. The constructor subscribes to that event and Dispose unsubscribes, so Dispose has to
 * run before the handler goes away.
 */
#include "game/ui/shell/DisableAdsPopupHandler.h"

#include "game/data/records/GlobalDataHolder.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

DisableAdsPopupHandler::DisableAdsPopupHandler(IAdvertisementHandler& advertisementHandler,
    IWindowHandler& windowHandler, ZelkGroup::Configs::IConfigHolder& configHolder, GlobalDataHolder& globalDataHolder)
    : _advertisementHandler(advertisementHandler)
    , _windowHandler(windowHandler)
    , _globalDataHolder(globalDataHolder)
{
    _advertisementHandler.OnInterstitialClosed.Add(this, &DisableAdsPopupHandler::TryShowWindow);
    configHolder.Attach(*this);
}

void DisableAdsPopupHandler::Dispose()
{
    _advertisementHandler.OnInterstitialClosed.Remove(this, &DisableAdsPopupHandler::TryShowWindow);
}

void DisableAdsPopupHandler::TryShowWindow()
{
    // With a period of 3 the window comes at counts 3, 6 and 9. A period below 1 turns it off, and
    // being tested first it also keeps the remainder from dividing by zero.
    const int period = _config.disableAdsPopupPeriod;
    if (period < 1 || _advertisementHandler.InterstitialShowedCount() % period != 0
        || _windowHandler.IsOpen(WindowType::AdsSaleInfo) || _globalDataHolder.Data().isTutorialActive)
        return;
    _windowHandler.OpenWindow(WindowType::DisableAdsPopup);
}
