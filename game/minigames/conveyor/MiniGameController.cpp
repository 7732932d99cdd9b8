/*
 * Carries the bottle game from its start to its result, and leads the player through the tutorial
 * before the first full run. MiniGameController builds the run's data, starts the core controller,
 * and counts packed and broken bottles until one of the counts ends the run. The tutorial
 * controller follows a single bottle alongside it, pausing the same core controller and watching
 * the score in the same data holder. When it is through, its callback stops the tutorial run and
 * starts a full one.
 */
#include "game/minigames/conveyor/MiniGameController.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/level/markers/HintModel.h"
#include "game/player/effects/HelpArrowMediator.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

namespace MiniGameConveyor
{
    MiniGameTutorialController::MiniGameTutorialController(Publisher& publisher, HintModel& hintModel,
        HelpArrowMediator& helpArrowMediator, Controller& coreController, MiniGameDataHolder& dataHolder,
        MiniGameConveyorDataView& dataView)
        : _publisher(publisher)
        , _hintModel(hintModel)
        , _helpArrowMediator(helpArrowMediator)
        , _coreController(coreController)
        , _dataHolder(dataHolder)
        , _data(dataView.tutorialDataView)
    {
    }

    void MiniGameTutorialController::StartTutorial(std::function<void()> callback)
    {
        _isStarted = true;
        _finishTutorialCallback = std::move(callback);
        _publisher.CreateConveyorItem.Add(this, &MiniGameTutorialController::OnCreateConveyorItem);
        // Locked so that the player can throw only the lever being shown, which ShowLever unlocks.
        // ConveyorLeverView::Init unlocks too, so it has to run before this.
        for (const auto& lever : {_data.firstLever, _data.secondLever, _data.thirdLever})
            lever->SetLockInteract(true);
    }

    void MiniGameTutorialController::OnCreateConveyorItem(IConveyorItem& item)
    {
        // Only the first bottle is guided, so the listener goes as soon as it has come.
        _publisher.CreateConveyorItem.Remove(this, &MiniGameTutorialController::OnCreateConveyorItem);
        _tutorialProcess = Guide(item);
    }

    Task<> MiniGameTutorialController::Guide(Ref<IConveyorItem> bottle)
    {
        // No station name means whichever checkpoint the bottle stops at first; the other two
        // levers wait for a checkpoint of their type.
        const std::pair<const char*, Ref<ConveyorLeverView>> steps[]
            = {{nullptr, _data.firstLever}, {"Fill", _data.secondLever}, {"Paint", _data.thirdLever}};
        for (const auto& [station, lever] : steps)
        {
            co_await Until(
                [bottle, station = station]
                {
                    return bottle && bottle->StateMachine.CurrentState() == ItemStateType::CheckPoint
                        && (station == nullptr || bottle->CurrentPathSegment->CheckPoint->Type == station);
                });
            _coreController.Pause(true);
            ShowLever(lever.Get());
            // IsActive turns true at the throw itself, so the belt moves on while the lever is
            // still turning.
            co_await Until([lever = lever] { return lever->IsActive(); });
            ShowLever(nullptr);
            _coreController.Pause(false);
        }
        // Start has set the score to 0, so 1 means that AddScore has counted this bottle.
        co_await Until([this] { return _dataHolder.Score() == 1; });
        co_await Seconds(1);
        // Cleared before the callback, which leads back into Stop: that then finds nothing left to
        // hide or to unpause.
        _isStarted = false;
        _finishTutorialCallback();
    }

    void MiniGameTutorialController::ShowLever(ConveyorLeverView* lever)
    {
        // The former lever loses its marks first, so only one lever is pointed out at a time. It
        // stays unlocked.
        if (_activeLever)
        {
            _hintModel.HideHint(&_activeLever->GetTransform());
            _helpArrowMediator.HideArrowHint(_activeLever->GetTransform());
        }
        _activeLever = lever;
        if (lever == nullptr)
            return;
        lever->SetLockInteract(false);
        _hintModel.ShowHint({lever->GetTransform(), HintType::AttentionIcon, HintAxis::Top, nullptr, nullptr, {}});
        _helpArrowMediator.ShowArrowHint(lever->GetTransform(), arrowPriority);
    }

    void MiniGameTutorialController::Stop()
    {
        // Dropped first, so that Guide can't wake again and pause the belt or show a lever after
        // the end.
        if (const auto process = std::exchange(_tutorialProcess, {}))
            process->Drop();
        _publisher.CreateConveyorItem.Remove(this, &MiniGameTutorialController::OnCreateConveyorItem);
        // MiniGameController stops this after full runs too, where there is no tutorial to undo.
        if (!std::exchange(_isStarted, false))
            return;
        ShowLever(nullptr);
        // The run may end while Guide still holds the belt for a lever.
        _coreController.Pause(false);
    }

    MiniGameController::MiniGameController(Controller& coreController, MiniGameDataHolder& dataHolder,
        InitDataBuilder& initDataBuilder, IWindowHandler& windowHandler, MiniGameTutorialController& tutorialController)
        : _coreController(coreController)
        , _dataHolder(dataHolder)
        , _initDataBuilder(initDataBuilder)
        , _windowHandler(windowHandler)
        , _tutorialController(tutorialController)
    {
    }

    void MiniGameController::Start()
    {
        if (std::exchange(_isStarted, true))
            return;
        _dataHolder.ResetData();
        const bool isTutorial = !_dataHolder.Data().isCompleteTutorial;
        _coreController.Init(_initDataBuilder.BuildData(isTutorial));
        // Between Init and Start: the tutorial has to be listening before the belt can bring its
        // first bottle.
        if (isTutorial)
            _tutorialController.StartTutorial([this] { FinishTutorial(); });
        _coreController.Start();
        StartMiniGame.Raise();
    }

    void MiniGameController::Stop()
    {
        _coreController.Dispose();
        _tutorialController.Stop();
        StopMiniGame.Raise();
        // Lowered last, so a StopMiniGame listener that calls Start gets nothing.
        _isStarted = false;
    }

    void MiniGameController::AddScore()
    {
        _dataHolder.SetScore(_dataHolder.Score() + 1);
        // During the tutorial the score never wins the run; Guide watches it and ends the tutorial
        // instead.
        if (_dataHolder.Data().isCompleteTutorial && _dataHolder.Score() >= _dataHolder.Config().targetAmount)
            End(WinMiniGame, LocalizationTerms::MINIGAME_WIN());
    }

    void MiniGameController::BreakBottle()
    {
        ++_dataHolder.BrokenBottles;
        // Health is the number of bottles that can be spared. With 10 spawned and 7 wanted, the
        // first break leaves 2, and the third brings it to 0 and loses the run.
        if (_dataHolder.Data().isCompleteTutorial)
            return SetHealth(
                _dataHolder.Config().amountSpawn - _dataHolder.Config().targetAmount - _dataHolder.BrokenBottles);
        Stop(); // the tutorial's only bottle: it begins anew
        Start();
    }

    void MiniGameController::SetHealth(int newHealth)
    {
        _dataHolder.Health = std::max(newHealth, 0);
        if (newHealth <= 0)
            SetLose();
    }

    void MiniGameController::SetLose() { End(LoseMiniGame, LocalizationTerms::MINIGAME_LOSE()); }

    void MiniGameController::End(const Signal<>& result, const std::string& text)
    {
        // The result is told while the run still stands; Stop then raises StopMiniGame, and the
        // window opens over a stopped game.
        result.Raise();
        Stop();
        _windowHandler.OpenWindow(WindowType::PopupText, text);
    }

    void MiniGameController::FinishTutorial()
    {
        // Has to come before Start, which reads this flag and would otherwise begin the tutorial
        // again.
        _dataHolder.SetCompleteTutorial();
        Stop();
        _windowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::FINISH_TUTORIAL_CONVEYOR());
        Start();
    }
}
