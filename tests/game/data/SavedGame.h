/*
 * Binds the holders, configuration and services that the saving tests share. It neither starts the
 * container nor installs the basic storage: SaveRun calls DataSystemInstaller before it and
 * container.Start() after it.
 */
#pragma once

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/flow/SceneController.h"
#include "game/core/helpers/IdFactory.h"
#include "game/data/configuration/CloudConfigHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/InventoryInstaller.h"
#include "game/services/analytics/AnalyticProvider.h"
#include "game/shop/SoftCoinInstaller.h"
#include "tests/game/data/SaveFolder.h"

// Everything of the project container that saves or configures, and the least it stands on.
inline void InstallSavedGame(Container& container)
{
    DataMigrationInstaller().Install(container);
    CloudServicesInstaller().Install(container);
    DataSystemProjectInstaller().Install(container);
    // Two interfaces are named IConfigHolder, in different namespaces, and this line and the next
    // bind them to different classes. Tests have to write the namespace: observers attach to this
    // one, while the events and getters of single configurations belong to the other.
    container.Bind<ZelkGroup::Configs::IConfigHolder, CloudConfigHolder>().To<CloudConfigHolder>().Eager();
    container.Bind<GameScripts::Configs::IConfigHolder>().To<GameScripts::Configs::ConfigHolder>().Eager();
    container.Bind<DifficultyDataHolder>().To<DifficultyDataHolder>().Eager();
    container.Bind<IdFactory>().To<IdFactory>();
    InventoryInstaller().Install(container);
    SoftCoinInstaller().Install(container);
    container.Bind<AnalyticProvider>().To<AnalyticProvider>();
    container.Bind<IAudioSystem>().To<AudioEventSystem>();
    container.Bind<TimeManager>().To<TimeManager>();
    container.Bind<SceneManager>().To<SceneManager>();
    container.Bind<SceneController>().To<SceneController>();
    container.Bind<DeviceIdHolder>().To<DeviceIdHolder>();
    QuestHolderInstaller().Install(container);
}
