/*
 * Plays event paths through holders and drives the state of three buses from settings and mute
 * owners. The play methods turn a path into an event id and a holder, whose Play finds the
 * description, makes an instance when there is none and starts it. Settings reach the buses by
 * signals: on and off pass through the mute toggles, while volumes are written straight to the
 * bus. One theme is kept as a holder with its path, and pause and resume reach it as a parameter.
 * Dispose has to run to undo the constructor's subscriptions.
 */
#include "game/core/audio/AudioEventSystem.h"

#include "engine/scene/Transform.h"

namespace
{
    const std::string themesBus = "bus:/Themes", soundsBus = "bus:/Sounds", cinematicBus = "bus:/Cinematic";

    // Captures the bus name by reference, so the string must live as long as the toggle; the
    // file's constants do.
    void FollowMute(ActionQueueCounterToggle& toggle, const std::string& bus)
    {
        toggle.ToggleChange.Add(&toggle, [&bus](bool isMuted) { Audio::GetBus(bus).isMuted = isMuted; });
    }
}

std::string AudioEventExtensions::GetPath(const AudioEventReference& reference)
{
    return Audio::GetPath(AudioEventId::FromPath(reference.path));
}

// Sets the caller's own pointer to null, so a second stop of the same variable does nothing.
void AudioEventExtensions::Stop(AudioInstancePointer& instance)
{
    if (instance == nullptr)
        return;
    instance->Stop();
    instance->Release();
    instance = nullptr;
}

AudioEventClipHolder::AudioEventClipHolder(AudioEventId eventGuid, Transform* transform, const Vector3& position)
    : _eventGuid(eventGuid)
    , _transform(transform)
    , _position(position)
{
}

void AudioEventClipHolder::Play()
{
    // An empty id is passed over in silence, while a set id without a description throws.
    if (!_eventGuid)
        return;
    if (_eventDescription == nullptr)
        _eventDescription = Audio::GetDescription(_eventGuid);
    if (_eventDescription == nullptr)
        throw AudioError("Event not found");
    // A snapshot leaves isOneshot false, so its instance is kept and can be stopped later.
    if (!_eventDescription->isSnapshot)
        isOneshot = _eventDescription->kind == AudioEventKind::OneShot;
    // An instance from an earlier play is started again without being placed anew; a one-shot left
    // none, so each of its plays makes a new one.
    if (_instance == nullptr)
    {
        _instance = Audio::CreateInstance(_eventGuid);
        if (_eventDescription->is3D && _transform)
            _instance->AttachTo(*_transform);
        else if (_eventDescription->is3D)
            _instance->SetPosition(_position);
    }
    _instance->Start();
    // Released right after the start: from here Stop, Pause and SetParameter find no instance and
    // do nothing.
    if (isOneshot)
    {
        _instance->Release();
        _instance = nullptr;
    }
}

void AudioEventClipHolder::Stop() { AudioEventExtensions::Stop(_instance); }

bool AudioEventClipHolder::IsPlaying() const { return _instance != nullptr && _instance->state != AudioState::Stopped; }
bool AudioEventClipHolder::IsPaused() const { return _instance != nullptr && _instance->isPaused; }

void AudioEventClipHolder::Pause()
{
    if (_instance != nullptr)
        _instance->SetPaused(true);
}

void AudioEventClipHolder::UnPause()
{
    if (_instance != nullptr)
        _instance->SetPaused(false);
}

float AudioEventClipHolder::GetClipLength() const
{
    return _eventDescription == nullptr ? 0 : _eventDescription->GetLength();
}

void AudioEventClipHolder::SetParameter(const std::string& name, float value)
{
    if (_instance != nullptr)
        _instance->SetParameter(name, value);
}

AudioEventSystem::AudioEventSystem(IAudioSettingsHolder& settingsHolder, TimeManager& timeManager)
    : _settingsHolder(settingsHolder)
    , _timeManager(timeManager)
{
    FollowMute(_muteMusicCount, themesBus);
    FollowMute(_muteSoundCount, soundsBus);
    FollowMute(_muteCinematicCount, cinematicBus);
    _settingsHolder.OnMusicChange.Add(this, &AudioEventSystem::HandleMusic);
    _settingsHolder.OnSoundChange.Add(this, &AudioEventSystem::HandleSounds);
    _settingsHolder.OnMusicVolumeChange.Add(this, &AudioEventSystem::HandleMusicVolume);
    _settingsHolder.OnSoundVolumeChange.Add(this, &AudioEventSystem::HandleSoundsVolume);
    // The signals tell of later changes, so the present values are applied by hand; the toggles
    // already have their listeners, so a mute set here reaches its bus.
    HandleMusic(_settingsHolder.Music());
    HandleSounds(_settingsHolder.Sounds());
    HandleMusicVolume(_settingsHolder.MusicVolume());
    HandleSoundsVolume(_settingsHolder.SoundsVolume());
    _timeManager.OnGamePause.Add(this, &AudioEventSystem::HandlePause);
    _timeManager.OnGameResume.Add(this, &AudioEventSystem::HandleResume);
}

void AudioEventSystem::HandleMusic(bool isOn) { MuteMusic(!isOn, ObjectOf(&_settingsHolder)); }

void AudioEventSystem::HandleSounds(bool isOn)
{
    MuteSounds(!isOn, ObjectOf(&_settingsHolder));
    MuteCinematic(!isOn, ObjectOf(&_settingsHolder));
}

// The cinematic bus takes its volume from the music setting but its mute from the sound setting.
void AudioEventSystem::HandleMusicVolume(float volume)
{
    Audio::GetBus(themesBus).volume = volume;
    Audio::GetBus(cinematicBus).volume = volume;
}

void AudioEventSystem::HandleSoundsVolume(float volume) { Audio::GetBus(soundsBus).volume = volume; }

void AudioEventSystem::SetGamePaused(float value)
{
    if (_currentThemeClip != nullptr)
        _currentThemeClip->SetParameter("gamePaused", value);
}

ClipHolderPointer AudioEventSystem::Start(const std::string& path, Transform* transform, const Vector3& position)
{
    auto holder = std::make_shared<AudioEventClipHolder>(Audio::FindEvent(path), transform, position);
    holder->Play();
    return holder;
}

ClipHolderPointer AudioEventSystem::PlaySound(const std::string& path)
{
    if (path.empty())
        return Log::Warning("Wrong clip name!"), nullptr;
    return Start(path, nullptr, {});
}

ClipHolderPointer AudioEventSystem::PlaySound3DAtTransform(const std::string& path, Transform& transform)
{
    if (path.empty())
        return Log::Warning("Wrong clip name!"), nullptr;
    return Start(path, &transform, {});
}

ClipHolderPointer AudioEventSystem::PlaySound3DAtPosition(const std::string& path, const Vector3& position)
{
    // Unlike the two methods above, an empty path gives null here without a warning.
    return path.empty() ? nullptr : Start(path, nullptr, position);
}

void AudioEventSystem::StopSound3DAtTransform(const std::string& path, Transform& transform)
{
    for (AudioInstancePointer& instance : Audio::GetAttached(transform))
        if (path.empty() || Audio::GetPath(instance->id) == path)
            AudioEventExtensions::Stop(instance);
}

void AudioEventSystem::PlayMusic(const std::string& path)
{
    // Also ends the call when nothing plays and the path is empty, as the stored name is empty
    // then.
    if (path == _currentThemeClipName)
        return;
    StopMusic();
    if (path.empty())
        return;
    _currentThemeClip = std::make_shared<AudioEventClipHolder>(Audio::FindEvent(path), nullptr, Vector3());
    _currentThemeClip->Play();
    // Stored only once Play has returned: a theme that throws leaves the name empty and is tried
    // again at the next request.
    _currentThemeClipName = path;
}

void AudioEventSystem::StopMusic()
{
    if (_currentThemeClip != nullptr)
        _currentThemeClip->Stop();
    _currentThemeClip = nullptr;
    _currentThemeClipName.clear();
}

void AudioEventSystem::SetPauseMusic(bool pause) { Audio::GetBus(themesBus).isPaused = pause; }

Task<> AudioEventSystem::LoadBanks(std::vector<std::string> names, bool preloadSamples)
{
    if (names.empty())
        co_return;
    for (const std::string& name : names)
        Audio::LoadBank(name, preloadSamples);
    // At least two frames pass whenever names were given, even if all banks are ready at the first
    // poll.
    co_await NextFrame();
    co_await Until([this] { return !IsBanksLoading(); });
    co_await NextFrame();
}

void AudioEventSystem::UnloadBanks(const std::vector<std::string>& names)
{
    for (const std::string& name : names)
        Audio::UnloadBank(name);
}

void AudioEventSystem::Dispose()
{
    StopMusic();
    _settingsHolder.OnMusicChange.Remove(this, &AudioEventSystem::HandleMusic);
    _settingsHolder.OnSoundChange.Remove(this, &AudioEventSystem::HandleSounds);
    _settingsHolder.OnMusicVolumeChange.Remove(this, &AudioEventSystem::HandleMusicVolume);
    _settingsHolder.OnSoundVolumeChange.Remove(this, &AudioEventSystem::HandleSoundsVolume);
    _timeManager.OnGamePause.Remove(this, &AudioEventSystem::HandlePause);
    _timeManager.OnGameResume.Remove(this, &AudioEventSystem::HandleResume);
    _muteMusicCount.Dispose();
    _muteSoundCount.Dispose();
    _muteCinematicCount.Dispose();
}
