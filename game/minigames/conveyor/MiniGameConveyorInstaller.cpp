/*
 * Wires the conveyor minigame into the container and runs what surrounds the belt: start button,
 * displays, sounds and turret. A press on the starter is refused while a hunter is after the
 * player, otherwise the facade starts the controller. The controller's StartMiniGame and
 * StopMiniGame signals then drive both the starter and the view controller, which listens to score
 * and spawn counts only between the two. The tutorial flag in the shared data holder sets the
 * goals shown and keeps the turret switched off until the tutorial is complete.
 */
#include "game/minigames/conveyor/MiniGameConveyorInstaller.h"

#include "engine/render/MeshRenderer.h"
#include "engine/scene/Template.h"
#include "game/ai/BillboardTextView.h"
#include "game/ai/BulletTriggerInvoker.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(ConveyorTurret)
REGISTER_COMPONENT(MiniGameConveyorInstaller)

namespace MiniGameConveyor
{
    // Compared with and written to the starter's state by name, so they must match the state names
    // it is set up with.
    static const std::string activeState = "Active", runningState = "Running";
    // Values for the material's _UvScroll property: only the second component differs, 0.4 during
    // a run and 0 otherwise.
    static constexpr Color moveConveyor{0, 0.4f, 0, 0}, stopConveyor{0, 0, 0, 0};

    ConveyorStarter::ConveyorStarter(MiniGameConveyorDataView& dataView, NpcLevelSpawner* npcLevelSpawner,
        IWindowHandler& windowHandler, MiniGameConveyorFacade& facade, MiniGameController& miniGameController,
        IAudioSystem& audioSystem)
        : _dataView(dataView)
        , _npcLevelSpawner(npcLevelSpawner)
        , _windowHandler(windowHandler)
        , _facade(facade)
        , _miniGameController(miniGameController)
        , _audioSystem(audioSystem)
    {
    }

    // The button's sound follows the controller's stop, but its state follows the facade's end of
    // the game, so the two need not change at the same moment.
    void ConveyorStarter::Initialize()
    {
        _dataView.starter->OnInteracted.Add(this, &ConveyorStarter::OnInteracted);
        _miniGameController.StartMiniGame.Add(this, &ConveyorStarter::OnStart);
        _miniGameController.StopMiniGame.Add(this, &ConveyorStarter::OnStop);
        _facade.EndGameEvent.Add(this, &ConveyorStarter::OnEndGame);
    }

    // The chase is checked first, so a chased player gets the popup whatever state the button is
    // in. Otherwise a press counts only in "Active"; during a run it does nothing.
    void ConveyorStarter::OnInteracted()
    {
        if (IsPlayerChased())
            _windowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::START_CONVEYOR_MINI_GAME());
        else if (_dataView.starter->State() == activeState)
            _facade.StartGame();
    }

    // A hunter counts only if he exists, his object is active and his current state is in his own
    // list. Ridazizu in Jump blocks the start, while a policeman who is switched off in
    // ChasePlayer does not. Without a spawner there is nobody to fear and the answer is false.
    bool ConveyorStarter::IsPlayerChased() const
    {
        const auto isBusy = [](const BaseAI* hunter, std::initializer_list<StateAiType> kinds)
        {
            return hunter != nullptr && hunter->GetObject().IsActive()
                && std::find(kinds.begin(), kinds.end(), hunter->CurrentState().StateType()) != kinds.end();
        };
        return _npcLevelSpawner != nullptr
            && (isBusy(_npcLevelSpawner->Ridazizu(),
                    {StateAiType::ChasePlayer, StateAiType::WalkToDestination, StateAiType::Jump})
                || isBusy(_npcLevelSpawner->Policeman(), {StateAiType::ChasePlayer, StateAiType::WalkToDestination}));
    }

    void ConveyorStarter::OnStart()
    {
        // Only an "Active" button turns to "Running", so a starter in another state keeps it, and
        // OnEndGame will not touch it either.
        if (_dataView.starter->State() == activeState)
            _dataView.starter->SetState(runningState);
        Transform& button = _dataView.starter->GetTransform();
        _audioSystem.PlaySound3DAtTransform("event:/VevoDozoVavar/MiniGameCrabCola/ConveyorButton", button);
        // Started only when no clip is held: overwriting the handle would leave the earlier sound
        // playing with nothing for OnStop to stop it by.
        if (_starterSound == nullptr)
            _starterSound
                = _audioSystem.PlaySound3DAtTransform("event:/VevoDozoVavar/MiniGameCrabCola/SpawnBottle", button);
    }

    void ConveyorStarter::OnEndGame(EndGameReason)
    {
        if (_dataView.starter->State() == runningState)
            _dataView.starter->SetState(activeState);
    }

    void ConveyorStarter::OnStop()
    {
        // Emptying the field while taking the clip makes a second stop harmless and lets the next
        // start play the sound again.
        if (const auto sound = std::exchange(_starterSound, nullptr))
            sound->Stop();
    }

    MiniGameViewController::MiniGameViewController(MiniGameConveyorDataView& dataView, MiniGameDataHolder& dataHolder,
        MiniGameController& miniGameController, IAudioSystem& audioSystem)
        : _dataView(dataView)
        , _dataHolder(dataHolder)
        , _miniGameController(miniGameController)
        , _audioSystem(audioSystem)
    {
    }

    void MiniGameViewController::Initialize()
    {
        HideDisplays();
        _miniGameController.StartMiniGame.Add(this, &MiniGameViewController::OnStart);
        _miniGameController.StopMiniGame.Add(this, &MiniGameViewController::OnStop);
    }

    // Until the tutorial is complete one bottle is enough: with a configured target of 10 this
    // gives 1 before and 10 after. The flag is read at each call, so nothing has to be refreshed
    // when it changes.
    int MiniGameViewController::TargetAmount() const
    {
        return _dataHolder.Data().isCompleteTutorial ? _dataHolder.Config().targetAmount : 1;
    }

    int MiniGameViewController::AmountSpawn() const
    {
        return _dataHolder.Data().isCompleteTutorial ? _dataHolder.Config().amountSpawn : 1;
    }

    // Shared by Initialize and OnStop, so the belt looks the same before the first run and after
    // each later one.
    void MiniGameViewController::HideDisplays()
    {
        _dataView.crabColaBoxView->EnableBillboard(false);
        _dataView.crabColaBoxView->GetObject().SetActive(false);
        _dataView.spawnedAmountBillBoard->GetObject().SetActive(false);
        _dataView.conveyorMaterial->SetColor("_UvScroll", stopConveyor);
    }

    // Clears the box and its counter before listening for changes, so that leftovers of an earlier
    // run are gone when the first score arrives.
    void MiniGameViewController::OnStart()
    {
        _dataView.crabColaBoxView->GetObject().SetActive(true);
        _dataView.crabColaBoxView->EnableBillboard(true);
        _dataView.crabColaBoxView->Empty();
        _dataView.crabColaBoxView->SetCounter(0, TargetAmount());
        _dataView.spawnedAmountBillBoard->GetObject().SetActive(true);
        // Draws the present count directly, because the subscription below brings only later
        // changes.
        OnChangeSpawnedItem(_dataHolder.SpawnedItems());
        _dataView.conveyorMaterial->SetColor("_UvScroll", moveConveyor);
        _dataHolder.ChangeScore.Add(this, &MiniGameViewController::OnChangeScore);
        _dataHolder.ChangeSpawnedItem.Add(this, &MiniGameViewController::OnChangeSpawnedItem);
        for (const Ref<Transform>& place : _dataView.workSoundPoints)
            _workSounds.push_back(
                _audioSystem.PlaySound3DAtTransform("event:/VevoDozoVavar/MiniGameCrabCola/ConveyorWork", *place));
    }

    void MiniGameViewController::OnChangeScore(int score)
    {
        // The score counts from 1 but the bottles in the box from 0: the first packed bottle
        // brings score 1 and shows bottle 0.
        _dataView.crabColaBoxView->ShowBottle(score - 1);
        _dataView.crabColaBoxView->SetCounter(score, TargetAmount());
        _dataView.crabColaBoxView->ShowParticle();
    }

    void MiniGameViewController::OnChangeSpawnedItem(int count)
    {
        // With 3 spawned out of 10 it reads "3/10"; in the tutorial the second number is 1.
        _dataView.spawnedAmountBillBoard->SetText(std::to_string(count) + "/" + std::to_string(AmountSpawn()));
    }

    // Undoes OnStart: the data holder outlives the run, and the next OnStart adds both handlers
    // again, so they have to be removed here.
    void MiniGameViewController::OnStop()
    {
        HideDisplays();
        _dataHolder.ChangeScore.Remove(this, &MiniGameViewController::OnChangeScore);
        _dataHolder.ChangeSpawnedItem.Remove(this, &MiniGameViewController::OnChangeSpawnedItem);
        for (const auto& sound : std::exchange(_workSounds, {}))
            sound->Stop();
        _audioSystem.PlaySound3DAtTransform(
            "event:/VevoDozoVavar/MiniGameCrabCola/ConveyorStop", _dataView.sinkColaMeshRenderer->GetTransform());
    }
}

// Leaves the turret as the scene has it once the tutorial is complete. Before that it is switched
// off, and HandleTutorial switches it on when the data holder signals completion. The holder is
// stored first because Initialize and OnEnable read the configuration through it.
void ConveyorTurret::Inject(MiniGameConveyor::MiniGameDataHolder& dataHolder)
{
    _miniGameDataHolder = &dataHolder;
    if (dataHolder.Data().isCompleteTutorial)
        return;
    GetObject().SetActive(false);
    dataHolder.CompleteTutorial.Add(this, &ConveyorTurret::HandleTutorial);
}

void ConveyorTurret::Initialize()
{
    constexpr float escapeTime = 2; // else whoever has come near is frozen again and again
    // The base class goes first so that the settings written below are the ones that remain.
    Turret::Initialize();
    _settings.distanceToDetect = _miniGameDataHolder->Config().turretDistanceDetect;
    // Raises a short delay but keeps a longer one: 0.5 becomes 2, while 3 stays 3.
    _settings.afterFreezeDelay = std::max(_settings.afterFreezeDelay, escapeTime);
    // Scales only the two floor axes: a detection distance of 4 gives (4, 1, 4), so the mark
    // follows the configured reach.
    reachMark->SetLocalScale({_settings.distanceToDetect, 1, _settings.distanceToDetect});
}

// Paired with OnDisable, so the lever is listened to only while the turret is enabled. The lever
// gets its time before the handler is added.
void ConveyorTurret::OnEnable()
{
    leverView->Init(_miniGameDataHolder->Config().turretDisableTime);
    leverView->ChangeActive.Add(this, &ConveyorTurret::HandleLever);
}

// The lever works in reverse: while it is active the turret is off and the mark is hidden, and
// when it runs out both return.
void ConveyorTurret::HandleLever(bool isActive)
{
    SetState(!isActive);
    reachMark->GetObject().SetActive(!isActive);
}

void ConveyorTurret::OnDisable() { leverView->ChangeActive.Remove(this, &ConveyorTurret::HandleLever); }

// The data view comes from the scene as a ready instance; the other bindings name types for the
// container to build.
void MiniGameConveyorInstaller::Install(Container& container)
{
    using namespace MiniGameConveyor;
    container.Bind<MiniGameConveyorDataView>().Instance(*dataView);
    container.BindWithInterfaces<MiniGameConveyorFacade>();
    container.Bind<InitDataBuilder>().To<InitDataBuilder>();
    container.Bind<ConveyorItemInfrastructure>().To<ConveyorItemInfrastructure>();
    container.BindWithInterfaces<BottleConveyorItemFactory>();
    // Its constructor makes the subscriptions that turn belt events into score, losses and the
    // prize, so it must exist before the first run and not wait until somebody asks for it.
    container.BindWithInterfaces<MiniGameHandler>().Eager();
    container.Bind<MiniGameController>().To<MiniGameController>();
    container.BindWithInterfaces<ConveyorStarter>();
    container.BindWithInterfaces<MiniGameTutorialController>();
    container.Bind<CheckPointFactory>().To<CheckPointFactory>();
    container.BindWithInterfaces<Controller>();
    container.Bind<SpawnConveyorItemProcessor>().To<SpawnConveyorItemProcessor>();
    container.Bind<MovementConveyorItemProcessor>().To<MovementConveyorItemProcessor>();
    container.BindWithInterfaces<ZoneHandleProcessor>();
    container.Bind<Publisher>().To<Publisher>();
    container.BindWithInterfaces<MiniGameViewController>();
    container.Bind<PathSegmentList>().To<PathSegmentList>();
    // Transient from here to the zones: a path segment owns its checkpoint and each run makes its
    // own zones, so a shared object would be disposed under another owner.
    container.Bind<WaitCheckPoint>().To<WaitCheckPoint>().Transient();
    container.Bind<FillCheckPoint>().To<FillCheckPoint>().Transient();
    container.Bind<PaintCheckPoint>().To<PaintCheckPoint>().Transient();
    container.Bind<PackCheckPoint>().To<PackCheckPoint>().Transient();
    container.Bind<Bottle>().To<Bottle>().Transient();
    container.Bind<RotatableZone>().To<RotatableZone>().Transient();
    container.Bind<PackableZone>().To<PackableZone>().Transient();
    container.Bind<ItemsHolder>().To<ItemsHolder>();
}
