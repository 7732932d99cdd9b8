/*
 * Ties events to the handlers that report them, source by source. The constructors are chained: a
 * source for a level first runs those of its bases, so its own events come on top of the common
 * ones of BaseAnalyticEventSource and, where the player walks, of those in
 * BaseLevelAnalyticEventSource. Each Attach names the interface of an event and the class that
 * handles it. Some are marked Eager, among them handlers that subscribe to something in their
 * constructor.
 */
#include "game/levels/analytics/AnalyticEventSources.h"

#include "game/levels/analytics/AdvertHandlers.h"
#include "game/levels/analytics/DesignHandlers.h"
#include "game/levels/analytics/FlightHandlers.h"
#include "game/levels/analytics/HunterHandlers.h"
#include "game/levels/analytics/QuestHandlers.h"
#include "game/levels/analytics/VisitHandlers.h"
#include "game/minigames/crane/MinigameCraneRules.h"

ProjectAnalyticEventSource::ProjectAnalyticEventSource(Container& container)
    : AnalyticEventSource(container)
{
    Attach<ILaunchGameDesignAe, LaunchGameDesignAnalyticHandler>();
    // This handler subscribes to the reward events in its constructor, so it has to exist before
    // the first reward comes, not just before the first event sent to its Handle.
    Attach<IAdDesignAe, AdDesignAnalyticHandler>().Eager();
    Attach<IAdsAe, AdsAnalyticHandler>();
    Attach<IDurationAdsAe, DurationAdsAnalyticHandler>();
    Attach<IErrorAdsAe, ErrorAdsAnalyticHandler>();
    Attach<ISceneLoadedDesignAe, SceneLoadedAnalyticHandler>().Eager();
    Attach<ISceneTransitionDesignAe, SceneTransitionAnalyticHandler>().Eager();
}

BaseLevelAnalyticEventSource::BaseLevelAnalyticEventSource(Container& container)
    : BaseAnalyticEventSource(container)
{
    // What is added here reaches Level 1, Level 3 and ZuzeRuze through their constructors, and
    // also the levels that install this source directly.
    Attach<IHudIconDesignAe, HudIconDesignAnalyticHandler>();
    Attach<IActiveItemDesignAe, ActiveItemDesignAnalyticHandler>();
    Attach<IPlayerThrowItemDesignAe, PlayerThrowItemDesignAnalyticHandler>();
    Attach<ICaughtEnemyDesignAe, CaughtEnemyDesignAnalyticHandler>();
    Attach<IChasePlayerDesignAe, ChasePlayerDesignAnalyticHandler>();
    Attach<IEffectEntityDesignAe, EffectEntityDesignAnalyticHandler>();
    Attach<IQuestArcCompleteDesignAe, QuestArcCompleteDesignAnalyticHandler>();
    Attach<IMinigameCompleteDesignAe, MinigameCompleteDesignAnalyticHandler>().Eager();
    Attach<IQuestArcTaskCompleteProgressAe, QuestArcTaskCompleteProgressAnalyticHandler>();
    Attach<IQuestArcTaskStartProgressAe, QuestArcTaskStartProgressAnalyticHandler>();
    Attach<IQuestArcTaskFailProgressAe, QuestArcTaskFailProgressAnalyticHandler>();
}

MainMenuAnalyticEventSource::MainMenuAnalyticEventSource(Container& container)
    : BaseAnalyticEventSource(container)
{
    Attach<ISkinPlayDesignAe, SkinPlayDesignAnalyticHandler>();
    Attach<IWheelOfFortuneRewardDesignAe, WheelOfFortuneRewardDesignAnalyticHandler>();
    Attach<IQuillonTvRewardDesignAe, QuillonTvRewardDesignAnalyticHandler>();
    Attach<IDailyBonusClaimRewardDesignAe, DailyBonusClaimRewardDesignAnalyticHandler>();
}

Level1AnalyticEventSource::Level1AnalyticEventSource(Container& container)
    : BaseLevelAnalyticEventSource(container)
{
    // All six handlers are aliases of SilentHandler; to treat one of these events differently,
    // change its alias in DesignHandlers.h and not this list.
    Attach<ICamerasMinigameProgressAe, CamerasMinigameProgressAnalyticsHandler>();
    Attach<ICamerasGlyphCollectedProgressAe, CamerasGlyphCollectedProgressAnalyticsHandler>();
    Attach<IMiniDendroidProgressAe, MiniDendroidProgressAnalyticsHandler>();
    Attach<IMinigameRobocatProgressAe, MinigameRobocatProgressAnalyticsHandler>();
    Attach<IMinigameBugsProgressAe, MinigameBugsProgressAnalyticsHandler>();
    Attach<IMinigameBugsClosedDesignAe, MinigameBugsClosedDesignAnalyticsHandler>();
}

Level3AnalyticEventSource::Level3AnalyticEventSource(Container& container)
    : BaseLevelAnalyticEventSource(container)
{
    // Both handlers come from the template EnergyCellHandler and send the same event name,
    // EnergyCellTaken.
    Attach<ITakeEnergyCellDesignAe, TakeEnergyCellDesignAnalyticHandler>();
    Attach<ISpentEnergyCellDesignAe, SpentEnergyCellDesignAnalyticHandler>();
}

Level4AnalyticEventSource::Level4AnalyticEventSource(Container& container)
    : BaseAnalyticEventSource(container)
{
    // This source doesn't derive from BaseLevelAnalyticEventSource, so it has to attach the icons
    // itself; the events for items, enemies and quests stay out.
    Attach<IHudIconDesignAe, HudIconDesignAnalyticHandler>();
    Attach<ILevel4ProgressAe, Level4ProgressAnalyticsHandler>();
    // Subscribes to the sections in its constructor and has to be there when section 0 is entered,
    // as that sets the time from which later starts are counted.
    Attach<ILevel4SectionsProgressAe, Level4SectionsProgressAnalyticHandler>().Eager();
}

ZuzeRuzeAnalyticEventSource::ZuzeRuzeAnalyticEventSource(Container& container)
    : BaseLevelAnalyticEventSource(container)
{
    Attach<IMinigameCraneProgressAe, MinigameCraneProgressAnalyticsHandler>().Eager();
    Attach<IMinigameCraneClosedDesignAe, MinigameCraneClosedDesignAnalyticsHandler>().Eager();
    Attach<IMiniGameConveyorProgressAe, MiniGameConveyorProgressAnalyticsHandler>();
    Attach<ITakeRewardRandomGiftPopupResourceAe, TakeRewardRandomGiftPopupResourceAnalyticHandler>();
}

SpaceShooterArcadeAnalyticEventSource::SpaceShooterArcadeAnalyticEventSource(Container& container)
    : BaseAnalyticEventSource(container)
{
    // The constructor of this handler already reports the start of a game and takes the time, so
    // the moment of its creation counts.
    Attach<ISpaceShooterProgressAe, SpaceShooterProgressAnalyticsHandler>();
}
