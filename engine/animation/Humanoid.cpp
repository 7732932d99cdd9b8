#include "engine/animation/Humanoid.h"

#include "engine/scene/Scene.h"

REGISTER_COMPONENT(Humanoid)

static constexpr std::size_t boneCount = std::size_t(HumanBone::RightLittleDistal) + 1;

static void Collect(SceneObject& object, std::unordered_map<std::string_view, SceneObject*>& byName)
{
    for (std::size_t i = 0; i < object.GetChildCount(); ++i)
    {
        byName.emplace(object.GetChild(i).name, &object.GetChild(i));
        Collect(object.GetChild(i), byName);
    }
}

SceneObject* Humanoid::GetBone(HumanBone bone) const
{
    if (_bones.empty())
    {
        std::unordered_map<std::string_view, SceneObject*> byName;
        Collect(GetObject(), byName);
        _bones.resize(boneCount);
        for (std::size_t i = 0; i < boneCount; ++i)
        {
            const std::string role = boost::describe::enum_to_string(HumanBone(i), "");
            const auto named = _names.find(role);
            if (const auto found = byName.find(named == _names.end() ? role : named->second); found != byName.end())
                _bones[i] = found->second;
        }
    }
    return _bones[std::size_t(bone)].Get();
}

void Humanoid::SetHandPosition(HumanHand hand, const Vector3& position, float weight)
{
    _goals[int(hand)].position = position;
    _goals[int(hand)].positionWeight = Clamp01(weight);
}

void Humanoid::SetHandRotation(HumanHand hand, const Quaternion& rotation, float weight)
{
    _goals[int(hand)].rotation = rotation;
    _goals[int(hand)].rotationWeight = Clamp01(weight);
}

void Humanoid::OnEnable() { FrameLoop::Current().At(Phase::Bones).Add(this, &Humanoid::PlaceHands); }
void Humanoid::OnDisable() { FrameLoop::Current().At(Phase::Bones).Remove(this, &Humanoid::PlaceHands); }

void Humanoid::PlaceHands()
{
    placingHands.Raise();
    for (const HumanHand hand : {HumanHand::Left, HumanHand::Right})
        PlaceHand(hand, std::exchange(_goals[int(hand)], {}));
}

void Humanoid::PlaceHand(HumanHand side, const Goal& goal)
{
    if (goal.positionWeight == 0 && goal.rotationWeight == 0)
        return;
    const bool isLeft = side == HumanHand::Left;
    SceneObject* hand = GetBone(isLeft ? HumanBone::LeftHand : HumanBone::RightHand);
    SceneObject* lower = GetBone(isLeft ? HumanBone::LeftLowerArm : HumanBone::RightLowerArm);
    SceneObject* upper = GetBone(isLeft ? HumanBone::LeftUpperArm : HumanBone::RightUpperArm);
    if (hand == nullptr || lower == nullptr || upper == nullptr)
        return;
    const Quaternion rotation = Lerp(hand->GetRotation(), goal.rotation, goal.rotationWeight);
    const Quaternion held = hand->GetRotation();
    if (goal.positionWeight > 0)
    {
        const Vector3 shoulder = upper->GetPosition(), elbow = lower->GetPosition(), wrist = hand->GetPosition();
        const float upperLength = Distance(shoulder, elbow), lowerLength = Distance(elbow, wrist);
        const Vector3 way = Lerp(wrist, goal.position, goal.positionWeight) - shoulder;
        const float reach = std::clamp(way.Length(), std::abs(upperLength - lowerLength) + 1e-4f,
            std::max(upperLength + lowerLength - 1e-4f, 1e-4f));
        const Vector3 ahead = way.Normalized() == Vector3::zero ? GetTransform().GetForward() : way.Normalized();

        // The elbow stays on the side it is on; a straight arm bends it down and outwards.
        Vector3 side = ProjectOnPlane(elbow - shoulder, ahead);
        if (side.Length() < 0.05f * upperLength)
            side = ProjectOnPlane(
                GetTransform().GetUp() * -1 + GetTransform().GetRight() * (isLeft ? -0.4f : 0.4f), ahead);
        const float along = (upperLength * upperLength - lowerLength * lowerLength + reach * reach) / (2 * reach);
        const float aside = std::sqrt(std::max(0.0f, upperLength * upperLength - along * along));
        const Vector3 newElbow = shoulder + ahead * along + side.Normalized() * aside;
        upper->SetRotation(Quaternion::FromTo(elbow - shoulder, newElbow - shoulder) * upper->GetRotation());
        lower->SetRotation(
            Quaternion::FromTo(hand->GetPosition() - lower->GetPosition(), shoulder + ahead * reach - newElbow)
            * lower->GetRotation());
    }
    hand->SetRotation(goal.rotationWeight > 0 ? rotation : held);
}
