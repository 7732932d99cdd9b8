#include "game/level/spawning/SpawnProvider.h"

#include "engine/container/Container.h"
#include "game/core/constants/Const.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(SpawnInstaller)

SpawnProvider::SpawnProvider(ViewPool& viewPool, std::vector<ISpawnConfigHolder*> spawnConfigs, IViewInit& viewInit)
    : _viewPool(viewPool)
    , _viewInit(viewInit)
{
    for (const ISpawnConfigHolder* holder : spawnConfigs)
        for (const SpawnData& layout : holder->SpawnConfig())
        {
            auto& items = _spawnData[layout.spawnType];
            items.insert(items.end(), layout.spawnData.begin(), layout.spawnData.end());
        }
}

const std::vector<SpawnItemData>& SpawnProvider::GetSpawnData(SpawnType type) const { return _spawnData.at(type); }

SpawnProvider::Views SpawnProvider::Find(const std::function<bool(const Spawned&)>& isWanted) const
{
    Views found;
    for (const Spawned& each : _spawnedViews)
        if (each.view && isWanted(each))
            found.push_back(each.view);
    return found;
}

SpawnProvider::Views SpawnProvider::GetViews(SpawnType type) const
{
    return Find([&](const Spawned& each) { return each.isReady && each.mode == type; });
}

Task<SpawnProvider::Views> SpawnProvider::SpawnAsync(SpawnAction spawnAction, std::vector<SpawnType> modes)
{
    if (!spawnAction)
        spawnAction = [this](SpawnItemData data) { return ViewSpawn(std::move(data)); };
    Views all;
    for (const SpawnType mode : modes)
    {
        const Views views = co_await SpawnModeAsync(mode, spawnAction);
        all.insert(all.end(), views.begin(), views.end());
    }
    co_return all;
}

Task<SpawnProvider::Views> SpawnProvider::SpawnModeAsync(SpawnType mode, SpawnAction spawnAction)
{
    const auto items = _spawnData.find(mode);
    if (items == _spawnData.end())
        co_return Views();
    const int batch = ++_batches;
    const auto isNew = [batch](const Spawned& each) { return each.batch == batch; };
    TimeBudget budget(GlobalConst::MaxDeltaTime);
    for (const SpawnItemData& item : items->second)
    {
        try
        {
            if (const Ref<View> view = co_await spawnAction(item))
                Remember(mode, *view, batch);
        }
        catch (const std::exception& error)
        {
            Log::Error("\"" + item.name + "\" at " + Records::ToText(item.position, true) + " of the layout "
                + boost::describe::enum_to_string(mode, "") + " is left out: " + error.what());
        }
        if (budget.IsSpent())
        {
            co_await NextFrame();
            budget = TimeBudget(GlobalConst::MaxDeltaTime);
        }
    }
    co_await _viewInit.InitializeView(Find(isNew));
    for (Spawned& each : _spawnedViews)
        each.isReady |= isNew(each);
    co_return Find(isNew); // some may have gone back to the pool
}

Task<Ref<View>> SpawnProvider::ViewSpawn(SpawnItemData data)
{
    const Quaternion rotation = Quaternion::Euler(data.rotation);
    Transform* parent = data.parent.Get();
    View* view = co_await _viewPool.PopAsync<View>(data.name,
        parent != nullptr ? parent->TransformPoint(data.position) : data.position,
        parent != nullptr ? parent->GetRotation() * rotation : rotation, parent, data.additionalData);
    view->GetTransform().SetLocalPosition(data.position);
    view->GetTransform().SetLocalRotation(rotation);
    co_return Ref(view);
}

void SpawnProvider::Remember(SpawnType mode, View& view, int batch)
{
    std::erase_if(_spawnedViews, [](const Spawned& each) { return !each.view; });
    const std::size_t subscription = view.Push.Add(this, [this, view = Ref(view)] { Forget(view); });
    _spawnedViews.push_back({mode, view, subscription, batch});
}

void SpawnProvider::Forget(const Ref<View>& view)
{
    for (const Spawned& each : _spawnedViews)
        if (each.view == view && view)
            view->Push.Remove(this, each.subscription);
    std::erase_if(_spawnedViews, [&](const Spawned& each) { return !each.view || each.view == view; });
}

void SpawnProvider::Despawn(const std::vector<SpawnType>& modes)
{
    for (const SpawnType mode : modes)
        for (const Ref<View>& view : GetViews(mode))
            if (view)
                view->Push.Raise();
}

void SpawnInstaller::Install(Container& container)
{
    container.Bind<ISpawnConfigHolder>().Instance(*this);
    if (!container.Has<SpawnProvider>()) // a level's parts bring lists of their own
        container.Bind<SpawnProvider>().To<SpawnProvider>();
}
