#pragma once

#include "game/minigames/MinigameFacade.h"
#include "game/minigames/lever/MinigameLeverDataHolder.h"

class Container;
class MinigameLeverUIHandler;
class MinigameLeverViewHandler;

// The player pumps a lever up before the time runs out, and lets go of it whenever it is live.
class MinigameLeverFacade : public Extends<MinigameFacade>
{
public:
    MinigameLeverFacade(MinigameHelper& minigameHelper, MinigameLeverDataHolder& dataHolder,
        MinigameLeverViewHandler& viewHandler, MinigameLeverUIHandler& uiHandler);
    void PressButton() { OnButtonPressed.Raise(); }
    void CloseGame() { EndGame(EndGameReason::Close); }
    Signal<> OnButtonPressed;
    Signal<> Stands; // the view is there: the clock may run

protected:
    Task<bool> Prepare() override;
    void Begin() override { Stands.Raise(); }
    void ShowResult(EndGameReason reason) override;
    void Clear() override;

private:
    MinigameLeverDataHolder& _dataHolder;
    MinigameLeverViewHandler& _viewHandler;
    MinigameLeverUIHandler& _uiHandler;
    EndGameReason _result = EndGameReason::None;
};

struct MinigameLeverInstaller
{
    static void Install(Container& container);
};
