#include "engine/physics/Occupants.h"
#include "engine/physics/BulletWorld.h"
#include "engine/scene/Scene.h"

#include <unordered_set>

// On everybody who is or was in a volume, and on the volumes' own objects: notices when these are switched off.
class Whereabouts : public Component
{
public:
    static void Note(SceneObject& object, Occupants& volume)
    {
        auto* self = object.Find<Whereabouts>();
        std::vector<Ref<Occupants>>& volumes = (self != nullptr ? *self : object.Add<Whereabouts>())._volumes;
        std::erase(volumes, nullptr);
        if (std::find(volumes.begin(), volumes.end(), &volume) == volumes.end())
            volumes.emplace_back(volume);
    }
    void OnDisable() override
    {
        for (const Ref<Occupants>& each : std::exchange(_volumes, {}))
            if (each)
                each->Forget(GetObject());
    }

private:
    std::vector<Ref<Occupants>> _volumes;
};

Occupants::Occupants(Component* component, Choice choice)
    : _component(component)
    , _choice(std::move(choice))
{
    PhysicsWorld::Current().Add(*this);
}

void Occupants::AddTriggersOf(SceneObject& object)
{
    _others.emplace_back(object);
    _wasOn = false; // look again
}

bool Occupants::IsOn() const { return !_component->IsGone() && _component->IsRunning(); }

bool Occupants::Covers(const SceneObject& object) const
{
    return &_component->GetObject() == &object || std::find(_others.begin(), _others.end(), &object) != _others.end();
}

bool Occupants::Has(const SceneObject& object) const
{
    return IsOn()
        && std::any_of(
            _guests.begin(), _guests.end(), [&](const Guest& each) { return each.isInside && each.object == &object; });
}

std::vector<SceneObject*> Occupants::Get() const
{
    std::vector<SceneObject*> found;
    if (IsOn())
        for (const Guest& each : _guests)
            if (each.isInside && each.object)
                found.push_back(each.object.Get());
    return found;
}

void Occupants::Update(const std::vector<SceneObject*>& touching)
{
    const std::unordered_set<const SceneObject*> there(touching.begin(), touching.end()); // a house holds hundreds
    std::unordered_set<const SceneObject*> known;
    const auto isTouching = [&](const SceneObject* object) { return there.contains(object); };
    const auto isCarried = [&](const SceneObject& object)
    {
        for (const Collider* each : object.FindAllInChildren<Collider>())
            if (each->IsRunning() && !each->IsTrigger())
                return false;
        const SceneObject* carrier = object.GetParent();
        while (carrier != nullptr && !isTouching(carrier))
            carrier = carrier->GetParent();
        return carrier != nullptr;
    };
    _hasCarried = false;
    for (Guest& each : _guests)
    {
        const bool isThere = each.object && isTouching(each.object.Get());
        const bool isTaken = each.object && !isThere && each.isInside && isCarried(*each.object);
        each.isInside = isThere || isTaken;
        _hasCarried |= isTaken;
        known.insert(each.object.Get());
    }
    for (SceneObject* object : touching)
        if (known.insert(object).second && (!_choice || _choice(*object)))
        {
            _guests.push_back({*object});
            Whereabouts::Note(*object, *this);
        }
}

// Handlers may switch off, destroy and move whom they like, the volume's component too.
void Occupants::Tell()
{
    const Ref<Occupants> self(this);
    while (self && !_component->IsGone())
    {
        const auto next = std::find_if(
            _guests.begin(), _guests.end(), [](const Guest& each) { return each.isInside != each.isTold; });
        if (next == _guests.end())
            break;
        const Ref<SceneObject> object = next->object;
        const bool hasEntered = next->isInside;
        next->isTold = true;
        if (!hasEntered)
            _guests.erase(next);
        if (object)
            (hasEntered ? Entered : Left).RaiseEach([](const auto& call) { Log::Guard(call); }, *object);
    }
}

void Occupants::Forget(SceneObject& object)
{
    if (_component->IsGone() || !_component->GetScene().IsOpen())
        return;
    if (&object == &_component->GetObject())
    {
        _wasOn = false;
        for (Guest& each : _guests)
            each.isInside = false;
        return Tell();
    }
    const auto found
        = std::find_if(_guests.begin(), _guests.end(), [&](const Guest& each) { return each.object == &object; });
    if (found == _guests.end())
        return;
    found->isInside = false;
    if (found->isTold)
        Tell();
    else
        _guests.erase(found);
}

void PhysicsWorld::Add(Occupants& volume) { _bullet->volumes.emplace_back(volume); }

void PhysicsWorld::FindOccupants()
{
    std::erase(_bullet->volumes, nullptr);
    const std::vector<const SceneObject*> changed = std::exchange(_bullet->changedVolumes, {});
    for (std::size_t i = 0; i < _bullet->volumes.size(); ++i)
    {
        Occupants& volume = *_bullet->volumes[i];
        const bool isOn = volume.IsOn();
        const bool isSwitched = std::exchange(volume._wasOn, isOn) != isOn;
        const auto hasChanged = [&](const SceneObject* each) { return volume.Covers(*each); };
        if (!isSwitched && (!isOn || (!volume._hasCarried && std::none_of(changed.begin(), changed.end(), hasChanged))))
            continue;
        if (isSwitched && isOn)
            Whereabouts::Note(volume._component->GetObject(), volume);
        std::vector<SceneObject*> touching; // once for each of their colliders
        for (const Bullet::Overlap& each : _bullet->inside)
        {
            if (!isOn || each.visitor->probe != nullptr || !volume.Covers(each.trigger->collider->GetObject()))
                continue;
            const Rigidbody* body = each.visitor->collider->GetRigidbody();
            touching.push_back(body != nullptr ? &body->GetObject() : &each.visitor->collider->GetObject());
        }
        volume.Update(touching);
        _bullet->messages.push_back(
            [told = Ref<Occupants>(volume)]
            {
                if (told)
                    told->Tell();
            });
    }
}
