#pragma once

#include "game/core/constants/Const.h"
#include "game/core/scene/StaticObjectsBaker.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/LevelLoaders.h"

class LevelSpawner;
class Template;

// The quest chains of the levels: content/templates/…/TemplateResource-Level1QuestChains.json, an object with one
// ChainFlowScriptController or more.
enum class TemplateResource
{
    Level1QuestChains = 0,
    TutorialQuestChains = 1,
    Level1QuestChainsMinecraft = 2,
    Level2QuestChains = 3,
    Level3QuestChains = 4,
    ZuzeRuzeQuestChains = 5,
    RoviZavQuestChains = 6
};
BOOST_DESCRIBE_ENUM(TemplateResource, Level1QuestChains, TutorialQuestChains, Level1QuestChainsMinecraft,
    Level2QuestChains, Level3QuestChains, ZuzeRuzeQuestChains, RoviZavQuestChains)

// What all loaders of story levels work with.
class StoryLevelServices : public Object
{
public:
    StoryLevelServices(PlayerDataHolder& playerDataHolder, ::SceneController& sceneController,
        SessionDataHolder& sessionDataHolder, AudioEventSystem& audioSystem, IWindowHandler& windowHandler,
        AssetCatalogProvider& assetCatalogProvider, PlayerControllerNew* player, LevelSpawner* levelSpawner,
        NpcLevelSpawner* npcLevelSpawner, StaticObjectsBaker* staticObjectsBaker)
        : PlayerDataHolder(playerDataHolder)
        , SceneController(sceneController)
        , SessionDataHolder(sessionDataHolder)
        , AudioSystem(audioSystem)
        , WindowHandler(windowHandler)
        , AssetCatalogProvider(assetCatalogProvider)
        , Player(player)
        , LevelSpawner(levelSpawner)
        , NpcLevelSpawner(npcLevelSpawner)
        , StaticObjectsBaker(staticObjectsBaker)
    {
    }
    ::PlayerDataHolder& PlayerDataHolder;
    ::SceneController& SceneController;
    ::SessionDataHolder& SessionDataHolder;
    AudioEventSystem& AudioSystem;
    IWindowHandler& WindowHandler;
    ::AssetCatalogProvider& AssetCatalogProvider;
    PlayerControllerNew* Player;
    ::LevelSpawner* LevelSpawner;
    ::NpcLevelSpawner* NpcLevelSpawner;
    ::StaticObjectsBaker* StaticObjectsBaker;
};

// Every level of the story is prepared in the same way: cover the screen, wait for what is spawned, draw together what
// never moves, load the quests; and start them once the player has tapped the loading window away.
class StoryLevelLoader : public Extends<BaseLevelLoader>
{
public:
    static constexpr bool hasTutorial = false; // where it can't go on, it is over
    void Initialize() override { Run(Load()); }
    void HandleCloseLoadingPopup() override;

protected:
    struct Level
    {
        std::string lastLevel1; // which variant of the first level the player came to last; empty: unchanged
        int availableLevelsCount = 0; // cards of the level selector that are unlocked from now on
    };
    StoryLevelLoader(StoryLevelServices& services, const Level& level);
    virtual bool IsDressed() const { return true; } // what the level still waits for, besides things and characters
    virtual void Prepare() {} // after the spawning, before the quests
    virtual std::optional<TemplateResource> QuestChains() const = 0;

private:
    Task<> Load();
    Task<> Batch();
    Task<std::shared_ptr<Template>> LoadQuestChains();

    StoryLevelServices& _services;
};

// "TestScene"
class TestLevelLoader : public Extends<StoryLevelLoader>
{
public:
    explicit TestLevelLoader(StoryLevelServices& services)
        : Extends(services, {Scenes::Level1})
    {
    }
    std::optional<TemplateResource> QuestChains() const override { return {}; }
};
