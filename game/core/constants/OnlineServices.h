#pragma once

#include <string>

// Addresses of the public services the game asks: content/services.json. An empty one is never asked, and a link
// without a page hides its button.
struct OnlineServices
{
    std::string timeService; // https://host, asked for /api/timezone/<zone>
    std::string geolocationService; // https://host, asked for /json.gp
    std::string pingAddress; // of a public name server: does it answer, the device is online. None: it always is
    std::string storePage; // of the game, for "Rate us"
    std::string facebook, instagram, youTube, tikTok, discord, privacyPolicy, termsOfUse; // the maker's pages

    static OnlineServices& Get(); // tests put in their own
};
