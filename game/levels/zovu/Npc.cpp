/*
 * Runs a character's moods as a state machine and keeps a name label above him. Begin builds one
 * object for each state, and the Make methods switch between them; OnFrame updates the current
 * one. Passing moods count down and then call the method that leads to the next mood. Entering a
 * mood sets its animation and voice, and the voice is chosen by asking which state is current.
 * OnPop and OnPush let the same character be used again, fetching a label and giving it back each
 * time.
 */
#include "game/levels/zovu/Npc.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/BillboardTextView.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/levels/zovu/AnimationHandler.h"
#include "game/levels/zovu/NpcNameExtension.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(Npc)

void NpcStateMachine::SetState(INpcState* state)
{
    // Exit runs while the old state is still current, Enter once the new one is.
    // PlaySoundByTrigger relies on this, since it looks at CurrentState from within Enter. Setting
    // the current state again runs both and so restarts it.
    if (CurrentState != nullptr)
        CurrentState->Exit();
    CurrentState = state;
    if (CurrentState != nullptr)
        CurrentState->Enter();
}

void NpcStateMachine::Update()
{
    // There is no state until the first Make call after the states are built.
    if (CurrentState != nullptr)
        CurrentState->Update();
}

// A mood that passes.
struct NpcMood : INpcState
{
    // An empty trigger leaves the animator alone; next is the Npc method called when the time is
    // up.
    NpcMood(Npc& npc, std::string trigger, float duration, void (Npc::*next)())
        : npc(npc)
        , trigger(std::move(trigger))
        , duration(duration)
        , next(next)
    {
    }
    void Enter() override
    {
        left = duration;
        if (!trigger.empty())
            npc._animator->SetTrigger(trigger);
        voice = npc.PlaySoundByTrigger();
    }
    // The call to next replaces this state and runs its Exit, so it has to stay the last step.
    void Update() override
    {
        left -= float(FrameLoop::Current().GetClock().step);
        if (left <= 0)
            (npc.*next)();
    }
    void Exit() override { voice = nullptr; }

    Npc& npc;
    std::string trigger;
    float duration, left = 0;
    void (Npc::*next)();
    std::shared_ptr<IClipHolder> voice;
};

// He turns to whom he greets, and back to what he was about.
struct NpcHappyState : NpcMood
{
    using NpcMood::NpcMood;
    void Enter() override
    {
        NpcMood::Enter();
        before = npc.GetTransform().GetRotation();
    }
    void Update() override
    {
        constexpr float turnsBack = 0.7f, speed = 360; // seconds before the end; degrees a second
        Transform& transform = npc.GetTransform();
        Vector3 way = npc._playerController->GetTransform().GetPosition() - transform.GetPosition();
        way.y = 0;
        // With a duration of 3 he faces the player for 2.3 seconds, then turns back. In the
        // remaining 0.7 seconds he can turn 252 degrees, enough for any angle. A player almost on
        // top of him gives no direction to look in, so the old rotation serves then, too.
        const Quaternion goal = left > turnsBack && way.Length() > 0.1f ? Quaternion::LookRotation(way) : before;
        const float step = speed * float(FrameLoop::Current().GetClock().step);
        transform.SetRotation(RotateTowards(transform.GetRotation(), goal, step));
        // Comes last, because it may already leave this mood.
        NpcMood::Update();
    }
    void Exit() override
    {
        // The voice is null when no clip is set for the mood.
        if (voice != nullptr)
            voice->Stop();
        voice = nullptr;
    }
    Quaternion before;
};

struct NpcFrozenState : NpcMood
{
    using NpcMood::NpcMood;
    void Enter() override
    {
        NpcMood::Enter();
        // Holds him in the pose he was hit in. Exit undoes this and the ice, whether the time ran
        // out or another mood cut in.
        npc._animator->SetEnabled(false);
        for (const Ref<Renderer>& each : npc._renderers)
            if (each)
                ice.PutOn(*each);
        if (npc._renderers.empty()) // all of him
            for (MeshRenderer* each : npc._animator->GetObject().FindAllInChildren<MeshRenderer>())
                ice.PutOn(*each);
    }
    void Exit() override
    {
        npc._animator->SetEnabled(true);
        ice.TakeOff();
    }
    FrozenLook ice;
};

struct NpcIdleState : Object, INpcState
{
    explicit NpcIdleState(Npc& npc)
        : npc(npc)
    {
    }
    void Enter() override
    {
        if (npc._animationHandler)
        {
            // Subscribed before the trigger is set, so that the start of the idle animation isn't
            // missed. The idle voice follows these events instead of sounding on entry.
            npc._animationHandler->OnAnimationStart.Add(this, &NpcIdleState::Speak);
            npc._animationHandler->OnAnimationEnd.Add(this, &NpcIdleState::FallSilent);
        }
        npc._animator->SetTrigger(npc._idleAnimationTrigger);
    }
    void Update() override {}
    void Exit() override
    {
        if (!npc._animationHandler)
            return;
        // Otherwise animations played in other moods would still reach Speak and FallSilent.
        npc._animationHandler->OnAnimationStart.Remove(this, &NpcIdleState::Speak);
        npc._animationHandler->OnAnimationEnd.Remove(this, &NpcIdleState::FallSilent);
    }
    void Speak() { voice = npc.PlaySoundByTrigger(); }
    void FallSilent()
    {
        if (voice != nullptr)
            voice->Stop();
        voice = nullptr;
    }
    Npc& npc;
    std::shared_ptr<IClipHolder> voice;
};

// A body among others until it has moved and come to rest.
struct NpcThrownState : INpcState
{
    explicit NpcThrownState(Npc& npc)
        : npc(npc)
    {
    }
    void Enter() override
    {
        // The same object serves every throw, so the last one's result must be cleared.
        hasMoved = false;
        // Keeps only the heading, so he starts the throw upright.
        npc.GetTransform().SetEulerAngles({0, npc.GetTransform().GetEulerAngles().y, 0});
        SetFree(true);
    }
    void Update() override
    {
        auto* body = npc.GetObject().Find<Rigidbody>();
        const float speed = body == nullptr ? 0 : body->GetVelocity().Length();
        // Speed can still be 0 in the first frames, before the push takes effect; without hasMoved
        // he would turn idle at once.
        hasMoved |= speed > 0;
        if (hasMoved && speed < 0.01f)
            npc.MakeIdle();
    }
    void Exit() override { SetFree(false); }
    void SetFree(bool isFree) const
    {
        if (auto* body = npc.GetObject().Find<Rigidbody>())
        {
            // Physics moves him only while he is thrown; in the other states the body is kinematic
            // and without gravity.
            body->SetKinematic(!isFree);
            body->SetGravity(isFree);
        }
    }
    Npc& npc;
    bool hasMoved = false;
};

void Npc::OnStart() { Begin(); }

Task<> Npc::Begin()
{
    // Freeze and shock lead to anger; anger, joy and sadness lead to idleness. With the default
    // times a frozen character is idle again after 5 + 3 = 8 seconds.
    _idleState = std::make_unique<NpcIdleState>(*this);
    _frozenState = std::make_unique<NpcFrozenState>(*this, "", _freezeDuration, &Npc::MakeAngry);
    _shockedState = std::make_unique<NpcMood>(*this, _electrocutedAnimationTrigger, _shockDuration, &Npc::MakeAngry);
    _angryState = std::make_unique<NpcMood>(*this, _angryAnimationTrigger, _andryDuration, &Npc::MakeIdle);
    _happyState = std::make_unique<NpcHappyState>(*this, _happyAnimationTrigger, _happyDuration, &Npc::MakeIdle);
    _sadState = std::make_unique<NpcMood>(*this, _sadAnimationTrigger, _sadDuration, &Npc::MakeIdle);
    _thrownState = std::make_unique<NpcThrownState>(*this);
    HangUpName();
    if (!skins.empty())
        SetSkinByIndex(0);
    co_await NextFrame(); // whoever placed it may still want to move it
    MakeIdle();
}

void Npc::HangUpName()
{
    INpcNameExtension::SpawnBillboard(Ref<INpcName>(this), *_viewPool,
        _playerController->playerControllerSettings.playerViewCamera->GetTransform(), _rootBillboard);
}

// The index must be below skins.size(). A renderer that isn't a MeshRenderer gets the materials
// only.
void Npc::SetSkinByIndex(std::size_t index)
{
    if (auto* renderer = dynamic_cast<MeshRenderer*>(skinRenderer.Get()))
        renderer->SetMesh(skins[index].mesh);
    skinRenderer->SetMaterials(skins[index].materials);
}

std::shared_ptr<IClipHolder> Npc::PlaySoundByTrigger()
{
    // Frozen, shocked and thrown have no clip of their own and stay silent.
    const AudioEventReference* clip = Is(_angryState) ? &_angryClip
        : Is(_happyState)                             ? &_happyClip
        : Is(_sadState)                               ? &_sadClip
        : Is(_idleState)                              ? &_idleClip
                                                      : nullptr;
    const std::string path = clip == nullptr ? std::string() : AudioEventExtensions::GetPath(*clip);
    return path.empty() ? nullptr : _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}

void Npc::Interact()
{
    // Entering the happy state again would restart its time and take a half-turned pose as the one
    // to go back to. Listeners are told of the greeting either way.
    if (!Is(_happyState))
        MakeHappy();
    OnInteracted.Raise();
}

void Npc::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(IsIdle() ? SpecialButtonStates::Interact : SpecialButtonStates::Inactive);
}

void Npc::HandleBulletHit(BulletAttribute attributes)
{
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
        MakeFrozen();
    // A bullet with both attributes ends in shock, as the freeze just entered is left again at
    // once.
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        MakeShocked();
}

void Npc::SetBillboardText(BillboardTextView* view)
{
    // The label arrives some time after it was asked for, so two requests can overlap; the extra
    // one goes back.
    if (_billboard) // he came back before his first one was there
        view->Push.Raise();
    else
        _billboard = view;
}

void Npc::OnPop()
{
    View::OnPop();
    // Begin will hang up the name and make him idle itself.
    if (_idleState == nullptr) // he begins yet
        return;
    HangUpName();
    MakeIdle();
}

void Npc::OnPush()
{
    if (const Ref<View> label = std::exchange(_billboard, {})) // by the next push it may be another's
        label->Push.Raise();
    View::OnPush();
}
