#pragma once

#include "tests/journeys/PlayerJourney.h"

enum class ItemType;

class BackpackItem;

// Plays a level of the story: what its quests ask for.
struct LevelJourney : PlayerJourney
{
    using PlayerJourney::PlayerJourney;
    void EnterNextLevel(); // it is on its way: taps through the loading window
    void LeaveInPeace(); // nobody hunts him: that is another run's business
    void Pick(const std::string& uid, Place place = Here::current()); // a thing that lies in the level
    void PickHere(const std::string& uid, Place place = Here::current()); // where no hunter walks: straight ahead
    void Own(const std::string& uid, Place place = Here::current()); // picked up earlier
    void Unlock(const std::string& id, Place place = Here::current()); // with what he carries, unless it is open

    void StartAgain(); // as after a catch; whoever hunts there leaves him in peace
    void CalmHunters(); // those of this level, as soon as it has begun

    // What comes between two steps of the story: after each thing found, lock opened, game won. The journey may be
    // another one afterwards.
    static inline std::function<void(LevelJourney&)> interruption;
    void Reached();

private:
    BackpackItem& FindItem(const std::string& uid, Place place);
    void UntilTaken(ItemType type, const std::string& uid, Place place);
};
