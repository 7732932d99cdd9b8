#pragma once

#include "engine/animation/AnimationClip.h"

// A name as animators know it: of a parameter, a state or a tag. "Base.Idle" is the state "Idle" of the layer "Base".
struct AnimatorName
{
    AnimatorName(int hash)
        : hash(hash)
    {
    }
    AnimatorName(std::string_view name);
    AnimatorName(const char* name)
        : AnimatorName(std::string_view(name))
    {
    }
    AnimatorName(const std::string& name)
        : AnimatorName(std::string_view(name))
    {
    }
    bool operator==(const AnimatorName&) const = default;
    const std::string& GetText() const; // empty for a number that no name has given yet
    int hash;
};

struct AnimatorParameter
{
    enum class Kind
    {
        Float,
        Int,
        Bool,
        Trigger // set until a transition consumes it
    };
    std::string name;
    Kind kind = Kind::Float;
    float value = 0; // to begin with
};

// States with their clips and the ways between them, from content/animators/:
//
//     {"floats": {"speed": 0}, "bools": {"isTired": false}, "triggers": ["wave"],
//      "layers": [{"name": "Base", "states": [
//         {"name": "Walk", "blendBy": "speed", "clips": [{"at": 0, "clip": "Stand"}, {"at": 2, "clip": "Walk"}]},
//         {"name": "Wave", "clip": "Wave", "enter": "wave & !isTired", "next": [{"state": "Walk", "at": 0.9}]}]},
//       {"name": "Arms", "mask": ["LeftUpperArm"], "weight": 0.5, "states": [...]}]}
//
// The first state of a layer is where it begins. From everywhere a state is entered as soon as its "enter" holds; a
// "next" is taken when its "when" holds and the clip has come "at" that part of its length.
class AnimatorController : public Asset
{
public:
    struct Condition
    {
        enum class Test
        {
            IsSet,
            IsUnset,
            Above,
            Below,
            Equal
        };
        std::size_t parameter = 0;
        Test test = Test::IsSet;
        float value = 0;
    };
    struct Transition
    {
        std::string state, when;
        float seconds = 0.2f; // of blending
        std::optional<float> at; // a part of the clip's length; above 1: after so many loops
        std::vector<Condition> conditions;
        std::size_t target = 0;
    };
    struct ClipPlace // where a state's clip stands on the scale of its parameter
    {
        float at = 0;
        std::shared_ptr<AnimationClip> clip;
        std::size_t index = 0; // among the controller's clips
    };
    struct State
    {
        std::string name, tag;
        std::shared_ptr<AnimationClip> clip; // or several, blended by a parameter
        std::vector<ClipPlace> clips; // by place
        std::string blendBy, speedBy; // parameters; the second one is a factor
        float speed = 1;
        std::string enter;
        float seconds = 0.2f; // of blending when it is entered
        std::vector<Transition> next;

        std::optional<std::size_t> blendParameter, speedParameter;
        Transition entry;
        int nameHash = 0, pathHash = 0, tagHash = 0;
    };
    struct Layer
    {
        std::string name;
        float weight = 1;
        std::vector<std::string> mask; // what it moves, with all below; empty: everything
        std::vector<State> states;
    };

    void Read(const JsonIn& in);

    const std::vector<AnimatorParameter>& GetParameters() const { return _parameters; }
    const std::vector<Layer>& GetLayers() const { return _layers; }
    const std::vector<std::shared_ptr<AnimationClip>>& GetClips() const { return _clips; } // each once
    std::optional<std::size_t> FindParameter(AnimatorName name) const;
    void ReportUnknown(const char* what, AnimatorName name) const; // once for each name

private:
    void ReadConditions(const JsonIn& in, const std::string& text, std::vector<Condition>& conditions) const;
    std::optional<std::size_t> ReadParameter(const JsonIn& in, const std::string& name) const;
    void Connect(const JsonIn& in, Layer& layer, State& state);

    std::vector<AnimatorParameter> _parameters;
    std::vector<int> _parameterHashes;
    std::vector<Layer> _layers;
    std::vector<std::shared_ptr<AnimationClip>> _clips;
    mutable std::vector<int> _reported;
};
BOOST_DESCRIBE_STRUCT(AnimatorController::Transition, (), (state, when, seconds, at))
BOOST_DESCRIBE_STRUCT(AnimatorController::ClipPlace, (), (at, clip))
BOOST_DESCRIBE_STRUCT(
    AnimatorController::State, (), (name, tag, clip, clips, blendBy, speedBy, speed, enter, seconds, next))
BOOST_DESCRIBE_STRUCT(AnimatorController::Layer, (), (name, weight, mask, states))
