#include "engine/audio/SoundDevice.h"

#include "engine/audio/Mixer.h"
#include "engine/base/Log.h"

#include <SDL.h>

namespace
{
    class SdlSoundDevice : public SoundDevice
    {
    public:
        explicit SdlSoundDevice(Mixer& mixer)
        {
            if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
                return;
            _isInitialised = true;
            SDL_AudioSpec wanted = {};
            wanted.freq = Mixer::rate;
            wanted.format = AUDIO_F32SYS;
            wanted.channels = 2;
            wanted.samples = 1024;
            wanted.callback = [](void* mixer, Uint8* stream, int length)
            { static_cast<Mixer*>(mixer)->Fill(reinterpret_cast<float*>(stream), length / int(2 * sizeof(float))); };
            wanted.userdata = &mixer;
            _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
            if (_device != 0)
                SDL_PauseAudioDevice(_device, 0);
        }
        ~SdlSoundDevice() override
        {
            if (_device != 0)
                SDL_CloseAudioDevice(_device);
            if (_isInitialised)
                SDL_QuitSubSystem(SDL_INIT_AUDIO);
        }
        bool IsLost() const override { return SDL_GetAudioDeviceStatus(_device) == SDL_AUDIO_STOPPED; }
        void SetPaused(bool isPaused) override { SDL_PauseAudioDevice(_device, isPaused ? 1 : 0); }
        bool IsOpen() const { return _device != 0; }

    private:
        SDL_AudioDeviceID _device = 0;
        bool _isInitialised = false;
    };
}

std::unique_ptr<SoundDevice> SoundDevice::Open(Mixer& mixer)
{
    auto device = std::make_unique<SdlSoundDevice>(mixer);
    if (device->IsOpen())
        return device;
    Log::Warning(std::string("no sound device: ") + SDL_GetError());
    return nullptr;
}

bool SoundDevice::IsAnyThere()
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return false;
    const bool isAnyThere = SDL_GetNumAudioDevices(0) != 0; // below 0: it can't say
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return isAnyThere;
}
