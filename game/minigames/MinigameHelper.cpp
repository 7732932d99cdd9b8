/*
 * Switches parts of the level off for one mini-game and puts them back afterwards. Take claims the
 * level, the Disable and Hide calls gather what they switch off in _disabled, and Release walks
 * that list and undoes the changes to player, HUD, prompts and music. The banner stands apart: it
 * is hidden by its own call, not by Release. Once a scene load or the program's end is announced,
 * LevelEnding is raised and Take refuses from then on.
 */
#include "game/minigames/MinigameHelper.h"

#include "engine/physics/Physics.h"
#include "engine/platform/Application.h"
#include "engine/render/Camera.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/ThemeManager.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/minigames/MinigameEvents.h"
#include "game/minigames/patrols/PatrollingUnit.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/effects/HelpArrow.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/services/analytics/AnalyticHelpers.h"
#include "game/ui/framework/OpenWindowValidators.h"
#include "game/ui/hud/HudHandler.h"

const std::vector<std::string> MinigameHelper::Npcs = {"Razad", "Rovere"};

MinigameHelper::MinigameHelper(PlayerControllerNew& playerController, PlayerInteractSystem& interactSystem,
    PlayerStateHolder& playerStateHolder, CrossSceneObjectsHolder& crossSceneObjectsHolder,
    NpcLevelSpawner* npcLevelSpawner, HudHandler& hudHandler, PromptMessageWindowValidator& prompts,
    ThemeManager& themeManager, SceneController& sceneController, GameProgressCtrl& gameProgressCtrl,
    AnalyticProvider& analyticProvider, IAdvertisementHandler* advertisementHandler)
    : _playerController(playerController)
    , _interactSystem(interactSystem)
    , _playerStateHolder(playerStateHolder)
    , _crossSceneObjectsHolder(crossSceneObjectsHolder)
    , _npcLevelSpawner(npcLevelSpawner)
    , _hudHandler(hudHandler)
    , _prompts(prompts)
    , _themeManager(themeManager)
    , _gameProgressCtrl(gameProgressCtrl)
    , _analyticProvider(analyticProvider)
    , _advertisementHandler(advertisementHandler)
{
    sceneController.GameLoadingEvent.Add(this, &MinigameHelper::HandleGameLoading);
    Application::Current()->quitting.Add(this, &MinigameHelper::HandleGameLoading);
}

void MinigameHelper::HandleGameLoading()
{
    // Set before the signal goes out, so that a listener which ends its game can't be followed by
    // a new Take.
    _isLevelEnding = true;
    LevelEnding.Raise();
}

bool MinigameHelper::Take()
{
    if (_isTaken || _isLevelEnding || _playerStateHolder.HasState(PlayerState::IsCaught))
        return false;
    // MinigameFacade resets this again once the game stands, so that loading isn't part of
    // Duration.
    ResetTimer();
    _isWon = false;
    return _isTaken = true;
}

void MinigameHelper::Release()
{
    // Without a Take before it, or when called twice, this does nothing.
    if (!std::exchange(_isTaken, false))
        return;
    // The list is emptied before the loop, so whatever the objects set off when they wake can't
    // change the list being walked.
    for (const Ref<SceneObject>& each : std::exchange(_disabled, {}))
    {
        if (!each)
            continue;
        // Moved while still inactive, so that it wakes at its new place.
        SendAway(*each);
        each->SetActive(true);
    }
    _playerController.playerMovementSettings.collider->isSeen = true;
    if (_playerStateHolder.IsAway())
        _playerStateHolder.SetAway(false);
    _hudHandler.SetHidden(false);
    _prompts.Unblock(this);
    _themeManager.PlayGameTheme({});
}

void MinigameHelper::Disable(SceneObject* object)
{
    // What is off already isn't listed, so Release won't wake what the level itself had switched
    // off, and an object disabled twice, as by DisablePlayer and then DisableHunters, is listed
    // once.
    if (object == nullptr || !object->IsActiveSelf())
        return;
    object->SetActive(false);
    _disabled.emplace_back(*object);
}

// Far from the player, who could do nothing while he played.
void MinigameHelper::SendAway(SceneObject& object) const
{
    const Vector3 player = _playerController.GetTransform().GetPosition();
    // A hunter on a platform isn't moved as a hunter, but his object is still tried as a patrol.
    // An object with neither component stays where it is.
    if (auto* hunter = object.Find<BaseAI>(); hunter != nullptr && !hunter->IsOnPlatform())
        hunter->ComeFrom(player);
    else if (auto* patrol = object.Find<MinigamePatrollingUnitView>())
        patrol->ComeFrom(player);
}

void MinigameHelper::DisablePlayer()
{
    const PlayerControllerSettings& parts = _playerController.playerControllerSettings;
    _interactSystem.HideItemInHands(); // before his controls are gone: a throw that has begun goes on
    PlayerAnimationHelper::OnStopPlayer(_playerController.Animation());
    // The body itself isn't switched off, and would otherwise keep the speed it had.
    parts.rigidbody->SetVelocity({});
    Disable(parts.mainCameraContainer.Get());
    Disable(parts.playerViewCamera ? &parts.playerViewCamera->GetObject() : nullptr);
    Disable(parts.playerBody.Get());
    if (HelpArrow* arrow = _playerController.HelpArrow())
        Disable(&arrow->GetObject());
    _playerController.playerMovementSettings.collider->isSeen = false;
    _playerStateHolder.SetAway(true);
    DisableHunters();
}

void MinigameHelper::DisableHunters()
{
    // The patrols come before the test of the spawner, so they are switched off in a level without
    // one too.
    for (auto* each : _playerController.GetScene().FindAll<MinigamePatrollingUnitView>())
        Disable(&each->GetObject());
    if (_npcLevelSpawner == nullptr)
        return;
    if (BaseAI* hunter = _npcLevelSpawner->Ridazizu())
        Disable(&hunter->GetObject());
    if (BaseAI* policeman = _npcLevelSpawner->Policeman())
        Disable(&policeman->GetObject());
}

void MinigameHelper::DisableNpcs()
{
    for (const std::string& each : Npcs)
        Hide(each);
}

void MinigameHelper::Hide(const std::string& sharedName)
{
    if (_crossSceneObjectsHolder.Contains<SceneObject>(sharedName))
        Disable(_crossSceneObjectsHolder.Get<SceneObject>(sharedName));
}

void MinigameHelper::HideInterface()
{
    // The block is held in this object's name; Release lifts it with the same key.
    _prompts.Block(this);
    _hudHandler.SetHidden(true);
}

void MinigameHelper::PlayTheme(const std::string& path) { _themeManager.PlayGameTheme(path); }

void MinigameHelper::ShowBanner(AdPlacement placement, AdPosition position)
{
    if (_advertisementHandler == nullptr)
        return;
    _advertisementHandler->ShowBanner(placement, position);
    // Set only when there is a handler, which is why HideBanner can use the pointer without a
    // test.
    _hasBanner = true;
}

void MinigameHelper::HideBanner()
{
    if (std::exchange(_hasBanner, false))
        _advertisementHandler->HideBanner();
}

void MinigameHelper::ShowInterstitial(AdPlacement placement) const
{
    // The result isn't awaited, so the caller doesn't learn when or whether it was shown.
    if (_advertisementHandler != nullptr)
        _advertisementHandler->ShowInterstitialAsync(placement);
}

void MinigameHelper::ResetTimer() { _startTime = AnalyticTime::Now(); }

long long MinigameHelper::Duration() const { return AnalyticTime::Now() - _startTime; }

void MinigameHelper::PublishWin(const std::string& game) const
{
    _analyticProvider.GetEvent<IMinigameCompleteDesignAe>().Publish(game, Duration());
}

void MinigameHelper::RestartLevel() const { _gameProgressCtrl.RestartCurrentLevel(); }
