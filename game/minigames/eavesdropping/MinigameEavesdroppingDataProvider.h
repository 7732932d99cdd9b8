/*
 * Holds the settings of the eavesdropping game together with its running health and progress. The
 * facade changes the state, the window follows it through the signals, and the camera reads its
 * speed from here.
 */
#pragma once

#include "game/data/configuration/ConfigHolderBase.h"

struct EavesdroppingMinigameConfig
{
    bool correctParseMarker = false;
    float prepareTime = 0, findTargetTime = 0, talkingTime = 0; // seconds
    int listeningCount = 0, playerHp = 0;
    float cameraSpeed = 0; // degrees a second
    // The two work in opposite ways. applyPercent is a minimum, checked when the talk ends;
    // fallPercent is a limit that loses the round as soon as it is reached.
    int applyPercent = 0, fallPercent = 0; // of the talk: listened to it; to somebody else
    bool showBanner = false;
    bool operator==(const EavesdroppingMinigameConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(EavesdroppingMinigameConfig, (),
    (correctParseMarker, prepareTime, findTargetTime, talkingTime, listeningCount, playerHp, cameraSpeed, applyPercent,
        fallPercent, showBanner))

// The numbers of the eavesdropping game, and how it stands.
class MinigameEavesdroppingDataProvider
    : public Implements<ZelkGroup::Configs::IConfigObserver<EavesdroppingMinigameConfig>>
{
public:
    explicit MinigameEavesdroppingDataProvider(ZelkGroup::Configs::IConfigHolder& configHolder)
        : _configHolder(configHolder)
    {
    }
    void Init();
    // Counterpart of the Attach in Init.
    void Dispose() { _configHolder.Detach(*this); }
    void SetConfig1(const EavesdroppingMinigameConfig& config) override;
    const EavesdroppingMinigameConfig& Config() const { return _config; }
    float CameraSpeed() const { return _config.cameraSpeed; }

    int PlayerHp() const { return _playerHp; }
    void SetPlayerHp(int value); // never below 0
    float Progress() const { return _progress; } // percent
    void SetProgress(float value);
    // Raised on a change only, so whoever subscribes late must read the current value first.
    Signal<int> PlayerHpChanged;
    Signal<float> ProgressChanged;

private:
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    EavesdroppingMinigameConfig _config;
    int _playerHp = 0;
    float _progress = 0;
};
