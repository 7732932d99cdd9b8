#pragma once

#include "engine/frame/Frame.h"

class SceneController;
class SceneManager;
struct IWindowHandler;

// A damaged level, or one without its installer, would be a black screen or a picture without controls: the player is
// told, and brought back to the menu. Whoever prepares a scene (ILoader) proves that it can start.
class BrokenSceneHandler : public Object
{
public:
    BrokenSceneHandler(SceneController& sceneController, SceneManager& sceneManager, IWindowHandler& windowHandler);
    static void GiveUp(); // the menu itself can't be opened

private:
    void HandleSceneLoaded(const std::string& name);
    bool CanStart() const;
    Task<> ReturnToMenu();

    SceneController& _sceneController;
    SceneManager& _sceneManager;
    IWindowHandler& _windowHandler;
};
