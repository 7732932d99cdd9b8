#include "game/data/configuration/ConfigHolder.h"

#include "engine/scene/ContentCheck.h"

#define KEY(key, getter, Record, event) ContentCheck::AddRecord<Record>("resources/RemoteConfigs/" key ".json"),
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
        _deviceIdHolder.SetDeviceIds(_CommonConfig.bloggerDeviceIds);
    }

    // A harder mode lists only what differs from the normal one.
    template <class Record>
    Record ConfigHolder::BaseOf(const std::string& key) const
    {
        if constexpr (std::is_same_v<Record, DifficultySettings>)
            if (key != "DifficultySettingsNormal")
                return _DifficultySettingsNormal;
        return {};
    }

    // A malformed remote text gives way to the local one, and spoils no other key.
    template <class Record>
    void ConfigHolder::Parse(const std::string& key, Record& stored, const Record& base, bool& isAccepted)
    {
        for (const std::string& text : {_configHolder.GetJsonText(key), _configHolder.GetLocalText(key)})
        {
            Record parsed = base;
            const std::vector<std::string> problems = Records::FromText(text, parsed);
            for (const std::string& problem : problems)
                Log::Warning("configuration " + key + ": " + problem);
            if (!problems.empty())
                continue;
            isAccepted = parsed.correctParseMarker && !(parsed == stored);
            if (isAccepted)
                stored = std::move(parsed);
            return;
        }
    }

    void ConfigHolder::ProcessConfigs()
    {
        std::vector<std::function<void()>> events;
#define KEY(key, getter, Record, event)                                                                                \
    {                                                                                                                  \
        bool isAccepted = false;                                                                                       \
        Parse(key, _##getter, BaseOf<::Record>(key), isAccepted);                                                      \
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
