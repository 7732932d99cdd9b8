/*
 * Sets up the bug hunt on top of the shared gun game: rules, waves, the gun's camera and the room
 * around it. The rules mix the level's data, for the camera's limits and speed, with the
 * configuration, for volleys, intervals, time and the banner. Bugs are popped at the waves' spawn
 * points, crawl by themselves and go with the first hit; HandleEnd does what is left once
 * EndGameEvent is raised.
 */
#include "game/minigames/bugs/MinigameBugs.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(MinigameBugsBugView)

static double Now() { return FrameLoop::Current().GetClock().time; }

void MinigameBugsBugView::OnPop()
{
    View::OnPop();
    // Each frame's place is reckoned from this point and from _born, not from the last place, so
    // the path doesn't drift. Both are taken anew at each pop, because a pooled bug may come back
    // elsewhere.
    _home = GetTransform().GetPosition();
    _born = Now();
}

// It crawls in a figure of eight, looking where it goes.
void MinigameBugsBugView::OnFrame()
{
    const float turn = float(Now() - _born) * wanderSpeed;
    const auto at = [&](float angle)
    {
        // With a radius of 1, angle 0 gives the centre, a quarter of pi about (0.71, 0.5), half of
        // pi (1, 0), and pi the centre again. The parent's rotation turns the figure into the
        // spawn point's plane, so a bug needs a parent.
        return _home
            + GetTransform().GetParent()->GetRotation() * Vector3{std::sin(angle), 0, std::sin(angle * 2) / 2}
            * wanderRadius;
    };
    const Vector3 here = at(turn);
    // The point 0.05 radians ahead gives the direction; the two never coincide while the radius
    // isn't zero.
    GetTransform().SetPose(here, Quaternion::LookRotation(at(turn + 0.05f) - here));
}

void MinigameBugsBugView::HandleBulletHit(BulletAttribute)
{
    _viewPool->PopAsync<View>(deathEffect, GetTransform().GetPosition(), {});
    if (deathSound)
        _audioSystem->PlaySound3DAtPosition(deathSound.path, GetTransform().GetPosition());
    // Raised last, after the effect and the sound have read the bug's position.
    Push.Raise();
}

MinigameBugsFacade::MinigameBugsFacade(GunGameServices& services, MinigameBugsData& data)
    : Extends(FacadeMinigame::Bugs, services, {SpawnType::MinigameBugsWaves})
    , _data(data)
{
    EndGameEvent.Add(this, &MinigameBugsFacade::HandleEnd);
}

GunRules MinigameBugsFacade::MakeRules()
{
    const MinigameBugsConfig config = Services.ConfigHolder.MiniGamesConfig().bugs;
    GunRules rules;
    rules.hud = WindowType::HudMinigameBugs;
    rules.bullet = "MinigameRobocatBullet";
    rules.trail = "MinigameRobocatBulletTrail";
    rules.shotSound = "event:/MiniGames/Robocat/RoboCatLaserShot";
    rules.limits = {_data.cameraLimitsHorizontal, _data.cameraLimitsVertical};
    rules.rotationSpeed = _data.cameraSpeed;
    rules.rotationSpeedTouch = _data.cameraSpeed * GunAim::TouchPart;
    rules.volleyCount = config.volleyCount;
    rules.volleyInterval = config.volleyInterval;
    rules.shootInterval = config.shootInterval;
    rules.timeLimit = config.timeLimit;
    if (config.adBannerEnabled)
        rules.banner = AdPlacement::minigame_bugs_banner;
    return rules;
}

std::vector<EnemyWave> MinigameBugsFacade::MakeWaves()
{
    std::vector<EnemyWave> waves;
    // One wave for each configured entry. The lambda spawns nothing until it is called, and it
    // holds this, so the waves mustn't outlive the facade.
    for (const MinigameBugsWaveData& each : Services.ConfigHolder.MiniGamesConfig().bugs.waveIntervals)
        waves.push_back({each.interval,
            [this]
            {
                return Points.Spawn(
                    SpawnType::MinigameBugsWaves, [this](SpawnItemData item) { return SpawnBug(std::move(item)); });
            }});
    return waves;
}

Task<Ref<View>> MinigameBugsFacade::SpawnBug(SpawnItemData item)
{
    co_return Ref<View>(*co_await Services.ViewPool.PopAsync<MinigameBugsBugView>(
        "MinigameBugsBugView", item.position, Quaternion::Euler(item.rotation), item.parent.Get()));
}

Task<Ref<GunTurretView>> MinigameBugsFacade::SpawnGun()
{
    auto* camera
        = co_await Services.ViewPool.PopAsync<GunTurretView>("MinigameBugsCameraView", _data.cameraPoint.Get());
    // A pooled camera may still hold its last aim, so its own pose and its rotation root's are
    // cleared to match the camera point.
    camera->GetTransform().SetLocalPosition({});
    camera->GetTransform().SetLocalRotation({});
    camera->RotationRoot().SetLocalRotation({});
    co_return Ref<GunTurretView>(*camera);
}

OutlineToggler* MinigameBugsFacade::ComputerOutline() const
{
    // A level without the computer, or a computer without a toggler, gives null, which both
    // callers test for.
    const auto& objects = Services.CrossSceneObjectsHolder;
    const std::string name = "ZidaBasementComputer";
    return objects.Contains<SceneObject>(name) ? objects.Get<SceneObject>(name)->Find<OutlineToggler>() : nullptr;
}

void MinigameBugsFacade::SetWorldAside(bool isAside)
{
    // The way back needs no counterpart: Helper lists what it hides, and Release shows it again.
    if (isAside)
        Helper.Hide("BasementSecurityCamera");
    if (_data.effectToggler)
        isAside ? _data.effectToggler->OutlineOn() : _data.effectToggler->OutlineOff();
    OutlineToggler* outline = ComputerOutline();
    if (outline == nullptr)
        return;
    if (isAside)
    {
        // Remembered so that the way back lights the outline only if it was lit before.
        _isComputerMarked = outline->IsActive;
        outline->OutlineOff();
    }
    else if (std::exchange(_isComputerMarked, false))
        outline->OutlineOn();
}

// Whoever has won isn't shown the computer again.
void MinigameBugsFacade::HandleEnd(EndGameReason reason)
{
    if (OutlineToggler* outline = ComputerOutline(); outline != nullptr && reason == EndGameReason::Win)
        outline->OutlineOff();
    const MinigameBugsConfig config = Services.ConfigHolder.MiniGamesConfig().bugs;
    // Anything but a win, closing included, goes by the setting for a loss.
    if (reason == EndGameReason::Win ? config.adInterstitialWinEnabled : config.adInterstitialLoseEnabled)
        Services.Helper.ShowInterstitial(AdPlacement::minigame_bugs_end_interstitial);
}

void MinigameBugsInstaller::Install(Container& container)
{
    container.Bind<MinigameBugsData>().Instance(data);
    container.Bind<MinigameBugsFacade, GunGame, IMinigameFacade, ITickable>().To<MinigameBugsFacade>();
}
