/*
 * Shows the bottle game in the scene: the bottles, their levers, the section lamps, the packing
 * box and the zone triggers. The views are driven by direct calls and answer through signals, so
 * the rules of the game stay outside them. A lever has two stages, a tween that throws it and a
 * routine that turns it back, and both must be ended together. Bottles are reused, so what one use
 * changes has to be undone in OnPop or OnPush.
 */
#include "game/minigames/conveyor/ConveyorViews.h"

#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "game/ai/BillboardTextView.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/minigames/conveyor/ConveyorItem.h"

REGISTER_COMPONENT(BottleView)
REGISTER_COMPONENT(ConveyorLeverView)
REGISTER_COMPONENT(IndicatorZoneView)
REGISTER_COMPONENT(CrabColaBoxView)
REGISTER_COMPONENT(ZoneTriggerHandler)

namespace
{
    ClipHolderPointer Play(IAudioSystem& audioSystem, const AudioEventReference& sound, Transform& place)
    {
        // An event with an empty path plays nothing and gives null, so whoever keeps the holder
        // has to test it.
        const std::string path = AudioEventExtensions::GetPath(sound);
        return path.empty() ? nullptr : audioSystem.PlaySound3DAtTransform(path, place);
    }
}

void BottleView::Init(MiniGameConveyor::IConveyorItem& controller) { _controller = controller; }
MiniGameConveyor::IConveyorItem* BottleView::Controller() const { return _controller.Get(); }

void BottleView::OnPop()
{
    // The last use may have ended in any look, so each one is set here. _currentObject must name
    // the one that is shown, because SetViewObject hides whatever it points to.
    fillObject->GetObject().SetActive(false);
    paintObject->GetObject().SetActive(false);
    paintParticle->GetObject().SetActive(false);
    emptyObject->GetObject().SetActive(true);
    _currentObject = emptyObject;
    FillBottle(0);
    IsDestroyed = false;
    View::OnPop();
}

void BottleView::OnPush()
{
    // Whoever still holds this bottle can tell from the flag that it is out of play. Rest then
    // makes the body kinematic and deaf to contacts, so a fall doesn't carry over into the next
    // use.
    IsDestroyed = true;
    Rest();
    _controller = nullptr;
    View::OnPush();
}

// The liquid stands as high as the bottle is full.
void BottleView::FillBottle(float value)
{
    // Only the height changes. It is held at 0.01 or more, so 0 leaves a thin film rather than a
    // flat, zero-scaled mesh; 0.5 gives 0.5. Nothing caps it above 1.
    const Vector3 scale = fillMeshRenderer->GetTransform().GetLocalScale();
    fillMeshRenderer->GetTransform().SetLocalScale({scale.x, std::max(value, 0.01f), scale.z});
}

void BottleView::SetViewObject(const Ref<Transform>& newObject)
{
    // Hiding comes before showing, so passing the object that is already current leaves it
    // visible.
    _currentObject->GetObject().SetActive(false);
    newObject->GetObject().SetActive(true);
    _currentObject = newObject;
}

void BottleView::Paint()
{
    SetViewObject(paintObject);
    paintParticle->GetObject().SetActive(true);
    paintParticle->Play();
}

void BottleView::Fall()
{
    // A kinematic body ignores forces, so this has to come before the impulse.
    rigidbody->SetKinematic(false);
    rigidbody->AddForce(powerImpulse, ForceMode::Impulse);
    _isHandleCollision = true;
}

void BottleView::Rest()
{
    _isHandleCollision = false;
    rigidbody->SetKinematic(true);
}

void BottleView::OnContact(const Contact&)
{
    // Touches count only between Fall and Rest. The flag isn't lowered here, so contacts go on
    // being told until Rest is called.
    if (_isHandleCollision)
        Collision.Raise();
}

void ConveyorLeverView::OnWake()
{
    lever->SetLocalEulerAngles({0, 0, InActiveLevelAxisZ});
    SetLockInteract(lockInteractAtStart);
    View::OnWake();
}

void ConveyorLeverView::OnEnable() { interactableFlow->OnInteracted.Add(this, &ConveyorLeverView::OnInteracted); }
void ConveyorLeverView::OnDisable() { interactableFlow->OnInteracted.Remove(this, &ConveyorLeverView::OnInteracted); }

void ConveyorLeverView::SetLockInteract(bool isLocked)
{
    // OnInteracted goes by the flag, the interactable by its state, so the two are changed
    // together.
    _lockInteract = isLocked;
    interactableFlow->SetState(isLocked ? InteractableFlowStateNames::Locked : InteractableFlowStateNames::Unlocked);
}

void ConveyorLeverView::Init(float activeTime)
{
    _activeTime = activeTime;
    SetLockInteract(false);
}

void ConveyorLeverView::SetActive(bool isActive)
{
    // Throwing a lever that is still active starts its time again but raises no second signal.
    if (std::exchange(_isActive, isActive) != isActive)
        ChangeActive.Raise(isActive);
}

void ConveyorLeverView::Stop()
{
    StopRoutine(std::exchange(_countDown, nullptr));
    _activeTween.Kill();
}

void ConveyorLeverView::OnInteracted()
{
    if (_lockInteract)
        return Rattle();
    // A lever thrown while it creeps back would otherwise be turned by the old countdown and the
    // new tween at once.
    Stop();
    SetActive(true);
    _activeTween = Tween::Rotate(*lever, {0, 0, ActiveLevelAxisZ}, ThrowTime, true);
    // The lever is active from the throw, but its time runs only once the tween is done: with 5
    // seconds of active time it stays active for about 5.5.
    _activeTween.SetEase(Ease::Linear).OnComplete([this] { _countDown = StartRoutine(CountDown()); });
    if (_sound == nullptr)
        _sound = Play(_audioSystem, eventReference, GetTransform());
    else if (!_sound->IsPlaying())
        _sound->Play();
}

void ConveyorLeverView::Rattle()
{
    // A lever already turning under a tween is left alone, and the locked sound isn't played again
    // either.
    if (_activeTween.IsActive())
        return;
    Play(_audioSystem, lockedSound, GetTransform());
    // From 45 to 35 degrees and, as the second yoyo loop, back to 45, in 0.1 seconds each way.
    _activeTween = Tween::Rotate(*lever, {0, 0, InActiveLevelAxisZ - 10}, 0.1f, true);
    _activeTween.SetLoops(2, LoopType::Yoyo);
}

// The way that it has crept back shows what is left.
Routine ConveyorLeverView::CountDown()
{
    // The turn back follows the time left: with 5 seconds in all and 2 left, the lever is at 1 - 2
    // / 5 = 0.6 of its way to rest. An active time of 0 skips the loop, and with it the division.
    _leftTime = _activeTime;
    const Quaternion start = lever->GetLocalRotation(), end = Quaternion::Euler({0, 0, InActiveLevelAxisZ});
    while (_leftTime > 0)
    {
        co_await NextFrame();
        _leftTime -= float(FrameLoop::Current().GetClock().step);
        lever->SetLocalRotation(Lerp(start, end, Clamp01(1 - _leftTime / _activeTime)));
    }
    // The last step can overshoot below zero, and LeftTime is public.
    _leftTime = 0;
    // Cleared before the signal goes out, so a listener that gets to Stop doesn't try to stop the
    // very routine that is calling it.
    _countDown = nullptr;
    SetActive(false);
}

void ConveyorLeverView::DeActivate()
{
    // Must come first, or a running tween or countdown would turn the lever away from rest again.
    Stop();
    lever->SetLocalEulerAngles({0, 0, InActiveLevelAxisZ});
    SetLockInteract(true);
    _leftTime = 0;
    _isActive = false;
}

void IndicatorZoneView::OnWake()
{
    SetActive(false, true);
    View::OnWake();
}

void IndicatorZoneView::SetActive(bool value, bool instant)
{
    // Ends the former loop and its sound, so a second call with false doesn't blink twice over. It
    // also leaves the lamp red, which is why the material is chosen after it.
    StopBlinking();
    meshRenderer->SetSharedMaterial(value ? greenLamp : redLamp);
    if (value)
        Play(_audioSystem, greenSound, GetTransform());
    // Green doesn't blink, and an instant red is silent and steady, as on waking.
    if (value || instant)
        return;
    _redSound = Play(_audioSystem, redSound, GetTransform());
    Sequence sequence(*this);
    // Each colour stands for one interval, so at 0.4 seconds a full blink takes 0.8. The loop has
    // no end of its own and runs until StopBlinking kills it.
    sequence.AppendCallback(
                [this] {
                    meshRenderer->GetMaterial()->SetColor({0.915f, 0.7208f, 0.7208f, 1});
                })
        .AppendInterval(intervalBlinking)
        .AppendCallback([this] { meshRenderer->GetMaterial()->SetColor(redLamp->GetColor()); })
        .AppendInterval(intervalBlinking)
        .SetLoops(-1);
    _sequence = sequence;
}

void IndicatorZoneView::StopBlinking()
{
    if (const auto sound = std::exchange(_redSound, nullptr))
        sound->Stop();
    _sequence.Kill();
    meshRenderer->SetSharedMaterial(redLamp);
}

void CrabColaBoxView::OnWake()
{
    Empty();
    EnableBillboard(false);
    View::OnWake();
}

void CrabColaBoxView::EnableBillboard(bool isEnabled) { billboardTextView->GetObject().SetActive(isEnabled); }

void CrabColaBoxView::SetCounter(int amountBottles, int totalBottles)
{
    billboardTextView->SetText(std::to_string(amountBottles) + "/" + std::to_string(totalBottles));
}

void CrabColaBoxView::ShowBottle(int index)
{
    if (index >= 0 && index < int(bottles.size()))
        bottles[std::size_t(index)]->GetObject().SetActive(true);
}

void CrabColaBoxView::Empty()
{
    for (const Ref<Transform>& bottle : bottles)
        bottle->GetObject().SetActive(false);
}

void CrabColaBoxView::ShowParticle() { particleSystem->Play(); }

ZoneTriggerHandler::ZoneTriggerHandler()
{
    // Both ends of a visit go out through one signal; the flag tells them apart.
    _objects.Entered.Add(this, [this](SceneObject& object) { ObjectTrigger.Raise(object, true); });
    _objects.Left.Add(this, [this](SceneObject& object) { ObjectTrigger.Raise(object, false); });
}
