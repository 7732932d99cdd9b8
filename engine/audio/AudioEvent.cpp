#include "engine/audio/AudioEvent.h"

#include "engine/platform/Cryptography.h"

#include <cmath>
#include <cstring>
#include <sstream>

namespace
{
    constexpr float turn = 6.2831853f;

    struct Note
    {
        float start, duration, frequency, toFrequency;
    };

    // "C#4" in hertz; 0 for what is no note.
    float FrequencyOf(const std::string& name)
    {
        static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; // A to G, from C
        if (name.size() < 2 || name[0] < 'A' || name[0] > 'G')
            return 0;
        const int sign = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
        const int step = steps[name[0] - 'A'] + sign;
        return 440 * std::exp2(float(step - 9 + (name.back() - '4') * 12) / 12);
    }

    std::vector<Note> NotesOf(const AudioTone& tone, float& end)
    {
        std::vector<Note> once;
        float time = 0;
        if (tone.notes.empty())
        {
            once.push_back(
                {0, tone.duration, tone.frequency, tone.toFrequency > 0 ? tone.toFrequency : tone.frequency});
            time = tone.duration;
        }
        std::size_t lastChord = 0;
        std::istringstream words(tone.notes);
        for (std::string word; words >> word; time += tone.beat)
        {
            if (word == "-")
            {
                for (std::size_t i = lastChord; i < once.size(); ++i)
                    once[i].duration += tone.beat;
                continue;
            }
            lastChord = once.size();
            std::istringstream chord(word);
            for (std::string name; std::getline(chord, name, '+');)
                if (const float frequency = FrequencyOf(name); frequency > 0)
                    once.push_back({time, tone.beat, frequency, frequency});
        }
        std::vector<Note> all;
        for (int i = 0; i < std::max(1, tone.repeats); ++i)
            for (Note note : once)
            {
                note.start += tone.start + float(i) * tone.every;
                all.push_back(note);
            }
        end = tone.start + float(std::max(1, tone.repeats) - 1) * tone.every + time;
        return all;
    }

    float Sample(AudioWave wave, float phase, std::uint32_t& noise)
    {
        switch (wave)
        {
            case AudioWave::Sine:
                return std::sin(phase * turn);
            case AudioWave::Triangle:
                return 4 * std::abs(phase - 0.5f) - 1;
            case AudioWave::Square:
                return phase < 0.5f ? 0.6f : -0.6f;
            case AudioWave::Saw:
                return phase * 1.4f - 0.7f;
            case AudioWave::Noise:
                noise = noise * 1664525 + 1013904223;
                return float(noise >> 8) / float(1 << 23) - 1;
        }
        return 0;
    }
}

AudioEventId AudioEventId::FromPath(const std::string& path)
{
    AudioEventId id;
    if (!path.empty())
        std::memcpy(id.bits.data(), Cryptography::Md5(path).data(), sizeof(id.bits));
    return id;
}

void AudioEvent::MeasureLength()
{
    if (length > 0)
        return;
    for (const AudioTone& tone : tones)
    {
        float end = 0;
        NotesOf(tone, end);
        length = std::max(length, end + (kind == AudioEventKind::Looping ? 0 : tone.release));
    }
}

void AudioEvent::MakeVariants()
{
    for (int i = 1; i < variants; ++i)
    {
        AudioEvent other = *this;
        other.others.clear();
        other.grain = std::uint32_t(i);
        const float change = 1 + 0.12f * float((i + 1) / 2) * (i % 2 == 0 ? -1.0f : 1.0f); // higher, lower, …
        for (AudioTone& tone : other.tones)
            for (float* each : {&tone.frequency, &tone.toFrequency, &tone.cutoff, &tone.toCutoff})
                *each *= change;
        others.push_back(std::move(other));
    }
}

std::vector<float> AudioEvent::Render(int rate) const
{
    std::vector<float> samples(std::size_t(std::max(1.0f, std::round(length * float(rate)))));
    const float step = 1 / float(rate);
    std::uint32_t noise = 12345 + grain * 7919;
    for (const AudioTone& tone : tones)
    {
        float end = 0;
        for (const Note& note : NotesOf(tone, end))
        {
            const auto first = std::size_t(note.start * float(rate));
            const auto count = std::size_t((note.duration + tone.release) * float(rate));
            float phase = 0, smooth = 0, smoother = 0;
            for (std::size_t i = 0; i < count; ++i)
            {
                std::size_t index = first + i;
                if (index >= samples.size())
                {
                    if (kind != AudioEventKind::Looping)
                        break;
                    index %= samples.size();
                }
                const float time = float(i) * step, way = std::min(1.0f, time / note.duration);
                const float swing = tone.wobble > 0 ? std::sin(time * tone.wobble * turn) : 0;
                float frequency = note.frequency + (note.toFrequency - note.frequency) * way;
                if (tone.wobblePitch != 0)
                    frequency *= std::exp2(swing * tone.wobblePitch / 12);
                phase += frequency * step;
                phase -= std::floor(phase);
                float value = Sample(tone.wave, phase, noise);
                if (tone.cutoff > 0)
                {
                    const float cutoff = tone.cutoff + (tone.toCutoff > 0 ? tone.toCutoff - tone.cutoff : 0) * way;
                    const float follow = std::min(1.0f, cutoff * turn * step);
                    smooth += follow * (value - smooth);
                    smoother += follow * (smooth - smoother);
                    value = smoother;
                }
                float envelope = tone.attack > 0 ? std::min(1.0f, time / tone.attack) : 1;
                if (tone.decay > 0)
                    envelope *= std::exp(-time / tone.decay);
                if (time > note.duration)
                    envelope *= std::max(0.0f, 1 - (time - note.duration) / tone.release);
                envelope *= 1 - tone.wobbleVolume * (0.5f + 0.5f * swing);
                samples[index] += value * envelope * tone.volume * volume;
            }
        }
    }
    return samples;
}
