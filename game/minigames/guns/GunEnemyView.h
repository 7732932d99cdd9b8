#pragma once

#include "engine/animation/Tween.h"
#include "engine/audio/AudioEvent.h"
#include "game/inventory/Damageable.h"
#include "game/ui/framework/View.h"

class Animator;
class GraphRunner;
class NavigationAgent;
class ParticleSystem;
class SpriteRenderer;
class ThrownProjectileView;
class ViewPool;
struct IAudioSystem;

// Relays the events of a model's clips to whoever stands above it.
class MinigameAnimationReceiver : public Component
{
public:
    void Attack() { AttackEvent.Raise(); }
    void Throw() { AttackEvent.Raise(); }
    void DieEnd() { DieEndEvent.Raise(); }
    void Step() { StepEvent.Raise(); }
    void IdleAnim() { IdleEvent.Raise(); }

    Signal<> AttackEvent, DieEndEvent, StepEvent, IdleEvent;

private:
    BOOST_DESCRIBE_CLASS(MinigameAnimationReceiver, (), (Attack, Throw, DieEnd, Step, IdleAnim), (), ())
};

// One enemy of a wave, as its configuration wants it.
struct EnemyTraits
{
    float attackIntervalMin = 0, attackIntervalMax = 0; // seconds
    int health = 1; // hits
    int damage = 1; // of one attack
    float hitProbability = 0;
    float runSpeed = 0;
    Ref<SceneObject> target; // whoever strikes runs there
};

// Attacks a manned gun, led by its graph: it throws things, or comes and strikes. Its template says what makes a robot
// cat or a dendroid of it. It can be hit before it shows.
class GunEnemyView : public View, public IBulletDamageable
{
public:
    void Init(EnemyTraits traits);
    const EnemyTraits& Traits() const { return _traits; }
    int Health() const { return _health; }

    void AttackPlayer(); // by its graph: it reaches back
    void Die(); // by its graph: the end of the clip takes it away

    ::DamageableAttribute DamageableAttribute() const override { return ::DamageableAttribute::TriggerDamage; }
    void HandleBulletHit(BulletAttribute attributes) override;

    void OnWake() override;
    void OnPop() override;
    void OnPush() override;
    void OnFrame() override;
    void CheckAuthored(const JsonIn& in) const override;

    ViewSignal<GunEnemyView&, ThrownProjectileView*> AttackEvent{this}; // what it throws; null: a blow
    ViewSignal<> TakeDamageEvent{this};

private:
    Routine Appear();
    Task<> TakeProjectile();
    void Release();
    void Vanish();
    void ShowModel(bool isShown);
    void Play(const AudioEventReference& sound);
    void PopEffect(const std::string& name);

    Ref<GraphRunner> graph;
    Ref<Animator> animator;
    Ref<NavigationAgent> navAgent;
    Ref<MinigameAnimationReceiver> eventReceiver;
    Ref<Transform> projectileSpawnPoint; // none: it strikes
    Ref<ParticleSystem> effectAppear, effectHit;
    Ref<SpriteRenderer> glowSprite; // goes out when it dies
    BulletAttribute vulnerability = BulletAttribute::None; // every bullet
    int toughness = 0; // hits beyond its health
    std::string projectileName, dieEffect, endEffect;
    AudioEventReference spawnSound, attackSound, hitSound, reactionSound, dieSound, endSound, stepSound, idleSound;

    EnemyTraits _traits;
    int _health = 0, _life = 0;
    Color _glowColor;
    Tween _glowTween;
    Ref<ThrownProjectileView> _projectile;
    Service<IAudioSystem> _audioSystem{this};
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(GunEnemyView, (View), (AttackPlayer, Die), (),
        (graph, animator, navAgent, eventReceiver, projectileSpawnPoint, effectAppear, effectHit, glowSprite,
            vulnerability, toughness, projectileName, dieEffect, endEffect, spawnSound, attackSound, hitSound,
            reactionSound, dieSound, endSound, stepSound, idleSound))
};
