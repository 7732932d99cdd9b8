#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "engine/scene/SceneReader.h"

#include <unordered_map>

class PlayerControllerNew;
struct IAudioSystem;
struct ILoader;

enum class EnvironmentSoundType
{
    Binaural = 0, // everywhere
    FlyingAbovePlayer = 1
};
BOOST_DESCRIBE_ENUM(EnvironmentSoundType, Binaural, FlyingAbovePlayer)

// Comes back by chance.
struct EnvironmentSound
{
    EnvironmentSoundType type = EnvironmentSoundType::Binaural;
    std::vector<std::string> clips; // event paths
    int minDelay = 0, maxDelay = 0; // seconds; the second is never reached
    float pathPointsDistance = 0, pathHeight = 0, pathTime = 0; // of a flight
};
BOOST_DESCRIBE_STRUCT(EnvironmentSound, (), (type, clips, minDelay, maxDelay, pathPointsDistance, pathHeight, pathTime))

enum class ProximitySoundType
{
    NewYearAnimalBell = 0,
    NewYearBigTree = 1,
    NewYearSanta = 2,
    NewYearAnimalIce = 3,
    Pumpkin = 4,
    Skeleton = 5,
    Whisper = 6,
    Witch = 7
};
BOOST_DESCRIBE_ENUM(ProximitySoundType, NewYearAnimalBell, NewYearBigTree, NewYearSanta, NewYearAnimalIce, Pumpkin,
    Skeleton, Whisper, Witch)

// Of a kind of decoration, when the player comes near; then that kind rests.
struct ProximitySound
{
    ProximitySoundType type = ProximitySoundType::NewYearAnimalBell;
    std::vector<std::string> clips;
    int minDelay = 0, maxDelay = 0; // seconds of rest
};
BOOST_DESCRIBE_STRUCT(ProximitySound, (), (type, clips, minDelay, maxDelay))

struct EnvironmentSoundsData
{
    std::vector<EnvironmentSound> environmentSounds;
    std::vector<ProximitySound> proximitySounds;
    const ProximitySound* Find(ProximitySoundType type) const; // null: that kind is silent here
};
BOOST_DESCRIBE_STRUCT(EnvironmentSoundsData, (), (environmentSounds, proximitySounds))

class EnvironmentSoundController : public Implements<IInitializable, IDisposable>
{
public:
    EnvironmentSoundController(
        EnvironmentSoundsData& soundsData, IAudioSystem& audioSystem, PlayerControllerNew& playerController);
    void Initialize() override;
    void Dispose() override { _cancellationSource.Cancel(); }

private:
    Task<> Repeat(EnvironmentSound sound);
    void FlyOver(const EnvironmentSound& sound, const std::string& clip) const;

    EnvironmentSoundsData& _soundsData;
    IAudioSystem& _audioSystem;
    Ref<PlayerControllerNew> _playerController;
    Cancellation _cancellationSource;
};

class ProximitySoundController : public Object
{
public:
    ProximitySoundController(EnvironmentSoundsData& soundsData, IAudioSystem& audioSystem);
    void TryPlaySound(ProximitySoundType type, Transform& transform);

private:
    EnvironmentSoundsData& _soundsData;
    IAudioSystem& _audioSystem;
    std::unordered_map<ProximitySoundType, double> _nextAllowedTimeDictionary;
};

// A decoration that sounds when the player comes.
class ProximitySoundSource : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;

private:
    ProximitySoundType soundType = ProximitySoundType::Pumpkin;
    Service<ProximitySoundController> _proximitySoundController{this};
    BOOST_DESCRIBE_CLASS(ProximitySoundSource, (), (), (), (soundType))
};

// The sounds of a dressed-up corner. A level whose own installer binds them needs none of these.
class SeasonalEventInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    EnvironmentSoundsData environmentSoundsData;
    BOOST_DESCRIBE_CLASS(SeasonalEventInstaller, (), (), (), (environmentSoundsData))
};

// Flies back and forth above the level, and is heard now and then: the witch.
class SeasonalRandomSoundPlayer : public Component
{
public:
    void OnStart() override { Begin(); }
    void OnFrame() override;
    void OnEnable() override;

private:
    Task<> Begin();
    Routine Sound();

    ProximitySoundType _soundType = ProximitySoundType::Witch;
    float _maxPlaySoundDelay = 20; // seconds
    bool _isFlying = false;
    Vector3 _startLocalPosition, _offset{25, 0, 0};
    std::shared_ptr<Work> _sounding;
    Service<ILoader> _loader{this};
    Service<EnvironmentSoundsData> _soundsData{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(SeasonalRandomSoundPlayer, (), (), (), (_soundType, _maxPlaySoundDelay))
};
