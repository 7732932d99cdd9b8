#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace
{
    constexpr double largestDrift = 0.15; // seconds between a voice and the game's clock
    constexpr double latestStart = 0.5; // a sound that could be played only then still begins at its beginning
    constexpr float glide = 0.002f; // of volume and side, per sample: about a hundredth of a second
    constexpr float silence = 0.0005f;

    // Where a sound goes on after its end; its size when it doesn't.
    std::size_t LoopStart(const AudioEvent& event, std::size_t size)
    {
        return event.kind == AudioEventKind::Looping ? 0 : event.kind == AudioEventKind::Sustained ? size / 2 : size;
    }

    std::size_t PositionAt(double seconds, const AudioEvent& event, std::size_t size)
    {
        const auto position = std::size_t(std::max(0.0, seconds) * Mixer::rate);
        const std::size_t start = LoopStart(event, size);
        return position < size || start == size ? position : start + (position - size) % (size - start);
    }

    // Seconds between two places, the short way round a loop.
    double Drift(std::size_t a, std::size_t b, const AudioEvent& event, std::size_t size)
    {
        const std::size_t distance = a > b ? a - b : b - a, loop = size - LoopStart(event, size);
        return double(loop > distance ? std::min(distance, loop - distance) : distance) / Mixer::rate;
    }
}

Mixer::Mixer()
    : _renderer([this] { RenderOrders(); })
{
}

Mixer::~Mixer()
{
    {
        const std::lock_guard lock(_renderMutex);
        _isEnding = true;
    }
    _ordered.notify_one();
    _renderer.join();
}

void Mixer::RenderOrders()
{
    std::unique_lock lock(_renderMutex);
    while (true)
    {
        _ordered.wait(lock, [this] { return _isEnding || !_orders.empty(); });
        if (_isEnding)
            return;
        const std::shared_ptr<const AudioEvent> event = std::move(_orders.front());
        _orders.pop_front();
        lock.unlock();
        auto samples = std::make_shared<const std::vector<float>>(event->Render(rate));
        lock.lock();
        --_underway;
        if (const auto found = _rendered.find(event.get()); found != _rendered.end())
            found->second.samples = std::move(samples);
    }
}

Mixer::Samples Mixer::SamplesOf(const std::shared_ptr<const AudioEvent>& event, bool isUrgent)
{
    const std::lock_guard lock(_renderMutex);
    const auto [place, isNew] = _rendered.try_emplace(event.get(), Rendered{event, nullptr});
    if (isNew)
    {
        _orders.insert(isUrgent ? _orders.begin() : _orders.end(), event);
        ++_underway;
        _ordered.notify_one();
    }
    return place->second.samples;
}

void Mixer::Prepare(std::shared_ptr<const AudioEvent> event) { SamplesOf(event, false); }

bool Mixer::IsPreparing() const
{
    const std::lock_guard lock(_renderMutex);
    return _underway > 0;
}

void Mixer::Forget(const AudioEvent& event)
{
    const std::lock_guard lock(_renderMutex);
    _rendered.erase(&event);
}

void Mixer::SetVoices(const std::vector<Voice>& voices)
{
    _next.clear();
    for (const Voice& voice : voices)
        if (Samples samples = SamplesOf(voice.event, true))
            _next.push_back({std::move(samples), voice, 0, 0, voice.volume, voice.side, false});
    const std::lock_guard lock(_playingMutex);
    for (Playing& each : _next)
        Follow(each, _playing);
    for (Playing& old : _playing)
    {
        if (old.isKept)
            continue;
        const bool isAtItsEnd = LoopStart(*old.voice.event, old.samples->size()) == old.samples->size()
            && double(old.samples->size()) / rate - (old.voice.time - old.lateness) < largestDrift;
        if (old.voice.instance != nullptr && !isAtItsEnd)
            old.voice.volume = 0; // stopped, paused or muted: fades out at once, without a click
        old.voice.instance = nullptr;
        if (old.position < old.samples->size() && std::max(old.volume, old.voice.volume) > silence)
            _next.push_back(std::move(old));
    }
    for (Playing& each : _next)
        each.isKept = false;
    _playing.swap(_next);
}

// Goes on where the device has come meanwhile.
void Mixer::Follow(Playing& playing, std::vector<Playing>& before)
{
    const std::size_t size = playing.samples->size();
    for (Playing& old : before)
        if (!old.isKept && old.voice.instance == playing.voice.instance && old.samples == playing.samples
            && Drift(old.position, PositionAt(playing.voice.time - old.lateness, *playing.voice.event, size),
                   *playing.voice.event, size)
                < largestDrift)
        {
            playing.position = old.position;
            playing.lateness = old.lateness;
            playing.volume = old.volume;
            playing.side = old.side;
            old.isKept = true;
            return;
        }
    if (playing.voice.time < latestStart)
        playing.lateness = playing.voice.time;
    else
    {
        playing.position = PositionAt(playing.voice.time, *playing.voice.event, size);
        playing.volume = 0;
    }
}

void Mixer::Fill(float* stereo, int frames)
{
    std::fill_n(stereo, frames * 2, 0.0f);
    const std::lock_guard lock(_playingMutex);
    for (Playing& playing : _playing)
    {
        const std::vector<float>& samples = *playing.samples;
        for (int i = 0; i < frames; ++i)
        {
            if (playing.position >= samples.size())
            {
                playing.position = LoopStart(*playing.voice.event, samples.size());
                if (playing.position >= samples.size())
                    break;
            }
            playing.volume += (playing.voice.volume - playing.volume) * glide;
            playing.side += (playing.voice.side - playing.side) * glide;
            const float value = samples[playing.position++] * playing.volume;
            stereo[i * 2] += value * (1 - playing.side) / 2;
            stereo[i * 2 + 1] += value * (1 + playing.side) / 2;
        }
    }
    for (int i = 0; i < frames * 2; ++i)
        stereo[i] = std::tanh(stereo[i]); // loud moments don't clip
}
