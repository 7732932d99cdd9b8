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

    // In turn: what is written, and what is told of it.
    TEST(Content, ProblemsNameFileLineAndWhatMayBeMeant)
    {
        const ContentFolder content;
        content.Write("uistyle.json", R"({"looks": {}})");
        content.Write("texts/en/words.json", R"({"EXIT_TITLE": "Leave"})");
        content.Write("labels.json", "{\n\"a\": [}");
        content.Write("lables.json", "{}");
        content.Write("levels.json", "{\"scenes\": [],\n \"scenes\": [{\"name\": \"Yard\", \"kind\": \"Lvel\"}]}");
        content.Write("graphs/Quest.json", R"({"flows": ["start > show"], "nodes": {
            "start": {"GraphStartNode": {}}, "show": {"SetActiveNode": {"Target": "gaet1", "Active": true}}}})");
        content.Write("settings/windows/Windows.json", R"({"windowConfigs": [{"Type": "ExitAppPopup", "Name": "Popup"},
            {"Type": "PopupText", "Name": "Popup"}, {"Type": "PopupText", "Name": "Poppup"}]})");
        content.Write("templates/Popup.json", R"({"components": [{"RectTransform": {"size": [3]},
            "ExitAppPopupView": {"type": "ExitAppPopup", "noBtn": null, "okBtn": null}}]})");
        content.Write(
            "templates/Cellar.json", R"({"id": "cellar", "components": [{"EntitiesGroup": {"objects": ["gate1"]}}]})");
        content.Write("scenes/Yard.json", R"({"objects": [
            {"id": "gate1", "components": [{"Text": {"term": "EXIT_TITEL"}}]},
            {"include": "Cellar", "components": [{"GraphRunner": {"graph": "Quest"}}]},
            {"template": "Celar", "nme": "Dog"}]})");
        const std::vector<std::string> wanted{};
        EXPECT_EQ(ContentCheck::Run(), wanted);
    }
}
