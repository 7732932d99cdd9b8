#include "tests/fuzz/OutsideData.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/platform/Files.h"
#include "engine/scene/Assets.h"
#include "game/data/storage/RegistryHolder.h"

#include <gtest/gtest.h>

namespace
{
    std::string Damage(std::string text)
    {
        static const char* const pieces[] = {"{", "}", "[", "]", "null", "-1", "1e999", "99999999999999999999", "\"",
            "\xff", "[0,0,0,0,0,0,0,0]", "true", ",", ":", "\\u0000", "1e300"};
        for (int i = Random::Range(1, 6); i > 0 && !text.empty(); --i)
        {
            const std::size_t place = std::size_t(Random::Range(0, int(text.size())));
            const std::size_t length = std::size_t(Random::Range(0, 12));
            if (Random::Range(0, 4) == 0)
                text.resize(place);
            else
                text.replace(place, length, pieces[Random::Range(0, int(std::size(pieces)))]);
        }
        return text;
    }

    TEST(OutsideData, DamagedTextsHarmNobody)
    {
        Random::SetSeed(7);
        const std::string samples[] = {
            R"({"registry": [{"backupIndex": 2, "type": "SettingsData", "folder": ""}, {"backupIndex": 1, "type": "ProtectedData", "folder": ""}]})",
            R"({"sensitivity": 0.36, "controlsUIOpacity": 1, "music": true, "musicVolume": 1, "countMainMenuLoad": 3})",
            R"({"key": [48,49,50,51,52,53,54,55,56,57,48,49,50,51,52,53], "apples": [1,2,3], "boughtSlotsNumber": []})",
            R"({"lastLevelName": "Level1", "lastLevel1": null, "currentDifficulty": "Hard", "rememberedSpawnPoint": 3})",
            R"({"elements": [{"uid": "2b49a114", "isUnlocked": true}], "containers": [{"id": 7, "data": {"data": []}}]})",
            R"({"numbers": {"a": 3}, "texts": {"b": "d"}})", Assets::LoadText("RemoteConfigs/CommonConfig"),
            Assets::LoadText("RemoteConfigs/QuestsConfigs"), Assets::LoadText("RemoteConfigs/DifficultySettingsHard")};
        for (int i = 0; i < 1000; ++i)
            ReadOutsideData(char(Random::Range(0, 256)) + Damage(samples[std::size_t(i) % std::size(samples)]));
        Log::TakeProblems();
    }

    // Other values in the same places: it stays JSON, but says something else.
    std::string DamageValues(std::string text)
    {
        static const char* const values[]
            = {"0", "-1", "1", "0.5", "-7", "99999999", "1e30", "null", "true", "\"\"", "\"x\"", "[]", "{}"};
        for (int i = Random::Range(1, 4); i > 0; --i)
        {
            const std::size_t place = text.find_first_of(":[,", std::size_t(Random::Range(0, int(text.size()))));
            const std::size_t from = text.find_first_of("0123456789-\"", place);
            if (from >= text.size())
                continue;
            const std::size_t end
                = text[from] == '"' ? text.find('"', from + 1) + 1 : text.find_first_not_of("0123456789-.e", from);
            if (end != 0 && text[std::min(end, text.size() - 1)] != ':')
                text.replace(from, end - from, values[Random::Range(0, int(std::size(values)))]);
        }
        return text;
    }

    TEST(OutsideData, DamagedContentIsReported)
    {
        Random::SetSeed(8);
        const std::vector<std::string> kinds = ListContentKinds();
        for (std::size_t kind = 0; kind < kinds.size(); ++kind)
        {
            const std::string text = Files::Read(Assets::GetRoot() / kinds[kind]).text;
            for (int i = 0; i < 30; ++i)
                ReadOutsideData(std::string{3, char(kind)} + (i % 3 == 0 ? Damage(text) : DamageValues(text)));
        }
        Log::TakeProblems();
    }

    TEST(OutsideData, AHugeWrongListEndsEarly)
    {
        std::string text = R"({"registry": [0)";
        for (int i = 0; i < 100'000; ++i)
            text += ",0";
        Registries registries;
        EXPECT_EQ(Records::FromText(text + "]}", registries).size(), JsonReading::mostProblems);
        EXPECT_LE(registries.registry.size(), JsonReading::mostProblems);
    }
}
