/*
 * Lays out a bonus wave, ends it on time and scores its coins. SpawnBonusWave shrinks a holder,
 * fills it row by row over several frames and then lets it grow; once it is full size, its signal
 * arms the traps. Tick watches the clock independently of the layout, sends back what is left and
 * raises OnWaveEnded. Coins report to SpaceCoinSpawner, which adds to the score by the current
 * enemy wave.
 */
#include "game/levels/space/flow/BonusWave.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/enemies/SpaceObstacles.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(SpaceCoinView)
REGISTER_COMPONENT(BonusWaveHolderView)

namespace
{
    // Corner and size: x runs from -3.5 to 3.5, y from -1 to 3.4, so the centre is at 0 and 1.2.
    constexpr PlayerSpaceShipMovement::Bounds tunnel{{-3.5f, -1}, {7, 4.4f}}; // across the flight
    constexpr double secondsAFrame = 0.002; // the flight goes on while it is laid out

    Vector3 PickIn(const PlayerSpaceShipMovement::Bounds& bounds, float z)
    {
        return {Random::Range(bounds.min.x, bounds.min.x + bounds.size.x),
            Random::Range(bounds.min.y, bounds.min.y + bounds.size.y), z};
    }
}

void SpaceArcadeDataHolder::SetScore(int score)
{
    SpaceArcadeData& data = Data();
    data.score = score;
    // The best score doesn't fall: with a best of 500, setting 0 leaves 0 and 500.
    data.highScore = std::max(data.highScore, score);
}

void SpaceCoinView::OnTriggerEnter(Collider& other)
{
    if (!EntityExtensions::IsPlayer(other.GetObject()))
        return;
    _audioSystem->PlaySound3DAtTransform("event:/MainMenu/ShowCoins", GetTransform());
    // Coins score through this signal, so those that ReturnLeftovers pushes at the end of a wave
    // bring nothing.
    OnCollected.Raise();
    _viewPool->PopAsync<View>("SpaceCoinCollection", GetTransform().GetPosition(), {});
    Push.Raise();
}

SpaceCoinSpawner::SpaceCoinSpawner(ViewPool& viewPool, SpaceArcadeDataHolder& dataHolder,
    GameScripts::Configs::IConfigHolder& configHolder, EnemiesWave& enemiesWaveHolder)
    : _viewPool(viewPool)
    , _dataHolder(dataHolder)
    , _configHolder(configHolder)
    , _enemiesWaveHolder(enemiesWaveHolder)
{
}

Task<> SpaceCoinSpawner::CreateCoin(Vector3 position, Ref<Transform> parent)
{
    auto* coin = co_await _viewPool.PopAsync<SpaceCoinView>("SpaceCoin", position, {}, parent.Get());
    // The position is meant in the parent's space, so it is set once more as the local one.
    coin->GetTransform().SetLocalPosition(position);
    coin->OnCollected.Add(this, &SpaceCoinSpawner::OnCoinCollected);
}

void SpaceCoinSpawner::OnCoinCollected()
{
    const SpaceShooterArcadeConfig config = _configHolder.SpaceShooterArcadeConfig();
    // With a start value of 10 and a multiplier of 5, a coin in wave 3 brings 10 + 5 * 3 = 25.
    _dataHolder.SetScore(_dataHolder.Score() + config.scoreStartValue
        + config.scoreMultiplierPerWave * _enemiesWaveHolder.CurrentWaveNumber());
}

void BonusWaveHolderView::HideWaveContent()
{
    // Stops any growth under way, or the next OnFrame would scale it up again.
    _scalingStartTime.reset();
    GetTransform().SetLocalScale(_minScale);
}

void BonusWaveHolderView::ShowWaveContent() { _scalingStartTime = FrameLoop::Current().GetClock().time; }

void BonusWaveHolderView::OnFrame()
{
    if (!_scalingStartTime)
        return;
    const float part = float(FrameLoop::Current().GetClock().time - *_scalingStartTime) / _scalingTime;
    // After 2 of 4 seconds part is 0.5 and OutSine gives about 0.71, so it grows fast at first and
    // settles slowly. At the end exactly 1 is used.
    const float grown = part < 1 ? Evaluate(_scalingType, std::max(part, 0.f)) : 1;
    GetTransform().SetLocalScale(_minScale + (Vector3::one - _minScale) * grown);
    if (part < 1)
        return;
    // Cleared before the signal, so it is raised once and a listener may start a new growth.
    _scalingStartTime.reset();
    OnScaleUpEnded.Raise();
}

BonusWaveSpawner::BonusWaveSpawner(
    ViewPool& viewPool, GameScripts::Configs::IConfigHolder& configHolder, SpaceCoinSpawner& coinSpawner)
    : _viewPool(viewPool)
    , _configHolder(configHolder)
    , _coinSpawner(coinSpawner)
{
}

// From here on it ends by itself, even if the layout breaks off.
Task<> BonusWaveSpawner::SpawnBonusWave(float startZ, float endZ, float spawnStepZ, double waveEndTime)
{
    _waveEndTime = waveEndTime;
    _waveIsRunning = true;
    // The holder is fetched once and kept for later waves, so ArmTraps is subscribed a single
    // time.
    if (!_bonusWaveHolderView)
    {
        _bonusWaveHolderView = co_await _viewPool.PopAsync<BonusWaveHolderView>("BonusWaveHolder");
        _bonusWaveHolderView->OnScaleUpEnded.Add(this, &BonusWaveSpawner::ArmTraps);
    }
    const Vector2 center = tunnel.Center();
    // Has to come before the rows, since SpawnObject measures from the holder's position.
    _bonusWaveHolderView->GetTransform().SetPosition({center.x, center.y, startZ});
    _bonusWaveHolderView->HideWaveContent();
    TimeBudget budget(secondsAFrame);
    // Both ends count: 100 to 130 in steps of 10 makes four rows. The step must be above 0, or the
    // loop doesn't end.
    for (float z = startZ; z <= endZ; z += spawnStepZ)
    {
        co_await SpawnRow(z);
        if (!budget.IsSpent())
            continue;
        // A row is finished before the budget is looked at, so even a slow one gets laid.
        co_await NextFrame();
        budget = TimeBudget(secondsAFrame);
    }
    _bonusWaveHolderView->ShowWaveContent();
}

Task<> BonusWaveSpawner::SpawnRow(float z)
{
    const SpaceShooterArcadeConfig config = _configHolder.SpaceShooterArcadeConfig();
    const std::vector<int>& rolls = config.objectsSpawnRollRanges;
    const Vector2 slots = config.bonusWaveObjectSlotsOnAxis;
    // Both borders count, so 4 by 2 slots make 5 by 3 places, spread from edge to edge of the
    // tunnel. Neither may be 0, as the place is a division by them. With ranges of 50, 70 and 100,
    // a roll below 50 leaves the place empty, one from 50 a trap and one from 70 an asteroid.
    for (int column = 0; column <= int(slots.x); ++column)
        for (int row = 0; row <= int(slots.y); ++row)
            if (const int roll = Random::Range(0, rolls[2]); roll >= rolls[0])
            {
                const Vector2 at = tunnel.min + tunnel.size * Vector2{float(column) / slots.x, float(row) / slots.y};
                const Vector3 aside = Random::InsideUnitSphere() * Random::Range(0.f, config.objectsDeviationRadius);
                co_await SpawnObject(Vector3{at.x, at.y, z} + aside, roll);
            }
    // Rolling exactly the third range asks for the row's coin, which comes as long as the fourth
    // is higher. It is placed within the bounds of the ship's movement, not those of the tunnel.
    co_await SpawnObject(PickIn(PlayerSpaceShipMovement::MovementBounds, z), rolls[2]);
}

Task<> BonusWaveSpawner::SpawnObject(Vector3 position, int roll)
{
    const SpaceShooterArcadeConfig config = _configHolder.SpaceShooterArcadeConfig();
    const std::vector<int>& rolls = config.objectsSpawnRollRanges;
    Transform& holder = _bonusWaveHolderView->GetTransform();
    // At full size the offset leads back to position: with the holder at z 100, a thing meant for
    // z 110 gets a local z of 10.
    const Vector3 local = position - holder.GetPosition(); // the holder is still too small to tell
    if (roll >= rolls[2])
    {
        if (roll < rolls[3])
            _coinSpawner.CreateCoin(local, holder);
    }
    else if (roll >= rolls[1])
    {
        auto* asteroid = co_await _viewPool.PopAsync<SpaceAsteroidView>("SpaceAsteroid", &holder);
        asteroid->GetTransform().SetLocalPosition(local);
        asteroid->GetTransform().SetLocalRotation(Quaternion::LookRotation(Random::OnUnitSphere()));
        asteroid->SetHealth(config.asteroidConfig.health);
    }
    else
    {
        auto* trap = co_await _viewPool.PopAsync<SpaceTrapView>("SpaceTrap", &holder);
        trap->GetTransform().SetLocalPosition(local);
        trap->GetTransform().SetLocalRotation(Quaternion::Euler(90, 0, 0));
        trap->SetHealth(config.spaceTrapConfig.health);
        trap->SetEffectActive(false); // until it has grown
    }
}

void BonusWaveSpawner::ArmTraps()
{
    for (SpaceTrapView* each : _bonusWaveHolderView->GetObject().FindAllInChildren<SpaceTrapView>())
        each->SetEffectActive(true);
}

void BonusWaveSpawner::Tick()
{
    if (!_waveIsRunning || FrameLoop::Current().GetClock().time <= _waveEndTime)
        return;
    // Cleared before the signal, so the wave ends once and a listener can start the next one right
    // away, with the holder already emptied.
    _waveIsRunning = false;
    ReturnLeftovers();
    OnWaveEnded.Raise();
}

// Or they would stand in the next wave again, among its own things.
void BonusWaveSpawner::ReturnLeftovers()
{
    // The time can run out before the first holder has come.
    if (!_bonusWaveHolderView)
        return;
    const Transform& holder = _bonusWaveHolderView->GetTransform();
    // Gathered first, because Push may take a child out of the holder and shift the indices of the
    // rest.
    std::vector<Ref<View>> leftovers;
    for (std::size_t i = 0; i < holder.GetChildCount(); ++i)
        leftovers.emplace_back(holder.GetChild(i).Find<View>());
    for (const Ref<View>& each : leftovers)
        if (each)
            each->Push.Raise();
    _bonusWaveHolderView->HideWaveContent();
}
