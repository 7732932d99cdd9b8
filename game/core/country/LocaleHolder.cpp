/*
 * Finds the player's country, continent and time zone by one web request for each Init. Init hands
 * DetectCountryCor to the async processor, and an answer that can be read goes on to
 * DetectCountryHandle, which stores it. After a failed request the stored values stay as they
 * were, which is empty at first.
 */
#include "game/core/country/LocaleHolder.h"

#include "game/core/async/AsyncProcessor.h"
#include "game/core/constants/OnlineServices.h"
#include "game/core/time/WebRequestExtensions.h"

BOOST_DESCRIBE_STRUCT(Country, (), (geoplugin_countryCode, geoplugin_continentName, geoplugin_timezone))

namespace
{
    constexpr double timeoutSeconds = 5;
    constexpr std::size_t largestAnswer = 64 << 10;
}

void LocaleHolder::Init()
{
    if (!OnlineServices::Get().geolocationService.empty())
        _asyncProcessor.StartRoutine(DetectCountryCor());
}

Routine LocaleHolder::DetectCountryCor()
{
    // Owned by the routine, so the request outlives the wait below.
    const auto request = std::make_unique<WebRequest>(
        OnlineServices::Get().geolocationService + "/json.gp", timeoutSeconds, largestAnswer);
    co_await request->Send();
    if (WebRequestExtensions::HasCompletedWithError(request.get()))
        Log::Warning("[LocaleHolder] Error: " + request->error);
    else if (Country country; WebRequestExtensions::TryGetJson(request.get(), country))
        DetectCountryHandle(country);
}

bool LocaleHolder::IsZoneName(const std::string& name)
{
    const auto isAllowed = [](char letter)
    {
        // The cast matters: std::isalnum is undefined for negative values. "America/New_York" and
        // "Etc/GMT+3" pass, "../x" fails at its dot.
        return std::isalnum(static_cast<unsigned char>(letter)) || letter == '/' || letter == '_' || letter == '-'
            || letter == '+';
    };
    return !name.empty() && name.size() < 64 && name.front() != '/' && std::all_of(name.begin(), name.end(), isAllowed);
}

void LocaleHolder::DetectCountryHandle(const Country& country)
{
    _countryCode = country.geoplugin_countryCode;
    _continentName = country.geoplugin_continentName;
    // A missing or refused zone also clears one from an earlier answer, while country and
    // continent are kept.
    if (country.geoplugin_timezone.has_value() && IsZoneName(*country.geoplugin_timezone))
        _timeZone = country.geoplugin_timezone;
    else
        _timeZone.reset();
}
