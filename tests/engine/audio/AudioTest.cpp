#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"
#include "engine/platform/Files.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scene.h"
#include "tests/Story.h"

#include <cmath>
#include <unistd.h>

namespace
{
    // Banks of the tests' own.
    class AudioTest : public testing::Test
    {
    protected:
        void SetUp() override
        {
            _folder = Files::GetTemporaryFolder() / ("zanthor-audio-" + std::to_string(getpid()));
            std::filesystem::create_directories(_folder / "audio");
            Files::Write(_folder / "audio" / "Master.json", R"({"includes": ["Shared"], "events": {
                "event:/Click": {"tones": [{"duration": 0.2, "release": 0}]},
                "event:/Music": {"kind": "Looping", "bus": "bus:/Themes", "length": 1,
                    "parameters": {"gamePaused": {"volume": 0.5}}, "tones": [{"duration": 1, "release": 0}]},
                "event:/Fire": {"kind": "Looping", "is3D": true, "length": 1, "tones": [{"duration": 1, "release": 0}]},
                "event:/Theme": {"kind": "Looping", "length": 90}, "event:/Step": {"variants": 2, "tones": [{"duration": 0.1}]},
                "snapshot:/Quiet": {"isSnapshot": true, "snapshot": {"bus:/Sounds": 0.25}}}})");
            Files::Write(_folder / "audio" / "Shared.json", R"({"events": {"event:/Shared": {"length": 1}}})");
            Files::Write(_folder / "audio" / "Level.json",
                R"({"events": {"event:/Shared": {"length": 1}, "event:/Lift": {"kind": "Sustained", "length": 1}}})");
            Assets::SetRoot(_folder);
            Audio::Start(false);
        }
        void TearDown() override
        {
            Audio::End();
            Assets::SetRoot(_root);
            Files::DeleteDirectory(_folder);
        }
        static AudioInstancePointer Play(const std::string& path)
        {
            auto instance = Audio::CreateInstance(Audio::FindEvent(path));
            instance->Start();
            return instance;
        }
        static std::size_t CountAfter(double seconds)
        {
            Audio::Update(seconds);
            return Audio::GetPlaying().size();
        }

    private:
        Files::Path _root = Assets::GetRoot(), _folder;
    };

    TEST_F(AudioTest, ReleasedSoundsPlayOut)
    {
        Play("event:/Click")->Release();
        EXPECT_EQ(CountAfter(0.15), 1u);
        EXPECT_EQ(CountAfter(0.1), 0u);

        const auto music = Play("event:/Music");
        EXPECT_EQ(CountAfter(10.25), 1u) << "a loop has no end of its own";
        EXPECT_NEAR(music->time, 0.25, 1e-3);
        music->SetPaused(true);
        Audio::Update(0.5);
        EXPECT_NEAR(music->time, 0.25, 1e-3);
        music->Stop();
        music->Release();
        EXPECT_EQ(CountAfter(0.1), 1u) << "fades out first";
        EXPECT_EQ(CountAfter(1), 0u) << "a paused one, too";

        const auto held = Play("event:/Click");
        EXPECT_EQ(CountAfter(1), 1u) << "whoever holds it may start it again";
        EXPECT_EQ(held->state, AudioState::Stopped);
    }

    TEST_F(AudioTest, AttachedSoundsFollowAndEndWithTheirObject)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& torch = scene.Add("Torch");
        torch.SetPosition({1, 2, 3});
        const auto fire = Play("event:/Fire");
        fire->AttachTo(torch);
        torch.SetPosition({4, 5, 6});
        Audio::Update(0.02);
        EXPECT_EQ(fire->position, Vector3(4, 5, 6));
        EXPECT_EQ(Audio::GetAttached(torch), std::vector{fire});
        torch.Destroy();
        Audio::Update(0.02);
        EXPECT_EQ(fire->state, AudioState::Stopping);
    }

    TEST_F(AudioTest, BanksComeAndGo)
    {
        EXPECT_THROW(Audio::FindEvent("event:/Lift"), AudioError);
        EXPECT_TRUE(Audio::IsAuthored("event:/Lift"));
        EXPECT_FALSE(Audio::IsAuthored("event:/Lost"));
        EXPECT_FALSE(Audio::LoadBank("Missing"));
        EXPECT_EQ(Log::TakeProblems().size(), 1u);

        EXPECT_TRUE(Audio::LoadBank("Level"));
        EXPECT_FALSE(Audio::IsBankLoaded("Level"));
        Audio::Update(0.02);
        Audio::Update(0.02);
        EXPECT_TRUE(Audio::HaveAllBanksLoaded());
        const auto lift = Play("event:/Lift"), shared = Play("event:/Shared");
        Audio::UnloadBank("Level");
        EXPECT_EQ(lift->state, AudioState::Stopped);
        EXPECT_EQ(shared->state, AudioState::Playing) << "the master bank holds it, too";
        EXPECT_THROW(Audio::FindEvent("event:/Lift"), AudioError);
    }

    // What the sound device would get: the loudest sample of each side.
    std::pair<float, float> Peaks(Mixer& mixer, double seconds)
    {
        std::vector<float> stereo(std::size_t(seconds * Mixer::rate) * 2);
        mixer.Fill(stereo.data(), int(stereo.size() / 2));
        std::pair<float, float> peaks;
        for (std::size_t i = 0; i < stereo.size(); i += 2)
            peaks = {std::max(peaks.first, std::abs(stereo[i])), std::max(peaks.second, std::abs(stereo[i + 1]))};
        return peaks;
    }

    std::shared_ptr<AudioEvent> Hum(AudioEventKind kind, float frequency)
    {
        auto event = std::make_shared<AudioEvent>();
        event->kind = kind;
        event->length = 0.5f;
        AudioTone tone;
        tone.frequency = frequency;
        tone.duration = 0.5f;
        tone.attack = tone.release = 0;
        event->tones = {tone};
        return event;
    }
    void SetVoice(Mixer& mixer, const Mixer::Voice& voice)
    {
        do // rendered elsewhere: heard as soon as it is there
            mixer.SetVoices({voice});
        while (mixer.IsPreparing());
        mixer.SetVoices({voice});
    }

    TEST(Mixer, MixesSidesAndFadesWhatStops)
    {
        Mixer mixer;
        const auto event = Hum(AudioEventKind::Looping, 440);
        SetVoice(mixer, {&mixer, event, 0, 1, 1});
        const auto [left, right] = Peaks(mixer, 0.1);
        EXPECT_LT(left, 0.001f);
        EXPECT_NEAR(right, std::tanh(0.5f), 0.02f);

        mixer.SetVoices({});
        EXPECT_GT(Peaks(mixer, 0.003).second, 0.2f) << "no click";
        Peaks(mixer, 0.1);
        EXPECT_LT(Peaks(mixer, 0.1).second, 0.001f);
    }

    TEST(Mixer, LoopsWithoutAGap)
    {
        Mixer mixer;
        const auto event = Hum(AudioEventKind::Looping, 100); // 50 whole waves
        std::vector<float> stereo;
        for (int frame = 0; frame < 90; ++frame) // a game's clock that jitters against the device's
        {
            const double time = frame / 60.0 + (frame % 3) * 0.01;
            SetVoice(mixer, {&mixer, event, std::fmod(time, 0.5), 1, 0});
            std::vector<float> part(735 * 2);
            mixer.Fill(part.data(), 735);
            stereo.insert(stereo.end(), part.begin(), part.end());
        }
        float jump = 0;
        for (std::size_t i = 2; i < stereo.size(); i += 2)
            jump = std::max(jump, std::abs(stereo[i] - stereo[i - 2]));
        EXPECT_LT(jump, 0.006f) << "the steepest step of the wave itself is 0.0036";
    }

    TEST(AudioEvent, LoopsRingOnIntoTheirBeginning)
    {
        AudioEvent event = *Hum(AudioEventKind::Looping, 440);
        event.tones[0].start = 0.4f;
        event.tones[0].duration = 0.1f;
        event.tones[0].release = 0.2f;
        const std::vector<float> samples = event.Render(1000);
        ASSERT_EQ(samples.size(), 500u);
        const auto loudest = [&](int from, int to)
        { return std::abs(*std::max_element(samples.begin() + from, samples.begin() + to)); };
        EXPECT_GT(loudest(0, 100), 0.2f);
        EXPECT_EQ(loudest(210, 390), 0);
    }

    TEST(AudioEvent, NotesHaveTheirPitchAndPlace)
    {
        AudioEvent event;
        AudioTone tone;
        tone.notes = "A4 . A3 -";
        tone.beat = 0.5f;
        tone.release = 0;
        event.tones = {tone};
        event.MeasureLength();
        EXPECT_FLOAT_EQ(event.GetLength(), 2);
        const std::vector<float> samples = event.Render(8000);
        const auto waves = [&](double from, double to)
        {
            int count = 0;
            for (auto i = std::size_t(from * 8000) + 1; i < std::size_t(to * 8000); ++i)
                count += samples[i - 1] < 0 && samples[i] >= 0;
            return count;
        };
        EXPECT_NEAR(waves(0, 0.5), 220, 2);
        EXPECT_EQ(waves(0.5, 1), 0);
        EXPECT_NEAR(waves(1, 2), 220, 2);
    }

    TEST_F(AudioTest, TheWorldHoldsItsBreathWhileTheGameIsPaused)
    {
        const auto fire = Play("event:/Fire"), music = Play("event:/Music");
        Audio::Update(0.5);
        Audio::Update(0.25, true);
        const auto film = Play("event:/Fire");
        Audio::Update(0.125, true);
        EXPECT_DOUBLE_EQ(fire->time, 0.5);
        EXPECT_DOUBLE_EQ(music->time, 0.875);
        EXPECT_DOUBLE_EQ(film->time, 0.125) << "begun in the pause: it belongs to what is shown there";
        Audio::Update(0.25);
        EXPECT_DOUBLE_EQ(fire->time, 0.75);
    }

    TEST_F(AudioTest, LongMusicGoesOnWhereItWasLeft)
    {
        for (const auto& [path, goesOnAt] : std::map<std::string, double>{{"event:/Music", 0}, {"event:/Theme", 0.5}})
        {
            const auto first = Play(path);
            Audio::Update(0.5);
            first->Stop();
            Audio::Update(0.25); // fades out
            EXPECT_EQ(Play(path)->time, goesOnAt) << path;
        }
    }

    TEST_F(AudioTest, VariantsTakeTurns)
    {
        const auto first = Play("event:/Step"), second = Play("event:/Step"), third = Play("event:/Step");
        EXPECT_NE(first->event->Render(8000), second->event->Render(8000));
        EXPECT_EQ(first->event, third->event);
        EXPECT_EQ(first->id, second->id);
    }

    // The first sound device fails as soon as it is written to. Equal sounds of one moment are no louder than one.
    TEST_F(AudioTest, IsHeardThroughTheNextSoundDevice)
    {
        const Files::Path heard = Files::GetTemporaryFolder() / ("zanthor-heard-" + std::to_string(getpid()));
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", "/dev/full", 1);
        const auto play = [](double seconds)
        {
            for (int i = 0; i < 30; ++i)
            {
                Audio::Update(seconds / 30);
                usleep(20000);
            }
        };
        Audio::Start(true);
        play(0.6);
        setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
        play(0.6);
        EXPECT_FALSE(Files::Exists(heard)) << "it isn't tried in every frame";
        Audio::Update(3);
        Audio::GetBus("bus:/Themes").volume = 0.5f;
        const auto music = Play("event:/Music"), again = Play("event:/Music");
        play(0.6);
        Audio::End();
        unsetenv("SDL_AUDIODRIVER");
        unsetenv("SDL_DISKAUDIOFILE");
        const std::string bytes = Files::Read(heard).text;
        Files::Delete(heard);
        float loudest = 0;
        for (std::size_t i = 0; i + sizeof(float) <= bytes.size(); i += sizeof(float))
        {
            float sample = 0;
            std::memcpy(&sample, &bytes[i], sizeof(sample));
            loudest = std::max(loudest, std::abs(sample));
        }
        EXPECT_NEAR(loudest, 0.125f, 0.01f) << "half the tone's volume, on both sides, through the bus";
    }
}
