/*
 * Declares a cheat page whose three buttons share one Load and differ only in the level name they
 * give it.
 */
#pragma once

#include "game/devtools/cheats/TabView.h"

class SceneController;

// Leads into a level at once.
class CheatLoadSceneTabView : public TabView
{
public:
    void OnWake() override;

private:
    void LoadLvl1() { Load("ZuzeRuze"); }
    void LoadLvl2() { Load("RoviZav"); }
    void LoadTestScene() { Load("TestScene"); }
    void Load(const std::string& level);

    Ref<Button> _lvl1Button, _lvl2Button, _testSceneButton;
    Service<SceneController> _sceneController{this};
    // The service is left out of this list: it gets its owner from its own initializer.
    BOOST_DESCRIBE_CLASS(CheatLoadSceneTabView, (TabView), (), (), (_lvl1Button, _lvl2Button, _testSceneButton))
};
