#include "engine/audio/AudioEvent.h"

#include "engine/platform/Cryptography.h"

#include <cmath>
#include <cstring>

namespace
{
    struct Note
    {
        float start, duration, frequency, toFrequency;
    };

    // "C#4" in hertz; 0 for a rest.
    float FrequencyOf(const std::string& name)
    {
        static const int steps[] = {9, 11, 0, 2, 4, 5, 7}; // A to G, from C
        if (name.size() < 2 || name[0] < 'A' || name[0] > 'G')
            return 0;
        int step = steps[name[0] - 'A'];
        step += name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
        return 440 * std::pow(2.0f, float(step - 9 + (name.back() - '4') * 12) / 12);
    }

    std::vector<Note> NotesOf(const AudioTone& tone)
    {
        if (tone.notes.empty())
            return {
                {tone.start, tone.duration, tone.frequency, tone.toFrequency > 0 ? tone.toFrequency : tone.frequency}};
        std::vector<Note> notes;
        float time = tone.start;
        std::string word;
        for (const char letter : tone.notes + " ")
        {
            if (letter != ' ')
            {
                word += letter;
                continue;
            }
            if (word.empty())
                continue;
            if (word == "-" && !notes.empty())
                notes.back().duration += tone.beat;
            else if (const float frequency = FrequencyOf(word); frequency > 0)
                notes.push_back({time, tone.beat, frequency, frequency});
            time += tone.beat;
            word.clear();
        }
        return notes;
    }

    float EndOf(const AudioTone& tone)
    {
        if (tone.notes.empty())
            return tone.start + tone.duration;
        float beats = 0;
        for (std::size_t i = 0; i < tone.notes.size(); ++i)
            beats += tone.notes[i] != ' ' && (i == 0 || tone.notes[i - 1] == ' ');
        return tone.start + beats * tone.beat;
    }

    float Sample(const std::string& wave, float phase, std::uint32_t& noise)
    {
        phase -= std::floor(phase);
        if (wave == "square")
            return phase < 0.5f ? 0.7f : -0.7f;
        if (wave == "saw")
            return phase * 2 - 1;
        if (wave == "triangle")
            return 4 * std::abs(phase - 0.5f) - 1;
        if (wave == "noise")
        {
            noise = noise * 1664525 + 1013904223;
            return float(noise >> 8) / float(1 << 23) - 1;
        }
        return std::sin(phase * 6.2831853f);
    }
}

AudioEventId AudioEventId::FromPath(const std::string& path)
{
    AudioEventId id;
    if (!path.empty())
        std::memcpy(id.bits.data(), Cryptography::Md5(path).data(), sizeof(id.bits));
    return id;
}

float AudioEvent::GetLength() const
{
    float end = length;
    if (length == 0)
        for (const AudioTone& tone : tones)
            end = std::max(end, EndOf(tone));
    return end;
}

std::vector<float> AudioEvent::Render(int rate) const
{
    std::vector<float> samples(std::size_t(GetLength() * float(rate)) + 1);
    for (const AudioTone& tone : tones)
    {
        std::uint32_t noise = 12345;
        float smoothed = 0;
        const float smoothing = tone.cutoff > 0 ? 1 - std::exp(-6.2831853f * tone.cutoff / float(rate)) : 1;
        for (const Note& note : NotesOf(tone))
        {
            const auto first = std::size_t(note.start * float(rate));
            const auto count = std::size_t(note.duration * float(rate));
            float phase = 0;
            for (std::size_t i = 0; i < count && first + i < samples.size(); ++i)
            {
                const float time = float(i) / float(rate), left = note.duration - time;
                const float way = time / note.duration;
                phase += (note.frequency + (note.toFrequency - note.frequency) * way) / float(rate);
                float envelope = tone.attack > 0 ? std::min(1.0f, time / tone.attack) : 1;
                if (tone.release > 0)
                    envelope *= std::min(1.0f, left / tone.release);
                smoothed += smoothing * (Sample(tone.wave, phase, noise) - smoothed);
                samples[first + i] += smoothed * envelope * tone.volume * volume;
            }
        }
    }
    return samples;
}
