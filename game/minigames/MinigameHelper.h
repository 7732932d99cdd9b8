#pragma once

#include "engine/base/Implements.h"
#include "engine/base/Signal.h"
#include "game/ui/shell/IUnsavedPlay.h"

#include <string>
#include <vector>

class AnalyticProvider;
class CrossSceneObjectsHolder;
class GameProgressCtrl;
class HudHandler;
class NpcLevelSpawner;
class PlayerControllerNew;
class PlayerInteractSystem;
class PlayerStateHolder;
class PromptMessageWindowValidator;
class SceneController;
class SceneObject;
class ThemeManager;
enum class AdPlacement;
enum class AdPosition;
struct IAdvertisementHandler;

// What a mini-game takes out of the level, for one game at a time: from Take until Release, which gives everything back
// as it was found; only who hunts the player comes back where his rounds lead farthest from him. MinigameFacade does
// both; its games say in between what they need.
class MinigameHelper : public Implements<IUnsavedPlay>
{
public:
    MinigameHelper(PlayerControllerNew& playerController, PlayerInteractSystem& interactSystem,
        PlayerStateHolder& playerStateHolder, CrossSceneObjectsHolder& crossSceneObjectsHolder,
        NpcLevelSpawner* npcLevelSpawner, HudHandler& hudHandler, PromptMessageWindowValidator& prompts,
        ThemeManager& themeManager, SceneController& sceneController, GameProgressCtrl& gameProgressCtrl,
        AnalyticProvider& analyticProvider, IAdvertisementHandler* advertisementHandler);

    bool Take(); // false: the player is caught, his level is ending, or another game has it
    void Release();
    bool IsTaken() const { return _isTaken; }
    bool IsUnsaved() const override { return _isTaken && !_isWon; }
    void SetWon() { _isWon = true; } // the level keeps it, however he leaves

    // Nobody sees, hears, catches or hurts the player, his cameras and his figure are off, and his hunters are gone.
    // His collider stays where he stood.
    void DisablePlayer();
    void DisableHunters(); // and what the neighbours let loose; who falls due meanwhile comes afterwards
    void DisableNpcs(); // those of the list that are in the level
    void Hide(const std::string& sharedName); // a thing of the level, if it is there
    void HideInterface(); // the level's HUD; prompts wait
    void PlayTheme(const std::string& path);
    void ShowBanner(AdPlacement placement, AdPosition position); // until the game is over
    void HideBanner();
    void ShowInterstitial(AdPlacement placement) const;

    void ResetTimer();
    long long Duration() const; // since then, in ticks of 100 ns
    void PublishWin(const std::string& game) const; // to analytics
    void RestartLevel() const;

    static const std::vector<std::string> Npcs;
    Signal<> LevelEnding; // another scene is asked for, or the program ends: the level will be gone in a few frames

private:
    void Disable(SceneObject* object);
    void SendAway(SceneObject& object) const;
    void HandleGameLoading();

    PlayerControllerNew& _playerController;
    PlayerInteractSystem& _interactSystem;
    PlayerStateHolder& _playerStateHolder;
    CrossSceneObjectsHolder& _crossSceneObjectsHolder;
    NpcLevelSpawner* _npcLevelSpawner;
    HudHandler& _hudHandler;
    PromptMessageWindowValidator& _prompts;
    ThemeManager& _themeManager;
    GameProgressCtrl& _gameProgressCtrl;
    AnalyticProvider& _analyticProvider;
    IAdvertisementHandler* _advertisementHandler;

    bool _isTaken = false, _isWon = false, _isLevelEnding = false, _hasBanner = false;
    std::vector<Ref<SceneObject>> _disabled;
    long long _startTime = 0; // ticks
};
