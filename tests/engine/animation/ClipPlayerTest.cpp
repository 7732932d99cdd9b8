#include "engine/animation/ClipPlayer.h"

#include "engine/animation/Timeline.h"
#include "engine/audio/Audio.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "tests/ContentFolder.h"
#include "tests/SceneText.h"
#include "tests/Story.h"

namespace
{
    struct TimelineListener : Component
    {
        void Open() { Tell("open"); }
        void OnEnable() override { Tell(GetObject().name + "+"); }
        void OnDisable() override { Tell(GetObject().name + "-"); }
        BOOST_DESCRIBE_CLASS(TimelineListener, (), (), (), (Open))
    };
    REGISTER_COMPONENT(TimelineListener)

    struct ClipWorld
    {
        ClipWorld()
        {
            content.Write(
                "clips/Pull.json", R"({"targets": {"Handle": {"position": {"linear": [[0, 0, 0, 0], [1, 10, 0, 0]]}}},
                "events": [{"time": 0.5, "call": "Open"}]})");
            content.Write(
                "clips/Rest.json", R"({"isLooping": true, "targets": {"Handle": {"position": [[0, -5, 0, 0]]}}})");
        }
        ~ClipWorld()
        {
            scene.Close();
            story.clear();
        }
        void Read(const std::string& objects)
        {
            EXPECT_EQ(ReadScene(scene, objects), std::vector<std::string>());
            scene.Open();
            story.clear();
        }
        void Step(int frames = 1)
        {
            for (int i = 0; i < frames; ++i)
                loop.Step(0.1);
        }
        float XOf(const char* id) const { return scene.FindById(id)->GetLocalPosition().x; }

        ContentFolder content;
        FrameLoop loop;
        Scene scene{nullptr};
    };

    TEST(ClipPlayer, PlaysStopsBlendsAndStandsWhereItIsPut)
    {
        ClipWorld world;
        world.Read(
            R"([{"id": "lever", "components": [{"ClipPlayer": {"clips": {"Pull": "Pull", "Rest": "Rest"}}}, {"TimelineListener": {}}],
            "children": [{"id": "handle", "name": "Handle"}]}])");
        ClipPlayer& player = *world.scene.Find<ClipPlayer>();
        player.Play();
        world.Step(4);
        EXPECT_NEAR(world.XOf("handle"), 4, 1e-3f);
        world.Step(7);
        EXPECT_FALSE(player.IsPlaying());
        EXPECT_NEAR(world.XOf("handle"), 10, 1e-3f) << "at the end it stays";
        EXPECT_EQ(Story(), "open");

        player.Play("Pull");
        player.GetClip("Pull")->speed = 0;
        player.GetClip("Pull")->SetNormalizedTime(0.3f);
        world.Step(5);
        EXPECT_NEAR(world.XOf("handle"), 3, 1e-3f);
        player.GetClip("Pull")->time = 60;
        world.Step();
        EXPECT_NEAR(world.XOf("handle"), 10, 1e-3f) << "beyond the end is the end";

        player.Blend("Rest", 0.4f);
        world.Step(2);
        EXPECT_NEAR(world.XOf("handle"), 2.5f, 1e-3f);
        world.Step(2);
        EXPECT_NEAR(world.XOf("handle"), -5, 1e-3f);
        EXPECT_FALSE(player.IsPlaying("Pull"));
        player.Stop();
        EXPECT_FALSE(player.IsPlaying());
        player.Play("Push");
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
    }

    TEST(ClipMixer, FadesAndStretchesTheUserInterface)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& window = scene.Add("window");
        window.Add<Canvas>();
        CanvasGroup& group = window.Add<CanvasGroup>();
        SceneObject& cover = window.AddChild("Cover");
        RectTransform& rectangle = cover.Add<RectTransform>();
        Image& image = cover.Add<Image>();
        image.SetColor({1, 0, 0, 1});
        scene.Open();

        const auto clip = std::make_shared<AnimationClip>();
        JsonReading reading;
        Records::ReadText(R"({"targets": {
            "Cover": {"Image.color.a": {"linear": [[0, 0], [1, 1]]}, "RectTransform.size": {"linear": [[0, 0, 10], [1, 200, 10]]}},
            "": {"CanvasGroup.alpha": [[0, 0.5]]}}})",
            reading, [&](const JsonIn& in) { clip->Read(in); });
        EXPECT_EQ(reading.problems, std::vector<std::string>());
        ClipMixer mixer(window, ClipMixer::Below::Present);
        mixer.Add(clip, 0.5f, 1);
        mixer.EndLayer(0);
        mixer.Show();
        EXPECT_EQ(image.GetColor(), (Color{1, 0, 0, 0.5f}));
        EXPECT_EQ(rectangle.GetSize(), Vector2(100, 10));
        EXPECT_EQ(group.GetAlpha(), 0.5f);
    }

    const char* const cinematic = R"([
        {"id": "film", "components": [{"Timeline": {"duration": 2, "tracks": [
            {"shots": [{"at": 0, "camera": "wide"}, {"at": 1, "camera": "close"}]},
            {"target": "hero", "active": [[0.5, 3]], "poses": [{"at": 0, "position": [0, 0, 0]},
                {"at": 1, "position": [8, 0, 0], "rotation": [0, 90, 0], "ease": "Linear"}]},
            {"target": "door", "events": [{"time": 0, "call": "Open"}, {"time": 2, "call": "Open"}],
                "clips": [{"at": 1, "clip": "Pull"}], "sounds": [{"at": 0.5, "event": "event:/Hum"}]}]}}]},
        {"id": "wide", "name": "wide", "active": false, "components": [{"TimelineListener": {}}]},
        {"id": "close", "name": "close", "active": false, "components": [{"TimelineListener": {}}]},
        {"id": "hero", "name": "hero"},
        {"id": "door", "name": "door", "components": [{"TimelineListener": {}}], "children": [{"id": "handle", "name": "Handle"}]}])";

    TEST(Timeline, EverythingHappensInItsTimeAndItStopsOnce)
    {
        ClipWorld world;
        world.content.Write("audio/Master.json",
            R"({"events": {"event:/Hum": {"kind": "Looping", "is3D": true, "tones": [{"duration": 0.3}]}}})");
        Audio::End();
        Audio::Start(false);
        world.Read(cinematic);
        Timeline& film = *world.scene.Find<Timeline>();
        film.stopped.Add(&film, [](Timeline&) { Tell("stopped"); });
        film.Play();
        EXPECT_EQ(Story(), "wide+");
        EXPECT_FALSE(world.scene.FindById("hero")->IsActive());
        world.Step(5);
        EXPECT_EQ(Story(), "open");
        EXPECT_TRUE(world.scene.FindById("hero")->IsActive());
        EXPECT_NEAR(world.XOf("hero"), 4, 1e-3f);
        EXPECT_EQ(Audio::GetAttached(*world.scene.FindById("door")).size(), 1u);
        world.loop.SetTimeScale(0);
        world.Step(5);
        EXPECT_NEAR(film.GetTime(), 0.5f, 1e-4f);
        film.clock = AnimationClock::Real;
        world.Step(10);
        EXPECT_EQ(Story(), "close+ wide- open") << "the clip calls, too";
        EXPECT_NEAR(world.XOf("handle"), 5, 1e-3f);
        EXPECT_NEAR(world.scene.FindById("hero")->GetEulerAngles().y, 90, 0.01f);
        world.Step(10);
        EXPECT_EQ(Story(), "open stopped");
        EXPECT_FALSE(film.IsPlaying());
        EXPECT_TRUE(world.scene.FindById("close")->IsActive()) << "it stays as it is";
        Audio::Update(5);
        EXPECT_TRUE(Audio::GetPlaying().empty());

        film.Play();
        film.Stop();
        film.Stop();
        EXPECT_EQ(Story(), "wide+ close- stopped");
        film.Play();
        film.GetObject().SetActive(false);
        EXPECT_EQ(Story(), "stopped");
        Audio::End();
    }
}
