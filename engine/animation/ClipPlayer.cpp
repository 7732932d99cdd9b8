/*
 * Plays named clips on one object and fades between them. Blend only names the foremost clip and
 * the length of the fade; Advance then moves the weights, mixes the playing clips as a single
 * layer, shows the pose and sends the events passed on the way.
 */
#include "engine/animation/ClipPlayer.h"

REGISTER_COMPONENT(ClipPlayer)

std::map<std::string, PlayedClip>& ClipPlayer::GetClips()
{
    // Filled from the described clips at the first call; entries without a clip are left out, so a
    // PlayedClip from here has one.
    if (_played.empty())
        for (const auto& [name, clip] : _clips)
            if (clip != nullptr)
                _played[name].clip = clip;
    return _played;
}

PlayedClip* ClipPlayer::GetClip(const std::string& name)
{
    const auto found = GetClips().find(name);
    return found == _played.end() ? nullptr : &found->second;
}

const std::string& ClipPlayer::GetDefaultClip()
{
    if (_defaultClip.empty() && !GetClips().empty())
        _defaultClip = _played.begin()->first;
    return _defaultClip;
}

void ClipPlayer::Play(const std::string& name) { Blend(name, 0); }

void ClipPlayer::Blend(const std::string& given, float seconds)
{
    const std::string name = given.empty() ? GetDefaultClip() : given;
    PlayedClip* wanted = GetClip(name);
    if (wanted == nullptr)
        return Log::Warning("\"" + GetObject().name + "\" has no clip \"" + name + "\" to play");
    _foremost = name;
    // Asked before the wanted clip is marked as playing, which would make the answer always true.
    // With nothing to fade from, the clip shows in full at once.
    _blendSeconds = IsPlaying() ? seconds : 0;
    // A clip that still plays, even one fading out, goes on from its present time and weight. One
    // that starts gets a passed time before 0, so its first stretch of events begins ahead of the
    // clip's start.
    if (!std::exchange(wanted->isPlaying, true))
    {
        wanted->time = 0;
        wanted->passed = -1;
        wanted->weight = 0;
    }
}

void ClipPlayer::Stop()
{
    for (auto& [name, played] : _played)
    {
        played.isPlaying = false;
        played.time = 0;
    }
}

bool ClipPlayer::IsPlaying(const std::string& name)
{
    return std::any_of(_played.begin(), _played.end(),
        [&](const auto& each) { return each.second.isPlaying && (name.empty() || each.first == name); });
}

void ClipPlayer::OnEnable()
{
    AnimationPlayer::OnEnable();
    if (playsWhenEnabled)
        Play();
}

void ClipPlayer::Advance(float seconds)
{
    if (!IsPlaying())
        return;
    if (_mixer == nullptr)
        _mixer = std::make_unique<ClipMixer>(GetObject(), ClipMixer::Below::Present);
    // The share of full weight a clip may gain or lose in this step: 0.03 seconds of a 0.3 second
    // blend give 0.1. Without a blend it is 1, and the others drop out at once.
    const float step = _blendSeconds > 0 ? seconds / _blendSeconds : 1;
    // Sent only after the pose is shown, since a receiver may call Play or Stop and change the
    // clips this loop goes through.
    std::vector<ClipEvent> events;
    for (auto& [name, played] : _played)
    {
        if (!played.isPlaying)
            continue;
        const bool isForemost = name == _foremost;
        played.weight = MoveTowards(played.weight, isForemost ? 1 : 0, step);
        played.isPlaying = played.weight > 0;
        played.time += seconds * played.speed;
        _mixer->Add(played.clip, played.time, played.weight);
        if (played.isPlaying && played.speed > 0)
            played.clip->EachEvent(
                played.passed, played.time, [&](const ClipEvent& event) { events.push_back(event); });
        played.passed = played.time;
        // Tested after the clip was added at its last time, so its end pose is shown before it
        // rewinds, and Below::Present lets that pose stand.
        if (isForemost && played.speed > 0 && !played.clip->IsLooping() && played.time >= played.clip->GetLength())
        {
            played.isPlaying = false;
            played.time = 0;
        }
    }
    _mixer->EndLayer(0);
    _mixer->Show();
    for (const ClipEvent& event : events)
        event.Send(GetObject());
}
