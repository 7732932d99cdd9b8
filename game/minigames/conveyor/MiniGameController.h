#pragma once

#include "game/minigames/conveyor/InitDataBuilder.h"

class HelpArrowMediator;
class HintModel;
struct IWindowHandler;

namespace MiniGameConveyor
{
    constexpr int arrowPriority = 100; // before those of the quests

    // Leads one bottle along the belt, which stands still at each station until the player has thrown its lever.
    class MiniGameTutorialController : public Implements<IDisposable>
    {
    public:
        MiniGameTutorialController(Publisher& publisher, HintModel& hintModel, HelpArrowMediator& helpArrowMediator,
            Controller& coreController, MiniGameDataHolder& dataHolder, MiniGameConveyorDataView& dataView);
        void StartTutorial(std::function<void()> callback); // before the belt starts
        void Stop();
        void Dispose() override { Stop(); }

    private:
        void OnCreateConveyorItem(IConveyorItem& item);
        Task<> Guide(Ref<IConveyorItem> bottle);
        void ShowLever(ConveyorLeverView* lever); // none: hides the last one

        Publisher& _publisher;
        HintModel& _hintModel;
        HelpArrowMediator& _helpArrowMediator;
        Controller& _coreController;
        MiniGameDataHolder& _dataHolder;
        TutorialDataView& _data;
        std::function<void()> _finishTutorialCallback;
        std::optional<Task<>> _tutorialProcess;
        Ref<ConveyorLeverView> _activeLever;
        bool _isStarted = false;
    };

    // Owns a run: its score, and how it is won and lost. The first one is a tutorial, which flows into the full run.
    class MiniGameController : public Object
    {
    public:
        MiniGameController(Controller& coreController, MiniGameDataHolder& dataHolder, InitDataBuilder& initDataBuilder,
            IWindowHandler& windowHandler, MiniGameTutorialController& tutorialController);
        void Start(); // nothing while one runs
        void Stop(); // without a result
        void AddScore();
        void BreakBottle();
        void SetHealth(int newHealth);
        void SetLose();
        bool IsStarted() const { return _isStarted; }

        Signal<> StartMiniGame, StopMiniGame, WinMiniGame, LoseMiniGame;

    private:
        void FinishTutorial();
        void End(const Signal<>& result, const std::string& text);

        Controller& _coreController;
        MiniGameDataHolder& _dataHolder;
        InitDataBuilder& _initDataBuilder;
        IWindowHandler& _windowHandler;
        MiniGameTutorialController& _tutorialController;
        bool _isStarted = false;
    };
}
