#pragma once

#include "game/core/flow/ProcessController.h"
#include "game/ui/framework/IWindowHandler.h"

// The start-up step that opens the windows of a level's HUD. Every level binds one.
class HudLoaderBase : public Implements<IProcess>
{
public:
    HudLoaderBase(IWindowHandler& windowHandler, ProcessController& processController);
    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override { co_return; }
    Task<> Process() override;
    virtual std::vector<WindowType> Windows() const; // in the order of opening
    bool HasFailed(WindowType type) const; // nobody need wait for it
    Signal<WindowType> OnWindowFailed;

private:
    Task<> Open(WindowType type);

    IWindowHandler& _windowHandler;
    std::vector<WindowType> _failed;
};

class HudLoaderLevel1 : public Extends<HudLoaderBase>
{
public:
    using Extends::Extends;
};
