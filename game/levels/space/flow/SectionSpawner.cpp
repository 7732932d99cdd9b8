/*
 * Fills the flight stretch by stretch and ends the level after the last wave. A trigger tells
 * SectionRoot that the ship has entered a section; the root takes out the one behind and brings in
 * the one ahead. Spawn fetches the layouts through the SpawnProvider, sets up what came and keeps
 * it in SpawnedViews. The section of enemies lends its views to EnemiesWave as spawn points, and
 * from then on the end of one wave starts the next.
 */
#include "game/levels/space/flow/SectionSpawner.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/core/helpers/Utilities.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/enemies/SpaceObstacles.h"
#include "game/levels/space/enemies/SpaceTurret.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/flow/Level4Loader.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(SectionSpawner)
REGISTER_COMPONENT(SectionAsteroidSpawner)
REGISTER_COMPONENT(SectionEnemySpawner)
REGISTER_COMPONENT(SectionRoot)
REGISTER_COMPONENT(SectionSpawnInstaller)

void SectionSpawner::OnTriggerEnter(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        OnEnterPlayer();
}

void SectionSpawner::OnEnterPlayer()
{
    // Off before the event is raised: a second touch would make the root spawn and despawn the
    // neighbours again.
    GetObject().Find<Collider>()->SetEnabled(false);
    EnterPlayerEvent.Raise(*this);
}

// The fixed layout is awaited before the random one begins. Fixed items pass through the virtual
// SpawnAction, where a subclass may drop one; random items don't, so the asteroid chance has no
// hold on them.
Task<> SectionSpawner::Spawn()
{
    if (_spawnType != SpawnType::None)
        InitViews(co_await _spawnProvider->SpawnAsync(
            [this](SpawnItemData item) { return SpawnAction(std::move(item)); }, {_spawnType}));
    if (_randomSpawnType != SpawnType::None)
        InitViews(co_await _spawnProvider->SpawnAsync(
            [this](SpawnItemData item) { return RandomSpawnAction(std::move(item)); }, {_randomSpawnType}));
}

void SectionSpawner::DeSpawn()
{
    for (const SpawnType type : {_spawnType, _randomSpawnType})
        if (type != SpawnType::None)
            _spawnProvider->Despawn({type});
    SpawnedViews.clear();
}

Task<Ref<View>> SectionSpawner::SpawnAction(SpawnItemData item) { return _spawnProvider->ViewSpawn(std::move(item)); }

Task<Ref<View>> SectionSpawner::RandomSpawnAction(SpawnItemData item)
{
    Level4ObstacleAdditionalData data;
    Records::FromText(item.additionalData, data);
    // A negative weight counts as 0: {3, -2, 1} becomes {3, 0, 1}. No variant is left out of the
    // list, so the drawn index fits rndViews too.
    std::vector<int> weights;
    for (const Level4ObstacleVariant& each : data.rndViews)
        weights.push_back(std::max(0, each.weight));
    const std::string& chosen = data.rndViews[Utilities::WeightedRandom(weights)].name;
    Transform* parent = item.parent.Get();
    // The place is an offset from the parent's position, without its rotation or scale: a parent
    // at (0, 0, 100) and an item at (5, 0, 10) give (5, 0, 110).
    const Vector3 position = item.position + (parent != nullptr ? parent->GetPosition() : Vector3());
    co_return Ref<View>(co_await _viewPool->PopAsync<View>(
        chosen, position, Quaternion::Euler(item.rotation), parent, item.additionalData));
}

void SectionSpawner::InitViews(const SpawnProvider::Views& views)
{
    const Level4Config config = ConfigHolder->Level4Config();
    for (const Ref<View>& view : views)
    {
        // SectionAsteroidSpawner returns nullptr for a place that stays empty.
        if (!view)
            continue;
        if (auto* crystal = dynamic_cast<SpaceCrystalView*>(view.Get()))
            crystal->SetHealth(config.crystalConfig.health);
        else if (auto* asteroid = dynamic_cast<SpaceAsteroidView*>(view.Get()))
            asteroid->SetHealth(config.asteroidConfig.health);
        else if (auto* trap = dynamic_cast<SpaceTrapView*>(view.Get()))
            trap->SetHealth(config.spaceTrapConfig.health);
        else if (auto* turret = dynamic_cast<SpaceTurretView*>(view.Get()))
            _spaceTurretSpawner->InitializeSpaceTurret(*turret, config.spaceTurretConfig);
        SpawnedViews.push_back(view);
    }
}

void SectionAsteroidSpawner::OnEnterPlayer()
{
    SectionSpawner::OnEnterPlayer();
    _view->FlowingParticle().GetObject().SetActive(true);
    _view->FlowingParticle().Play();
}

Task<Ref<View>> SectionAsteroidSpawner::SpawnAction(SpawnItemData item)
{
    // With a chance of 0.7 a draw of 0.8 leaves the place empty and one of 0.5 fills it.
    if (Random::Value() > ConfigHolder->Level4Config().asteroidConfig.chanceToSpawn)
        co_return nullptr;
    co_return co_await SectionSpawner::SpawnAction(std::move(item));
}

void SectionEnemySpawner::OnEnterPlayer()
{
    SectionSpawner::OnEnterPlayer();
    _enemiesWaveHolder->StartNextWave();
}

Task<> SectionEnemySpawner::Spawn()
{
    co_await SectionSpawner::Spawn();
    auto& points = _enemiesWaveHolder->WaveSpawnPoints;
    points.insert(points.end(), SpawnedViews.begin(), SpawnedViews.end());
    _enemiesWaveHolder->OnWaveEnded.Add(this, &SectionEnemySpawner::OnEnemyWaveEnded);
}

void SectionEnemySpawner::OnEnemyWaveEnded(int waveNumber)
{
    // Waves count from 1. With three configured, the ends of 1 and 2 start the next one, and the
    // end of 3 goes on to the landing.
    if (waveNumber < int(ConfigHolder->Level4Config().enemyWavesSpawnInfo.size()))
        return _enemiesWaveHolder->StartNextWave();
    _enemiesWaveHolder->OnWaveEnded.Remove(this, &SectionEnemySpawner::OnEnemyWaveEnded);
    _playerSpaceShipFacade->EndDanger();
    EndLevel();
}

Task<> SectionEnemySpawner::EndLevel()
{
    _questPropertyDataHolder->SetProperty(QuestProperties::ShipLanded, true);
    co_await Seconds(1.5);
    _level4CinematicsController->PlayEndCinematic();
}

const std::vector<Ref<SectionSpawner>>& SectionRoot::Sections()
{
    // Both the installer and OnWake ask for the list; whoever comes first fills it and the other
    // gets the same one.
    if (_sections.empty())
        for (SectionSpawner* each : GetObject().FindAllInChildren<SectionSpawner>())
            _sections.emplace_back(each);
    return _sections;
}

void SectionRoot::OnWake()
{
    for (const Ref<SectionSpawner>& each : Sections())
        each->EnterPlayerEvent.Add(this, &SectionRoot::OnEnterPlayerInSection);
}

void SectionRoot::OnEnterPlayerInSection(SectionSpawner& section)
{
    // With sections A, B and C: entering A spawns A and B, entering B takes out A and spawns C,
    // entering C takes out B.
    const auto at = std::size_t(std::find(_sections.begin(), _sections.end(), Ref(section)) - _sections.begin());
    if (at == 0)
        section.Spawn();
    else
        _sections[at - 1]->DeSpawn();
    if (at + 1 < _sections.size())
        _sections[at + 1]->Spawn();
}

void SectionRoot::CheckAuthored(const JsonIn& in) const
{
    std::map<SpawnType, std::string> owners;
    const SectionSpawner* enemies = nullptr;
    for (const SectionSpawner* each : GetObject().FindAllInChildren<SectionSpawner>(true))
    {
        const std::string& name = each->GetObject().name;
        // emplace keeps the first owner, whom the message names. None may be shared; a section
        // that has one type in both fields is reported too, with its own name twice.
        for (const SpawnType type : {each->_spawnType, each->_randomSpawnType})
            if (const auto [owner, isNew] = owners.emplace(type, name); type != SpawnType::None && !isNew)
                in.Report("has " + Records::EnumToText(type) + " in two sections, " + owner->second + " and " + name);
        if (dynamic_cast<const SectionEnemySpawner*>(each) == nullptr)
            continue;
        // Two of them would both hear OnWaveEnded, and each would start a wave.
        if (enemies != nullptr)
            in.Report("has a second section of enemies, " + name);
        enemies = each;
    }
}

void SectionSpawnInstaller::Install(Container& container)
{
    for (const Ref<SectionSpawner>& each : _root->Sections())
        container.Bind<ISpawnConfigHolder>().Instance(*each);
    container.Bind<SpawnBudget>().Instance(_budget);
    container.Bind<SpawnProvider>().To<SpawnProvider>();
}
