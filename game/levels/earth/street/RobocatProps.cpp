/*
 * Runs the machines and props around Rovere's roof: a camera box, a platform lowered by a key
 * card, a generator wanting fuel, a computer wanting a memory chip, and a heavy item that draws
 * the Ridazizu. What was given or switched off is saved under a lockUid, from which the next start
 * restores it. Events link the parts: quest 12 reports its status to generator and computer, and
 * the generator's "HasFuel" state gives the computer its Fuel flag. Each giving marks itself in
 * use and saves before it waits for the item's removal, so a second press takes no second item.
 */
#include "game/levels/earth/street/RobocatProps.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/hazards/SecurityCameraController.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/minigames/IMinigameFacade.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(RovereCamerasControlBox)
REGISTER_COMPONENT(RoverePlatformBaseView)
REGISTER_COMPONENT(RovereRobocatGenerator)
REGISTER_COMPONENT(RovereRobocatComputer)
REGISTER_COMPONENT(RovereRobocatComputerScreen)
REGISTER_COMPONENT(RovereRobocatRoofView)
REGISTER_COMPONENT(RovereRobocatSparkEffect)
REGISTER_COMPONENT(RovereWorldItem)

void RovereCamerasControlBox::OnStart()
{
    // The lock remembers only that the box is off, so after a restart Deactivate must disable the
    // cameras again.
    if (_lockDataHolder->IsUnlocked(lockUid))
        Deactivate();
}

void RovereCamerasControlBox::Interact()
{
    if (!_isActivated || _windowHandler->IsOpenOrOpening(WindowType::MiniGameWiresRovere))
        return;
    // The mediator gets a reference, so the box owns the data while the game runs. The window
    // check above keeps a second press from replacing it under an open game.
    _game = std::make_unique<MinigameData>();
    _game->OnComplete.Add(this, &RovereCamerasControlBox::Deactivate);
    _minigamesMediator->StartMiniGame(WindowType::MiniGameWiresRovere, *_game);
}

void RovereCamerasControlBox::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(_isActivated ? SpecialButtonStates::Interact : SpecialButtonStates::Inactive);
}

void RovereCamerasControlBox::HandleBulletHit(BulletAttribute attributes)
{
    // A shot skips the wires. Should their game be open just then, its OnComplete finds the box
    // already off and changes nothing.
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::OpenAlienLock))
        Deactivate();
}

void RovereCamerasControlBox::Deactivate()
{
    // The flag falls before anything else happens, so listeners of OnStateChange already see the
    // box off, and a second call raises nothing.
    if (!std::exchange(_isActivated, false))
        return;
    if (!_lockDataHolder->IsUnlocked(lockUid))
        _lockDataHolder->SaveOpenAtOnce(lockUid);
    // The cameras are looked up by name in other scenes; a name without an object, or an object
    // without a camera, is passed over.
    for (const std::string& name : camerasCrossSceneNames)
        if (auto* object = _crossSceneObjectsHolder->Get<::SceneObject>(name))
            if (auto* camera = object->Find<SecurityCameraController>())
                camera->DisableCamera();
    OnStateChange.Raise();
}

RoverePlatformBaseView::RoverePlatformBaseView()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, &RoverePlatformBaseView::HandlePlayer);
}

void RoverePlatformBaseView::Inject()
{
    // Found by name in another scene. If it isn't there, _platform stays empty and LowerPlatform
    // does nothing.
    _platform = _crossSceneObjectsHolder->Get<SceneObject>("RoverePlatform");
    keyCardSwitch->OnStateChange.Add(this, &RoverePlatformBaseView::HandleStateChange);
    keyCardSwitch->OnInteracted.Add(this, &RoverePlatformBaseView::HandleInteracted);
    loweredNavmeshLinks->SetActive(false);
    navMeshSurfaceHolder->SetActive(false);
    // A card that was given in an earlier visit must not lie in the level again.
    if (_lockDataHolder->IsUnlocked(lockUid))
        _levelSpawner->Remove(keyItem);
}

void RoverePlatformBaseView::HandleStateChange()
{
    if (keyCardSwitch->State() == "AwaitingKey" && !lockUid.empty() && _lockDataHolder->IsUnlocked(lockUid))
        return keyCardSwitch->SetState("Unlocked"); // the card was given, and then the game ended
    keyCardObject->SetActive(keyCardSwitch->State() == "Unlocked");
}

Task<> RoverePlatformBaseView::UseSwitch()
{
    // This state only gets its hint: the next check ends the method for it, as it does silently
    // for "Unlocked".
    if (keyCardSwitch->State() == "CamerasActive")
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::ROVERE_TASK_3());
    if (keyCardSwitch->State() != "AwaitingKey" || _isUsed)
        co_return;
    if (!_itemsHolder->CanTakeFromInventory(keyItem))
    {
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::USE_NEED_KEYCARD());
        co_return;
    }
    _isUsed = true; // a second use doesn't take a second card
    // Saved before the card is gone: if the game ends during the wait, the next visit finds the
    // lock open, and HandleStateChange goes from "AwaitingKey" straight to "Unlocked".
    _lockDataHolder->SaveOpenAtOnce(lockUid);
    co_await _itemsReferencesMediator->RemoveFromInventory(keyItem);
    keyCardSwitch->SetState("Unlocked");
    _audioSystem->PlaySound3DAtTransform(
        "event:/GeneralCity/ViruvArcSounds/RoverePlatformKey", keyCardSwitch->GetTransform());
    // Called here as well as in HandlePlayer, because a player who already stands in the zone
    // won't enter it again.
    LowerPlatform();
}

void RoverePlatformBaseView::HandlePlayer(SceneObject&)
{
    // For a switch that was unlocked before he came, as after a restart: his arrival is enough to
    // bring the platform down.
    if (keyCardSwitch->State() == "Unlocked")
        LowerPlatform();
}

void RoverePlatformBaseView::LowerPlatform()
{
    // The order matters: without a platform the exchange isn't reached and _isLowered stays false.
    // Afterwards the switch and the zone can both call this, and the platform moves once.
    if (!_platform || std::exchange(_isLowered, true))
        return;
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/ViruvArcSounds/RoverePlatformMove", *_platform);
    // Axis 1 is y, so x and z stay as they are; with the default time the way down takes 3
    // seconds.
    Tween::MoveAxis(*_platform, 1, platformLoweredY, platformMoveTime)
        .OnComplete(
            [self = Ref(this)]
            {
                // The view may be destroyed while the platform still moves, so the callback holds
                // a Ref and checks it.
                if (!self)
                    return;
                if (self->platformAnimation)
                    self->platformAnimation->Play();
                // Inject switched these off. They come on only at the end of the move, so that no
                // one is led over a platform still on its way.
                self->loweredNavmeshLinks->SetActive(true);
                self->navMeshSurfaceHolder->SetActive(true);
            });
}

void RovereMachine::Prepare(ItemType type)
{
    if (WasServed())
        _levelSpawner->Remove(type);
    // Must come last: the status is told at once, so Update runs inside this call and needs the
    // members it uses to be ready.
    _questStatusHolder->Attach(QuestId, *this);
}

void RovereMachine::OnDestroy()
{
    // At shutdown the holder may be gone before its observers, and then there is nothing to detach
    // from.
    if (_questStatusHolder.Get() != nullptr)
        _questStatusHolder->Detach(QuestId, *this);
}

bool RovereMachine::WasServed() const { return !lockUid.empty() && _lockDataHolder->IsUnlocked(lockUid); }

Task<bool> RovereMachine::TakeFromPlayer(ItemType type)
{
    // The flag covers the time of the wait below, in which the item may still count as his and a
    // second press would pass the inventory check.
    if (_isUsed || !_itemsHolder->CanTakeFromInventory(type))
        co_return false;
    _isUsed = true;
    _lockDataHolder->SaveOpenAtOnce(lockUid);
    co_await _itemsReferencesMediator->RemoveFromInventory(type);
    // Released again, because from here on the machine's own state or flag turns further givings
    // away.
    _isUsed = false;
    co_return true;
}

void RovereRobocatGenerator::Inject()
{
    // Disabled before Prepare, whose Update may enable it; the other way round, an accepted quest
    // would leave the generator unusable.
    interactable->SetEnabled(false);
    interactable->OnInteracted.Add(this, &RovereRobocatGenerator::HandleInteracted);
    Prepare(fuelItem);
}

void RovereRobocatGenerator::Update(int, const QuestStatus& status)
{
    if (WasServed() || status == QuestStatus::Completed) // the quest is accepted anew at each start of the level
        SetState("HasFuel", false);
    else if (status == QuestStatus::Accepted)
        SetState("NoFuel", true);
    else
        SetState("Inactive", false);
}

void RovereRobocatGenerator::SetState(const std::string& state, bool isUsable)
{
    interactable->SetState(state);
    interactable->SetEnabled(isUsable);
}

void RovereRobocatGenerator::OnStart()
{
    // Update has already set a state during Inject, before this subscription, so ApplyState is
    // called once by hand to catch up.
    interactable->OnStateChange.Add(this, &RovereRobocatGenerator::ApplyState);
    ApplyState();
}

void RovereRobocatGenerator::ApplyState()
{
    const bool works = interactable->State() == "HasFuel";
    for (const Ref<SceneObject>& each : workingEffects)
        if (each)
            each->SetActive(works);
    // While the fuel is pouring, PourFuel starts the hum itself; humming here too would play it
    // twice.
    if (works && _soundRoutine == nullptr)
        Hum();
}

void RovereRobocatGenerator::Hum()
{
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/ViruvArcSounds/RovereGeneratorIdle", GetTransform());
}

Task<> RovereRobocatGenerator::Refuel()
{
    if (interactable->State() != "NoFuel" || _isUsed)
        co_return;
    // Asked here although TakeFromPlayer asks again: that one only returns false, and the player
    // should be told what is missing.
    if (!_itemsHolder->CanTakeFromInventory(fuelItem))
    {
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::USE_NEED_FUEL());
        co_return;
    }
    // Started before the item is taken, so that _soundRoutine is set when "HasFuel" reaches
    // ApplyState. If the removal takes 1 second, the effects start then and the hum follows at 2.5
    // seconds.
    _soundRoutine = StartRoutine(PourFuel());
    if (!co_await TakeFromPlayer(fuelItem))
        co_return;
    SetState("HasFuel", false);
}

Routine RovereRobocatGenerator::PourFuel()
{
    _audioSystem->PlaySound("event:/GeneralCity/ViruvArcSounds/RovereGeneratorFuel");
    co_await Seconds(2.5f);
    Hum();
    // Cleared so that a later ApplyState may start the hum again.
    _soundRoutine = nullptr;
}

void RovereRobocatComputer::Inject(std::vector<IMinigameFacade*> facades)
{
    const auto game = std::find_if(facades.begin(), facades.end(),
        [](const IMinigameFacade* each) { return each->Type() == FacadeMinigame::Robocat; });
    // Without a facade for this game the button still clicks, but Use starts nothing.
    _minigameFacade = game == facades.end() ? nullptr : *game;
    if (auto* generator = _crossSceneObjectsHolder->Get<SceneObject>("RovereGenerator"))
        _generator = generator->Find<InteractableFlow>();
    if (_generator)
        _generator->OnStateChange.Add(this, &RovereRobocatComputer::HandleGenerator);
    interactable->OnInteracted.Add(this, &RovereRobocatComputer::HandleInteracted);
    Prepare(memoryChipItem);
    // Comes after Prepare on purpose: a quest status of None told in there resets _status and
    // would wipe the Memory flag out.
    if (WasServed())
    {
        Add(Memory);
        interactable->SetState("HasMemory");
    }
}

void RovereRobocatComputer::OnStart()
{
    // The generator may have reached "HasFuel" before this computer subscribed, so its state is
    // read once here.
    HandleGenerator();
    UpdateView();
    _isInitialized = true;
}

void RovereRobocatComputer::HandleGenerator()
{
    if (!_generator || _generator->State() != "HasFuel" || Has(Fuel))
        return;
    Add(Fuel);
    UpdateView();
}

void RovereRobocatComputer::Update(int, const QuestStatus& status)
{
    const Status before = _status;
    // None clears all flags, those for fuel and chip included, while the other statuses only add
    // theirs.
    if (status == QuestStatus::None)
        _status = None;
    if (status == QuestStatus::Completed)
        Add(QuestCompleted);
    if (status == QuestStatus::Accepted)
        Add(QuestStarted);
    // Before OnStart the flags are only collected; OnStart then draws them in one go.
    if (_isInitialized && _status != before)
        UpdateView();
}

void RovereRobocatComputer::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(
        _status != None ? SpecialButtonStates::Interact : SpecialButtonStates::Inactive);
}

void RovereRobocatComputer::UpdateView()
{
    for (const Ref<RovereRobocatComputerScreen>& each : screens)
        each->UpdateState(_status);
    // Has wants both flags: status 9 (QuestStarted and Fuel) leaves the lid shut, status 11 opens
    // it. The exchange is reached only then, so the lid plays and sounds once.
    if (Has(Fuel | Memory) && !std::exchange(_isButtonLidOpen, true))
    {
        buttonLidAnimation->Play();
        _audioSystem->PlaySound("event:/GeneralCity/ViruvArcSounds/RovereButtonOpen");
    }
    interactable->SetEnabled(_status != None);
}

Task<> RovereRobocatComputer::Use()
{
    // A completed quest makes the button work even without the flags for fuel and chip. Before
    // that, a press counts as an attempt to insert something.
    if (!Has(QuestCompleted) && !Has(Fuel | Memory))
    {
        co_await Insert();
        co_return;
    }
    _audioSystem->PlaySound("event:/GeneralCity/ViruvArcSounds/RovereButtonPush");
    if (Has(QuestCompleted) && _minigameFacade != nullptr)
        co_await _minigameFacade->StartGame();
}

Task<> RovereRobocatComputer::Insert()
{
    // During the removal TakeFromPlayer would return false, and the player would be told to bring
    // the chip he is just giving.
    if (_isUsed)
        co_return;
    if (!Has(Memory) && co_await TakeFromPlayer(memoryChipItem))
    {
        Add(Memory);
        _audioSystem->PlaySound("event:/GeneralCity/ViruvArcSounds/RovereMemoryChip");
        interactable->SetState("HasMemory");
        UpdateView();
        co_return;
    }
    // Reached with the chip in place but no fuel, or with no chip to give. Fuel is asked for
    // first, so the memory hint appears only once the generator runs.
    _windowHandler->OpenWindow(WindowType::PopupText,
        Has(Fuel) ? LocalizationTerms::USE_ROBOCAT_NEED_MEMORY() : LocalizationTerms::USE_ROBOCAT_NEED_FUEL());
}

void RovereRobocatComputerScreen::UpdateState(RovereRobocatComputer::Status status)
{
    // Each listed flag must be set: with status 3, a lamp for Fuel and Memory is lit, one for Fuel
    // and QuestCompleted is not. An empty list is lit always.
    const bool isActive
        = std::all_of(activeOnStatus.begin(), activeOnStatus.end(), [&](auto flag) { return (status & flag) != 0; });
    spriteRenderer->color = isActive ? colorActive : colorInactive;
}

void RovereRobocatRoofView::Sound()
{
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/ViruvArcSounds/RovereRobocatIdle", GetTransform());
}

void RovereRobocatSparkEffect::SoundEvent()
{
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/ViruvArcSounds/RovereGeneratorSpark", *soundSource);
}

void RovereWorldItem::Inject() { _itemVisualDefaultPosition = itemVisual->GetLocalPosition(); }

void RovereWorldItem::OnItemTake()
{
    // Counted from the stored resting position, not the present one, so that repeated lifting
    // doesn't add the offset up.
    itemVisual->SetLocalPosition(_itemVisualDefaultPosition + itemVisualInHandsOffset);
}

void RovereWorldItem::OnItemThrown()
{
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/ViruvArcSounds/RovereThrowNoise", GetTransform());
    itemVisual->SetLocalPosition(_itemVisualDefaultPosition);
}

void RovereWorldItem::OnFrame()
{
    if (_hands->ItemInHands() == &GetObject())
        Hold();
    else
        Rest();
}

void RovereWorldItem::Hold()
{
    // Called once per lift, from where the item is at that moment; Rest arms it again. The flag is
    // set even if no Ridazizu is there, so one that appears later isn't called until the next
    // lift.
    if (!std::exchange(_calledRidazizu, true))
        if (auto* hunter = _npcLevelSpawner->Ridazizu())
            hunter->StartWalkToNoise(GetTransform().GetPosition(), NoiseSource::DetectPlayer);
    SetMass(massInHands);
    StopReset();
}

void RovereWorldItem::Rest()
{
    _calledRidazizu = false;
    auto* body = Rigidbody();
    if (body == nullptr)
        return;
    SetMass(massInWorld);
    constexpr float still = 0.05f; // metres or radians a second
    // Still moving, so it may yet land upright: the countdown is dropped and begins anew once the
    // item lies still.
    if (body->GetVelocity().Length() > still || body->GetAngularVelocity().Length() > still)
        return StopReset();
    // The angle between the item's own up and the world's: on its side it is 90, above the default
    // 45, and the reset starts; leaning at 30 it is left alone.
    const float tilt = Angle(GetTransform().GetRotation() * Vector3{0, 1, 0}, {0, 1, 0});
    if (tilt > resetAngle && _resetRoutine == nullptr)
        _resetRoutine = StartRoutine(Reset());
}

// Once: each change wakes the body, which then never comes to rest.
void RovereWorldItem::SetMass(float mass)
{
    if (auto* body = Rigidbody(); body != nullptr && body->GetMass() != mass)
        body->SetMass(mass);
}

void RovereWorldItem::StopReset() { StopRoutine(std::exchange(_resetRoutine, nullptr)); }

Routine RovereWorldItem::Reset()
{
    co_await Seconds(resetTime);
    // Lifted by resetHeight so that it doesn't turn into the floor. _resetRoutine stays set here;
    // the fall that follows makes Rest clear it, which allows the next reset.
    GetTransform().SetPose(GetTransform().GetPosition() + Vector3{0, resetHeight, 0}, {});
}
