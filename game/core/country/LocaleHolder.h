#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"

class GlobalAsyncProcessor;

// The part of the geolocation answer that is read.
struct Country
{
    std::optional<std::string> geoplugin_countryCode, geoplugin_continentName, geoplugin_timezone;
};

// Where the player is; nothing is known until the service has answered.
struct ILocaleHolder
{
    virtual ~ILocaleHolder() = default;
    virtual const std::optional<std::string>& CountryCode() const = 0;
    virtual const std::optional<std::string>& ContinentName() const = 0;
    virtual const std::optional<std::string>& TimeZone() const = 0;
    virtual void Init() = 0;
};

class LocaleHolder : public Implements<ILocaleHolder>
{
public:
    explicit LocaleHolder(GlobalAsyncProcessor& asyncProcessor)
        : _asyncProcessor(asyncProcessor)
    {
    }
    const std::optional<std::string>& CountryCode() const override { return _countryCode; }
    const std::optional<std::string>& ContinentName() const override { return _continentName; }
    const std::optional<std::string>& TimeZone() const override { return _timeZone; }
    void Init() override;
    void DetectCountryHandle(const Country& country);

    // A zone name becomes part of the time service's address: only its letters, and no way up.
    static bool IsZoneName(const std::string& name);

private:
    Routine DetectCountryCor();

    GlobalAsyncProcessor& _asyncProcessor;
    std::optional<std::string> _countryCode, _continentName, _timeZone;
};
