// Contacts and triggers: what a step has brought together or parted, told when it is over.
#include "engine/physics/BulletWorld.h"

namespace
{
    bool IsMoving(const btCollisionObject& object) { return !object.isStaticOrKinematicObject() && object.isActive(); }

    // Over a snapshot: handlers add, remove and switch off.
    template <class Call>
    void CallReceivers(std::initializer_list<const SceneObject*> objects, const Call& call)
    {
        std::vector<Ref<Component>> receivers;
        for (const SceneObject* object : objects)
            for (const auto& component : object->GetComponents())
                if (component->GetType().callbacks & ComponentType::Touch)
                    receivers.emplace_back(component.get());
        for (const auto& component : receivers)
            if (component && component->IsRunning())
                Log::Guard([&] { call(*component); });
    }

    SceneObject& OwnerOf(const Collider& collider)
    {
        const Rigidbody* body = collider.GetRigidbody();
        return body != nullptr ? body->GetObject() : collider.GetObject();
    }
}

void PhysicsWorld::FindContacts()
{
    const auto pairOf = [](const Shape& a, const Shape& b)
    { return std::uint64_t(std::min(a.number, b.number)) << 32 | std::max(a.number, b.number); };
    auto& touches = _bullet->touches;
    const auto velocityOf = [](const btCollisionObject& object)
    {
        const auto* rigidbody = static_cast<const Rigidbody*>(object.getUserPointer());
        return rigidbody == nullptr    ? Vector3()
            : rigidbody->IsKinematic() ? From(rigidbody->_body->bullet->getLinearVelocity())
                                       : rigidbody->_body->velocityBefore;
    };
    // The last step before this one in which a touch of theirs was looked at: asleep, things stay as they are.
    const auto lookedAt = [](const btCollisionObject& object)
    { return IsMoving(object) ? static_cast<const Rigidbody*>(object.getUserPointer())->_body->activeBefore : 0; };
    btPersistentManifold** manifolds = _bullet->dispatcher.getInternalManifoldPointer();
    const int manifoldCount = _bullet->dispatcher.getNumManifolds();
    std::size_t touchCount = 0;
    for (int i = 0; i < manifoldCount; ++i)
    {
        const btPersistentManifold& manifold = *manifolds[i];
        const btCollisionObject &first = *manifold.getBody0(), &second = *manifold.getBody1();
        touchCount += std::size_t(manifold.getNumContacts());
        if (manifold.getNumContacts() == 0 || (!IsMoving(first) && !IsMoving(second)))
            continue;
        const unsigned before = std::max(lookedAt(first), lookedAt(second));
        for (int k = 0; k < manifold.getNumContacts(); ++k)
        {
            const btManifoldPoint& point = manifold.getContactPoint(k);
            const Shape* a = Bullet::ShapeOf(first, point.m_partId0, point.m_index0);
            const Shape* b = Bullet::ShapeOf(second, point.m_partId1, point.m_index1);
            if (a == nullptr || b == nullptr || !Bullet::IsTouch(point))
                continue;
            const auto [touch, isNew] = touches.try_emplace(pairOf(*a, *b), 0);
            const unsigned last = std::exchange(touch->second, _bullet->step);
            if (!isNew && last + 1 >= before) // one step apart is no parting
                continue;
            const Vector3 where = From(point.getPositionWorldOnB()), normal = From(point.m_normalWorldOnB);
            const Vector3 relative = velocityOf(second) - velocityOf(first);
            const auto tell = [&](const Shape& self, const Shape& other, const Vector3& away, const Vector3& velocity)
            {
                // The other one may be gone when it is told, if it has broken at the impact; its memory lasts the
                // frame.
                const Contact contact{OwnerOf(*other.collider), *other.collider, where, away, velocity};
                _bullet->messages.push_back(
                    [receiver = Ref<SceneObject>(OwnerOf(*self.collider)), contact]
                    {
                        if (receiver)
                            CallReceivers({receiver.Get()}, [&](Component& each) { each.OnContact(contact); });
                    });
            };
            tell(*a, *b, normal, relative);
            tell(*b, *a, -normal, -relative);
        }
    }
    // Ended ones are forgotten now and then: all that no manifold knows.
    if (touches.size() < 64 + 4 * touchCount)
        return;
    std::unordered_map<std::uint64_t, unsigned> known;
    for (int i = 0; i < manifoldCount; ++i)
        for (int k = 0; k < manifolds[i]->getNumContacts(); ++k)
        {
            const btManifoldPoint& point = manifolds[i]->getContactPoint(k);
            const Shape* a = Bullet::ShapeOf(*manifolds[i]->getBody0(), point.m_partId0, point.m_index0);
            const Shape* b = Bullet::ShapeOf(*manifolds[i]->getBody1(), point.m_partId1, point.m_index1);
            if (a == nullptr || b == nullptr)
                continue;
            if (const auto found = touches.find(pairOf(*a, *b)); found != touches.end())
                known.insert(*found);
        }
    touches.swap(known);
}

bool PhysicsWorld::AreInside(Shape& trigger, Shape& visitor)
{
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
    const SceneObject &a = trigger.collider->GetObject(), &b = visitor.collider->GetObject();
    if (!trigger.IsThere() || !visitor.IsThere() || !ObjectLayers::Meet(a.GetLayer(), b.GetLayer()) || b.IsChildOf(a)
        || a.IsChildOf(b))
        return false;
    btCollisionObject& other = _bullet->visitor;
    other.setCollisionShape(visitor.shape.get());
    other.setWorldTransform(visitor.Pose());
    btVector3 low, high, otherLow, otherHigh;
    trigger.shape->getAabb(trigger.probe->getWorldTransform(), low, high);
    visitor.shape->getAabb(other.getWorldTransform(), otherLow, otherHigh);
    if (!TestAabbAgainstAabb2(low, high, otherLow, otherHigh))
        return false;
    Hit hit;
    _bullet->world.contactPairTest(trigger.probe.get(), &other, hit);
    return hit.isHit;
}

// Only pairs of which one has moved are looked at; the rest stays as it is.
void PhysicsWorld::FindTriggers()
{
    using Overlap = Bullet::Overlap;
    if (_bullet->triggers.empty())
        return _bullet->moved.clear();
    std::vector<Overlap>& candidates = _bullet->candidates;
    struct Trigger : btDbvt::ICollide
    {
        std::vector<Overlap>* candidates;
        Shape* visitor;
        void Process(const btDbvtNode* leaf) override
        {
            auto* trigger = static_cast<Shape*>(leaf->data);
            if (trigger == visitor)
                return;
            const bool isFirst = visitor->probe == nullptr || trigger->number < visitor->number; // two triggers: once
            candidates->push_back(isFirst ? Overlap{trigger, visitor} : Overlap{visitor, trigger});
        }
    };
    struct Solid : btBroadphaseAabbCallback
    {
        std::vector<Overlap>* candidates;
        Shape* trigger;
        bool process(const btBroadphaseProxy* proxy) override
        {
            const auto* object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
            if (const auto* rigidbody = static_cast<const Rigidbody*>(object->getUserPointer()))
                for (Shape* shape : rigidbody->_body->shapes)
                    candidates->push_back({trigger, shape});
            else
                candidates->push_back({trigger, static_cast<Shape*>(object->getCollisionShape()->getUserPointer())});
            return true;
        }
    };
    const auto lookAround = [&](Shape& shape)
    {
        if (!shape.IsThere())
            return;
        btVector3 low, high;
        shape.shape->getAabb(shape.Pose(), low, high);
        Trigger triggers;
        triggers.candidates = &candidates;
        triggers.visitor = &shape;
        _bullet->triggerTree.collideTV(_bullet->triggerTree.m_root, btDbvtVolume::FromMM(low, high), triggers);
        if (shape.probe == nullptr)
            return;
        Solid solids;
        solids.candidates = &candidates;
        solids.trigger = &shape;
        _bullet->broadphase.aabbTest(low, high, solids);
    };
    candidates.clear();
    for (Shape* shape : _bullet->moved)
        lookAround(*shape);
    for (const Rigidbody* rigidbody : _bullet->moving)
        if (rigidbody->_body->isMoving)
            for (Shape* shape : rigidbody->_body->shapes)
                lookAround(*shape);
    for (const Overlap& each : _bullet->inside)
        if (each.trigger->MovedAt() == _bullet->step || each.visitor->MovedAt() == _bullet->step)
            candidates.push_back(each);
    std::sort(candidates.begin(), candidates.end());
    candidates.erase(std::unique(candidates.begin(), candidates.end()), candidates.end());
    _bullet->moved.clear();

    for (const Overlap& each : candidates)
    {
        auto& inside = _bullet->inside;
        const auto place = std::lower_bound(inside.begin(), inside.end(), each);
        const bool wasInside = place != inside.end() && *place == each;
        const bool isInside = AreInside(*each.trigger, *each.visitor);
        if (isInside == wasInside)
            continue;
        if (isInside)
            inside.insert(place, each);
        else
            inside.erase(place);
        _bullet->changedVolumes.push_back(&each.trigger->collider->GetObject());
        const auto tell = [&](Collider& receiver, Collider& visitor)
        {
            _bullet->messages.push_back(
                [self = Ref<Collider>(receiver), who = Ref<Collider>(visitor), isInside]
                {
                    if (!self || !who)
                        return;
                    SceneObject &object = self->GetObject(), &owner = OwnerOf(*self);
                    const auto call = [&](Component& each)
                    {
                        if (who)
                            isInside ? each.OnTriggerEnter(*who) : each.OnTriggerExit(*who);
                    };
                    if (&owner == &object)
                        CallReceivers({&object}, call);
                    else
                        CallReceivers({&object, &owner}, call);
                });
        };
        tell(*each.trigger->collider, *each.visitor->collider);
        tell(*each.visitor->collider, *each.trigger->collider);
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
