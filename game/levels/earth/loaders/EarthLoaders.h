#pragma once

#include "game/levels/StoryLevelLoader.h"

class CitySkinDataHolder;
class DoorBase;
class GlobalDataHolder;

// What is different in the first level while the tutorial runs.
struct TutorialData
{
    std::vector<Ref<DoorBase>> doorsToLock; // only those on hinges
    std::vector<Ref<SceneObject>> objectsToDisable;
};
BOOST_DESCRIBE_STRUCT(TutorialData, (), (doorsToLock, objectsToDisable))

// The house and its town, in any make-up.
class HouseLoader : public Extends<StoryLevelLoader>
{
public:
    static constexpr bool hasTutorial = true;

protected:
    HouseLoader(StoryLevelServices& services, const Level& level, TemplateResource questChains,
        GlobalDataHolder& globalDataHolder, TutorialData& tutorialData)
        : Extends(services, level)
        , _questChains(questChains)
        , _globalDataHolder(globalDataHolder)
        , _tutorialData(tutorialData)
    {
    }
    void Prepare() override;
    std::optional<TemplateResource> QuestChains() const override;

private:
    TemplateResource _questChains;
    GlobalDataHolder& _globalDataHolder;
    TutorialData& _tutorialData;
};

class Level1Loader : public Extends<HouseLoader>
{
public:
    Level1Loader(StoryLevelServices& services, GlobalDataHolder& globalDataHolder, TutorialData& tutorialData,
        CitySkinDataHolder& citySkinDataHolder)
        : Extends(services, {Scenes::Level1, 1}, TemplateResource::Level1QuestChains, globalDataHolder, tutorialData)
        , _citySkinDataHolder(citySkinDataHolder)
    {
    }
    bool IsDressed() const override;

private:
    CitySkinDataHolder& _citySkinDataHolder;
};

class Level1MinecraftLoader : public Extends<HouseLoader>
{
public:
    Level1MinecraftLoader(StoryLevelServices& services, GlobalDataHolder& globalDataHolder, TutorialData& tutorialData)
        : Extends(services, {Scenes::Level1Minecraft}, TemplateResource::Level1QuestChainsMinecraft, globalDataHolder,
            tutorialData)
    {
    }
};

class Level2Loader : public Extends<StoryLevelLoader>
{
public:
    explicit Level2Loader(StoryLevelServices& services)
        : Extends(services, {{}, 2})
    {
    }
    std::optional<TemplateResource> QuestChains() const override { return TemplateResource::Level2QuestChains; }
};

class Level3Loader : public Extends<StoryLevelLoader>
{
public:
    explicit Level3Loader(StoryLevelServices& services)
        : Extends(services, {{}, 3})
    {
    }
    std::optional<TemplateResource> QuestChains() const override { return TemplateResource::Level3QuestChains; }
};
