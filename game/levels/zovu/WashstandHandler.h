/*
 * Declares the parts of the duck puzzle, which are joined by signals one way and calls the other.
 * A placement knows nothing of the washstand: WashstandHandler listens to it, locks it and tells
 * the guards, while CrownSign listens to WashstandHandler. Placing a duck, a guard's moment and
 * the sign's blink last longer than one call, so a flag or a handle beside each keeps track of the
 * run.
 */
#pragma once

#include "engine/render/SpriteRenderer.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"

class Animator;
class Collider;
class Duck;
class InputSystem;
class Item;
class InteractableFlow;
class ItemsHolder;
class ItemsReferencesMediator;
class PlayerInteractSystem;
enum class ItemType;
struct IAudioSystem;
struct ILoader;

// One place for a duck.
class WashstandPlacement : public HighlightableObject, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    // Starts the task and returns; PlaceDuck checks for itself whether it may go on.
    void Interact() override { PlaceDuck(); }
    void UpdateHud() override;
    void SetIsComplete(bool isComplete) { _isComplete = isComplete; } // nobody uses it again
    // Null while the place is free.
    Duck* PlacedDuck() const { return _placedDuck.Get(); }
    bool IsFree() const { return !_placedDuck; }
    // Raised once _placedDuck is up to date: set for the first, empty for the second.
    Signal<Duck&> OnDuckPlaced, OnDuckTaken;

    void OnStart() override;

private:
    Task<> FindDuck();
    Task<> PlaceDuck();
    Item* FindItem(const Duck* inHands) const;
    bool IsCanInteract() const;
    void Accept(Duck& duck);
    void HandleTaken(Duck& duck);
    void SetAimable(bool isAimable);

    Ref<Duck> _placedDuck;
    // _isUsed holds only while PlaceDuck waits for the item's reference; _isComplete is set by
    // WashstandHandler.
    bool _isComplete = false, _isUsed = false;
    Service<ItemsHolder> _itemsHolder{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<PlayerInteractSystem> _playerInteractSystem{this};
    Service<InputSystem> _inputSystem{this};
    Service<ILoader> _loader{this};
    BOOST_DESCRIBE_CLASS(WashstandPlacement, (HighlightableObject), (), (), ())
};

// A guard in the sewer's row.
class SecurityDuck : public Component
{
public:
    void Open(); // also ends a moment
    void Close();
    void TempOpen(); // for a moment, if it is closed

private:
    Routine OpenForAMoment();
    Ref<Animator> _animator;
    // Set only while OpenForAMoment runs; Open() needs it to stop that.
    std::shared_ptr<Work> _moment;
    BOOST_DESCRIBE_CLASS(SecurityDuck, (), (), (), (_animator))
};

// The row of guards: it makes way for two king ducks, and frowns on any other.
class SecurityDucksHandler : public Component
{
public:
    // The duck is the one just placed; isComplete matters only when it is a king duck.
    void SetState(bool isComplete, const Duck* duck);
    void OnWake() override;
    void OnTriggerEnter(Collider&) override { Quack("event:/GeneralCity/Sewerage/Duck/DuckIdle"); }

private:
    void HandleStateChange();
    void OpenRow();
    void Quack(const std::string& path) const;

    Ref<InteractableFlow> _interactable;
    std::vector<Ref<SecurityDuck>> _securityDucks;
    // Bars the way until the row opens.
    Ref<Collider> _blockCollider;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(SecurityDucksHandler, (), (), (), (_interactable, _securityDucks, _blockCollider))
};

// The washstand that wants two king ducks.
class WashstandHandler : public Component
{
public:
    // Goes by king ducks only, so two plain ducks leave it false.
    bool IsComplete() const { return _currentDucksCount == 2; }
    // Null before the first duck; taking a duck away does not reset it.
    const Duck* LastDuck() const { return _lastDuck.Get(); }
    Signal<> OnDuckPlaced; // after each duck

    void OnWake() override;
    void CheckAuthored(const JsonIn& in) const override;

protected:
    int _currentDucksCount = 0; // king ducks

private:
    void HandlePlaced(Duck& duck);
    void HandleTaken(Duck& duck);

    std::vector<Ref<WashstandPlacement>> _placements; // two of them
    Ref<SecurityDucksHandler> _securityDucks;
    Ref<Duck> _lastDuck;
    BOOST_DESCRIBE_CLASS(WashstandHandler, (), (), (), (_placements, _securityDucks))
};

// Tells by its colour what the washstand thinks of a duck.
class CrownSign : public Component
{
public:
    void OnWake() override;

private:
    void HandleStateChange();
    void HandlePlaced();
    Routine Blink(Color color);
    void SetColor(const Color& color);

    Ref<WashstandHandler> _washstandHandler;
    Ref<Renderer> _renderer;
    Ref<InteractableFlow> _interactable;
    // May be unset; then only the material is coloured.
    Ref<SpriteRenderer> _emissiveSprite;
    float _blinkTime = 2; // seconds
    std::shared_ptr<Material> _material;
    Color _startColor;
    // The latest blink, swapped for null whenever it is stopped.
    std::shared_ptr<Work> _blinking;
    BOOST_DESCRIBE_CLASS(
        CrownSign, (), (), (), (_washstandHandler, _renderer, _interactable, _emissiveSprite, _blinkTime))
};
