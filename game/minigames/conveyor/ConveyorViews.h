#pragma once

#include "engine/animation/Tween.h"
#include "engine/audio/AudioEvent.h"
#include "engine/physics/Occupants.h"
#include "game/ui/framework/View.h"

class BillboardTextView;
class InteractableFlow;
class Material;
class MeshRenderer;
class ParticleSystem;
class Rigidbody;
struct IAudioSystem;
struct IClipHolder;
namespace MiniGameConveyor
{
    struct IConveyorItem;
}

struct IConveyorItemView
{
    virtual ~IConveyorItemView() = default;
    virtual void Init(MiniGameConveyor::IConveyorItem& controller) = 0;
    virtual MiniGameConveyor::IConveyorItem* Controller() const = 0;
};

// A bottle of crab cola, in the look of its last station.
class BottleView : public View, public IConveyorItemView
{
public:
    void Init(MiniGameConveyor::IConveyorItem& controller) override;
    MiniGameConveyor::IConveyorItem* Controller() const override;
    void FillBottle(float value); // 0 to 1
    void SetViewObject(const Ref<Transform>& newObject);
    void Paint();
    void Fall(); // off the belt; from now on its first touch is told
    void Rest();

    void OnPop() override;
    void OnPush() override;
    void OnContact(const Contact& contact) override;

    const Ref<Transform>& FillObject() const { return fillObject; }
    const Ref<Transform>& PaintObject() const { return paintObject; }
    const std::string& ExplosionTemplateName() const { return explosionTemplateName; }
    const AudioEventReference& EventAudioExplosion() const { return eventAudioExplosion; }

    ViewSignal<> Collision{this};
    bool IsDestroyed = false; // back in its pool

private:
    Ref<::Rigidbody> rigidbody;
    Ref<Transform> emptyObject, fillObject, paintObject;
    Ref<MeshRenderer> fillMeshRenderer;
    Ref<ParticleSystem> paintParticle;
    Vector3 powerImpulse;
    std::string explosionTemplateName;
    AudioEventReference eventAudioExplosion;
    Ref<MiniGameConveyor::IConveyorItem> _controller;
    Ref<Transform> _currentObject;
    bool _isHandleCollision = false;
    BOOST_DESCRIBE_CLASS(BottleView, (View), (), (),
        (rigidbody, emptyObject, fillObject, paintObject, fillMeshRenderer, paintParticle, powerImpulse,
            explosionTemplateName, eventAudioExplosion))
};

// Thrown, a lever creeps back to rest by itself, and is active until it is there.
class ConveyorLeverView : public View
{
public:
    void Init(float activeTime); // seconds; unlocks it
    void DeActivate(); // at rest and locked; not told
    bool IsActive() const { return _isActive; }
    bool LockInteract() const { return _lockInteract; }
    void SetLockInteract(bool isLocked);
    float LeftTime() const { return _leftTime; }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

    static constexpr float ActiveLevelAxisZ = -45, InActiveLevelAxisZ = 45; // degrees
    static constexpr float ThrowTime = 0.5f; // seconds, before the countdown begins

    Signal<bool> ChangeActive;

private:
    void OnInteracted();
    void SetActive(bool isActive);
    void Stop();
    void Rattle();
    Routine CountDown();

    Ref<Transform> lever;
    Ref<::InteractableFlow> interactableFlow;
    bool lockInteractAtStart = false;
    AudioEventReference eventReference, lockedSound;
    float _leftTime = 0, _activeTime = 5;
    bool _lockInteract = false, _isActive = false;
    Tween _activeTween;
    std::shared_ptr<Work> _countDown;
    std::shared_ptr<IClipHolder> _sound;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(
        ConveyorLeverView, (View), (), (), (lever, interactableFlow, lockInteractAtStart, eventReference, lockedSound))
};

// The lamp of a section: green while it carries, blinking red while it waits for its lever.
class IndicatorZoneView : public View
{
public:
    void SetActive(bool value, bool instant);
    void StopBlinking();
    void OnWake() override;

private:
    std::shared_ptr<Material> greenLamp, redLamp;
    Ref<::MeshRenderer> meshRenderer;
    float intervalBlinking = 0.4f; // seconds
    AudioEventReference greenSound, redSound;
    Tween _sequence;
    std::shared_ptr<IClipHolder> _redSound;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(
        IndicatorZoneView, (View), (), (), (greenLamp, redLamp, meshRenderer, intervalBlinking, greenSound, redSound))
};

// What is packed stands in it, and the counter above it.
class CrabColaBoxView : public View
{
public:
    void EnableBillboard(bool isEnabled);
    void SetCounter(int amountBottles, int totalBottles);
    void ShowBottle(int index); // others are ignored
    void Empty();
    void ShowParticle();
    void OnWake() override;

private:
    std::vector<Ref<Transform>> bottles;
    Ref<::BillboardTextView> billboardTextView;
    Ref<ParticleSystem> particleSystem;
    BOOST_DESCRIBE_CLASS(CrabColaBoxView, (View), (), (), (bottles, billboardTextView, particleSystem))
};

// Tells a section of the belt what is on it.
class ZoneTriggerHandler : public View
{
public:
    ZoneTriggerHandler();
    Signal<SceneObject&, bool> ObjectTrigger; // entered, or left

private:
    Occupants _objects{this};
};
