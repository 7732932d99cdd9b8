#pragma once

#include "engine/container/Container.h"
#include "engine/scene/Component.h"

// Brings the services that the characters of a scene need.
class HuntingGround : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
};
