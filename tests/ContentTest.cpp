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
            "ExitAppPopupView": {"type": "ExitAppPopup", "noBtn": null, "okBtn": null, "message": null}}]})");
        content.Write(
            "templates/Cellar.json", R"({"id": "cellar", "components": [{"EntitiesGroup": {"objects": ["gate1"]}}]})");
        content.Write("scenes/Yard.json", R"({"objects": [
            {"id": "gate1", "components": [{"Text": {"term": "EXIT_TITEL"}}]},
            {"include": "Cellar", "components": [{"GraphRunner": {"graph": "Quest"}}]},
            {"template": "Celar", "nme": "Dog"}]})");
        const std::vector<std::string> wanted{R"(labels.json: no JSON at line 2)",
            R"(lables.json:1: is read by nobody)", R"(levels.json:2: has "scenes" twice in one place)",
            R"(levels.json:2: .scenes[0].kind wants a known name, not "Lvel"; is "Level" meant?)",
            R"(scenes/Yard.json:4: .objects[2](Celar).template finds no template "Celar"; is "Cellar" meant?)",
            R"(scenes/Yard.json:4: .objects[2](Celar) has no member named "nme"; is "name" meant?)",
            R"(scenes/Yard.json:2: .objects[0](gate1).components[0].Text has no text for "EXIT_TITEL"; is "EXIT_TITLE" meant?)",
            R"(graphs/Quest.json:2: .nodes.show.SetActiveNode.Target finds no object "gaet1"; is "gate1" meant?)",
            R"(no templates/Celar)",
            R"(settings/windows/Windows.json:2: .windowConfigs[1] names "Popup", whose view has the type ExitAppPopup)",
            R"(settings/windows/Windows.json:2: .windowConfigs[2] is a second entry for PopupText)",
            R"(settings/windows/Windows.json:2: .windowConfigs[2] finds no template "Poppup"; is "Popup" meant?)",
            R"(templates/Popup.json:1: .components[0].RectTransform.size wants 2 numbers)",
            R"(templates/Popup.json:2: .components[0].ExitAppPopupView lacks "closeBtn"; null says that there is none)"};
        EXPECT_EQ(ContentCheck::Run(), wanted);
    }
}
