#include "engine/physics/BulletWorld.h"
#include "engine/render/Mesh.h"
#include "engine/scene/Scene.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <set>

namespace
{
    constexpr float hullMargin = 0.005f, thinnest = 0.01f;
    constexpr float restingSpeed = 0.2f, restingTurn = 0.5f, restingTime = 0.8f; // metres, radians, seconds

    std::unique_ptr<PhysicsWorld> world;
    unsigned worldLoop = 0;

    // Ice stays slippery whatever lies on it, and a ball bounces on any floor.
    btScalar CombineFriction(const btCollisionObject* a, const btCollisionObject* b)
    {
        return btSqrt(a->getFriction() * b->getFriction());
    }
    btScalar CombineBounciness(const btCollisionObject* a, const btCollisionObject* b)
    {
        return std::max(a->getRestitution(), b->getRestitution());
    }

    // People glide along walls and fall past them, however rough these are.
    bool GlideAlongWalls(
        btManifoldPoint& point, const btCollisionObjectWrapper*, int, int, const btCollisionObjectWrapper*, int, int)
    {
        constexpr float steep = 0.3f; // upward part of the normal
        if (std::abs(point.m_normalWorldOnB.y()) < steep)
            point.m_combinedFriction = 0;
        return true;
    }

    // The nearest body on the collider's object or above that the world knows.
    Rigidbody* BodyOf(const Collider& collider, const Rigidbody* except = nullptr)
    {
        if (collider.IsTrigger())
            return nullptr;
        for (const SceneObject* object = &collider.GetObject(); object != nullptr; object = object->GetParent())
            if (auto* body = object->Find<Rigidbody>(); body != nullptr && body != except && body->IsRunning())
                return body;
        return nullptr;
    }

    btVector3 MiddleOf(const btShapeHull& hull, const btVector3& low, const btVector3& high)
    {
        btVector3 middle(0, 0, 0);
        btScalar allVolume = 0;
        for (int i = 0; i < hull.numTriangles(); ++i)
        {
            const btVector3& a = hull.getVertexPointer()[hull.getIndexPointer()[i * 3]];
            const btVector3& b = hull.getVertexPointer()[hull.getIndexPointer()[i * 3 + 1]];
            const btVector3& c = hull.getVertexPointer()[hull.getIndexPointer()[i * 3 + 2]];
            const btScalar volume = a.dot(b.cross(c));
            middle += (a + b + c) / 4 * volume;
            allVolume += volume;
        }
        const btVector3 size = high - low;
        const btScalar widest = size[size.maxAxis()];
        return std::abs(allVolume) < 1e-3f * widest * widest * widest ? (low + high) / 2 : middle / allVolume;
    }

    bool IsNearly(const btTransform& a, const btTransform& b)
    {
        return (a.getOrigin() - b.getOrigin()).length2() < 1e-8f
            && std::abs(a.getRotation().dot(b.getRotation())) > 1 - 1e-7f;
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
    gCalculateCombinedFrictionCallback = &CombineFriction;
    gCalculateCombinedRestitutionCallback = &CombineBounciness;
    gContactAddedCallback = &GlideAlongWalls;
    _bullet->world.setGravity({0, -Physics::gravity, 0});
    _bullet->world.getPairCache()->setOverlapFilterCallback(&_bullet->filter);
    _bullet->world.setForceUpdateAllAabbs(false);
    // Without these a heap of crates wanders for seconds instead of coming to rest.
    _bullet->world.getSolverInfo().m_splitImpulsePenetrationThreshold = 0;
    gDeactivationTime = restingTime;
    FrameLoop& loop = FrameLoop::Current();
    loop.At(Phase::Start).Add(this, &PhysicsWorld::ShowTruePoses);
    loop.At(Phase::Physics).Add(this, &PhysicsWorld::Step);
    loop.At(Phase::Contacts).Add(this, &PhysicsWorld::Tell);
    loop.At(Phase::Agents).Add(this, &PhysicsWorld::Blend);
}

PhysicsWorld::~PhysicsWorld()
{
    for (const auto& place : _bullet->places)
        place.second->object.SetFollower(nullptr);
    for (Rigidbody* body : _bullet->bodies)
        if (body->_body->bullet != nullptr)
            _bullet->world.removeRigidBody(body->_body->bullet.get());
    for (const auto& shape : _bullet->shapes)
        if (shape.second->own != nullptr)
            _bullet->world.removeRigidBody(shape.second->own.get());
}

// ---- Who is there -------------------------------------------------------------------------------------------------

PhysicsWorld::Place& PhysicsWorld::PlaceOf(SceneObject& object)
{
    std::unique_ptr<Place>& place = _bullet->places[&object];
    if (place == nullptr)
    {
        place = std::make_unique<Place>(_bullet->changed, object);
        object.SetFollower(place.get());
    }
    place->Note();
    return *place;
}

void PhysicsWorld::Leave(Place& place)
{
    if (place.body != nullptr || !place.shapes.empty())
        return;
    if (place.isNoted)
        std::erase(_bullet->changed, &place);
    place.object.SetFollower(nullptr);
    _bullet->places.erase(&place.object);
}

void PhysicsWorld::Join(Shape& shape, Rigidbody* body)
{
    if (shape.body != nullptr)
    {
        Rigidbody::Body& left = *shape.body->_body;
        std::erase(left.shapes, &shape);
        if (left.bullet != nullptr && shape.shape != nullptr)
        {
            left.compound.removeChildShape(shape.shape.get());
            left.bullet->setCollisionShape(&left.compound);
            _bullet->world.getPairCache()->cleanProxyFromPairs(left.bullet->getBroadphaseProxy(), &_bullet->dispatcher);
        }
        left.isStale = true;
        left.place->Note();
    }
    if (shape.own != nullptr)
        _bullet->world.removeRigidBody(shape.own.get());
    shape.own.reset();
    shape.body = body;
    if (body != nullptr)
    {
        body->_body->shapes.push_back(&shape);
        body->_body->isStale = true;
        body->_body->place->Note();
    }
    shape.isStale = true;
}

void PhysicsWorld::Add(Collider& collider)
{
    auto made = std::make_unique<Shape>();
    Shape& shape = *made;
    shape.number = ++_bullet->lastShape;
    shape.collider = &collider;
    shape.place = &PlaceOf(collider.GetObject());
    shape.place->shapes.push_back(&shape);
    shape.place->hasLooseShapes |= collider.IsTrigger();
    if (collider.IsTrigger())
        _bullet->triggers.push_back(&shape);
    _bullet->shapes[&collider] = std::move(made);
    if (Rigidbody* body = BodyOf(collider); body != nullptr && body->_body != nullptr)
        Join(shape, body);
}

void PhysicsWorld::Remove(Collider& collider)
{
    const auto found = _bullet->shapes.find(&collider);
    if (found == _bullet->shapes.end())
        return;
    Shape& shape = *found->second;
    Join(shape, nullptr);
    _bullet->Part([&](const auto& each) { return each.trigger == &shape || each.visitor == &shape; });
    std::erase(_bullet->moved, &shape);
    if (shape.leaf != nullptr)
        _bullet->triggerTree.remove(shape.leaf);
    if (collider.IsTrigger())
        std::erase(_bullet->triggers, &shape);
    std::erase(shape.place->shapes, &shape);
    Leave(*shape.place);
    _bullet->shapes.erase(found);
}

// It keeps what it touches.
void PhysicsWorld::ChangeParent(Collider& collider)
{
    const auto found = _bullet->shapes.find(&collider);
    if (found == _bullet->shapes.end())
        return;
    Rigidbody* body = BodyOf(collider);
    if (body != nullptr && body->_body == nullptr)
        body = nullptr;
    if (body != found->second->body)
        Join(*found->second, body);
    for (const Bullet::Overlap& each : _bullet->inside)
        if (each.visitor == found->second.get()) // its thing may be another one now
            _bullet->changedVolumes.push_back(&each.trigger->collider->GetObject());
    found->second->place->Note();
}

void PhysicsWorld::Change(Collider& collider)
{
    if (const auto found = _bullet->shapes.find(&collider); found != _bullet->shapes.end())
    {
        found->second->isStale = true;
        found->second->place->Note();
    }
}

void PhysicsWorld::ChangeSurface(Collider& collider)
{
    const auto found = _bullet->shapes.find(&collider);
    if (found == _bullet->shapes.end())
        return;
    const Shape& shape = *found->second;
    if (shape.own != nullptr)
        shape.own->setFriction(collider._friction);
    else if (shape.body != nullptr && shape.body->_body->bullet != nullptr)
        shape.body->_body->SetSurface();
}

void PhysicsWorld::Add(Rigidbody& body)
{
    Place& place = PlaceOf(body.GetObject());
    body._body = std::make_unique<Rigidbody::Body>();
    body._body->place = &place;
    place.body = &body;
    _bullet->bodies.push_back(&body);
    // Colliders that were on their own, or belonged to a body above, are its own now.
    for (const Collider* collider : body.GetObject().FindAllInChildren<Collider>())
        if (const auto found = _bullet->shapes.find(collider);
            found != _bullet->shapes.end() && BodyOf(*collider) == &body)
            Join(*found->second, &body);
}

void PhysicsWorld::Remove(Rigidbody& body)
{
    if (body._body == nullptr)
        return;
    const std::vector<Shape*> shapes = body._body->shapes;
    for (Shape* shape : shapes)
    {
        Rigidbody* above = BodyOf(*shape->collider, &body);
        Join(*shape, above != nullptr && above->_body != nullptr ? above : nullptr);
        shape->place->Note();
    }
    if (body._body->bullet != nullptr)
        _bullet->world.removeRigidBody(body._body->bullet.get());
    std::erase(_bullet->bodies, &body);
    std::erase(_bullet->moving, &body);
    Place& place = *body._body->place;
    body._body.reset();
    place.body = nullptr;
    Leave(place);
}

void PhysicsWorld::Change(Rigidbody& body)
{
    if (body._body == nullptr)
        return;
    body._body->isStale = true;
    body._body->place->Note();
    for (Shape* shape : body._body->shapes)
        if (dynamic_cast<MeshCollider*>(shape->collider) != nullptr)
            Change(*shape->collider);
}

void PhysicsWorld::ForgetTouches(Rigidbody& body)
{
    _bullet->Part([&](const auto& each)
        { return each.visitor->collider->GetRigidbody() == &body || each.trigger->collider->GetRigidbody() == &body; });
    for (const Collider* collider : body.GetObject().FindAllInChildren<Collider>())
        if (const auto found = _bullet->shapes.find(collider); found != _bullet->shapes.end())
            _bullet->HasMoved(*found->second);
}

// ---- From the components to the library -----------------------------------------------------------------------------

void PhysicsWorld::Sync()
{
    while (!_bullet->changed.empty())
    {
        _bullet->changedNow.swap(_bullet->changed);
        for (Transform::Follower* each : _bullet->changedNow)
        {
            const auto& place = static_cast<const Place&>(*each);
            each->isNoted = false;
            place.object.GetPosition(); // read, so that the next change is told
            for (Shape* shape : place.shapes)
                UpdateShape(*shape);
        }
        for (const Transform::Follower* each : _bullet->changedNow)
            if (const auto& place = static_cast<const Place&>(*each); place.body != nullptr)
                UpdateBody(*place.body);
        _bullet->changedNow.clear();
    }
}

void PhysicsWorld::MakeShape(Shape& shape, const Vector3& scale)
{
    const Vector3 size{std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)};
    shape.isFlat = size.x == 0 || size.y == 0 || size.z == 0;
    shape.middle = {0, 0, 0};
    std::unique_ptr<btCollisionShape> made;
    if (const auto* box = dynamic_cast<const BoxCollider*>(shape.collider))
    {
        const Vector3 sides = box->_size * size;
        auto bulletBox = std::make_unique<btBoxShape>(To(sides * 0.5f));
        bulletBox->setMargin(std::min(0.02f, 0.1f * std::min({sides.x, sides.y, sides.z})));
        made = std::move(bulletBox);
    }
    else if (const auto* sphere = dynamic_cast<const SphereCollider*>(shape.collider))
        made = std::make_unique<btSphereShape>(sphere->_radius * std::max({size.x, size.y, size.z}));
    else if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(shape.collider))
    {
        const float radius = capsule->_radius * std::max(size.x, size.z);
        made = std::make_unique<btCapsuleShape>(radius, std::max(0.0f, capsule->_height * size.y - 2 * radius));
    }
    else if (const auto* mesh = dynamic_cast<const MeshCollider*>(shape.collider);
             mesh != nullptr && mesh->_mesh != nullptr && !mesh->_mesh->GetIndices().empty())
    {
        const auto& indices = mesh->_mesh->GetIndices();
        const auto& vertices = mesh->_mesh->GetVertices();
        if (shape.body != nullptr && !shape.body->IsKinematic())
        {
            auto convex = std::make_unique<btConvexHullShape>();
            convex->setMargin(0);
            const auto place = [&](std::size_t i) { return vertices[indices[i]].position * scale; };
            const Vector3 across = Cross(place(1) - place(0), place(2) - place(0)).Normalized();
            const bool isSheet = std::all_of(vertices.begin(), vertices.end(),
                [&](const MeshVertex& vertex)
                { return std::abs(Dot(vertex.position * scale - place(0), across)) < thinnest; });
            for (const MeshVertex& vertex : vertices)
                for (const float side : {-thinnest, thinnest})
                    if (isSheet || side > 0)
                        convex->addPoint(To(vertex.position * scale + across * (isSheet ? side : 0)), false);
            convex->recalcLocalAabb();
            btVector3 low, high;
            convex->getAabb(btTransform::getIdentity(), low, high);
            shape.middle = (low + high) / 2;
            if (btShapeHull hull(convex.get()); hull.buildHull(0) && hull.numVertices() > 3)
            {
                shape.middle = MiddleOf(hull, low, high);
                convex = std::make_unique<btConvexHullShape>(&hull.getVertexPointer()->x(), hull.numVertices());
            }
            convex->setMargin(hullMargin);
            made = std::move(convex);
        }
        else
        {
            auto triangles = std::make_unique<btTriangleMesh>();
            for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
                triangles->addTriangle(
                    To(vertices[indices[i]].position * scale), // the library's faces look the other way
                    To(vertices[indices[i + 2]].position * scale), To(vertices[indices[i + 1]].position * scale));
            made = std::make_unique<btBvhTriangleMeshShape>(triangles.get(), true);
            shape.triangles = std::move(triangles);
        }
    }
    if (made == nullptr || shape.isFlat)
        made = std::make_unique<btEmptyShape>();
    made->setUserPointer(&shape);
    if (shape.own != nullptr)
    {
        shape.own->setCollisionShape(made.get());
        _bullet->world.getPairCache()->cleanProxyFromPairs(shape.own->getBroadphaseProxy(), &_bullet->dispatcher);
    }
    if (shape.probe != nullptr)
        shape.probe->setCollisionShape(made.get());
    if (shape.body != nullptr)
    {
        Rigidbody::Body& body = *shape.body->_body;
        if (shape.shape != nullptr)
            body.compound.removeChildShape(shape.shape.get());
        if (body.bullet != nullptr)
            body.bullet->setCollisionShape(&body.compound);
        body.isStale = true;
        body.place->Note();
    }
    shape.shape = std::move(made);
    shape.scale = scale;
}

// Brings a collider's shape, place and layer in line with its object.
void PhysicsWorld::UpdateShape(Shape& shape)
{
    const Collider& collider = *shape.collider;
    const SceneObject& object = collider.GetObject();
    const unsigned version = object.GetVersion();
    if (!shape.isStale && shape.version == version && shape.layer == object.GetLayer())
        return;
    const Vector3 position = object.TransformPoint(collider._center);
    const Quaternion rotation = object.GetRotation();
    if (const Vector3 scale = object.GetScale(); shape.isStale || !(scale == shape.scale))
        MakeShape(shape, scale);
    const btTransform pose = PoseOf(position, rotation);
    if (shape.body != nullptr)
    {
        // Children keep their place in the body, unless code has moved them against it.
        const SceneObject& owner = shape.body->GetObject();
        const btTransform local = PoseOf(owner.GetPosition(), owner.GetRotation()).inverse() * pose;
        if (shape.isStale || !IsNearly(local, shape.local))
        {
            shape.local = local;
            shape.body->_body->isStale = true;
            shape.body->_body->place->Note();
        }
    }
    else
    {
        if (collider.IsTrigger())
            MoveTrigger(shape, pose);
        else
            MoveStanding(shape, pose);
        _bullet->HasMoved(shape);
    }
    shape.version = version;
    shape.layer = object.GetLayer();
    shape.isStale = false;
}

void PhysicsWorld::MoveTrigger(Shape& shape, const btTransform& pose)
{
    if (shape.probe == nullptr)
    {
        shape.probe = std::make_unique<btCollisionObject>();
        shape.probe->setCollisionShape(shape.shape.get());
    }
    shape.probe->setWorldTransform(pose);
    btVector3 low, high;
    shape.shape->getAabb(pose, low, high);
    btDbvtVolume volume = btDbvtVolume::FromMM(low, high);
    if (shape.leaf == nullptr)
        shape.leaf = _bullet->triggerTree.insert(volume, &shape);
    else
        _bullet->triggerTree.update(shape.leaf, volume);
}

// A solid collider without a body.
void PhysicsWorld::MoveStanding(Shape& shape, const btTransform& pose)
{
    const int layer = shape.collider->GetObject().GetLayer();
    if (shape.own == nullptr)
    {
        btRigidBody::btRigidBodyConstructionInfo info(0, nullptr, shape.shape.get());
        info.m_startWorldTransform = pose;
        shape.own = std::make_unique<btRigidBody>(info);
        shape.own->setUserIndex2(layer);
        _bullet->world.addRigidBody(shape.own.get(), 1, -1);
    }
    else
    {
        shape.movedBy += From(pose.getOrigin() - shape.own->getWorldTransform().getOrigin());
        _bullet->haveMoversMoved = true;
        // What code moves pushes others, like a kinematic body.
        shape.own->setCollisionFlags(shape.own->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
        shape.own->setWorldTransform(pose);
        if (shape.layer != layer)
        {
            shape.own->setUserIndex2(layer);
            _bullet->world.removeRigidBody(shape.own.get());
            _bullet->world.addRigidBody(shape.own.get(), 1, -1);
        }
        _bullet->world.updateSingleAabb(shape.own.get());
    }
    shape.own->setFriction(shape.collider->_friction);
    shape.own->setRestitution(shape.collider->_bounciness);
}

void PhysicsWorld::UpdateBody(Rigidbody& rigidbody)
{
    Rigidbody::Body& body = *rigidbody._body;
    const SceneObject& object = rigidbody.GetObject();
    if (body.bullet == nullptr)
    {
        btRigidBody::btRigidBodyConstructionInfo info(1, nullptr, &body.compound, {1, 1, 1});
        body.bullet = std::make_unique<btRigidBody>(info);
        body.bullet->setSleepingThresholds(restingSpeed, restingTurn);
        body.before = body.after = body.shown = object.GetPosition();
        body.rotationBefore = body.rotationAfter = body.rotationShown = object.GetRotation();
        body.version = object.GetVersion();
    }
    else if (object.GetVersion() != body.version)
        FollowObject(rigidbody);
    if (body.isStale || body.bullet->getUserIndex2() != object.GetLayer())
        RebuildBody(rigidbody);
}

// What code has moved since it was last shown is moved here, too.
void PhysicsWorld::FollowObject(Rigidbody& rigidbody)
{
    Rigidbody::Body& body = *rigidbody._body;
    const SceneObject& object = rigidbody.GetObject();
    const Vector3 position = object.GetPosition();
    const Quaternion rotation = object.GetRotation();
    const bool isMoved = Distance(position, body.shown) > 1e-5f, isTurned = Angle(rotation, body.rotationShown) > 0.01f;
    if (isMoved || isTurned)
    {
        if (isMoved)
        {
            body.movedBy += position - body.after;
            body.before = body.after = position;
            _bullet->haveMoversMoved |= rigidbody._isKinematic;
        }
        if (isTurned)
            body.rotationBefore = body.rotationAfter = rotation;
        body.SetPose(body.after, body.rotationAfter);
        body.movedAt = _bullet->step;
        for (Shape* shape : body.shapes)
            _bullet->HasMoved(*shape);
        if (!rigidbody._isKinematic)
            body.bullet->setInterpolationWorldTransform(body.bullet->getWorldTransform());
        body.bullet->activate(true);
        if (body.bullet->getBroadphaseProxy() != nullptr)
            _bullet->world.updateSingleAabb(body.bullet.get());
    }
    body.shown = position;
    body.rotationShown = rotation;
    body.version = object.GetVersion();
}

void PhysicsWorld::RebuildBody(Rigidbody& rigidbody)
{
    Rigidbody::Body& body = *rigidbody._body;
    btRigidBody& bullet = *body.bullet;
    if (bullet.getBroadphaseProxy() != nullptr)
        _bullet->world.removeRigidBody(&bullet);
    while (body.compound.getNumChildShapes() > 0)
        body.compound.removeChildShapeByIndex(body.compound.getNumChildShapes() - 1);

    float smallest = std::numeric_limits<float>::max(), allVolume = 0;
    body.center = {0, 0, 0};
    std::vector<Shape*> shapes;
    for (Shape* shape : body.shapes)
    {
        if (shape->isFlat || shape->shape == nullptr)
            continue;
        shapes.push_back(shape);
        btVector3 low, high;
        shape->shape->getAabb(shape->local, low, high);
        const btVector3 size = high - low;
        const float volume = std::max(1e-9f, float(size.x() * size.y() * size.z()));
        smallest = std::min(smallest, float(size[size.minAxis()]) / 2);
        body.center += shape->local * shape->middle * volume;
        allVolume += volume;
    }
    if (!shapes.empty())
        body.center /= allVolume;
    for (const Shape* shape : shapes)
    {
        btTransform local = shape->local;
        local.setOrigin(local.getOrigin() - body.center);
        body.compound.addChildShape(local, shape->shape.get());
    }
    // A single upright shape needs no compound, and only then fast motion is followed.
    const bool isPlain = shapes.size() == 1 && IsNearly(body.compound.getChildTransform(0), btTransform::getIdentity());
    bullet.setCollisionShape(isPlain ? shapes.front()->shape.get() : &body.compound);

    const float mass = rigidbody._isKinematic ? 0 : std::max(1e-4f, rigidbody._mass);
    btVector3 inertia(mass, mass, mass);
    if (mass > 0 && !shapes.empty())
        bullet.getCollisionShape()->calculateLocalInertia(mass, inertia);
    bullet.setMassProps(mass, inertia);
    const bool isPerson = rigidbody._freezeRotation == std::vector<bool>{true, true, true};
    bullet.setCollisionFlags((rigidbody._isKinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0)
        | (isPerson ? btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK : 0));
    body.SetSurface();
    bullet.setDamping(1 - std::exp(-rigidbody._drag), 1 - std::exp(-rigidbody._angularDrag));
    const auto free = [](const std::vector<bool>& frozen)
    { return btVector3(frozen[0] ? 0 : 1, frozen[1] ? 0 : 1, frozen[2] ? 0 : 1); };
    bullet.setLinearFactor(free(rigidbody._freezePosition));
    bullet.setAngularFactor(free(rigidbody._freezeRotation));
    body.SetPose(body.after, body.rotationAfter);
    bullet.setInterpolationWorldTransform(bullet.getWorldTransform());
    bullet.updateInertiaTensor();
    const bool isFollowed = rigidbody._isContinuous && !shapes.empty();
    bullet.setCcdMotionThreshold(isFollowed ? smallest * 0.5f : 0);
    bullet.setCcdSweptSphereRadius(isFollowed ? smallest * 0.6f : 0);
    bullet.setUserIndex2(rigidbody.GetObject().GetLayer());
    bullet.setUserIndex3(int(~rigidbody._passableFor));
    bullet.setUserPointer(&rigidbody);
    _bullet->world.addRigidBody(&bullet, 1, -1);
    bullet.setGravity({0, rigidbody._useGravity && !rigidbody._isKinematic ? -Physics::gravity : 0, 0});
    if (!rigidbody._isKinematic)
    {
        bullet.setLinearVelocity(To(rigidbody._velocity) * bullet.getLinearFactor());
        bullet.setAngularVelocity(To(rigidbody._angularVelocity) * bullet.getAngularFactor());
        bullet.activate(true);
    }
    body.movedAt = _bullet->step;
    for (Shape* shape : body.shapes)
        _bullet->HasMoved(*shape);
    body.isStale = false;
}

// ---- A step -------------------------------------------------------------------------------------------------------

// Who stands on something that code has moved goes with it.
void PhysicsWorld::CarryPassengers()
{
    if (!std::exchange(_bullet->haveMoversMoved, false))
        return;
    const auto wayOf = [](const btCollisionObject& object) -> Vector3
    {
        if (auto* rigidbody = static_cast<Rigidbody*>(object.getUserPointer()))
            return rigidbody->_body->movedBy;
        return static_cast<Shape*>(object.getCollisionShape()->getUserPointer())->movedBy;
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
            if (!mover->isStaticOrKinematicObject() || rider->isStaticOrKinematicObject())
                continue;
            const Vector3 way = wayOf(*mover);
            const float up = float(manifold.getContactPoint(0).m_normalWorldOnB.y()) * (isFirst ? -1 : 1);
            if (way == Vector3::zero || up < 0.5f || way.Length() > 1 || !carried.insert(rider).second)
                continue;
            // It goes the whole way here: friction must not pull it once more. A child of the mover has gone already.
            const_cast<btCollisionObject*>(mover)->setInterpolationWorldTransform(mover->getWorldTransform());
            if (!(wayOf(*rider) == Vector3::zero))
                continue;
            btTransform pose = rider->getWorldTransform();
            pose.setOrigin(pose.getOrigin() + To(way));
            rider->setWorldTransform(pose);
            rider->setInterpolationWorldTransform(pose);
            rider->activate(true);
        }
    }
    for (Rigidbody* body : _bullet->bodies)
        body->_body->movedBy = {};
    for (Shape* shape : _bullet->moved)
        shape->movedBy = {};
}

// Our own writing is no news, except to triggers on the same object.
void PhysicsWorld::Show(Rigidbody& rigidbody, const Vector3& position, const Quaternion& rotation)
{
    Rigidbody::Body& body = *rigidbody._body;
    SceneObject& object = rigidbody.GetObject();
    const bool wasNoted = std::exchange(body.place->isNoted, true);
    if (rotation == body.rotationShown)
        object.SetPosition(position);
    else
        object.SetPose(position, rotation);
    body.shown = object.GetPosition();
    body.rotationShown = object.GetRotation();
    body.version = object.GetVersion();
    if (wasNoted)
        return;
    body.place->isNoted = false;
    if (body.place->hasLooseShapes)
        body.place->Note();
}

void PhysicsWorld::ShowTruePoses()
{
    if (!isSimulated)
        return;
    Sync(); // what code moved between the steps counts first
    for (Rigidbody* rigidbody : _bullet->moving)
        if (const Rigidbody::Body& body = *rigidbody->_body; !(body.shown == body.after))
            Show(*rigidbody, body.after, body.rotationAfter);
}

void PhysicsWorld::ReadPoses()
{
    std::vector<Rigidbody*>& moving = _bullet->moving;
    // Who has fallen asleep, or was taken over by code, is shown where it has stopped.
    std::erase_if(moving,
        [](Rigidbody* rigidbody)
        {
            Rigidbody::Body& body = *rigidbody->_body;
            if (!rigidbody->_isKinematic && body.bullet->isActive())
                return false;
            body.before = body.after;
            body.rotationBefore = body.rotationAfter;
            rigidbody->_velocity = rigidbody->_angularVelocity = {};
            body.isMoving = false;
            return true;
        });
    const auto& bodies = _bullet->world.getNonStaticRigidBodies();
    for (int i = 0; i < bodies.size(); ++i)
    {
        const btRigidBody& bullet = *bodies[i];
        if (!bullet.isActive() || bullet.isKinematicObject())
            continue;
        auto* rigidbody = static_cast<Rigidbody*>(bullet.getUserPointer());
        Rigidbody::Body& body = *rigidbody->_body;
        if (!std::exchange(body.isMoving, true))
            moving.push_back(rigidbody);
        const btTransform& pose = bullet.getWorldTransform();
        body.before = body.after;
        body.rotationBefore = body.rotationAfter;
        if (!(pose.getBasis() == body.basis))
        {
            body.basis = pose.getBasis();
            body.rotationAfter = From(pose.getRotation());
        }
        body.after = From(pose * -body.center);
        body.velocityBefore = rigidbody->_velocity;
        rigidbody->_velocity = From(bullet.getLinearVelocity());
        rigidbody->_angularVelocity = From(bullet.getAngularVelocity());
        body.activeBefore = std::exchange(body.activeAt, _bullet->step);
        body.movedAt = _bullet->step;
        if (!(body.shown == body.after && body.rotationShown == body.rotationAfter))
            Show(*rigidbody, body.after, body.rotationAfter);
    }
}

void PhysicsWorld::Step()
{
    if (!isSimulated)
        return;
    Sync();
    CarryPassengers();
    const float step = float(FrameLoop::Current().GetClock().fixedStep);
    _bullet->world.stepSimulation(step, 0, step);
    ReadPoses();
    FindContacts();
    _bullet->world.ForgetForeseen();
    FindTriggers();
    FindOccupants();
    ++_bullet->step;
}

void PhysicsWorld::Blend()
{
    if (!isSimulated)
        return;
    const auto part = float(FrameLoop::Current().GetFixedPart());
    for (Rigidbody* rigidbody : _bullet->moving)
    {
        const Rigidbody::Body& body = *rigidbody->_body;
        if (rigidbody->_isKinematic || rigidbody->GetObject().GetVersion() != body.version
            || (body.before == body.after && body.rotationBefore == body.rotationAfter))
            continue;
        Show(*rigidbody, Lerp(body.before, body.after, part), Lerp(body.rotationBefore, body.rotationAfter, part));
    }
}
