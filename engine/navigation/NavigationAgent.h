#pragma once

#include "engine/navigation/Navigation.h"
#include "engine/scene/Component.h"

// Walks its object over the mesh. Calls on a disabled agent, or one beside the mesh, are harmless.
class NavigationAgent : public Component
{
public:
    float speed = 3.5f, angularSpeed = 360, acceleration = 12; // metres, degrees
    float stoppingDistance = 0;
    float radius = 0.4f, height = 1.8f, baseOffset = 0;
    int avoidancePriority = 50; // lower ones have the right of way
    unsigned areaMask = Navigation::allAreas;
    bool autoBraking = true, autoTraverseLinks = true;
    bool updatePosition = true, updateRotation = true;
    bool isStopped = false;

    bool SetDestination(const Vector3& target); // false: refused
    const Vector3& GetDestination() const { return _destination; }
    void ResetPath();
    bool HasPath() const { return _hasPath; }
    bool IsPathPending() const { return _isPending; }
    PathStatus GetPathStatus() const { return _status; }
    float GetRemainingDistance() const; // along the way; endless while it isn't known
    const Vector3& GetVelocity() const { return _velocity; }
    void SetVelocity(const Vector3& velocity) { _velocity = velocity; }
    bool Warp(const Vector3& position); // onto the nearest mesh within two metres
    void Move(const Vector3& way); // by code, along the mesh
    bool IsOnMesh() const { return _polygon != 0; }

    struct Link
    {
        Vector3 start, end; // in the direction of walking
        int area = -1;
        Ref<NavigationLink> link;
    };
    bool IsOnLink() const { return _isOnLink; }
    const Link& GetLink() const { return _link; }
    void CompleteLink(); // stands at the link's end and walks on

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class NavigationWorld;
    struct Corner
    {
        Vector3 point;
        bool isLink; // that begins there
        std::uint64_t polygon; // entered there
    };
    std::vector<Corner> _corners; // ahead
    std::uint64_t _polygon = 0;
    unsigned _meshVersion = 0, _version = 0, _plannedOn = 0; // of the mesh and of its transform; the way's mesh
    Vector3 _position, _velocity, _destination, _refuge;
    PathStatus _status = PathStatus::Invalid;
    bool _hasPath = false, _isPending = false, _isOnLink = false;
    bool _isAside = false; // off the mesh that was carved under it, on its way back
    float _sinceRepath = 0;
    float _heldUp = 0; // seconds
    bool _squeezes = false; // past others who are in the way
    Link _link;

    BOOST_DESCRIBE_CLASS(NavigationAgent, (),
        (speed, angularSpeed, acceleration, stoppingDistance, radius, height, baseOffset, avoidancePriority,
            autoBraking, autoTraverseLinks),
        (), ())
};
