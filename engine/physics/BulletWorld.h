#pragma once

// What the physics library keeps for us. Only for the sources of this folder.

#include "engine/physics/Occupants.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>
#include <btBulletDynamicsCommon.h>

inline btVector3 To(const Vector3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion To(const Quaternion& q) { return {q.x, q.y, q.z, q.w}; }
inline btTransform PoseOf(const Vector3& position, const Quaternion& rotation)
{
    return btTransform(To(rotation), To(position));
}
inline Vector3 From(const btVector3& v) { return {float(v.x()), float(v.y()), float(v.z())}; }
inline Quaternion From(const btQuaternion& q) { return {float(q.x()), float(q.y()), float(q.z()), float(q.w())}; }

struct PhysicsWorld::Place : Transform::Follower
{
    Place(std::vector<Follower*>& list, SceneObject& follows)
        : Follower(list)
        , object(follows)
    {
    }
    SceneObject& object;
    Rigidbody* body = nullptr;
    std::vector<Shape*> shapes;
    bool hasLooseShapes = false; // triggers: they aren't part of the body, and follow it
};

// The library's body, with what the blending between two steps needs. Its origin is its centre of mass.
struct Rigidbody::Body
{
    PhysicsWorld::Place* place = nullptr;
    std::vector<PhysicsWorld::Shape*> shapes;
    btCompoundShape compound;
    std::unique_ptr<btRigidBody> bullet;
    btVector3 center{0, 0, 0}; // of mass, in the object's frame
    Vector3 before, after; // the object's poses after the last two steps
    Quaternion rotationBefore, rotationAfter;
    btMatrix3x3 basis = btMatrix3x3::getIdentity(); // the last one read
    Vector3 shown; // what was last written into the transform
    Quaternion rotationShown;
    unsigned version = 0;
    Vector3 velocityBefore; // as the step began: what an impact had
    Vector3 movedBy; // of a kinematic one, by code, since the last step
    unsigned activeAt = 0, activeBefore = 0, movedAt = 0; // steps
    bool isStale = true; // shapes, mass or flags are to be set again
    bool isMoving = false;

    void SetPose(const Vector3& position, const Quaternion& rotation)
    {
        btTransform pose = PoseOf(position, rotation);
        pose.setOrigin(pose * center);
        bullet->setWorldTransform(pose);
    }
    void SetSurface();
};

struct PhysicsWorld::Shape
{
    unsigned number; // in the order of arrival, never given twice
    Collider* collider;
    Place* place;
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btTriangleMesh> triangles;
    std::unique_ptr<btRigidBody> own; // solid without a Rigidbody
    std::unique_ptr<btCollisionObject> probe; // trigger: only asked, never in the way
    btDbvtNode* leaf = nullptr; // of a trigger, in the tree of triggers
    Rigidbody* body = nullptr;
    btTransform local; // in the frame of its body's object
    btVector3 middle{0, 0, 0}; // of its mass
    Vector3 scale;
    unsigned version = ~0u, movedAt = 0;
    int layer = 0;
    bool isStale = true, isFlat = false;
    Vector3 movedBy;

    btTransform Pose() const
    {
        if (body == nullptr)
            return probe != nullptr ? probe->getWorldTransform() : own->getWorldTransform();
        btTransform pose = body->_body->bullet->getWorldTransform();
        pose.setOrigin(pose * -body->_body->center);
        return pose * local;
    }
    unsigned MovedAt() const { return body == nullptr ? movedAt : std::max(movedAt, body->_body->movedAt); }
    bool IsThere() const { return !isFlat && (body != nullptr || probe != nullptr || own != nullptr); }
};

struct PhysicsWorld::Bullet
{
    struct LayerFilter : btOverlapFilterCallback
    {
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override
        {
            const auto* first = static_cast<const btCollisionObject*>(a->m_clientObject);
            const auto* second = static_cast<const btCollisionObject*>(b->m_clientObject);
            if (first->isStaticOrKinematicObject() && second->isStaticOrKinematicObject())
                return false;
            const auto stops = [](const btCollisionObject* object, const btCollisionObject* guest)
            { return unsigned(object->getUserIndex3()) >> guest->getUserIndex2() & 1; }; // by default everybody
            return stops(first, second) && stops(second, first)
                && ObjectLayers::Meet(first->getUserIndex2(), second->getUserIndex2());
        }
    };

    // The library also foretells where things that sleep will be: a third of its time in a furnished level.
    struct World : btDiscreteDynamicsWorld
    {
        using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;
        void predictUnconstraintMotion(btScalar step) override
        {
            for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i)
                if (btRigidBody& body = *m_nonStaticRigidBodies[i]; body.isActive() && !body.isKinematicObject())
                {
                    body.applyDamping(step);
                    body.predictIntegratedTransform(step, body.getInterpolationWorldTransform());
                }
        }
        // What fast things are about to hit is noted down in a list that outlives whoever was hit.
        void ForgetForeseen() { releasePredictiveContacts(); }
    };

    // A continuous body stops where it will touch, instead of sinking in and being pushed out again.
    struct Dispatcher : btCollisionDispatcher
    {
        using btCollisionDispatcher::btCollisionDispatcher;
        btPersistentManifold* getNewManifold(const btCollisionObject* a, const btCollisionObject* b) override
        {
            btScalar foreseen = 0.15f; // metres in one step
            btPersistentManifold* manifold = btCollisionDispatcher::getNewManifold(a, b);
            // Points that near to each other count as one: a small thing would stand on a single one, and sink in.
            for (const btCollisionObject* each : {a, b})
                if (const btScalar size = each->getCcdMotionThreshold(); size > 0)
                    foreseen = std::min(foreseen, size);
            if (a->getCcdMotionThreshold() > 0 || b->getCcdMotionThreshold() > 0)
                manifold->setContactBreakingThreshold(foreseen);
            return manifold;
        }
    };
    static bool IsTouch(const btManifoldPoint& point)
    {
        return point.getDistance() <= gContactBreakingThreshold || point.getAppliedImpulse() > 0;
    }

    // What finds no room in the pools is allocated alone; the usual 4096 entries cost 9 ms and 3.7 MB.
    static btDefaultCollisionConstructionInfo SmallPools()
    {
        btDefaultCollisionConstructionInfo pools;
        pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 512;
        return pools;
    }
    btDefaultCollisionConfiguration configuration{SmallPools()};
    Dispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    LayerFilter filter;
    World world{&dispatcher, &broadphase, &solver, &configuration};

    std::unordered_map<const SceneObject*, std::unique_ptr<Place>> places;
    std::unordered_map<const Collider*, std::unique_ptr<Shape>> shapes;
    std::vector<Transform::Follower*> changed, changedNow; // places that were moved or changed since the last look
    std::vector<Rigidbody*> bodies, moving;
    std::vector<Shape*> triggers, moved; // since the last step
    btDbvt triggerTree;
    bool haveMoversMoved = false; // whoever stands on them goes along

    unsigned step = 1; // the next one, until it is over
    unsigned lastShape = 0;
    std::unordered_map<std::uint64_t, unsigned> touches; // pairs of shapes, and the last step that saw them touch

    struct Overlap
    {
        Shape *trigger, *visitor;
        // Not by address: runs must repeat.
        std::uint64_t Key() const { return std::uint64_t(trigger->number) << 32 | visitor->number; }
        bool operator<(const Overlap& other) const { return Key() < other.Key(); }
        bool operator==(const Overlap& other) const { return Key() == other.Key(); }
    };
    std::vector<Overlap> inside, candidates; // sorted
    btCollisionObject visitor; // stands in for whoever is looked at
    std::vector<std::function<void()>> messages;
    std::vector<Ref<Occupants>> volumes;
    std::vector<const SceneObject*> changedVolumes; // whose triggers have won or lost somebody; only to compare

    template <class Condition>
    void Part(const Condition& condition)
    {
        std::erase_if(inside,
            [&](const Overlap& each)
            {
                if (!condition(each))
                    return false;
                changedVolumes.push_back(&each.trigger->collider->GetObject());
                return true;
            });
    }

    void HasMoved(Shape& shape)
    {
        if (std::exchange(shape.movedAt, step) != step)
            moved.push_back(&shape);
    }
    // Compounds number their children; the triangles of a mesh are numbered, too, and have a part besides.
    static Shape* ShapeOf(const btCollisionObject& object, int part, int index)
    {
        const btCollisionShape* shape = object.getCollisionShape();
        if (shape->isCompound())
        {
            const auto* compound = static_cast<const btCompoundShape*>(shape);
            if (compound->getNumChildShapes() == 0)
                return nullptr;
            int child = part < 0 && index >= 0 && index < compound->getNumChildShapes() ? index : 0;
            while (
                part >= 0 && child + 1 < compound->getNumChildShapes() && !compound->getChildShape(child)->isConcave())
                ++child;
            shape = compound->getChildShape(child);
        }
        return static_cast<Shape*>(shape->getUserPointer());
    }
};
