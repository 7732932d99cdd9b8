#include "game/data/difficulty/DifficultyDataHolder.h"

DifficultyDataHolder::DifficultyDataHolder(GameScripts::Configs::IConfigHolder& configHolder,
    PlayerDataHolder& playerDataHolder, GlobalDataHolder& globalDataHolder)
    : _globalDataHolder(globalDataHolder)
{
    SetDifficultyLevel(StoredMode(playerDataHolder.Data()));

    configHolder.DifficultySettingsGhostEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsGhostChanged);
    _ghostSettings = configHolder.DifficultySettingsGhost();
    configHolder.DifficultySettingsNormalEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsNormalChanged);
    _normalSettings = configHolder.DifficultySettingsNormal();
    configHolder.DifficultySettingsHardEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsHardChanged);
    _hardSettings = configHolder.DifficultySettingsHard();
    configHolder.DifficultySettingsInsaneEvent.Add(this, &DifficultyDataHolder::OnDifficultySettingsInsaneChanged);
    _insaneSettings = configHolder.DifficultySettingsInsane();
}

std::string DifficultyDataHolder::NameOf(DifficultyMode mode) { return boost::describe::enum_to_string(mode, "Ghost"); }

std::optional<DifficultyMode> DifficultyDataHolder::ModeOf(const std::string& name)
{
    DifficultyMode mode{};
    return boost::describe::enum_from_string(name.c_str(), mode) ? std::optional(mode) : std::nullopt;
}

DifficultyMode DifficultyDataHolder::StoredMode(const PlayerData& player)
{
    const std::string stored = player.currentDifficulty.value_or("");
    return ModeOf(stored.empty() ? "Normal" : stored).value_or(DifficultyMode::Ghost);
}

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
    _mode = difficulty;
    OnDifficultyChanged.Raise(difficulty);
}

bool DifficultyDataHolder::HasPlayedDifficultyChanged()
{
    const auto played = ModeOf(_globalDataHolder.Data().lastPlayedDifficulty.value_or(""));
    return played.has_value() && *played != _mode;
}

void DifficultyDataHolder::SavePlayedDifficulty() { _globalDataHolder.Data().lastPlayedDifficulty = NameOf(_mode); }
