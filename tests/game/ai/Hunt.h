#pragma once

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "tests/game/ai/Stage.h"

// The hunting ground with its Ridazizu.
struct Hunt : Stage
{
    explicit Hunt(std::uint64_t seed = 1);

    bool Becomes(StateAiType kind, double seconds = 10)
    {
        return Within(seconds, [&] { return Kind() == kind; });
    }
    StateAiType Kind() const { return ridazizu->CurrentState().StateType(); }
    void Put(const Vector3& at, const Vector3& lookingAt); // the Ridazizu, who then waits

    Ridazizu* ridazizu = nullptr;
};
