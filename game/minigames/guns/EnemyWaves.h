#pragma once

#include "game/level/spawning/SpawnProvider.h"

// The places of layouts, each of which holds one enemy until that has gone back to its pool.
class SpawnPoints : public Object
{
public:
    SpawnPoints(SpawnProvider& spawnProvider, std::vector<SpawnType> types)
        : _spawnProvider(spawnProvider)
        , _types(std::move(types))
    {
    }
    ~SpawnPoints() override { Vanish(); } // while it still has what its tasks use
    void Reset(); // all are free; a layout that nobody has counts as empty
    // At a free place by chance; none when all are taken.
    Task<Ref<View>> Spawn(SpawnType type, SpawnProvider::SpawnAction spawnAction);
    void Despawn();

private:
    Task<Ref<View>> Nothing() { co_return Ref<View>(); }

    SpawnProvider& _spawnProvider;
    std::vector<SpawnType> _types;
    std::map<SpawnType, std::vector<int>> _free;
    int _round = 0;
};

struct EnemyWave
{
    float interval = 0; // seconds after the wave before
    std::function<Task<Ref<View>>()> spawn; // none: no room for it yet
};

// Brings one enemy a wave. A wave that finds no room is tried again after its interval, one that fails is left out.
class EnemyWaves : public Object
{
public:
    ~EnemyWaves() override { Vanish(); }
    void Load(std::vector<EnemyWave> waves); // what begins next
    void Begin();
    void Stop(); // no new ones; those that are there may still be beaten
    void End(); // what becomes of them now doesn't count
    int Kills() const { return _kills; }
    int Total() const { return _total; }

    Signal<> OnKill;
    Signal<> OnAllBeaten;

private:
    Task<> Run(Cancellation cancellation);
    void Watch(View& enemy);
    void CheckEnd();

    std::vector<EnemyWave> _waves;
    Cancellation _cancellation;
    int _kills = 0, _total = 0, _alive = 0, _game = 0;
    bool _areAllPlaced = false;
};
