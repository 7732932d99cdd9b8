#pragma once

// How a stand-in for a service that this machine doesn't have answers; always in a later frame.
enum class ServiceAnswer
{
    Success,
    Refusal, // by the player
    Failure,
    Never
};
