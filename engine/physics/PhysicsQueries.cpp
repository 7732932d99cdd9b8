// What one may ask of the physical world.
#include "engine/physics/BulletWorld.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

unsigned Physics::DefaultRayMask()
{
    static const unsigned mask = ~ObjectLayers::Mask({"Ignore Raycast", "Zone"});
    return mask;
}

RayHit Physics::Raycast(
    const Vector3& origin, const Vector3& direction, float distance, unsigned layerMask, bool alsoTriggers)
{
    return PhysicsWorld::Current().Raycast({origin, direction}, distance, layerMask, alsoTriggers);
}

std::vector<Collider*> Physics::OverlapSphere(
    const Vector3& center, float radius, unsigned layerMask, bool alsoTriggers)
{
    return PhysicsWorld::Current().OverlapSphere(center, radius, layerMask, alsoTriggers);
}

void Physics::SetSimulated(bool isSimulated) { PhysicsWorld::Current().isSimulated = isSimulated; }
bool Physics::IsInFixedStep() { return FrameLoop::Current().IsInFixedStep(); }
void Physics::SyncTransforms() { PhysicsWorld::Current().Sync(); }

RayHit PhysicsWorld::Raycast(const Ray& ray, float distance, unsigned layerMask, bool alsoTriggers)
{
    struct Nearest : btCollisionWorld::RayResultCallback
    {
        unsigned mask;
        Collider* collider = nullptr;
        btVector3 normal;
        bool Counts(const btCollisionShape& shape) const
        {
            const auto* part = static_cast<const Shape*>(shape.getUserPointer());
            return part != nullptr && part->collider->isSeen
                && (mask >> part->collider->GetObject().GetLayer() & 1) != 0;
        }
        // Asked first: finding out where a ray meets a capsule is dear, and in a crowd most don't count.
        bool needsCollision(btBroadphaseProxy* proxy) const override
        {
            const auto& shape = *static_cast<const btCollisionObject*>(proxy->m_clientObject)->getCollisionShape();
            if (!shape.isCompound())
                return Counts(shape);
            const auto& parts = static_cast<const btCompoundShape&>(shape);
            for (int i = 0; i < parts.getNumChildShapes(); ++i)
                if (Counts(*parts.getChildShape(i)))
                    return true;
            return false;
        }
        btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool isNormalInWorld) override
        {
            const auto* part = result.m_localShapeInfo;
            const Shape* found = Bullet::ShapeOf(*result.m_collisionObject, part != nullptr ? part->m_shapePart : -1,
                part != nullptr ? part->m_triangleIndex : -1);
            if (found == nullptr || !found->collider->isSeen || result.m_hitFraction <= 1e-6f
                || (mask >> found->collider->GetObject().GetLayer() & 1) == 0)
                return m_closestHitFraction;
            collider = found->collider;
            normal = isNormalInWorld
                ? result.m_hitNormalLocal
                : result.m_collisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
            return m_closestHitFraction = result.m_hitFraction;
        }
    };
    Sync();
    Nearest nearest;
    nearest.mask = layerMask;
    nearest.m_flags |= btTriangleRaycastCallback::kF_FilterBackfaces; // seen from inside, a mesh isn't there
    const Vector3 direction = ray.direction.Normalized();
    const btVector3 from = To(ray.origin), to = To(ray.origin + direction * distance);
    _bullet->world.rayTest(from, to, nearest);
    if (alsoTriggers)
        for (const Shape* trigger : _bullet->triggers)
            if (trigger->probe != nullptr && !trigger->isFlat)
                btCollisionWorld::rayTestSingle(btTransform(btQuaternion::getIdentity(), from),
                    btTransform(btQuaternion::getIdentity(), to), trigger->probe.get(), trigger->shape.get(),
                    trigger->probe->getWorldTransform(), nearest);
    RayHit hit;
    if (nearest.collider == nullptr)
        return hit;
    hit.collider = nearest.collider;
    hit.object = &nearest.collider->GetObject();
    hit.distance = float(nearest.m_closestHitFraction) * distance;
    hit.point = ray.origin + direction * hit.distance;
    hit.normal = From(nearest.normal).Normalized();
    return hit;
}

RayHit PhysicsWorld::SweepCapsule(
    const Vector3& middle, const Vector3& way, float radius, float height, unsigned layerMask)
{
    struct Nearest : btCollisionWorld::ConvexResultCallback
    {
        unsigned mask;
        btVector3 way, normal, point;
        Collider* collider = nullptr;
        btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool isNormalInWorld) override
        {
            const auto* part = result.m_localShapeInfo;
            const Shape* found = Bullet::ShapeOf(*result.m_hitCollisionObject, part != nullptr ? part->m_shapePart : -1,
                part != nullptr ? part->m_triangleIndex : -1);
            const btVector3 direction = isNormalInWorld
                ? result.m_hitNormalLocal
                : result.m_hitCollisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
            if (found == nullptr || (mask >> found->collider->GetObject().GetLayer() & 1) == 0
                || direction.dot(way) >= 0) // it is leaving that one
                return m_closestHitFraction;
            collider = found->collider;
            normal = direction;
            point = result.m_hitPointLocal;
            return m_closestHitFraction = result.m_hitFraction;
        }
    };
    Sync();
    Nearest nearest;
    nearest.mask = layerMask;
    nearest.way = To(way);
    const btCapsuleShape capsule(radius, std::max(0.0f, height - 2 * radius));
    _bullet->world.convexSweepTest(&capsule, PoseOf(middle, {}), PoseOf(middle + way, {}), nearest);
    RayHit hit;
    if (nearest.collider == nullptr)
        return hit;
    hit.collider = nearest.collider;
    hit.object = &nearest.collider->GetObject();
    hit.distance = float(nearest.m_closestHitFraction) * way.Length();
    hit.point = From(nearest.point);
    hit.normal = From(nearest.normal).Normalized();
    return hit;
}

std::vector<Collider*> PhysicsWorld::OverlapSphere(
    const Vector3& center, float radius, unsigned layerMask, bool alsoTriggers)
{
    struct Hits : btCollisionWorld::ContactResultCallback
    {
        std::vector<Collider*> found;
        btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int partA, int indexA,
            const btCollisionObjectWrapper* b, int partB, int indexB) override
        {
            const bool isFirst = a->getCollisionObject()->getUserIndex3() != 1; // the sphere itself carries 1
            const Shape* shape = isFirst ? Bullet::ShapeOf(*a->getCollisionObject(), partA, indexA)
                                         : Bullet::ShapeOf(*b->getCollisionObject(), partB, indexB);
            if (point.getDistance() <= 0 && shape != nullptr
                && std::find(found.begin(), found.end(), shape->collider) == found.end())
                found.push_back(shape->collider);
            return 0;
        }
    };
    Sync();
    btSphereShape sphere(radius);
    btCollisionObject probe;
    probe.setCollisionShape(&sphere);
    probe.setWorldTransform(PoseOf(center, {}));
    probe.setUserIndex3(1);
    Hits hits;
    _bullet->world.contactTest(&probe, hits);
    if (alsoTriggers)
        for (const Shape* trigger : _bullet->triggers)
            if (trigger->probe != nullptr && !trigger->isFlat)
                _bullet->world.contactPairTest(&probe, trigger->probe.get(), hits);
    std::erase_if(
        hits.found, [&](const Collider* each) { return (layerMask >> each->GetObject().GetLayer() & 1) == 0; });
    return hits.found;
}

Bounds PhysicsWorld::GetBounds(const Collider& collider)
{
    const Transform& transform = collider.GetTransform();
    const auto found = _bullet->shapes.find(&collider);
    if (found == _bullet->shapes.end())
        return {transform.GetPosition(), transform.GetPosition()};
    Sync();
    btVector3 low, high;
    found->second->shape->getAabb(
        PoseOf(transform.TransformPoint(collider._center), transform.GetRotation()), low, high);
    return {From(low), From(high)};
}
