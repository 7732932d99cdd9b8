#include "engine/animation/Timeline.h"

#include "engine/audio/Audio.h"

REGISTER_COMPONENT(Timeline)

float Timeline::GetDuration() const
{
    if (_duration > 0)
        return _duration;
    float end = 0;
    const auto reach = [&](const auto& list, const auto& endOf)
    {
        for (const auto& each : list)
            end = std::max(end, float(endOf(each)));
    };
    for (const TimelineTrack& track : _tracks)
    {
        reach(track.active, [](const auto& span) { return span.to; });
        reach(track.poses, [](const auto& pose) { return pose.at; });
        reach(track.shots, [](const auto& shot) { return shot.at; });
        reach(track.sounds, [](const auto& sound) { return sound.at + sound.length; });
        reach(track.events, [](const auto& event) { return event.time; });
        reach(track.clips,
            [](const auto& clip)
            { return clip.at + (clip.clip == nullptr ? 0 : clip.clip->GetLength() / std::max(0.01f, clip.speed)); });
    }
    return end;
}

void Timeline::Play()
{
    if (_isPlaying || !IsRunning())
        return;
    _isPlaying = true;
    _time = -1; // what happens at 0 is yet to come
    _playing.clear();
    _playing.resize(_tracks.size());
    Show();
}

void Timeline::Stop()
{
    if (!std::exchange(_isPlaying, false))
        return;
    for (const Sounding& sound : std::exchange(_sounds, {}))
        if (sound.instance->event->kind != AudioEventKind::OneShot)
            sound.instance->Stop();
    stopped.Raise(*this);
}

void Timeline::OnDisable()
{
    AnimationPlayer::OnDisable();
    Stop();
}

void Timeline::Advance(float seconds)
{
    if (!_isPlaying)
        return;
    const float before = std::exchange(_time, std::min(std::max(0.0f, _time) + seconds, GetDuration()));
    Show();
    for (std::size_t i = 0; i < _tracks.size() && _isPlaying; ++i)
        Happen(_tracks[i], before);
    std::erase_if(_sounds,
        [&](const Sounding& sound)
        {
            if (sound.instance->state == AudioState::Stopped)
                return true;
            if (_time < sound.until)
                return false;
            sound.instance->Stop();
            return true;
        });
    if (_isPlaying && _time >= GetDuration())
        Stop();
}

void Timeline::Show()
{
    const float time = std::max(0.0f, _time);
    for (std::size_t i = 0; i < _tracks.size(); ++i)
    {
        const TimelineTrack& track = _tracks[i];
        const TimelineTrack::Shot* shot = nullptr;
        for (const TimelineTrack::Shot& each : track.shots)
            if (each.at <= time)
                shot = &each;
        if (shot != nullptr && shot->camera)
        {
            shot->camera->SetActive(true); // first, so that some camera is always on
            for (const TimelineTrack::Shot& each : track.shots)
                if (each.camera && !(each.camera == shot->camera))
                    each.camera->SetActive(false);
        }
        if (!track.target)
            continue;
        if (!track.active.empty())
            track.target->SetActive(std::any_of(track.active.begin(), track.active.end(),
                [&](const TimelineTrack::Span& span) { return time >= span.from && time < span.to; }));
        if (!track.poses.empty())
            ShowPose(track);
        if (!track.clips.empty())
            ShowClips(track, _playing[i]);
        if (!_isPlaying) // something switched off here has stopped it
            return;
    }
}

void Timeline::ShowPose(const TimelineTrack& track) const
{
    using Pose = TimelineTrack::Pose;
    const float time = std::max(0.0f, _time);
    const auto show = [&](std::optional<Vector3> Pose::*field, const auto& set)
    {
        const Pose *before = nullptr, *after = nullptr;
        for (const Pose& pose : track.poses)
            if ((pose.*field).has_value())
            {
                if (pose.at <= time)
                    before = &pose;
                else if (after == nullptr)
                    after = &pose;
            }
        if (before == nullptr || after == nullptr)
        {
            if (const Pose* only = before != nullptr ? before : after)
                set(*(only->*field), *(only->*field), 0.0f);
            return;
        }
        set(*(before->*field), *(after->*field), Evaluate(after->ease, (time - before->at) / (after->at - before->at)));
    };
    Transform& target = *track.target;
    show(&Pose::position,
        [&](const Vector3& from, const Vector3& to, float part)
        { target.SetLocalPosition(from + (to - from) * part); });
    show(&Pose::rotation,
        [&](const Vector3& from, const Vector3& to, float part)
        { target.SetLocalRotation(Slerp(Quaternion::Euler(from), Quaternion::Euler(to), part)); });
    show(&Pose::scale,
        [&](const Vector3& from, const Vector3& to, float part) { target.SetLocalScale(from + (to - from) * part); });
}

void Timeline::ShowClips(const TimelineTrack& track, Playing& playing)
{
    const float time = std::max(0.0f, _time);
    const TimelineTrack::Clip *now = nullptr, *before = nullptr;
    for (const TimelineTrack::Clip& clip : track.clips)
        if (clip.at <= time && clip.clip != nullptr)
            before = std::exchange(now, &clip);
    if (now == nullptr)
        return;
    if (playing.mixer == nullptr)
        playing.mixer = std::make_unique<ClipMixer>(*track.target, ClipMixer::Below::Present);
    const auto add = [&](const TimelineTrack::Clip& clip, float weight)
    { playing.mixer->Add(clip.clip, (time - clip.at) * clip.speed, weight); };
    const float part = now->blend > 0 && before != nullptr ? Clamp01((time - now->at) / now->blend) : 1;
    add(*now, part);
    if (part < 1)
        add(*before, 1 - part);
    playing.mixer->EndLayer(0);
    playing.mixer->Show();
}

void Timeline::Happen(const TimelineTrack& track, float from)
{
    const auto isNow = [&](float at) { return at > from && at <= _time; };
    for (const TimelineTrack::Sound& sound : track.sounds)
        if (isNow(sound.at))
            Log::Guard([&] { StartSound(track, sound); });
    std::vector<ClipEvent> events;
    for (const ClipEvent& event : track.events)
        if (isNow(event.time))
            events.push_back(event);
    for (std::size_t i = 0; i < track.clips.size(); ++i)
    {
        const TimelineTrack::Clip& clip = track.clips[i];
        const float end = i + 1 < track.clips.size() ? std::min(_time, track.clips[i + 1].at) : _time;
        if (clip.clip != nullptr && end >= clip.at && from < end)
            clip.clip->EachEvent(from < clip.at ? -1 : (from - clip.at) * clip.speed, (end - clip.at) * clip.speed,
                [&](const ClipEvent& event) { events.push_back(event); });
    }
    for (const ClipEvent& event : events)
        if (track.target && !event.Send(*track.target))
            Log::Warning(
                "nothing on \"" + track.target->name + "\" has the operation " + event.call + " of a timeline");
}

void Timeline::StartSound(const TimelineTrack& track, const TimelineTrack::Sound& sound)
{
    const AudioInstancePointer instance = Audio::CreateInstance(Audio::FindEvent(sound.event.path));
    if (track.target)
        instance->AttachTo(*track.target);
    instance->Start();
    instance->Release();
    _sounds.push_back({instance, sound.length > 0 ? sound.at + sound.length : GetDuration() + 1});
}
