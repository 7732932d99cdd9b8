/*
 * Ties the crab gun game to the garden. The facade fills in the hooks of GunGame with its own
 * rules, waves and gun, while the view observes one quest and hands the player over to that
 * facade. Level data comes in by reference through the installer and is not copied on the way.
 */
#pragma once

#include "game/level/interaction/InteractableFlow.h"
#include "game/minigames/dendroid/MiniDendroidSpawner.h"
#include "game/minigames/guns/GunGame.h"
#include "game/quests/engine/QuestStatusHolder.h"

// Razad's garden, held against dendroids with a crab gun.
class MiniDendroidFacade : public Extends<GunGame>
{
public:
    MiniDendroidFacade(GunGameServices& services, MiniDendroidData& data);

private:
    GunRules MakeRules() override;
    std::vector<EnemyWave> MakeWaves() override;
    Task<Ref<GunTurretView>> SpawnGun() override { return SpawnGunOf(SpawnType::MiniDendroidGun); }
    void SetWorldAside(bool isAside) override;

    MiniDendroidData& _data;
};

// The gun as it stands in the garden. Once its quest is done, whoever likes mans it.
class CrabGunInteractableView : public View, public IQuestDataObserver<QuestStatus>
{
public:
    void Inject();
    // The id can be ignored, since the view attaches for questId alone.
    void Update(int questId, const QuestStatus& status) override;
    void OnDestroy() override;

private:
    void OnInteracted();

    static constexpr int questId = 10;
    Ref<::InteractableFlow> interactable;
    Service<QuestStatusHolder> _questStatusHolder{this};
    Service<MiniDendroidFacade> _facade{this};
    BOOST_DESCRIBE_CLASS(CrabGunInteractableView, (View), (), (), (interactable))
};

struct MiniDendroidInstaller : Object
{
    explicit MiniDendroidInstaller(MiniDendroidData& data)
        : data(data)
    {
    }
    void Install(Container& container);
    // Bound as an instance by Install, so it has to outlive this installer.
    MiniDendroidData& data;
};
