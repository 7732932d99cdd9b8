#pragma once

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "game/inventory/StunType.h"

class BaseAI;

// Someone starts (aggressive) or ends a chase or a walk to a point, or raises an alarm.
struct IAlertEvent : IEvent<IAlertEvent, const Vector3&, bool>
{
};
struct IPolicemanAlertEvent : IEvent<IPolicemanAlertEvent, const Vector3&, bool>
{
};
struct IEnemyChaseEvent : IEvent<IEnemyChaseEvent, BaseAI&>
{
};
struct IEnemyCaughtEvent : IEvent<IEnemyCaughtEvent, BaseAI&>
{
};
// A stun, shock or freeze takes hold of a character.
struct IEnemyEffectEvent : IEvent<IEnemyEffectEvent, StunType, BaseAI&>
{
};
// The Ridazizu is shocked, or stunned by a thrown object: whoever is caught comes free.
struct IRidazizuStunnedEvent : IEvent<IRidazizuStunnedEvent>
{
};
