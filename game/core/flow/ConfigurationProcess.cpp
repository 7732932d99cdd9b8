#include "game/core/flow/ConfigurationProcess.h"

ConfigurationProcess::ConfigurationProcess(GameScripts::Configs::IConfigHolder& configHolder,
    CloudServicesFacade& cloudServicesFacade, InternetCheckerController& internetChecker,
    ProcessController& processController)
    : _configHolder(configHolder)
    , _cloudServicesFacade(cloudServicesFacade)
    , _internetChecker(internetChecker)
{
    processController.AddProcess(*this);
}

Task<> ConfigurationProcess::PreProcess()
{
    if (!_internetChecker.IsAutoChecking)
        _internetChecker.StartInternetChecking();
    if (_configHolder.IsInit())
        co_return;
    _cloudServicesFacade.Init();
    co_await Until([this] { return _configHolder.IsInit(); });
}
