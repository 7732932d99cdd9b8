#pragma once

#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/CloudServicesFacade.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/services/InternetCheckerController.h"

class AdMediationManager;

// The first step of a level's start: nothing in it goes without its tuning and its sounds. A game that starts right in
// a level hasn't been through the preloader and the loading window, so services start and banks are loaded here.
class ConfigurationProcess : public Implements<IProcess>
{
public:
    ConfigurationProcess(GameScripts::Configs::IConfigHolder& configHolder, CloudServicesFacade& cloudServicesFacade,
        InternetCheckerController& internetChecker, AudioEventSystem& audioSystem, SceneController& sceneController,
        AdMediationManager& adMediationManager, ProcessController& processController);
    int ProcessPriority() const override { return -100; }
    Task<> PreProcess() override;
    Task<> Process() override { co_return; }

private:
    GameScripts::Configs::IConfigHolder& _configHolder;
    CloudServicesFacade& _cloudServicesFacade;
    InternetCheckerController& _internetChecker;
    AudioEventSystem& _audioSystem;
    SceneController& _sceneController;
    AdMediationManager& _adMediationManager;
};
