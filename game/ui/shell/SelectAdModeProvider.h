#pragma once

#include "engine/frame/Frame.h"

class GlobalDataHolder;
struct IStoreProvider;
struct IWindowHandler;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// Asks once, at a start of the game, whether the player wants to go on with adverts or buys himself free of them.
class SelectAdModeProvider : public Object
{
public:
    SelectAdModeProvider(IStoreProvider& storeProvider, GameScripts::Configs::IConfigHolder& configHolder,
        IWindowHandler& windowHandler, GlobalDataHolder& globalDataHolder);
    Task<bool> CanShowAtLaunchApp(); // false, too, when the store isn't ready in time
    Task<> ShowPopup(); // done when it has closed

private:
    IStoreProvider& _storeProvider;
    GameScripts::Configs::IConfigHolder& _configHolder;
    IWindowHandler& _windowHandler;
    GlobalDataHolder& _globalDataHolder;
};
