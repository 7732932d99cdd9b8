/*
 * Opens a listed window with its data and passes that data's OnComplete on as OnMiniGameComplete,
 * with the window's type added. OnFailed and OnGameClosed aren't listened to here.
 */
#include "game/minigames/MinigamesMediator.h"

#include "game/ui/framework/IWindowHandler.h"

const std::vector<WindowType> MinigamesMediator::MinigameWindows = {WindowType::MiniGameGears,
    WindowType::MiniGameWiresRazad, WindowType::MiniGameWiresRovere, WindowType::MiniGameWiresCameras};

void MinigamesMediator::StartMiniGame(WindowType windowType, IMinigameDataProvider& data)
{
    if (std::find(MinigameWindows.begin(), MinigameWindows.end(), windowType) == MinigameWindows.end())
        throw std::invalid_argument(
            "MinigamesMediator does not contain " + Records::EnumToText(windowType) + " in the MinigameWindows list");
    // Checked after the list, so a type that isn't listed throws even if its window is open.
    if (_windowHandler.IsOpen(windowType))
        return;
    _windowHandler.OpenWindow(windowType, Ref(data));
    data.OnComplete.Add(this,
        [this, windowType, &data]
        {
            OnMiniGameComplete.Raise(windowType);
            data.OnComplete = {};
        });
}
