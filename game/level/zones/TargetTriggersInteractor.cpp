#include "game/level/zones/TargetTriggersInteractor.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"

REGISTER_COMPONENT(TargetTriggersInteractor)

TargetTriggersInteractor::Callbacks& TargetTriggersInteractor::All()
{
    static Callbacks callbacks;
    return callbacks;
}

Locations TargetTriggersInteractor::LocationStringToEnum(const std::string& text)
{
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

void TargetTriggersInteractor::OnTriggerEnter(Collider& other)
{
    const std::string tag = other.GetObject().tag;
    if (const Locations location = LocationStringToEnum(tag); location != Locations::None)
    {
        _currentCollider = other;
        _currentTag = tag;
        if (!IsInLocation(location) && IsOfPlayer())
        {
            _locations = _locations | location;
            All().OnPlayerEnterNewLocation.Raise();
            if ((int(location) & ~int(triggerLocation)) == 0)
                All().OnPlayerEnterTrigerLocation.Raise();
        }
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
        if (tag == "Roof" && !std::exchange(_isRoofDeactive, true))
            Event1(Locations::Roof, *target);
        else if (tag == "FirstFloor" || tag == "SecondFloor" || tag == "ThirdFloor")
            _isRoofDeactive = false;
    }
}

void TargetTriggersInteractor::ReportWalk(Locations zone)
{
    if (std::exchange(_lastLocationLvl3, zone) != zone)
        OnPlayerWalkToLocation.Raise(zone);
}

void TargetTriggersInteractor::OnTriggerExit(Collider& other)
{
    const std::string tag = other.GetObject().tag;
    const Locations location = LocationStringToEnum(tag);
    if (const auto* zone = other.GetObject().Find<MultiTriggerZone>(); zone != nullptr && zone->Contains(GetObject()))
        return;
    if (location != Locations::None && IsOfPlayer() && (_currentCollider == &other || _currentTag != tag))
    {
        _locations = Locations(int(_locations) ^ int(location));
        All().OnPlayerExitLocation.Raise();
        if ((int(location) & ~int(triggerLocation)) == 0)
            All().OnPlayerExitTrigerLocation.Raise();
    }
    if (tag == "House" && IsOfPlayer())
    {
        _playerStateHolder->SetState(PlayerState::IsInHouse, false);
        OnPlayerWalkToLocation.Raise(Locations::City);
    }
}
