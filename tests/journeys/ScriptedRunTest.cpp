/*
 * Tries the tools of the journeys themselves: that a press reaches only what a player could touch,
 * that a vain wait explains itself, and that script files are carried out line by line. Window
 * lays a small canvas over the scene, and its buttons tell their text to Story(), so a test sees
 * which clicks came through. Problem turns a ScriptFailure into its message.
 */
#include "tests/journeys/Journey.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "tests/Story.h"

#include <fstream>

namespace
{
    // A window as a player meets it: a button, another that a cover hides, one that is switched off.
    struct Window
    {
        explicit Window(Journey& journey)
            : canvas(journey.GetScene().Add("Window"))
        {
            canvas.Add<Canvas>().SetSortingOrder(500); // above the HUD
            // The elements are 80 high and stand 100 apart, so they don't overlap. The cover
            // shares the place of "Hidden" and is added last, which puts it above that button
            // alone.
            AddButton("Play", 100);
            AddButton("Hidden", 0);
            AddButton("Sold out", -100).SetInteractable(false);
            AddElement("Cover", 0).Add<Image>();
        }
        SceneObject& AddElement(const std::string& name, float height)
        {
            SceneObject& object = canvas.AddChild(name);
            auto& rect = object.Add<RectTransform>();
            rect.SetAnchoredPosition({0, height});
            rect.SetSizeDelta({300, 80});
            return object;
        }
        Button& AddButton(const std::string& text, float height)
        {
            // Each of these objects is named "Button". What a journey presses by is the text on
            // the label.
            SceneObject& object = AddElement("Button", height);
            object.Add<Image>();
            Button& button = object.Add<Button>();
            button.clicked.Add(&button, [text] { Tell(text); });
            SceneObject& label = object.AddChild("Label");
            label.Add<RectTransform>().SetAnchor(RectTransform::Anchor::Stretch);
            label.Add<Text>().SetText(text);
            return button;
        }
        SceneObject& canvas;
    };

    // Catches ScriptFailure only, and anything else goes on to the test. Without a failure it
    // returns "none", which none of the expected messages contains.
    std::string Problem(const std::function<void()>& call)
    {
        try
        {
            call();
        }
        catch (const ScriptFailure& failure)
        {
            return failure.what();
        }
        return "none";
    }

    TEST(ScriptedRun, TouchesOnlyWhatAPlayerCouldTouch)
    {
        Journey journey("TestScene");
        Window window(journey);
        journey.Press("Play");
        EXPECT_EQ(Story(), "Play");
        using testing::HasSubstr;
        EXPECT_THAT(Problem([&] { journey.Press("Hidden"); }), HasSubstr("\"Hidden\": \"Cover\" lies above it"));
        EXPECT_THAT(Problem([&] { journey.Press("Sold out"); }), HasSubstr("it is switched off"));
        EXPECT_THAT(Problem([&] { journey.Press("Quit"); }), HasSubstr("\"Quit\": it isn't on the screen"));
        window.canvas.SetActive(false);
        EXPECT_FALSE(journey.Sees("Play"));
        // The first reading has taken "Play" away, so an empty story shows that none of the failed
        // presses clicked a button.
        EXPECT_EQ(Story(), "");
    }

    TEST(ScriptedRun, WaitingInVainTellsWhereAndWhat)
    {
        Journey journey("TestScene");
        Window window(journey);
        const long before = journey.game.GetLoop().GetClock().frame;
        journey.Until("nothing", [] { return true; });
        // A condition that is true at the start costs no frame.
        EXPECT_EQ(journey.game.GetLoop().GetClock().frame, before);
        const auto never = [] { return false; };
        // The message names the line of the caller, so the wait has to stay on the very next line.
        const int line = __LINE__ + 1;
        const std::string problem = Problem([&] { journey.Until("pigs fly", never, 5); });
        const std::string wanted = "tests/journeys/ScriptedRunTest.cpp:" + std::to_string(line)
            + ": waited 5 frames in vain until pigs fly\n  in frame 7 of TestScene, on the screen: \"Sold out\"";
        // Only the beginning is compared, because more words from the screen may follow. Frame 7
        // includes the frames before the wait as well as its own 5.
        EXPECT_EQ(problem.substr(0, wanted.size()), wanted);
        // The picture bears the name of suite and test, so renaming the test changes this path.
        EXPECT_TRUE(std::filesystem::exists(
            Assets::GetRoot() / "../build/journeys/ScriptedRun.WaitingInVainTellsWhereAndWhat.png"));
    }

    TEST(ScriptedRun, PlaysScriptFiles)
    {
        Journey journey("TestScene");
        Window window(journey);
        const auto file = std::filesystem::temp_directory_path() / ("script" + std::to_string(getpid()));
        // The stream is a temporary and closes at the end of this statement, so the file is
        // complete before it is played.
        std::ofstream(file)
            << "# the first purchase\nwait \"Play\" 10\n\npress Play # once\nstep 3\nkey W 2\nprass Play\n";
        EXPECT_THAT(Problem([&] { PlayScript(journey, file); }), testing::HasSubstr(":7: knows no command \"prass\""));
        // The commands before the unknown one have been carried out, so the button was clicked
        // once.
        EXPECT_EQ(Story(), "Play");
        std::filesystem::remove(file);
    }
}
