#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/base/Object.h"

#include <stdexcept>

class Transform;

struct AudioError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

enum class AudioState
{
    Playing,
    Sustaining,
    Stopping,
    Stopped
};

// One playing of an event. A released one plays to its end and is gone then; holders' pointers just stop being valid.
class AudioInstance
{
public:
    void Start();
    void Stop(bool allowFadeOut = true);
    void Release() { isReleased = true; }
    void SetPaused(bool isPaused) { this->isPaused = isPaused; }
    bool SetParameter(const std::string& name, float value); // false: the event has no such parameter
    void SetPosition(const Vector3& where) { position = where; }
    void AttachTo(Transform& transform); // follows it, ends with it

    AudioEventId id;
    std::shared_ptr<const AudioEvent> event;
    AudioState state = AudioState::Stopped;
    bool isPaused = false, isReleased = false, isAttached = false;
    bool isHeld = false; // with the world, while the game is paused
    Ref<Transform> attachment;
    Vector3 position;
    std::map<std::string, float> parameters;
    double time = 0;
    float fade = 1;
};
using AudioInstancePointer = std::shared_ptr<AudioInstance>;

// Plays events from banks: content/audio/<bank>.json. It mixes and is heard where there is a device; the same clockwork
// runs without one. Nothing has to be started for it: the master bank is there as soon as somebody asks for an event.
namespace Audio
{
    inline const std::string masterBank = "Master"; // always there: loaded by Start

    void Start(bool isHeard);
    void End();
    // Once per frame, in unscaled time. While the game is paused, sounds of the world hold: what has a place, and
    // loops. Music goes on, and so does what begins with the pause or in it: it belongs to a window or a film.
    void Update(double seconds, bool isGamePaused = false);
    void SetPaused(bool isPaused); // all of it, while the game is suspended
    void SetListener(const Vector3& position, const Vector3& right);

    // Unknown to the loaded banks: AudioError.
    AudioEventId FindEvent(const std::string& path);
    bool IsAuthored(const std::string& path); // in any bank, loaded or not
    std::shared_ptr<const AudioEvent> GetDescription(const AudioEventId& id);
    std::string GetPath(const AudioEventId& id); // empty when no loaded bank has it
    AudioInstancePointer CreateInstance(const AudioEventId& id);
    std::vector<AudioInstancePointer> GetAttached(const Transform& transform);
    const std::vector<AudioInstancePointer>& GetPlaying();

    struct Bus
    {
        float volume = 1;
        bool isMuted = false, isPaused = false;
    };
    // Remembered until the banks are there. An unknown path is a bus nobody hears.
    Bus& GetBus(const std::string& path);

    // A missing bank is logged and skipped. Loading takes a few frames; with samples, until all its events could be
    // heard at once.
    bool LoadBank(const std::string& name, bool withSamples = false);
    void UnloadBank(const std::string& name);
    bool IsBankLoaded(const std::string& name);
    bool HaveAllBanksLoaded();
    bool IsAnySampleDataLoading();
    std::vector<std::string> ListEvents(const std::string& bank); // of the file, loaded or not
}
