/*
 * Reports how far the player gets in the flights and for how long, as QuestProgress events with a
 * status. For Level 4 a common base listens to the sections and to opened windows and passes both
 * on to two handlers: one tells the flight as a whole, the other each section. The arcade game is
 * followed by a handler of its own, from its constructor until the ship is lost or the handler is
 * disposed of. Durations are differences between two readings of the frame clock.
 */
#include "game/levels/analytics/FlightHandlers.h"

#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/flow/SectionSpawner.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/services/analytics/SendAnalytics.h"
#include "game/ui/framework/WindowType.h"

namespace
{
    // Kept as double: callers subtract first and only then cast to float, so short durations stay
    // exact even when the clock has run for long.
    double Now() { return FrameLoop::Current().GetClock().time; }

    // The key for the number is given by the caller, "Level4Section" or "Wave", and the number
    // itself is sent as text.
    void Send(GAProgressionStatus status, const std::string& quest, const char* part, int number, float duration)
    {
        SendAnalytics("QuestProgress",
            {{"Status", status}, {"QuestId", quest}, {part, std::to_string(number)}, {"Duration", duration}});
    }
}

Level4FlightHandler::Level4FlightHandler(std::string questId, SectionRoot& sectionRoot, IWindowHandler& windowHandler)
    : _questId(std::move(questId))
{
    const auto& sections = sectionRoot.Sections();
    // Each lambda copies its own i, as the loop variable is gone by the time a section is entered.
    // The lambdas call pure virtual methods, so no event may come before the derived constructor
    // is done.
    for (int i = 0; i < int(sections.size()); ++i)
        sections[std::size_t(i)]->EnterPlayerEvent.Add(this,
            [this, i](SectionSpawner&)
            {
                // Before the index is changed, so that OnSectionEntered still finds the section
                // being left in _currentSectionIndex.
                OnSectionEntered(i);
                _currentSectionIndex = i;
            });
    windowHandler.OpenWindowEvent().Add(this, [this](WindowType type) { OnWindowOpened(type); });
}

void Level4FlightHandler::Handle(GAProgressionStatus status, int section, float duration)
{
    Send(status, _questId, "Level4Section", section, duration);
}

Level4ProgressAnalyticsHandler::Level4ProgressAnalyticsHandler(SectionRoot& sectionRoot, IWindowHandler& windowHandler)
    : Extends("Level4Progress", sectionRoot, windowHandler)
{
}

void Level4ProgressAnalyticsHandler::OnSectionEntered(int section)
{
    // Only section 0 starts the flight; the later ones just move the index in the base class.
    if (section > 0)
        return;
    _levelStartTime = Now();
    Handle(GAProgressionStatus::Start, 0, 0);
}

void Level4ProgressAnalyticsHandler::OnWindowOpened(WindowType type)
{
    if (type == WindowType::FinishGame)
        Handle(GAProgressionStatus::Complete, _currentSectionIndex, float(Now() - _levelStartTime));
}

void Level4ProgressAnalyticsHandler::Dispose()
{
    // The start time is -1 until section 0 is entered, so a flight that never began reports
    // nothing.
    if (_levelStartTime > 0)
        Handle(GAProgressionStatus::Fail, _currentSectionIndex, float(Now() - _levelStartTime));
}

Level4SectionsProgressAnalyticHandler::Level4SectionsProgressAnalyticHandler(
    SectionRoot& sectionRoot, IWindowHandler& windowHandler)
    : Extends("Level4SectionsProgress", sectionRoot, windowHandler)
{
}

// Closes the section being left and starts the new one, with one reading of the clock for both.
// Entering sections 0, 1 and 2 at 10, 25 and 45 seconds gives Start 0 with 0; Complete 0 with 15
// and Start 1 with 15; Complete 1 with 20 and Start 2 with 35. A Complete carries the time in that
// section, a Start the time since the flight began.
void Level4SectionsProgressAnalyticHandler::OnSectionEntered(int section)
{
    const double now = Now();
    if (section > 0)
        Handle(GAProgressionStatus::Complete, _currentSectionIndex, float(now - _previousSectionEventTime));
    else
        _levelStartTime = now;
    Handle(GAProgressionStatus::Start, section, float(now - _levelStartTime));
    _previousSectionEventTime = now;
}

void Level4SectionsProgressAnalyticHandler::OnWindowOpened(WindowType type)
{
    if (type != WindowType::FinishGame && type != WindowType::PopupRebornLevel4)
        return;
    const bool isFinished = type == WindowType::FinishGame;
    // The time of entry isn't reset: in a section entered at 25, a reborn popup at 40 gives Fail
    // with 15, and the finish at 60 gives Complete with 35.
    Handle(isFinished ? GAProgressionStatus::Complete : GAProgressionStatus::Fail, _currentSectionIndex,
        float(Now() - _previousSectionEventTime));
}

SpaceShooterProgressAnalyticsHandler::SpaceShooterProgressAnalyticsHandler(
    PlayerSpaceshipHolder& playerSpaceshipHolder, EnemiesWave& enemiesWaveHolder)
    : _playerSpaceshipHolder(playerSpaceshipHolder)
    , _enemiesWaveHolder(enemiesWaveHolder)
    , _startTime(Now())
{
    playerSpaceshipHolder.OverHealthEvent.Add(this, &SpaceShooterProgressAnalyticsHandler::OnShipLost);
    Handle(GAProgressionStatus::Start, 0, 0);
}

void SpaceShooterProgressAnalyticsHandler::Handle(GAProgressionStatus status, int wave, float duration)
{
    Send(status, "SpaceShooterArcade", "Wave", wave, duration);
}

void SpaceShooterProgressAnalyticsHandler::OnShipLost()
{
    Handle(GAProgressionStatus::Complete, _enemiesWaveHolder.CurrentWaveNumber(), float(Now() - _startTime));
}

void SpaceShooterProgressAnalyticsHandler::Dispose()
{
    // Health above zero means the ship is still there and the game was left early. Both holders
    // are read here, so they have to outlive this call.
    if (_playerSpaceshipHolder.CurrentHealth() > 0)
        Handle(GAProgressionStatus::Fail, _enemiesWaveHolder.CurrentWaveNumber(), float(Now() - _startTime));
}
