/*
 * Follows scenes through loading, holding, replacing and closing by means of a story: services,
 * components and events each tell a word, and Story returns the words since the last call. The
 * exact order of these words is what most tests check. SceneLoading writes three small scenes that
 * differ only in name, and loads go on only while the loop is stepped. A call to Story whose
 * result isn't used throws away words that the next check doesn't want.
 */
#include "engine/scene/SceneManager.h"
#include "engine/scene/RegisterComponent.h"
#include "tests/ContentFolder.h"
#include "tests/Story.h"

namespace
{
    struct Ticker : Implements<IInitializable, ITickable, IDisposable>
    {
        explicit Ticker(std::string name)
            : name(std::move(name))
        {
            // The parameter of the same name has already been moved from, so the member has to be
            // named with this.
            Tell("service:" + this->name);
        }
        void Initialize() override { Tell("initialize:" + name); }
        void Tick() override {}
        void Dispose() override { Tell("dispose:" + name); }
        std::string name;
    };
    // Stands in the scene file as a component and is also the installer that binds the scene's
    // service. The container then hands that service back to it through Inject.
    struct Resident : Component, IInstaller
    {
        void Install(Container& container) override
        {
            // Only binds the service; it is made after Install has returned, which is why the
            // story has install before service.
            container.BindWithInterfaces<Ticker>().With(GetScene().GetName());
            Tell("install:" + GetScene().GetName());
        }
        void Inject(Ticker& ticker) { Tell("inject:" + ticker.name); }
        void OnWake() override { Tell("wake:" + GetScene().GetName()); }
        void OnDestroy() override { Tell("destroy:" + GetScene().GetName()); }
    };
    REGISTER_COMPONENT(Resident)

    struct SceneLoading : testing::Test
    {
        SceneLoading()
        {
            for (const char* name : {"Yard", "House", "Roof"})
                content.Write(std::string("scenes/") + name + ".json",
                    R"({"objects": [{"id": "resident", "components": [{"Resident": {}}]}]})");
            scenes.activeSceneChanged.Add(
                &scenes, [](const std::string& from, const std::string& to) { Tell(from + ">" + to); });
            scenes.sceneLoaded.Add(&scenes,
                [](const std::string& name, LoadMode mode)
                { Tell((mode == LoadMode::Additive ? "added:" : "loaded:") + name); });
        }
        // Closing tells words too, so the story is emptied after it and the next test begins with
        // none.
        ~SceneLoading() override
        {
            scenes.CloseAll();
            Story();
        }
        // Steps until the condition holds, but at most 20 frames, so a load that never ends fails
        // a check instead of hanging the test. With a condition that is never true it simply runs
        // 20 frames.
        int StepUntil(const std::function<bool()>& holds)
        {
            int frames = 0;
            for (; !holds() && frames < 20; ++frames)
                loop.Step(0.02);
            return frames;
        }
        void Open(const std::string& name)
        {
            const auto load = scenes.Load(name);
            StepUntil([&] { return load->IsDone(); });
        }

        ContentFolder content;
        FrameLoop loop;
        Container project;
        // Declared after the project container that it is built on, so it goes first when the test
        // ends.
        SceneManager scenes{project};
    };

    TEST_F(SceneLoading, TheOldSceneEndsBeforeTheNewOneBegins)
    {
        Open("Yard");
        // The name before > is empty because no scene was active. The scene becomes active and is
        // reported as loaded before its objects wake, and services are initialized last.
        EXPECT_EQ(Story(), "install:Yard service:Yard inject:Yard >Yard loaded:Yard wake:Yard initialize:Yard");
        Open("House");
        // Objects go before the services that they may still use, and both are gone before the new
        // scene installs anything.
        EXPECT_EQ(Story(),
            "destroy:Yard dispose:Yard install:House service:House inject:House Yard>House loaded:House wake:House "
            "initialize:House");
        // An added scene ends nothing and leaves House active, so the story has no word with > in
        // it.
        scenes.Load("Roof", {LoadMode::Additive});
        StepUntil([&] { return scenes.GetOpen().size() == 2; });
        EXPECT_EQ(scenes.GetActive()->GetName(), "House");
        EXPECT_EQ(Story(), "install:Roof service:Roof inject:Roof added:Roof wake:Roof initialize:Roof");
        // Closes the scene opened last first.
        scenes.CloseAll();
        EXPECT_EQ(Story(), "destroy:Roof dispose:Roof destroy:House dispose:House");
    }

    TEST_F(SceneLoading, AHeldSceneWaitsWithoutObjects)
    {
        Open("Yard");
        const auto held = scenes.Load("House", {LoadMode::Replacing, true});
        EXPECT_FALSE(held->IsDone());
        // A held load counts as done once it only waits for Activate. Until then it has made no
        // objects, so the story stays empty.
        StepUntil([&] { return held->IsDone(); });
        Story();
        loop.Step(0.02);
        EXPECT_EQ(Story(), "");
        EXPECT_EQ(scenes.GetActive()->GetName(), "Yard");
        // Activating makes it unfinished again until the scene has really opened, so whoever waits
        // on IsDone may wait a second time.
        held->Activate();
        EXPECT_FALSE(held->IsDone()); // not before the frame ends
        loop.Step(0.02);
        EXPECT_TRUE(held->IsDone());
        EXPECT_EQ(held->GetProgress(), 1);
        EXPECT_EQ(scenes.GetActive()->GetName(), "House");
        Story();
    }

    TEST_F(SceneLoading, ANewLoadDropsTheHeldOneAndHigherPrioritiesComeFirst)
    {
        // Yard replaces the open scenes and with them the load that was held. Activating that load
        // afterwards has no effect, even after 20 frames.
        const auto held = scenes.Load("House", {LoadMode::Replacing, true});
        Open("Yard");
        held->Activate();
        StepUntil([] { return false; });
        EXPECT_EQ(scenes.GetActive()->GetName(), "Yard");
        EXPECT_TRUE(held->IsDone()); // nobody waits for it for ever
        Story();

        scenes.Load("House", {LoadMode::Additive});
        // Asked for later, but its priority of 100 puts it before House, so it becomes the second
        // open scene.
        scenes.Load("Roof", {LoadMode::Additive, false, 100});
        StepUntil([&] { return scenes.GetOpen().size() == 3; });
        EXPECT_EQ(scenes.GetOpen()[1]->GetName(), "Roof");
        Story();
        // An unknown name gives null at once, and the problem is reported.
        EXPECT_EQ(scenes.Load("Cellar"), nullptr);
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>{"no scene \"Cellar\""});
    }

    TEST_F(SceneLoading, KeptObjectsOutliveTheirScene)
    {
        Open("Yard");
        SceneObject& resident = *scenes.GetActive()->FindById("resident");
        SceneObject& other = scenes.GetActive()->Add("other");
        // As a child it would perish with resident, so Keep has to take it out of its parent as
        // well.
        other.SetParent(&resident);
        scenes.Keep(other);
        // A Ref turns false when its object is destroyed, so both can be asked after the scene is
        // gone.
        Ref<SceneObject> kept = other, lost = resident;
        Open("House");
        EXPECT_TRUE(kept && !lost);
        EXPECT_EQ(&kept->GetScene(), &scenes.GetKept());
        Story();
    }

    struct Walker : Component
    {
        void OnFrame() override { Tell("walk"); }
    };
    TEST_F(SceneLoading, AParentInAnotherSceneTakesItsChildrenThere)
    {
        Open("Yard");
        SceneObject& hand = scenes.GetActive()->Add("hand");
        // hand now belongs to the kept scene. A thing hung under it has to move there with all its
        // children, or it would end with Yard.
        scenes.Keep(hand);
        SceneObject& thing = scenes.GetActive()->Add("thing");
        thing.AddChild("part").Add<Walker>();
        thing.SetParent(&hand);
        Open("House");
        Story();
        // Exactly one word: the walker still gets its frame in the new scene and doesn't get it
        // from two.
        loop.Step(0.02);
        EXPECT_EQ(Story(), "walk");
        thing.SetParent(nullptr);
        // Takes a child away from a parent in the active scene and into the scene of thing; the
        // walker still gets one call for the frame.
        scenes.GetActive()->Add("floor").AddChild("place").SetParent(&thing);
        loop.Step(0.02);
        EXPECT_EQ(Story(), "walk");
    }

    TEST_F(SceneLoading, ASceneMayAskForTheNextOneWhileItOpens)
    {
        bool isAsked = false;
        scenes.sceneLoaded.Add(&scenes,
            [&](const std::string&, LoadMode)
            {
                // House reports itself as loaded too, so without the flag each load would ask for
                // another one.
                if (!std::exchange(isAsked, true))
                    scenes.Load("House");
            });
        Open("Yard");
        // The second load waits: the scene that is opening gets finished first and is active when
        // Open returns.
        EXPECT_EQ(scenes.GetActive()->GetName(), "Yard");
        StepUntil([&] { return scenes.GetActive()->GetName() == "House"; });
        EXPECT_EQ(scenes.GetActive()->GetName(), "House");
        Story();
    }
}
