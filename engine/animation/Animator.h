#pragma once

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipMixer.h"

// What a layer of an animator does. Empty when it has no such state.
struct AnimatorStateInfo
{
    int nameHash = 0, pathHash = 0, tagHash = 0;
    float normalizedTime = 0; // whole numbers: turns done
    float length = 0; // seconds, at its present speed
    bool isLooping = false;

    explicit operator bool() const { return nameHash != 0; }
    bool IsName(AnimatorName name) const { return name.hash == nameHash || name.hash == pathHash; }
    bool IsTag(AnimatorName tag) const { return tag.hash == tagHash; }
};

// Poses the objects below its own by the states of a controller. Disabled it holds its pose, its state and its
// parameters; with its whole object switched off it begins anew.
class Animator : public AnimationPlayer
{
public:
    const std::shared_ptr<AnimatorController>& GetController() const { return _controller; }
    void SetController(std::shared_ptr<AnimatorController> controller); // starts it anew; null: the pose stays
    // Plays another clip wherever the controller names this one; null: its own again.
    void SetClip(const std::string& name, std::shared_ptr<AnimationClip> clip);
    const std::vector<std::shared_ptr<AnimationClip>>& GetClips(); // of the whole controller, as replaced
    void Restart(); // first states, first values

    // Unknown names are reported once and change nothing.
    void SetFloat(AnimatorName name, float value);
    // Approaches the value; after `damping` seconds it is nearly there.
    void SetFloat(AnimatorName name, float value, float damping, float step);
    void SetInteger(AnimatorName name, int value);
    void SetBool(AnimatorName name, bool value);
    void SetTrigger(AnimatorName name); // stays set until a transition consumes it
    void ResetTrigger(AnimatorName name);
    void ResetTriggers(); // all of them
    float GetFloat(AnimatorName name);
    bool GetBool(AnimatorName name) { return GetFloat(name) != 0; } // triggers, too
    const std::vector<AnimatorParameter>& GetParameters() const; // with the values they begin with

    // At once, or blending over some seconds. Without a layer: in the first that has such a state.
    void Play(AnimatorName state, int layer = -1, float normalizedTime = 0);
    void Blend(AnimatorName state, float seconds, int layer = -1, float normalizedTime = 0);
    AnimatorStateInfo GetState(int layer = 0);
    AnimatorStateInfo GetNextState(int layer = 0); // while blending
    std::vector<std::shared_ptr<AnimationClip>> GetPlayingClips(int layer = 0); // two or more while blending
    int GetLayerCount();
    void SetLayerWeight(int layer, float weight);

    float speed = 1;
    bool appliesMotion = false; // clips that travel take the object along

    void OnDisable() override;

protected:
    void Advance(float seconds) override;

private:
    using State = AnimatorController::State;
    using Transition = AnimatorController::Transition;
    struct Playing
    {
        const State* state = nullptr;
        float time = 0; // in parts of the length
        float passed = -1, before = -1; // events up to there are out; the same before this step
    };
    struct Layer
    {
        Playing now, next;
        ClipMixer::Kept kept; // what was shown when a blend was broken off: it stands for `now`
        bool isKept = false;
        float blended = 0, blendSeconds = 0, weight = 1;
    };
    void Prepare();
    std::size_t FindParameter(AnimatorName name); // beyond the end: reported
    bool Holds(const std::vector<AnimatorController::Condition>& conditions) const;
    void Consume(const std::vector<AnimatorController::Condition>& conditions);
    bool IsReached(const Playing& playing, float at) const;
    void Follow(int layer);
    void Enter(int layer, const State& state, float seconds, float normalizedTime);
    void AdvanceState(Playing& playing, float seconds, float weight);
    void Mix(int layer);
    float LengthOf(const State& state) const; // at speed 1
    float SpeedOf(const State& state) const;
    AnimatorStateInfo Describe(const Playing& playing) const;
    template <class Visit>
    void EachClip(const State& state, const Visit& visit) const; // clip, weight

    std::shared_ptr<AnimatorController> _controller;
    bool _isPrepared = false, _isBound = false;
    std::map<std::string, std::shared_ptr<AnimationClip>> _replaced;
    std::vector<std::shared_ptr<AnimationClip>> _clips; // the controller's, as replaced
    std::vector<float> _values, _driven, _drivenWeights; // per parameter
    std::vector<Layer> _layers;
    std::unique_ptr<ClipMixer> _mixer;
    std::vector<ClipEvent> _events; // of this step
    Vector3 _motion; // of this step

    BOOST_DESCRIBE_CLASS(Animator, (AnimationPlayer), (speed, appliesMotion), (), (_controller))
};
