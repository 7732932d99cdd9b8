#pragma once

#include "engine/container/Container.h"
#include "engine/scene/Component.h"

// Gives "TestScene" what a level's container holds.
class TestLevelServices : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
};
