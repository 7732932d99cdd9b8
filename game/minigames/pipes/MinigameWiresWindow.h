/*
 * Runs a pipe puzzle in a window, from opening to the report of how it went. The view turns its
 * buttons into a close event; the controller builds the grid in Begin, listens for its completion
 * and then calls Start. Completion calls Stop, shows the win panel and closes the window after a
 * moment. Whatever closes it, OnClose chooses the one signal the data provider gets.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/MinigamesMediator.h"
#include "game/minigames/pipes/MiniGamePipesGrid.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/level/VisualPasswordBtn.h"

// Each of the three windows hears its own buttons.
template <class TWindow>
struct IMinigamePipesButtonsClick : IEvent<IMinigamePipesButtonsClick<TWindow>, VisualPasswordBtn>
{
};

// What the windows with a pipe puzzle show: the tint beside it closes them until it is solved.
template <class TWindow>
class MinigameWiresView : public ViewUi<TWindow, IMinigamePipesButtonsClick<TWindow>>
{
public:
    Task<> Initialize() override
    {
        co_await ScenarioView::Initialize();
        // Both buttons raise the same event, so the controller needn't tell them apart. The base
        // depends on TWindow, so its members are found only through this->.
        for (const Ref<Button>& each : {_tint, _close})
            this->OnClick(each, [this] { this->Event1(VisualPasswordBtn::Close); });
        SetWinPanelActive(false);
    }
    // The win panel takes the place of the ways out: while it shows, neither the tint nor the
    // close button can cut the ending short.
    void SetWinPanelActive(bool isActive)
    {
        _tint->SetInteractable(!isActive);
        _close->GetObject().SetActive(!isActive);
        _winPanel->SetActive(isActive);
    }
    GridLayout& GridRoot() const { return *_gridRoot; }
    ::LevelsManager& LevelsManager() const { return *_levelsManager; }
    const std::string& CellViewName() const { return _cellViewName; }

    // The first plays as the puzzle is solved, the second a real second later, right before the
    // window closes.
    AudioEventReference completeSound, completeSoundAfterDelay;

protected:
    Ref<::LevelsManager> _levelsManager;
    Ref<Button> _tint, _close;
    Ref<GridLayout> _gridRoot;
    Ref<SceneObject> _winPanel;
    std::string _cellViewName;
    BOOST_DESCRIBE_CLASS(MinigameWiresView, (ScenarioView), (completeSound, completeSoundAfterDelay),
        (_levelsManager, _tint, _close, _gridRoot, _winPanel, _cellViewName), ())
};

// Opens with a Ref<IMinigameDataProvider>, which hears how the puzzle went when the window closes. The game pauses.
template <class TWindow, class TView>
class MinigameWiresWindow : public Extends<Controller<TView>, IMinigamePipesButtonsClick<TWindow>>
{
    using Base = Extends<Controller<TView>, IMinigamePipesButtonsClick<TWindow>>;

public:
    // The grid keeps references to the view's layout and levels, so the view has to outlive this
    // window. The numbers of rows and columns are copied here, once.
    MinigameWiresWindow(TView& view, IWindowHandler& windowHandler, IAudioSystem& audioSystem, TimeManager& timeManager)
        : Base(view, windowHandler)
        , _audioSystem(audioSystem)
        , _timeManager(timeManager)
        , _miniGamePipesGrid(view, view.GridRoot(), view.LevelsManager(), view.CellViewName())
    {
    }

    void Open(const std::any& openData) override
    {
        // The pointer form of any_cast gives null for empty data or another type instead of
        // throwing: the window then opens all the same, and nobody hears the result.
        const auto* data = std::any_cast<Ref<IMinigameDataProvider>>(&openData);
        _openData = data == nullptr ? nullptr : *data;
        // Cleared before Begin runs, for the grid may still hold the result of an earlier opening.
        _isBuilt = false;
        this->ConcreteView.SetWinPanelActive(false);
        this->Opening.Run(Begin());
    }

    void OnClose() override
    {
        // Solved goes before failed, and failed before merely closed. A grid that wasn't built
        // counts as closed, whatever an earlier opening left behind. The provider is taken out
        // before the signal is raised, so an opening reports once at most.
        const bool isComplete = _isBuilt && _miniGamePipesGrid.IsCurrentComplete();
        if (const auto data = std::exchange(_openData, nullptr))
            (isComplete ? data->OnComplete : _isBuilt && HasFailed() ? data->OnFailed : data->OnGameClosed).Raise();
    }

    void OnEvent(EventTag<IMinigamePipesButtonsClick<TWindow>>, VisualPasswordBtn btnType) override
    {
        // Close is the one button known here; a new one needs its own case, or it ends in this
        // exception.
        if (btnType != VisualPasswordBtn::Close)
            throw std::out_of_range("btnType");
        CloseWindow();
    }

protected:
    virtual void Start() {} // the puzzle stands
    virtual void Stop() {} // it is solved
    virtual bool HasFailed() const { return false; }
    void CloseWindow() { this->WindowHandler.CloseWindow(this->Type()); }

    IAudioSystem& _audioSystem;

private:
    Task<> Begin()
    {
        this->Opening.Pause(_timeManager);
        bool isBuilt = false;
        // A level that can't be built, with a path outside the grid for one, is logged and closes
        // the window; otherwise the player would be left before a dead puzzle.
        try
        {
            isBuilt = co_await _miniGamePipesGrid.BuildTheGrid();
        }
        catch (const std::exception&)
        {
            Log::Exception(std::current_exception());
        }
        if (!isBuilt)
            co_return CloseWindow(); // nobody could solve it
        // From here on OnClose may report success or failure.
        _isBuilt = true;
        this->Opening.Listen(
            _miniGamePipesGrid.OnComplete, [this] { this->Opening.Run(MiniGamePipesGridOnComplete()); });
        Start();
    }

    Task<> MiniGamePipesGridOnComplete()
    {
        // Stop comes before the wait: a countdown with 0.4 seconds left would otherwise run out
        // during it and close the window too early.
        Stop();
        this->ConcreteView.SetWinPanelActive(true);
        Play(this->ConcreteView.completeSound);
        // Real time, as the game is paused.
        co_await RealSeconds(1);
        Play(this->ConcreteView.completeSoundAfterDelay);
        CloseWindow();
    }

    void Play(const AudioEventReference& sound)
    {
        // A sound without a path is passed over, so a window may do without either.
        if (const std::string path = AudioEventExtensions::GetPath(sound); !path.empty())
            _audioSystem.PlaySound(path);
    }

    TimeManager& _timeManager;
    // Held from Open to OnClose; null when nobody is to be told.
    Ref<IMinigameDataProvider> _openData;
    MiniGamePipesGrid _miniGamePipesGrid;
    bool _isBuilt = false; // in this opening
};
