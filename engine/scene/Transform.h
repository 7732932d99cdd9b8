#pragma once

#include "engine/base/Math.h"
#include "engine/base/Object.h"

#include <utility>
#include <vector>

class SceneObject;

// Pose and place in the hierarchy of a scene object; every scene object is one.
// A world pose is the chain of positions, rotations and scales; scaled parents don't shear their children.
class Transform : public Object
{
public:
    ~Transform() override;
    SceneObject& GetObject() const;

    const Vector3& GetPosition() const { return World().position; }
    const Quaternion& GetRotation() const { return World().rotation; }
    Vector3 GetEulerAngles() const { return GetRotation().EulerAngles(); }
    const Vector3& GetScale() const { return World().scale; } // all parents' scales included
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);
    void SetEulerAngles(const Vector3& degrees) { SetRotation(Quaternion::Euler(degrees)); }
    void SetPose(const Vector3& position, const Quaternion& rotation);

    const Vector3& GetLocalPosition() const { return _local.position; }
    const Quaternion& GetLocalRotation() const { return _local.rotation; }
    Vector3 GetLocalEulerAngles() const { return _local.rotation.EulerAngles(); }
    const Vector3& GetLocalScale() const { return _local.scale; }
    void SetLocalPosition(const Vector3& position);
    void SetLocalRotation(const Quaternion& rotation);
    void SetLocalEulerAngles(const Vector3& degrees) { SetLocalRotation(Quaternion::Euler(degrees)); }
    void SetLocalScale(const Vector3& scale);

    Vector3 GetForward() const { return GetRotation() * Vector3::forward; }
    Vector3 GetRight() const { return GetRotation() * Vector3::right; }
    Vector3 GetUp() const { return GetRotation() * Vector3::up; }

    Vector3 TransformPoint(const Vector3& local) const;
    Vector3 InverseTransformPoint(const Vector3& world) const;
    Vector3 TransformDirection(const Vector3& local) const { return GetRotation() * local; }
    Vector3 InverseTransformDirection(const Vector3& world) const { return GetRotation().Inverse() * world; }

    void LookAt(const Vector3& point, const Vector3& up = Vector3::up);
    void Translate(const Vector3& way) { SetPosition(GetPosition() + way); }
    void Rotate(const Vector3& degrees) { SetLocalRotation(_local.rotation * Quaternion::Euler(degrees)); }
    void RotateAround(const Vector3& point, const Vector3& axis, float degrees);

    // Null: to the root of the scene. Keeps the world pose, or else the local one.
    void SetParent(Transform* parent, bool keepWorldPose = true);
    SceneObject* GetParent() const { return _parent; }
    std::size_t GetChildCount() const { return _children.size(); }
    SceneObject& GetChild(std::size_t index) const { return *_children[index]; }
    SceneObject* FindChild(std::string_view path) const; // "Hands/Left"
    bool IsChildOf(const Transform& ancestor) const; // also of itself
    std::size_t GetSiblingIndex() const;
    void SetSiblingIndex(std::size_t index); // beyond the end: last

    // Changes whenever the world pose may have changed since it was last read. Whoever remembers it
    // must read the pose, too, or it misses the next change.
    unsigned GetVersion() const { return _version; }

    // For whoever follows many transforms and wants a list of the changed ones instead of asking each; likewise, it
    // reads the pose when it works off the list.
    struct Follower
    {
        explicit Follower(std::vector<Follower*>& list)
            : changed(list)
        {
        }
        void Note()
        {
            if (!std::exchange(isNoted, true))
                changed.push_back(this);
        }
        std::vector<Follower*>& changed;
        bool isNoted = false;
    };
    void SetFollower(Follower* follower) { _follower = follower; } // one at a time; null: none

protected:
    struct Pose
    {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale = Vector3::one;
    };
    const Pose& World() const { return _isStale ? Refresh() : _world; }
    const Pose& Refresh() const;
    void Invalidate();

    SceneObject* _parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> _children;

private:
    Pose _local;
    mutable Pose _world;
    mutable bool _isStale = true;
    unsigned _version = 0;
    Follower* _follower = nullptr;
};
