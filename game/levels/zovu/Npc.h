/*
 * Declares a character who is at once a pooled view, something to greet, a named figure and a
 * target for bullets and thrown items. Each of these roles ends in a change of mood, made through
 * NpcStateMachine. The states themselves are defined beside the implementation and reach the
 * private fields as friends. Npc owns the state objects, while the machine merely points at the
 * current one.
 */
#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/render/Mesh.h"
#include "game/ai/INpcName.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/level/hazards/FrozenLook.h"
#include "game/player/IInteractable.h"
#include "game/ui/framework/View.h"

class AnimationHandler;
class Animator;
class InputSystem;
class PlayerControllerNew;
class Rigidbody;
class ViewPool;
struct IAudioSystem;
struct IClipHolder;

// Enter is called when the state has become current, Update once a frame, and Exit just before it
// is replaced. Update may itself switch to another state.
struct INpcState
{
    virtual ~INpcState() = default;
    virtual void Enter() = 0;
    virtual void Update() = 0;
    virtual void Exit() = 0;
};

// Doesn't own its states; whoever sets one must keep it alive while it is current.
class NpcStateMachine
{
public:
    INpcState* CurrentState = nullptr;
    void SetState(INpcState* state);
    void Update();
};

// Somebody to meet on the way: has a name and moods, likes to be greeted and hates to be hit.
class Npc : public View, public IInteractable, public INpcName, public IBulletDamageable, public IWorldItemDamageable
{
public:
    struct Skin
    {
        std::shared_ptr<Mesh> mesh;
        std::vector<std::shared_ptr<Material>> materials;
        BOOST_DESCRIBE_CLASS(Skin, (), (mesh, materials), (), ())
    };

    // The Make methods switch at once, whatever the present mood. Before Begin has built the
    // states they pass null, which leaves him without a mood.
    void MakeIdle() { _stateMachine.SetState(_idleState.get()); }
    void MakeShocked() { _stateMachine.SetState(_shockedState.get()); }
    void MakeFrozen() { _stateMachine.SetState(_frozenState.get()); }
    void MakeAngry() { _stateMachine.SetState(_angryState.get()); }
    void MakeHappy() { _stateMachine.SetState(_happyState.get()); }
    void MakeSad() { _stateMachine.SetState(_sadState.get()); }
    void Throw() { _stateMachine.SetState(_thrownState.get()); }
    // The Try methods leave a frozen or shocked character as he is, so that the effect runs its
    // full time.
    void TryMakeAngry() { IsStiff() ? void() : MakeAngry(); }
    void TryMakeHappy() { IsStiff() ? void() : MakeHappy(); }
    void TryMakeSad() { IsStiff() ? void() : MakeSad(); }
    bool IsIdle() const { return Is(_idleState); }
    bool IsFrozen() const { return Is(_frozenState); }
    bool IsShoked() const { return Is(_shockedState); }
    void SetSkinByIndex(std::size_t index);
    std::shared_ptr<IClipHolder> PlaySoundByTrigger(); // null: this mood has no voice

    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void HandleBulletHit(BulletAttribute attributes) override;
    // Uses the unconditional switch, so a thrown item cuts a freeze or shock short.
    void HandleWorldItemHit(WorldItem&) override { MakeAngry(); }
    void SetBillboardText(BillboardTextView* view) override;
    ::Transform& Transform() const override { return GetTransform(); }
    const std::string& NpcNameKey() const override { return _nameKey; }
    Vector3 SpawnPosition() const override { return {0, 2.5f, 0}; }
    bool ShowName() const override { return _isNameShowed; }

    void OnStart() override;
    void OnFrame() override { _stateMachine.Update(); }
    void OnPop() override;
    void OnPush() override;

private:
    friend struct NpcMood;
    friend struct NpcIdleState;
    friend struct NpcFrozenState;
    friend struct NpcHappyState;
    friend struct NpcThrownState;
    bool Is(const std::unique_ptr<INpcState>& state) const
    {
        // Without the null test, a state not yet built would count as current while CurrentState
        // is null, too.
        return state != nullptr && _stateMachine.CurrentState == state.get();
    }
    bool IsStiff() const { return IsFrozen() || IsShoked(); }
    Task<> Begin();
    void HangUpName();

    float _freezeDuration = 5, _shockDuration = 3, _andryDuration = 3, _happyDuration = 3, _sadDuration = 3; // seconds
    // If the list is empty, ice goes on every MeshRenderer under the animator's object.
    std::vector<Ref<Renderer>> _renderers;
    Ref<Animator> _animator;
    std::string _idleAnimationTrigger = "Idle", _angryAnimationTrigger = "Angry", _happyAnimationTrigger = "Happy",
                _sadAnimationTrigger = "Sad", _electrocutedAnimationTrigger = "Electrocuted";
    std::string _nameKey;
    // May be left empty; the label then hangs on his own transform.
    Ref<::Transform> _rootBillboard;
    bool _isNameShowed = true;
    Ref<Renderer> skinRenderer;
    std::vector<Skin> skins;
    // Optional. Without it the idle clip isn't played, as its events are what start it.
    Ref<AnimationHandler> _animationHandler;
    AudioEventReference _angryClip, _idleClip, _happyClip, _sadClip;

    NpcStateMachine _stateMachine;
    // Built once in Begin and used again for each mood, so Enter has to reset whatever a state
    // remembers.
    std::unique_ptr<INpcState> _idleState, _frozenState, _shockedState, _angryState, _happyState, _sadState,
        _thrownState;
    // Empty until SpawnBillboard delivers the label, and again once OnPush has given it back.
    Ref<View> _billboard;
    Service<InputSystem> _inputSystem{this};
    Service<ViewPool> _viewPool{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerControllerNew> _playerController{this};
    BOOST_DESCRIBE_CLASS(Npc, (View), (), (),
        (_freezeDuration, _shockDuration, _andryDuration, _happyDuration, _sadDuration, _renderers, _animator,
            _idleAnimationTrigger, _angryAnimationTrigger, _happyAnimationTrigger, _sadAnimationTrigger,
            _electrocutedAnimationTrigger, _nameKey, _rootBillboard, _isNameShowed, skinRenderer, skins,
            _animationHandler, _angryClip, _idleClip, _happyClip, _sadClip))
};
