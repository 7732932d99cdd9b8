/*
 * Turns the configuration texts into typed records in one pass, once the underlying holder has its
 * values. For each key, ProcessConfigs calls Accept, which takes a starting record from BaseOf,
 * lets Parse try the texts over it and stores a result that differs. Events are held back until
 * the whole list has been read. The device ids follow last, by a more lenient route of their own.
 */
#include "game/data/configuration/ConfigHolder.h"

#include "engine/scene/ContentCheck.h"
#include "game/inventory/ItemType.h"

#define KEY(key, getter, Record, event) ContentCheck::AddRecord<Record>("resources/RemoteConfigs/" key ".json"),
// The array exists for the calls in its initialiser, which register each key's local file with its
// record type during static initialisation.
[[maybe_unused]] static const bool areChecked[] = {GAME_CONFIGURATION(KEY)};
#undef KEY

namespace GameScripts::Configs
{
    ConfigHolder::ConfigHolder(ZelkGroup::Configs::IConfigHolder& configHolder, DeviceIdHolder& deviceIdHolder)
        : _configHolder(configHolder)
        , _deviceIdHolder(deviceIdHolder)
    {
    }

    Task<> ConfigHolder::UpdateConfigs()
    {
        co_await Until([this] { return _configHolder.IsInit(); });
        ProcessConfigs();
        // The list counts even where the rest of its text doesn't.
        ::CommonConfig common = _CommonConfig;
        // Problems are ignored here. A remote text without the marker loses its record to the
        // local one, yet its device list is still used; if it names none, the list of the accepted
        // record stays.
        Records::FromText(_configHolder.GetJsonText("CommonConfig"), common);
        _deviceIdHolder.SetDeviceIds(common.bloggerDeviceIds);
    }

    // A harder mode lists only what differs from the normal one.
    template <class Record>
    Record ConfigHolder::BaseOf(const std::string& key) const
    {
        // Relies on the normal key having been read already. If normal has speedMultiplicator 2
        // and the hard text doesn't mention it, hard gets 2 as well.
        if constexpr (std::is_same_v<Record, DifficultySettings>)
            if (key != "DifficultySettingsNormal")
                return _DifficultySettingsNormal;
        Record base{};
        if constexpr (requires { base.Bound(base); }) // what a remote text lacks or spoils comes from the local one
            Records::FromText(_configHolder.GetLocalText(key), base);
        return base;
    }

    // A remote text that is malformed or lacks the marker gives way to the local one, and spoils no other key.
    template <class Record>
    std::optional<Record> ConfigHolder::Parse(const std::string& key, const Record& base) const
    {
        // Both texts are fetched before the loop starts. Without a remote value the two are the
        // same local text, so a faulty one is tried and logged twice.
        for (const std::string& text : {_configHolder.GetJsonText(key), _configHolder.GetLocalText(key)})
        {
            Record parsed = base;
            // The base may be an accepted record whose marker is true; without this reset a text
            // lacking the marker would pass on the strength of its base.
            parsed.correctParseMarker = false; // each text has its own
            std::vector<std::string> problems = Records::FromText(text, parsed);
            if (problems.empty() && !parsed.correctParseMarker)
                problems.emplace_back("no true correctParseMarker");
            if constexpr (requires { parsed.Bound(base); })
                parsed.Bound(base);
            if (problems.empty())
            {
                if constexpr (requires { parsed.Bound(); })
                    parsed.Bound();
                return parsed;
            }
            Log::Warning("configuration " + key + ": " + problems.front());
        }
        return {};
    }

    // False covers two cases: neither text was usable, or the result equals what is stored. Either
    // way the stored record stays as it was.
    template <class Record>
    bool ConfigHolder::Accept(const std::string& key, Record& stored)
    {
        auto parsed = Parse(key, BaseOf<Record>(key));
        if (!parsed.has_value() || *parsed == stored)
            return false;
        stored = std::move(*parsed);
        return true;
    }

    void ConfigHolder::ProcessConfigs()
    {
        // Collected first and raised after the last key, so a listener that reads other records
        // finds them complete and IsInit true.
        std::vector<std::function<void()>> events;
#define KEY(key, getter, Record, event)                                                                                \
    {                                                                                                                  \
        const bool isAccepted = Accept(key, _##getter);                                                                \
        if (std::is_same_v<::Record, ::VersionConfig> ? !_VersionConfig.IsUpToDate() : isAccepted)                     \
            events.emplace_back([this] { event.Raise(_##getter); });                                                   \
    }
        GAME_CONFIGURATION(KEY)
#undef KEY
        _isInit = true;
        for (const auto& raise : events)
            Log::Guard(raise);
    }
}
