#pragma once

#include "engine/scene/SceneReader.h"
#include "game/ai/AnimState.h"

// What the policeman may do when he comes to one of his patrol points.
struct PolicemanSpecialAnimation
{
    Ref<Transform> patrolPoint, target; // he does it at the target
    AnimState animation = AnimState::None;
};
BOOST_DESCRIBE_STRUCT(PolicemanSpecialAnimation, (), (patrolPoint, target, animation))

struct PolicemanSpecialAnimationData
{
    std::vector<PolicemanSpecialAnimation> animations;
    float animationPlayChance = 0; // 0 to 1

    PolicemanSpecialAnimation Get(const Transform* patrolPoint) const // an empty one when there is none
    {
        const auto found = std::find_if(animations.begin(), animations.end(),
            [&](const PolicemanSpecialAnimation& each) { return each.patrolPoint == patrolPoint; });
        return found == animations.end() || patrolPoint == nullptr ? PolicemanSpecialAnimation() : *found;
    }
};
BOOST_DESCRIBE_STRUCT(PolicemanSpecialAnimationData, (), (animations, animationPlayChance))
