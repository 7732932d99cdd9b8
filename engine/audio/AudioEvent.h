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

enum class AudioEventKind
{
    OneShot, // ends by itself
    Looping, // starts again at its end
    Sustained // holds its last moment until it is stopped
};
BOOST_DESCRIBE_ENUM(AudioEventKind, OneShot, Looping, Sustained)

// What stands in for a recording: one voice of a tone.
struct AudioTone
{
    std::string wave = "sine"; // sine, square, saw, triangle, noise
    // Either notes, "C4 E4 . G4 -" (a rest, a held note), each `beat` seconds long,
    std::string notes;
    float beat = 0.25f;
    // ... or one sound that glides from one pitch to another.
    float frequency = 440, toFrequency = 0;
    float start = 0, duration = 0.2f;
    float attack = 0.005f, release = 0.1f; // seconds of fading in and out, per note
    float volume = 0.5f;
    float cutoff = 0; // low-pass in hertz; 0: none
};
BOOST_DESCRIBE_STRUCT(
    AudioTone, (), (wave, notes, beat, frequency, toFrequency, start, duration, attack, release, volume, cutoff))

// One sound or piece of music, as a bank authors it.
struct AudioEvent
{
    std::string bus = "bus:/Sounds";
    AudioEventKind kind = AudioEventKind::OneShot;
    bool is3D = false;
    bool isSnapshot = false; // a setting of the mixer, not a sound: `snapshot` by bus path
    float length = 0; // seconds; 0: as long as its tones
    float volume = 1;
    float range = 25; // beyond it a 3D event isn't heard
    std::map<std::string, float> snapshot;
    std::map<std::string, float> parameters; // with their first values; "gamePaused" quietens a theme
    std::vector<AudioTone> tones;

    float GetLength() const;
    std::vector<float> Render(int rate) const;
};
BOOST_DESCRIBE_STRUCT(AudioEvent, (), (bus, kind, is3D, isSnapshot, length, volume, range, snapshot, parameters, tones))
