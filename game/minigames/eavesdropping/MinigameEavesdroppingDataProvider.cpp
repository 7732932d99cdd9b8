/*
 * Takes in the eavesdropping config, and signals health and progress when they change.
 */
#include "game/minigames/eavesdropping/MinigameEavesdroppingDataProvider.h"
#include "engine/scene/ContentCheck.h"

REGISTER_RECORD("resources/RemoteConfigs/EavesdroppingMinigameConfig.json", EavesdroppingMinigameConfig)

void MinigameEavesdroppingDataProvider::Init()
{
    _configHolder.Attach(*this);
    // Read after Attach, so that a config delivered during Attach counts.
    SetPlayerHp(_config.playerHp);
    SetProgress(0);
}

void MinigameEavesdroppingDataProvider::SetConfig1(const EavesdroppingMinigameConfig& config)
{
    _config = config;
    // The facade divides by this count, so it must not be zero.
    _config.listeningCount = std::max(1, config.listeningCount);
    _config.playerHp = std::max(1, config.playerHp);
    _config.talkingTime = std::max(0.5f, config.talkingTime);
    _config.findTargetTime = std::max(0.5f, config.findTargetTime);
}

void MinigameEavesdroppingDataProvider::SetPlayerHp(int value)
{
    // A negative value is dropped, not clamped, and an equal one raises nothing.
    if (value >= 0 && value != _playerHp)
        PlayerHpChanged.Raise(_playerHp = value);
}

void MinigameEavesdroppingDataProvider::SetProgress(float value)
{
    if (value != _progress)
        ProgressChanged.Raise(_progress = value);
}
