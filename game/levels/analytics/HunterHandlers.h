#pragma once

#include "game/ai/AiEvents.h"
#include "game/ai/BaseAI.h"
#include "game/core/flow/SceneController.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/services/analytics/SendAnalytics.h"

// What somebody does to the player. Characters tell it on the level's bus; traps, cameras and the like publish it.
template <class Event, class BusEvent, EventId Name>
class HunterHandler : public Implements<typename Event::IAnalyticsHandler, BusEvent>
{
public:
    explicit HunterHandler(SceneController& sceneController)
        : _sceneController(sceneController)
    {
    }
    void Handle(SubEventId subEventId, std::string currentLevelName, std::string id) override
    {
        SendAnalytics(Name, {{"SubEventId", subEventId}, {"MapName", currentLevelName}, {"Id", id}});
    }
    void OnEvent(EventTag<BusEvent>, BaseAI& enemy) override
    {
        Handle(SubEventId::MainGame, _sceneController.RunningLevelName(), enemy.analyticId);
    }

private:
    SceneController& _sceneController;
};
using CaughtEnemyDesignAnalyticHandler = HunterHandler<ICaughtEnemyDesignAe, IEnemyCaughtEvent, EventId::CaughtEnemy>;
using ChasePlayerDesignAnalyticHandler = HunterHandler<IChasePlayerDesignAe, IEnemyChaseEvent, EventId::PrepareEnemy>;

// A stun, shock or freeze of the player or of a character.
class EffectEntityDesignAnalyticHandler : public Implements<IEffectEntityDesignAe::IAnalyticsHandler, IEnemyEffectEvent>
{
public:
    explicit EffectEntityDesignAnalyticHandler(SceneController& sceneController)
        : _sceneController(sceneController)
    {
    }
    void Handle(SubEventId subEventId, std::string currentLevelName, std::string id, StunType stunType) override;
    void OnEvent(EventTag<IEnemyEffectEvent>, StunType stunType, BaseAI& enemy) override;

private:
    SceneController& _sceneController;
};
