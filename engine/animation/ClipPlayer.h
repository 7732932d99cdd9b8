#pragma once

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/ClipMixer.h"

// One named clip of a clip player, as it plays.
struct PlayedClip
{
    std::shared_ptr<AnimationClip> clip;
    float time = 0, speed = 1; // seconds; at speed 0 only the time moves it
    bool isPlaying = false;

    void SetNormalizedTime(float part) { time = part * clip->GetLength(); }

    float weight = 0, passed = -1;
};

// Plays clips by name, without a controller. What they moved stays where they left it.
//     {"ClipPlayer": {"clips": {"Pull": "LeverPull", "Back": "LeverBack"}, "defaultClip": "Pull"}}
class ClipPlayer : public AnimationPlayer
{
public:
    void Play(const std::string& name = {}); // the default one, from its beginning unless it plays
    void Blend(const std::string& name, float seconds = 0.3f); // and away from what plays
    void Stop(); // and rewinds
    bool IsPlaying(const std::string& name = {}); // any of them
    const std::string& GetDefaultClip(); // without one: the first by name
    PlayedClip* GetClip(const std::string& name); // null: unknown
    std::map<std::string, PlayedClip>& GetClips();

    bool playsWhenEnabled = false;

    void OnEnable() override;

protected:
    void Advance(float seconds) override;

private:
    std::map<std::string, std::shared_ptr<AnimationClip>> _clips;
    std::string _defaultClip;
    std::map<std::string, PlayedClip> _played;
    std::string _foremost; // what is blended to
    float _blendSeconds = 0;
    std::unique_ptr<ClipMixer> _mixer;

    BOOST_DESCRIBE_CLASS(ClipPlayer, (AnimationPlayer), (playsWhenEnabled), (), (_clips, _defaultClip))
};
