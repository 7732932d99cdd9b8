/*
 * Prepares a level's start step by step: internet checking, configuration, ads, then sound banks.
 * The constructor adds the object to the process controller, and the work is done in PreProcess.
 */
#include "game/core/flow/ConfigurationProcess.h"

#include "game/core/constants/Levels.h"
#include "game/services/ads/AdMediationManager.h"

ConfigurationProcess::ConfigurationProcess(GameScripts::Configs::IConfigHolder& configHolder,
    CloudServicesFacade& cloudServicesFacade, InternetCheckerController& internetChecker, AudioEventSystem& audioSystem,
    SceneController& sceneController, AdMediationManager& adMediationManager, ProcessController& processController)
    : _configHolder(configHolder)
    , _cloudServicesFacade(cloudServicesFacade)
    , _internetChecker(internetChecker)
    , _audioSystem(audioSystem)
    , _sceneController(sceneController)
    , _adMediationManager(adMediationManager)
{
    processController.AddProcess(*this);
}

Task<> ConfigurationProcess::PreProcess()
{
    // Checking may already be running, and is then left alone.
    if (!_internetChecker.IsAutoChecking)
        _internetChecker.StartInternetChecking();
    if (!_configHolder.IsInit())
    {
        _cloudServicesFacade.Init();
        // Holds back everything below until the configuration is ready, with no time limit here.
        co_await Until([this] { return _configHolder.IsInit(); });
    }
    _adMediationManager.InitializeAds();
    // Banks are loaded here only while no level is named as active, and they are chosen by the
    // active scene's name.
    if (_sceneController.ActiveLevelName().empty())
        co_await _audioSystem.LoadBanks(Const::LevelAudioBanks(_sceneController.ActiveSceneName()));
}
