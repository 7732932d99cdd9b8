#include "engine/physics/PhysicsWorld.h"

#include "engine/render/Mesh.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Scene.h"

#include <btBulletDynamicsCommon.h>
#include <set>

REGISTER_COMPONENT(Rigidbody)

namespace
{

    btVector3 To(const Vector3& v) { return {v.x, v.y, v.z}; }
    btQuaternion To(const Quaternion& q) { return {q.x, q.y, q.z, q.w}; }
    btTransform Pose(const Vector3& position, const Quaternion& rotation)
    {
        return btTransform(To(rotation), To(position));
    }
    Vector3 From(const btVector3& v) { return {float(v.x()), float(v.y()), float(v.z())}; }
    Quaternion From(const btQuaternion& q) { return {float(q.x()), float(q.y()), float(q.z()), float(q.w())}; }
}

// The library's body, with what the blending between two steps needs.
struct Rigidbody::Body
{
    btCompoundShape compound;
    std::unique_ptr<btRigidBody> bullet;
    Vector3 before, after; // poses of the last two steps
    Quaternion rotationBefore, rotationAfter;
    Vector3 shown; // what was last written into the transform
    Quaternion rotationShown;
    unsigned version = 0;
    Vector3 velocityBefore; // as the step began: what an impact had
    Vector3 movedBy; // of a kinematic one, by code, since the last step
    bool isStale = true; // shapes, mass or flags are to be set again

    void Drop(btCollisionShape* shape)
    {
        compound.removeChildShape(shape);
        if (bullet != nullptr)
            bullet->setCollisionShape(&compound);
    }
};

struct PhysicsWorld::Shape
{
    unsigned number; // in the order of arrival
    Collider* collider;
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btTriangleMesh> triangles;
    std::unique_ptr<btRigidBody> own; // solid without a Rigidbody
    std::unique_ptr<btCollisionObject> probe; // trigger: only asked, never in the way
    Rigidbody* body = nullptr;
    btTransform local; // in its body
    Vector3 scale;
    unsigned version = ~0u;
    int layer = 0;
    bool isStale = true, hasMoved = true, isFlat = false;
    Vector3 movedBy;

    btCollisionObject* Target() const { return probe != nullptr ? probe.get() : own != nullptr ? own.get() : nullptr; }
};

struct PhysicsWorld::Bullet
{
    struct LayerFilter : btOverlapFilterCallback
    {
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override
        {
            const auto* first = static_cast<const btCollisionObject*>(a->m_clientObject);
            const auto* second = static_cast<const btCollisionObject*>(b->m_clientObject);
            if (first->isStaticObject() && second->isStaticObject())
                return false;
            return ObjectLayers::Meet(first->getUserIndex2(), second->getUserIndex2());
        }
    };

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    LayerFilter filter;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};

    std::vector<std::unique_ptr<Shape>> shapes;
    std::unordered_map<const Collider*, Shape*> byCollider;
    std::vector<Rigidbody*> bodies;
    std::vector<Shape*> triggers;

    using Touch = std::pair<const void*, const void*>;
    std::vector<Touch> contacts, contactsNow; // sorted
    struct ByNumber // not by address: runs must repeat
    {
        bool operator()(const std::pair<Shape*, Shape*>& a, const std::pair<Shape*, Shape*>& b) const
        {
            return std::pair(a.first->number, a.second->number) < std::pair(b.first->number, b.second->number);
        }
    };
    std::map<std::pair<Shape*, Shape*>, bool, ByNumber> inside; // trigger, visitor: whether they overlap
    unsigned lastShape = 0;
    std::vector<std::function<void()>> messages;
    bool haveBodiesChanged = false;
};

namespace
{
    std::unique_ptr<PhysicsWorld> world;
    unsigned worldLoop = 0;

    // The collider that a point of a manifold touches: compounds number their children.
    Collider* ColliderOf(const btCollisionObject& object, int index)
    {
        const btCollisionShape* shape = object.getCollisionShape();
        if (shape->isCompound())
        {
            const auto* compound = static_cast<const btCompoundShape*>(shape);
            if (compound->getNumChildShapes() == 0)
                return nullptr;
            shape = compound->getChildShape(index >= 0 && index < compound->getNumChildShapes() ? index : 0);
        }
        return static_cast<Collider*>(shape->getUserPointer());
    }
}

PhysicsWorld& PhysicsWorld::Current()
{
    if (world == nullptr || worldLoop != FrameLoop::Current().number)
    {
        world = std::make_unique<PhysicsWorld>();
        worldLoop = FrameLoop::Current().number;
    }
    return *world;
}

PhysicsWorld::PhysicsWorld()
    : _bullet(std::make_unique<Bullet>())
{
    _bullet->world.setGravity({0, -Physics::gravity, 0});
    _bullet->world.getPairCache()->setOverlapFilterCallback(&_bullet->filter);
    _bullet->world.setForceUpdateAllAabbs(false);
    FrameLoop& loop = FrameLoop::Current();
    loop.At(Phase::Start).Add(this, &PhysicsWorld::ShowTruePoses);
    loop.At(Phase::Physics).Add(this, &PhysicsWorld::Step);
    loop.At(Phase::Contacts).Add(this, &PhysicsWorld::Tell);
    loop.At(Phase::Agents).Add(this, &PhysicsWorld::Blend);
}

PhysicsWorld::~PhysicsWorld()
{
    for (Rigidbody* body : _bullet->bodies)
        if (body->_body != nullptr && body->_body->bullet != nullptr)
            _bullet->world.removeRigidBody(body->_body->bullet.get());
    for (const auto& shape : _bullet->shapes)
        if (shape->own != nullptr)
            _bullet->world.removeRigidBody(shape->own.get());
}

void PhysicsWorld::Add(Collider& collider)
{
    auto shape = std::make_unique<Shape>();
    shape->number = ++_bullet->lastShape;
    shape->collider = &collider;
    if (!collider.IsTrigger())
        shape->body = collider.GetRigidbody();
    if (collider.IsTrigger())
        _bullet->triggers.push_back(shape.get());
    _bullet->byCollider[&collider] = shape.get();
    _bullet->shapes.push_back(std::move(shape));
    _bullet->haveBodiesChanged = true;
}

void PhysicsWorld::Remove(Collider& collider)
{
    const auto found = _bullet->byCollider.find(&collider);
    if (found == _bullet->byCollider.end())
        return;
    Shape* shape = found->second;
    if (shape->own != nullptr)
        _bullet->world.removeRigidBody(shape->own.get());
    if (shape->body != nullptr && shape->body->_body != nullptr)
    {
        Rigidbody::Body& body = *shape->body->_body;
        if (shape->shape != nullptr)
            body.Drop(shape->shape.get());
        body.isStale = true;
        if (body.bullet != nullptr)
            _bullet->world.getPairCache()->cleanProxyFromPairs(body.bullet->getBroadphaseProxy(), &_bullet->dispatcher);
    }
    std::erase_if(
        _bullet->inside, [&](const auto& each) { return each.first.first == shape || each.first.second == shape; });
    std::erase_if(
        _bullet->contacts, [&](const auto& each) { return each.first == &collider || each.second == &collider; });
    std::erase(_bullet->triggers, shape);
    _bullet->byCollider.erase(found);
    std::erase_if(_bullet->shapes, [&](const auto& each) { return each.get() == shape; });
    _bullet->haveBodiesChanged = true;
}

void PhysicsWorld::Change(Collider& collider)
{
    if (const auto found = _bullet->byCollider.find(&collider); found != _bullet->byCollider.end())
        found->second->isStale = true;
}

void PhysicsWorld::Add(Rigidbody& body)
{
    body._body = std::make_unique<Rigidbody::Body>();
    _bullet->bodies.push_back(&body);
    // Colliders that were on their own belong to it now.
    for (const auto& shape : _bullet->shapes)
        if (!shape->collider->IsTrigger() && shape->collider->GetObject().IsChildOf(body.GetObject())
            && shape->collider->GetRigidbody() == &body)
        {
            if (shape->own != nullptr)
                _bullet->world.removeRigidBody(shape->own.get());
            shape->own.reset();
            shape->body = &body;
            shape->isStale = true;
        }
    _bullet->haveBodiesChanged = true;
}

void PhysicsWorld::Remove(Rigidbody& body)
{
    if (body._body == nullptr)
        return;
    if (body._body->bullet != nullptr)
        _bullet->world.removeRigidBody(body._body->bullet.get());
    for (const auto& shape : _bullet->shapes)
        if (shape->body == &body)
        {
            shape->body = nullptr;
            for (SceneObject* above = shape->collider->GetObject().GetParent(); above != nullptr;
                 above = above->GetParent())
                if (auto* other = above->Find<Rigidbody>();
                    other != nullptr && other != &body && other->_body != nullptr)
                    shape->body = other;
            shape->isStale = true;
            shape->version = ~0u;
        }
    std::erase(_bullet->bodies, &body);
    body._body.reset();
    _bullet->haveBodiesChanged = true;
}

void PhysicsWorld::Change(Rigidbody& body)
{
    if (body._body != nullptr)
        body._body->isStale = true;
}

void PhysicsWorld::ForgetTouches(Rigidbody& body)
{
    std::erase_if(_bullet->inside,
        [&](const auto& each)
        {
            return each.first.second->collider->GetRigidbody() == &body
                || each.first.first->collider->GetRigidbody() == &body;
        });
}

// Brings a collider's shape, place and layer in line with its object.
void PhysicsWorld::UpdateShape(Shape& shape)
{
    Collider& collider = *shape.collider;
    const SceneObject& object = collider.GetObject();
    const unsigned version = object.GetVersion();
    if (!shape.isStale && shape.version == version && shape.layer == object.GetLayer())
        return;
    const Vector3 position = object.TransformPoint(collider._center);
    const Quaternion rotation = object.GetRotation();
    const Vector3 scale = object.GetScale();
    if (shape.isStale || !(scale == shape.scale))
    {
        Rigidbody::Body* body = shape.body != nullptr ? shape.body->_body.get() : nullptr;
        if (body != nullptr && shape.shape != nullptr)
            body->Drop(shape.shape.get());
        const Vector3 size{std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)};
        shape.isFlat = size.x == 0 || size.y == 0 || size.z == 0;
        std::unique_ptr<btCollisionShape> made;
        if (const auto* box = dynamic_cast<const BoxCollider*>(&collider))
        {
            auto bulletBox = std::make_unique<btBoxShape>(To(box->_size * size * 0.5f));
            bulletBox->setMargin(std::min(
                0.02f, 0.1f * std::min({box->_size.x * size.x, box->_size.y * size.y, box->_size.z * size.z})));
            made = std::move(bulletBox);
        }
        else if (const auto* sphere = dynamic_cast<const SphereCollider*>(&collider))
            made = std::make_unique<btSphereShape>(sphere->_radius * std::max({size.x, size.y, size.z}));
        else if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider))
        {
            const float radius = capsule->_radius * std::max(size.x, size.z);
            made = std::make_unique<btCapsuleShape>(radius, std::max(0.0f, capsule->_height * size.y - 2 * radius));
        }
        else if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider);
                 mesh != nullptr && mesh->_mesh != nullptr)
        {
            auto triangles = std::make_unique<btTriangleMesh>();
            const auto& indices = mesh->_mesh->GetIndices();
            const auto& vertices = mesh->_mesh->GetVertices();
            for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
                triangles->addTriangle(To(vertices[indices[i]].position * scale),
                    To(vertices[indices[i + 1]].position * scale), To(vertices[indices[i + 2]].position * scale));
            if (!indices.empty())
                made = std::make_unique<btBvhTriangleMeshShape>(triangles.get(), true);
            shape.triangles.swap(triangles);
            if (made == nullptr)
                made = std::make_unique<btEmptyShape>();
        }
        if (made == nullptr || shape.isFlat)
            made = std::make_unique<btEmptyShape>();
        made->setUserPointer(&collider);
        if (shape.own != nullptr)
            shape.own->setCollisionShape(made.get());
        if (shape.probe != nullptr)
            shape.probe->setCollisionShape(made.get());
        shape.shape = std::move(made);
        shape.scale = scale;
        if (body != nullptr)
            body->isStale = true;
    }
    const btTransform pose = Pose(position, rotation);
    if (collider.IsTrigger())
    {
        if (shape.probe == nullptr)
        {
            shape.probe = std::make_unique<btCollisionObject>();
            shape.probe->setCollisionShape(shape.shape.get());
        }
        shape.probe->setWorldTransform(pose);
    }
    else if (shape.body != nullptr)
    {
        // Children keep their place in the body, unless code has moved them against it.
        const SceneObject& owner = shape.body->GetObject();
        const btTransform local = Pose(owner.GetPosition(), owner.GetRotation()).inverse() * pose;
        if (shape.isStale || (local.getOrigin() - shape.local.getOrigin()).length2() > 1e-8f
            || (local.getRotation() - shape.local.getRotation()).length2() > 1e-8f)
        {
            shape.local = local;
            shape.body->_body->isStale = true;
        }
    }
    else
    {
        if (shape.own == nullptr)
        {
            btRigidBody::btRigidBodyConstructionInfo info(0, nullptr, shape.shape.get());
            info.m_startWorldTransform = pose;
            shape.own = std::make_unique<btRigidBody>(info);
            shape.own->setUserIndex2(object.GetLayer());
            _bullet->world.addRigidBody(shape.own.get(), 1, -1);
        }
        else
        {
            shape.movedBy = From(pose.getOrigin() - shape.own->getWorldTransform().getOrigin());
            // What code moves pushes others, like a kinematic body.
            shape.own->setCollisionFlags(shape.own->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
            shape.own->setWorldTransform(pose);
            if (shape.layer != object.GetLayer())
            {
                shape.own->setUserIndex2(object.GetLayer());
                _bullet->world.removeRigidBody(shape.own.get());
                _bullet->world.addRigidBody(shape.own.get(), 1, -1);
            }
            _bullet->world.updateSingleAabb(shape.own.get());
        }
        shape.own->setFriction(collider._friction);
        shape.own->setRestitution(collider._bounciness);
    }
    shape.version = version;
    shape.layer = object.GetLayer();
    shape.isStale = false;
    shape.hasMoved = true;
}

void PhysicsWorld::Sync()
{
    for (const auto& shape : _bullet->shapes)
        UpdateShape(*shape);
    RebuildBodies();
}

void PhysicsWorld::RebuildBodies()
{
    for (Rigidbody* rigidbody : _bullet->bodies)
    {
        Rigidbody::Body& body = *rigidbody->_body;
        const SceneObject& object = rigidbody->GetObject();
        const bool isNew = body.bullet == nullptr;
        if (isNew)
        {
            btRigidBody::btRigidBodyConstructionInfo info(1, nullptr, &body.compound, {1, 1, 1});
            info.m_startWorldTransform = Pose(object.GetPosition(), object.GetRotation());
            body.bullet = std::make_unique<btRigidBody>(info);
            body.bullet->setSleepingThresholds(0.08f, 0.1f);
            body.before = body.after = body.shown = object.GetPosition();
            body.rotationBefore = body.rotationAfter = body.rotationShown = object.GetRotation();
            body.version = object.GetVersion();
        }
        btRigidBody& bullet = *body.bullet;
        if (body.isStale || bullet.getUserIndex2() != object.GetLayer())
        {
            if (!isNew)
                _bullet->world.removeRigidBody(&bullet);
            while (body.compound.getNumChildShapes() > 0)
                body.compound.removeChildShapeByIndex(body.compound.getNumChildShapes() - 1);
            float friction = 0, bounciness = 0;
            for (const auto& shape : _bullet->shapes)
                if (shape->body == rigidbody && !shape->isFlat)
                {
                    body.compound.addChildShape(shape->local, shape->shape.get());
                    friction = std::max(friction, shape->collider->_friction);
                    bounciness = std::max(bounciness, shape->collider->_bounciness);
                }
            // A single shape in its place needs no compound, and only then fast motion is followed.
            const bool isPlain = body.compound.getNumChildShapes() == 1
                && body.compound.getChildTransform(0).getOrigin().length2() < 1e-10f
                && body.compound.getChildTransform(0).getRotation().getAngle() < 1e-4f;
            bullet.setCollisionShape(isPlain ? body.compound.getChildShape(0) : &body.compound);
            btVector3 inertia(0, 0, 0);
            const float mass = rigidbody->_isKinematic ? 0 : std::max(1e-4f, rigidbody->_mass);
            if (mass > 0 && body.compound.getNumChildShapes() > 0)
                body.compound.calculateLocalInertia(mass, inertia);
            else if (mass > 0)
                inertia = {mass, mass, mass};
            int flags = bullet.getCollisionFlags()
                & ~(btCollisionObject::CF_KINEMATIC_OBJECT | btCollisionObject::CF_STATIC_OBJECT);
            bullet.setMassProps(mass, inertia);
            bullet.setCollisionFlags(rigidbody->_isKinematic ? flags | btCollisionObject::CF_KINEMATIC_OBJECT : flags);
            bullet.setFriction(friction);
            bullet.setRestitution(bounciness);
            bullet.setDamping(1 - std::exp(-rigidbody->_drag), 1 - std::exp(-rigidbody->_angularDrag));
            const auto free = [](const std::vector<bool>& frozen)
            { return btVector3(frozen[0] ? 0 : 1, frozen[1] ? 0 : 1, frozen[2] ? 0 : 1); };
            bullet.setLinearFactor(free(rigidbody->_freezePosition));
            bullet.setAngularFactor(free(rigidbody->_freezeRotation));
            bullet.updateInertiaTensor();
            float smallest = 1e9f;
            for (int i = 0; i < body.compound.getNumChildShapes(); ++i)
            {
                btVector3 center;
                btScalar radius;
                body.compound.getChildShape(i)->getBoundingSphere(center, radius);
                smallest = std::min(smallest, float(radius));
            }
            bullet.setCcdMotionThreshold(rigidbody->_isContinuous && smallest < 1e9f ? smallest * 0.5f : 0);
            bullet.setCcdSweptSphereRadius(rigidbody->_isContinuous && smallest < 1e9f ? smallest * 0.3f : 0);
            bullet.setUserIndex2(object.GetLayer());
            bullet.setUserPointer(rigidbody);
            _bullet->world.addRigidBody(&bullet, 1, -1);
            bullet.setGravity(rigidbody->_useGravity && !rigidbody->_isKinematic ? btVector3(0, -Physics::gravity, 0)
                                                                                 : btVector3(0, 0, 0));
            if (!rigidbody->_isKinematic)
            {
                bullet.setLinearVelocity(To(rigidbody->_velocity) * bullet.getLinearFactor());
                bullet.setAngularVelocity(To(rigidbody->_angularVelocity) * bullet.getAngularFactor());
                bullet.activate(true);
            }
            body.isStale = false;
        }
        // What code has moved since it was last shown is moved here, too.
        if (object.GetVersion() != body.version)
        {
            const Vector3 position = object.GetPosition();
            const Quaternion rotation = object.GetRotation();
            const bool isMoved = Distance(position, body.shown) > 1e-5f,
                       isTurned = Angle(rotation, body.rotationShown) > 0.01f;
            if (isMoved || isTurned)
            {
                btTransform pose = bullet.getWorldTransform();
                if (isMoved)
                {
                    body.movedBy = position - From(pose.getOrigin());
                    pose.setOrigin(To(position));
                    body.before = body.after = position;
                }
                if (isTurned)
                {
                    pose.setRotation(To(rotation));
                    body.rotationBefore = body.rotationAfter = rotation;
                }
                bullet.setWorldTransform(pose);
                if (!rigidbody->_isKinematic)
                    bullet.setInterpolationWorldTransform(pose);
                bullet.activate(true);
                _bullet->world.updateSingleAabb(&bullet);
            }
            body.shown = position;
            body.rotationShown = rotation;
            body.version = object.GetVersion();
        }
    }
    _bullet->haveBodiesChanged = false;
}

// Who stands on something that code has moved goes with it.
void PhysicsWorld::CarryPassengers()
{
    const auto movedBy = [&](const btCollisionObject& object) -> Vector3
    {
        if (!object.isStaticOrKinematicObject())
            return {};
        if (auto* rigidbody = static_cast<Rigidbody*>(object.getUserPointer()))
            return rigidbody->_body->movedBy;
        const auto found
            = _bullet->byCollider.find(static_cast<Collider*>(object.getCollisionShape()->getUserPointer()));
        return found == _bullet->byCollider.end() ? Vector3() : found->second->movedBy;
    };
    std::set<btCollisionObject*> carried;
    btDispatcher& dispatcher = _bullet->dispatcher;
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
    {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        if (manifold.getNumContacts() == 0)
            continue;
        for (const bool isFirst : {true, false})
        {
            const btCollisionObject* mover = isFirst ? manifold.getBody0() : manifold.getBody1();
            auto* rider = const_cast<btCollisionObject*>(isFirst ? manifold.getBody1() : manifold.getBody0());
            if (rider->isStaticOrKinematicObject())
                continue;
            const Vector3 way = movedBy(*mover);
            const float up = float(manifold.getContactPoint(0).m_normalWorldOnB.y()) * (isFirst ? -1 : 1);
            if (way == Vector3::zero || up < 0.5f || way.Length() > 1 || !carried.insert(rider).second)
                continue;
            btTransform pose = rider->getWorldTransform();
            pose.setOrigin(pose.getOrigin() + To(way));
            rider->setWorldTransform(pose);
            rider->setInterpolationWorldTransform(pose);
            rider->activate(true);
            // It has gone the whole way: friction must not pull it once more.
            const_cast<btCollisionObject*>(mover)->setInterpolationWorldTransform(mover->getWorldTransform());
        }
    }
    for (Rigidbody* body : _bullet->bodies)
        body->_body->movedBy = {};
    for (const auto& shape : _bullet->shapes)
        shape->movedBy = {};
}

void PhysicsWorld::ShowTruePoses()
{
    if (!isSimulated)
        return;
    Sync(); // what code moved between the steps counts first
    for (Rigidbody* rigidbody : _bullet->bodies)
    {
        Rigidbody::Body& body = *rigidbody->_body;
        if (rigidbody->_isKinematic || body.shown == body.after)
            continue;
        SceneObject& object = rigidbody->GetObject();
        object.SetPose(body.after, body.rotationAfter);
        body.shown = object.GetPosition();
        body.rotationShown = object.GetRotation();
        body.version = object.GetVersion();
    }
}

void PhysicsWorld::Step()
{
    if (!isSimulated)
        return;
    Sync();
    CarryPassengers();
    for (Rigidbody* rigidbody : _bullet->bodies)
        rigidbody->_body->velocityBefore = From(rigidbody->_body->bullet->getLinearVelocity());
    const float step = float(FrameLoop::Current().GetClock().fixedStep);
    _bullet->world.stepSimulation(step, 0, step);
    for (Rigidbody* rigidbody : _bullet->bodies)
    {
        Rigidbody::Body& body = *rigidbody->_body;
        if (rigidbody->_isKinematic)
            continue;
        const btTransform& pose = body.bullet->getWorldTransform();
        body.before = body.after;
        body.rotationBefore = body.rotationAfter;
        body.after = From(pose.getOrigin());
        if (body.bullet->isActive())
            body.rotationAfter = From(pose.getRotation());
        rigidbody->_velocity = From(body.bullet->getLinearVelocity());
        rigidbody->_angularVelocity = From(body.bullet->getAngularVelocity());
        if (body.shown == body.after && body.rotationShown == body.rotationAfter)
            continue;
        SceneObject& object = rigidbody->GetObject();
        object.SetPose(body.after, body.rotationAfter);
        body.shown = object.GetPosition();
        body.rotationShown = object.GetRotation();
        body.version = object.GetVersion();
    }
    FindContacts();
    FindTriggers();
}

void PhysicsWorld::Blend()
{
    if (!isSimulated)
        return;
    const float part = float(FrameLoop::Current().GetFixedPart());
    for (Rigidbody* rigidbody : _bullet->bodies)
    {
        Rigidbody::Body& body = *rigidbody->_body;
        SceneObject& object = rigidbody->GetObject();
        if (rigidbody->_isKinematic || body.bullet == nullptr || object.GetVersion() != body.version
            || (body.before == body.after && body.rotationBefore == body.rotationAfter))
            continue;
        object.SetPose(Lerp(body.before, body.after, part), Lerp(body.rotationBefore, body.rotationAfter, part));
        body.shown = object.GetPosition();
        body.rotationShown = object.GetRotation();
        body.version = object.GetVersion();
    }
}

void PhysicsWorld::FindContacts()
{
    _bullet->contactsNow.clear();
    btDispatcher& dispatcher = _bullet->dispatcher;
    const auto velocityOf = [](const btCollisionObject& object)
    {
        auto* rigidbody = static_cast<Rigidbody*>(object.getUserPointer());
        return rigidbody == nullptr || rigidbody->_body == nullptr ? Vector3() : rigidbody->_body->velocityBefore;
    };
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
    {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        for (int k = 0; k < manifold.getNumContacts(); ++k)
        {
            const btManifoldPoint& point = manifold.getContactPoint(k);
            if (point.getDistance() > 0.02f)
                continue;
            Collider* a = ColliderOf(*manifold.getBody0(), point.m_index0);
            Collider* b = ColliderOf(*manifold.getBody1(), point.m_index1);
            if (a == nullptr || b == nullptr || a->IsGone() || b->IsGone())
                continue;
            const Bullet::Touch touch(std::min<const void*>(a, b), std::max<const void*>(a, b));
            auto& now = _bullet->contactsNow;
            const auto place = std::lower_bound(now.begin(), now.end(), touch);
            if (place != now.end() && *place == touch)
                continue;
            now.insert(place, touch);
            if (std::binary_search(_bullet->contacts.begin(), _bullet->contacts.end(), touch))
                continue;
            const Vector3 where = From(point.getPositionWorldOnB()), normal = From(point.m_normalWorldOnB);
            const Vector3 relative = velocityOf(*manifold.getBody1()) - velocityOf(*manifold.getBody0());
            const auto tell = [&](Collider& receiver, Collider& other, const Vector3& away, const Vector3& velocity)
            {
                _bullet->messages.push_back(
                    [self = Ref<Collider>(receiver), other = Ref<Collider>(other), where, away, velocity]
                    {
                        if (!self || !other)
                            return;
                        const Rigidbody* body = self->GetRigidbody();
                        SceneObject& object = body != nullptr ? body->GetObject() : self->GetObject();
                        const Rigidbody* otherBody = other->GetRigidbody();
                        SceneObject& otherObject = otherBody != nullptr ? otherBody->GetObject() : other->GetObject();
                        if (!object.IsActive())
                            return;
                        const Contact contact{otherObject, *other, where, away, velocity};
                        std::vector<Ref<Component>> receivers;
                        for (const auto& component : object.GetComponents())
                            if (component->GetType().callbacks & ComponentType::Touch)
                                receivers.emplace_back(component.get());
                        for (const auto& component : receivers)
                            if (component && component->IsEnabled())
                                Log::Guard([&] { component->OnContact(contact); });
                    });
            };
            tell(*a, *b, normal, relative);
            tell(*b, *a, -normal, -relative);
        }
    }
    _bullet->contacts.swap(_bullet->contactsNow);
}

void PhysicsWorld::FindTriggers()
{
    struct Collect : btBroadphaseAabbCallback
    {
        std::vector<Shape*>* found;
        const std::unordered_map<const Collider*, Shape*>* shapes;
        bool process(const btBroadphaseProxy* proxy) override
        {
            const auto* object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
            const btCollisionShape* shape = object->getCollisionShape();
            const auto add = [&](const btCollisionShape* each)
            {
                if (const auto at = shapes->find(static_cast<const Collider*>(each->getUserPointer()));
                    at != shapes->end())
                    found->push_back(at->second);
            };
            if (!shape->isCompound())
                add(shape);
            else
                for (int i = 0; i < static_cast<const btCompoundShape*>(shape)->getNumChildShapes(); ++i)
                    add(static_cast<const btCompoundShape*>(shape)->getChildShape(i));
            return true;
        }
    };
    struct Hit : btCollisionWorld::ContactResultCallback
    {
        bool isHit = false;
        btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
            const btCollisionObjectWrapper*, int, int) override
        {
            isHit |= point.getDistance() <= 0;
            return 0;
        }
    };
    const auto poseOf = [](const Shape& shape)
    {
        if (shape.body != nullptr)
            return shape.body->_body->bullet->getWorldTransform() * shape.local;
        return shape.Target()->getWorldTransform();
    };
    static std::vector<Shape*> visitors;
    static btCollisionObject other;
    for (Shape* trigger : _bullet->triggers)
    {
        if (trigger->isFlat || trigger->probe == nullptr)
            continue;
        btVector3 low, high;
        trigger->shape->getAabb(trigger->probe->getWorldTransform(), low, high);
        visitors.clear();
        Collect collect;
        collect.found = &visitors;
        collect.shapes = &_bullet->byCollider;
        _bullet->broadphase.aabbTest(low, high, collect);
        for (Shape* second : _bullet->triggers) // triggers notice each other; each pair once
            if (second->number > trigger->number && second->probe != nullptr && !second->isFlat)
            {
                btVector3 low2, high2;
                second->shape->getAabb(second->probe->getWorldTransform(), low2, high2);
                if (TestAabbAgainstAabb2(low, high, low2, high2))
                    visitors.push_back(second);
            }
        for (Shape* visitor : visitors)
            _bullet->inside.try_emplace({trigger, visitor}, false);
    }
    for (auto pair = _bullet->inside.begin(); pair != _bullet->inside.end();)
    {
        auto& [shapes, isInside] = *pair;
        auto [trigger, visitor] = shapes;
        bool isHit = false;
        const SceneObject& a = trigger->collider->GetObject();
        const SceneObject& b = visitor->collider->GetObject();
        if (trigger->probe != nullptr && (visitor->body != nullptr || visitor->Target() != nullptr) && !visitor->isFlat
            && ObjectLayers::Meet(a.GetLayer(), b.GetLayer()) && !b.IsChildOf(a) && !a.IsChildOf(b))
        {
            other.setCollisionShape(visitor->shape.get());
            other.setWorldTransform(poseOf(*visitor));
            btVector3 low, high, low2, high2;
            trigger->shape->getAabb(trigger->probe->getWorldTransform(), low, high);
            visitor->shape->getAabb(other.getWorldTransform(), low2, high2);
            if (TestAabbAgainstAabb2(low, high, low2, high2))
            {
                Hit hit;
                _bullet->world.contactPairTest(trigger->probe.get(), &other, hit);
                isHit = hit.isHit;
            }
        }
        if (isHit != isInside)
        {
            const bool isEnter = isInside = isHit;
            const auto tell = [&](Collider& receiver, Collider& visiting)
            {
                _bullet->messages.push_back(
                    [self = Ref<Collider>(receiver), who = Ref<Collider>(visiting), isEnter]
                    {
                        if (!self || !who || !self->GetObject().IsActive())
                            return;
                        std::vector<Ref<Component>> receivers;
                        const auto collect = [&](const SceneObject& object)
                        {
                            for (const auto& component : object.GetComponents())
                                if (component->GetType().callbacks & ComponentType::Touch)
                                    receivers.emplace_back(component.get());
                        };
                        collect(self->GetObject());
                        if (const Rigidbody* body = self->GetRigidbody();
                            body != nullptr && &body->GetObject() != &self->GetObject())
                            collect(body->GetObject());
                        for (const auto& component : receivers)
                            if (component && component->IsEnabled() && who)
                                Log::Guard([&]
                                    { isEnter ? component->OnTriggerEnter(*who) : component->OnTriggerExit(*who); });
                    });
            };
            tell(*trigger->collider, *visitor->collider);
            tell(*visitor->collider, *trigger->collider);
        }
        pair = isInside ? std::next(pair) : _bullet->inside.erase(pair);
    }
}

// What handlers change reaches the world before its next step.
void PhysicsWorld::Tell()
{
    if (_bullet->messages.empty())
        return;
    for (const auto& message : std::exchange(_bullet->messages, {}))
        message();
}

RayHit PhysicsWorld::Raycast(const Ray& ray, float distance, unsigned layerMask, bool alsoTriggers)
{
    struct Nearest : btCollisionWorld::RayResultCallback
    {
        unsigned mask;
        Collider* collider = nullptr;
        btVector3 normal;
        btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool isNormalInWorld) override
        {
            const int index = result.m_localShapeInfo != nullptr ? result.m_localShapeInfo->m_triangleIndex : -1;
            Collider* found = ColliderOf(*result.m_collisionObject, index);
            if (found == nullptr || result.m_hitFraction <= 1e-6f || (mask >> found->GetObject().GetLayer() & 1) == 0)
                return m_closestHitFraction;
            collider = found;
            normal = isNormalInWorld
                ? result.m_hitNormalLocal
                : result.m_collisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
            return m_closestHitFraction = result.m_hitFraction;
        }
    };
    Nearest nearest;
    nearest.mask = layerMask;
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

std::vector<Collider*> PhysicsWorld::OverlapSphere(
    const Vector3& center, float radius, unsigned layerMask, bool alsoTriggers)
{
    struct Hits : btCollisionWorld::ContactResultCallback
    {
        std::vector<Collider*> found;
        btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int indexA,
            const btCollisionObjectWrapper* b, int, int indexB) override
        {
            const bool isFirst = a->getCollisionObject()->getUserIndex3() != 1; // the sphere itself carries 1
            Collider* collider = isFirst ? static_cast<Collider*>(a->getCollisionShape()->getUserPointer())
                                         : static_cast<Collider*>(b->getCollisionShape()->getUserPointer());
            if (collider == nullptr)
                collider = isFirst ? ColliderOf(*a->getCollisionObject(), indexA)
                                   : ColliderOf(*b->getCollisionObject(), indexB);
            if (point.getDistance() <= 0 && collider != nullptr
                && std::find(found.begin(), found.end(), collider) == found.end())
                found.push_back(collider);
            return 0;
        }
    };
    btSphereShape sphere(radius);
    btCollisionObject probe;
    probe.setCollisionShape(&sphere);
    probe.setWorldTransform(Pose(center, {}));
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
    const auto found = _bullet->byCollider.find(&collider);
    if (found == _bullet->byCollider.end())
        return {collider.GetTransform().GetPosition(), collider.GetTransform().GetPosition()};
    UpdateShape(*found->second);
    btVector3 low, high;
    found->second->shape->getAabb(
        Pose(collider.GetTransform().TransformPoint(collider._center), collider.GetTransform().GetRotation()), low,
        high);
    return {From(low), From(high)};
}

// ---- Rigidbody ----------------------------------------------------------------------------------------------------

Rigidbody::Rigidbody() = default;
Rigidbody::~Rigidbody() = default;

void Rigidbody::OnEnable() { PhysicsWorld::Current().Add(*this); }
void Rigidbody::OnDisable() { PhysicsWorld::Current().Remove(*this); }
void Rigidbody::Apply() { PhysicsWorld::Current().Change(*this); }

void Rigidbody::SetKinematic(bool isKinematic)
{
    if (std::exchange(_isKinematic, isKinematic) == isKinematic)
        return;
    _velocity = _angularVelocity = {};
    Apply();
    PhysicsWorld::Current().ForgetTouches(*this);
}

void Rigidbody::SetGravity(bool useGravity)
{
    if (std::exchange(_useGravity, useGravity) != useGravity)
        Apply();
}
void Rigidbody::SetMass(float mass) { _mass = mass, Apply(); }
void Rigidbody::SetDrag(float drag) { _drag = drag, Apply(); }
void Rigidbody::SetAngularDrag(float drag) { _angularDrag = drag, Apply(); }
void Rigidbody::SetFrozenRotation(bool x, bool y, bool z) { _freezeRotation = {x, y, z}, Apply(); }
void Rigidbody::SetFrozenPosition(bool x, bool y, bool z) { _freezePosition = {x, y, z}, Apply(); }

void Rigidbody::SetContinuous(bool isContinuous)
{
    if (std::exchange(_isContinuous, isContinuous) != isContinuous)
        Apply();
}

Vector3 Rigidbody::GetVelocity() const { return _isKinematic || IsSleeping() ? Vector3() : _velocity; }
Vector3 Rigidbody::GetAngularVelocity() const { return _isKinematic || IsSleeping() ? Vector3() : _angularVelocity; }

bool Rigidbody::IsSleeping() const
{
    return _body != nullptr && _body->bullet != nullptr && !_isKinematic && !_body->bullet->isActive();
}

void Rigidbody::WakeUp()
{
    if (_body != nullptr && _body->bullet != nullptr)
        _body->bullet->activate(true);
}

void Rigidbody::SetVelocity(const Vector3& velocity)
{
    if (_isKinematic)
        return;
    _velocity = velocity;
    if (_body != nullptr && _body->bullet != nullptr)
    {
        _body->bullet->setLinearVelocity(To(velocity) * _body->bullet->getLinearFactor());
        if (!(velocity == Vector3::zero))
            WakeUp();
    }
}

void Rigidbody::SetAngularVelocity(const Vector3& velocity)
{
    if (_isKinematic)
        return;
    _angularVelocity = velocity;
    if (_body != nullptr && _body->bullet != nullptr)
    {
        _body->bullet->setAngularVelocity(To(velocity) * _body->bullet->getAngularFactor());
        if (!(velocity == Vector3::zero))
            WakeUp();
    }
}

void Rigidbody::AddForce(const Vector3& force, ForceMode mode)
{
    const float step = float(FrameLoop::Current().GetClock().fixedStep);
    const float factor = mode == ForceMode::VelocityChange ? 1 : mode == ForceMode::Impulse ? 1 / _mass : step / _mass;
    SetVelocity(GetVelocity() + force * factor);
}

void Rigidbody::AddTorque(const Vector3& torque, ForceMode mode)
{
    const float step = float(FrameLoop::Current().GetClock().fixedStep);
    const float factor = mode == ForceMode::VelocityChange ? 1 : mode == ForceMode::Impulse ? 1 / _mass : step / _mass;
    SetAngularVelocity(GetAngularVelocity() + torque * factor);
}

// ---- Physics ------------------------------------------------------------------------------------------------------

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

bool Physics::IsSimulated() { return PhysicsWorld::Current().isSimulated; }
void Physics::SetSimulated(bool isSimulated) { PhysicsWorld::Current().isSimulated = isSimulated; }
bool Physics::IsInFixedStep() { return FrameLoop::Current().IsInFixedStep(); }
void Physics::SyncTransforms() { PhysicsWorld::Current().Sync(); }
