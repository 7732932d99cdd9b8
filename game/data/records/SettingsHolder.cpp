/*
 * Gives the settings their first values and passes changes on to their signals. The volumes go
 * through ChangeVolume, the other setters through Change in the header; both store the value
 * before they raise the signal, so a follower that asks the holder sees the new one. Sensitivity
 * and opacity are stored as given, and the two clamped getters limit them on reading only.
 */
#include "game/data/records/SettingsHolder.h"

namespace
{
    constexpr float sensitivityThreshold = 0.1f, sensitivityFactor = 0.55f;

    // The comparison is exact, so the smallest difference counts as a change.
    void ChangeVolume(float& volume, float value, Signal<float>& changed)
    {
        if (volume == value)
            return;
        volume = value;
        changed.Raise(value);
    }
}

// Sets the fields past ChangeVolume, so no signal is raised and a follower has to ask for the
// volumes itself.
void SettingsHolder::Inject()
{
    Data().musicVolume = 1;
    Data().soundsVolume = 1;
}

// Fields that aren't set here keep the zero of the struct, so leftHanded begins as false.
SettingsData SettingsHolder::CreateDefault() const
{
    SettingsData data;
    data.sensitivity = 0.36f;
    data.controlsUIOpacity = data.mapUIOpacity = data.pointerUIOpacity = 1;
    data.music = data.sounds = true;
    data.musicVolume = data.soundsVolume = 1;
    return data;
}

void SettingsHolder::SetMusicVolume(float value) { ChangeVolume(Data().musicVolume, value, OnMusicVolumeChange); }
void SettingsHolder::SetSoundsVolume(float value) { ChangeVolume(Data().soundsVolume, value, OnSoundVolumeChange); }
void SettingsHolder::SetMusic(bool value) { Change(&SettingsData::music, value, OnMusicChange); }
void SettingsHolder::SetSounds(bool value) { Change(&SettingsData::sounds, value, OnSoundChange); }
void SettingsHolder::SetLeftHanded(bool value) { Change(&SettingsData::leftHanded, value, OnLeftHandedChanged); }
void SettingsHolder::SetSensitivity(float value) { Change(&SettingsData::sensitivity, value, OnSensitivityChange); }
void SettingsHolder::SetControlsUIOpacity(float value)
{
    Change(&SettingsData::controlsUIOpacity, value, OnControlsOpacityChanged);
}
void SettingsHolder::SetMapUIOpacity(float value) { Change(&SettingsData::mapUIOpacity, value, OnMapOpacityChanged); }
void SettingsHolder::SetPointerUIOpacity(float value)
{
    Change(&SettingsData::pointerUIOpacity, value, OnPointerOpacityChanged);
}

// The default 0.36 gives 0.198 and 0.09 gives the low limit 0.05. The threshold 0.1 itself gives
// 0.055, so the result is not below the limit.
float SettingsHolder::ClampedSensitivity()
{
    const float sensitivity = Sensitivity();
    return sensitivity < sensitivityThreshold ? SensitivityLowLimit : sensitivity * sensitivityFactor;
}

float SettingsHolder::ControlsUIOpacityClamped() { return std::clamp(ControlsUIOpacity(), MINOpacity, 1.0f); }
