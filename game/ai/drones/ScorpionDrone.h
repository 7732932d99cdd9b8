#pragma once

#include "game/ai/BaseAI.h"

class ScorpionDataHolder;
class Template;
class ViewPool;
struct ScorpionDronePatrolPoints;

// A walking robot that guards its route and fires at the player whom it sees.
class ScorpionDrone : public BaseAI
{
public:
    Task<> Shoot(Vector3 target); // when it is ready to fire and a bullet would hit the player
    void TakeAim(); // heard; the first shot comes as late as any other
    void SetPlayerFrozenDelay();
    bool SeesPlayer() const; // as far as the eye reaches, all around

    bool IsIgnorePlayer() const { return _isIgnorePlayer; }
    bool IsAngryNeighbour() const { return angryNeighbour; }
    SceneObject* ElectricEffect() const { return _electricEffect.Get(); }

    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem& item) override;
    bool CanBeStunned(::StunType, float) const override { return false; } // by traps
    void SetStateByParalyzedType(::StunType type) override;
    void ReturnToPreviousState() override;
    void Patrol() override;

    void OnPop() override;
    void OnStart() override;
    void OnEnable() override;
    void OnTriggerEnter(Collider& other) override;

protected:
    void InitializeData() override;
    void CheckNewChase(BaseAI&, ::State&) override {} // it raises its alert with each shot

private:
    void BeginPatrol();

    std::shared_ptr<Template> _bulletTemplate;
    Ref<SceneObject> firePoint, _electricEffect;
    bool angryNeighbour = false; // it also calls the Ridazizu
    float fireRate = 0, _afterFreezeDelay = 0; // seconds
    bool _isIgnorePlayer = false, _isInitialized = false;
    double _nextFireTime = 0;
    Service<ScorpionDronePatrolPoints> _scorpionDronePatrolPoints{this};
    Service<ViewPool> _viewPool{this};
    Service<ScorpionDataHolder> _scorpionDataHolder{this};

    BOOST_DESCRIBE_CLASS(ScorpionDrone, (BaseAI), (), (), (_bulletTemplate, firePoint, _electricEffect, angryNeighbour))
};
