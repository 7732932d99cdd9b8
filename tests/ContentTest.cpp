#include "engine/scene/ContentCheck.h"
#include "tests/Story.h"

#include <unistd.h>

#include <fstream>

namespace
{
    TEST(Content, EverythingIsKnownAndConnected)
    {
        for (const std::string& problem : ContentCheck::Run())
            ADD_FAILURE() << problem;
    }

    TEST(Content, ProblemsNameFileAndPlace)
    {
        const std::filesystem::path before = Assets::GetRoot();
        const auto folder = std::filesystem::temp_directory_path() / ("contentcheck" + std::to_string(getpid()));
        std::filesystem::create_directories(folder / "scenes");
        std::ofstream(folder / "scenes/Yard.json") << R"({"objects": [{"template": "Shed"}, {"nme": "Dog"}]})";
        std::ofstream(folder / "labels.json") << "{\n\"a\": [}";
        std::ofstream(folder / "lables.json") << "{}";
        Assets::SetRoot(folder);
        const std::vector<std::string> wanted{"labels.json: no JSON at line 2", "lables.json:  is read by nobody",
            "scenes/Yard.json: .objects[0].template finds no template \"Shed\"",
            "scenes/Yard.json: .objects[1] has no member named \"nme\"", "no templates/Shed"};
        EXPECT_EQ(ContentCheck::Run(), wanted);
        Assets::SetRoot(before);
        std::filesystem::remove_all(folder);
    }
}
