#pragma once

#include "engine/base/Records.h"

#include <array>

// 128 bits that name an event, made from its path; all zero: none.
struct AudioEventId
{
    std::array<std::uint64_t, 2> bits{};
    static AudioEventId FromPath(const std::string& path);
    explicit operator bool() const { return bits[0] != 0 || bits[1] != 0; }
    auto operator<=>(const AudioEventId&) const = default;
};

// An event that a component or a setting names, written as its path.
struct AudioEventReference
{
    std::string path; // empty: unset
    explicit operator bool() const { return !path.empty(); }
    bool operator==(const AudioEventReference&) const = default;
};
template <>
struct Records::Custom<AudioEventReference>
{
    static bool Read(const JsonIn& in, AudioEventReference& value);
    static void Write(const JsonOut& out, const AudioEventReference& value) { out.Set(value.path); }
};

enum class AudioEventKind
{
    OneShot, // ends by itself
    Looping, // starts again at its end
    Sustained // goes on with its second half until it is stopped
};
BOOST_DESCRIBE_ENUM(AudioEventKind, OneShot, Looping, Sustained)

enum class AudioWave
{
    Sine,
    Triangle,
    Square,
    Saw,
    Noise
};
BOOST_DESCRIBE_ENUM(AudioWave, Sine, Triangle, Square, Saw, Noise)

// One voice of what stands in for a recording.
struct AudioTone
{
    AudioWave wave = AudioWave::Sine;
    // Either notes, each `beat` seconds long: "C4 E4 . C4+E4+G4 -" (two notes, a rest, a chord held for two beats),
    std::string notes;
    float beat = 0.25f;
    // ... or one sound that glides from one pitch to another.
    float frequency = 440, toFrequency = 0; // hertz; 0: stays
    float start = 0, duration = 0.2f; // seconds
    int repeats = 1; // of all this, a start `every` so many seconds
    float every = 0;

    float volume = 0.5f;
    float attack = 0.005f; // seconds of fading in
    float decay = 0; // seconds in which it falls to a third, like a plucked string; 0: holds
    float release = 0.05f; // seconds of fading out, after the note
    float cutoff = 0, toCutoff = 0; // hertz above which it is muffled; 0: none, and stays
    float wobble = 0, wobblePitch = 0, wobbleVolume = 0; // times a second; semitones up and down; 0 to 1
};
BOOST_DESCRIBE_STRUCT(AudioTone, (),
    (wave, notes, beat, frequency, toFrequency, start, duration, repeats, every, volume, attack, decay, release, cutoff,
        toCutoff, wobble, wobblePitch, wobbleVolume))

// What the game may turn while an event plays.
struct AudioParameter
{
    float value = 0; // at the start
    float volume = 1; // the event's, as a factor, when the parameter is 1
};
BOOST_DESCRIBE_STRUCT(AudioParameter, (), (value, volume))

// One sound or piece of music, as a bank authors it.
struct AudioEvent
{
    std::string bus = "bus:/Sounds";
    AudioEventKind kind = AudioEventKind::OneShot;
    bool is3D = false;
    bool isSnapshot = false; // a setting of the mixer, not a sound: `snapshot` by bus path
    float length = 0; // seconds; 0: as long as its tones
    float volume = 1;
    float range = 25; // metres beyond which a 3D event isn't heard
    int variants = 1; // of slightly different pitch and colour; they take turns
    std::map<std::string, float> snapshot;
    std::map<std::string, AudioParameter> parameters;
    std::vector<AudioTone> tones;

    std::vector<AudioEvent> others; // the variants beside this one
    std::uint32_t grain = 0; // of its noise

    float GetLength() const { return length; }
    void MeasureLength(); // from its tones, where none is given
    void MakeVariants();
    // What rings on beyond the end of a loop sounds at its beginning: no gap, no click.
    std::vector<float> Render(int rate) const;
};
BOOST_DESCRIBE_STRUCT(
    AudioEvent, (), (bus, kind, is3D, isSnapshot, length, volume, range, variants, snapshot, parameters, tones))
