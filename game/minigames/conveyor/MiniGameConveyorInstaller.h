#pragma once

#include "game/level/hazards/Turret.h"
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"
#include "game/minigames/conveyor/MiniGameHandler.h"

namespace MiniGameConveyor
{
    // The start button works in its state "Active", and never while somebody is after the player. During a game that it
    // has started its state is "Running".
    class ConveyorStarter : public Implements<IInitializable>
    {
    public:
        ConveyorStarter(MiniGameConveyorDataView& dataView, NpcLevelSpawner* npcLevelSpawner,
            IWindowHandler& windowHandler, MiniGameConveyorFacade& facade, MiniGameController& miniGameController,
            IAudioSystem& audioSystem);
        void Initialize() override;

    private:
        void OnInteracted();
        void OnStart();
        void OnStop();
        void OnEndGame(EndGameReason);
        bool IsPlayerChased() const;

        MiniGameConveyorDataView& _dataView;
        NpcLevelSpawner* _npcLevelSpawner;
        IWindowHandler& _windowHandler;
        MiniGameConveyorFacade& _facade;
        MiniGameController& _miniGameController;
        IAudioSystem& _audioSystem;
        std::shared_ptr<IClipHolder> _starterSound;
    };

    // Switches displays, belt and its sounds with the runs.
    class MiniGameViewController : public Implements<IInitializable>
    {
    public:
        MiniGameViewController(MiniGameConveyorDataView& dataView, MiniGameDataHolder& dataHolder,
            MiniGameController& miniGameController, IAudioSystem& audioSystem);
        void Initialize() override;

    private:
        void OnStart();
        void OnStop();
        void OnChangeScore(int score);
        void OnChangeSpawnedItem(int count);
        void HideDisplays();
        int TargetAmount() const;
        int AmountSpawn() const;

        MiniGameConveyorDataView& _dataView;
        MiniGameDataHolder& _dataHolder;
        MiniGameController& _miniGameController;
        IAudioSystem& _audioSystem;
        std::vector<std::shared_ptr<IClipHolder>> _workSounds;
    };
}

// Guards the belt once the tutorial is done; its lever gives a few quiet seconds.
class ConveyorTurret : public Turret
{
public:
    void Inject(MiniGameConveyor::MiniGameDataHolder& dataHolder);
    void Initialize() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void HandleTutorial() { GetObject().SetActive(true); }
    void HandleLever(bool isActive);

    Ref<ConveyorLeverView> leverView;
    Ref<Transform> reachMark; // on the floor, as wide as it sees
    MiniGameConveyor::MiniGameDataHolder* _miniGameDataHolder = nullptr;
    BOOST_DESCRIBE_CLASS(ConveyorTurret, (Turret), (), (), (leverView, reachMark))
};

class MiniGameConveyorInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    Ref<MiniGameConveyorDataView> dataView;
    BOOST_DESCRIBE_CLASS(MiniGameConveyorInstaller, (), (), (), (dataView))
};
