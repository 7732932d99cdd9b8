/*
 * Runs a gun game from its preparation to its clean-up. Prepare gathers rules, gun and waves and
 * waits for the HUD; Begin starts time, aim, volley and waves; ShowResult stops the play, and
 * Clear gives everything back. Shoot only tells the volley about the button, and the volley calls
 * Fire when a shot is due. Enemy attacks come in through OnEnemyAttack and end in TakeDamage. Lost
 * health or time loses the game, and beaten waves win it.
 */
#include "game/minigames/guns/GunGame.h"

#include "engine/base/Random.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/minigames/guns/GunEnemyView.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

static constexpr float rayLength = 45; // metres

static double Now() { return FrameLoop::Current().GetClock().time; }

GunGameServices::GunGameServices(MinigameHelper& helper, InputManagerBase& inputManager, ::ViewPool& viewPool,
    ::SpawnProvider& spawnProvider, IAudioSystem& audioSystem, IWindowHandler& windowHandler,
    ::CrossSceneObjectsHolder& crossSceneObjectsHolder, GameScripts::Configs::IConfigHolder& configHolder)
    : Helper(helper)
    , InputManager(inputManager)
    , ViewPool(viewPool)
    , SpawnProvider(spawnProvider)
    , AudioSystem(audioSystem)
    , WindowHandler(windowHandler)
    , CrossSceneObjectsHolder(crossSceneObjectsHolder)
    , ConfigHolder(configHolder)
{
}

GunGame::GunGame(FacadeMinigame type, GunGameServices& services, std::vector<SpawnType> waveTypes)
    : Extends(type, services.Helper)
    , Services(services)
    , Points(services.SpawnProvider, std::move(waveTypes))
    , _aim(services.InputManager)
{
    _waves.OnKill.Add(this, &GunGame::HandleKill);
    _waves.OnAllBeaten.Add(this, &GunGame::HandleAllBeaten);
}

Task<bool> GunGame::Prepare()
{
    // The rules come first, because the steps below read them and the HUD finds its game by their
    // hud value.
    _rules = MakeRules();
    _gun = co_await SpawnGun();
    // Leaves before player, interface or world are touched, so a failure here has none of that to
    // undo.
    if (!_gun)
        co_return false;
    // Has to be set before the window opens, as the HUD reads the health on opening.
    _playerHealth = _rules.playerHealth;
    _endTime = Now() + _rules.timeLimit;
    Points.Reset();
    _waves.Load(MakeWaves());
    Helper.DisablePlayer();
    Helper.DisableNpcs();
    Helper.HideInterface();
    Helper.PlayTheme(_rules.theme);
    SetWorldAside(true);
    co_return co_await Services.WindowHandler.OpenWindowAndWait(_rules.hud);
}

void GunGame::Begin()
{
    // Set again, so that the wait for the window does not use up the player's time.
    _endTime = Now() + _rules.timeLimit;
    _aim.Begin(_gun->RotationRoot(), _rules.limits, _rules.rotationSpeed, _rules.rotationSpeedTouch);
    _volley.Begin(_rules.volleyCount, _rules.volleyInterval, _rules.shootInterval, [this] { Fire(); });
    _waves.Begin();
    if (_rules.banner != AdPlacement::undefined)
        Helper.ShowBanner(_rules.banner, AdPosition::Bottom);
}

void GunGame::Tick()
{
    if (!IsInProgress() || !_gun)
        return;
    _ray.Look(_gun->Camera(), rayLength);
    _volley.Tick();
    // Without a limit _endTime is the very start, so without the first test the game would be lost
    // in its first frame.
    if (_rules.timeLimit > 0 && Now() >= _endTime)
        EndGame(EndGameReason::Lose);
}

// Also gives 0 in a running game that has no time limit, so 0 alone does not mean the time is up.
float GunGame::TimeLeft() const { return float(std::max(_endTime - Now(), 0.0)); }

// A release gets through in any state; a press counts only while the game is in progress.
void GunGame::Shoot(bool isPressed) { _volley.Press(isPressed && IsInProgress()); }

Task<> GunGame::Fire()
{
    const Ref<GunTurretView> gun = _gun;
    auto* bullet = co_await Services.ViewPool.PopAsync<GunBulletView>(_rules.bullet);
    // The gun may have gone while the bullet was awaited; the bullet then returns to the pool
    // unfired.
    if (!gun || !gun->IsRunning())
        co_return bullet->Push.Raise();
    constexpr float joint = 5; // metres before the eye, where the way from the muzzle meets the line of sight
    const Transform& eye = gun->Camera();
    // From the muzzle, the bullet starts beside the line of sight and is led to a point 5 metres
    // before the eye. Otherwise start and meeting point are the same, 1 metre ahead, and it is on
    // the line at once.
    const Vector3 ahead = eye.GetPosition() + eye.GetForward() * (_rules.firesFromMuzzle ? joint : 1);
    bullet->Fly(_rules.firesFromMuzzle ? gun->BulletSpawnPoint().GetPosition() : ahead, ahead, eye.GetForward());
    gun->PlayRecoil();
    Services.AudioSystem.PlaySound(_rules.shotSound);
    if (_rules.trail.empty())
        co_return;
    // The second wait can outlast the bullet or the gun, so both are tested again before the trail
    // is tied to them.
    const Ref<GunBulletView> flying = bullet;
    auto* trail = co_await Services.ViewPool.PopAsync<GunBulletTrailView>(_rules.trail);
    if (flying && gun)
        trail->Init(*flying, gun->BulletSpawnPoint());
    else
        trail->Push.Raise();
}

Task<Ref<GunTurretView>> GunGame::SpawnGunOf(SpawnType type)
{
    const SpawnProvider::Views views = co_await Services.SpawnProvider.SpawnAsync({type});
    // Empty if nothing was spawned or the first view is no turret; Prepare gives up when SpawnGun
    // passes that on.
    co_return Ref<GunTurretView>(views.empty() ? nullptr : dynamic_cast<GunTurretView*>(views.front().Get()));
}

Task<Ref<View>> GunGame::SpawnEnemy(SpawnType type, std::string name, EnemyTraits traits)
{
    // The lambda owns name and traits, since the place may be found after this call has returned,
    // and it hands out copies.
    return Points.Spawn(type,
        [this, name = std::move(name), traits = std::move(traits)](SpawnItemData item)
        { return PopEnemy(std::move(item), name, traits); });
}

Task<Ref<View>> GunGame::PopEnemy(SpawnItemData item, std::string name, EnemyTraits traits)
{
    auto* enemy = co_await Services.ViewPool.PopAsync<GunEnemyView>(
        name, item.position, Quaternion::Euler(item.rotation), item.parent.Get());
    enemy->Init(std::move(traits));
    enemy->AttackEvent.Add(this, &GunGame::OnEnemyAttack);
    co_return Ref<View>(*enemy);
}

void GunGame::OnEnemyAttack(GunEnemyView& enemy, ThrownProjectileView* projectile)
{
    const EnemyTraits& traits = enemy.Traits();
    // Hit or miss is decided at the throw, not at the landing. With a probability of 0.3, a draw
    // of 0.2 hits and one of 0.5 makes the damage 0.
    const int damage = Random::Value() < traits.hitProbability ? traits.damage : 0;
    // A blow has no flight and counts at once.
    if (projectile == nullptr || !_gun)
        return TakeDamage(damage);
    Vector3 target = _gun->RotationRoot().GetPosition();
    // A miss is aimed 2 to 4 units to the left or right, so the player sees it go by.
    if (damage == 0) // it lands beside the gun
        target += _gun->GetTransform().GetRight() * (Random::Range(2.0f, 4.0f) * (Random::Value() > 0.5f ? 1 : -1));
    projectile->Throw(target, _rules.flyDuration, _rules.flyEase, _rules.maxRotationSpeed,
        [self = Ref(this), damage]
        {
            // The flight may outlast the game object. If only the play is over, TakeDamage ignores
            // the landing.
            if (self)
                self->TakeDamage(damage);
        });
}

void GunGame::TakeDamage(int damage)
{
    if (damage == 0 || !IsInProgress())
        return;
    // Raised before the game can end, so the HUD shows the last hit too. The value may be
    // negative: 1 less 3 gives -2.
    OnPlayerHealthChange.Raise(_playerHealth -= damage);
    _gun->PlayCameraShake();
    if (_playerHealth <= 0)
        EndGame(EndGameReason::Lose);
}

// Where no wave could be brought at all, the player gets back without a win.
void GunGame::HandleAllBeaten()
{
    // The last enemy can fall when a result is already under way; the win then goes to Overturn
    // instead of a second EndGame.
    if (IsEnding())
        Overturn(EndGameReason::Win);
    else
        EndGame(_waves.Total() > 0 ? EndGameReason::Win : EndGameReason::Close);
}

void GunGame::ShowResult(EndGameReason reason)
{
    _aim.End();
    _ray.Forget();
    _volley.End();
    // Gun and HUD stay until Clear, because the result is shown over them. A game that can restart
    // removes its enemies now, the others merely stop their waves.
    if (CanRestart())
    {
        _waves.End();
        Points.Despawn();
    }
    else
        _waves.Stop();
    OnResult.Raise(reason);
    if (RestartsLevel(reason))
        Services.WindowHandler.OpenWindow(
            WindowType::ScreenBlocker, ScreenBlockerOpenData{ScreenBlockerOpenData::Type::FadeIn, {}});
}

void GunGame::Clear()
{
    // Repeats what ShowResult may have done; ending aim and volley twice does no harm.
    _aim.End();
    _volley.End();
    _waves.End();
    Points.Despawn();
    // _gun is emptied before the push, so whoever reacts to it no longer finds a gun here.
    if (const auto gun = std::exchange(_gun, nullptr))
        gun->Push.Raise();
    Services.WindowHandler.CloseWindow(_rules.hud);
    SetWorldAside(false);
}
