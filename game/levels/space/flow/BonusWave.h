#pragma once

#include "engine/animation/Ease.h"
#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/data/DataHolder.h"
#include "game/ui/framework/View.h"

class EnemiesWave;
class ViewPool;
struct IAudioSystem;
struct SpaceShooterArcadeConfig;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

struct SpaceArcadeData
{
    int score = 0, highScore = 0; // of this flight, and the best ever
    bool operator==(const SpaceArcadeData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceArcadeData, (), (score, highScore))

class SpaceArcadeDataHolder : public Extends<DataHolder<SpaceArcadeData>>
{
public:
    using Extends::Extends;
    int Score() { return Data().score; }
    int HighScore() { return Data().highScore; }
    void SetScore(int score);
};

// A coin that the ship collects by flying through it.
class SpaceCoinView : public View
{
public:
    void OnTriggerEnter(Collider& other) override;
    ViewSignal<> OnCollected{this};

private:
    Service<IAudioSystem> _audioSystem{this};
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(SpaceCoinView, (View), (), (), ())
};

// Lays coins and counts them: those of later waves are worth more.
class SpaceCoinSpawner : public Object
{
public:
    SpaceCoinSpawner(ViewPool& viewPool, SpaceArcadeDataHolder& dataHolder,
        GameScripts::Configs::IConfigHolder& configHolder, EnemiesWave& enemiesWaveHolder);
    Task<> CreateCoin(Vector3 position, Ref<Transform> parent = nullptr); // in the parent's space

private:
    void OnCoinCollected();

    ViewPool& _viewPool;
    SpaceArcadeDataHolder& _dataHolder;
    GameScripts::Configs::IConfigHolder& _configHolder;
    EnemiesWave& _enemiesWaveHolder;
};

// Carries the things of a bonus wave, and lets them grow out of its place.
class BonusWaveHolderView : public View
{
public:
    void HideWaveContent();
    void ShowWaveContent();
    void OnFrame() override;

    Signal<> OnScaleUpEnded;

private:
    Ease _scalingType = Ease::OutSine;
    float _scalingTime = 4; // seconds
    Vector3 _minScale{0, 0, 0};
    std::optional<double> _scalingStartTime; // none: it doesn't grow
    BOOST_DESCRIBE_CLASS(BonusWaveHolderView, (View), (), (), (_scalingType, _scalingTime, _minScale))
};

// A tunnel of asteroids and traps far ahead, with a coin in reach in each of its rows. It is over when the ship has
// passed it.
class BonusWaveSpawner : public Implements<ITickable>
{
public:
    BonusWaveSpawner(
        ViewPool& viewPool, GameScripts::Configs::IConfigHolder& configHolder, SpaceCoinSpawner& coinSpawner);
    Task<> SpawnBonusWave(float startZ, float endZ, float spawnStepZ, double waveEndTime);
    void Tick() override;

    Signal<> OnWaveEnded;

private:
    Task<> SpawnRow(float z);
    Task<> SpawnObject(Vector3 position, int roll);
    void ArmTraps();
    void ReturnLeftovers();

    ViewPool& _viewPool;
    GameScripts::Configs::IConfigHolder& _configHolder;
    SpaceCoinSpawner& _coinSpawner;
    Ref<BonusWaveHolderView> _bonusWaveHolderView;
    double _waveEndTime = 0;
    bool _waveIsRunning = false;
};
