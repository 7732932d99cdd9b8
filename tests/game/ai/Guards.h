#pragma once

#include "game/level/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/PlayerJourney.h"

// "GuardScene" with a player who stands where he is put, first of all out of everyone's sight.
struct Guards : PlayerJourney
{
    explicit Guards(std::uint64_t seed = 1);
    ~Guards() override;

    void Seconds(double seconds) { Step(int(seconds * 60)); }
    bool Within(double seconds, const std::function<bool()>& holds);
    void PlacePlayer(const Vector3& position);
    void HidePlayer() { PlacePlayer({0, 60, 0}); }
    template <class T>
    T& Named(const std::string& templateName) // of the pool
    {
        for (View* view : GetScene().FindAll<View>(true))
            if (view->Name() == templateName)
                return dynamic_cast<T&>(*view);
        throw std::runtime_error("no " + templateName);
    }
    // Seen from then on by nobody but the one who is tested.
    void Remove(const std::vector<std::string>& ids);

    PlayerControllerNew* player = nullptr;
};
