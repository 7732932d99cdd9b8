#pragma once

#include "engine/animation/Tween.h"
#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"
#include "game/inventory/Damageable.h"
#include "game/player/IInteractable.h"

class BoxCollider;
class CapsuleCollider;
class Collider;
class DifficultyDataHolder;
class EnergyCellView;
class HintModel;
class InputSystem;
class PlayerControllerNew;
class WaterEffect;
class WaterFlowRendererController;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

enum class WaterfallStatus
{
    DisabledPressure = 0,
    LowPressure = 1,
    HighPressure = 2,
    FrozenPressure = 3
};
BOOST_DESCRIBE_ENUM(WaterfallStatus, DisabledPressure, LowPressure, HighPressure, FrozenPressure)

enum class FountainLeverType
{
    HighPressure = 0,
    LowPressure = 1,
    DisablePressure = 2
};
BOOST_DESCRIBE_ENUM(FountainLeverType, HighPressure, LowPressure, DisablePressure)

// One of the fountain's three levers; exactly one is on.
class FountainLever : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void SetState(bool isOn);
    FountainLeverType LeverType() const { return _leverType; }
    bool IsLeverEnable() const { return _isLeverEnable; }
    Signal<FountainLever&> OnLeverActivate;

    void OnWake() override { _offRotation = GetTransform().GetLocalEulerAngles(); }
    void OnStart() override;

private:
    FountainLeverType _leverType = FountainLeverType::LowPressure;
    bool _isLeverEnable = false;
    Vector3 _offRotation;
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(FountainLever, (), (), (), (_leverType, _isLeverEnable))
};

// What cold turns to ice: by a freezing bullet or trap, once at a time.
class FreezableWater : public Component, public IBulletDamageable, public ITrapDamageable
{
public:
    ::DamageableAttribute DamageableAttribute() const override { return ::DamageableAttribute::TriggerDamage; }
    void HandleBulletHit(BulletAttribute attributes) override;
    bool CanBeStunned(StunType type, float) const override { return type == StunType::Freeze && !IsFrozen(); }
    void Stun(StunType type, float, bool) override;
    bool IsActivationInstantaneous() const override { return true; }

protected:
    virtual bool IsFrozen() const = 0;
    virtual void Freeze() = 0;
    static void SetOnTop(const std::vector<SceneObject*>& guests, const Collider& ice); // else they stuck in it
};

// The fountain's jet. Whoever stands in it is under water, and on top of it once it freezes.
class FontainPressure : public FreezableWater
{
public:
    FontainPressure();
    void SetFrozen(bool isFrozen);
    bool IsFrozen() const override { return _isFrozen; }
    Ref<CapsuleCollider> Collider; // solid while it is frozen
    Signal<> OnFreeze;

protected:
    void Freeze() override { OnFreeze.Raise(); }

private:
    Ref<WaterEffect> waterEffect;
    Occupants _player;
    bool _isFrozen = false;
    BOOST_DESCRIBE_CLASS(FontainPressure, (), (Collider), (), (waterEffect))
};

// Open water; frozen, it carries the player, and lifts him on top if he stood in it.
class EnteredWater : public FreezableWater
{
public:
    EnteredWater();
    void OnStart() override;
    void OnDisable() override;

protected:
    bool IsFrozen() const override { return _isFrozen; }
    void Freeze() override { StartRoutine(StayFrozen()); }

private:
    Routine StayFrozen();
    void SetSolid(bool isSolid);

    Ref<BoxCollider> _boxCollider;
    Ref<WaterFlowRendererController> renderControll;
    std::shared_ptr<IClipHolder> _waterClip;
    Occupants _guests;
    bool _isFrozen = false;
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(EnteredWater, (), (), (), (_boxCollider, renderControll))
};

// The greenhouse's fountain: three levers set its jet. A cell in its body is free only while it is off; another at the
// jet's mouth is flushed out by high pressure, or when it stops. Whoever reaches for one before is shown the lever.
class WaterfallActivationPanel : public Component
{
public:
    Signal<WaterfallStatus> OnWaterfallStatusChanged;
    Transform& BodyFountain() const { return *_bodyFontain; }
    void HandleReach(const SceneObject& thing); // for one that can't be taken yet

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void HandleLever(FountainLever& lever);
    void SwitchLevers(FountainLeverType type);
    void Apply(WaterfallStatus status);
    void Flush();
    void HandleFreeze() { StartRoutine(StayFrozen()); }
    Routine StayFrozen();

    Ref<FontainPressure> _fontainPressure;
    Ref<WaterFlowRendererController> _flowRendController;
    std::vector<Ref<SceneObject>> _fontainSplashParticles;
    float highEffectRadius = 2.8f, lowEffectRadius = 1.4f, highColliderRadius = 2.6f, lowColliderRadius = 1.25f;
    Ref<Transform> _bodyFontain, energyCellFountainPressure; // their cells are their children
    std::vector<Ref<FountainLever>> _fontainLevareges;
    WaterfallStatus _currentWaterfallStatus = WaterfallStatus::LowPressure;
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<HintModel> _hintModel{this};
    BOOST_DESCRIBE_CLASS(WaterfallActivationPanel, (), (), (),
        (_fontainPressure, _flowRendController, _fontainSplashParticles, highEffectRadius, lowEffectRadius,
            highColliderRadius, lowColliderRadius, _bodyFontain, energyCellFountainPressure, _fontainLevareges,
            _currentWaterfallStatus))
};
