#pragma once

#include <string>

// Addresses of the public services the game asks: content/services.json.
struct OnlineServices
{
    std::string timeService; // https://host, asked for /api/timezone/<zone>
    std::string geolocationService; // https://host, asked for /json.gp
    std::string storePage; // of the game, for "Rate us"

    static const OnlineServices& Get();
};
