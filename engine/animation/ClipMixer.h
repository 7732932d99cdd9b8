#pragma once

#include "engine/animation/AnimationClip.h"

class Component;

// Poses the objects below a root from several clips at once, layer over layer:
//     mixer.Add(walk, 0.4f, 0.7f); mixer.Add(run, 0.2f, 0.3f); mixer.EndLayer(0); mixer.Show();
class ClipMixer
{
public:
    enum class Below
    {
        Rest, // what no clip moves returns to where it was when its first clip came
        Present // ... stays as it is
    };
    ClipMixer(SceneObject& root, Below below)
        : _root(root)
        , _below(below)
    {
    }

    // What a layer moves, with everything below it; a layer without a mask moves all. Before the first clip.
    void SetMask(int layer, const std::vector<std::string>& targets);
    void Bind(const std::shared_ptr<AnimationClip>& clip); // else when it first plays
    void ForgetClips(); // and the masks; everything returns to rest

    // The weights of one layer add up to 1; what they lack shows the layers below.
    void Add(const std::shared_ptr<AnimationClip>& clip, float seconds, float weight);
    void EndLayer(int layer, float weight = 1);
    void Show();

    // A layer as mixed so far, taken out to blend away from it.
    struct Kept
    {
        struct Value
        {
            std::size_t field;
            float weight, numbers[4];
        };
        std::vector<Value> values;
    };
    void Keep(Kept& kept);
    void Add(const Kept& kept, float weight);

    // A path below the root, the role of a bone, or the name of any object below; "" is the root itself.
    static SceneObject* FindTarget(SceneObject& root, const std::string& target);

private:
    struct Field
    {
        Ref<SceneObject> object;
        Ref<Component> component;
        std::span<float> numbers; // the component's
        ClipTrack::Kind kind;
        unsigned layers = 0; // that may move it
        float rest[4], mixed[4], shown[4];
        float weight = 0; // of this layer so far
        bool isTouched = false, isBound = true;
        bool IsThere() const { return object && (kind != ClipTrack::Kind::Numbers || component); }
    };
    struct Binding
    {
        std::shared_ptr<AnimationClip> clip;
        std::vector<int> fields; // per track; -1: none
    };
    const Binding& BindingOf(const std::shared_ptr<AnimationClip>& clip);
    int FindField(const ClipTrack& track);
    unsigned LayersOf(const SceneObject& object) const;
    static void Read(const Field& field, float (&numbers)[4]);
    static void Write(Field& field);
    static void Blend(ClipTrack::Kind kind, float (&numbers)[4], const float (&to)[4], float factor);
    static void Mix(Field& field, const float (&numbers)[4], float weight);

    SceneObject& _root;
    Below _below;
    std::vector<Field> _fields;
    std::vector<Binding> _bindings;
    std::vector<std::vector<Ref<SceneObject>>> _masks; // per layer
};
