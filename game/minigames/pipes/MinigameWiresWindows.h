/*
 * Makes three windows out of the shared pipe puzzle. Two add only types of their own, which keep
 * their button events apart; the third adds a label and a countdown through Start, Stop and
 * HasFailed.
 */
#pragma once

#include "engine/ui/Text.h"
#include "game/minigames/pipes/MinigameWiresWindow.h"

class DifficultyDataHolder;
// Declared ahead because each view takes its window as a template argument before that window is
// defined.
class MinigameWiresWindowCameras;
class MinigameWiresWindowRazad;
class MinigameWiresWindowRovere;

class MinigameWiresWindowRazadView : public MinigameWiresView<MinigameWiresWindowRazad>
{
    using Base = MinigameWiresView<MinigameWiresWindowRazad>;
    // There are no fields to add, but naming Base lets the inherited ones be found through this
    // description.
    BOOST_DESCRIBE_CLASS(MinigameWiresWindowRazadView, (Base), (), (), ())
};
class MinigameWiresWindowRazad : public MinigameWiresWindow<MinigameWiresWindowRazad, MinigameWiresWindowRazadView>
{
public:
    using MinigameWiresWindow::MinigameWiresWindow;
};

class MinigameWiresWindowRovereView : public MinigameWiresView<MinigameWiresWindowRovere>
{
    using Base = MinigameWiresView<MinigameWiresWindowRovere>;
    BOOST_DESCRIBE_CLASS(MinigameWiresWindowRovereView, (Base), (), (), ())
};
class MinigameWiresWindowRovere : public MinigameWiresWindow<MinigameWiresWindowRovere, MinigameWiresWindowRovereView>
{
public:
    using MinigameWiresWindow::MinigameWiresWindow;
};

class MinigameWiresWindowCamerasView : public MinigameWiresView<MinigameWiresWindowCameras>
{
public:
    Text& TimerLabel() const { return *_timerLabel; }

private:
    Ref<Text> _timerLabel;
    using Base = MinigameWiresView<MinigameWiresWindowCameras>;
    BOOST_DESCRIBE_CLASS(MinigameWiresWindowCamerasView, (Base), (), (), (_timerLabel))
};

// Has to be solved in time.
class MinigameWiresWindowCameras
    : public MinigameWiresWindow<MinigameWiresWindowCameras, MinigameWiresWindowCamerasView>
{
public:
    MinigameWiresWindowCameras(MinigameWiresWindowCamerasView& view, IWindowHandler& windowHandler,
        IAudioSystem& audioSystem, TimeManager& timeManager, DifficultyDataHolder& difficultyDataHolder);

protected:
    void Start() override;
    // Needs Start to have run, for _countDown is null until then. The shared code calls Start as
    // soon as the grid stands, before a tap can solve it.
    void Stop() override { _countDown->Drop(); }
    // Stays true after the window has closed, until the next Start clears it.
    bool HasFailed() const override { return _isTimerEnded; }

private:
    Task<> CountDown();
    void OnTimerTicked(double left);

    // The constructor makes it at least 1, so the label's colour can be worked out by dividing by
    // it. It is read once: a later change of difficulty doesn't reach this window.
    const float _time; // seconds
    std::shared_ptr<Work> _countDown;
    bool _isTimerEnded = false;
};
