#pragma once

#include "game/ui/framework/IWindowHandler.h"

// The reel of random prizes.
class GiftSpinnerController : public Object
{
public:
    explicit GiftSpinnerController(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    virtual double FreeTimeLeft() const { return 0; } // seconds until the next free spin
    void OpenRandomPrize() { _windowHandler.OpenWindow(WindowType::RandomGiftSpinner); }

    Signal<double> FreeSpinTimerTick; // once a second while one has to wait for it

private:
    IWindowHandler& _windowHandler;
};
