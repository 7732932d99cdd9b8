#pragma once

#include "engine/base/Signal.h"

class Component;
class PhysicsWorld;
class SceneObject;

// Who is inside a volume. A component holds it as a member, and its object's triggers are the volume:
//     Occupants _guests{this, &EntityExtensions::IsPlayer};  // whom it counts, asked at the entry; left out: everybody
//     _guests.Entered.Add(this, &Hatch::OnEntered);          // void OnEntered(SceneObject& guest); Left likewise
//     if (_guests.Has(player)) ...
// A thing (what belongs to one Rigidbody, or a single object) enters with its first solid collider and leaves with its
// last. Entries and exits are told after the fixed step; who is switched off or destroyed has left at once. Stopping
// and freeing a body on the spot changes nothing. What somebody inside takes up stays inside until he leaves with it.
// While the component is off nobody is inside and nothing is told; on again, it is told anew. Nor does anybody leave
// because the scene ends.
class Occupants : public Object
{
public:
    using Choice = std::function<bool(const SceneObject&)>;
    explicit Occupants(Component* component, Choice choice = {});
    void AddTriggersOf(SceneObject& object); // one volume with those of the component's own object

    bool Has(const SceneObject& object) const;
    bool IsEmpty() const { return Get().empty(); }
    std::vector<SceneObject*> Get() const; // in the order of their entry

    Signal<SceneObject&> Entered, Left;

private:
    friend class PhysicsWorld;
    friend class Whereabouts;
    struct Guest
    {
        Ref<SceneObject> object;
        bool isInside = true, isTold = false;
    };
    bool IsOn() const;
    bool Covers(const SceneObject& object) const;
    void Update(const std::vector<SceneObject*>& touching);
    void Tell();
    void Forget(SceneObject& object);

    Component* _component;
    Choice _choice;
    std::vector<Ref<SceneObject>> _others;
    std::vector<Guest> _guests;
    bool _wasOn = false, _hasCarried = false;
};
