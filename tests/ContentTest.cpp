#include "engine/platform/Files.h"
#include "engine/scene/ContentCheck.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

#include <set>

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
            R"(no templates/Celar; is "Cellar" meant?)",
            R"(settings/windows/Windows.json:2: .windowConfigs[1] names "Popup", whose view has the type ExitAppPopup)",
            R"(settings/windows/Windows.json:2: .windowConfigs[2] is a second entry for PopupText)",
            R"(settings/windows/Windows.json:2: .windowConfigs[2] finds no template "Poppup"; is "Popup" meant?)",
            R"(templates/Popup.json:1: .components[0].RectTransform.size wants 2 numbers)",
            R"(templates/Popup.json:2: .components[0].ExitAppPopupView lacks "closeBtn"; null says that there is none)"};
        EXPECT_EQ(ContentCheck::Run(), wanted);
    }

    // What a newcomer may get wrong, and what he is told at that place.
    const struct
    {
        const char *file, *right, *wrong, *message;
        bool isOfAll = false; // a list lacks something: the place is where it begins
    } slips[] = {
        // levels
        {"templates/test/MechanicsSpawns.json", R"("targetLevelName": "TestScene")",
            R"("targetLevelName": "TestSceen")",
            R"(leads to "TestSceen", which is no level of levels.json; is "TestScene" meant?)"},
        {"templates/test/MechanicsDoors.json", R"("nextLevelName": "TestScene")", R"("nextLevelName": "Level 1")",
            R"(leads to "Level 1", which is no level of levels.json; is "Level1" meant?)"},
        {"scenes/DrumScene.json", R"({"player": "player"})", "{}", "names no player"},
        {"scenes/GuardScene.json", R"({"name": "Surface",)",
            R"({"template": "LevelTeleport", "components": [{"TriggerLevelTeleportView": {"targetLevelName": "Level1"}}]},
                {"name": "Surface",)",
            R"(plays "event:/RoviZav/Hologram" in GuardScene, whose audioBanks in levels.json lack "RoviZav")"},
        {"scenes/DrumScene.json", R"({"name": "Ground",)",
            R"({"template": "RewardRobot", "components": [{"RoviZavRobotView": {"questId": 4}}]}, {"name": "Ground",)",
            R"(plays "event:/RoviZav/RobotIdle" in DrumScene, whose audioBanks in levels.json lack "RoviZav")"},
        {"scenes/HuntingGround.json", R"({"name": "Surface", "components": [)",
            R"({"name": "Surface", "components": [{"TestMusic": {"theme": "event:/RoviZav/RoviZavOrangeryTheme"}}, )",
            R"(theme plays "event:/RoviZav/RoviZavOrangeryTheme" in HuntingGround)"},
        {"scenes/MechanicsScene.json", R"("tag": "MissionsZone")", R"("tag": "HomeDoor")",
            R"(tag is no area's tag: nobody listens for "HomeDoor")"},
        {"templates/minigames/PoliceVanPlace.json", R"(\"room\": \"Hallway\")", R"(\"room\": \"Halway\")",
            R"(is no sign's data: .room wants a known name, not "Halway"; is "Hallway" meant?)"},
        {"templates/test/MechanicsSpawns.json", R"(\"uid\": \"MechanicsButterfly\")",
            R"(\"uit\": \"MechanicsButterfly\")", "has no uid in its additionalData"},
        {"templates/test/MechanicsSpawns.json", R"(MechanicsApple2)", R"(MechanicsApple1)",
            R"(has the uid "MechanicsApple1" of another thing)"},
        {"templates/laboratory/LaboratoryThings.json", R"("material": "Gold"}}, {"BoxCollider": {}},)",
            R"("material": "Gold"}},)", "InteractableFlow has no collider"},
        // things
        {"settings/itemsprites/ItemSprites.json", R"({"itemType": "Saw", "spriteName": "Saw"},)", "",
            "has no line for Saw", true},
        {"resources/RemoteConfigs/ItemsConfig.json", R"("type": 3,)", R"("type": 2,)", "has no line for StickyBullet",
            true},
        {"resources/RemoteConfigs/ItemsConfig.json", R"("name": "ITEM_APPLE")", R"("name": "ITEM_APLE")",
            R"(has no text for "ITEM_APLE"; is "ITEM_APPLE" meant?)"},
        {"templates/items/Saw.json", R"("itemType": "Saw")", R"("itemType": "Cheese")",
            "itemType is another kind than the template's name says"},
        {"templates/items/Cheese.json", R"("itemNameKey": "ITEM_CHEESE")", R"("itemNameKey": "ITEM_CHESE")",
            R"(has no text for "ITEM_CHESE"; is "ITEM_CHEESE" meant?)"},
        {"templates/items/Shovel.json", R"("itemSprite": "Shovel")", R"("itemSprite": "Saw")",
            "itemSprite is another kind than the template's name says"},
        {"resources/RemoteConfigs/ItemsConfig.json", R"("name": "ITEM_SCRAP")", R"("name": "ITEM_LIGHTER")",
            "has the name of another kind"},
        {"resources/RemoteConfigs/ItemsConfig.json", R"("type": 57, "attributes": [], "stackableCount": 1)",
            R"("type": 57, "attributes": [])", "has no stackableCount"},
        // quests
        {"graphs/FirstTree.json", R"({"Property Name": "TreePlanted"})", R"({"Property Name": "TreePlant"})",
            R"(asks for the property "TreePlant", which nobody sets; is "TreePlanted" meant?)"},
        {"resources/Zanthor2QuestViewDataBase.json", R"("titleKey": "QUEST_APPLE_TASK")",
            R"("titleKey": "QUEST_APPLE_TSK")", R"(has no text for "QUEST_APPLE_TSK"; is "QUEST_APPLE_TASK" meant?)"},
        {"resources/Zanthor2QuestViewDataBase.json", R"({"id": "TestScene_Quest2_Task1")", R"({"id": "Default")",
            "is a task that no quest sets"},
        {"resources/Zanthor2QuestViewDataBase.json", R"("playedIn": ["Level1")", R"("playedIn": ["Levl1")",
            R"(is played in "Levl1", which levels.json doesn't name; is "Level1" meant?)"},
        {"resources/RemoteConfigs/QuestsConfigs.json", R"({"questId": 4,)", R"({"questId": 44,)",
            "rewards quest 44, which the view data doesn't know"},
        {"resources/RemoteConfigs/QuestsConfigs.json", R"("name": "Battery", "count": 2)",
            R"("name": "Batery", "count": 2)", "pays out what nobody credits: Batery"},
        {"graphs/quests/FeedRobot.json", R"("conditionState": "Charging")", R"("conditionState": "Chargin")",
            R"(is "Charging" meant?)"},
        {"graphs/quests/RoviZavChain.json", R"("WindowType": "DetectiveHud")", R"("WindowType": "HudMiniDendroid")",
            "opens HudMiniDendroid, which is in none of the windowPoolConfigs of RoviZav"},
        // the shop
        {"resources/RemoteConfigs/ProductCatalogConcreteV2.json", R"("price": 95, "discount": 24)",
            R"("price": 95, "discount": 50)", "(shop_night_kit) claims a discount of 50 %, but saves 24 %"},
        {"resources/RemoteConfigs/OffersConfig.json", R"("popupPrefabName": "OfferSpecialToolView")",
            R"("popupPrefabName": "OfferSpecialTolView")", R"(is "OfferSpecialToolView" meant?)"},
        {"resources/RemoteConfigs/ShopItemsConfig.json", R"("view": "SpecialToolShopItemBig")",
            R"("view": "SpecialToolShopItemBg")", R"(is "SpecialToolShopItemBig" meant?)"},
        {"resources/RemoteConfigs/ShopItemsConfig.json", R"("title": "SKINBOX")", R"("title": "SKINBX")",
            R"(has no text for "SKINBX"; is "SKINBOX" meant?)"},
        {"resources/RemoteConfigs/ShopItemsConfig.json", R"("iconName": "Lightning")", R"("iconName": "Lightnig")",
            R"(finds no sprite "Lightnig"; is "Lightning" meant?)"},
        {"resources/RemoteConfigs/ShopItemsConfig.json", R"(\"windowType\": \"CitySkinShopMain\")",
            R"(\"windowType\": \"CitySkinShopMan\")", "has a button that leads nowhere"},
    };

    TEST(Content, EachSlipIsNamedWithItsPlace)
    {
        const ContentFolder content;
        content.TakeGame();
        std::set<std::string> files = {"scenes/MechanicsScene.json", "scenes/RoviZav.json"};
        std::vector<std::string> wanted;
        for (const auto& slip : slips)
        {
            const std::string text = Files::Read(content.path / slip.file).text;
            const std::size_t place = text.find(slip.right);
            ASSERT_NE(place, text.npos) << slip.right;
            const auto line
                = slip.isOfAll ? 1 : 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(place), '\n');
            wanted.push_back(slip.file + (':' + std::to_string(line)) + ": ");
            content.Write(slip.file, std::string(text).replace(place, std::string(slip.right).size(), slip.wrong));
            files.insert(slip.file);
        }
        Assets::SetRoot(content.path);
        const auto problems = ContentCheck::Run({files.begin(), files.end()});
        for (std::size_t i = 0; i < std::size(slips); ++i)
            EXPECT_THAT(problems,
                testing::Contains(
                    testing::AllOf(testing::StartsWith(wanted[i]), testing::HasSubstr(slips[i].message))));
    }
}
