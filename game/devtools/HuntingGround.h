#pragma once

#include "engine/scene/Component.h"
#include "game/core/flow/ProcessController.h"
#include "game/data/configuration/ConfigHolder.h"

// Whoever starts right in this scene comes before the configuration: the characters wait for their tuning.
class ConfigurationProcess : public Implements<IProcess>
{
public:
    ConfigurationProcess(GameScripts::Configs::IConfigHolder& configHolder, ProcessController& processController)
        : _configHolder(configHolder)
    {
        processController.AddProcess(*this);
    }
    int ProcessPriority() const override { return -100; }
    Task<> PreProcess() override
    {
        co_await Until([this] { return _configHolder.IsInit(); });
    }
    Task<> Process() override { co_return; }

private:
    GameScripts::Configs::IConfigHolder& _configHolder;
};

// Brings the services that the characters of a scene need.
class HuntingGround : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
};
