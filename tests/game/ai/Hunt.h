#pragma once

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/Journey.h"

// The hunting ground with its Ridazizu and a player who stands where he is put.
struct Hunt : Journey
{
    explicit Hunt(std::uint64_t seed = 1);
    ~Hunt() override;

    template <class T>
    T& Get()
    {
        return GetScene().GetContainer().Resolve<T>();
    }
    void Seconds(double seconds) { Step(int(seconds * 60)); }
    bool Within(double seconds, const std::function<bool()>& holds);
    bool Becomes(StateAiType kind, double seconds = 10)
    {
        return Within(seconds, [&] { return Kind() == kind; });
    }
    StateAiType Kind() const { return ridazizu->CurrentState().StateType(); }
    void PlacePlayer(const Vector3& position);
    void HidePlayer() { PlacePlayer({0, 60, 0}); } // out of sight and hearing
    void Put(const Vector3& at, const Vector3& lookingAt); // the Ridazizu, who then waits

    Ridazizu* ridazizu = nullptr;
    PlayerControllerNew* player = nullptr;
};
