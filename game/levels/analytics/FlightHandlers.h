#pragma once

#include "game/levels/analytics/ProgressEvents.h"
#include "game/ui/framework/IWindowHandler.h"

class EnemiesWave;
class PlayerSpaceshipHolder;
class SectionRoot;

// Follows the flight home through its sections.
class Level4FlightHandler : public Implements<ILevel4ProgressAe::IAnalyticsHandler>
{
public:
    Level4FlightHandler(std::string questId, SectionRoot& sectionRoot, IWindowHandler& windowHandler);
    void Handle(GAProgressionStatus status, int section, float duration) override;

protected:
    virtual void OnSectionEntered(int section) = 0;
    virtual void OnWindowOpened(WindowType type) = 0;
    int _currentSectionIndex = 0; // the last one entered
    double _levelStartTime = -1;

private:
    std::string _questId;
};

// The flight as a whole. One that was finished is told as failed, too, when it is left.
class Level4ProgressAnalyticsHandler : public Extends<Level4FlightHandler, IDisposable>
{
public:
    Level4ProgressAnalyticsHandler(SectionRoot& sectionRoot, IWindowHandler& windowHandler);
    void Dispose() override;

private:
    void OnSectionEntered(int section) override;
    void OnWindowOpened(WindowType type) override;
};

// Section by section.
class Level4SectionsProgressAnalyticHandler : public Extends<Level4FlightHandler>
{
public:
    Level4SectionsProgressAnalyticHandler(SectionRoot& sectionRoot, IWindowHandler& windowHandler);

private:
    void OnSectionEntered(int section) override;
    void OnWindowOpened(WindowType type) override;
    double _previousSectionEventTime = 0;
};

// A game at the arcade machine is complete when the ship is lost, and failed when it is left before.
class SpaceShooterProgressAnalyticsHandler : public Implements<ISpaceShooterProgressAe::IAnalyticsHandler, IDisposable>
{
public:
    SpaceShooterProgressAnalyticsHandler(PlayerSpaceshipHolder& playerSpaceshipHolder, EnemiesWave& enemiesWaveHolder);
    void Handle(GAProgressionStatus status, int wave, float duration) override;
    void Dispose() override;

private:
    void OnShipLost();

    PlayerSpaceshipHolder& _playerSpaceshipHolder;
    EnemiesWave& _enemiesWaveHolder;
    double _startTime;
};
