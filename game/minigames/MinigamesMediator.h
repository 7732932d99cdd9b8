#pragma once

#include "game/ui/framework/WindowType.h"

#include "engine/base/Signal.h"

#include <any>

struct IWindowHandler;

// What becomes of one window mini-game: the window raises one of these when it closes.
struct IMinigameDataProvider : Object
{
    Signal<> OnComplete, OnFailed, OnGameClosed;
};
using MinigameDataPointer = std::shared_ptr<IMinigameDataProvider>; // the open data of those windows

struct MinigameData : IMinigameDataProvider
{
    std::any SharedData;
};

// Opens the mini-games that are windows and tells which of them was solved.
class MinigamesMediator : public Object
{
public:
    explicit MinigamesMediator(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    void StartMiniGame(WindowType windowType, const MinigameDataPointer& data); // nothing while that window is open

    static const std::vector<WindowType> MinigameWindows;
    Signal<WindowType> OnMiniGameComplete;

private:
    IWindowHandler& _windowHandler;
};
