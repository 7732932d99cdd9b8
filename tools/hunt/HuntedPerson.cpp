#include "tools/hunt/HuntedPerson.h"

#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/items/BackpackItem.h"
#include "game/level/doors/DoorBase.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/PlayerInteractSystem.h"

namespace
{
    constexpr float frame = 1.f / 60;
    constexpr float handSpeed = 400; // degrees per second
    constexpr float pixelsPerDegree = 10.2f;
    constexpr float farSight = 35, nearSight = 16; // metres; nearer than that a hunter is a danger
    constexpr double luredTime = 8; // seconds in which he steals away from whom he has sent elsewhere
    constexpr float playerSpeed = 4.2f, hunterSpeed = 3.9f; // as he reckons

    float Flat(Vector3 a, Vector3 b)
    {
        a.y = b.y = 0;
        return Distance(a, b);
    }

    bool IsInView(const Vector3& place, float range, float halfView)
    {
        static const unsigned walls
            = ObjectLayers::Mask({"Default", "InteriorStuff", "InteriorCull", "DoorProcessingInteractingLayer"});
        const Transform& eyes = Camera::Main()->GetTransform();
        const Vector3 way = place + Vector3::up * 1.2f - eyes.GetPosition();
        return way.Length() < range && Angle(way.Normalized(), eyes.GetForward()) < halfView
            && !Physics::Raycast(eyes.GetPosition(), way.Normalized(), way.Length() - 0.5f, walls);
    }

    Vector3 MiddleOf(const SceneObject& leaf)
    {
        const auto* collider = leaf.Find<Collider>();
        return leaf.TransformPoint(collider != nullptr ? collider->GetCenter() : Vector3());
    }

    NavigationPath PathTo(const Vector3& from, const Vector3& to)
    {
        return Navigation::CalculatePath(from, to, ScriptedRun::OnFoot());
    }

    // How near does somebody come who follows from there, and how near is he at the end?
    struct Pursuit
    {
        float least = 1e9f, last = 0, length = 0;
    };
    Pursuit Follow(Vector3 hunter, const std::vector<Vector3>& route)
    {
        static constexpr float longest = 24, stride = 1.5f;
        Pursuit pursuit;
        for (std::size_t i = 1; i < route.size(); ++i)
        {
            const float leg = Distance(route[i - 1], route[i]);
            for (float on = 0; on < leg && pursuit.length < longest; on += stride, pursuit.length += stride)
            {
                const Vector3 prey = Lerp(route[i - 1], route[i], on / leg);
                const NavigationPath way = PathTo(hunter, prey);
                float left = stride * hunterSpeed / playerSpeed;
                for (std::size_t corner = 1; corner < way.corners.size() && left > 0; ++corner)
                {
                    const float part = Distance(hunter, way.corners[corner]);
                    hunter = part <= left ? way.corners[corner] : Lerp(hunter, way.corners[corner], left / part);
                    left -= part;
                }
                pursuit.last = Distance(hunter, prey);
                pursuit.least = std::min(pursuit.least, pursuit.last);
            }
        }
        return pursuit;
    }
}

HuntedPerson::HuntedPerson(LevelJourney& game, std::vector<BaseAI*> hunters, Habit habit, unsigned seed)
    : _game(game)
    , _hunters(std::move(hunters))
    , _habit(habit)
    , _dice(seed)
    , _reaction(Roll(0.3f, 0.5f))
{
    LearnPlaces();
    for (const DoorBase* each : game.GetScene().FindAll<DoorBase>())
        if (habit == Habit::Doors)
            _doors.push_back(MiddleOf(each->GetObject()) - Vector3::up);
    Equip();
    Wander();
}

// Where he has something to do: the things that lie about, the hunter's rounds, and here and there between them.
void HuntedPerson::LearnPlaces()
{
    const Vector3 start = Feet();
    const auto isInStreet = [&](const NavigationPoint& point) // behind hedge and gate
    {
        const Vector3& place = point.position;
        return _game.GetScene().GetName() == "Level1" && (place.z < -5.5f || std::abs(place.x) > 18);
    };
    const auto add = [&](const Vector3& place)
    {
        const NavigationPoint point = Navigation::SamplePosition(place, 2);
        if (point && !isInStreet(point) && PathTo(start, point.position).status == PathStatus::Complete)
            _places.push_back(point.position);
    };
    for (const BackpackItem* each : _game.GetScene().FindAll<BackpackItem>())
        add(each->GetTransform().GetPosition());
    Vector3 middle = start;
    for (const Ref<Transform>& each : _hunters.front()->AllPatrolPoints())
        if (each)
            add(middle = each->GetPosition());
    for (int i = 0; i < 120; ++i)
        add(middle + Vector3{Roll(-22, 22), Roll(-0.5f, 3.5f), Roll(-22, 22)});
    if (_places.empty())
        _places.push_back(start);
    if (_habit == Habit::Open)
        return;
    for (const BoxCollider* each : _game.GetScene().FindAll<BoxCollider>())
        if (each->GetObject().tag == "StopChasing" && each->GetObject().IsActive())
            if (const auto point = Navigation::SamplePosition(each->GetTransform().GetPosition() - Vector3::up, 0.8f);
                point && !isInStreet(point))
                _hides.push_back({point.position, each->GetObject()});
}

void HuntedPerson::Equip()
{
    const ItemType thing = _habit == Habit::Throw || _habit == Habit::Lure ? ItemType::Apple
        : _habit == Habit::Trap                                            ? ItemType::ElectroTrap
        : _habit == Habit::Gun                                             ? ItemType::Shocker
                                                                           : ItemType::None;
    if (thing == ItemType::None)
        return;
    _game.Get<IInventoryProvider>().Payout(thing, _habit == Habit::Gun ? 1 : 3);
    _game.Step(30);
    _game.Key("1", 3);
    _game.Step(90);
}

void HuntedPerson::Act()
{
    _now += frame;
    Look();
    if (_trail.empty() || Flat(_trail.back(), Feet()) > 0.05f)
        _trail.push_back(Feet());
    if (_trail.size() > 300)
        _trail.pop_front();
    Decide();
    if (Strike() || ShutDoor())
        return;
    DropTrap();
    IsThere() ? Stop() : Walk();
}

// Eyes.

bool HuntedPerson::Comes(const BaseAI& hunter)
{
    return Hunts(hunter) || hunter.CurrentState().StateType() == StateAiType::WalkToDestination;
}

bool HuntedPerson::Sees(const BaseAI& hunter, float halfView) const
{
    return hunter.GetObject().IsActive() && IsInView(hunter.GetTransform().GetPosition(), farSight, halfView);
}

void HuntedPerson::Look()
{
    Glance glance;
    float nearest = farSight;
    for (const BaseAI* each : _hunters)
    {
        if (!each->GetObject().IsActive())
            continue;
        const Vector3 place = each->GetTransform().GetPosition();
        glance.isAlarm = glance.isAlarm || Comes(*each);
        if (Hunts(*each) && Sees(*each, 180))
            glance.isBehind = true, glance.behind = place;
        if (const float distance = Distance(place, Feet()); distance < nearest && Sees(*each, halfView))
            nearest = distance, glance.isSeen = true, glance.place = place;
    }
    glance.isNear = nearest < nearSight;
    _nerves.emplace_back(_now, glance);
    for (; !_nerves.empty() && _nerves.front().first <= _now - double(_reaction); _nerves.pop_front())
    {
        _known = _nerves.front().second;
        if (_known.isSeen)
            _seenAt = _now, _seen = _known.place;
        if (_known.isBehind && _now - _glancedAt > 0.9)
            _glancedAt = _now, _glanced = _known.behind;
    }
    for (Hide& each : _hides)
        each.isKnown = each.isKnown || IsInView(each.place, 9, halfView);
}

// What now?

void HuntedPerson::Decide()
{
    const bool isLured = _habit == Habit::Lure && _now - _struckAt < luredTime
        && std::ranges::none_of(_hunters, [](auto* each) { return Hunts(*each); });
    const bool isDanger = !isLured && (_known.isAlarm || _known.isNear);
    if (_isFleeing && IsThere() && _game.Get<PlayerStateHolder>().HasState(PlayerState::IsPlayerInSafeZone))
    {
        Input::CursorMove({30, 0}); // he looks out
        _tricks += _habit == Habit::Run;
        if (isDanger)
        {
            _decidedAt = _now;
            return;
        }
    }
    if (isDanger)
    {
        const double since = _now - _decidedAt;
        if (!_isFleeing || IsThere() || since > 12 || (since > 0.4 && RunsIntoHim()))
        {
            Flee(GuessHunter() + Vector3{Roll(-0.7f, 0.7f), 0, Roll(-0.7f, 0.7f)});
            _decidedAt = _now;
        }
        _isFleeing = true;
    }
    else if (_isFleeing && _now - _decidedAt > 4)
        Wander();
    else if (!_isFleeing && (IsThere() || _now - _decidedAt > 40))
    {
        if (_searchUntil == 0)
            _searchUntil = _now + double(Roll(2, 5)); // he looks round for things
        Input::CursorMove({9, 0});
        if (_now > _searchUntil)
            Wander();
    }
    if (_known.isBehind || _known.isSeen)
        _spottedAt = _now;
    const bool isCreeping = _habit == Habit::Creep ? !_known.isAlarm
        : _habit == Habit::Corners ? _isFleeing && _now - _spottedAt > 0.4 && Flat(GuessHunter(), Feet()) > 4
                                   : isLured;
    if (_isCrouched != isCreeping)
    {
        _game.Key("C", 2);
        _isCrouched = isCreeping;
        _tricks += isCreeping;
    }
}

// Whom he doesn't see follows on the way he came himself.
Vector3 HuntedPerson::GuessHunter() const
{
    if (_known.isSeen)
        return _known.place;
    if (_now - _glancedAt < 1.5)
        return _glanced;
    const auto behind
        = std::find_if(_trail.rbegin(), _trail.rend(), [&](auto& each) { return Flat(each, Feet()) > 5; });
    return behind != _trail.rend() ? *behind : _trail.front();
}

bool HuntedPerson::RunsIntoHim() const
{
    if (!_known.isSeen || _corner >= _way.corners.size())
        return false;
    Vector3 on = _way.corners[_corner] - Feet(), hunter = _known.place - Feet();
    on.y = hunter.y = 0;
    return hunter.Length() < 12 && Angle(on.Normalized(), hunter.Normalized()) < 50;
}

// Of the ways that come to his mind the one on which a follower stays farthest behind; or a hiding place that he has
// seen, when he is there well before him.
void HuntedPerson::Flee(Vector3 from)
{
    if (const NavigationPoint point = Navigation::SamplePosition(from, 2))
        from = point.position;
    float best = -1e9f;
    Vector3 choice = _goal;
    for (int i = 0; i < 24; ++i)
    {
        const Vector3 first = AnyPlace(), second = AnyPlace();
        NavigationPath way = PathTo(Feet(), first);
        const NavigationPath onward = PathTo(first, second);
        if (way.status != PathStatus::Complete || onward.status != PathStatus::Complete || way.corners.size() < 2)
            continue;
        way.corners.insert(way.corners.end(), onward.corners.begin() + 1, onward.corners.end());
        const Pursuit pursuit = Follow(from, way.corners);
        const float value = std::min(pursuit.least, 4.f) * 3 + pursuit.last + std::min(pursuit.length, 24.f) * 0.3f
            + Roll(-2, 2) - (way.GetDistanceTo(from) < 2 ? 20 : 0)
            + (std::ranges::any_of(_doors, [&](const Vector3& door) { return way.GetDistanceTo(door) < 0.9f; }) ? 5
                                                                                                                : 0);
        if (value > best)
            best = value, choice = first;
    }
    for (const Hide& each : _hides)
    {
        if (!each.isKnown || !each.zone || !each.zone->IsActive())
            continue;
        const NavigationPath way = PathTo(Feet(), each.place);
        const float length = way.GetLength(), lead = PathTo(from, each.place).GetLength() - length;
        const float value = 20 + std::min(lead, 4.f) * 2 - length * 0.5f + Roll(-3, 3);
        if (way.status == PathStatus::Complete && length < 14 && lead > 1 && value > best)
            best = value, choice = each.place;
    }
    Head(choice);
}

void HuntedPerson::Wander()
{
    _isFleeing = false;
    _searchUntil = 0;
    _decidedAt = _now;
    Head(AnyPlace());
    const Vector3 hunter = _seenAt > _glancedAt ? _seen : _glanced;
    for (int i = 0; i < 8 && _now - std::max(_seenAt, _glancedAt) < 15 && _way.GetDistanceTo(hunter) < 5; ++i)
        Head(AnyPlace()); // not into his arms
}

// Feet.

void HuntedPerson::Head(const Vector3& place)
{
    _goal = place;
    FindWay();
}

void HuntedPerson::FindWay()
{
    const NavigationPoint start = Navigation::SamplePosition(Feet(), 2);
    _way = PathTo(start ? start.position : Feet(), _goal);
    _wayAt = _now;
    _corner = 1;
}

bool HuntedPerson::IsThere() const
{
    return Flat(Feet(), _goal) < 0.45f
        || (_way.status != PathStatus::Complete && !_way.corners.empty() && Flat(Feet(), _way.corners.back()) < 0.7f);
}

void HuntedPerson::Stop()
{
    for (const char* each : {"W", "A", "D", "E"})
        Input::Key(each, false);
}

float HuntedPerson::Face(const Vector3& point, float error)
{
    const Transform& eyes = Camera::Main()->GetTransform();
    const Vector3 wanted = Quaternion::LookRotation(point - eyes.GetPosition()).EulerAngles();
    const float right = std::remainder(wanted.y + error - eyes.GetEulerAngles().y, 360.f);
    const float down = std::remainder(wanted.x + error / 2 - eyes.GetEulerAngles().x, 360.f);
    const float most = handSpeed * frame;
    Input::CursorMove(Vector2{std::clamp(right, -most, most), -std::clamp(down, -most, most)} * pixelsPerDegree);
    return right;
}

void HuntedPerson::Walk()
{
    if (_now - _wayAt > 0.25)
        FindWay();
    while (_corner < _way.corners.size() && Flat(_way.corners[_corner], Feet()) < 0.35f)
        ++_corner;
    if (_corner >= _way.corners.size())
        return Input::Key("W", false);
    Vector3 ahead = _way.corners[_corner];
    ahead.y = Camera::Main()->GetTransform().GetPosition().y;
    const float right = Face(ahead);
    // The feet go where the way leads while the eyes still turn; who has to turn round does that first.
    const bool isTurning = std::abs(right) > 100, isDodging = _now < _dodgeUntil;
    Input::Key("W", std::abs(right) < 67);
    Input::Key("D", isDodging ? _isDodgingRight : !isTurning && right > 22);
    Input::Key("A", isDodging ? !_isDodgingRight : !isTurning && right < -22);
    if (_useUntil != 0 && _now > _useUntil)
    {
        Input::Key("E", false);
        _useUntil = 0;
    }
    if (Flat(Feet(), _heldUp) > 0.25f)
        _heldUp = Feet(), _heldUpAt = _now;
    else if (_now - _heldUpAt > 0.35)
        GetRoundObstacle();
}

void HuntedPerson::GetRoundObstacle()
{
    _heldUpAt = _now;
    SceneObject* aim = _game.Get<PlayerRaycaster>().FoundTarget.Get();
    const DoorBase* door = aim == nullptr ? nullptr : aim->FindInParents<DoorBase>();
    if (door != nullptr && !door->IsOpened() && !door->IsProcessOpen())
    {
        Input::Key("E", true);
        _useUntil = _now + 0.06;
        return;
    }
    _isDodgingRight = Roll(-1, 1) > 0;
    _dodgeUntil = _now + 0.3;
}

// Hands.

BaseAI* HuntedPerson::Pursuer(float least, float most) const
{
    for (BaseAI* each : _hunters)
        if (const float distance = Distance(each->GetTransform().GetPosition(), Feet());
            _known.isAlarm && distance > least && distance < most && Hunts(*each) && Sees(*each, 180))
            return each;
    return nullptr;
}

BaseAI* HuntedPerson::Unaware() const
{
    for (BaseAI* each : _hunters)
        if (const float distance = Distance(each->GetTransform().GetPosition(), Feet());
            _known.isSeen && !Comes(*each) && distance > 4 && distance < 11 && Sees(*each, halfView))
            return each;
    return nullptr;
}

// To the side on which it lands beyond him; none where a wall is nearer.
std::optional<float> HuntedPerson::PastHim(const BaseAI& hunter) const
{
    constexpr float aside = 25, beyond = 3;
    const Vector3 eyes = Camera::Main()->GetTransform().GetPosition();
    const Vector3 way = hunter.GetTransform().GetPosition() + Vector3::up * 1.1f - eyes;
    std::optional<float> best;
    float farthest = way.Length() + beyond;
    for (const float each : {-aside, aside})
    {
        const Vector3 direction = Quaternion::Euler({0, each, 0}) * way.Normalized();
        const RayHit wall = Physics::Raycast(eyes, direction, farSight);
        if (const float free = wall ? Distance(wall.point, eyes) : farSight; free > farthest)
            farthest = free, best = each;
    }
    return best;
}

// Turns to him, aims, throws or shoots, and runs on.
bool HuntedPerson::Strike()
{
    if ((_habit != Habit::Throw && _habit != Habit::Lure && _habit != Habit::Gun) || _now - _struckAt < 0.1)
        return false;
    const bool isThrowing = _habit != Habit::Gun, isLuring = _habit == Habit::Lure;
    if (_game.Get<PlayerInteractSystem>().ItemInHands() == nullptr)
    {
        Input::Key("1", std::fmod(_now, 1) < 0.05); // the next one
        return false;
    }
    const BaseAI* hunter = isLuring ? Unaware() : Pursuer(_aimFrom >= 0 ? 0 : 3.5f, 11);
    if (hunter == nullptr || (_aimFrom < 0 && _now - _struckAt < (isLuring ? 15 : 1.5)))
    {
        if (_holdFrom >= 0)
            Input::Key("F", false);
        _aimFrom = _holdFrom = -1;
        return false;
    }
    if (_aimFrom < 0)
    {
        const std::optional<float> aside = isLuring ? PastHim(*hunter) : 0;
        if (!aside)
            return false;
        _aimFrom = _now, _aimError = Roll(-3, 3) + *aside;
    }
    Stop();
    const Vector3 chest = hunter->GetTransform().GetPosition() + Vector3::up * 1.1f;
    const float far = Distance(chest, Feet());
    const float left = Face(chest + Vector3::up * (isThrowing ? far * 0.03f : 0), _aimError);
    if (_holdFrom < 0 && std::abs(left) < 5)
    {
        _holdFrom = _now;
        Input::Key(isThrowing ? "F" : "E", true);
    }
    if (_holdFrom >= 0 && _now - _holdFrom > (isThrowing ? 0.45 : 0.05))
    {
        Input::Key(isThrowing ? "F" : "E", false);
        _aimFrom = _holdFrom = -1;
        _struckAt = _now;
        ++_tricks;
    }
    return true;
}

// Before his own feet: he is past it before it goes off.
void HuntedPerson::DropTrap()
{
    if (_habit != Habit::Trap)
        return;
    Input::Key("F", false);
    if (_game.Get<PlayerInteractSystem>().ItemInHands() == nullptr)
        Input::Key("1", std::fmod(_now, 1) < 0.05);
    else if (_now - _struckAt > 4 && Pursuer(2, 8) != nullptr)
    {
        Input::Key("F", true);
        _struckAt = _now;
        ++_tricks;
    }
}

// One that he has just come through, between him and the hunter.
bool HuntedPerson::ShutDoor()
{
    if (_habit != Habit::Doors || !_isFleeing || !_known.isAlarm)
        return false;
    if (!_door && _now - _doorAt > 2)
        for (DoorBase* each : _game.GetScene().FindAll<DoorBase>())
        {
            const Vector3 way = MiddleOf(each->GetObject()) - Feet();
            if (each->IsOpened() && !each->IsProcessOpen() && way.Length() < 2
                && Angle(way, Camera::Main()->GetTransform().GetForward()) > 100 && Pursuer(0, 3.5f) == nullptr
                && PathTo(GuessHunter(), Feet()).GetDistanceTo(MiddleOf(each->GetObject()) - Vector3::up) < 0.9f)
                _door = each->GetObject(), _doorAt = _now;
        }
    if (!_door)
        return false;
    Stop();
    Face(MiddleOf(*_door));
    const SceneObject* aim = _game.Get<PlayerRaycaster>().FoundTarget.Get();
    const bool isInHand = aim == _door.Get();
    Input::Key("E", isInHand);
    _useUntil = _now + 0.06;
    _tricks += isInHand;
    if (isInHand || _now - _doorAt > 0.6)
        _door = nullptr, _doorAt = _now;
    return true;
}
