/*
 * Separates what callers hear and steer from the audio engine: they ask IAudioSystem for a sound
 * and get an IClipHolder to stop, pause or query it. AudioEventClipHolder does this by keeping at
 * most one instance at a time, made by Play and given up by Stop. AudioEventSystem starts the
 * holders, keeps the one for the theme itself and hands out the others. Null comes back for an
 * empty path, so callers check before use.
 */
#pragma once

#include "engine/audio/Audio.h"
#include "engine/frame/Frame.h"
#include "game/core/pause/ActionQueueCounterToggle.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/SettingsHolder.h"

// One sound that somebody has started.
struct IClipHolder
{
    virtual ~IClipHolder() = default;
    virtual void Play() = 0;
    virtual void Stop() = 0;
    virtual bool IsPlaying() const = 0; // false for a one-shot sound: it plays out on its own
    virtual bool IsPaused() const = 0;
    virtual void Pause() = 0;
    virtual void UnPause() = 0;
    virtual float GetClipLength() const = 0; // seconds; 0 before the first play
};
using ClipHolderPointer = std::shared_ptr<IClipHolder>;

class AudioEventClipHolder : public IClipHolder
{
public:
    // A null transform makes a 3D event play at position; for an event that is not 3D neither is
    // used.
    AudioEventClipHolder(AudioEventId eventGuid, Transform* transform, const Vector3& position);
    void Play() override;
    void Stop() override;
    bool IsPlaying() const override;
    bool IsPaused() const override;
    void Pause() override;
    void UnPause() override;
    float GetClipLength() const override;
    void SetParameter(const std::string& name, float value);

private:
    AudioEventId _eventGuid;
    // Goes before _position when both are set.
    Ref<Transform> _transform;
    Vector3 _position;
    // Null before the first play, after Stop and after the start of a one-shot.
    AudioInstancePointer _instance;
    // Found by the first Play and kept after Stop, so the clip length stays known.
    std::shared_ptr<const AudioEvent> _eventDescription;
    bool isOneshot = false;
};

namespace AudioEventExtensions
{
    std::string GetPath(const AudioEventReference& reference); // empty: unset, or in no loaded bank
    void Stop(AudioInstancePointer& instance); // fades out
}

// Plays sounds and music by event path ("event:/UI/Button"), keeps one music theme, mutes by owner.
struct IAudioSystem
{
    virtual ~IAudioSystem() = default;
    virtual void PlayMusic(const std::string& path) = 0; // empty: none; the theme that plays already goes on
    virtual void StopMusic() = 0;
    virtual void SetPauseMusic(bool pause) = 0;
    // An unknown path throws AudioError.
    virtual ClipHolderPointer PlaySound(const std::string& path) = 0;
    virtual ClipHolderPointer PlaySound3DAtTransform(const std::string& path, Transform& transform) = 0;
    virtual ClipHolderPointer PlaySound3DAtPosition(const std::string& path, const Vector3& position) = 0;
    virtual void StopSound3DAtTransform(const std::string& path, Transform& transform) = 0; // empty: all sounds there
    virtual void MuteMusic(bool mute, Object* owner) = 0;
    virtual void MuteSounds(bool mute, Object* owner) = 0;
    virtual std::string CurrentThemeClip() const = 0;
    virtual bool IsInit() const = 0;
};

class AudioEventSystem : public Implements<IAudioSystem, IDisposable>
{
public:
    AudioEventSystem(IAudioSettingsHolder& settingsHolder, TimeManager& timeManager);

    void PlayMusic(const std::string& path) override;
    void StopMusic() override;
    void SetPauseMusic(bool pause) override;
    ClipHolderPointer PlaySound(const std::string& path) override;
    ClipHolderPointer PlaySound3DAtTransform(const std::string& path, Transform& transform) override;
    ClipHolderPointer PlaySound3DAtPosition(const std::string& path, const Vector3& position) override;
    void StopSound3DAtTransform(const std::string& path, Transform& transform) override;
    void MuteMusic(bool mute, Object* owner) override { _muteMusicCount.SetToggle(mute, owner); }
    void MuteSounds(bool mute, Object* owner) override { _muteSoundCount.SetToggle(mute, owner); }
    // Not part of IAudioSystem: HandleSounds calls it together with MuteSounds, under the same
    // owner.
    void MuteCinematic(bool mute, Object* owner) { _muteCinematicCount.SetToggle(mute, owner); }
    std::string CurrentThemeClip() const override { return _currentThemeClipName; }
    bool IsInit() const override { return Audio::HaveAllBanksLoaded(); }

    // Looks further than IsInit: with all banks loaded it still says true while sample data loads.
    bool IsBanksLoading() const { return !Audio::HaveAllBanksLoaded() || Audio::IsAnySampleDataLoading(); }
    // An empty list ends at once, without waiting for loads that others began.
    Task<> LoadBanks(std::vector<std::string> names, bool preloadSamples = false);
    void UnloadBanks(const std::vector<std::string>& names);
    void Dispose() override;

private:
    ClipHolderPointer Start(const std::string& path, Transform* transform, const Vector3& position);
    void HandleMusic(bool isOn);
    void HandleSounds(bool isOn);
    void HandleMusicVolume(float volume);
    void HandleSoundsVolume(float volume);
    void HandlePause() { SetGamePaused(1); }
    void HandleResume() { SetGamePaused(0); }
    void SetGamePaused(float value);

    // Empty when no theme is kept; PlayMusic compares with it to let the same theme go on.
    std::string _currentThemeClipName;
    std::shared_ptr<AudioEventClipHolder> _currentThemeClip;
    // One toggle for each bus, so muting one leaves the others as they are.
    ActionQueueCounterToggle _muteMusicCount, _muteSoundCount, _muteCinematicCount;
    // Not owned: both references must stay valid until Dispose has removed the handlers.
    IAudioSettingsHolder& _settingsHolder;
    TimeManager& _timeManager;
};
