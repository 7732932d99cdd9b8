#include "engine/audio/Mixer.h"

#include "engine/base/Log.h"

#include <SDL.h>
#include <mutex>

namespace
{
    constexpr int rate = 44100;
    constexpr double largestDrift = 0.15; // seconds between a voice and the game's clock

    class DeviceMixer : public Mixer
    {
    public:
        ~DeviceMixer() override
        {
            if (_device != 0)
                SDL_CloseAudioDevice(_device);
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
        }

        bool Start()
        {
            if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
                return false;
            SDL_AudioSpec wanted = {};
            wanted.freq = rate;
            wanted.format = AUDIO_F32SYS;
            wanted.channels = 2;
            wanted.samples = 1024;
            wanted.callback = [](void* self, Uint8* stream, int length) {
                static_cast<DeviceMixer*>(self)->Fill(
                    reinterpret_cast<float*>(stream), length / int(2 * sizeof(float)));
            };
            wanted.userdata = this;
            _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
            if (_device != 0)
                SDL_PauseAudioDevice(_device, 0);
            return _device != 0;
        }

        void SetVoices(std::vector<Voice> voices) override
        {
            std::vector<Playing> next;
            for (const Voice& voice : voices)
            {
                Samples samples = SamplesOf(voice.event); // a first playing renders it here, not in the device's thread
                next.push_back({std::move(samples), voice, voice.time * rate, voice.volume});
            }
            const std::lock_guard lock(_mutex);
            for (Playing& each : next) // where the device has come meanwhile
                for (const Playing& old : _playing)
                    if (old.voice.instance == each.voice.instance && old.samples == each.samples
                        && std::abs(old.position / rate - each.voice.time) < largestDrift)
                        each.position = old.position, each.volume = old.volume;
            _playing.swap(next);
        }

    private:
        using Samples = std::shared_ptr<const std::vector<float>>;
        struct Playing
        {
            Samples samples;
            Voice voice;
            double position;
            float volume; // glides to the voice's
        };

        Samples SamplesOf(const std::shared_ptr<const AudioEvent>& event)
        {
            Samples& samples = _rendered[event];
            if (samples == nullptr)
                samples = std::make_shared<const std::vector<float>>(event->Render(rate));
            return samples;
        }

        void Fill(float* stream, int frames)
        {
            std::fill_n(stream, frames * 2, 0.0f);
            const std::lock_guard lock(_mutex);
            for (Playing& playing : _playing)
                for (int i = 0; i < frames; ++i)
                {
                    auto index = std::size_t(playing.position);
                    if (index >= playing.samples->size())
                    {
                        if (!playing.voice.isLooping || playing.samples->empty())
                            break;
                        playing.position = 0;
                        index = 0;
                    }
                    playing.volume += (playing.voice.volume - playing.volume) * 0.002f;
                    const float value = (*playing.samples)[index] * playing.volume;
                    stream[i * 2] += value * (1 - playing.voice.side) / 2;
                    stream[i * 2 + 1] += value * (1 + playing.voice.side) / 2;
                    playing.position += 1;
                }
            for (int i = 0; i < frames * 2; ++i)
                stream[i] = std::tanh(stream[i]); // loud moments don't clip
        }

        SDL_AudioDeviceID _device = 0;
        std::mutex _mutex;
        std::vector<Playing> _playing;
        std::map<std::shared_ptr<const AudioEvent>, Samples> _rendered;
    };
}

std::unique_ptr<Mixer> Mixer::Open()
{
    auto mixer = std::make_unique<DeviceMixer>();
    if (mixer->Start())
        return mixer;
    Log::Warning(std::string("no sound device: ") + SDL_GetError());
    return nullptr;
}
