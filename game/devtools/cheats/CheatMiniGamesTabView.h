#pragma once

#include "game/devtools/cheats/TabView.h"

struct IMinigameFacade;
struct IWindowHandler;

// Starts a mini-game in the level.
class CheatMiniGamesTabView : public TabView
{
public:
    void Inject(std::vector<IMinigameFacade*> facades);
    void OnWake() override;

private:
    void StartMinigameEavesdropping();
    Task<> StartGame();
    void OpenPanel();

    Ref<Button> _eavesdropping;
    IMinigameFacade* _eavesdroppingFacade = nullptr; // null: not in this scene
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(CheatMiniGamesTabView, (TabView), (), (), (_eavesdropping))
};
