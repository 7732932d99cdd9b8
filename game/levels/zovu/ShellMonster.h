/*
 * Declares the creature's saved record, the holder that guards it and the view that acts it out.
 * The view reads the state from the holder and changes it only through SetState, whose signal then
 * brings the change back to the view. What the record does not keep is the reward object and the
 * two player flags, which belong to the view and cover the time between giving the reward and
 * shutting.
 */
#pragma once

#include "game/data/DataHolder.h"
#include "game/ui/framework/View.h"

class BackpackItem;
class Collider;
class ColliderHandler;
class CollisionProvider;
class InteractableFlow;
class ItemsHolder;
class ItemsReferencesMediator;
class LevelSpawner;
enum class ItemType;
struct IAudioSystem;
struct IClipHolder;
struct IInventoryProvider;
struct ILoader;

struct ShellMonsterData
{
    std::string State; // "Closed", "Opened", "Disabled"
    bool operator==(const ShellMonsterData&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShellMonsterData, (), (State))

// One record for all games and modes.
class ShellMonsterDataHolder : public Extends<DataHolder<ShellMonsterData>>
{
public:
    using Extends::Extends;
    // A new record starts in the only state in which the creature accepts food by hand.
    ShellMonsterData CreateDefault() const override { return {"Closed"}; }
    // Returns a reference into the record, so its text changes with the next SetState; Begin makes
    // a copy before passing it on.
    const std::string& State() { return Data().State; }
    void SetState(const std::string& state); // told when it changes
    // The string lives only as long as the signal is being raised; a listener that needs it later
    // must copy it.
    Signal<const std::string&> StateUpdated;
};

// A creature in a shell that opens for what it likes to eat, gives a thing for it, once, and shuts for good.
class ShellMonsterView : public View
{
public:
    void CheckAuthored(const JsonIn& in) const override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Task<> Begin();
    // Carries a change from the record to the flow and the shell; HandleFlowState carries one the
    // other way.
    void HandleStateUpdated(const std::string& state);
    void HandleFlowState();
    void HandleInteract();
    void HandleInZone(Collider& collider);
    void HandlePickUp(BackpackItem& item);
    void HandleEntered(Collider& collider);
    void HandleLeft(Collider& collider);
    void Close();
    void Open();
    void Disable();
    // The optional callback runs when the turn is complete.
    void Turn(const Vector3& angle, std::function<void()> then = {});
    Task<> SpawnRewardItem();
    void StopIdle();
    void Play(const char* path) const;

    ItemType needItemType{}, rewardItemType{};
    Ref<InteractableFlow> interactableFlow;
    Ref<Transform> itemZone, rewardPos, topPartShell, cloud;
    Ref<ColliderHandler> colliderHandler;
    Ref<CollisionProvider> insideTrigger;
    float animationDuration = 1; // seconds
    Vector3 openAngle, closedAngle; // degrees
    // Null until Begin has seen the level loaded, hence the checks before each use.
    std::shared_ptr<IClipHolder> _idleClip;
    Ref<BackpackItem> _reward; // that it gave; only its taking counts
    // Both matter for shutting: the reward must be taken and the player must be out. Once
    // _playerTakesItem is true, the view does not reset it.
    bool _playerInTrigger = false, _playerTakesItem = false;
    Service<ItemsHolder> _itemsHolder{this};
    Service<IInventoryProvider> _inventoryProvider{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<ShellMonsterDataHolder> _dataHolder{this};
    Service<ILoader> _loader{this};
    Service<LevelSpawner> _levelSpawner{this};
    // Only authored members are listed; the clip, the reward, the flags and the services are left
    // out of reflection.
    BOOST_DESCRIBE_CLASS(ShellMonsterView, (View), (), (),
        (needItemType, rewardItemType, interactableFlow, itemZone, rewardPos, topPartShell, cloud, colliderHandler,
            insideTrigger, animationDuration, openAngle, closedAngle))
};
