/*
 * Defines the loaders of two levels; both name Scenes::ZuzeRuze, and they differ in the number
 * beside it and in their quest chains.
 */
#pragma once

#include "game/levels/StoryLevelLoader.h"

// The city is where both of them go back to.
class ZuzeRuzeLoader : public Extends<StoryLevelLoader>
{
public:
    explicit ZuzeRuzeLoader(StoryLevelServices& services)
        : Extends(services, {Scenes::ZuzeRuze, 1})
    {
    }
    std::optional<TemplateResource> QuestChains() const override { return TemplateResource::ZuzeRuzeQuestChains; }
};

class RoviZavLoader : public Extends<StoryLevelLoader>
{
public:
    // The same scene as above, with 2 instead of 1.
    explicit RoviZavLoader(StoryLevelServices& services)
        : Extends(services, {Scenes::ZuzeRuze, 2})
    {
    }
    std::optional<TemplateResource> QuestChains() const override { return TemplateResource::RoviZavQuestChains; }
};
