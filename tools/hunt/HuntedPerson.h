#pragma once

#include "engine/navigation/Navigation.h"
#include "game/ai/BaseAI.h"
#include "tests/journeys/LevelJourney.h"

#include <deque>
#include <random>

// What he does besides running.
enum class Habit
{
    Run, // and hides where he has seen a place for it
    Open, // hides nowhere
    Creep, // as long as nobody hunts him
    Doors, // shuts them behind himself
    Corners, // creeps on as soon as nobody sees him
    Lure, // throws apples past a hunter who hasn't noticed him
    Throw, // apples
    Trap, // drops them on the run
    Gun,
    Locked // has opened no lock yet
};
BOOST_DESCRIBE_ENUM(Habit, Run, Open, Creep, Doors, Corners, Lure, Throw, Trap, Gun, Locked)

// Somebody with human limits. He sees what is in view and what a look over the shoulder shows, some 0.4 s late, turns
// as fast as a hand moves the mouse, aims as well as it does, and knows the rooms. Else he looks for things.
class HuntedPerson
{
public:
    HuntedPerson(LevelJourney& game, std::vector<BaseAI*> hunters, Habit habit, unsigned seed);

    void Act(); // his next frame
    int Tricks() const { return _tricks; } // how often he has done what his habit is
    bool Sees(const BaseAI& hunter, float halfView) const;
    Vector3 Feet() const { return _game.GetPosition(); }

    static constexpr float halfView = 42; // degrees to each side
    static bool Hunts(const BaseAI& hunter) { return IsChasing(hunter.CurrentState().StateType()); }
    static bool Comes(const BaseAI& hunter); // the screen turns red

private:
    struct Glance // of all hunters
    {
        bool isAlarm = false, isSeen = false, isNear = false, isBehind = false;
        Vector3 place, behind;
    };
    struct Hide
    {
        Vector3 place;
        Ref<SceneObject> zone;
        bool isKnown = false;
    };

    float Roll(float least, float most) { return std::uniform_real_distribution<float>(least, most)(_dice); }
    Vector3 AnyPlace() { return _places[std::size_t(Roll(0, float(_places.size()) - 0.01f))]; }
    void LearnPlaces();
    void Equip();

    void Look();
    void Decide();
    Vector3 GuessHunter() const;
    bool RunsIntoHim() const;
    void Flee(Vector3 from);
    void Wander();

    void Head(const Vector3& place);
    void FindWay();
    bool IsThere() const;
    void Stop();
    void Walk();
    void GetRoundObstacle();
    float Face(const Vector3& point, float error = 0); // degrees that are left

    BaseAI* Pursuer(float least, float most) const; // whom he could hit
    bool Strike();
    std::optional<float> PastHim(const BaseAI& hunter) const; // degrees
    BaseAI* Unaware() const; // whom he could send elsewhere
    void DropTrap();
    bool ShutDoor();

    LevelJourney& _game;
    std::vector<BaseAI*> _hunters;
    Habit _habit;
    std::mt19937 _dice;
    float _reaction;
    int _tricks = 0;
    double _now = 0;

    std::deque<std::pair<double, Glance>> _nerves; // what his eyes tell, on its way
    Glance _known;
    double _seenAt = -99, _glancedAt = -99, _spottedAt = -99;
    Vector3 _seen, _glanced;

    std::vector<Vector3> _places;
    std::vector<Hide> _hides;
    std::vector<Vector3> _doors; // that he likes to flee through
    std::deque<Vector3> _trail;
    bool _isFleeing = false;
    double _decidedAt = 0, _searchUntil = 0;

    Vector3 _goal;
    NavigationPath _way;
    std::size_t _corner = 1;
    double _wayAt = -9, _heldUpAt = 0, _useUntil = 0, _dodgeUntil = 0;
    Vector3 _heldUp;
    bool _isDodgingRight = false, _isCrouched = false;

    double _aimFrom = -1, _holdFrom = -1, _struckAt = -99;
    float _aimError = 0;
    Ref<SceneObject> _door; // that he is shutting
    double _doorAt = -99;
};
