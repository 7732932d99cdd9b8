#include "game/level/MinigamesMediator.h"

#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

const std::vector<WindowType> MinigamesMediator::MinigameWindows = {WindowType::MiniGameGears,
    WindowType::MiniGameWiresRazad, WindowType::MiniGameWiresRovere, WindowType::MiniGameWiresCameras};

const std::vector<WindowType> MinigamesMediator::MissingWindows = {WindowType::MiniGameGears};

void MinigamesMediator::StartMiniGame(WindowType windowType, IMinigameDataProvider& data)
{
    if (std::find(MinigameWindows.begin(), MinigameWindows.end(), windowType) == MinigameWindows.end())
        throw std::invalid_argument(
            "MinigamesMediator does not contain " + ToString(windowType) + " in the MinigameWindows list");
    if (_windowHandler.IsOpenOrOpening(windowType))
        return;
    const bool isMissing = std::find(MissingWindows.begin(), MissingWindows.end(), windowType) != MissingWindows.end();
    data.OnComplete.Add(this,
        [this, windowType, &data]
        {
            OnMiniGameComplete.Raise(windowType);
            data.OnComplete = {};
        });
    isMissing ? Pass(windowType, data) : Open(windowType, data);
}

Task<> MinigamesMediator::Open(WindowType windowType, IMinigameDataProvider& data)
{
    const Ref<IMinigameDataProvider> started(data);
    if (co_await _windowHandler.OpenWindowAndWait(windowType, started))
        co_return;
    co_await NextFrame();
    if (started && !_windowHandler.IsOpenOrOpening(windowType)) // it may only have to wait
        started->OnGameClosed.Raise();
}

Task<> MinigamesMediator::Pass(WindowType windowType, IMinigameDataProvider& data)
{
    const Ref<IMinigameDataProvider> started(data);
    co_await NextFrame(); // who starts it may listen a moment later
    Log::Information("The mini-game " + ToString(windowType) + " isn't there yet: won");
    if (started)
        started->OnComplete.Raise();
}
