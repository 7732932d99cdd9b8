/*
 * Gathers the ways to break a pane, contact, bullet and thrown item, into Break, which works once.
 * Break switches the pane off, starts the shards and the removal of the boards without waiting for
 * them, and then spreads the noise. OnStart uses the same SetPane, so a pane authored as broken
 * starts open and silent.
 */
#include "game/level/props/BrokenGlass.h"

#include "engine/physics/Physics.h"
#include "engine/render/Renderer.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/events/EventAggregator.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/records/SettingsHolder.h"
#include "game/level/interaction/WindowWoods.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(BrokenGlass)

static constexpr double fallSeconds = 3;

void BrokenGlass::OnStart()
{
    if (!_windowWoods)
        _windowWoods = GetObject().Find<WindowWoods>();
    SetPane(!isBroken);
}

void BrokenGlass::SetPane(bool isWhole)
{
    for (Renderer* renderer : GetObject().FindAll<Renderer>())
        renderer->SetEnabled(isWhole);
    for (Collider* collider : GetObject().FindAll<Collider>())
        collider->SetEnabled(isWhole);
    // Comes after the loops: if the trigger is one of this object's own colliders, they have just
    // switched it the opposite way.
    if (_taskTrigger)
        _taskTrigger->SetEnabled(!isWhole);
}

// Somebody may have put them back while the pieces fell.
Task<> BrokenGlass::RemoveWoods()
{
    _windowWoods->Deactivate();
    co_await Seconds(fallSeconds);
    if (_windowWoods)
        _windowWoods->Deactivate();
}

void BrokenGlass::OnContact(const Contact& contact)
{
    if (_isCanCrashFromJump && EntityExtensions::IsPlayer(contact.object))
        Break();
}

void BrokenGlass::HandleBulletHit(BulletAttribute attributes)
{
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::BreakWindows))
        Break();
}

void BrokenGlass::HandleWorldItemHit(WorldItem& item)
{
    // A thing that meets an already broken pane keeps its speed; only the one that breaks it is
    // slowed.
    if (isBroken)
        return;
    // The speed is set from the item's flight, not from the body: at 10 metres per second and
    // _slowing 0.8 it goes on at 8.
    Break();
    // The pane was still solid in this step.
    if (Rigidbody* body = item.Rigidbody())
        body->SetVelocity(item.FlyingVelocity() * _slowing);
}

void BrokenGlass::Break()
{
    if (isBroken)
        return;
    SetPane(false);
    if (!breakEffectTemplateName.empty())
        ShowShards();
    if (_windowWoods)
        RemoveWoods();
    const std::string sound = AudioEventExtensions::GetPath(_brokenClip);
    if (!sound.empty() && _settingsHolder->Sounds())
        _audioSystem->PlaySound3DAtTransform(sound, GetTransform());
    // The noise goes out even when sounds are switched off in the settings, because the AI depends
    // on it.
    const Transform& noise = _noisePoint ? static_cast<const Transform&>(*_noisePoint) : GetTransform();
    PlayerControllerNew::OnMakingNoise().Raise(noise.GetPosition(), NoiseSource::BreakGlass);
    _eventAggregator->Publish<IPolicemanAlertEvent>(noise.GetPosition(), false);
    // Set before the signal, so that its listeners already find the pane broken.
    isBroken = true;
    OnGlassBroken.Raise();
}

Task<> BrokenGlass::ShowShards()
{
    const Transform& pane = GetTransform();
    co_await _viewPool->PopAsync<View>(breakEffectTemplateName, pane.GetPosition(), pane.GetRotation());
}
