/*
 * Leads one pooled enemy through its life: it is popped unseen, appears, gets its traits, attacks,
 * takes hits and is pushed back. The graph reads the variables written here and calls AttackPlayer
 * and Die, while events in the model's clips set the moment of the throw or blow and of vanishing.
 * Since the same object lives many times, _life tells a late projectile whether the enemy that
 * asked for it is still the same.
 */
#include "game/minigames/guns/GunEnemyView.h"

#include "engine/animation/Animator.h"
#include "engine/graph/Graph.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/minigames/guns/GunViews.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(MinigameAnimationReceiver)
REGISTER_COMPONENT(GunEnemyView)

void GunEnemyView::OnWake()
{
    eventReceiver->AttackEvent.Add(this, &GunEnemyView::Release);
    eventReceiver->DieEndEvent.Add(this, &GunEnemyView::Vanish);
    eventReceiver->StepEvent.Add(this, [this] { Play(stepSound); });
    eventReceiver->IdleEvent.Add(this, [this] { Play(idleSound); });
    // Kept before Die first fades the alpha; OnPop restores it for the next life.
    if (glowSprite)
        _glowColor = glowSprite->color;
    View::OnWake();
}

void GunEnemyView::OnPop()
{
    // This 1 only bridges the time until Init writes the real health.
    graph->variables.Set("Health", 1); // it died of this in its last life, and its graph begins at once
    View::OnPop();
    // Counted up here and in OnPush, so a projectile asked for earlier is out of date both in the
    // pool and in the next life.
    ++_life;
    // Killed before the colour is restored, or an unfinished fade would go on darkening the new
    // enemy.
    _glowTween.Kill();
    if (glowSprite)
        glowSprite->color = _glowColor;
    StartRoutine(Appear());
}

void GunEnemyView::OnPush()
{
    // A projectile still in hand has to go back to its own pool, as nobody will throw it now.
    if (const auto projectile = std::exchange(_projectile, nullptr))
        projectile->Push.Raise();
    ++_life;
    View::OnPush();
}

Routine GunEnemyView::Appear()
{
    // Only the renderers are switched off; the object itself stays active, with its graph.
    ShowModel(false);
    co_await Seconds(0.6f);
    ShowModel(true);
    if (effectAppear)
        effectAppear->Play();
}

void GunEnemyView::ShowModel(bool isShown)
{
    for (Renderer* renderer : animator->GetObject().FindAllInChildren<Renderer>(true))
        renderer->SetEnabled(isShown);
}

void GunEnemyView::Init(EnemyTraits traits)
{
    _traits = std::move(traits);
    // Each accepted hit takes one point, whatever the bullet, so a health of 3 with a toughness of
    // 2 needs five hits.
    _health = _traits.health + toughness;
    graph->variables.Set("AttackTimeMin", _traits.attackIntervalMin);
    graph->variables.Set("AttackTimeMax", _traits.attackIntervalMax);
    graph->variables.Set("Health", _health);
    graph->variables.Set("Target", _traits.target);
    graph->variables.Set("Speed", _traits.runSpeed);
    Play(spawnSound);
}

void GunEnemyView::OnFrame()
{
    if (navAgent)
        animator->SetFloat("Speed", navAgent->GetVelocity().Length());
}

void GunEnemyView::HandleBulletHit(BulletAttribute attributes)
{
    if (_health < 1 || !BulletHelper::HasAttribute(attributes, vulnerability))
        return;
    // The graph learns of death by this variable reaching 0; nothing here calls Die. The count
    // falls before TakeDamageEvent, so its listeners read the new health.
    graph->variables.Set("Health", --_health);
    Play(hitSound);
    Play(reactionSound);
    TakeDamageEvent.Raise();
    if (effectHit)
        effectHit->Play();
}

void GunEnemyView::AttackPlayer()
{
    if (_health < 1)
        return;
    animator->SetTrigger("Attack");
    Play(attackSound);
    // Asked for as the arm goes back, to be in hand when the clip reaches Release.
    if (projectileSpawnPoint)
        TakeProjectile();
}

Task<> GunEnemyView::TakeProjectile()
{
    const int life = _life;
    auto* projectile = co_await _viewPool->PopAsync<ThrownProjectileView>(projectileName,
        projectileSpawnPoint->GetPosition(), projectileSpawnPoint->GetRotation(), projectileSpawnPoint.Get());
    // A projectile that comes too late for this life, or while another is still held, goes
    // straight back.
    if (life != _life || _projectile)
        co_return projectile->Push.Raise();
    // The position passed to the pool was read before the wait, and the hand may have moved since.
    projectile->GetTransform().SetLocalPosition({});
    _projectile = projectile;
}

// The clip has come to the throw, or to the blow.
void GunEnemyView::Release()
{
    if (_health < 1)
        return;
    if (!projectileSpawnPoint)
        return AttackEvent.Raise(*this, nullptr);
    // If the projectile has not come yet, this attack throws nothing. It is kept on arrival and
    // leaves at the next Release, while the one popped for that attack is returned if it arrives
    // before then.
    if (const auto projectile = std::exchange(_projectile, nullptr))
    {
        // Detached first, so that it flies free of the hand's movement.
        projectile->GetTransform().SetParent(nullptr);
        AttackEvent.Raise(*this, projectile.Get());
    }
}

void GunEnemyView::Die()
{
    // The body stays until the clip raises DieEnd, which leads to Vanish; a death clip without
    // that event would leave it lying.
    animator->SetTrigger("Die");
    Play(dieSound);
    PopEffect(dieEffect);
    if (glowSprite)
        _glowTween = Tween::To(
            *glowSprite, [this] { return glowSprite->color.a; }, [this](float alpha) { glowSprite->color.a = alpha; },
            0.0f, 0.5f);
}

void GunEnemyView::Vanish()
{
    Play(endSound);
    // Sound and effect take their place from this object, so they come before it is pushed.
    PopEffect(endEffect);
    Push.Raise();
}

void GunEnemyView::Play(const AudioEventReference& sound)
{
    if (sound)
        _audioSystem->PlaySound3DAtPosition(sound.path, GetTransform().GetPosition());
}

void GunEnemyView::PopEffect(const std::string& name)
{
    if (!name.empty())
        _viewPool->PopAsync<View>(name, GetTransform().GetPosition(), GetTransform().GetRotation());
}
