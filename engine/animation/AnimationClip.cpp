#include "engine/animation/AnimationClip.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_ASSET(AnimationClip, "clips")

namespace
{
    // Keys [time, value...]: one curve for each value, `count` of them (0: as many as the first key has).
    std::vector<Curve> ReadCurves(const JsonIn& in, std::size_t count)
    {
        const auto linear = in.IsObject() ? in.Member("linear") : std::nullopt;
        std::vector<std::vector<float>> keys;
        if (!Records::Read(linear.value_or(in), keys) || keys.empty())
            return {};
        if (count == 0)
            count = std::max<std::size_t>(keys.front().size(), 2) - 1;
        std::vector<Curve> curves(count);
        for (const std::vector<float>& key : keys)
        {
            if (key.size() != count + 1)
                return in.Report("wants keys of a time and " + std::to_string(count) + " values"), std::vector<Curve>();
            if (!curves.front().IsEmpty() && key.front() <= curves.front().GetLength())
                return in.Report("has keys that don't follow each other"), std::vector<Curve>();
            for (std::size_t i = 0; i < count; ++i)
                curves[i].keys.push_back({key.front(), key[i + 1]});
        }
        for (Curve& curve : curves)
        {
            curve.isSmooth = !linear;
            const auto isSame = [&](const Curve::Key& key) { return key.value == curve.keys.front().value; };
            if (std::all_of(curve.keys.begin(), curve.keys.end(), isSame))
                curve.keys.erase(curve.keys.begin() + 1, curve.keys.end());
        }
        return curves;
    }

    ClipTrack::Kind KindOf(const std::string& field)
    {
        using enum ClipTrack::Kind;
        return field == "position" ? Position
            : field == "offset"    ? Offset
            : field == "rotation"  ? Rotation
            : field == "scale"     ? Scale
                                   : Numbers;
    }

    float LastTime(const JsonIn& keys) // before constant curves lose their keys
    {
        const auto linear = keys.IsObject() ? keys.Member("linear") : std::nullopt;
        const JsonIn& list = linear ? *linear : keys;
        double time = 0;
        if (list.IsList() && list.Count() > 0 && list.At(list.Count() - 1).Count() > 0)
            list.At(list.Count() - 1).At(0).Get(time);
        return float(time);
    }
}

bool ClipEvent::Send(SceneObject& object) const
{
    std::vector<Ref<Component>> components;
    for (const auto& component : object.GetComponents())
        components.emplace_back(component.get());
    bool isHeard = false;
    for (const Ref<Component>& component : components)
        if (component && component->GetType().call != nullptr)
            Log::Guard([&] { isHeard |= component->GetType().call(*component, call, {number, text}); });
    return isHeard;
}

void AnimationClip::Read(const JsonIn& in)
{
    float length = 0;
    if (const auto member = in.Member("isLooping"))
        Records::Read(*member, _isLooping);
    if (const auto targets = in.Member("targets"))
        targets->EachMember(
            [&](const std::string& target, const JsonIn& fields)
            {
                fields.EachMember(
                    [&](const std::string& field, const JsonIn& keys)
                    {
                        ClipTrack track{target, field, KindOf(field), {}};
                        const bool isNumbers = track.kind == ClipTrack::Kind::Numbers;
                        const ComponentType* type
                            = isNumbers ? ComponentType::Find(field.substr(0, field.find('.'))) : nullptr;
                        if (isNumbers
                            && (type == nullptr || type->numbers == nullptr || field.find('.') == std::string::npos))
                            return keys.Report("is no field of any component");
                        length = std::max(length, LastTime(keys));
                        track.curves = ReadCurves(keys, isNumbers ? 0 : 3);
                        if (!track.curves.empty())
                            _tracks.push_back(std::move(track));
                    });
            });
    if (const auto parameters = in.Member("parameters"))
        Records::Read(*parameters, _parameters);
    if (const auto events = in.Member("events"))
        Records::Read(*events, _events);
    if (const auto motion = in.Member("motion"))
    {
        length = std::max(length, LastTime(*motion));
        _motion = ReadCurves(*motion, 3);
    }
    for (const auto& [name, curve] : _parameters)
        length = std::max(length, curve.GetLength());
    std::stable_sort(
        _events.begin(), _events.end(), [](const ClipEvent& a, const ClipEvent& b) { return a.time < b.time; });
    if (!_events.empty())
        length = std::max(length, _events.back().time);
    if (const auto member = in.Member("length"))
        Records::Read(*member, length);
    if (length > 0)
        _length = length;
    for (ClipTrack& track : _tracks)
        for (Curve& curve : track.curves)
            curve.isCyclic = _isLooping && curve.GetLength() == _length;
    Records::ReportUnknown(in, {"isLooping", "length", "targets", "parameters", "events", "motion"});
}

float AnimationClip::TimeIn(float seconds) const
{
    if (!_isLooping)
        return std::clamp(seconds, 0.0f, _length);
    const float time = std::fmod(seconds, _length);
    return time < 0 ? time + _length : time;
}

Vector3 AnimationClip::GetMotion(float seconds) const
{
    if (_motion.empty())
        return {};
    const auto at = [&](float time) { return Vector3{_motion[0].At(time), _motion[1].At(time), _motion[2].At(time)}; };
    const Vector3 turns = _isLooping ? (at(_length) - at(0)) * std::floor(seconds / _length) : Vector3();
    return turns + at(TimeIn(seconds));
}
