#pragma once

#include "engine/frame/Frame.h"

class RegistryHolder;
struct IWindowHandler;

// Tells the player, once a run, that his progress isn't being saved. The game goes on.
class UnsavedNotice : public Object
{
public:
    UnsavedNotice(RegistryHolder& registryHolder, IWindowHandler& windowHandler);

private:
    Task<> Show();

    IWindowHandler& _windowHandler;
};
