/*
 * Declares the typed configuration through one list of keys, which is expanded several times with
 * a different KEY macro. An entry thereby gets its getter and signal in the interface, its
 * override and field in the holder, and its parsing step and content check in the source file. The
 * order of the list matters: the normal difficulty has to precede the other three, because their
 * records start from it. The underlying holder delivers texts by key, and this one keeps the
 * parsed records and hands out copies.
 */
#pragma once

#include "game/core/helpers/VersionConfig.h"
#include "game/data/configuration/AbConfig.h"
#include "game/data/configuration/CommonConfig.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/configuration/DeviceRequirementsConfig.h"
#include "game/data/configuration/QuestsConfigs.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/data/records/DeviceIdHolder.h"
#include "game/inventory/ItemConfigs.h"
#include "game/levels/space/SpaceConfigs.h"
#include "game/menu/MenuConfigs.h"
#include "game/minigames/MinigamesConfig.h"
#include "game/services/AdsConfig.h"
#include "game/shop/ShopConfigs.h"
#include "game/skins/SkinConfigs.h"

// The keys in the order in which they are read: key, getter, record, change event.
#define GAME_CONFIGURATION(KEY)                                                                                        \
    KEY("QuillonTvSettings", QuillonTvSettings, QuillonTvSettings, QuillonTvSettingsEvent)                             \
    KEY("DifficultySettingsNormal", DifficultySettingsNormal, DifficultySettings, DifficultySettingsNormalEvent)       \
    KEY("DifficultySettingsHard", DifficultySettingsHard, DifficultySettings, DifficultySettingsHardEvent)             \
    KEY("DifficultySettingsInsane", DifficultySettingsInsane, DifficultySettings, DifficultySettingsInsaneEvent)       \
    KEY("DifficultySettingsGhost", DifficultySettingsGhost, DifficultySettings, DifficultySettingsGhostEvent)          \
    KEY("VersionConfig", VersionConfig, VersionConfig, VersionDataEvent)                                               \
    KEY("CommonConfig", CommonConfig, CommonConfig, CommonConfigEvent)                                                 \
    KEY("DeviceRequirementsConfig", DeviceRequirementsConfig, DeviceRequirementsConfig, DeviceRequirmentsConfigEvent)  \
    KEY("SlotsConfig", SlotsConfig, SlotsConfig, SlotsConfigEvent)                                                     \
    KEY("ItemsConfig", ItemsConfig, ItemsConfig, ItemsConfigEvent)                                                     \
    KEY("ProductCatalogConcreteV2", ProductCatalogConcreteV2, ProductCatalogConcreteV2, ProductCatalogConcreteEvent)   \
    KEY("AdsConfig", AdsConfig, AdsConfig, AdsConfigEvent)                                                             \
    KEY("SkinboxConfig", SkinboxConfig, SkinboxConfig, SkinboxConfigEvent)                                             \
    KEY("QuestsConfigs", QuestsConfigs, QuestsConfigs, QuestsConfigsEvent)                                             \
    KEY("HouseSkinCatalogConfig", HouseSkinCatalogConfig, HouseSkinCatalogConfig, HouseSkinCatalogConfigEvent)         \
    KEY("ShopItemsConfig", ShopItemsConfig, ShopItemsConfig, ShopItemsConfigEvent)                                     \
    KEY("AbConfig", AbConfig, AbConfig, AbConfigEvent)                                                                 \
    KEY("PlayerSpaceShip", PlayerSpaceShipConfig, PlayerSpaceShipConfig, PlayerSpaceShipConfigEvent)                   \
    KEY("Level4Config", Level4Config, Level4Config, Level4ConfigEvent)                                                 \
    KEY("EnemySpaceFightersConfig", EnemySpaceFightersConfig, EnemySpaceFightersConfig, EnemySpaceFightersConfigEvent) \
    KEY("SpaceShooterArcadeConfig", SpaceShooterArcadeConfig, SpaceShooterArcadeConfig, SpaceShooterArcadeConfigEvent) \
    KEY("MinigamesConfig", MiniGamesConfig, MinigamesConfig, MiniGamesConfigEvent)                                     \
    KEY("NotificationsConfig", NotificationsConfig, NotificationsConfig, NotificationsConfigEvent)

namespace GameScripts::Configs
{
    // The typed game configuration, read once per run. Its records are there as soon as IsInit is true; who asked
    // earlier is told by the key's event.
    struct IConfigHolder
    {
        virtual ~IConfigHolder() = default;
        // Turns true after the whole list has been processed and stays so. It doesn't promise that
        // every key had a usable text: a key whose texts both failed keeps its initial record.
        virtual bool IsInit() const = 0;
// The record is written with a leading :: because a getter often bears the same name as its type,
// as in CommonConfig, and would hide it inside the struct.
#define KEY(key, getter, Record, event)                                                                                \
    virtual ::Record getter() const = 0;                                                                               \
    Signal<const ::Record&> event;
        GAME_CONFIGURATION(KEY)
#undef KEY
    };

    // Implements the IConfigHolder of this namespace while reading from the one in
    // ZelkGroup::Configs; the two interfaces share a name and nothing else.
    class ConfigHolder : public Implements<IConfigHolder>
    {
    public:
        ConfigHolder(ZelkGroup::Configs::IConfigHolder& configHolder, DeviceIdHolder& deviceIdHolder);
        // The task isn't awaited, so the records can't be counted on when this returns. Check
        // IsInit or listen to the key's event.
        void Inject() { UpdateConfigs(); }

        bool IsInit() const override { return _isInit; }
// Returns a copy, so a caller's record doesn't follow later changes. Before IsInit it is the
// initial record.
#define KEY(key, getter, Record, event)                                                                                \
    ::Record getter() const override { return _##getter; }
        GAME_CONFIGURATION(KEY)
#undef KEY

    private:
        Task<> UpdateConfigs();
        void ProcessConfigs();
        // The record a text is read over: what the text leaves out keeps the value from here.
        template <class Record>
        Record BaseOf(const std::string& key) const;
        // Empty when neither the remote nor the local text is free of problems and has a true
        // marker.
        template <class Record>
        std::optional<Record> Parse(const std::string& key, const Record& base) const;
        template <class Record>
        bool Accept(const std::string& key, Record& stored); // true: it has changed

// The field is named after the getter, not the key: "PlayerSpaceShip" is stored in
// _PlayerSpaceShipConfig.
#define KEY(key, getter, Record, event) ::Record _##getter;
        GAME_CONFIGURATION(KEY)
#undef KEY
        bool _isInit = false;
        // Held by reference and not owned, like the device id holder below, so both have to
        // outlive this object.
        ZelkGroup::Configs::IConfigHolder& _configHolder;
        DeviceIdHolder& _deviceIdHolder;
    };
}
