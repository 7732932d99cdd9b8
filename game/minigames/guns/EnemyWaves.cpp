/*
 * Brings enemies to free places, one wave after another. Both classes learn from an enemy's Push
 * signal that it is gone: SpawnPoints frees its place, EnemyWaves counts a kill. The counters
 * _round and _game let them ignore enemies of an earlier game.
 */
#include "game/minigames/guns/EnemyWaves.h"

#include "engine/base/Random.h"
#include "game/ui/framework/View.h"

void SpawnPoints::Reset()
{
    // Enemies of the round before must not release their places into the new lists, where these
    // are free already.
    ++_round;
    for (const SpawnType type : _types)
    {
        std::size_t count = 0;
        try
        {
            count = _spawnProvider.GetSpawnData(type).size();
        }
        catch (const std::out_of_range&)
        {
            Log::Error("the level has no layout " + Records::EnumToText(type));
        }
        _free[type].resize(count);
        std::iota(_free[type].begin(), _free[type].end(), 0);
    }
}

Task<Ref<View>> SpawnPoints::Spawn(SpawnType type, SpawnProvider::SpawnAction spawnAction)
{
    std::vector<int>& free = _free[type];
    if (free.empty())
        co_return Ref<View>();
    const auto place = free.begin() + Random::Range(0, int(free.size()));
    const int point = *place, round = _round;
    // Taken before the wait below, so that another Spawn in the meantime can't choose the same
    // place.
    free.erase(place);
    // Called for each entry of the layout, it spawns only at the chosen one: for point 2 it passes
    // over entries 0 and 1.
    const auto choose = [this, spawnAction, point, count = 0](SpawnItemData item) mutable
    { return count++ == point ? spawnAction(std::move(item)) : Nothing(); };
    const SpawnProvider::Views views = co_await _spawnProvider.SpawnAsync(choose, {type});
    const auto release = [this, type, point, round]
    {
        if (round == _round)
            _free[type].push_back(point);
    };
    if (views.empty() || !views.front())
    {
        release();
        throw std::runtime_error("nothing came to a free place of " + Records::EnumToText(type));
    }
    View& view = *views.front();
    // Shared, because the handler needs its own id, which Add returns only after the handler is
    // made.
    const auto subscription = std::make_shared<std::size_t>(0);
    *subscription = view.Push.Add(this,
        [this, &view, subscription, release]
        {
            view.Push.Remove(this, *subscription);
            release();
        });
    co_return Ref<View>(view);
}

void SpawnPoints::Despawn() { _spawnProvider.Despawn(_types); }

void EnemyWaves::Load(std::vector<EnemyWave> waves)
{
    // Enemies still about belong to the old game from here on and can't alter the new counts.
    End();
    _waves = std::move(waves);
    _kills = _alive = 0;
    _total = int(_waves.size());
    _areAllPlaced = false;
}

void EnemyWaves::Begin()
{
    _cancellation = {};
    Run(_cancellation);
}

void EnemyWaves::Stop() { _cancellation.Cancel(); }

void EnemyWaves::End()
{
    Stop();
    ++_game;
}

Task<> EnemyWaves::Run(Cancellation cancellation)
{
    // Moved out, so a Load during the run can't change the list being walked.
    const std::vector<EnemyWave> waves = std::move(_waves);
    for (const EnemyWave& wave : waves)
    {
        Ref<View> enemy;
        bool isLeftOut = false;
        // No enemy means no room: with an interval of 2 seconds it tries after 2, 4 and 6.
        while (!enemy && !isLeftOut)
        {
            co_await Seconds(wave.interval).Unless(cancellation);
            if (cancellation.IsCancelled())
                co_return;
            try
            {
                enemy = co_await wave.spawn();
            }
            catch (...)
            {
                Log::Exception(std::current_exception());
                isLeftOut = true;
                // A wave left out can't be beaten, so it leaves the total as well.
                --_total;
            }
            if (cancellation.IsCancelled())
            {
                // Stopped while the enemy was on its way: it goes back unwatched and counts as no
                // kill.
                if (enemy)
                    enemy->Push.Raise();
                co_return;
            }
        }
        if (enemy)
            Watch(*enemy);
    }
    // Until now, nobody alive could just mean a pause between waves. The check is needed here too,
    // in case the last wave was left out.
    _areAllPlaced = true;
    CheckEnd();
}

void EnemyWaves::Watch(View& enemy)
{
    ++_alive;
    const auto subscription = std::make_shared<std::size_t>(0);
    *subscription = enemy.Push.Add(this,
        [this, &enemy, subscription, game = _game]
        {
            enemy.Push.Remove(this, *subscription);
            if (game != _game)
                return;
            --_alive;
            ++_kills;
            OnKill.Raise();
            CheckEnd();
        });
}

void EnemyWaves::CheckEnd()
{
    if (_areAllPlaced && _alive == 0)
        OnAllBeaten.Raise();
}
