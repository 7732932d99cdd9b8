/*
 * Plays chains of quests, checks that they can be finished, saved and restarted, and that the
 * content checker names the chains that can't. Content writes the quest graphs and the journal's
 * data into files; a level names the graphs through QuestMacroNodeWrapper, each with a quest id,
 * and the tests set properties such as "2a" to complete them. The checker tests look at such files
 * without playing them. The last two tests leave the chain aside and try the stored statuses and
 * properties, first from code and then from a graph. Content has to exist before a run, and the
 * save folder has to outlive it.
 */
#include "game/quests/engine/QuestMacroNodeWrapper.h"

#include "engine/base/Random.h"
#include "engine/scene/ContentCheck.h"
#include "game/core/constants/Const.h"
#include "game/quests/engine/QuestProgressReset.h"
#include "tests/game/quests/QuestRun.h"

namespace
{
    // Quests with the same graph: each waits for two things, in any order, and ends Completed.
    struct Content : QuestContent
    {
        Content()
        {
            // A quest that isn't Completed is accepted and splits to two hubs; either may come
            // first, and WaitAllQuestNode holds the flow until both inputs are in. The status is
            // asked before all this: after a restart a Completed quest goes straight to Done,
            // which is what starts the quests behind it again. Both hubs save their result, so a
            // quest broken off halfway keeps the half it has.
            Write("graphs/quests/Errand.json", R"({
                "nodes": {"Begin": {"EntryNode": {}}, "Done": {"ExitNode": {}},
                    "status": {"QuestStatusSelectedNode": {"selectedStatus": ["Completed"]}},
                    "accept": {"SetQuestStatusNode": {"QuestStatus": "Accepted"}}, "split": {"SplitQuest": {"portCount": 2}},
                    "first": {"ConditionHubNode": {"conditionEntities": ["it"], "conditionHubAttribute": "SaveOnTrue",
                        "it": {"HasPropertyConditionNode": {"propertyName": {"NameNode": {"Ending": "a"}}}}}},
                    "second": {"ConditionHubNode": {"conditionEntities": ["it"], "conditionHubAttribute": "SaveOnTrue",
                        "it": {"HasPropertyConditionNode": {"propertyName": {"NameNode": {"Ending": "b"}}}}}},
                    "both": {"WaitAllQuestNode": {"inputPortsCount": 2}},
                    "complete": {"SetQuestStatusNode": {"QuestStatus": "Completed"}}},
                "flows": ["Begin > status", "status.Completed > Done", "status.Else > accept > split", "split.0 > first",
                    "split.1 > second", "first.True > both.In0", "second.True > both.In1", "both > complete > Done"]})");
            Write(
                "resources/Zanthor2QuestViewDataBase.json", R"({"questViewInfo": [{"id": 1}, {"id": 2}, {"id": 3}]})");
        }
        std::string chain = R"({"nodes": {"start": {"GraphStartNode": {}},
                "one": {"QuestMacroNodeWrapper": {"macro": "Errand", "id": 1}},
                "two": {"QuestMacroNodeWrapper": {"macro": "Errand", "id": 2}},
                "three": {"QuestMacroNodeWrapper": {"macro": "Errand", "id": 3}}},
            "flows": ["start > one.Begin", "one.Done > two.Begin", "one.Done > three.Begin"]})";
    };
    // "2a" in quest 2.
    struct NameNode : GraphNode
    {
        RequiredIn<std::string> Ending{this, "Ending"};
        // The graph of a quest is written once and played under several ids, so the property name
        // is put together when it is asked for: quest 2 with the ending "a" gives "2a". Without a
        // QuestId the number stays 0.
        ValueOut<std::string> Value{this, "Value",
            [this]
            {
                int questId = 0;
                GetGraph().variables.Get("QuestId", questId);
                return std::to_string(questId) + Ending.Get();
            }};
    };
    REGISTER_NODE(NameNode)

    TEST(QuestChain, EndsCompletedWhateverTheOrderAndHoweverOftenItIsBrokenOff)
    {
        const Content content;
        for (unsigned seed = 1; seed <= 12; ++seed)
        {
            const SaveFolder folder;
            // The seed fixes both the order of the events and the breaks, and a failure names it,
            // so a bad run can be played again.
            Random::SetSeed(seed);
            std::vector<std::string> events{"1a", "1b", "2a", "2b", "3a", "3b"};
            auto run = std::make_unique<QuestRun>();
            run->StartLevel(content.chain);
            while (!events.empty())
            {
                const auto next = events.begin() + Random::Range(0, int(events.size()));
                run->Set(*next);
                events.erase(next);
                // 0 starts the level again in the same run, 1 ends the whole run and goes on from
                // the save with another, 2 and 3 change nothing. This may follow the last event
                // too, so the statuses checked below also have to survive it.
                const int luck = Random::Range(0, 4);
                if (luck == 0)
                    run->StartLevel(content.chain); // caught
                else if (luck == 1)
                {
                    run->Step(2);
                    // The old run goes first. Assigned straight away, the new one would be built
                    // while the old one was still alive.
                    run = nullptr;
                    run = std::make_unique<QuestRun>();
                    run->StartLevel(content.chain);
                }
            }
            for (int quest = 1; quest <= 3; ++quest)
                EXPECT_EQ(run->GetStatus(quest), QuestStatus::Completed) << "quest " << quest << ", seed " << seed;
            EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
        }
    }

    TEST(QuestChain, AQuestThatFailsLeavesTheOthersRunning)
    {
        const Content content;
        // The last element of an empty list can't be had, so the node fails when its text is asked
        // for. It is started before quest 2, whose flow from the same start must still run.
        content.Write("graphs/quests/Broken.json", R"({"nodes": {"Begin": {"EntryNode": {}}, "Done": {"ExitNode": {}},
            "fail": {"StoryNode": {"text": {"EnumerableLastNode": {"enumerable": []}}}}}, "flows": ["Begin > fail > Done"]})");
        const SaveFolder folder;
        QuestRun run;
        run.StartLevel(R"({"nodes": {"start": {"GraphStartNode": {}},
                "one": {"QuestMacroNodeWrapper": {"macro": "Broken", "id": 1}},
                "two": {"QuestMacroNodeWrapper": {"macro": "Errand", "id": 2}}},
            "flows": ["start > one.Begin", "start > two.Begin"]})");
        run.Set("2a");
        run.Set("2b");
        EXPECT_EQ(run.GetStatus(2), QuestStatus::Completed);
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
    }

    TEST(QuestChain, QuestsBehindOneHubNeedItAlwaysOn)
    {
        const Content content;
        const std::string chain = R"({"nodes": {"start": {"GraphStartNode": {}},
                "one": {"QuestMacroNodeWrapper": {"macro": "Simple", "id": 1}},
                "two": {"QuestMacroNodeWrapper": {"macro": "Simple", "id": 2}},
                "three": {"QuestMacroNodeWrapper": {"macro": "Simple", "id": 3}}},
            "flows": ["start > one.Begin", "one.Done > two.Begin", "one.Done > three.Begin"]})";
        const auto write = [&](const std::string& attribute)
        {
            content.Write("graphs/quests/Simple.json",
                R"({"nodes": {"Begin": {"EntryNode": {}}, "Done": {"ExitNode": {}},
                "accept": {"SetQuestStatusNode": {"QuestStatus": "Accepted"}},
                "hub": {"ConditionHubNode": {"conditionEntities": ["it"], "conditionHubAttribute": )"
                    + attribute + R"(,
                    "it": {"HasPropertyConditionNode": {"propertyName": {"NameNode": {"Ending": "a"}}}}}},
                "complete": {"SetQuestStatusNode": {"QuestStatus": "Completed"}}},
                "flows": ["Begin > accept > hub", "hub.True > complete > Done"]})");
            // Comes after the write, as the second round changes a file that the first has already
            // used.
            Assets::SetRoot(content.path);
        };
        for (const bool isOn : {false, true})
        {
            // The attribute is put in as JSON text and may bring further members along, as
            // AlwaysOnOut does here.
            write(isOn ? R"(["SaveOnTrue", "AlwaysOn"], "AlwaysOnOut": true)" : R"("SaveOnTrue")");
            const auto problems = ContentCheck::Check("graphs/quests/Chain.json", chain);
            ASSERT_EQ(problems.size(), isOn ? 0u : 1u);
            if (!isOn)
                EXPECT_NE(problems[0].find("one.QuestMacroNodeWrapper leads to several quests"), std::string::npos);
            // Inside the loop, since the SaveOnTrue results of the first round would otherwise
            // answer for the second.
            const SaveFolder folder;
            QuestRun run;
            run.StartLevel(chain, {}, problems.size());
            for (const char* name : {"1a", "2a", "3a"})
                run.Set(name);
            // Quest 1 starts both of the others with one Done. Without AlwaysOn, quest 2 stays
            // Accepted although 2a was set, and only quest 3 gets to its end; this is the loss the
            // checker warns of before the run.
            EXPECT_EQ(run.GetStatus(2), isOn ? QuestStatus::Completed : QuestStatus::Accepted);
            EXPECT_EQ(run.GetStatus(3), QuestStatus::Completed);
        }
    }

    TEST(QuestChain, ADeadQuestIsClosed)
    {
        const Content content;
        const SaveFolder folder;
        QuestRun run;
        // Set before the start, so that the level finds it. In the Errand graph a Dead quest would
        // leave status by Else and be accepted again, so the first check shows that the flow never
        // gets in.
        run.container.Resolve<QuestStatusHolder>().SetData(1, QuestStatus::Dead);
        run.StartLevel(content.chain);
        for (const char* name : {"1a", "1b", "2a", "2b"})
            run.Set(name);
        EXPECT_EQ(run.GetStatus(1), QuestStatus::Dead);
        EXPECT_EQ(run.GetStatus(2), QuestStatus::None) << "no flow leaves it either";
    }

    TEST(QuestChain, TheCheckerNamesWhatCanNeverHappen)
    {
        const Content content;
        // Done lies behind die, so whatever hangs on it begins only in the run in which the quest
        // dies. The second flow starts at event instead of Begin, so it belongs to no quest and
        // the checker gives it the number 0.
        content.Write("graphs/quests/Last.json", R"({"nodes": {"Begin": {"EntryNode": {}}, "Done": {"ExitNode": {}},
            "die": {"SetQuestStatusNode": {"QuestStatus": "Dead"}}, "event": {"GraphStartNode": {}},
            "lost": {"SetQuestStatusNode": {"QuestStatus": "Failed"}}},
            "flows": ["Begin > die > Done", "event > lost"]})");
        const auto problems = ContentCheck::Check("graphs/quests/Chain.json",
            R"({"nodes": {"start": {"GraphStartNode": {}}, "a": {"QuestMacroNodeWrapper": {"macro": "Last", "id": 1}},
                "b": {"QuestMacroNodeWrapper": {"macro": "Errand", "id": 2}},
                "c": {"QuestMacroNodeWrapper": {"macro": "Errand", "id": 44}}}, "flows": ["start > a.Begin", "a.Done > b.Begin"]})");
        const std::string place = "graphs/quests/Chain.json: .nodes.";
        EXPECT_EQ(problems,
            (std::vector<std::string>{place
                    + "a.QuestMacroNodeWrapper would write to quest 0 at \"lost\": the flow from \"event\" belongs to "
                      "no quest",
                place
                    + "b.QuestMacroNodeWrapper is only started by a quest that may be Dead: after a restart it never "
                      "begins",
                place + "c.QuestMacroNodeWrapper has no view data for quest 44",
                place + "c.QuestMacroNodeWrapper is started by nothing"}));
    }

    TEST(QuestChain, TheCheckerNamesWhatThePlayerNeverSees)
    {
        const Content content;
        // This takes the place of the journal that Content wrote. The first task has a hint
        // without Arrow; the second has one among two hints that names it, which is enough. Quest
        // 2 has a task but no npcType.
        const std::string journal = R"({"questViewInfo": [
            {"id": 1, "npcType": "Rovere", "taskViewInfo": [
                {"id": "TestScene_Quest1_Task1", "hints": [{"hintAttribute": ["OpenByDefault"]}]},
                {"id": "TestScene_Quest2_Task1", "hints": [{}, {"hintAttribute": ["Apples", "Arrow"]}]}]},
            {"id": 2, "taskViewInfo": [{"id": "TestScene_Quest3_Task1"}]}]})";
        content.Write("resources/Zanthor2QuestViewDataBase.json", journal);
        content.Write("levels.json", R"({"scenes": []})");
        // Once Completed, this quest goes to again and not to Done, so after a restart nothing
        // behind it would begin. Each arrow comes right behind a task, and the checker holds it
        // against that task's hints.
        content.Write("graphs/quests/Forgetful.json", R"({
            "nodes": {"Begin": {"EntryNode": {}}, "Done": {"ExitNode": {}},
                "status": {"QuestStatusSelectedNode": {"selectedStatus": ["Completed"]}}, "again": {"StoryNode": {"text": "again"}},
                "task1": {"SetTaskViewStatusNode": {"Id": "TestScene_Quest1_Task1", "Status": "Active"}},
                "arrow1": {"SetHelpArrowTargetNode": {"Target 1": {"GetPlayerFunction": {}}}},
                "task2": {"SetTaskViewStatusNode": {"Id": "TestScene_Quest2_Task1", "Status": "Active"}},
                "arrow2": {"SetHelpArrowTargetNode": {"Target 1": {"GetPlayerFunction": {}}}}},
            "flows": ["Begin > status", "status.Completed > again", "status.Else > task1 > arrow1.Set Target 1",
                "arrow1 > task2 > arrow2.Set Target 1", "arrow2 > Done"]})");
        Assets::SetRoot(content.path);
        const std::string place = "graphs/quests/Chain.json: .nodes.one.QuestMacroNodeWrapper ";
        const auto chain = [](const std::string& flows)
        {
            return ContentCheck::Check("graphs/quests/Chain.json",
                R"({"nodes": {"start": {"GraphStartNode": {}}, "one": {"QuestMacroNodeWrapper": {"macro": "Forgetful", "id": 1}},
                    "two": {"QuestMacroNodeWrapper": {"macro": "Errand", "id": 2}}}, "flows": ["start > one.Begin", )"
                    + flows + "]}");
        };
        const std::string noArrow
            = place + "never shows the arrow \"arrow1\": the hints of TestScene_Quest1_Task1 lack the attribute Arrow";
        EXPECT_EQ(chain(R"("one.Done > two.Begin")"),
            (std::vector<std::string>{noArrow,
                place
                    + "doesn't lead on from \"status\" once it is Completed: after a restart the quests behind it "
                      "never begin"}));
        // Here two starts by itself, so the dead end behind status harms nobody and only the arrow
        // is left to name.
        EXPECT_EQ(chain(R"("start > two.Begin")"), std::vector{noArrow}) << "nothing stands behind it";
        const auto problems = ContentCheck::Check("resources/Zanthor2QuestViewDataBase.json", journal);
        EXPECT_EQ(std::count(problems.begin(), problems.end(),
                      "resources/Zanthor2QuestViewDataBase.json: .questViewInfo[1] has tasks but no npcType: it stands "
                      "on no page of the journal"),
            1);
    }

    TEST(QuestRecords, TellTheirObserversAndGoOnWhenOneFails)
    {
        struct Observer : Implements<IQuestDataObserver<QuestStatus>>
        {
            std::string name;
            bool fails = false;
            void Update(int id, const QuestStatus& status) override
            {
                Tell(name + std::to_string(id) + Records::EnumToText(status));
                if (fails)
                    throw std::runtime_error("an observer's fault");
            }
        };
        const SaveFolder folder;
        {
            QuestRun run;
            auto& statuses = run.container.Resolve<QuestStatusHolder>();
            Observer one, all;
            one.name = "one", all.name = "all";
            one.fails = true;
            statuses.Attach(7, one);
            statuses.SetData(7, QuestStatus::Accepted);
            statuses.SetData(3, QuestStatus::Failed);
            EXPECT_EQ(Story(), "one7Accepted");
            // Attached without an id it hears of every quest, and at once of what is already
            // there, in the order it was set: 7 before 3. The first observer was told nothing of
            // 3, as it is attached to 7 alone.
            statuses.Attach(all);
            EXPECT_EQ(Story(), "all7Accepted all3Failed");
            statuses.SetData(7, QuestStatus::Accepted);
            EXPECT_EQ(Story(), "one7Accepted all7Accepted") << "told again, and the second one in spite of the first";
            EXPECT_EQ(Log::TakeProblems().size(), 2u);
            // The observers are declared after run and so destroyed before it; they are taken off
            // by hand first. Detaching one from 99, where it never was, must do no harm.
            statuses.Detach(7, one);
            statuses.Detach(all);
            statuses.Detach(99, one);
            run.Step(2);
        }
        QuestRun run;
        EXPECT_EQ(run.GetStatus(7), QuestStatus::Accepted);
        EXPECT_EQ(run.GetStatus(3), QuestStatus::Failed);
        auto& properties = run.container.Resolve<QuestPropertyDataHolder>();
        properties.SetProperty(Const::GlobalQuestProperties[1], true);
        properties.SetProperty("size", 1.5f);
        EXPECT_EQ(properties.GetProperty("size"), "1.5");
        EXPECT_EQ(properties.GetProperty<float>("size"), 1.5f);
        EXPECT_TRUE(properties.GetProperty<bool>(Const::GlobalQuestProperties[1]));
        // The same value can be read as the text "1.5" or as a float, but as an int it throws
        // instead of being cut to 1.
        EXPECT_THROW(properties.GetProperty<int>("size"), std::runtime_error);
        properties.SetProperty("status", QuestStatus::Claimed);
        EXPECT_EQ(properties.GetProperty("status"), "Claimed");
        EXPECT_EQ(properties.GetProperty<QuestStatus>("status"), QuestStatus::Claimed);

        run.container.Bind<QuestProgressReset>().To<QuestProgressReset>();
        // The reset clears the holders that are already in use, as the same references show it. A
        // global quest property stays, a common one goes.
        run.container.Resolve<QuestProgressReset>().Reset();
        EXPECT_EQ(run.GetStatus(7), QuestStatus::None);
        EXPECT_FALSE(properties.HasProperty("size"));
        EXPECT_TRUE(properties.HasProperty(Const::GlobalQuestProperties[1]));
    }

    TEST(QuestNodes, StatusesPropertiesAndPlumbing)
    {
        const SaveFolder folder;
        QuestRun run;
        run.container.Resolve<ConditionHubHolder>().SetData(0, "old", true);
        // 2.5 is the choice for Normal, so the run has to be at that difficulty; it goes into the
        // property size and comes back as a Number equal to 2.5. After the removal HasPropertyNode
        // gives false, which equals the Bool1 that gone leaves unset. wait gets In0 early from
        // claimed and passes only when end brings In1.
        const std::string level = R"({"nodes": {
                "start": {"GraphStartNode": {}}, "set": {"SetQuestStatusNode": {"customId": true, "QuestId": 4, "QuestStatus": "Claimed"}},
                "ask": {"QuestStatusNode": {"customId": true, "QuestId": 4}}, "claimed": {"StoryNode": {"text": "claimed"}},
                "clear": {"ClearQuestStatusNode": {}}, "askAgain": {"QuestStatusNode": {"customId": true, "QuestId": 4}},
                "none": {"StoryNode": {"text": "none"}},
                "keep": {"SetPropertyNode": {"Property Name": "size", "Property Value": {"SelectOnDifficultyNode.Result": {"Normal": 2.5, "Hard": 7}}}},
                "read": {"IfEqualsNode": {"Bool1": true, "Bool2": {"CompareNode.Equal": {"A": 2.5,
                    "B": {"GetPropertyNode": {"type": "Number", "Property Name": "size"}}}}}},
                "last": {"StoryNode": {"text": {"EnumerableLastNode": {"enumerable": ["first", "last"]}}}},
                "forget": {"RemovePropertyNode": {"Property Name": "size"}},
                "gone": {"IfEqualsNode": {"Bool2": {"HasPropertyNode": {"Property Name": "size"}}}}, "end": {"StoryNode": {"text": "end"}},
                "wait": {"WaitAll": {"inputPortsCount": 2}}, "both": {"StoryNode": {"text": "both"}},
                "old": {"ConditionHubNode": {}},
                "saved": {"ConditionHubNode": {"conditionEntities": ["it"],
                    "it": {"ConditionHubSavedStatusConditionNode": {"uId": "old", "Target State": true}}}},
                "yes": {"StoryNode": {"text": "saved"}}},
            "flows": ["start > set > ask", "ask.Claimed > claimed > clear > askAgain", "askAgain.None > none > keep > read > last",
                "last > forget > gone > end", "claimed > wait.In0", "end > wait.In1", "wait > both", "start > saved",
                "saved.True > yes", "start > old"]})";
        run.StartLevel(level);
        // The first flow out of start is told to its very end before the next begins, so saved
        // comes last although it hangs on start directly; it holds because of the result stored
        // for old above.
        EXPECT_EQ(Story(), "claimed none last end both saved") << "the flow that reaches the last open input passes";
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }
}
