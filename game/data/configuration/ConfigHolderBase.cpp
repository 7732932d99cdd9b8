/*
 * Supplies configuration texts, keeps the records parsed from them and updates attached observers.
 * A subclass provides the remote text and calls Clear when the outcome is known; that drops the
 * cached records, so the observers' updates parse anew. From then on, a newly attached observer is
 * updated immediately.
 */
#include "game/data/configuration/ConfigHolderBase.h"

#include "engine/platform/CloudPlatform.h"
#include "engine/platform/Device.h"
#include "engine/scene/Assets.h"

using namespace ZelkGroup::Configs;

ConfigHolderBase::ConfigHolderBase()
    : UserId(Device::GetId())
{
}

std::string ConfigHolderBase::GetLocalText(const std::string& key) { return Assets::LoadText("RemoteConfigs/" + key); }

// An empty remote text counts as no value, so a key can't be blanked remotely.
std::string ConfigHolderBase::GetJsonText(const std::string& key)
{
    const std::string remote = GetJsonInternal(key);
    return remote.empty() ? GetLocalText(key) : remote;
}

// The type is part of the cache key, which is what makes the cast back from void in Get valid. One
// key read as two types has two entries.
std::shared_ptr<void> ConfigHolderBase::FindCached(const std::string& key, const TypeId& type)
{
    const auto found = _records.find({key, &type});
    return found == _records.end() ? nullptr : found->second;
}

void ConfigHolderBase::Cache(const std::string& key, const TypeId& type, std::shared_ptr<void> record)
{
    _records[{key, &type}] = std::move(record);
}

void ConfigHolderBase::AddObserver(IBaseConfigObserver& observer, const TypeId& type, std::function<void()> update)
{
    std::erase_if(_observers, [](const Observer& each) { return !each.ConfigObserver; });
    const auto isSame = [&](const Observer& each) { return each.type == &type && each.ConfigObserver == &observer; };
    // Attaching twice for the same type adds no second entry, though the update below still runs
    // again.
    if (std::none_of(_observers.begin(), _observers.end(), isSame))
        _observers.push_back({observer, &type, update});
    if (_isInit)
        update();
}

void ConfigHolderBase::RemoveObserver(IBaseConfigObserver& observer, const TypeId& type)
{
    std::erase_if(
        _observers, [&](const Observer& each) { return each.type == &type && each.ConfigObserver == &observer; });
}

void ConfigHolderBase::Clear()
{
    _records.clear();
    // Iterates over a copy, since an update may attach or detach observers and so change the list.
    for (const Observer& observer : std::vector(_observers))
        if (observer.ConfigObserver)
            Log::Guard([&] { observer.Update(); });
    _isInit = true;
}

Task<> ConfigHolderBase::InitializeServices()
{
    // Being offline ends this quietly, a core that doesn't start throws, and a refused sign-in is
    // merely logged.
    CloudPlatform& platform = CloudPlatform::Current();
    if (!platform.isOnline)
        co_return;
    if (!co_await platform.InitializeCore(UserId))
        throw std::runtime_error("the online services did not start");
    if (!co_await platform.SignIn())
        Log::Warning("Failed authentication while initializing remote configs: refused");
}
