/*
 * Decides whether the advert choice can be offered at launch, shows it and remembers that it was
 * shown. ShowPopup tests none of the conditions itself, so CanShowAtLaunchApp has to answer true
 * first.
 */
#include "game/ui/shell/SelectAdModeProvider.h"

#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/shop/IStoreProvider.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

namespace
{
    constexpr double secondsForStore = 4; // the start of the game waits for it
}

SelectAdModeProvider::SelectAdModeProvider(IStoreProvider& storeProvider,
    GameScripts::Configs::IConfigHolder& configHolder, IWindowHandler& windowHandler,
    GlobalDataHolder& globalDataHolder)
    : _storeProvider(storeProvider)
    , _configHolder(configHolder)
    , _windowHandler(windowHandler)
    , _globalDataHolder(globalDataHolder)
{
}

Task<bool> SelectAdModeProvider::CanShowAtLaunchApp()
{
    // A copy, so the product tested before the wait is also the one looked up after it.
    const AdsConfig config = _configHolder.AdsConfig();
    // These tests need no store, so a launch that can't show the popup doesn't wait for one.
    if (!config.enableSelectAdMode || config.selectAdModeProductId.empty()
        || _globalDataHolder.Data().selectAdModeShowedAtLaunch)
        co_return false;
    const double end = FrameLoop::Current().GetClock().realTime + secondsForStore;
    co_await Until(
        [this, end] { return !_storeProvider.IsInitializing() || FrameLoop::Current().GetClock().realTime >= end; });
    // The order matters: GetProduct is dereferenced, so HasProduct must have said yes. After a
    // time-out IsInit is false and the answer is no.
    co_return _storeProvider.IsInit() && _storeProvider.HasProduct(config.selectAdModeProductId)
        && _storeProvider.IsBuyAllowed(*_storeProvider.GetProduct(config.selectAdModeProductId));
}

Task<> SelectAdModeProvider::ShowPopup()
{
    // If the window couldn't open, the flag stays unset and a later launch can ask again.
    if (!co_await _windowHandler.OpenWindowAndWait(WindowType::SelectAdModePopup))
        co_return;
    co_await Until([this] { return !_windowHandler.IsOpen(WindowType::SelectAdModePopup); });
    _globalDataHolder.Data().selectAdModeShowedAtLaunch = true;
}
