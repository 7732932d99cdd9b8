#pragma once

#include "engine/frame/Frame.h"

#include <any>

enum class WindowType : int;

struct IWindowHandler;

// What becomes of one window mini-game: the window raises one of these when it closes. A Ref to it is the window's open
// data; whoever starts the game keeps it.
struct IMinigameDataProvider : Object
{
    Signal<> OnComplete, OnFailed, OnGameClosed;
};

struct MinigameData : IMinigameDataProvider
{
    std::any SharedData;
};

// Opens the mini-games that are windows and tells which of them was solved. One that doesn't open counts as left, a
// frame later.
class MinigamesMediator : public Object
{
public:
    explicit MinigamesMediator(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    void StartMiniGame(
        WindowType windowType, IMinigameDataProvider& data); // nothing while that window is open or opening

    static const std::vector<WindowType> MinigameWindows;
    static const std::vector<WindowType> MissingWindows; // not there yet: such a game is won as soon as it starts
    Signal<WindowType> OnMiniGameComplete;

private:
    Task<> Open(WindowType windowType, IMinigameDataProvider& data);
    Task<> Pass(WindowType windowType, IMinigameDataProvider& data);

    IWindowHandler& _windowHandler;
};
