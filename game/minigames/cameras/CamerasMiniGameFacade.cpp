/*
 * Runs a hunt for glyphs through a set of cameras, while the Ridazizu goes about the rooms and
 * strikes them. Use starts it from the console, with a price on a replay. Prepare spawns the views
 * and opens the windows, Begin sets the clock, Tick casts the ray and watches the time, and
 * ShowResult and Clear wind the game up. A single camera view is carried from mount to mount, and
 * _cameraIndex says where it hangs, -1 being nowhere. The data holders take leftover time, reward
 * progress and passed tutorial pages over to the next game; signals tell the windows what changed.
 */
#include "game/minigames/cameras/CamerasMiniGameFacade.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/ai/policeman/ChaseStates.h"
#include "game/ai/policeman/Policeman.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/minigames/cameras/CamerasWindows.h"
#include "game/player/PlayerControllerNew.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/UiScenarioInstaller.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/GenericCoinsPopupOpenData.h"

static constexpr float rayLength = 30, shockPause = 3; // metres, seconds

// Hands out a copy. A type that isn't listed gives a default room with no spawnPoint, which
// FollowCamera dereferences, so the room of each camera needs its entry in rooms.
PoliceCamerasRoomData PoliceCamerasMiniGameData::GetRoom(PoliceCamerasRoom type) const
{
    for (const PoliceCamerasRoomData& each : rooms)
        if (each.type == type)
            return each;
    return {};
}

CamerasMiniGameFacade::CamerasMiniGameFacade(GunGameServices& services, CamerasMiniGameDataHolder& dataHolder,
    CamerasMinigamePersistentDataHolder& persistentDataHolder, CamerasMiniGameTutorialHolder& tutorialHolder,
    PoliceCamerasMiniGameData& data, DifficultyDataHolder& difficultyDataHolder, IApplesHolder& applesHolder,
    NpcLevelSpawner& npcLevelSpawner, PlayerControllerNew& player)
    : Extends(FacadeMinigame::PoliceCameras, services.Helper)
    , _services(services)
    , _dataHolder(dataHolder)
    , _persistentDataHolder(persistentDataHolder)
    , _tutorialHolder(tutorialHolder)
    , _data(data)
    , _difficultyDataHolder(difficultyDataHolder)
    , _applesHolder(applesHolder)
    , _npcLevelSpawner(npcLevelSpawner)
    , _player(player)
    , _aim(services.InputManager)
    , _glyphs(services.SpawnProvider, dataHolder, data)
    , _stunTimes(data.cameras.size())
{
    _ray.OnTargetChange.Add(this, &CamerasMiniGameFacade::HandleTarget);
    _glyphs.OnGlyphsCollectedChanged.Add(this, &CamerasMiniGameFacade::HandleGlyph);
    // The order counts: the policeman is placed after a closed game as well, the ad is left out
    // for a closed one, and only a win gets to the reward window and the film.
    EndGameEvent.Add(this,
        [this](EndGameReason reason)
        {
            if (_services.Helper.IsTaken()) // the level is gone with the game
                return;
            SendPoliceman();
            if (reason != EndGameReason::Close)
                Helper.ShowInterstitial(AdPlacement::police_camera_end_interstitial);
            if (reason != EndGameReason::Win)
                return;
            _services.WindowHandler.OpenWindow(WindowType::MinigamePoliceCamerasReward);
            // The progress still stands at its full mark here, since it is Begin of the next game
            // that takes it back to 0. That is how a win that filled the bar is told from one that
            // didn't.
            const PoliceCamerasPersistentData& saved = _persistentDataHolder.Data();
            if (_data.firstRewardCinematic != nullptr && !saved.isCinematicWatched
                && saved.glyphsProgress >= RewardMark())
                PlayCinematic();
        });
    // Seen in an earlier session, the film isn't played again, but what it left in the level has
    // to be spawned anew.
    if (_persistentDataHolder.Data().isCinematicWatched)
        ShowWhatFollowed();
}

// Gives a copy, so a caller may keep it, or a reference into it as FollowCamera does, for as long
// as its own local lives.
static CamerasMinigameConfig ConfigOf(const GunGameServices& services)
{
    return services.ConfigHolder.MiniGamesConfig().policeCameras;
}

int CamerasMiniGameFacade::GlyphCount() const { return ConfigOf(_services).glyphCount; }

void CamerasMiniGameFacade::Use()
{
    if (_services.Helper.IsTaken())
        return;
    // Free for a first game and for one with glyphs still saved; otherwise the popup asks for the
    // price, and its green button leads to Replay.
    if (!_dataHolder.IsReplay())
    {
        Helper.ShowInterstitial(AdPlacement::police_camera_start_interstitial);
        StartGame();
        return;
    }
    GenericCoinsPopupOpenData popup;
    popup.BodyKey = "POP_TEXT_MINIGAME_REPLAY";
    popup.Coins = ConfigOf(_services).replayPrice;
    popup.PauseGame = popup.HasBlueButton = true;
    popup.GreenButtonAction = [self = Ref(this)]
    {
        if (self)
            self->Replay();
    };
    _services.WindowHandler.OpenWindow(WindowType::GenericCoinsPopup, popup);
}

// Paid only once it is played.
Task<> CamerasMiniGameFacade::Replay()
{
    // The price is read again and the apples are counted here, after the popup, so it is the state
    // at the click that decides.
    const int price = ConfigOf(_services).replayPrice;
    if (_applesHolder.GetGoldenApplesCount() < price)
        co_return _services.WindowHandler.OpenWindow(WindowType::PopupNotEnoughApples);
    if (co_await StartGame())
        _applesHolder.ReduceGoldenApples(
            price, Analytics::ItemType::Play, Analytics::ItemId::PoliceCamerasMinigameReplay);
}

// False means that no game comes of it. Without a camera or a room there is nothing to select and
// nowhere to put the Ridazizu, so that is checked before anything is spawned.
Task<bool> CamerasMiniGameFacade::Prepare()
{
    if (_data.cameras.empty() || _data.rooms.empty())
        co_return false;
    _attackCount = 0;
    // With no current room, the first FollowCamera sends the Ridazizu in without rolling the dice;
    // with index -1, the first LeaveCamera has nothing to store.
    _currentRoom = PoliceCamerasRoom::None;
    _cameraIndex = -1;
    co_await _glyphs.Spawn(GlyphCount());
    _camera = co_await _services.ViewPool.PopAsync<GunTurretView>("PoliceCameraView");
    const Transform& first = *_data.rooms.front().spawnPoint;
    _ridazizu = co_await _services.ViewPool.PopAsync<PoliceCamerasRidazizu>(
        "PoliceCamerasRidazizu", first.GetPosition(), first.GetRotation());
    _ridazizu->OnCameraHit.Add(this, &CamerasMiniGameFacade::StrikeCamera);
    co_await _ridazizu->Appear();
    Helper.DisablePlayer();
    Helper.DisableNpcs();
    Helper.HideInterface();
    for (const Ref<DoorBase>& door : _data.doorsToClose)
        if (door)
            door->Close();
    _isModeShock = true;
    // Glyphs, camera view, Ridazizu and these rotations must all be there before SelectCamera(0):
    // it reads the rotation, and through FollowCamera it hands over the glyphs of the room.
    _cameraRotations.assign(_data.cameras.size(), Quaternion::Euler(_data.defaultCameraRotation));
    // Forgets the stun of an earlier game, so that the first wait in FollowCamera isn't lengthened
    // by it.
    _lastStunTime = Now();
    SelectCamera(0);
    if (!co_await _services.WindowHandler.OpenWindowAndWait(WindowType::MinigamePoliceCamerasVisorEffect))
        co_return false;
    co_return co_await _services.WindowHandler.OpenWindowAndWait(WindowType::MinigamePoliceCamerasHud);
}

void CamerasMiniGameFacade::Begin()
{
    _glyphs.Begin();
    // Leftover time is good for one game: it is taken out as it is read. Closed with 42 seconds
    // left, the next game has 42; after a win or a loss it has the full limit of the difficulty.
    const float timeLeft = std::exchange(_dataHolder.Data().timeLeft, 0.0f);
    const float limit = _difficultyDataHolder.GetCurrentDifficultySettings().policeVanSettings.minigameTimeLimit;
    _endTime = Now() + (timeLeft > 0 ? timeLeft : limit);
    PoliceCamerasPersistentData& saved = _persistentDataHolder.Data();
    // A filled bar is settled only now, so that the reward window could still show it full.
    // Counting the reward also moves RewardMark on to the next mark.
    if (saved.glyphsProgress >= RewardMark())
    {
        ++saved.rewardsCollected;
        saved.glyphsProgress = 0;
    }
    ShowTutorial(0);
    // Checks the count once at the start, as a game with nothing left to find would get no signal
    // to end it.
    HandleGlyph(_glyphs.Collected());
}

static constexpr std::pair<TutorialStage, WindowType> stages[]
    = {{TutorialStage::First, WindowType::TutorialPolicemanMiniGame1},
        {TutorialStage::Second, WindowType::TutorialPolicemanMiniGame2},
        {TutorialStage::Third, WindowType::TutorialPolicemanMiniGame3},
        {TutorialStage::Fourth, WindowType::TutorialPolicemanMiniGame4},
        {TutorialStage::Fifth, WindowType::TutorialPolicemanMiniGame5}};

// Goes through the pages one after another: it skips those already passed, opens the next, and the
// closing of that one calls it again. With First and Second passed, a start at 0 arrives at index
// 2 and opens the third.
Task<> CamerasMiniGameFacade::ShowTutorial(std::size_t stage)
{
    co_await NextFrame(); // the back key closes all that is open: a page at a time
    const auto& passed = _tutorialHolder.Data().passedStages;
    while (stage < std::size(stages) && std::find(passed.begin(), passed.end(), stages[stage].first) != passed.end())
        ++stage;
    if (stage == std::size(stages) || !IsInProgress())
        co_return;
    const std::function<void()> closed = [self = Ref(this), stage]
    {
        if (!self || !self->IsInProgress()) // it went with the game: it shows again
            return;
        self->_tutorialHolder.Data().passedStages.push_back(stages[stage].first);
        self->ShowTutorial(stage + 1);
    };
    _services.WindowHandler.OpenWindow(stages[stage].second, closed);
}

// Wraps round at both ends: of four cameras, index -1 gives 3 and index 4 gives 0. Ignored without
// a camera view or while the game is ending.
void CamerasMiniGameFacade::SelectCamera(int index)
{
    if (!_camera || IsEnding())
        return;
    const int count = int(_data.cameras.size());
    // Must come before _cameraIndex changes, since it stores the rotation and shows the visual of
    // the camera being left. With one camera only, the visual comes back here and is hidden again
    // below.
    LeaveCamera();
    _cameraIndex = index < 0 ? count - 1 : index >= count ? 0 : index;
    const PoliceCameraData& camera = _data.cameras[std::size_t(_cameraIndex)];
    if (camera.visual)
        camera.visual->SetActive(false);
    _camera->StopCameraShake();
    _ray.Forget(); // a blind camera wouldn't look away from what the last one saw
    _camera->GetTransform().SetParent(camera.transform.Get(), false);
    _camera->GetTransform().SetLocalPosition({});
    _camera->GetTransform().SetLocalRotation({});
    // The view sits at zero on its mount, and the turning is all in the rotation root. That is why
    // only the root's rotation is kept for each camera.
    _camera->RotationRoot().SetLocalRotation(_cameraRotations[std::size_t(_cameraIndex)]);
    _aim.Begin(_camera->RotationRoot(), {camera.limitsHorizontal, camera.limitsVertical}, _data.cameraSpeed,
        _data.cameraSpeed * GunAim::TouchPart);
    FollowCamera();
    OnCameraIndexChanged.Raise();
}

void CamerasMiniGameFacade::LeaveCamera()
{
    if (_cameraIndex < 0)
        return;
    _cameraRotations[std::size_t(_cameraIndex)] = _camera->RotationRoot().GetLocalRotation();
    if (const auto& visual = _data.cameras[std::size_t(_cameraIndex)].visual)
        visual->SetActive(true);
}

// Into another room he may follow; the camera that he was after is struck on the way.
void CamerasMiniGameFacade::FollowCamera()
{
    // The room is noted even if the Ridazizu stays behind, so the chance is rolled once for each
    // change of room and not again for a second camera in the same one.
    const PoliceCameraData& camera = _data.cameras[std::size_t(_cameraIndex)];
    const PoliceCamerasRoom last = std::exchange(_currentRoom, camera.room);
    if (last == camera.room || !_ridazizu)
        return;
    const CamerasMinigameConfig config = ConfigOf(_services);
    if (last != PoliceCamerasRoom::None && Random::Value() >= config.ridazizuTeleportChance)
        return;
    // Has to run before _targetCamera is replaced, as StrikeCamera stuns whichever camera that
    // names. It also raises _attackCount and _lastStunTime, which the wait below takes in.
    if (_ridazizu->IsAttackingCamera())
        StrikeCamera();
    _targetCamera = _cameraIndex;
    const PoliceCamerasRoomData room = _data.GetRoom(camera.room);
    const auto& intervals = config.ridazizuCameraHitWaitIntervals;
    // The waits go by the number of strikes so far and stay at the last one: with 20, 15 and 10
    // seconds, the fifth strike still gives 10. What is left of the latest stun comes on top, so 4
    // seconds of it make 14.
    const float wait = intervals[std::min(std::size_t(_attackCount), intervals.size() - 1)];
    _ridazizu->Enter({room.spawnPoint->GetPosition(), room.spawnPoint->GetRotation(), _glyphs.InRoom(camera.room),
        room.patrolPoints, camera.hitPoint, wait + float(std::max(_lastStunTime - Now(), 0.0))});
}

void CamerasMiniGameFacade::StrikeCamera()
{
    if (!IsInProgress())
        return;
    ++_attackCount;
    // The stun belongs to the struck camera and holds while one looks elsewhere. Shake and signal
    // are only for a strike on the camera in use.
    _lastStunTime = _stunTimes[std::size_t(_targetCamera)] = Now() + ConfigOf(_services).cameraHitStunDuration;
    if (_targetCamera != _cameraIndex)
        return;
    _camera->PlayCameraShake();
    OnCameraStruck.Raise();
}

// Zero as well before any camera is selected, when there is no index to look up.
float CamerasMiniGameFacade::StunLeft() const
{
    return _cameraIndex < 0 ? 0 : float(std::max(_stunTimes[std::size_t(_cameraIndex)] - Now(), 0.0));
}

void CamerasMiniGameFacade::Tick()
{
    if (!IsInProgress() || !_camera)
        return;
    // A stunned camera can't be turned, and its ray isn't cast, so the target stays what it last
    // was; Shock and SwitchCameraMode therefore ask for the stun themselves.
    const bool isStunned = StunLeft() > 0;
    _aim.SetBlocked(isStunned);
    if (!isStunned)
        _ray.Look(_camera->Camera(), rayLength);
    if (Now() >= _endTime)
        EndGame(EndGameReason::Lose);
}

// In shock mode the glyphs are told of no target, so looking at one does nothing for it. The
// signal carries readiness to shock, which is false in the other mode whatever is in sight.
void CamerasMiniGameFacade::HandleTarget(SceneObject* target)
{
    _glyphs.Aim(_isModeShock ? nullptr : target);
    OnTargetChanged.Raise(IsShockReady());
}

bool CamerasMiniGameFacade::IsShockReady() const
{
    const SceneObject* target = _ray.CurrentTarget();
    return _isModeShock && target != nullptr && EntityExtensions::IsEnemy(*target);
}

void CamerasMiniGameFacade::SwitchCameraMode()
{
    if (!IsInProgress() || StunLeft() > 0)
        return;
    _isModeShock = !_isModeShock;
    OnCameraModeChanged.Raise(_isModeShock);
    // The ray reports changes of target only, and the target is the same after the switch. So it
    // is passed on again for the new mode.
    HandleTarget(_ray.CurrentTarget());
}

// The stun takes hold at once and the bolt is only for show. The pause is counted from the shot,
// so a second one within 3 seconds is ignored.
void CamerasMiniGameFacade::Shock()
{
    if (!IsInProgress() || StunLeft() > 0 || Now() < _nextShockTime || !IsShockReady() || !_ridazizu)
        return;
    _nextShockTime = Now() + shockPause;
    _ridazizu->Shock(ConfigOf(_services).ridazizuStunDuration);
    FlyBolt(_camera->GetTransform().GetPosition(), _ridazizu->GetTransform().GetPosition() + Vector3::up);
}

Task<> CamerasMiniGameFacade::FlyBolt(Vector3 from, Vector3 to)
{
    constexpr float secondsPerMetre = 0.025f;
    const Ref<View> bolt = co_await _services.ViewPool.PopAsync<View>("PoliceCamerasShockEffect", from, {});
    // Flight time grows with the distance, for an even speed: 10 metres take 0.25 seconds. The end
    // point was fixed at the shot, and the bolt doesn't follow him.
    co_await Tween::Move(bolt->GetTransform(), to, secondsPerMetre * Distance(from, to))
        .SetEase(Ease::Linear)
        .GetTask();
    if (bolt)
        bolt->Push.Raise();
    // The game may have ended during the flight; then there is no explosion.
    if (IsInProgress())
        co_await _services.ViewPool.PopAsync<View>("LightningExplosionBlue", to, {});
}

void CamerasMiniGameFacade::HandleGlyph(int collected)
{
    if (collected >= _glyphs.Count())
        EndGame(EndGameReason::Win);
}

int CamerasMiniGameFacade::RewardMark() const
{
    return ConfigOf(_services).RewardMark(_persistentDataHolder.Data().rewardsCollected);
}

// What is won is written down at once: whoever leaves while the result shows loses nothing.
void CamerasMiniGameFacade::Reward()
{
    PoliceCamerasPersistentData& saved = _persistentDataHolder.Data();
    // A win adds the configured number of glyphs. With a mark of 30 and 10 a game, the third win
    // makes 30 and a box is owed. The flag is saved, and the reward window acts on it.
    saved.glyphsProgress += GlyphCount();
    if (saved.glyphsProgress >= RewardMark())
        saved.isSkinboxPending = true;
}

void CamerasMiniGameFacade::ShowResult(EndGameReason reason)
{
    _aim.End();
    _glyphs.Stop();
    if (reason == EndGameReason::Win)
        Reward();
    // Only a closed game can be resumed where it was. Any other end also wipes the stuns below,
    // while after a closed one they run on by the clock.
    _dataHolder.Data().timeLeft = reason == EndGameReason::Close ? TimeLeft() : 0;
    if (reason != EndGameReason::Close)
    {
        std::fill(_stunTimes.begin(), _stunTimes.end(), 0.0);
        Helper.ShowBanner(AdPlacement::police_camera_banner, AdPosition::Top);
    }
    OnResult.Raise(reason);
}

void CamerasMiniGameFacade::Clear()
{
    _aim.End();
    _glyphs.Despawn();
    // Stores the rotation and shows the visual again, for which it needs both the view and the
    // index; hence before either is dropped.
    if (_camera)
        LeaveCamera();
    _cameraIndex = -1;
    if (const auto camera = std::exchange(_camera, nullptr))
        camera->Push.Raise();
    if (const auto ridazizu = std::exchange(_ridazizu, nullptr))
        ridazizu->Push.Raise();
    _ray.Forget();
    _services.WindowHandler.CloseWindow(WindowType::MinigamePoliceCamerasVisorEffect);
    _services.WindowHandler.CloseWindow(WindowType::MinigamePoliceCamerasHud);
    for (const auto& [stage, window] : stages) // one may only be opening
        _services.WindowHandler.CloseWindow(window);
}

// After the first reward, once nothing else is on the screen or waits for it.
Task<> CamerasMiniGameFacade::PlayCinematic()
{
    const auto isBusy = [this]
    {
        const auto isThere = [this](WindowType type) { return _services.WindowHandler.IsOpenOrOpening(type); };
        return _services.Helper.IsTaken() || UiScenarioExtensions::HasModalWindows(_services.WindowHandler)
            || isThere(WindowType::MinigamePoliceCamerasReward) || isThere(WindowType::OpeningSkinBoxPanel)
            || isThere(WindowType::SkinOhNoPanel) || isThere(WindowType::EquippedSkinView);
    };
    // Wants 30 free frames in a row: a busy one after 29 starts the count at 0 again. This bridges
    // the gap between one window closing and the next one opening.
    for (int freeFrames = 0; freeFrames < 30; co_await NextFrame())
        freeFrames = isBusy() ? 0 : freeFrames + 1;
    SceneObject& object = _data.firstRewardCinematic->Instantiate(_player.GetScene());
    auto& cinematic = *object.Find<BaseCinematic>();
    const Ref<BaseCinematic> playing(cinematic);
    bool isOver = false;
    cinematic.CinematicEnd.Add(this, [&isOver] { isOver = true; });
    cinematic.Play(CinematicSource::QuestCustom);
    co_await Until([&isOver] { return isOver; });
    SendPoliceman(); // the film sends him on patrol
    // Set only when the film has ended, so one that was cut short doesn't count as watched.
    _persistentDataHolder.Data().isCinematicWatched = true;
    // The film's object may have gone by itself in the meantime.
    if (playing)
        playing->GetObject().Destroy();
    ShowWhatFollowed();
}

Task<> CamerasMiniGameFacade::ShowWhatFollowed()
{
    co_await NextFrame(); // the level may only be beginning
    co_await _services.SpawnProvider.SpawnAsync({SpawnType::MinigamePoliceCamerasCinematicComplete});
}

// He waits outside the van.
void CamerasMiniGameFacade::SendPoliceman()
{
    // Does nothing without a policeman or ambush points, or in Ghost mode. Otherwise one point is
    // drawn at random, and he is moved there before his state changes.
    Policeman* policeman = _npcLevelSpawner.Policeman();
    if (policeman == nullptr || _data.policemanAmbushPoints.empty()
        || _difficultyDataHolder.GetCurrentDifficultyMode() == DifficultyMode::Ghost)
        return;
    const auto& points = _data.policemanAmbushPoints;
    const Transform& point = *points[std::size_t(Random::Range(0, int(points.size())))];
    policeman->SetPositionAndRotation(point.GetPosition(), point.GetRotation());
    policeman->SetState<PolicemanVanAmbushState>(EnemyState::Idle, Ref(_player));
}
