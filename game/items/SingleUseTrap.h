#pragma once

#include "game/items/Trap.h"

class Animator;
class Renderer;

// Goes off once and is gone soon after, wherever it is by then: also from the hands or out of the inventory.
class SingleUseTrap : public Trap
{
public:
    bool IsTrapReady() const override { return !_hasGoneOff && Trap::IsTrapReady(); }
    void OnPop() override;
    void OnPush() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDestroy() override { TakeUnitAlong(); }

protected:
    virtual bool HideWhenActivated() const { return true; }
    float ActivationTime() const override { return _selfDestroyOffset; }
    ::TrapConfig DefaultTrapConfig(const DifficultySettings& settings) const override;
    void OnTrapActivationStart() override; // nobody can take it any more
    void OnTrapActivationEnd() override;
    void StopThisTrap() override;
    void OnTrapEnter() override { ShowDetection(true); }
    void OnTrapExit() override { ShowDetection(false); }

    void GoOff();

private:
    void ShowDetection(bool isShown);
    void TakeUnitAlong();
    Routine Vanish();

    Ref<SceneObject> _detectionParticles; // while somebody stands in its trigger
    float _selfDestroyOffset = 0.5f; // seconds
    bool _hasGoneOff = false;
    Ref<Renderer> trapRenderer;
    BOOST_DESCRIBE_CLASS(SingleUseTrap, (Trap), (), (), (_detectionParticles, _selfDestroyOffset, trapRenderer))
};

// Trembles while somebody is near. It stays where it can be taken when it has gone off.
class EggTrap : public SingleUseTrap
{
protected:
    StunType ParalyzeType() const override { return StunType::Hit; }
    void OnTrapActivationStart() override;
    void StopThisTrap() override;
    void OnTrapEnter() override;
    void OnTrapExit() override;

private:
    Routine Shake();
    void StopShaking();

    float shakeSpeed = 1.5f, shakeRadius = 0.03f; // metres per second, metres
    bool _isShaking = false, _hasBegunToShake = false, _wasKinematic = false;
    std::shared_ptr<Work> _shakeRoutine;
    BOOST_DESCRIBE_CLASS(EggTrap, (SingleUseTrap), (), (), (shakeSpeed, shakeRadius))
};

class FirecrackerTrap : public SingleUseTrap
{
protected:
    StunType ParalyzeType() const override { return StunType::Hit; }
    void OnTrapActivationStart() override;

private:
    AudioEventReference explosion;
    BOOST_DESCRIBE_CLASS(FirecrackerTrap, (SingleUseTrap), (), (), (explosion))
};

// Sways while somebody is near.
class FlowerTrap : public SingleUseTrap
{
public:
    void OnTookInHands() override;
    void OnPop() override;

protected:
    StunType ParalyzeType() const override { return StunType::Shocked; }
    bool HideWhenActivated() const override { return false; }
    void OnTrapActivationStart() override;
    void OnTrapEnter() override;
    void OnTrapExit() override;

private:
    void Sway(bool isSwaying);

    Ref<Animator> _animator;
    BOOST_DESCRIBE_CLASS(FlowerTrap, (SingleUseTrap), (), (), (_animator))
};
