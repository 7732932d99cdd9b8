#pragma once

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/ClipMixer.h"
#include "engine/animation/Ease.h"
#include "engine/audio/AudioEvent.h"

class AudioInstance;

// What a timeline does with one object. Times are seconds from its start; each list may be absent.
struct TimelineTrack
{
    struct Span // written [from, to]
    {
        float from = 0, to = 0;
    };
    struct Pose // local; reached at its time, on the way from the pose before
    {
        float at = 0;
        std::optional<Vector3> position, rotation, scale; // degrees
        Ease ease = Ease::InOutSine;
    };
    struct Clip // plays until the next one, then holds or loops
    {
        float at = 0;
        std::shared_ptr<AnimationClip> clip;
        float speed = 1, blend = 0.25f; // seconds
    };
    struct Shot // the one camera of this track that is switched on from then
    {
        float at = 0;
        Ref<SceneObject> camera;
    };
    struct Sound // at the target, if there is one
    {
        float at = 0, length = 0; // 0: as long as it sounds
        AudioEventReference event;
    };

    Ref<SceneObject> target;
    std::vector<Span> active; // switched on in these spans only
    std::vector<Pose> poses;
    std::vector<Clip> clips;
    std::vector<Shot> shots;
    std::vector<Sound> sounds;
    std::vector<ClipEvent> events; // call operations of the target
};
BOOST_DESCRIBE_STRUCT(TimelineTrack::Span, (), (from, to))
BOOST_DESCRIBE_STRUCT(TimelineTrack::Pose, (), (at, position, rotation, scale, ease))
BOOST_DESCRIBE_STRUCT(TimelineTrack::Clip, (), (at, clip, speed, blend))
BOOST_DESCRIBE_STRUCT(TimelineTrack::Shot, (), (at, camera))
BOOST_DESCRIBE_STRUCT(TimelineTrack::Sound, (), (at, length, event))
BOOST_DESCRIBE_STRUCT(TimelineTrack, (), (target, active, poses, clips, shots, sounds, events))
template <>
inline constexpr bool Records::isTuple<TimelineTrack::Span> = true;

// Plays a cinematic: what happens to which object when. At its end everything stays as it is, but for looping sounds.
//     {"Timeline": {"duration": 8, "tracks": [
//         {"shots": [{"at": 0, "camera": "wide"}, {"at": 3, "camera": "close"}]},
//         {"target": "hero", "poses": [{"at": 0, "position": [0, 0, 5]}, {"at": 2, "position": [0, 0, 0]}],
//          "clips": [{"at": 0, "clip": "HumanWalk"}, {"at": 2, "clip": "HumanGreet"}]},
//         {"target": "door", "sounds": [{"at": 2, "event": "event:/..."}], "events": [{"time": 2, "call": "Open"}]}]}}
class Timeline : public AnimationPlayer
{
public:
    static constexpr int callOrder = 100; // it has the last word over animators

    void Play(); // from the start; poses and cameras are there at once
    void Stop();
    bool IsPlaying() const { return _isPlaying; }
    float GetTime() const { return _time; }
    float GetDuration() const; // as authored, or until the last thing happens
    Signal<Timeline&> stopped; // once, at the end or by a stop while playing

    void OnDisable() override;

protected:
    void Advance(float seconds) override;

private:
    struct Playing
    {
        std::unique_ptr<ClipMixer> mixer;
    };
    struct Sounding
    {
        std::shared_ptr<AudioInstance> instance;
        float until;
    };
    void Show(); // all that is a matter of time alone
    void ShowPose(const TimelineTrack& track) const;
    void ShowClips(const TimelineTrack& track, Playing& playing);
    void Happen(const TimelineTrack& track, float from); // what happens once
    void StartSound(const TimelineTrack& track, const TimelineTrack::Sound& sound);

    std::vector<TimelineTrack> _tracks;
    float _duration = 0;
    float _time = 0;
    bool _isPlaying = false;
    std::vector<Playing> _playing; // per track
    std::vector<Sounding> _sounds;

    BOOST_DESCRIBE_CLASS(Timeline, (AnimationPlayer), (), (), (_tracks, _duration))
};
