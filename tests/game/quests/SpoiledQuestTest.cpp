/*
 * Spoils one quest in one place at a time and expects the content check to name the mistake and
 * its place. Each row of the table gives a piece of the quest's text, what replaces it and part of
 * the message that must come. The test reads the quest and its level once from a content folder of
 * its own, proves that the pair raises no problem as it stands, and then writes, checks and
 * compares one spoiled text after the other.
 */
#include "engine/frame/Frame.h"
#include "engine/platform/Files.h"
#include "engine/scene/ContentCheck.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

namespace
{
    // What an author may get wrong in the longest quest there is, and what he is told.
    const struct
    {
        // The right piece must stand in the quest's file letter for letter, spaces and quotes
        // included. The message is a part of the expected problem, just enough to tell the slip.
        const char *right, *wrong, *message;
    } slips[] = {
        // names
        {R"("PlayerLookAtNode")", R"("PlayerLooksAtNode")", R"(nodes.look.PlayerLooksAtNode is no known node)"},
        {R"("wake": {"SetActiveNode": {"Target": {"GetNeighbourNode")",
            R"("wake": {"SetActiveNode": {"Target": {"GetNeighborNode")", R"(GetNeighborNode is no known node)"},
        {R"("isOpen.True > hideMarker)", R"("isOpn.True > hideMarker)", R"(finds no node of "isOpn.True")"},
        {R"(status.Else > accept)", R"(status.Else > acept)", R"(finds no node of "acept")"},
        {R"("Message": "QUEST_SHED_OPEN")", R"("Message": "QUEST_SHED_OPENED")",
            R"(has no text for "QUEST_SHED_OPENED")"},
        {R"("Item Type": "Apple")", R"("Item Type": "Aple")", R"(wants a known name, not "Aple"; is "Apple" meant?)"},
        {R"("Spawn Type": "TutorialProps")", R"("Spawn Type": "TutorialProp")", R"(not "TutorialProp")"},
        {R"("Scene Name": "Level2")", R"("Scene Name": "Level 2")", R"(not "Level 2")"},
        {R"("Noise level": "DetectPlayer")", R"("Noise level": "Loud")", R"(not "Loud")"},
        {R"("Type": "FadeIn")", R"("Type": "FadeOut")", R"(not "FadeOut"; there is "Transparent", "FadeIn")"},
        {R"("TestScene_Quest3_Task1", "Status": "Active")", R"("TestScene_Quest3_Task11", "Status": "Active")",
            R"(not "TestScene_Quest3_Task11")"},
        {R"("State to set": "IsPlayerInSafeZone")", R"("State to set": ["IsPlayerInSafeZone", "IsSafe"])",
            R"(not "IsSafe")"},
        // ports
        {R"(lights.On Checkpoint Reached >)", R"(lights.On Checkpoint >)",
            R"(finds no port "lights.On Checkpoint"; there is "On Checkpoint Reached")"},
        {R"(> arrow.Set Target 1)", R"(> arrow.Set Target 2)", R"(there is "Set Target 1")"},
        {R"(marker > lights.In)", R"(marker > lights.Start)", R"(there is "In", "Stop")"},
        {R"("Target": "shed/door", "Open": true)", R"("Target": "shed/door", "Opened": true)",
            R"(has no member named "Opened")"},
        {R"("Duration": 3)", R"("Seconds": 3)", R"(has no member named "Seconds")"},
        {R"("rememberSpawnPoint": true, )", "", R"(has no member named "Spawn Point")"},
        {R"(allThree.Finish >)", R"(allThree >)",
            R"(needs a port: "allThree" has "ConditionMet", "ConditionNotMet", "Finish")"},
        // kinds
        {R"("listen": {"WaitNode": {"Seconds": 0.5)", R"("listen": {"WaitNode": {"Seconds": "half")",
            R"(wants a number)"},
        {R"("Open": true)", R"("Open": "yes")", R"(wants true or false)"},
        {R"("Checkpoints": ["shed/first", "shed/second", "shed/third"])", R"("Checkpoints": "shed/first")",
            R"(wants a list)"},
        {R"({"IsDoorOpenedConditionNode": {"doorObject": "shed/door"}})",
            R"({"IsDoorOpenedNode": {"Input target": "shed/door"}})", R"(joins values of different kinds)"},
        {R"("Target": {"GetNeighbourNode": {}})", R"("Target": {"IsTutorialNode": {}})",
            R"(joins values of different kinds)"},
        // objects
        {R"("Target": "shed/padlock")", R"("Target": "shed/padlok")",
            R"(finds no object "shed/padlok"; is "shed/padlock" meant?)"},
        {R"("Root": "shed/socket")", R"("Root": "socket")", R"(finds no object "socket")"},
        {R"("Target": "shed/door", "Open")", R"("Target": "shed/floor", "Open")", R"(DoorBase)"},
        {R"("doorObject": "shed/door")", R"("doorObject": "shed/floor")", R"(for "doorObject", which has no DoorBase)"},
        // what would never come
        {R"("Hint Type": "QuestMain")", R"("Hint Type": "Undefined")", R"(another "Hint Type" than Undefined)"},
        {R"("Id": "TestScene_Quest3_Task1", "Status": "Complete")",
            R"("Id": "TestScene_Quest2_Task1", "Status": "Complete")",
            R"(at "taskDone", which the view data of quest 9003 lacks)"},
        // what is missing
        {R"("Item Type": "Apple", )", "", R"(needs something for "Item Type")"},
        {R"("Target 1": "shed/door")", "", R"(needs something for "Target 1")"},
        {R"("conditionEntities": ["door"])", R"("conditionEntities": ["gate"])", R"("gate")"},
        {R"("leave": {)", R"("leave": {"ExitNode": {}}, "left": {)", R"(nodes.left.LoadSceneNode is never reached)"},
        {R"(> safe > wake > settle)", R"(> safe > settle)", R"(nodes.wake.SetActiveNode is never reached)"},
        {R"("Begin": {"EntryNode": {}})", R"("Begin": {"GraphStartNode": {}})", R"(would write to quest 0)"},
    };

    TEST(Content, EachSlipInAQuestIsNamedWithItsPlace)
    {
        const std::string file = "graphs/quests/OpenShed.json", scene = "scenes/TestScene.json";
        const ContentFolder content;
        content.TakeGame();
        const std::string quest = Files::Read(content.path / file).text, level = Files::Read(content.path / scene).text;
        FrameLoop loop;
        // Gives the problems of one text of the quest. The order counts: the file is written, then
        // the folder becomes the root of the assets, then the checks run.
        const auto check = [&](const std::string& text)
        {
            // The level is checked below with its own unchanged text, so a slip in the quest can
            // show there only through the file written here.
            content.Write(file, text);
            Assets::SetRoot(content.path);
            std::vector<std::string> problems = ContentCheck::Check(file, text);
            // The level has its turn only when the quest alone raises nothing. A row whose message
            // is to come from the level must therefore leave the first check without a problem.
            if (problems.empty())
                problems = ContentCheck::Check(scene, level);
            return problems;
        };
        // Without this, a problem that the quest has anyway could pass for the answer to a slip.
        EXPECT_EQ(check(quest), std::vector<std::string>());
        for (const auto& slip : slips)
        {
            // Finds the first place alone, so a row must quote enough to reach the one it means:
            // the misspelt GetNeighbourNode is quoted from "wake" on, since its name by itself
            // would match wherever it comes first.
            const auto place = quest.find(slip.right);
            // Ends the test when the quest no longer has the piece, as replace would throw
            // std::out_of_range at npos.
            ASSERT_NE(place, quest.npos) << slip.right;
            // Spoils a fresh copy, so slips don't add up. The length cut out is that of the right
            // piece: "Duration": 3 has 13 characters and gives way to the 12 of "Seconds": 3.
            const auto problems = check(std::string(quest).replace(place, std::string(slip.right).size(), slip.wrong));
            // One and the same problem must hold both the place, a file name followed by a path
            // that begins with a dot, and the message. Further problems beside it do no harm.
            EXPECT_THAT(problems,
                testing::Contains(testing::AllOf(testing::HasSubstr(".json: ."), testing::HasSubstr(slip.message))))
                << slip.wrong;
        }
    }
}
