/*
 * Plays the sounds of a level's surroundings from one table of clips and delays. Background sounds
 * each run in a loop of their own, waiting a random time and then sounding everywhere or flying
 * over the player. Decorations sound when the player enters their trigger, and
 * ProximitySoundController then keeps that whole kind quiet for a while. The flying decoration
 * bypasses this rest and asks the table directly. SeasonalEventInstaller puts the table and both
 * controllers into the container.
 */
#include "game/levels/zovu/EnvironmentSounds.h"

#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Scene.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/flow/ILoader.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(ProximitySoundSource)
REGISTER_COMPONENT(SeasonalEventInstaller)
REGISTER_COMPONENT(SeasonalRandomSoundPlayer)

static int Delay(int least, int most) { return least + (most > least ? Random::Range(0, most - least) : 0); }

// The list must not be empty. Random::Range leaves out its upper bound, so three clips give 0, 1
// or 2; Initialize and Find weed out empty lists beforehand.
static const std::string& Any(const std::vector<std::string>& clips)
{
    return clips[std::size_t(Random::Range(0, int(clips.size())))];
}

const ProximitySound* EnvironmentSoundsData::Find(ProximitySoundType type) const
{
    const auto found = std::find_if(proximitySounds.begin(), proximitySounds.end(),
        [&](const ProximitySound& each) { return each.type == type && !each.clips.empty(); });
    return found == proximitySounds.end() ? nullptr : &*found;
}

EnvironmentSoundController::EnvironmentSoundController(
    EnvironmentSoundsData& soundsData, IAudioSystem& audioSystem, PlayerControllerNew& playerController)
    : _soundsData(soundsData)
    , _audioSystem(audioSystem)
    , _playerController(playerController)
{
}

void EnvironmentSoundController::Initialize()
{
    // Repeat takes its sound by value, so each loop keeps its own copy across the waits.
    for (const EnvironmentSound& each : _soundsData.environmentSounds)
        if (!each.clips.empty())
            Repeat(each);
}

Task<> EnvironmentSoundController::Repeat(EnvironmentSound sound)
{
    for (;;)
    {
        // Puts a frame between rounds even when both delays are 0; the loop could otherwise spin
        // without end.
        co_await NextFrame();
        co_await Seconds(float(Delay(sound.minDelay, sound.maxDelay))).Unless(_cancellationSource);
        // Dispose cuts the wait short, and without this test a cancelled loop would still play one
        // last clip.
        if (_cancellationSource.IsCancelled())
            co_return;
        const std::string& clip = Any(sound.clips);
        if (sound.type == EnvironmentSoundType::FlyingAbovePlayer)
            FlyOver(sound, clip);
        else
            _audioSystem.PlaySound(clip);
    }
}

void EnvironmentSoundController::FlyOver(const EnvironmentSound& sound, const std::string& clip) const
{
    if (!_playerController)
        return;
    // Both ends of the flight are picked separately on a level circle around this point. With
    // pathPointsDistance 30 the path is up to 60 long but still takes pathTime, and it doesn't
    // follow the player once begun.
    const Vector3 middle = _playerController->GetTransform().GetPosition() + Vector3{0, sound.pathHeight, 0};
    const auto any = [&] {
        return middle + Quaternion::Euler({0, Random::Range(0.f, 360.f), 0}) * Vector3{0, 0, sound.pathPointsDistance};
    };
    ::SceneObject& source = _playerController->GetObject().GetScene().Add("FlyingAudioSource");
    source.SetPosition(any());
    _audioSystem.PlaySound3DAtTransform(clip, source);
    Tween::Move(source, any(), sound.pathTime).SetEase(Ease::Linear).OnComplete([&source] { source.Destroy(); });
}

ProximitySoundController::ProximitySoundController(EnvironmentSoundsData& soundsData, IAudioSystem& audioSystem)
    : _soundsData(soundsData)
    , _audioSystem(audioSystem)
{
}

void ProximitySoundController::TryPlaySound(ProximitySoundType type, Transform& transform)
{
    const double now = FrameLoop::Current().GetClock().time;
    const ProximitySound* sound = _soundsData.Find(type);
    const auto rest = _nextAllowedTimeDictionary.find(type);
    if (sound == nullptr || (rest != _nextAllowedTimeDictionary.end() && rest->second > now))
        return;
    // With delays of 10 and 15, a sound at 100 sets the next time to between 110 and 114.
    _nextAllowedTimeDictionary[type] = now + Delay(sound->minDelay, sound->maxDelay);
    _audioSystem.PlaySound3DAtTransform(Any(sound->clips), transform);
}

void ProximitySoundSource::OnTriggerEnter(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        _proximitySoundController->TryPlaySound(soundType, GetTransform());
}

void SeasonalEventInstaller::Install(Container& container)
{
    container.Bind<EnvironmentSoundsData>().Instance(environmentSoundsData);
    container.Bind<ProximitySoundController>().To<ProximitySoundController>();
    container.BindWithInterfaces<EnvironmentSoundController>().Eager();
}

Task<> SeasonalRandomSoundPlayer::Begin()
{
    co_await Until([this] { return _loader->IsLoaded(); });
    // Read before _isFlying is set, because OnFrame measures its target from here.
    _startLocalPosition = GetTransform().GetLocalPosition();
    _isFlying = true;
}

void SeasonalRandomSoundPlayer::OnFrame()
{
    if (!_isFlying)
        return;
    constexpr float speed = 10; // metres per second
    const Vector3 target = _startLocalPosition + _offset, here = GetTransform().GetLocalPosition();
    const float step = speed * float(FrameLoop::Current().GetClock().step), left = Distance(here, target);
    // Lands on the target instead of overshooting it, which also keeps a zero distance out of the
    // division.
    GetTransform().SetLocalPosition(left <= step ? target : here + (target - here) * (step / left));
    // Turns round on arrival. The first leg of 25 takes 2.5 seconds, the later ones of 50 take 5.
    if (left - step < 0.1f)
        _offset = _offset * -1.f;
}

void SeasonalRandomSoundPlayer::OnEnable()
{
    // Without this, switching the object off and on could leave two routines sounding at once.
    StopRoutine(std::exchange(_sounding, nullptr));
    _sounding = StartRoutine(Sound());
}

Routine SeasonalRandomSoundPlayer::Sound()
{
    for (;;)
    {
        co_await EndOfFrame();
        co_await Seconds(Random::Range(0.f, std::max(0.f, _maxPlaySoundDelay)));
        if (const ProximitySound* sound = _soundsData->Find(_soundType))
            _audioSystem->PlaySound3DAtTransform(Any(sound->clips), GetTransform());
    }
}
