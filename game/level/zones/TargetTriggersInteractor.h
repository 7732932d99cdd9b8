/*
 * Declares the tracker of areas and the flags it works with. The contact and step callbacks
 * maintain _volumes, from which Enter and Leave derive _locations; the queries merely read these
 * flags. Roof arrivals go out as an event, walks through this object's own signal, and the
 * player's changes of location through signals common to all interactors.
 */
#pragma once

#include "engine/physics/Collider.h"
#include "game/ai/BaseBehaviour.h"
#include "game/core/events/Publisher.h"

class PlayerStateHolder;

// Areas of a level; flags.
enum class Locations
{
    // Each area has a bit of its own, so that several can be held in one value and removed singly.
    None = 0,
    City = 1,
    Yard = 2,
    House = 4,
    Barn = 8,
    Hub = 16,
    Ship = 32,
    Corridor = 64,
    GreenHouse = 128,
    MissionsZone = 256,
    Roof = 512
};
// A new area must be added here too, or it is missing from the described names.
BOOST_DESCRIBE_ENUM(Locations, None, City, Yard, House, Barn, Hub, Ship, Corridor, GreenHouse, MissionsZone, Roof)
constexpr Locations operator|(Locations a, Locations b) { return Locations(int(a) | int(b)); }

struct IEnterLocationEvent : IEvent<IEnterLocationEvent, Locations, BaseBehaviour&>
{
};

// Follows through which tagged volumes the player or the Ridazizu goes. Several volumes of one tag are one area.
class TargetTriggersInteractor : public Component, public IPublisher<IEnterLocationEvent>
{
public:
    void Inject(::EventAggregator& eventAggregator) { EventAggregator = eventAggregator; }

    Locations GetCurrentLocation() const { return _locations; }
    // True only if every bit asked for is set, so None is always true. An unknown text becomes
    // None in the overload below and is true as well.
    bool IsInLocation(Locations location) const { return (int(location) & ~int(_locations)) == 0; }
    bool IsInLocation(const std::string& location) const { return IsInLocation(LocationStringToEnum(location)); }
    // One common bit is enough here: Yard and Roof (514) against 258 leaves 2, which is true.
    bool IsInTriggerLocations() const { return (int(_locations) & int(triggerLocation)) != 0; }
    bool IsLastInfoEquals(Locations location) const { return location == _lastLocationLvl3; }
    static Locations LocationStringToEnum(const std::string& text);

    void OnStart() override { triggerLocation = Locations::Yard | Locations::MissionsZone; }
    void OnTriggerEnter(Collider& other) override;
    void OnFixedStep() override;
    void OnDisable() override;

    // Of all characters.
    struct Callbacks
    {
        // Raised for the player's interactor alone, although every interactor shares them.
        Signal<> OnPlayerEnterNewLocation, OnPlayerExitLocation, OnPlayerEnterTrigerLocation,
            OnPlayerExitTrigerLocation;
    };
    static Callbacks& All();
    Signal<Locations> OnPlayerWalkToLocation;

private:
    struct Volume // that he has come into once
    {
        Ref<SceneObject> object;
        std::string tag;
        // What was last reported, not a fresh answer; IsIn gives that.
        bool isInside = false;
    };
    bool IsOfPlayer() const;
    bool IsIn(const Volume& volume) const;
    bool IsInAnother(const std::string& tag) const;
    void Enter(const std::string& tag);
    void EnterZone(const std::string& tag);
    void Leave(const std::string& tag);
    void ReportWalk(Locations zone);

    Ref<BaseBehaviour> target;
    // Changes only while target is the player; for others it stays None.
    Locations _locations = Locations::None;
    Locations triggerLocation = Locations::None; // where the Ridazizu can see the player
    Service<PlayerStateHolder> _playerStateHolder{this};
    // Set by ReportWalk alone, so walks to the house or the barn leave it as it is.
    Locations _lastLocationLvl3 = Locations::None;
    std::vector<Volume> _volumes;
    bool _isRoofDeactive = false;

    BOOST_DESCRIBE_CLASS(TargetTriggersInteractor, (), (), (), (target))
};
