#pragma once

#include "game/core/input/InputManagerBase.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

// Gets the back key before the windows do. True: it was meant for this one.
struct IBackKeyTaker
{
    virtual ~IBackKeyTaker() = default;
    virtual bool TakeBackKey() = 0;
};

// The back key closes the popups on top, or offers to leave the game.
class AndroidBackButtonHandler : public Implements<IInitializable, IDisposable>
{
public:
    AndroidBackButtonHandler(IWindowHandler& windowHandler, GameScripts::Configs::IConfigHolder& configHolder,
        InputManagerBase& inputManager, std::vector<IBackKeyTaker*> takers);
    void Initialize() override;
    void Dispose() override;

private:
    void OnPressEscape();
    bool CanClose(const IWindowController* window) const;

    IWindowHandler& _windowHandler;
    GameScripts::Configs::IConfigHolder& _configHolder;
    InputManagerBase& _inputManager;
    std::vector<IBackKeyTaker*> _takers;
    std::vector<WindowType> _exceptionWindows = {WindowType::RebornVehicle, WindowType::PopupReborn,
        WindowType::PopupRebornLevel4, WindowType::PopupRebornLevel4V2};
};
