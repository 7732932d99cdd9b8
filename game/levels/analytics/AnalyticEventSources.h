/*
 * Declares the sources of analytic events and, at the end, names an installer for each scene that
 * has one. The sources differ only in what their constructors attach, so to choose a base class is
 * to choose a set of events that the scene gets before its own.
 */
#pragma once

#include "game/services/analytics/AnalyticEventSource.h"

// Which events are heard where. In scenes without a source nobody hears anything: the start, the loading screens.

class ProjectAnalyticEventSource : public AnalyticEventSource // wherever there is another one
{
public:
    // Derives straight from AnalyticEventSource, so the common events about windows and resources
    // aren't attached by it.
    explicit ProjectAnalyticEventSource(Container& container);
};

class BaseAnalyticEventSource : public AnalyticEventSource // menu, levels and flights
{
public:
    // Defined apart from the other sources, in BaseAnalyticEventSource.cpp.
    explicit BaseAnalyticEventSource(Container& container);
};

class BaseLevelAnalyticEventSource : public BaseAnalyticEventSource // where the player walks
{
public:
    // Also installed as it is: Level 2, RoviZav and the Minecraft variant of Level 1 have no class
    // of their own, so a change to this constructor changes them too.
    explicit BaseLevelAnalyticEventSource(Container& container);
};

class MainMenuAnalyticEventSource : public BaseAnalyticEventSource
{
public:
    explicit MainMenuAnalyticEventSource(Container& container);
};

class Level1AnalyticEventSource : public BaseLevelAnalyticEventSource
{
public:
    explicit Level1AnalyticEventSource(Container& container);
};

class Level3AnalyticEventSource : public BaseLevelAnalyticEventSource
{
public:
    explicit Level3AnalyticEventSource(Container& container);
};

// Takes the smaller base, so an event that BaseLevelAnalyticEventSource attaches is heard here
// only if this constructor attaches it again.
class Level4AnalyticEventSource : public BaseAnalyticEventSource
{
public:
    explicit Level4AnalyticEventSource(Container& container);
};

class ZuzeRuzeAnalyticEventSource : public BaseLevelAnalyticEventSource
{
public:
    explicit ZuzeRuzeAnalyticEventSource(Container& container);
};

class SpaceShooterArcadeAnalyticEventSource : public BaseAnalyticEventSource
{
public:
    explicit SpaceShooterArcadeAnalyticEventSource(Container& container);
};

using MainMenuAnalyticInstaller = AnalyticInstaller<MainMenuAnalyticEventSource>;
using Level1AnalyticInstaller = AnalyticInstaller<Level1AnalyticEventSource>;
using Level1MinecraftAnalyticInstaller = AnalyticInstaller<BaseLevelAnalyticEventSource>;
using Level2AnalyticInstaller = AnalyticInstaller<BaseLevelAnalyticEventSource>;
using Level3AnalyticInstaller = AnalyticInstaller<Level3AnalyticEventSource>;
using Level4AnalyticInstaller = AnalyticInstaller<Level4AnalyticEventSource>;
using ZuzeRuzeAnalyticInstaller = AnalyticInstaller<ZuzeRuzeAnalyticEventSource>;
using RoviZavAnalyticInstaller = AnalyticInstaller<BaseLevelAnalyticEventSource>;
using SpaceShooterArcadeAnalyticInstaller = AnalyticInstaller<SpaceShooterArcadeAnalyticEventSource>;
