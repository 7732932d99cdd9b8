#include "engine/scene/ContentCheck.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/PlayerJourney.h"

#include <fstream>
#include <regex>
#include <set>

namespace
{
    std::string ReadPage(const std::filesystem::path& page)
    {
        std::ifstream file(page);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    // The texts between two marks.
    std::vector<std::string> FindAll(const std::string& text, const std::string& begin, const std::string& end)
    {
        std::vector<std::string> found;
        for (std::size_t at = text.find(begin); at != std::string::npos; at = text.find(begin, at + 1))
        {
            const std::size_t from = at + begin.size();
            found.push_back(text.substr(from, text.find(end, from) - from));
        }
        return found;
    }

    // Each example follows a line that names its file.
    std::map<std::string, std::string> ReadExamples()
    {
        const std::string page = ReadPage(Assets::GetRoot().parent_path() / "docs/content.md");
        std::map<std::string, std::string> examples;
        for (const std::string& each : FindAll(page, "\n`content/", "```\n\n"))
            if (const auto text = each.find("```json\n"); text != std::string::npos)
                examples[each.substr(0, each.find('`'))] = each.substr(text + 8);
        return examples;
    }

    TEST(Docs, NameFilesThatExist)
    {
        const std::filesystem::path project = Assets::GetRoot().parent_path();
        for (const char* page : {"README.md", "docs/architecture.md", "docs/content.md", "docs/quests.md"})
            for (const char* folder : {"engine/", "game/", "app/", "tests/"})
                for (const std::string& rest : FindAll(ReadPage(project / page), std::string("`") + folder, "`"))
                    EXPECT_TRUE(std::filesystem::exists(project / (folder + rest))) << page << ": " << folder << rest;
    }

    // The rooms of game/ stand on floors, as architecture.md lists them.
    TEST(Docs, NobodyIncludesAFloorAbove)
    {
        const std::filesystem::path project = Assets::GetRoot().parent_path();
        const std::string page = ReadPage(project / "docs/architecture.md");
        std::map<std::string, int> floors;
        for (int floor = 1; floor <= 4; ++floor)
            for (const std::string& rooms : FindAll(page, "\n- Floor " + std::to_string(floor), "\n"))
                for (const std::string& room : FindAll(rooms, "`", "`"))
                    floors[room] = floor;
        const auto floorOf = [&](const std::string& file) // below game/
        {
            const std::size_t end = file.find('/');
            return end == std::string::npos ? 5 : floors.at(file.substr(0, end));
        };
        const std::set<std::string> known = {
            "data/configuration/ConfigHolder.h", // reads the settings of every feature
            "ai/ridazizu/Ridazizu.h", "ai/ridazizu/Ridazizu.cpp", "items/SkinBox.cpp", // skins are worn and found
            "level/props/UsableDevices.cpp", // one of them spins for gifts
            "quests/journal/QuestHintPopup.cpp", // shows the space port's cells
            "ui/framework/OpenWindowValidators.cpp", "ui/framework/WindowHandlerWrapper.cpp",
            "ui/shell/SelectAdModeProvider.cpp", // offers come by themselves
        };
        for (const auto& entry : std::filesystem::recursive_directory_iterator(project / "game"))
            if (const std::string file = entry.path().lexically_relative(project / "game").string();
                entry.is_regular_file() && !known.contains(file))
                for (const std::string& included : FindAll(ReadPage(entry.path()), "\n#include \"game/", "\""))
                    EXPECT_LE(floorOf(included), floorOf(file)) << file << " includes " << included;
    }

    TEST(Docs, TheExamplesCanBePlayed)
    {
        const auto examples = ReadExamples();
        const ContentFolder content;
        content.TakeGame();
        ASSERT_EQ(examples.size(), 5u);
        for (const auto& [file, text] : examples) // the example's window has a type without a name here
            content.Write(
                file, std::regex_replace(text, std::regex("(\"type\"|\"WindowType\"): \"YardSign\""), "$1: 9001"));
        const std::filesystem::path project = content.before.parent_path();
        const std::string page = ReadPage(project / "docs/content.md");
        EXPECT_THAT(page, testing::HasSubstr("```cpp\n" + ReadPage(project / "tests/YardSign.cpp") + "```"));
        // What the text says beside them.
        const auto insert = [&](const std::string& file, const std::string& list, const std::string& entry)
        {
            std::string text = ReadPage(content.path / file);
            content.Write(file, text.insert(text.find(list) + list.size(), entry + ","));
        };
        insert("levels.json", "\"scenes\": [", FindAll(page, "stands in `content/levels.json`: `", "`").at(0));
        insert("settings/windows/LevelWindows.json", "\"windowConfigs\": [", R"({"Type": 9001, "Name": "YardSign"})");
        insert("scenes/Yard.json", "\"objects\": [", R"({"include": "YardThings"})");
        Assets::SetRoot(content.path);
        std::vector<std::string> files = {"levels.json"};
        for (const auto& [file, text] : examples)
            files.push_back(file);
        EXPECT_EQ(ContentCheck::Run(files), std::vector<std::string>());

        PlayerJourney journey("Yard");
        const auto script = content.path / "script.txt";
        std::ofstream(script) << "go -2 0 -6\nuse \"radio\"\nwait \"Silver key\"\nkey Escape 2\ngone \"Silver key\"\n"
                              << "use \"SilverKey\"\npress \"Throw\"\n";
        PlayScript(journey, script); // from the first frame
        EXPECT_FALSE(journey.Find("prize").IsActive());
        journey.WalkTo({0, 0, 2});
        journey.Until("the prize appears", [&] { return journey.Find("prize").IsActive(); });
    }
}
