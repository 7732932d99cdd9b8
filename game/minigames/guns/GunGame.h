#pragma once

#include "game/minigames/MinigameFacade.h"
#include "game/minigames/guns/EnemyWaves.h"
#include "game/minigames/guns/GunControls.h"
#include "game/minigames/guns/GunViews.h"

enum class WindowType : int;

class CrossSceneObjectsHolder;
class GunEnemyView;
struct IAudioSystem;
struct IWindowHandler;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// What all games with a gun work with; one in each level that has any.
class GunGameServices : public Object
{
public:
    GunGameServices(MinigameHelper& helper, InputManagerBase& inputManager, ::ViewPool& viewPool,
        ::SpawnProvider& spawnProvider, IAudioSystem& audioSystem, IWindowHandler& windowHandler,
        ::CrossSceneObjectsHolder& crossSceneObjectsHolder, GameScripts::Configs::IConfigHolder& configHolder);
    MinigameHelper& Helper;
    InputManagerBase& InputManager;
    ::ViewPool& ViewPool;
    ::SpawnProvider& SpawnProvider;
    IAudioSystem& AudioSystem;
    IWindowHandler& WindowHandler;
    ::CrossSceneObjectsHolder& CrossSceneObjectsHolder;
    GameScripts::Configs::IConfigHolder& ConfigHolder;
};

// How a game's gun works, and what its enemies do to it.
struct GunRules
{
    GunRules() = default;
    explicit GunRules(const auto& config) // of a game whose config has the gun's numbers
        : rotationSpeed(config.rotationSpeed)
        , rotationSpeedTouch(config.rotationSpeedTouch)
        , volleyCount(config.volleyCount)
        , volleyInterval(config.volleyInterval)
        , shootInterval(config.shootInterval)
        , playerHealth(config.playerHealth)
    {
    }

    WindowType hud{};
    std::string theme, bullet, trail, shotSound;
    bool firesFromMuzzle = false; // or from the eye, along its line of sight
    AimLimits limits;
    float rotationSpeed = 0, rotationSpeedTouch = 0;
    int volleyCount = 1;
    float volleyInterval = 0, shootInterval = 0;
    int playerHealth = 0; // none: nothing can hurt him
    float timeLimit = 0; // none: as long as it takes
    AdPlacement banner{}; // undefined: none
    float flyDuration = 1, maxRotationSpeed = 0; // of what is thrown; degrees per second
    Curve flyEase;
};

// A game in which the player turns a gun, and shoots what comes in waves, until all are beaten, his health is gone or
// his time is up. Each game says in Prepare's steps what is its own.
class GunGame : public Extends<MinigameFacade, ITickable>
{
public:
    GunGame(FacadeMinigame type, GunGameServices& services, std::vector<SpawnType> waveTypes);

    const GunRules& Rules() const { return _rules; }
    void Shoot(bool isPressed); // its fire button
    int PlayerHealth() const { return _playerHealth; }
    int Kills() const { return _waves.Kills(); }
    int TotalKills() const { return _waves.Total(); }
    float TimeLeft() const; // seconds
    GunTurretView* Gun() const { return _gun.Get(); }
    TargetRay& Ray() { return _ray; }
    void Tick() override;

    Signal<int> OnPlayerHealthChange;
    Signal<> OnKill;
    Signal<EndGameReason> OnResult; // it is decided, and shows

protected:
    virtual GunRules MakeRules() = 0; // told anew for each game
    virtual std::vector<EnemyWave> MakeWaves() = 0;
    virtual Task<Ref<GunTurretView>> SpawnGun() = 0;
    virtual void SetWorldAside(bool) {} // besides player, hunters and neighbours
    virtual bool CanRestart() const { return true; } // a lost game starts the level again

    Task<Ref<GunTurretView>> SpawnGunOf(SpawnType type); // the first of that layout
    // An enemy of the layout, at a free place.
    Task<Ref<View>> SpawnEnemy(SpawnType type, std::string name, struct EnemyTraits traits);

    GunGameServices& Services;
    SpawnPoints Points;

private:
    Task<bool> Prepare() final;
    void Begin() final;
    void ShowResult(EndGameReason reason) final;
    void Clear() final;
    bool RestartsLevel(EndGameReason reason) const final { return reason == EndGameReason::Lose && CanRestart(); }
    Task<Ref<View>> PopEnemy(SpawnItemData item, std::string name, struct EnemyTraits traits);
    Task<> Fire();
    void OnEnemyAttack(GunEnemyView& enemy, ThrownProjectileView* projectile);
    void TakeDamage(int damage);
    void HandleKill() { OnKill.Raise(); }
    void HandleAllBeaten();

    GunRules _rules;
    GunAim _aim;
    TargetRay _ray;
    Volley _volley;
    EnemyWaves _waves;
    Ref<GunTurretView> _gun;
    int _playerHealth = 0;
    double _endTime = 0;
};
