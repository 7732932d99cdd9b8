#pragma once

#include "game/minigames/MinigameFacade.h"
#include "game/minigames/cameras/PoliceCamerasRidazizu.h"
#include "game/minigames/guns/GunGame.h"

class DifficultyDataHolder;
struct CamerasMinigameConfig;
struct IApplesHolder;

// The search of the neighbour's house from the police van, through his cameras. No quest starts it: its console does.
// What a game leaves unfound, or unplayed, is there for the next one.
class CamerasMiniGameFacade : public Extends<MinigameFacade, ITickable>
{
public:
    CamerasMiniGameFacade(GunGameServices& services, CamerasMiniGameDataHolder& dataHolder,
        CamerasMinigamePersistentDataHolder& persistentDataHolder, CamerasMiniGameTutorialHolder& tutorialHolder,
        PoliceCamerasMiniGameData& data, DifficultyDataHolder& difficultyDataHolder, IApplesHolder& applesHolder,
        NpcLevelSpawner& npcLevelSpawner, PlayerControllerNew& player);

    void Use(); // the console: begins, or asks for apples first
    void NextCamera() { SelectCamera(_cameraIndex + 1); }
    void PrevCamera() { SelectCamera(_cameraIndex - 1); }
    void SwitchCameraMode();
    void Shock();

    bool IsModeShock() const { return _isModeShock; }
    bool IsShockReady() const; // somebody to be shocked is in sight
    float StunLeft() const; // seconds, of the camera one looks through
    float TimeLeft() const { return float(std::max(_endTime - Now(), 0.0)); }
    PoliceCamerasGlyphs& Glyphs() { return _glyphs; }
    int GlyphCount() const;
    void Tick() override;

    Signal<bool> OnCameraModeChanged; // true: the shocker
    Signal<bool> OnTargetChanged; // can it be shocked?
    Signal<> OnCameraIndexChanged, OnCameraStruck;
    Signal<EndGameReason> OnResult;

private:
    static double Now() { return FrameLoop::Current().GetClock().time; }
    Task<> Replay();
    Task<bool> Prepare() override;
    void Begin() override;
    void ShowResult(EndGameReason reason) override;
    void Clear() override;
    double ResultTime(EndGameReason) const override { return 5; }
    void SelectCamera(int index);
    void LeaveCamera();
    void FollowCamera();
    void StrikeCamera();
    void HandleTarget(SceneObject* target);
    void HandleGlyph(int collected);
    Task<> FlyBolt(Vector3 from, Vector3 to);
    void Reward();
    void SendPoliceman();
    Task<> PlayCinematic();
    Task<> ShowWhatFollowed();
    Task<> ShowTutorial(std::size_t stage);
    int RewardMark() const;

    GunGameServices& _services;
    CamerasMiniGameDataHolder& _dataHolder;
    CamerasMinigamePersistentDataHolder& _persistentDataHolder;
    CamerasMiniGameTutorialHolder& _tutorialHolder;
    PoliceCamerasMiniGameData& _data;
    DifficultyDataHolder& _difficultyDataHolder;
    IApplesHolder& _applesHolder;
    NpcLevelSpawner& _npcLevelSpawner;
    PlayerControllerNew& _player;

    GunAim _aim;
    TargetRay _ray;
    PoliceCamerasGlyphs _glyphs;
    Ref<GunTurretView> _camera;
    Ref<PoliceCamerasRidazizu> _ridazizu;
    std::vector<Quaternion> _cameraRotations; // where each was left
    std::vector<double> _stunTimes; // until when each is out
    PoliceCamerasRoom _currentRoom = PoliceCamerasRoom::None;
    int _cameraIndex = -1, _targetCamera = 0, _attackCount = 0;
    double _endTime = 0, _nextShockTime = 0, _lastStunTime = 0;
    bool _isModeShock = true;
};
