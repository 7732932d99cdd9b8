#include "engine/scene/ContentCheck.h"
#include "tests/ContentFolder.h"

#include <gtest/gtest.h>

namespace
{
    TEST(Content, EverythingIsKnownAndConnected)
    {
        for (const std::string& problem : ContentCheck::Run())
            ADD_FAILURE() << problem;
    }

    TEST(Content, ProblemsNameFileAndPlace)
    {
        const ContentFolder content;
        content.Write("scenes/Yard.json", R"({"objects": [{"template": "Shed"}, {"nme": "Dog"}]})");
        content.Write("labels.json", "{\n\"a\": [}");
        content.Write("lables.json", "{}");
        const std::vector<std::string> wanted{"labels.json: no JSON at line 2", "lables.json:  is read by nobody",
            "scenes/Yard.json: .objects[0].template finds no template \"Shed\"",
            "scenes/Yard.json: .objects[1] has no member named \"nme\"", "no templates/Shed"};
        EXPECT_EQ(ContentCheck::Run(), wanted);
    }
}
