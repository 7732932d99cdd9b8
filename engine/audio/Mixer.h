#pragma once

#include "engine/audio/AudioEvent.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

// Mixes what plays into one stereo stream. The game says what should sound; the sound device takes the samples, in a
// thread of its own. Events are rendered in a third one: nobody waits for them.
class Mixer
{
public:
    static constexpr int rate = 44100;

    struct Voice
    {
        const void* instance; // tells the voices apart
        std::shared_ptr<const AudioEvent> event;
        double time; // where it should be; followed loosely, so that nothing crackles
        float volume, side; // side: -1 left, 1 right
    };

    Mixer();
    ~Mixer();
    void SetVoices(const std::vector<Voice>& voices);
    void Fill(float* stereo, int frames);

    void Prepare(std::shared_ptr<const AudioEvent> event); // renders it before it is played
    bool IsPreparing() const;
    void Forget(const AudioEvent& event);

private:
    using Samples = std::shared_ptr<const std::vector<float>>;
    struct Playing
    {
        Samples samples;
        Voice voice; // without an instance: fading out, or playing its last moment
        std::size_t position;
        double lateness; // it began so many seconds behind the game's clock
        float volume, side; // glide to the voice's
        bool isKept;
    };
    struct Rendered
    {
        std::shared_ptr<const AudioEvent> event;
        Samples samples; // null: under way
    };

    Samples SamplesOf(const std::shared_ptr<const AudioEvent>& event, bool isUrgent);
    void RenderOrders();
    void Follow(Playing& playing, std::vector<Playing>& before);

    std::mutex _playingMutex;
    std::vector<Playing> _playing, _next;

    mutable std::mutex _renderMutex;
    std::condition_variable _ordered;
    std::map<const AudioEvent*, Rendered> _rendered;
    std::deque<std::shared_ptr<const AudioEvent>> _orders;
    std::size_t _underway = 0;
    bool _isEnding = false;
    std::thread _renderer;
};
