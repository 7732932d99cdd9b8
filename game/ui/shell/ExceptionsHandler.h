#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"

struct IWindowHandler;

// Shows the player that something has gone wrong, instead of a game that silently misbehaves. One popup at a time: a
// failure while it opens asks for no further one.
class ExceptionsHandler : public Implements<IDisposable>
{
public:
    explicit ExceptionsHandler(IWindowHandler& windowHandler);
    void Dispose() override;

private:
    void OnLogMessageReceived(const Log::Message& message);
    Task<> ShowPopup();

    IWindowHandler& _windowHandler;
    bool _isAsking = false;
};
