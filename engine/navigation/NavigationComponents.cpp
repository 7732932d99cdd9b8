#include "engine/navigation/NavigationWorld.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(NavigationSurface)
REGISTER_COMPONENT(NavigationArea)
REGISTER_COMPONENT(NavigationFloor)
REGISTER_COMPONENT(NavigationRoof)
REGISTER_COMPONENT(NavigationObstacle)
REGISTER_COMPONENT(NavigationLink)
REGISTER_COMPONENT(NavigationAgent)

namespace
{
    constexpr double restingTime = 0.1; // carving costs more than a frame should spend on every step of a moving door
    constexpr double beginningTime = 0.04; // a door is switched on just before it turns
}

void NavigationSurface::OnWake() { Build(); }
void NavigationSurface::OnDestroy() { NavigationWorld::Current().Clear(); }
void NavigationSurface::Build()
{
    NavigationWorld::Current().Build(GetScene(), {_radius, _height, _climb, _slope, _tileCells});
}

void NavigationObstacle::OnEnable()
{
    GetTransform().GetPosition(); // read, so that the next change is told
    _version = GetTransform().GetVersion();
    _carvesAt = FrameLoop::Current().GetClock().time + beginningTime;
    NavigationWorld::Current().AddMover(*this);
}

void NavigationObstacle::Carve()
{
    OnDisable();
    const Transform& transform = GetTransform();
    const Vector3 scaled = size * transform.GetScale();
    _number = NavigationWorld::Current().AddObstacle(
        transform.TransformPoint(center), scaled, transform.GetEulerAngles().y);
    _version = transform.GetVersion();
    _carvesAt = -1;
}

void NavigationObstacle::OnDisable()
{
    NavigationWorld::Current().RemoveObstacle(std::exchange(_number, 0));
    NavigationWorld::Current().RemoveMover(*this);
}

float NavigationObstacle::GetDistance(const Vector3& point) const
{
    const Transform& transform = GetTransform();
    const Vector3 scale = transform.GetScale(), local = (transform.InverseTransformPoint(point) - center) * scale;
    const Vector3 half = size * scale / 2;
    const float x = std::abs(local.x) - std::abs(half.x), z = std::abs(local.z) - std::abs(half.z);
    return std::abs(local.y) > std::abs(half.y) + 0.5f ? std::numeric_limits<float>::infinity()
                                                       : Vector2{std::max(x, 0.f), std::max(z, 0.f)}.Length();
}

void NavigationObstacle::OnFrame()
{
    const double now = FrameLoop::Current().GetClock().time;
    if (const unsigned version = GetTransform().GetVersion(); version != _version)
    {
        GetTransform().GetPosition(); // read, so that the next change is told
        _version = version;
        if (std::exchange(_carvesAt, now + restingTime) >= 0)
            return;
        OnDisable();
        NavigationWorld::Current().AddMover(*this);
    }
    else if (_carvesAt >= 0 && now > _carvesAt)
        Carve();
}

Vector3 NavigationLink::GetStart() const { return GetTransform().GetPosition(); }
Vector3 NavigationLink::GetEnd() const { return _end ? _end->GetPosition() : GetTransform().TransformPoint(_way); }
void NavigationLink::OnEnable() { NavigationWorld::Current().AddLink(*this); }
void NavigationLink::OnDisable() { NavigationWorld::Current().RemoveLink(*this); }

void NavigationLink::SetEnd(Ref<SceneObject> end)
{
    _end = std::move(end);
    if (IsRunning())
    {
        OnDisable();
        OnEnable();
    }
}

void NavigationAgent::OnEnable()
{
    NavigationWorld::Current().AddAgent(*this);
    NavigationWorld::Current().PlaceAgent(*this);
}

void NavigationAgent::OnDisable()
{
    NavigationWorld::Current().RemoveAgent(*this);
    ResetPath();
    _velocity = {};
    _isOnLink = false;
    _polygon = 0;
}

bool NavigationAgent::SetDestination(const Vector3& target)
{
    if (!IsRunning())
        return false;
    if (_polygon == 0)
        NavigationWorld::Current().PlaceAgent(*this);
    if (_polygon == 0 || !Navigation::SamplePosition(target, 2, areaMask))
        return false;
    if (!(_hasPath && target == _destination))
        _isPending = true;
    _destination = target;
    return true;
}

void NavigationAgent::ResetPath()
{
    _corners.clear();
    _hasPath = _isPending = false;
}

float NavigationAgent::GetRemainingDistance() const
{
    if (_isPending || !_hasPath)
        return _isPending ? std::numeric_limits<float>::infinity() : 0;
    float distance = 0;
    Vector3 at = _position;
    for (const Corner& corner : _corners)
    {
        Vector3 way = corner.point - at;
        if (_corners.size() == 1)
            way.y = 0;
        distance += way.Length();
        at = corner.point;
    }
    return distance;
}

bool NavigationAgent::Warp(const Vector3& position)
{
    const NavigationPoint point = Navigation::SamplePosition(position, 2, areaMask);
    if (!IsRunning() || !point)
        return false;
    GetTransform().SetPosition(point.position + Vector3::up * baseOffset);
    _isOnLink = false;
    _velocity = {};
    NavigationWorld::Current().PlaceAgent(*this);
    _isPending |= _hasPath;
    return true;
}

void NavigationAgent::Move(const Vector3& way)
{
    if (_polygon == 0)
        return;
    NavigationWorld::Current().Slide(*this, _position + way);
    if (updatePosition)
        GetTransform().SetPosition(_position + Vector3::up * baseOffset);
    _version = GetTransform().GetVersion();
}

void NavigationAgent::CompleteLink()
{
    if (!_isOnLink)
        return;
    _isOnLink = false;
    if (updatePosition)
        GetTransform().SetPosition(_link.end + Vector3::up * baseOffset);
    NavigationWorld::Current().PlaceAgent(*this);
    _isPending = _hasPath;
}
