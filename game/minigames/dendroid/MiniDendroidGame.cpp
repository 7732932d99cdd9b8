/*
 * Sets up the crab gun game on top of the shared gun minigame and decides when the gun can be
 * used. The facade turns the config and the level's MiniDendroidData into rules, and into waves
 * that spawn an enemy when called. The view shows its interactable while the quest is completed,
 * and interacting with it starts the game on the facade. The installer binds the data, facade and
 * spawner.
 */
#include "game/minigames/dendroid/MiniDendroidGame.h"

#include "game/data/configuration/ConfigHolder.h"
#include "game/minigames/guns/GunEnemyView.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CrabGunInteractableView)

MiniDendroidFacade::MiniDendroidFacade(GunGameServices& services, MiniDendroidData& data)
    : Extends(FacadeMinigame::Dendroid, services, {SpawnType::MiniDendroidWaves})
    , _data(data)
{
}

GunRules MiniDendroidFacade::MakeRules()
{
    const MiniDendroidConfig config = Services.ConfigHolder.MiniGamesConfig().miniDendroid;
    GunRules rules(config);
    rules.hud = WindowType::HudMiniDendroid;
    rules.theme = "event:/MiniGames/Dendroids/MinigameDendroidsTheme";
    rules.bullet = "CrabBullet";
    rules.shotSound = "event:/MiniGames/Dendroids/CrabGunShot";
    rules.firesFromMuzzle = true;
    rules.limits = {{-90, 70}, {-35, 45}};
    rules.flyDuration = _data.flyDuration;
    rules.flyEase = _data.tweenAnimationCurve;
    rules.maxRotationSpeed = _data.maxRotationSpeed;
    return rules;
}

std::vector<EnemyWave> MiniDendroidFacade::MakeWaves()
{
    using Unit = MiniDendroidWaveData::Unit;
    std::vector<EnemyWave> waves;
    for (const MiniDendroidWaveData& each : Services.ConfigHolder.MiniGamesConfig().miniDendroid.waveIntervals)
    {
        // Unit Razad has a prefab name of its own. Any other number is appended to the thrower's
        // name, so a thrower with unit 2 becomes MiniDendroidThrower2.
        const std::string name
            = Unit(each.unit) == Unit::Razad ? "ZezovDendroid" : "MiniDendroidThrower" + std::to_string(each.unit);
        const EnemyTraits traits{
            each.attackIntervalMin, each.attackIntervalMax, each.health, 1, each.hitProbability, 0, {}};
        // Name and traits are captured by value, because the lambda runs after this loop has ended
        // and its locals are gone.
        waves.push_back(
            {each.interval, [this, name, traits] { return SpawnEnemy(SpawnType::MiniDendroidWaves, name, traits); }});
    }
    return waves;
}

void MiniDendroidFacade::SetWorldAside(bool isAside)
{
    if (isAside)
        Helper.Hide("CrabGunInteractable");
}

void CrabGunInteractableView::Inject()
{
    interactable->OnInteracted.Add(this, &CrabGunInteractableView::OnInteracted);
    // Hidden before attaching, so that a status delivered during Attach is not overwritten.
    interactable->GetObject().SetActive(false);
    _questStatusHolder->Attach(questId, *this);
}

void CrabGunInteractableView::Update(int, const QuestStatus& status)
{
    // Any status other than Completed hides the gun again.
    interactable->GetObject().SetActive(status == QuestStatus::Completed);
}

void CrabGunInteractableView::OnDestroy()
{
    // The holder may already be gone when the level is torn down.
    if (_questStatusHolder.Get() != nullptr)
        _questStatusHolder->Detach(questId, *this);
}

void CrabGunInteractableView::OnInteracted() { _facade->StartGame(); }

void MiniDendroidInstaller::Install(Container& container)
{
    container.Bind<MiniDendroidData>().Instance(data);
    container.Bind<MiniDendroidFacade, GunGame, IMinigameFacade, ITickable>().To<MiniDendroidFacade>();
    container.Bind<MiniDendroidSpawner>().To<MiniDendroidSpawner>();
}
