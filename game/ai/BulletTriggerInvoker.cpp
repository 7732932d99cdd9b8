/*
 * Turns the attributes of a bullet into stun signals. A bullet with both attributes raises the
 * event twice, Freeze before Shocked.
 */
#include "game/ai/BulletTriggerInvoker.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(BulletTriggerInvoker)

void BulletTriggerInvoker::HandleBulletHit(BulletAttribute attributes)
{
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
        OnCollisionEnterEvent.Raise(StunType::Freeze);
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        OnCollisionEnterEvent.Raise(StunType::Shocked);
}
