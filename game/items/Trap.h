#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/scene/ObjectLayers.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/inventory/Damageable.h"
#include "game/items/BackpackItem.h"
#include "game/player/hands/HeldItem.h"

class AnalyticProvider;
class Collider;
class DifficultyDataHolder;
class SceneController;
class TimeManager;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

// On the object of a trap's trigger: passes on who comes and goes.
class TrapTriggerInteraction : public Component
{
public:
    Collider* DetectionTrigger() const { return detectionTrigger.Get(); }
    Signal<Collider&> OnTriggerEntered, OnTriggerExited;

    void OnTriggerEnter(Collider& other) override { OnTriggerEntered.Raise(other); }
    void OnTriggerExit(Collider& other) override { OnTriggerExited.Raise(other); }

private:
    Ref<Collider> detectionTrigger;
    BOOST_DESCRIBE_CLASS(TrapTriggerInteraction, (), (), (), (detectionTrigger))
};

// Lies in wait once it is out of the hands: whoever can be stunned, stands in its trigger and is within its reach sets
// it off. It warns before. Only the player has a moment to step back.
class Trap : public BackpackItem, public IItemThrowHandler
{
public:
    bool InInventory() const;
    bool InPlayerHands() const;
    virtual bool IsTrapReady() const;
    bool IsSet() const { return IsActive || IsTrapReady(); }
    Signal<> OnTrapTriggeredByPlayer;

    void OnItemThrown() override;
    void OnTookInHands() override;
    void OnPop() override;
    void OnPush() override;
    void OnWake() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override { StopThisTrap(); }

protected:
    virtual StunType ParalyzeType() const = 0;
    virtual float ActivationTime() const { return StunTime; }
    virtual ::TrapConfig DefaultTrapConfig(const DifficultySettings&) const { return {}; }
    virtual void OnUpdate(bool /*targetInRange*/) {}
    virtual void DamageTarget(ITrapDamageable& target);
    virtual void OnTrapActivationStart() {}
    virtual void OnTrapActivationEnd() {}
    virtual void StopThisTrap();
    void EndActivation(); // ahead of its time
    virtual void OnTrapEnter() {} // the first one, or one more
    virtual void OnTrapExit() {} // the last one

    bool IsRemembered() const override { return true; }
    void OnItemRead(Item& item) override;

    bool IsActive = false; // it has gone off and isn't reset yet
    float StunTime = 0; // seconds
    ::TrapConfig TrapConfig;
    Service<IAudioSystem> AudioSystem{this};
    Service<IWindowHandler> WindowHandler{this};
    Service<::AnalyticProvider> AnalyticProvider{this};

private:
    void Configure();
    void Watch(bool isOn); // its trigger; who is in it is forgotten
    void HandleTriggerEnter(Collider& other);
    void HandleTriggerExit(Collider& other);
    void HandleItemPickup(BackpackItem& item);
    void HandleItemDrop(BackpackItem& item);
    void OnGamePaused();
    void OnGameResume();
    bool CanReachTarget(const SceneObject& target) const;
    bool CanRaycastTarget(const SceneObject& target) const;
    bool Detect();
    void Warn();
    Routine Activate(Ref<ITrapDamageable> target);

    Ref<TrapTriggerInteraction> detectionTrigger;
    LayerMask _detectionMask; // what stands between it and whom it sees
    float detectionMaxTimer = 1; // seconds that the player has
    AudioEventReference warningSignal;
    Ref<SceneObject> activationParticles;
    float _reach = 0.55f; // metres, through everything
    float _sight = 20;

    std::vector<Ref<ITrapDamageable>> _enteredTargets;
    float _detectionTimer = 0;
    std::shared_ptr<Work> _activation;
    std::shared_ptr<IClipHolder> _warningSignalClip;

    Service<SceneController> _sceneController{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<TimeManager> _timeManager{this};
    BOOST_DESCRIBE_CLASS(Trap, (BackpackItem), (), (),
        (detectionTrigger, _detectionMask, detectionMaxTimer, warningSignal, activationParticles, _reach, _sight))
};
