/*
 * Shocks whoever touches the object and shoves him away from it over the ground. OnContact checks
 * and stuns the victim, then starts Push, which moves him a little each frame and asks IsBlocked
 * before each step. The first obstacle ends the push.
 */
#include "game/level/hazards/ShockOnTouch.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Layers.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/Damageable.h"

REGISTER_COMPONENT(ShockOnTouch)

namespace
{
    constexpr const char* crackle = "event:/General/MechanicElectroEffect";
    constexpr float halfWidth = 0.4f; // of whoever is pushed, metres
    constexpr float heights[] = {0.4f, 1, 1.6f};

    // Something solid before his feet, chest or head, or beside them.
    bool IsBlocked(const SceneObject& victim, const Vector3& way)
    {
        // Turned a quarter in the ground plane: ahead (0, 0, 1) gives aside (0.32, 0, 0), so the
        // side rays run just inside his width.
        const Vector3 ahead = way.Normalized(), aside = Vector3{ahead.z, 0, -ahead.x} * (halfWidth * 0.8f);
        // The rays start inside the victim, so his own layer, hands and held things are left out
        // lest they block him.
        const unsigned own = Layers::ToMask({victim.GetLayer(), Layers::Hand(), Layers::ItemInHands()});
        for (const float height : heights)
            for (const float side : {-1.0f, 0.0f, 1.0f})
            {
                const Vector3 from = victim.GetPosition() + Vector3::up * height + aside * side;
                // Measured from his middle, so half his width is added: a step of 0.1 looks 0.5
                // ahead.
                if (Physics::Raycast(from, ahead, way.Length() + halfWidth, Physics::DefaultRayMask() & ~own))
                    return true;
            }
        return false;
    }
}

void ShockOnTouch::OnContact(const Contact& contact)
{
    auto* victim = contact.object.FindInParents<ITrapDamageable>();
    const auto seconds = float(_difficultyDataHolder->GetCurrentDifficultySettings().shockedDuration);
    // Whoever can't be stunned now isn't pushed either, and no sound is played.
    if (victim == nullptr || !victim->CanBeStunned(StunType::Shocked, seconds))
        return;
    victim->Stun(StunType::Shocked, seconds, false);
    // The interface itself gives no scene object. The cast to a reference throws std::bad_cast if
    // the victim isn't a Component.
    SceneObject& object = dynamic_cast<Component&>(*victim).GetObject();
    const Vector3 away = (object.GetPosition() - GetTransform().GetPosition()).Normalized();
    // Height is dropped after normalizing, so a victim higher up is pushed less far: (0.6, 0.8, 0)
    // with a distance of 2 gives 1.2.
    Push(object, Vector3{away.x, 0, away.z} * pushDistance);
    _audioSystem->PlaySound3DAtTransform(crackle, GetTransform());
}

Task<> ShockOnTouch::Push(Ref<SceneObject> victim, Vector3 way)
{
    // A victim straight above or below leaves a zero way, which has no direction to test or move
    // in.
    for (float pushed = 0; pushed < 1 && way != Vector3();)
    {
        co_await NextFrame();
        // The share of the whole way for this frame, capped so that the shares add up to 1. With a
        // pushTime of 0.2 and steps of 0.06 they are 0.3, 0.3, 0.3 and 0.1.
        const float part = std::min(float(FrameLoop::Current().GetClock().step) / pushTime, 1 - pushed);
        pushed += part;
        // He may have been destroyed during the wait for the frame, so the reference is tested
        // before use.
        if (!victim || IsBlocked(*victim, way * part))
            break;
        if (auto* agent = victim->Find<NavigationAgent>(); agent != nullptr && agent->IsRunning())
            agent->Move(way * part);
        else
            victim->Translate(way * part);
    }
}
