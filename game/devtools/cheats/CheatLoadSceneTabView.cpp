/*
 * Wires three buttons to fixed level names. A click asks the scene controller for the loading
 * scene and sends the name of the level along.
 */
#include "game/devtools/cheats/CheatLoadSceneTabView.h"

#include "game/core/flow/SceneController.h"

REGISTER_COMPONENT(CheatLoadSceneTabView)

void CheatLoadSceneTabView::OnWake()
{
    TabView::OnWake();
    _lvl1Button->clicked.Add(this, &CheatLoadSceneTabView::LoadLvl1);
    _lvl2Button->clicked.Add(this, &CheatLoadSceneTabView::LoadLvl2);
    _testSceneButton->clicked.Add(this, &CheatLoadSceneTabView::LoadTestScene);
}

void CheatLoadSceneTabView::Load(const std::string& level) { _sceneController->LoadLoadingScene(level, "LoadScene"); }
