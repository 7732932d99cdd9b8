#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Occupants.h"
#include "engine/render/SpriteRenderer.h"
#include "game/inventory/Damageable.h"
#include "game/level/MinigamesMediator.h"
#include "game/levels/LevelConditions.h"
#include "game/player/hands/HeldItem.h"
#include "game/player/hands/WorldItem.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/ui/framework/View.h"

enum class ItemType;

class CrossSceneObjectsHolder;
class ItemsHolder;
class LevelSpawner;
class LockDataHolder;
class NpcLevelSpawner;
struct IAudioSystem;
struct IMinigameFacade;
struct IWindowHandler;

// Switches the cameras around Rovere's roof off: by its wires, or by a shot that opens alien locks.
class RovereCamerasControlBox : public HighlightableObject,
                                public IInteractable,
                                public IQuestActivatingObject,
                                public IBulletDamageable
{
public:
    void OnStart() override;
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void HandleBulletHit(BulletAttribute attributes) override;
    bool IsActivated() const override { return _isActivated; } // the cameras watch

private:
    void Deactivate();

    std::vector<std::string> camerasCrossSceneNames;
    std::string lockUid; // under which it stays off after a restart
    bool _isActivated = true;
    std::unique_ptr<MinigameData> _game;
    Service<InputSystem> _inputSystem{this};
    Service<MinigamesMediator> _minigamesMediator{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    Service<LockDataHolder> _lockDataHolder{this};
    BOOST_DESCRIBE_CLASS(RovereCamerasControlBox, (HighlightableObject), (), (), (camerasCrossSceneNames, lockUid))
};

// The platform up to the roof comes down for whoever puts a key card into its switch.
class RoverePlatformBaseView : public View
{
public:
    RoverePlatformBaseView();
    void Inject();

private:
    void HandleStateChange();
    void HandleInteracted() { UseSwitch(); }
    Task<> UseSwitch();
    void HandlePlayer(SceneObject&);
    void LowerPlatform();

    Ref<InteractableFlow> keyCardSwitch; // "CamerasActive", "AwaitingKey", "Unlocked"
    Ref<SceneObject> keyCardObject;
    Ref<ClipPlayer> platformAnimation; // once it is down
    ItemType keyItem{};
    float platformLoweredY = 0, platformMoveTime = 3; // metres in the world, seconds
    Ref<SceneObject> loweredNavmeshLinks, navMeshSurfaceHolder; // there only while it is down
    std::string lockUid; // under which it is saved that the card was given
    Ref<SceneObject> _platform;
    bool _isLowered = false, _isUsed = false;
    Occupants _player;
    Service<LockDataHolder> _lockDataHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    Service<LevelSpawner> _levelSpawner{this};
    BOOST_DESCRIBE_CLASS(RoverePlatformBaseView, (View), (), (),
        (keyCardSwitch, keyCardObject, platformAnimation, keyItem, platformLoweredY, platformMoveTime,
            loweredNavmeshLinks, navMeshSurfaceHolder, lockUid))
};

// What the robot cats' quest wants of its machines.
class RovereMachine : public Component, public IQuestDataObserver<QuestStatus>
{
public:
    static constexpr int QuestId = 12;
    void OnDestroy() override;

protected:
    void Prepare(ItemType type); // that it wants; the quest's status is told at once
    bool WasServed() const; // in an earlier visit
    // False: he hasn't got it, or is already giving it. Saved as served before it is gone.
    Task<bool> TakeFromPlayer(ItemType type);

    Ref<InteractableFlow> interactable;
    std::string lockUid; // under which it is saved that it got its thing
    bool _isUsed = false;
    Service<QuestStatusHolder> _questStatusHolder{this};
    Service<LockDataHolder> _lockDataHolder{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<LevelSpawner> _levelSpawner{this};
    BOOST_DESCRIBE_CLASS(RovereMachine, (), (), (interactable, lockUid), ())
};

class RovereRobocatGenerator : public RovereMachine
{
public:
    void Inject();
    void Update(int id, const QuestStatus& status) override;
    void OnStart() override;

private:
    void SetState(const std::string& state, bool isUsable);
    void ApplyState();
    void HandleInteracted() { Refuel(); }
    Task<> Refuel();
    Routine PourFuel();
    void Hum();

    std::vector<Ref<SceneObject>> workingEffects;
    ItemType fuelItem{};
    std::shared_ptr<Work> _soundRoutine;
    BOOST_DESCRIBE_CLASS(RovereRobocatGenerator, (RovereMachine), (), (), (workingEffects, fuelItem))
};

// A lamp on the computer's front.
class RovereRobocatComputerScreen;

// Wants fuel for its generator and a memory chip; then its button starts the robot cats.
class RovereRobocatComputer : public RovereMachine
{
public:
    enum Status // flags
    {
        None = 0,
        Fuel = 1,
        Memory = 2,
        QuestCompleted = 4,
        QuestStarted = 8
    };
    BOOST_DESCRIBE_NESTED_ENUM(Status, None, Fuel, Memory, QuestCompleted, QuestStarted)

    void Inject(std::vector<IMinigameFacade*> facades);
    void Update(int id, const QuestStatus& status) override;
    void UpdateHud();
    void OnStart() override;

private:
    void Add(Status flag) { _status = Status(_status | flag); }
    bool Has(int flags) const { return (flags & ~_status) == 0; }
    void HandleGenerator();
    void HandleInteracted() { Use(); }
    Task<> Use();
    Task<> Insert();
    void UpdateView();

    std::vector<Ref<RovereRobocatComputerScreen>> screens;
    Ref<ClipPlayer> buttonLidAnimation;
    ItemType memoryChipItem{};
    IMinigameFacade* _minigameFacade = nullptr;
    Ref<InteractableFlow> _generator;
    Status _status = None;
    bool _isButtonLidOpen = false, _isInitialized = false;
    Service<InputSystem> _inputSystem{this};
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    BOOST_DESCRIBE_CLASS(RovereRobocatComputer, (RovereMachine), (), (), (screens, buttonLidAnimation, memoryChipItem))
};

class RovereRobocatComputerScreen : public Component
{
public:
    void UpdateState(RovereRobocatComputer::Status status);

private:
    Ref<SpriteRenderer> spriteRenderer;
    Color colorActive, colorInactive;
    std::vector<RovereRobocatComputer::Status> activeOnStatus; // all of them
    BOOST_DESCRIBE_CLASS(
        RovereRobocatComputerScreen, (), (), (), (spriteRenderer, colorActive, colorInactive, activeOnStatus))
};

// Their clips call these.
class RovereRobocatRoofView : public Component
{
public:
    void Sound();

private:
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(RovereRobocatRoofView, (), (Sound), (), ())
};
class RovereRobocatSparkEffect : public Component
{
public:
    void SoundEvent();

private:
    Ref<Transform> soundSource;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(RovereRobocatSparkEffect, (), (SoundEvent), (), (soundSource))
};

// A heavy thing that rings when it is lifted: the Ridazizu comes. Left lying on its side it rights itself.
class RovereWorldItem : public WorldItem, public IItemThrowHandler
{
public:
    void Inject();
    void OnFrame() override;
    void OnItemTake() override;
    void OnItemThrown() override;

private:
    void Hold();
    void Rest();
    void SetMass(float mass);
    void StopReset();
    Routine Reset();

    float resetTime = 2, resetHeight = 0.5f, resetAngle = 45; // seconds, metres, degrees
    float massInWorld = 15, massInHands = 2;
    Ref<Transform> itemVisual;
    Vector3 itemVisualInHandsOffset, _itemVisualDefaultPosition;
    std::shared_ptr<Work> _resetRoutine;
    bool _calledRidazizu = false;
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerInteractSystem> _hands{this};
    BOOST_DESCRIBE_CLASS(RovereWorldItem, (WorldItem), (), (),
        (resetTime, resetHeight, resetAngle, massInWorld, massInHands, itemVisual, itemVisualInHandsOffset))
};
