#pragma once

#include "game/data/DataHolder.h"

// The player's settings.
struct SettingsData
{
    float sensitivity = 0;
    float controlsUIOpacity = 0;
    float mapUIOpacity = 0;
    float pointerUIOpacity = 0;
    bool music = false;
    bool sounds = false;
    float musicVolume = 0;
    float soundsVolume = 0;
    bool leftHanded = false;
    int countMainMenuLoad = 0;
    bool operator==(const SettingsData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SettingsData, (),
    (sensitivity, controlsUIOpacity, mapUIOpacity, pointerUIOpacity, music, sounds, musicVolume, soundsVolume,
        leftHanded, countMainMenuLoad))

// What the audio system follows.
struct IAudioSettingsHolder
{
    virtual ~IAudioSettingsHolder() = default;
    virtual float MusicVolume() = 0;
    virtual float SoundsVolume() = 0;
    virtual bool Music() = 0;
    virtual bool Sounds() = 0;

    Signal<bool> OnSoundChange, OnMusicChange;
    Signal<float> OnSoundVolumeChange, OnMusicVolumeChange;
};

// Every setter saves at once and tells its followers, also when the value is the old one; only the two volumes compare
// first and leave the saving to the next frame.
class SettingsHolder : public Extends<DataHolder<SettingsData>, IAudioSettingsHolder>
{
public:
    using Extends::Extends;
    void Inject(); // every start runs at full volume

    float MusicVolume() override { return Data().musicVolume; }
    float SoundsVolume() override { return Data().soundsVolume; }
    bool Music() override { return Data().music; }
    bool Sounds() override { return Data().sounds; }
    float Sensitivity() { return Data().sensitivity; }
    float ControlsUIOpacity() { return Data().controlsUIOpacity; }
    float MapUIOpacity() { return Data().mapUIOpacity; }
    float PointerUIOpacity() { return Data().pointerUIOpacity; }
    bool LeftHanded() { return Data().leftHanded; }

    void SetMusicVolume(float value);
    void SetSoundsVolume(float value);
    void SetMusic(bool value);
    void SetSounds(bool value);
    void SetSensitivity(float value);
    void SetControlsUIOpacity(float value);
    void SetMapUIOpacity(float value);
    void SetPointerUIOpacity(float value);
    void SetLeftHanded(bool value);

    float ClampedSensitivity(); // as the player's look takes it
    float ControlsUIOpacityClamped(); // as windows apply it

    Signal<float> OnSensitivityChange, OnControlsOpacityChanged, OnMapOpacityChanged, OnPointerOpacityChanged;
    Signal<bool> OnLeftHandedChanged;

    static constexpr float MINOpacity = 0.2f;
    static constexpr float SensitivityLowLimit = 0.05f;

protected:
    SettingsData CreateDefault() const override;

private:
    template <class T>
    void Change(T SettingsData::*field, T value, Signal<T>& changed)
    {
        Data().*field = value;
        Save();
        changed.Raise(value);
    }
};
