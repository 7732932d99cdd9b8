#pragma once

#include "engine/audio/AudioEvent.h"
#include "game/minigames/guns/GunGame.h"
#include "game/ui/shell/OutlineToggler.h"

// The bug hunt as it stands in the level.
struct MinigameBugsData
{
    Ref<Transform> cameraPoint;
    Vector2 cameraLimitsHorizontal, cameraLimitsVertical; // degrees
    float cameraSpeed = 0; // degrees per second
    Ref<SpecialOutlineToggler> effectToggler; // shines while it is played
};
BOOST_DESCRIBE_STRUCT(
    MinigameBugsData, (), (cameraPoint, cameraLimitsHorizontal, cameraLimitsVertical, cameraSpeed, effectToggler))

// One bug. Any bolt is enough.
class MinigameBugsBugView : public View, public IBulletDamageable
{
public:
    ::DamageableAttribute DamageableAttribute() const override { return ::DamageableAttribute::None; }
    void HandleBulletHit(BulletAttribute) override;
    void OnFrame() override;
    void OnPop() override;

private:
    std::string deathEffect;
    AudioEventReference deathSound;
    float wanderRadius = 0.3f, wanderSpeed = 1.2f; // metres, radians per second
    Vector3 _home;
    double _born = 0;
    Service<ViewPool> _viewPool{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(MinigameBugsBugView, (View), (), (), (deathEffect, deathSound, wanderRadius, wanderSpeed))
};

// Bugs in a cellar, shot through its security camera, before the time is up.
class MinigameBugsFacade : public Extends<GunGame>
{
public:
    MinigameBugsFacade(GunGameServices& services, MinigameBugsData& data);

private:
    GunRules MakeRules() override;
    std::vector<EnemyWave> MakeWaves() override;
    Task<Ref<GunTurretView>> SpawnGun() override;
    void SetWorldAside(bool isAside) override;
    bool CanRestart() const override { return false; }
    Task<Ref<View>> SpawnBug(SpawnItemData item);
    void HandleEnd(EndGameReason reason);
    OutlineToggler* ComputerOutline() const;

    MinigameBugsData& _data;
    bool _isComputerMarked = false; // it was, when the game began
};

struct MinigameBugsInstaller : Object
{
    explicit MinigameBugsInstaller(MinigameBugsData& data)
        : data(data)
    {
    }
    void Install(Container& container);
    MinigameBugsData& data;
};
