/*
 * Turns several sampled clips into one pose, layer by layer. When a clip first comes, its tracks
 * are tied to fields, and tracks of different clips that move the same thing share one. Add
 * samples a clip into the mixed numbers of its fields, EndLayer lays these over the shown numbers
 * and empties the layer's weights, and Show writes the result to the scene. Layers must therefore
 * be ended from the lowest up, with Show last. Masks are read only while tracks are being tied to
 * fields, so they have to be set before.
 */
#include "engine/animation/ClipMixer.h"

#include "engine/animation/Humanoid.h"

// Compares all direct children before going deeper, but then searches one child's whole subtree
// after the other: with A/X/Hand and B/Hand below the root, "Hand" gives the one under A. The root
// itself is not compared.
static SceneObject* FindByName(const SceneObject& root, const std::string& name)
{
    for (std::size_t i = 0; i < root.GetChildCount(); ++i)
        if (root.GetChild(i).name == name)
            return &root.GetChild(i);
    for (std::size_t i = 0; i < root.GetChildCount(); ++i)
        if (SceneObject* found = FindByName(root.GetChild(i), name))
            return found;
    return nullptr;
}

SceneObject* ClipMixer::FindTarget(SceneObject& root, const std::string& target)
{
    if (target.empty())
        return &root;
    // Where there is a Humanoid, the name of a role is settled by GetBone alone; an object that
    // merely bears that name isn't looked for.
    if (const auto* humanoid = root.Find<Humanoid>())
        if (HumanBone bone; boost::describe::enum_from_string(target.c_str(), bone))
            return humanoid->GetBone(bone);
    SceneObject* found = root.FindChild(target);
    return found != nullptr ? found : FindByName(root, target);
}

void ClipMixer::SetMask(int layer, const std::vector<std::string>& targets)
{
    _masks.resize(std::max(_masks.size(), std::size_t(layer) + 1));
    for (const std::string& target : targets)
        if (SceneObject* object = FindTarget(_root, target))
            _masks[std::size_t(layer)].emplace_back(object);
}

void ClipMixer::ForgetClips()
{
    // Has to come before the fields are unbound, since Show passes over unbound ones. With
    // Below::Rest it puts back whatever no layer has touched since the last Show.
    Show();
    // The fields stay in the list with their rest numbers, so a clip bound later finds them again
    // in FindField and doesn't take an animated pose for the rest. Indices held by a Kept stay
    // valid too.
    for (Field& field : _fields)
        field.isBound = false;
    _bindings.clear();
    _masks.clear();
}

void ClipMixer::Bind(const std::shared_ptr<AnimationClip>& clip) { BindingOf(clip); }

// Fields are noted by index because _fields may move in memory as it grows. The returned reference
// holds only until another clip is bound, for the same reason.
const ClipMixer::Binding& ClipMixer::BindingOf(const std::shared_ptr<AnimationClip>& clip)
{
    for (const Binding& binding : _bindings)
        if (binding.clip == clip)
            return binding;
    Binding binding{clip, {}};
    for (const ClipTrack& track : clip->GetTracks())
        binding.fields.push_back(FindField(track));
    return _bindings.emplace_back(std::move(binding));
}

int ClipMixer::FindField(const ClipTrack& track)
{
    Field field;
    SceneObject* object = FindTarget(_root, track.target);
    if (object == nullptr)
    {
        // A simple figure needn't have every bone.
        if (HumanBone bone; !boost::describe::enum_from_string(track.target.c_str(), bone))
            Log::Warning("\"" + _root.name + "\" has no \"" + track.target + "\" to animate");
        return -1;
    }
    field.object = object;
    // An offset becomes a position once the rest is added, so it shares its field with tracks that
    // set the position outright, and the two can be blended.
    field.kind = track.kind == ClipTrack::Kind::Offset ? ClipTrack::Kind::Position : track.kind;
    if (track.kind == ClipTrack::Kind::Numbers)
    {
        // Splits component, field and an optional letter at the dots. For "Light.color.a", dot is
        // 5 and end is 11; end + 2 equals the size of 13, so a single letter follows, and "a" at
        // index 3 of "rgba" narrows the span to the fourth number.
        const std::size_t dot = track.field.find('.');
        for (const auto& component : object->GetComponents())
            if (component->GetType().name == std::string_view(track.field).substr(0, dot))
                field.component = component.get();
        const std::size_t end = std::min(track.field.find('.', dot + 1), track.field.size());
        if (field.component)
            field.numbers
                = field.component->GetType().numbers(*field.component, track.field.substr(dot + 1, end - dot - 1));
        if (end + 2 == track.field.size()) // one of them: "position.x", "color.a"
            for (const std::string_view letters : {"xyz", "rgba"})
                if (const std::size_t index = letters.find(track.field.back()); index < field.numbers.size())
                {
                    field.numbers = field.numbers.subspan(index, 1);
                    break;
                }
        if (field.numbers.size() != track.curves.size())
        {
            Log::Warning("\"" + object->name + "\" has no " + track.field + " to animate with "
                + std::to_string(track.curves.size()) + " values");
            return -1;
        }
    }
    field.layers = LayersOf(*object);
    // For positions, scales and rotations the spans are empty and their data null on both sides,
    // so object and kind decide. A known field gets its layers anew, as the masks may have
    // changed, but keeps its first rest.
    for (std::size_t i = 0; i < _fields.size(); ++i)
        if (Field& known = _fields[i];
            known.object == object && known.kind == field.kind && known.numbers.data() == field.numbers.data())
        {
            known.layers = field.layers;
            known.isBound = true;
            return int(i);
        }
    Read(field, field.rest);
    _fields.push_back(field);
    return int(_fields.size()) - 1;
}

// One bit per layer, all set at first; a layer with a mask clears its bit unless the object
// belongs to one of the mask's targets. If only layer 1 is masked, to an arm, a leg gets every bit
// but the second. A layer with an empty mask moves everything.
unsigned ClipMixer::LayersOf(const SceneObject& object) const
{
    unsigned layers = ~0u;
    for (std::size_t layer = 0; layer < _masks.size() && layer < 32; ++layer)
        if (!_masks[layer].empty()
            && std::none_of(_masks[layer].begin(), _masks[layer].end(),
                [&](const Ref<SceneObject>& each) { return each && object.IsChildOf(*each); }))
            layers &= ~(1u << layer);
    return layers;
}

void ClipMixer::Read(const Field& field, float (&numbers)[4])
{
    const auto set = [&](const Vector3& from) { numbers[0] = from.x, numbers[1] = from.y, numbers[2] = from.z; };
    switch (field.kind)
    {
        case ClipTrack::Kind::Position:
        case ClipTrack::Kind::Offset:
            return set(field.object->GetLocalPosition());
        case ClipTrack::Kind::Scale:
            return set(field.object->GetLocalScale());
        case ClipTrack::Kind::Rotation:
        {
            const Quaternion& rotation = field.object->GetLocalRotation();
            numbers[0] = rotation.x, numbers[1] = rotation.y, numbers[2] = rotation.z, numbers[3] = rotation.w;
            return;
        }
        case ClipTrack::Kind::Numbers:
            std::copy(field.numbers.begin(), field.numbers.end(), numbers);
    }
}

void ClipMixer::Write(Field& field)
{
    const float(&to)[4] = field.shown;
    const Vector3 vector{to[0], to[1], to[2]};
    // Unchanged poses aren't written: whoever watches an object at rest isn't woken.
    switch (field.kind)
    {
        case ClipTrack::Kind::Position:
        case ClipTrack::Kind::Offset:
            if (!(field.object->GetLocalPosition() == vector))
                field.object->SetLocalPosition(vector);
            return;
        case ClipTrack::Kind::Scale:
            if (!(field.object->GetLocalScale() == vector))
                field.object->SetLocalScale(vector);
            return;
        case ClipTrack::Kind::Rotation:
        {
            const Quaternion& is = field.object->GetLocalRotation();
            const float change
                = std::abs(is.x - to[0]) + std::abs(is.y - to[1]) + std::abs(is.z - to[2]) + std::abs(is.w - to[3]);
            if (change > 1e-6f)
                field.object->SetLocalRotation({to[0], to[1], to[2], to[3]});
            return;
        }
        case ClipTrack::Kind::Numbers:
            if (std::equal(field.numbers.begin(), field.numbers.end(), to))
                return;
            // The numbers go straight into the component's own memory, so OnAnimated is how it
            // learns that they changed.
            std::copy_n(to, field.numbers.size(), field.numbers.begin());
            Log::Guard([&] { field.component->OnAnimated(); });
    }
}

// A factor of 1 copies without reading the old numbers. Mix relies on this, as mixed holds nothing
// meaningful before a layer's first clip.
void ClipMixer::Blend(ClipTrack::Kind kind, float (&numbers)[4], const float (&to)[4], float factor)
{
    if (kind != ClipTrack::Kind::Rotation)
    {
        for (int i = 0; i < 4; ++i)
            numbers[i] = factor == 1 ? to[i] : numbers[i] + (to[i] - numbers[i]) * factor;
        return;
    }
    const Quaternion blended = factor == 1
        ? Quaternion{to[0], to[1], to[2], to[3]}
        : Lerp(Quaternion{numbers[0], numbers[1], numbers[2], numbers[3]}, {to[0], to[1], to[2], to[3]}, factor);
    numbers[0] = blended.x, numbers[1] = blended.y, numbers[2] = blended.z, numbers[3] = blended.w;
}

// Keeps a running mean, so that the clips of a layer needn't be known beforehand. With 10 at
// weight 0.7 and then 20 at 0.3, the first is copied and the second blended in by 0.3 / 1.0, which
// gives 13. Weights that add up to more than 1 are evened out the same way.
void ClipMixer::Mix(Field& field, const float (&numbers)[4], float weight)
{
    field.weight += weight;
    Blend(field.kind, field.mixed, numbers, weight == field.weight ? 1 : weight / field.weight);
}

void ClipMixer::Add(const std::shared_ptr<AnimationClip>& clip, float seconds, float weight)
{
    if (weight <= 0)
        return;
    const Binding& binding = BindingOf(clip);
    const std::vector<ClipTrack>& tracks = clip->GetTracks();
    const float time = clip->TimeIn(seconds);
    for (std::size_t i = 0; i < tracks.size(); ++i)
    {
        if (binding.fields[i] < 0)
            continue;
        Field& field = _fields[std::size_t(binding.fields[i])];
        float numbers[4] = {};
        for (std::size_t axis = 0; axis < tracks[i].curves.size() && axis < 4; ++axis)
            numbers[axis] = tracks[i].curves[axis].At(time);
        // Offset curves are relative to the rest, while the mixed numbers are absolute.
        if (tracks[i].kind == ClipTrack::Kind::Offset)
            for (int axis = 0; axis < 3; ++axis)
                numbers[axis] += field.rest[axis];
        // The curves hold Euler angles, but a rotation field is mixed, shown and written as a
        // quaternion.
        if (tracks[i].kind == ClipTrack::Kind::Rotation)
        {
            const Quaternion rotation = Quaternion::Euler(numbers[0], numbers[1], numbers[2]);
            numbers[0] = rotation.x, numbers[1] = rotation.y, numbers[2] = rotation.z, numbers[3] = rotation.w;
        }
        Mix(field, numbers, weight);
    }
}

void ClipMixer::Add(const Kept& kept, float weight)
{
    if (weight > 0)
        for (const Kept::Value& value : kept.values)
            Mix(_fields[value.field], value.numbers, value.weight * weight);
}

// Takes the weights out as it copies, so the layer is empty afterwards and can be mixed anew. Call
// it before EndLayer, which clears them as well. To blend away, add the kept values with a falling
// weight: at 0.25 they fill a quarter, beside a new clip at 0.75.
void ClipMixer::Keep(Kept& kept)
{
    kept.values.clear();
    for (std::size_t i = 0; i < _fields.size(); ++i)
        if (const float weight = std::exchange(_fields[i].weight, 0.0f); weight > 0)
        {
            Kept::Value& value = kept.values.emplace_back(Kept::Value{i, std::min(1.0f, weight), {}});
            std::copy_n(_fields[i].mixed, 4, value.numbers);
        }
}

void ClipMixer::EndLayer(int layer, float weight)
{
    for (Field& field : _fields)
    {
        // The weight is cleared even for a field that is then skipped, or it would leak into the
        // next layer. Clips adding up to 0.6 in a layer of weight 0.5 give a part of 0.3, which
        // leaves 0.7 to what lies below.
        const float part = std::min(1.0f, std::exchange(field.weight, 0.0f)) * weight;
        if (part <= 0 || (field.layers & (1u << layer)) == 0 || !field.IsThere())
            continue;
        // The first layer to reach a field since the last Show needs something to blend over: the
        // rest, or what the object has now.
        if (!std::exchange(field.isTouched, true))
            _below == Below::Rest ? void(std::copy_n(field.rest, 4, field.shown)) : Read(field, field.shown);
        Blend(field.kind, field.shown, field.mixed, part > 0.9999f ? 1 : part);
    }
}

void ClipMixer::Show()
{
    for (Field& field : _fields)
    {
        // Cleared here so that the next round starts afresh. An untouched field goes back to its
        // rest under Below::Rest and is left alone under Below::Present.
        const bool isTouched = std::exchange(field.isTouched, false);
        if (!field.IsThere() || !field.isBound || (!isTouched && _below == Below::Present))
            continue;
        if (!isTouched)
            std::copy_n(field.rest, 4, field.shown);
        Write(field);
    }
}
