/*
 * Reports which effect hit an enemy. OnEvent adds the running level and the enemy's id and goes
 * through Handle, which picks the event name.
 */
#include "game/levels/analytics/HunterHandlers.h"

void EffectEntityDesignAnalyticHandler::Handle(
    SubEventId subEventId, std::string currentLevelName, std::string id, StunType stunType)
{
    // Shocked gives EffectShock, for example; a type without a name of its own gives None and
    // shows only in the StunType parameter.
    const EventId name = stunType == StunType::Freeze ? EventId::EffectFreeze
        : stunType == StunType::Shocked               ? EventId::EffectShock
        : stunType == StunType::Hit                   ? EventId::EffectStoned
                                                      : EventId::None;
    SendAnalytics(
        name, {{"SubEventId", subEventId}, {"MapName", currentLevelName}, {"Id", id}, {"StunType", stunType}});
}

void EffectEntityDesignAnalyticHandler::OnEvent(EventTag<IEnemyEffectEvent>, StunType stunType, BaseAI& enemy)
{
    Handle(SubEventId::MainGame, _sceneController.RunningLevelName(), enemy.analyticId, stunType);
}
