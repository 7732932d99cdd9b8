#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

// Builds the mesh of its scene at the start, from all solid colliders that don't move. One per scene; written on any
// object: {"NavigationSurface": {}}
class NavigationSurface : public Component
{
public:
    static constexpr int callOrder = -100;
    void OnWake() override;
    void OnDestroy() override;
    void Build();

private:
    float _radius = 0.4f, _height = 1.8f, _climb = 0.4f, _slope = 45; // of who walks there
    // A side of the tiles that the mesh is built in, 0.15 metres each. Links reach the next tile only; a tile holds no
    // more than some 250 patches of ground, so a house full of furniture wants small ones.
    int _tileCells = 200;
    BOOST_DESCRIBE_CLASS(NavigationSurface, (), (), (), (_radius, _height, _climb, _slope, _tileCells))
};

// A box whose ground belongs to a named area: a pool is "Swim".
class NavigationArea : public Component
{
public:
    std::string area = "Walkable";
    Vector3 size = Vector3::one;
    BOOST_DESCRIBE_CLASS(NavigationArea, (), (area, size), (), ())
};

// Ground that only the mesh knows, around its object: where a lift stops.
class NavigationFloor : public Component
{
public:
    Vector2 size{1, 1};
    BOOST_DESCRIBE_CLASS(NavigationFloor, (), (size), (), ())
};

// The colliders of its object are in the way like others, but nobody walks on them: ceilings and roofs.
class NavigationRoof : public Component
{
    BOOST_DESCRIBE_CLASS(NavigationRoof, (), (), (), ())
};

// Carves its box out of the mesh while it is switched on, as far as people stay away from it: closed doors, things in
// the way. While its object moves it carves nothing, but nobody walks into it.
class NavigationObstacle : public Component
{
public:
    Vector3 size = Vector3::one, center;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void Carve(); // at once, where it is now
    float GetDistance(const Vector3& point) const; // over the ground; endless from another storey
    BOOST_DESCRIBE_CLASS(NavigationObstacle, (), (size, center), (), ())

private:
    unsigned _version = 0;
    unsigned _number = 0;
    double _carvesAt = -1; // unless it moves before; negative: it is carved
};

// A way that isn't ground: a jump, a ladder, a lift. From this object to the end; walked both ways unless it says so.
class NavigationLink : public Component
{
public:
    Vector3 GetStart() const;
    Vector3 GetEnd() const;
    SceneObject* GetEndObject() const { return _end.Get(); } // may be null
    void SetEnd(Ref<SceneObject> end);

    void OnEnable() override;
    void OnDisable() override;

    std::string area = "Jump";
    bool isTwoWay = true;
    Ref<Component> owner; // whoever answers for the crossing: an elevator

private:
    Ref<SceneObject> _end;
    Vector3 _way; // without an end object: from here, in local space
    BOOST_DESCRIBE_CLASS(NavigationLink, (), (area, isTwoWay, owner), (), (_end, _way))
};
