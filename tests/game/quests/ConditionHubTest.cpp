/*
 * Plays small quest graphs, written as JSON text, and compares the words their StoryNodes tell
 * with the expected ones. Hub and Tells write the pieces of a level; a QuestRun starts it, Set
 * turns the properties that the hubs watch, and Story() gives what was told since it was last
 * asked. Where a second QuestRun is made over the same SaveFolder, it stands for a restart of the
 * game and finds what the first one saved. The folder is therefore declared before the runs and
 * outlives them.
 */
#include "game/quests/engine/ConditionNode.h"
#include "game/quests/engine/QuestViewDataBase.h"
#include "game/quests/nodes/CallableFlowNodes.h"
#include "tests/game/quests/QuestRun.h"

namespace
{
    // Puts a word into the story when the flow comes to it. Graphs name it by its registered name,
    // also those in QuestChainTest.cpp.
    struct StoryNode : CallableActionFlowNode<std::string>
    {
        StoryNode()
            : CallableActionFlowNode("text")
        {
        }
        void Invoke(std::string text) override { Tell(text); }
    };
    REGISTER_NODE(StoryNode)

    std::string Hub(const std::string& name, const std::string& attribute, const std::string& properties)
    {
        // Each character of properties is used three times: as the name of a condition, as its
        // entry in the list and as the property it asks for. The attribute goes in as it stands,
        // so the caller brings its own quotes. For "ab" the list becomes "a", "b", while each
        // condition starts with a comma because the list already stands before it.
        std::string entities, conditions;
        for (const char property : properties)
        {
            const std::string letter(1, property);
            entities += (entities.empty() ? "\"" : ", \"") + letter + "\"";
            conditions
                += ", \"" + letter + "\": {\"HasPropertyConditionNode\": {\"propertyName\": \"" + letter + "\"}}";
        }
        return "\"" + name + "\": {\"ConditionHubNode\": {\"conditionHubAttribute\": " + attribute
            + ", \"conditionEntities\": [" + entities + "]" + conditions + "}}";
    }
    std::string Tells(const std::string& name)
    {
        return "\"" + name + "\": {\"StoryNode\": {\"text\": \"" + name + "\"}}";
    }

    TEST(ConditionHub, FoldsItsConditionsBySign)
    {
        const SaveFolder folder;
        QuestRun run;
        // A state is two bits, a in the first and b in the second: state 2 is b alone and reads
        // wanted[2]. The signs are applied from left to right to a result that begins as false. So
        // And on a leaves false, and Or on b then gives b alone: 0, 0, 1, 1. None takes the
        // condition as it is and drops what came before.
        const struct
        {
            const char *first, *second;
            bool wanted[4]; // neither, a, b, both
        } cases[] = {{"None", "None", {0, 0, 1, 1}}, {"None", "Not", {1, 1, 0, 0}}, {"None", "And", {0, 0, 0, 1}},
            {"None", "Or", {0, 1, 1, 1}}, {"None", "AndNot", {0, 1, 0, 0}}, {"None", "OrNot", {1, 1, 0, 1}},
            {"And", "Or", {0, 0, 1, 1}}, {"None", "", {0, 0, 0, 1}}};
        for (const auto& each : cases)
            for (int states = 0; states < 4; ++states)
            {
                // The old level ends before the properties change, or its hub would tell of the
                // change as well.
                run.EndLevel();
                run.Set("a", states & 1);
                run.Set("b", states & 2);
                // Without a second sign the whole Signb entry is left out, and the quote that
                // would have ended it ends Signa instead.
                run.StartLevel(std::string(R"({"nodes": {"start": {"GraphStartNode": {}}, "hub": {"ConditionHubNode": {
                    "conditionEntities": ["a", "b"], "Signa": ")")
                    + each.first + (*each.second ? R"(", "Signb": ")" : "") + each.second + R"(",
                    "a": {"HasPropertyConditionNode": {"propertyName": "a"}},
                    "b": {"HasPropertyConditionNode": {"propertyName": "b"}}}}, )"
                    + Tells("yes") + ", " + Tells("no")
                    + R"(}, "flows": ["start > hub", "hub.True > yes", "hub.False > no"]})");
                EXPECT_EQ(Story(), each.wanted[states] ? "yes" : "no") << each.first << each.second << states;
            }
    }

    TEST(ConditionHub, FiresAtEachChangeUntilItIsFixed)
    {
        const SaveFolder folder;
        QuestRun run;
        const std::string level = R"({"nodes": {"start": {"GraphStartNode": {}}, )" + Hub("hub", "\"FixedOnTrue\"", "a")
            + ", " + Hub("free", "\"None\"", "a") + ", " + Tells("yes") + ", " + Tells("no") + ", " + Tells("on") + ", "
            + Tells("off") + R"(}, "flows": ["start > hub", "start > free", "hub.True > yes", "hub.False > no",
                "free.True > on", "free.False > off"]})";
        run.StartLevel(level);
        EXPECT_EQ(Story(), "no off");
        run.Set("a");
        run.Set("a", false);
        EXPECT_EQ(Story(), "yes on off");
        run.StartLevel(level);
        EXPECT_EQ(Story(), "no off") << "nothing of it was saved";
    }

    TEST(ConditionHub, ASavedResultStandsForItsConditions)
    {
        const SaveFolder folder;
        const std::string level = R"({"nodes": {"start": {"GraphStartNode": {}}, )" + Hub("first", "\"None\"", "a")
            + ", " + Hub("second", "\"SaveOnTrue\"", "b") + ", " + Tells("half") + ", " + Tells("done") + R"(,
            "restored": {"FromSavedStateNode": {}}, "again": {"StoryNode": {"text": "again"}}},
            "flows": ["start > first", "first.True > half > second", "second.True > restored", "restored.False > done",
                "restored.True > again"]})";
        {
            QuestRun run;
            run.StartLevel(level);
            run.Set("a");
            EXPECT_EQ(Story(), "half");
            // With a gone, the first hub takes its True back and the second, which stands behind
            // it, stops listening: b comes to nothing until a holds again.
            run.Set("a", false);
            run.Set("b");
            EXPECT_EQ(Story(), "") << "what stands behind a result that is gone no longer waits";
            run.Set("b", false);
            run.Set("a");
            run.Set("b");
            EXPECT_EQ(Story(), "half done");
            run.Set("a", false);
            run.Set("b", false);
            EXPECT_EQ(Story(), "");
            run.Step(2);
        }
        QuestRun run;
        // Only the second hub has SaveOnTrue, yet the flow gets through the first one as well,
        // though a was last false. The restored node now leaves by True, which is how a graph can
        // tell a result out of the save from a fresh one.
        run.StartLevel(level);
        EXPECT_EQ(Story(), "half again") << "both results were saved, whatever holds now";
    }

    TEST(ConditionHub, GoesOnWithoutAConditionThatFails)
    {
        const SaveFolder folder;
        const std::string level = R"({"nodes": {"start": {"GraphStartNode": {}}, "hub": {"ConditionHubNode": {
            "conditionEntities": ["gone", "a"], "conditionHubAttribute": "SaveOnTrue", "Signa": "Or",
            "gone": {"IsGlassBrokenConditionNode": {}}, "a": {"HasPropertyConditionNode": {"propertyName": "a"}}}}, )"
            + Tells("done") + R"(}, "flows": ["start > hub", "hub.True > done"]})";
        {
            QuestRun run;
            run.StartLevel(level);
            run.Set("a");
            EXPECT_EQ(Story(), "done");
            run.Step(2);
        }
        QuestRun run;
        run.StartLevel(level);
        EXPECT_EQ(Story(), "done") << "a saved result outlasts what was watched for it";
        EXPECT_FALSE(Log::TakeProblems().empty());
    }

    TEST(ConditionHub, FiresOnceWhenItsOwnBranchLeadsBackIntoIt)
    {
        const SaveFolder folder;
        QuestRun run;
        // As b already holds, the second hub fires the moment it is reached, while the first is
        // still busy with its own True: yes, second, once, first, yes. The OnceNode then ends the
        // circle.
        run.Set("b");
        run.StartLevel(R"({"nodes": {"start": {"GraphStartNode": {}}, )" + Hub("first", "\"None\"", "a") + ", "
            + Hub("second", "\"FixedOnTrue\"", "b") + ", " + Tells("yes") + R"(, "once": {"OnceNode": {}}},
            "flows": ["start > first", "first.True > yes > second", "second.True > once > first"]})");
        run.Set("a");
        EXPECT_EQ(Story(), "yes yes");
    }

    TEST(ConditionHub, StaysOnBehindTheChosenOutput)
    {
        const SaveFolder folder;
        for (const bool isOn : {true, false})
        {
            QuestRun run;
            run.Set("b", false);
            run.Set("a");
            // Since a holds, the flow leaves by True. AlwaysOnOut names the output the hub stays
            // awake behind: it fits in the first round and not in the second.
            run.StartLevel(R"({"nodes": {"start": {"GraphStartNode": {}}, "first": {"ConditionHubNode": {
                "conditionEntities": ["a"], "conditionHubAttribute": ["AlwaysOn"], "AlwaysOnOut": )"
                + std::string(isOn ? "true" : "false")
                + R"(, "a": {"HasPropertyConditionNode": {"propertyName": "a"}}}}, )"
                + Hub("second", "\"FixedOnTrue\"", "b") + ", " + Tells("on") + ", " + Tells("off") + ", "
                + Tells("done")
                + R"(}, "flows": ["start > first", "first.True > on > second", "first.False > off", "second.True > done"]})");
            run.Set("b");
            EXPECT_EQ(Story(), "on done");
            run.Set("a", false);
            EXPECT_EQ(Story(), isOn ? "off" : "") << "the second hub stops the first one, unless that is always on";
        }
    }

    TEST(QuestWaitAll, TakesBackAnInputWhoseHubChanges)
    {
        const SaveFolder folder;
        QuestRun run;
        run.StartLevel(R"({"nodes": {"start": {"GraphStartNode": {}}, )" + Hub("first", "\"None\"", "a") + ", "
            + Hub("second", "\"None\"", "b") + ", " + Hub("third", "\"None\"", "c") + R"(,
            "all": {"WaitAllQuestNode": {"inputPortsCount": 2}}, )"
            + Hub("last", "\"None\"", "d") + ", " + Tells("all2") + ", " + Tells("done") + R"(},
            "flows": ["start > first", "start > second", "start > third", "first.True > all.In0", "second.True > all.In1",
                "third.True > all.In0", "all > all2 > last", "last.True > done"]})");
        run.Set("b");
        run.Set("a");
        EXPECT_EQ(Story(), "all2");
        // This takes In0 back, so the WaitAllQuestNode is open again and the last hub behind it
        // doesn't hear of d.
        run.Set("a", false);
        run.Set("d");
        EXPECT_EQ(Story(), "") << "the hub behind it has stopped, too";
        run.Set("a");
        EXPECT_EQ(Story(), "all2 done");
        // In0 is already filled, so all2 isn't told again; the input only changes its holder from
        // the first hub to the third.
        run.Set("c"); // now the third hub holds that input
        run.Set("a", false);
        run.Set("d", false);
        run.Set("d");
        EXPECT_EQ(Story(), "done") << "the first one has no say any more";
        run.Set("c", false);
        run.Set("d", false);
        run.Set("d");
        EXPECT_EQ(Story(), "");
    }

    struct TurnsCondition : QuestConditionProgress<CountProgress>
    {
        using QuestConditionProgress::QuestConditionProgress;
        // The graph builds the condition itself, so this is how the test gets hold of it. Each
        // start of tracking overwrites it and nothing clears it: use it only while the run that
        // set it is alive.
        static inline TurnsCondition* last = nullptr;
        void StartTracking() override
        {
            last = this;
            QuestConditionProgress::StartTracking();
        }
    };
    struct TurnsConditionNode : ConditionProgressNode<TurnsCondition, CountProgress>
    {
        using Base = ConditionProgressNode<TurnsCondition, CountProgress>;
        // The alias Base is needed here, as the comma between its template arguments would split
        // the macro's list.
        BOOST_DESCRIBE_CLASS(TurnsConditionNode, (Base), (), (), ())
    };
    REGISTER_NODE(TurnsConditionNode)

    TEST(QuestProgress, IsSavedAndCanBeginAnew)
    {
        const SaveFolder folder;
        const auto level = [](bool isReset)
        {
            return R"({"variables": {"QuestId": 5}, "nodes": {"start": {"GraphStartNode": {}}, "hub": {"ConditionHubNode": {
                "conditionEntities": ["turns"], "IsResetProgress": )"
                + std::string(isReset ? "true" : "false") + R"(, "turns": {"TurnsConditionNode": {"attribute": "Save",
                "defaultProgress": {"class": "QuestSystem.Progress.CountProgress", "count": 0, "max": 3}}}}}, )"
                + Tells("done") + R"(}, "flows": ["start > hub", "hub.True > done"]})";
        };
        const auto turn = [](int count) { TurnsCondition::last->GetProgress()->SetCount(count); };
        {
            QuestRun run;
            run.StartLevel(level(false));
            turn(2);
            EXPECT_EQ(Story(), "");
            run.Step(2);
        }
        {
            QuestRun run;
            run.StartLevel(level(false));
            EXPECT_EQ(TurnsCondition::last->GetProgress()->ToText(), "[2/3]");
            turn(3);
            EXPECT_EQ(Story(), "done");
            run.StartLevel(level(true));
            EXPECT_EQ(TurnsCondition::last->GetProgress()->ToText(), "[0/3]");
            // If the reset state itself were counted on, the restart would begin at 1.
            turn(1);
            run.StartLevel(level(true));
            EXPECT_EQ(TurnsCondition::last->GetProgress()->ToText(), "[0/3]") << "the first state was never counted on";
            run.Step(2);
        }
        QuestRun run;
        ProgressData data;
        // FromText returns what it objects to, so a text naming a class outside the progress
        // classes has to give something back.
        EXPECT_FALSE(
            Records::FromText(R"({"data": [{"uid": "x", "progressObj": {"class": "Process", "path": "/"}}]})", data)
                .empty())
            << "a save can't name other classes";
    }
}
