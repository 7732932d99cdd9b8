/*
 * Reads levels.json into scene entries and answers questions about them. SceneEntry::All loads the
 * table and swaps bank groups for their banks; the other queries filter or search that list, so
 * they share one source. Check reads the same table on its own and reports doubled names, doubled
 * map places and banks without a file.
 */
#include "game/core/constants/Levels.h"

#include "engine/audio/SoundCheck.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Remember.h"

BOOST_DESCRIBE_ENUM(SceneEntry::Kind, Level, Menu, Loading)
BOOST_DESCRIBE_STRUCT(SceneEntry, (), (name, kind, becomesActive, mapIndex, audioBanks))

namespace
{
    struct LevelTable
    {
        std::map<std::string, std::vector<std::string>> bankGroups;
        std::vector<SceneEntry> scenes;
    };
    BOOST_DESCRIBE_STRUCT(LevelTable, (), (bankGroups, scenes))

    std::vector<std::string> Resolve(const LevelTable& table, const std::vector<std::string>& names)
    {
        // A name that is no group counts as a bank itself. With the group "a" holding x and y, the
        // list a, z becomes x, y, z; groups inside groups are not opened.
        std::vector<std::string> banks;
        for (const std::string& name : names)
            if (const auto group = table.bankGroups.find(name); group == table.bankGroups.end())
                banks.push_back(name);
            else
                banks.insert(banks.end(), group->second.begin(), group->second.end());
        return banks;
    }

    void Check(const JsonIn& in)
    {
        LevelTable table;
        Records::Read(in, table);
        std::map<std::string, int> names;
        std::map<int, int> places;
        for (const SceneEntry& scene : table.scenes)
        {
            // Compares with 2, not with more than 1, so a name used three times is reported once.
            if (++names[scene.name] == 2)
                in.Report("has \"" + scene.name + "\" twice");
            // A mapIndex of 0 or less means no place on the map, so many scenes may share it.
            if (scene.mapIndex > 0 && ++places[scene.mapIndex] == 2)
                in.Report("has two scenes with the mapIndex " + std::to_string(scene.mapIndex));
            for (const std::string& bank : Resolve(table, scene.audioBanks))
                if (!std::filesystem::exists(Assets::GetRoot() / "audio" / (bank + ".json")))
                    in.Report("finds no sound bank \"" + bank + "\" for " + scene.name);
        }
    }
    // The two flags exist for their initialisers, which register Check and hand over
    // LevelAudioBanks at start-up.
    const bool isChecked = ContentCheck::Add("levels.json", &Check);
    const bool isTold = (SoundCheck::banksOfScene = &Const::LevelAudioBanks) != nullptr;

    std::vector<std::string> List(bool (*isWanted)(const SceneEntry&))
    {
        std::vector<std::string> names;
        for (const SceneEntry& scene : SceneEntry::All())
            if (isWanted(scene))
                names.push_back(scene.name);
        return names;
    }
}

const std::vector<SceneEntry>& SceneEntry::All()
{
    return Remember(
        []
        {
            LevelTable table;
            Assets::ReadRecord("levels.json", table);
            for (SceneEntry& scene : table.scenes)
                scene.audioBanks = Resolve(table, scene.audioBanks);
            return table.scenes;
        });
}

const std::vector<std::string>& Const::LevelAudioBanks(const std::string& scene)
{
    // Static, so the reference returned for an unknown scene stays valid.
    static const std::vector<std::string> none;
    for (const SceneEntry& each : SceneEntry::All())
        if (each.name == scene)
            return each.audioBanks;
    return none;
}

const std::vector<std::string>& Const::AvailableScenes()
{
    return Remember([] { return List([](const SceneEntry&) { return true; }); });
}

const std::vector<std::string>& Const::AvailableLevels()
{
    // Narrower than AllGameScenes, which also lists levels that do not become active.
    return Remember(
        [] {
            return List(
                [](const SceneEntry& scene) { return scene.kind == SceneEntry::Kind::Level && scene.becomesActive; });
        });
}

const std::vector<std::string>& Scenes::AllGameScenes()
{
    return Remember([] { return List([](const SceneEntry& scene) { return scene.kind == SceneEntry::Kind::Level; }); });
}

const std::map<std::string, int>& Scenes::LevelIndices()
{
    return Remember(
        []
        {
            // Any kind of scene counts here, as long as its mapIndex is above 0.
            std::map<std::string, int> found;
            for (const SceneEntry& scene : SceneEntry::All())
                if (scene.mapIndex > 0)
                    found[scene.name] = scene.mapIndex;
            return found;
        });
}
