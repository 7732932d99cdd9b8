#pragma once

#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/data/records/PlayerDataHolder.h"

// Knows the current difficulty mode and hands every feature the tuning record of that mode.
class DifficultyDataHolder : public Object
{
public:
    using DifficultyMode = ::DifficultyMode;

    DifficultyDataHolder(GameScripts::Configs::IConfigHolder& configHolder, PlayerDataHolder& playerDataHolder,
        GlobalDataHolder& globalDataHolder);

    DifficultyMode GetCurrentDifficultyMode() const { return _mode; }
    const DifficultySettings& GetCurrentDifficultySettings() const;
    // The caller writes the mode into the player's record itself.
    void SetDifficultyLevel(DifficultyMode difficulty);

    bool HasPlayedDifficultyChanged(); // since the last started game
    void SavePlayedDifficulty();

    Signal<DifficultyMode> OnDifficultyChanged;

    static std::string NameOf(DifficultyMode mode);
    static std::optional<DifficultyMode> ModeOf(const std::string& name); // exact
    static DifficultyMode StoredMode(const PlayerData& player);
    static std::optional<std::string> ModeBesideGhost(const PlayerData& player); // the one to return to, by name
    static DifficultyMode ModeToOffer(const PlayerData& player); // at the start of a game
    // The part of a file name that keeps Ghost's saves apart.
    static std::string PostfixOf(DifficultyMode mode) { return mode == DifficultyMode::Ghost ? "_ghost" : ""; }

private:
    static DifficultySettings Bound(DifficultySettings settings);
    void OnDifficultySettingsGhostChanged(const DifficultySettings& settings) { _ghostSettings = Bound(settings); }
    void OnDifficultySettingsNormalChanged(const DifficultySettings& settings) { _normalSettings = Bound(settings); }
    void OnDifficultySettingsHardChanged(const DifficultySettings& settings) { _hardSettings = Bound(settings); }
    void OnDifficultySettingsInsaneChanged(const DifficultySettings& settings) { _insaneSettings = Bound(settings); }

    GlobalDataHolder& _globalDataHolder;
    DifficultySettings _ghostSettings, _normalSettings, _hardSettings, _insaneSettings;
    DifficultyMode _mode = DifficultyMode::Normal;
};
