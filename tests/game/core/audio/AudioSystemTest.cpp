/*
 * Runs the game's audio layer on the engine's Audio, then checks the authored content against the
 * names the game uses. The fixture joins settings, pause and AudioEventSystem; its tests act on
 * the system and read the result from Audio's buses and instances or from the clips returned.
 * Audio is reached through static calls, so the fixture ends it after each test. The content test
 * needs no fixture: it gathers event paths from sources, content and scenes and looks them up in
 * the banks.
 */
#include "engine/scene/Assets.h"
#include "engine/scene/Scene.h"
#include "game/core/audio/ThemeManager.h"
#include "game/core/constants/Levels.h"
#include "tests/Story.h"

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace
{
    // pursuit is not handed to ThemeManager below: PlayChaseTheme is expected to choose it by
    // itself.
    const std::string theme = "event:/Themes/ZovuBaseNeighbourHouseTheme", pursuit = "event:/Themes/PursuitTheme",
                      station = "event:/Level3/Platform", fire = "event:/Level3/WaterFast";

    // The two volumes differ, so a bus that follows the wrong one shows up.
    struct Settings : Implements<IAudioSettingsHolder>
    {
        float MusicVolume() override { return musicVolume; }
        float SoundsVolume() override { return 0.5f; }
        bool Music() override { return isMusicOn; }
        bool Sounds() override { return true; }
        float musicVolume = 0.75f;
        bool isMusicOn = false;
    };

    class AudioSystemTest : public testing::Test
    {
    protected:
        AudioSystemTest() { Audio::LoadBank("VevoDozoVavar"); }
        ~AudioSystemTest() override
        {
            // This body runs before the members are destroyed, so the system lets go of its sounds
            // while Audio is still there.
            audio.Dispose();
            Audio::End();
        }
        // Gives the first listed instance of the event, or null if there is none.
        static AudioInstancePointer Playing(const std::string& path)
        {
            for (const auto& instance : Audio::GetPlaying())
                if (Audio::GetPath(instance->id) == path)
                    return instance;
            return nullptr;
        }
        void Step(int frames)
        {
            for (int i = 0; i < frames; ++i)
            {
                // Game and audio advance by the same 0.1 s, so Step(10) is one second for both.
                loop.Step(0.1);
                Audio::Update(0.1);
            }
        }

        // Members are built in this order: audio is made from settings and time, so it must stay
        // below them.
        FrameLoop loop;
        Settings settings;
        TimeManager time;
        AudioEventSystem audio{settings, time};
    };

    TEST_F(AudioSystemTest, BusesFollowSettingsAndOwners)
    {
        const Audio::Bus &themes = Audio::GetBus("bus:/Themes"), &sounds = Audio::GetBus("bus:/Sounds"),
                         &cinematic = Audio::GetBus("bus:/Cinematic");
        EXPECT_TRUE(themes.isMuted) << "the player has switched music off";
        EXPECT_FALSE(sounds.isMuted);
        EXPECT_EQ(themes.volume, 0.75f);
        // The cinematic bus is mixed: it takes its volume from music, but is muted together with
        // sounds, as the checks further down show.
        EXPECT_EQ(cinematic.volume, 0.75f);
        EXPECT_EQ(sounds.volume, 0.5f);

        audio.MuteMusic(true, this->time.GetLife()->object);
        // Giving back an owner's mute does not unmute the bus while the setting itself is off.
        audio.MuteMusic(false, this->time.GetLife()->object);
        EXPECT_TRUE(themes.isMuted);
        // The handler goes by the event's argument: isMusicOn is still false here, yet the bus is
        // unmuted.
        settings.OnMusicChange.Raise(true);
        EXPECT_FALSE(themes.isMuted);
        settings.OnSoundChange.Raise(false);
        EXPECT_TRUE(sounds.isMuted && cinematic.isMuted);
        settings.OnMusicVolumeChange.Raise(0.25f);
        EXPECT_EQ(cinematic.volume, 0.25f);
    }

    TEST_F(AudioSystemTest, OneThemePlaysAndHearsOfThePause)
    {
        audio.PlayMusic(theme);
        Step(1);
        const auto first = Playing(theme);
        ASSERT_NE(first, nullptr);
        audio.PlayMusic(theme);
        EXPECT_GT(first->time, 0) << "not started again";
        // settings merely serves as the owner of the lock. The playing theme gets the parameter at
        // once, without a step.
        time.PauseGame(&settings);
        EXPECT_EQ(first->parameters.at("gamePaused"), 1);
        time.ResumeGame(&settings);
        EXPECT_EQ(first->parameters.at("gamePaused"), 0);

        audio.PlayMusic(pursuit);
        // The old theme is left to fade, while the current clip is already the new one.
        EXPECT_EQ(first->state, AudioState::Stopping);
        EXPECT_EQ(audio.CurrentThemeClip(), pursuit);
        // An empty path means no theme; the one that was playing is gone after the second stepped
        // below.
        audio.PlayMusic({});
        EXPECT_EQ(audio.CurrentThemeClip(), "");
        Step(10);
        EXPECT_EQ(Playing(pursuit), nullptr);
    }

    TEST_F(AudioSystemTest, PursuitOverridesTheThemeUntilTheLastChaserStops)
    {
        ThemeManager themes(audio);
        const auto now = [&] { return audio.CurrentThemeClip(); };
        // A stop without a chase must not be counted. If it took the count to -1, the two plays
        // would bring it to 1, and the first stop would end the chase too early.
        themes.StopChaseTheme();
        themes.PlayTheme(theme);
        EXPECT_EQ(now(), theme);
        themes.PlayChaseTheme();
        themes.PlayChaseTheme();
        // A theme chosen during a chase is only remembered; it replaces the earlier one and is
        // heard after the second stop.
        themes.PlayTheme("event:/Themes/VevoDozoVavarTheme");
        themes.StopChaseTheme();
        EXPECT_EQ(now(), pursuit);
        themes.StopChaseTheme();
        EXPECT_EQ(now(), "event:/Themes/VevoDozoVavarTheme");
    }

    TEST_F(AudioSystemTest, ClipsCanBeHeldUnlessTheyEndByThemselves)
    {
        const auto click = audio.PlaySound("event:/UI/Button");
        // A click that ends by itself does not report that it is playing, even right after the
        // start, though its length can be read.
        EXPECT_FALSE(click->IsPlaying());
        EXPECT_GT(click->GetClipLength(), 0);
        const auto work = audio.PlaySound(station);
        EXPECT_TRUE(work->IsPlaying());
        work->Pause();
        EXPECT_TRUE(work->IsPaused());
        work->Stop();
        EXPECT_FALSE(work->IsPlaying());

        EXPECT_THROW(audio.PlaySound("event:/Lost"), AudioError);
        // Empties the log, so that the check below sees only what the two calls without a clip
        // name leave: one message between them.
        Log::TakeProblems();
        EXPECT_EQ(audio.PlaySound({}), nullptr);
        EXPECT_EQ(audio.PlaySound3DAtPosition({}, {}), nullptr);
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>{"Wrong clip name!"});
    }

    TEST_F(AudioSystemTest, SoundsStopWhereTheyAreAttached)
    {
        Scene scene(nullptr);
        SceneObject &fountain = scene.Add("Fountain"), &other = scene.Add("Other");
        // b shares its object with a and its event with c, so a stop that looked at only one of
        // the two would silence too much.
        const auto a = audio.PlaySound3DAtTransform(station, fountain),
                   b = audio.PlaySound3DAtTransform(fire, fountain), c = audio.PlaySound3DAtTransform(fire, other);
        const auto playing = [&]
        {
            // Gives stopped sounds a second to finish before they are asked.
            Step(10);
            return std::vector<bool>{a->IsPlaying(), b->IsPlaying(), c->IsPlaying()};
        };
        audio.StopSound3DAtTransform(fire, fountain);
        EXPECT_EQ(playing(), (std::vector<bool>{true, false, true}));
        // An empty path stops whatever is attached to this object, and leaves the other object
        // alone.
        audio.StopSound3DAtTransform({}, fountain);
        EXPECT_EQ(playing(), (std::vector<bool>{false, false, true}));
    }

    TEST_F(AudioSystemTest, BanksLoadWithoutTheMissingOnes)
    {
        const std::string hello = "event:/Characters/MrZod/MrZodHello";
        // With nothing to load the operation is done at once; otherwise it takes frames, and a
        // bank that is not found does not keep it from finishing.
        EXPECT_TRUE(audio.LoadBanks({}).IsDone());
        const auto loading = audio.LoadBanks({"Lost", "MrZod"});
        EXPECT_FALSE(loading.IsDone());
        Step(6);
        EXPECT_TRUE(loading.IsDone());
        EXPECT_EQ(AudioEventExtensions::GetPath({hello}), hello);
        audio.UnloadBanks({"Lost", "MrZod"});
        // A path can be looked up only while its bank is loaded.
        EXPECT_EQ(AudioEventExtensions::GetPath({hello}), "");
        Log::TakeProblems();
    }

    // Every path that the game's sources and content name, and where.
    std::map<std::string, std::string> NamedEvents(const std::filesystem::path& folder)
    {
        std::map<std::string, std::string> found;
        const std::regex path("\"(event:/[^\"]+)\"");
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (const auto ending = file.path().extension(); ending == ".cpp" || ending == ".h" || ending == ".json")
            {
                std::ifstream stream(file.path());
                const std::string text(std::istreambuf_iterator<char>(stream), {});
                // The iterators point into text and path, so both must be named variables that
                // outlive the loop.
                for (std::sregex_iterator each(text.begin(), text.end(), path), end; each != end; ++each)
                    found.emplace((*each)[1], file.path().filename());
            }
        return found;
    }

    TEST(AudioContent, HoldsEveryEventThatTheGameNames)
    {
        for (const Assets::Kind& kind : Assets::Kinds())
            if (kind.folder == "audio")
                for (const auto& file : std::filesystem::directory_iterator(Assets::GetRoot() / kind.folder))
                    EXPECT_EQ(Assets::Check(kind, file.path().stem()), std::vector<std::string>());
        const auto root = Assets::GetRoot();
        for (const auto& folder : {root.parent_path() / "game", root})
            for (const auto& [path, file] : NamedEvents(folder))
                EXPECT_TRUE(Audio::IsAuthored(path)) << path << " in " << file;

        // A scene hears what is in its own banks and in the one that is always there.
        for (const std::string& scene : Const::AvailableScenes())
        {
            std::set<std::string> heard;
            std::vector<std::string> banks = Const::LevelAudioBanks(scene);
            banks.push_back(Audio::masterBank);
            for (const std::string& bank : banks)
            {
                const auto events = Audio::ListEvents(bank);
                // Fails by the bank's own name, before its events are missed one by one below.
                EXPECT_FALSE(events.empty()) << bank;
                heard.insert(events.begin(), events.end());
            }
            std::ifstream stream(root / "scenes" / (scene + ".json"));
            const std::string text(std::istreambuf_iterator<char>(stream), {});
            const std::regex path("\"(event:/[^\"]+)\"");
            for (std::sregex_iterator each(text.begin(), text.end(), path), end; each != end; ++each)
                EXPECT_TRUE(heard.count((*each)[1])) << (*each)[1] << " in " << scene;
        }
    }
}
