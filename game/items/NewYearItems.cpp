#include "game/items/NewYearItems.h"

#include "engine/base/Random.h"
#include "engine/render/ParticleSystem.h"
#include "game/inventory/ItemType.h"

REGISTER_COMPONENT(NewYearMiniTree)
REGISTER_COMPONENT(NewYearPartyPopper)
REGISTER_COMPONENT(NewYearPresent)

void NewYearPresent::PopTheLidOff(float forceMagnitude, float forceVariance, float torqueMagnitude)
{
    lid->SetParent(GetTransform().GetParent());
    auto& body = lid->Add<::Rigidbody>();
    body.AddForce(Vector3::up * forceMagnitude + Random::InsideUnitSphere() * forceVariance);
    body.AddTorque(Random::InsideUnitSphere() * torqueMagnitude);
}
