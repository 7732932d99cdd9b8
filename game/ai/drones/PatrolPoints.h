#pragma once

#include "engine/scene/SceneReader.h"

// A route of the level.
struct PatrolPoints
{
    std::vector<Ref<Transform>> patrolPoints;
};
BOOST_DESCRIBE_STRUCT(PatrolPoints, (), (patrolPoints))

// The routes of the ground drones; each drone brings the number of its own.
struct ScorpionDronePatrolPoints
{
    std::vector<::PatrolPoints> PatrolPoints;
};
BOOST_DESCRIBE_STRUCT(ScorpionDronePatrolPoints, (), (PatrolPoints))
