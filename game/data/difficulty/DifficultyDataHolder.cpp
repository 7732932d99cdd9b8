/*
 * Keeps a bounded copy of the tuning record for each of the four difficulty modes and selects one
 * by the current mode. The constructor takes the mode from the player's record, then subscribes to
 * each settings event and reads the present value. Incoming settings pass through Bound before
 * they are stored. The static helpers translate between modes and the names in saved data, each
 * with its own answer to a missing or unknown name.
 */
#include "game/data/difficulty/DifficultyDataHolder.h"

namespace
{
    // Metres, seconds and degrees; metres per second.
    constexpr float highest = 1000, highestSpeed = 20, highestSpeedFactor = 4, longestEffect = 120;

    // Negative values become 0, and so does NaN, because its comparison with 0 is false. With a
    // limit of 20, 25 becomes 20 and -3 becomes 0.
    template <class Number>
    void Limit(Number& value, float limit)
    {
        value = value > 0 ? std::min(value, Number(limit)) : Number(0);
    }

    template <class Record>
    void LimitAll(Record& record)
    {
        boost::mp11::mp_for_each<Records::Members<Record>>(
            [&](auto member)
            {
                auto& value = record.*member.pointer;
                const std::string_view name = member.name;
                // Float members alone are limited; other types pass unchanged. The cap follows
                // from the end of the member's name: 20 for Speed, 120 for Time or Duration, 1000
                // otherwise. Renaming a member can therefore change its cap.
                if constexpr (std::is_same_v<std::decay_t<decltype(value)>, float>)
                    Limit(value,
                        name.ends_with("Speed")                                    ? highestSpeed
                            : name.ends_with("Time") || name.ends_with("Duration") ? longestEffect
                                                                                   : highest);
            });
    }
}

DifficultyDataHolder::DifficultyDataHolder(GameScripts::Configs::IConfigHolder& configHolder,
    PlayerDataHolder& playerDataHolder, GlobalDataHolder& globalDataHolder)
    : _globalDataHolder(globalDataHolder)
{
    SetDifficultyLevel(StoredMode(playerDataHolder.Data()));

    // Subscribing and reading are both needed: if the configuration isn't ready, the read gives an
    // initial record that the event replaces later; if it is, the event may already have passed.
    configHolder.DifficultySettingsGhostEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsGhostChanged);
    _ghostSettings = Bound(configHolder.DifficultySettingsGhost());
    configHolder.DifficultySettingsNormalEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsNormalChanged);
    _normalSettings = Bound(configHolder.DifficultySettingsNormal());
    configHolder.DifficultySettingsHardEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsHardChanged);
    _hardSettings = Bound(configHolder.DifficultySettingsHard());
    configHolder.DifficultySettingsInsaneEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsInsaneChanged);
    _insaneSettings = Bound(configHolder.DifficultySettingsInsane());
}

// Remote values are anybody's: no character may run backwards or through walls, see the whole town or lie stunned for
// ever.
DifficultySettings DifficultyDataHolder::Bound(DifficultySettings settings)
{
    // These are whole seconds directly in the settings, so they are listed by hand: 300 becomes
    // 120.
    for (int* seconds : {&settings.stunnedDuration, &settings.shockedDuration, &settings.freezeDuration})
        Limit(*seconds, longestEffect);
    Limit(settings.speedMultiplicator, highestSpeedFactor);
    Limit(settings.viewAngle, highest);
    Limit(settings.distanceToDetect, highest);
    LimitAll(settings.groundDroneDefenderSettings);
    LimitAll(settings.flyDroneSettings);
    LimitAll(settings.catSettings);
    LimitAll(settings.policeVanSettings);
    LimitAll(settings.patrollingDendroidSettings);
    LimitAll(settings.patrollingRobocatSettings);
    return settings;
}

std::string DifficultyDataHolder::NameOf(DifficultyMode mode) { return boost::describe::enum_to_string(mode, "Ghost"); }

std::optional<DifficultyMode> DifficultyDataHolder::ModeOf(const std::string& name)
{
    DifficultyMode mode{};
    return boost::describe::enum_from_string(name.c_str(), mode) ? std::optional(mode) : std::nullopt;
}

// A missing or empty name means Normal, while a name that matches no mode gives Ghost.
DifficultyMode DifficultyDataHolder::StoredMode(const PlayerData& player)
{
    const std::string stored = player.currentDifficulty.value_or("");
    return ModeOf(stored.empty() ? "Normal" : stored).value_or(DifficultyMode::Ghost);
}

std::optional<std::string> DifficultyDataHolder::ModeBesideGhost(const PlayerData& player)
{
    // Without a current difficulty the comparison is false, and the result is empty too.
    return player.currentDifficulty == "Ghost" ? player.previousDifficulty : player.currentDifficulty;
}

DifficultyMode DifficultyDataHolder::ModeToOffer(const PlayerData& player)
{
    // With current Ghost and previous Hard this gives Hard. A missing or unknown name gives
    // Normal, unlike in StoredMode.
    return ModeOf(ModeBesideGhost(player).value_or("")).value_or(DifficultyMode::Normal);
}

// The reference points at a member that a later settings event overwrites in place, so a caller
// that keeps it sees the values change. After a mode switch it still refers to the old mode's
// record.
const DifficultySettings& DifficultyDataHolder::GetCurrentDifficultySettings() const
{
    switch (_mode)
    {
        case DifficultyMode::Normal:
            return _normalSettings;
        case DifficultyMode::Hard:
            return _hardSettings;
        case DifficultyMode::Insane:
            return _insaneSettings;
        case DifficultyMode::Ghost:
            break;
    }
    return _ghostSettings;
}

void DifficultyDataHolder::SetDifficultyLevel(DifficultyMode difficulty)
{
    // Assigned before the signal, so listeners that ask for the current settings get those of the
    // new mode. Setting the same mode again raises it as well.
    _mode = difficulty;
    OnDifficultyChanged.Raise(difficulty);
}

bool DifficultyDataHolder::HasPlayedDifficultyChanged()
{
    const auto played = ModeOf(_globalDataHolder.Data().lastPlayedDifficulty.value_or(""));
    // With no game recorded, or an unknown name, nothing counts as changed.
    return played.has_value() && *played != _mode;
}

void DifficultyDataHolder::SavePlayedDifficulty() { _globalDataHolder.Data().lastPlayedDifficulty = NameOf(_mode); }
