#include "engine/scene/SceneObject.h"

namespace
{
    // A flat thing (scale 0) has no way back; it stays where it is.
    float Divide(float value, float scale) { return scale == 0 ? 0 : value / scale; }
    Vector3 Divide(const Vector3& a, const Vector3& b)
    {
        return {Divide(a.x, b.x), Divide(a.y, b.y), Divide(a.z, b.z)};
    }
}

Transform::~Transform() = default;

SceneObject& Transform::GetObject() const { return *static_cast<SceneObject*>(const_cast<Transform*>(this)); }

const Transform::Pose& Transform::Refresh() const
{
    if (_parent == nullptr)
        _world = _local;
    else
    {
        const Pose& parent = _parent->World();
        _world.position = parent.position + parent.rotation * (parent.scale * _local.position);
        _world.rotation = (parent.rotation * _local.rotation).Normalized();
        _world.scale = parent.scale * _local.scale;
    }
    _isStale = false;
    return _world;
}

void Transform::Invalidate()
{
    if (_isStale)
        return;
    _isStale = true;
    ++_version;
    if (_follower != nullptr)
        _follower->Note();
    for (const auto& child : _children)
        child->Invalidate();
}

void Transform::SetPosition(const Vector3& position)
{
    SetLocalPosition(_parent == nullptr ? position : _parent->InverseTransformPoint(position));
}

void Transform::SetRotation(const Quaternion& rotation)
{
    SetLocalRotation(_parent == nullptr ? rotation : _parent->GetRotation().Inverse() * rotation);
}

void Transform::SetPose(const Vector3& position, const Quaternion& rotation)
{
    SetPosition(position);
    SetRotation(rotation);
}

void Transform::SetLocalPosition(const Vector3& position)
{
    _local.position = position;
    Invalidate();
}

void Transform::SetLocalRotation(const Quaternion& rotation)
{
    _local.rotation = rotation.Normalized();
    Invalidate();
}

void Transform::SetLocalScale(const Vector3& scale)
{
    _local.scale = scale;
    Invalidate();
}

Vector3 Transform::TransformPoint(const Vector3& local) const
{
    const Pose& world = World();
    return world.position + world.rotation * (world.scale * local);
}

Vector3 Transform::InverseTransformPoint(const Vector3& point) const
{
    const Pose& world = World();
    return Divide(world.rotation.Inverse() * (point - world.position), world.scale);
}

void Transform::LookAt(const Vector3& point, const Vector3& up)
{
    if (const Vector3 way = point - GetPosition(); way.Normalized() != Vector3::zero)
        SetRotation(Quaternion::LookRotation(way, up));
}

void Transform::RotateAround(const Vector3& point, const Vector3& axis, float degrees)
{
    const Quaternion turn = Quaternion::AngleAxis(degrees, axis);
    SetPose(point + turn * (GetPosition() - point), turn * GetRotation());
}

SceneObject* Transform::FindChild(std::string_view path) const
{
    const auto end = path.find('/');
    const std::string_view name = path.substr(0, end);
    for (const auto& child : _children)
        if (child->name == name)
            return end == path.npos ? child.get() : child->FindChild(path.substr(end + 1));
    return nullptr;
}

bool Transform::IsChildOf(const Transform& ancestor) const
{
    for (const Transform* each = this; each != nullptr; each = each->_parent)
        if (each == &ancestor)
            return true;
    return false;
}
