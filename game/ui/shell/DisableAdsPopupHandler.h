#pragma once

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/services/AdsConfig.h"

class GlobalDataHolder;
struct IAdvertisementHandler;
struct IWindowHandler;

// After every so many interstitials of a run it offers the way out of them. Each menu and level has its own.
class DisableAdsPopupHandler : public Implements<IDisposable, ZelkGroup::Configs::IConfigObserver<AdsConfig>>
{
public:
    DisableAdsPopupHandler(IAdvertisementHandler& advertisementHandler, IWindowHandler& windowHandler,
        ZelkGroup::Configs::IConfigHolder& configHolder, GlobalDataHolder& globalDataHolder);
    void Dispose() override;
    void SetConfig1(const AdsConfig& config) override { _config = config; }

private:
    void TryShowWindow();

    IAdvertisementHandler& _advertisementHandler;
    IWindowHandler& _windowHandler;
    GlobalDataHolder& _globalDataHolder;
    AdsConfig _config;
};
