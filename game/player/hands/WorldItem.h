#pragma once

#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"
#include "game/player/PlayerIK.h"
#include "game/player/hands/ItemSize.h"

#include "engine/ui/Pointers.h"

class AnalyticProvider;
class BackpackItem;
class HudHandler;
class InputSystem;
class ItemsReferencesMediator;
class PlayerAction;
class PlayerAnimation;
class PlayerControllerNew;
class PlayerInteractSystem;
class PlayerStateHolder;
class Rigidbody;
struct IWindowHandler;
struct PlayerInteractSystemSettings;

// A thing that the player can take into his hands, or into the inventory when it is one of its items; it knows its pose
// there and where the hands and fingers go. Thrown hard, it hits.
class WorldItem : public HighlightableObject, public IInteractable, public IPointerClick
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnContact(const Contact& contact) override;
    void OnStart() override;
    void OnFixedStep() override;
    virtual void OnItemTake() {} // taken as a plain thing

    void TakeItemAnimation();
    void TakeItemLogic();
    void PlaceItemLogic(); // into the hands, as it is to be held

    // Whether he has had it: from then on it comes back to him from where he can't get at it.
    void SetOwned(bool isOwned);

    ::Rigidbody* Rigidbody() const;
    const Vector3& FlyingVelocity() const { return _velocity; } // as it was before it touched anything in this step
    void CreateRigidBody();

    // For whoever authors a thing: keeps how it, the hands and the fingers are placed right now.
    void SaveFingers();
    void SaveLeftHand() { SaveAnchor(_leftAnchor, leftPos, leftRot); }
    void SaveRightHand() { SaveAnchor(_rightAnchor, rightPos, rightRot); }

    ::ItemSize ItemSize = ::ItemSize::None;
    bool IsTakeAllowed = true; // false: it can only be used
    bool IgnoreChildInteraction = false; // else usable things below it come first

private:
    bool ForwardToChildren();
    void TakeRegularItem();
    void TakeInHand(); // pose and clips
    void StopBlinking();
    void LookAfter(::Rigidbody& body); // what he has let go
    bool LiesInWait() const;
    void ReturnToPlayer(::Rigidbody& body); // nobody could fetch it
    bool IsTakeable() const;
    static void SaveAnchor(const Ref<::SceneObject>& anchor, Vector3& position, Vector3& rotation);

    Ref<::SceneObject> _leftAnchor, _rightAnchor; // where the hands grip
    FingerTransforms _left, _right;
    Vector3 itemPos, itemRot; // in the hand
    Vector3 leftPos, leftRot, rightPos, rightRot; // of the anchors, while held
    bool destroyRigidBodyOnStart = false;
    bool _isInteracting = false;
    Vector3 _velocity;
    bool _isOwned = false;
    double _nextLook = 0;
    std::optional<Vector3> _eye; // his, from where he let it go or could take it
    mutable Ref<::Rigidbody> _rigidbody; // looked up once
    float hitSpeed = 4; // metres per second; what is faster hurts

    Service<IWindowHandler> _windowHandler{this};
    Service<HudHandler> _hudHandler{this};
    Service<ItemsReferencesMediator> _referencesMediator{this};
    Service<PlayerAction> _playerAction{this};
    OptionalService<PlayerControllerNew> _playerController{this};
    OptionalService<PlayerInteractSystem> _playerInteractSystem{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    OptionalService<PlayerInteractSystemSettings> _settings{this};
    Service<AnalyticProvider> _analyticProvider{this};

    BOOST_DESCRIBE_CLASS(WorldItem, (HighlightableObject), (ItemSize, IsTakeAllowed, IgnoreChildInteraction), (),
        (_leftAnchor, _rightAnchor, _left, _right, itemPos, itemRot, leftPos, leftRot, rightPos, rightRot,
            destroyRigidBodyOnStart, hitSpeed))
};
