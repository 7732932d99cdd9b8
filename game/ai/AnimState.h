#pragma once

#include <boost/describe/enum.hpp>

// What the behaviour of a character asks its model to show.
enum class AnimState
{
    None = 0,
    Idle = 1,
    Walk = 2,
    Run = 3,
    JumpForward = 4,
    Stun = 5,
    Shock = 6,
    Catch = 7,
    Fire = 8,
    Angry = 9,
    Attack1 = 10,
    Attack1End = 11,
    Attack2 = 12,
    Attack2End = 13,
    Attack3 = 14,
    CustomIdle = 15,
    JumpIntoPool = 16,
    JumpFromPool = 17,
    Swim = 18,
    Watching = 19,
    LookingAround = 20,
    WarmUp = 21,
    HitCamera = 22,
    NearGarage = 23,
    Binoculars = 24,
    NearFence = 25,
    NearZod = 26,
    NearVan = 27,
    DefaultIdle = 28
};
BOOST_DESCRIBE_ENUM(AnimState, None, Idle, Walk, Run, JumpForward, Stun, Shock, Catch, Fire, Angry, Attack1, Attack1End,
    Attack2, Attack2End, Attack3, CustomIdle, JumpIntoPool, JumpFromPool, Swim, Watching, LookingAround, WarmUp,
    HitCamera, NearGarage, Binoculars, NearFence, NearZod, NearVan, DefaultIdle)
