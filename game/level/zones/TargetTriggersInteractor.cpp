/*
 * Turns contacts with tagged volumes into entering and leaving of areas. OnTriggerEnter only lists
 * a volume; OnFixedStep then asks each listed one whether the owner is inside and calls Enter or
 * Leave when the answer has changed. Those two keep the location flags and raise the signals,
 * mostly for the player, with a roof event for the Ridazizu too. OnDisable leaves whatever is
 * still entered.
 */
#include "game/level/zones/TargetTriggersInteractor.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"

REGISTER_COMPONENT(TargetTriggersInteractor)

namespace
{
    const std::set<std::string> tags{"FullHous", "Yard", "City", "MissionsZone", "Roof", "HubZone", "ShipZone",
        "CorridorZone", "GreenHouseZone", "House", "BarnArea", "FirstFloor", "SecondFloor", "ThirdFloor"};

    // On each volume that one of them has come into.
    struct Visitors : Component
    {
        Occupants list{this};
    };
}

TargetTriggersInteractor::Callbacks& TargetTriggersInteractor::All()
{
    // Made at the first call and shared by all interactors until the program ends.
    static Callbacks callbacks;
    return callbacks;
}

Locations TargetTriggersInteractor::LocationStringToEnum(const std::string& text)
{
    // The tags are not the enum's names: "FullHous" gives Locations::House, while "House" isn't in
    // the map and gives None. The tag "House" is dealt with by name in EnterZone and Leave.
    static const std::map<std::string, Locations> locations
        = {{"FullHous", Locations::House}, {"Yard", Locations::Yard}, {"City", Locations::City},
            {"MissionsZone", Locations::MissionsZone}, {"Roof", Locations::Roof}};
    const auto found = locations.find(text);
    return found == locations.end() ? Locations::None : found->second;
}

bool TargetTriggersInteractor::IsOfPlayer() const
{
    return dynamic_cast<const PlayerControllerNew*>(target.Get()) != nullptr;
}

// Contacts alone don't tell who is where: a body that is stopped enters anew, and one that is switched off never
// leaves.
void TargetTriggersInteractor::OnTriggerEnter(Collider& other)
{
    SceneObject& object = other.GetObject();
    const auto isKnown = [&](const Volume& each) { return each.object == &object; };
    // A volume is listed once, however often it is touched, or one entrance would be reported
    // several times.
    if (!tags.contains(object.tag) || std::any_of(_volumes.begin(), _volumes.end(), isKnown))
        return;
    // One Visitors serves every interactor that comes into this volume. IsIn relies on its being
    // there, so it has to be added before the volume is listed.
    if (object.Find<Visitors>() == nullptr)
        object.Add<Visitors>();
    // The tag is copied because Leave still needs it when the object is gone.
    _volumes.push_back({object, object.tag});
}

bool TargetTriggersInteractor::IsIn(const Volume& volume) const
{
    // A destroyed volume counts as left, so OnFixedStep reports the leaving before it drops the
    // entry.
    if (!volume.object)
        return false;
    const auto* zone = volume.object->Find<MultiTriggerZone>(); // he may be in another part of it
    return volume.object->Find<Visitors>()->list.Has(GetObject()) || (zone != nullptr && zone->Contains(GetObject()));
}

void TargetTriggersInteractor::OnFixedStep()
{
    for (std::size_t i = 0; i < _volumes.size(); ++i)
        if (const bool isInside = IsIn(_volumes[i]); isInside != _volumes[i].isInside)
        {
            // Set before Leave runs: otherwise IsInAnother would find this very volume and hold
            // the leaving back.
            _volumes[i].isInside = isInside;
            // A copy, because OnDisable empties _volumes, and a handler that brings that about
            // would take the tag away while it is in use. The loop goes by index for the same
            // reason.
            const std::string tag = _volumes[i].tag;
            isInside ? Enter(tag) : Leave(tag);
        }
    std::erase_if(_volumes, [](const Volume& each) { return !each.object; });
}

void TargetTriggersInteractor::OnDisable()
{
    // The list is emptied first, so IsInAnother finds nothing and can't hold a Leave back. When
    // the scene is closing, nothing is reported.
    for (const Volume& each : std::exchange(_volumes, {}))
        if (each.isInside && GetScene().IsOpen())
            Leave(each.tag);
}

bool TargetTriggersInteractor::IsInAnother(const std::string& tag) const
{
    return std::any_of(
        _volumes.begin(), _volumes.end(), [&](const Volume& each) { return each.isInside && each.tag == tag; });
}

void TargetTriggersInteractor::Enter(const std::string& tag)
{
    const Locations location = LocationStringToEnum(tag);
    // IsInLocation keeps a second volume of the same area from being announced again.
    if (location != Locations::None && !IsInLocation(location) && IsOfPlayer())
    {
        _locations = _locations | location;
        All().OnPlayerEnterNewLocation.Raise();
        // True when the location lies wholly within triggerLocation. With Yard and MissionsZone
        // that is 2 + 256 = 258: Yard (2) leaves no bit over and raises the signal, Roof (512)
        // does not.
        if ((int(location) & ~int(triggerLocation)) == 0)
            All().OnPlayerEnterTrigerLocation.Raise();
    }
    EnterZone(tag);
}

void TargetTriggersInteractor::EnterZone(const std::string& tag)
{
    static const std::map<std::string, Locations> walks = {{"HubZone", Locations::Hub}, {"ShipZone", Locations::Ship},
        {"CorridorZone", Locations::Corridor}, {"GreenHouseZone", Locations::GreenHouse}};
    if (!target)
        return;
    if (IsOfPlayer())
    {
        if (const auto walk = walks.find(tag); walk != walks.end())
            ReportWalk(walk->second);
        else if (tag == "House")
        {
            OnPlayerWalkToLocation.Raise(Locations::House);
            _playerStateHolder->SetState(PlayerState::IsInHouse, true);
        }
        else if (tag == "BarnArea")
            OnPlayerWalkToLocation.Raise(Locations::Barn);
        else if (tag == "Roof")
            Event1(Locations::Roof, *target);
    }
    else if (dynamic_cast<Ridazizu*>(target.Get()) != nullptr)
    {
        // The Ridazizu reports the roof once, then not again until he has been on one of the three
        // floors. Roof, Roof, SecondFloor, Roof gives two events. The player has no such lock.
        if (tag == "Roof" && !std::exchange(_isRoofDeactive, true))
            Event1(Locations::Roof, *target);
        else if (tag == "FirstFloor" || tag == "SecondFloor" || tag == "ThirdFloor")
            _isRoofDeactive = false;
    }
}

void TargetTriggersInteractor::ReportWalk(Locations zone)
{
    // Only a change is reported: Hub, Hub, Ship raises the signal for Hub and for Ship.
    if (std::exchange(_lastLocationLvl3, zone) != zone)
        OnPlayerWalkToLocation.Raise(zone);
}

void TargetTriggersInteractor::Leave(const std::string& tag)
{
    // Areas may consist of several volumes, so the player has left only when no other volume with
    // this tag holds him.
    if (!IsOfPlayer() || IsInAnother(tag))
        return;
    if (const Locations location = LocationStringToEnum(tag); location != Locations::None)
    {
        // Clears just this bit: House and Yard (6) without House (4) leaves Yard (2).
        _locations = Locations(int(_locations) & ~int(location));
        All().OnPlayerExitLocation.Raise();
        if ((int(location) & ~int(triggerLocation)) == 0)
            All().OnPlayerExitTrigerLocation.Raise();
    }
    if (tag == "House")
    {
        _playerStateHolder->SetState(PlayerState::IsInHouse, false);
        OnPlayerWalkToLocation.Raise(Locations::City);
    }
}
