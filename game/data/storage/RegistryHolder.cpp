#include "game/data/storage/RegistryHolder.h"

namespace
{
    constexpr double retryInterval = 1; // seconds, while the disk refuses
}

RegistryHolder::RegistryHolder(ILocalDataProvider& localDataProvider)
    : _localDataProvider(localDataProvider)
{
    Log::Guard(
        [&]
        {
            if (_localDataProvider.Exist<::Registries>(PathType::Persistent))
                _registries = _localDataProvider.Load<::Registries>(PathType::Persistent);
        });
    for (std::size_t i = 0; i < _registries.registry.size(); ++i)
        _indexes.emplace(_registries.registry[i].type + _registries.registry[i].folder, i);
}

int RegistryHolder::Add(IDataHolder& holder)
{
    if (std::find(_holders.begin(), _holders.end(), &holder) == _holders.end())
        _holders.emplace_back(holder);
    const std::string key = KeyOf(holder);
    if (const auto found = _indexes.find(key); found != _indexes.end())
        return _registries.registry[found->second].backupIndex;
    _indexes.emplace(key, _registries.registry.size());
    _registries.registry.push_back({0, holder.TypeName(), holder.Folder()});
    Save();
    return 0;
}

void RegistryHolder::SaveIndex(IDataHolder& holder, int index)
{
    _registries.registry[_indexes.at(KeyOf(holder))].backupIndex = index;
    Save();
}

void RegistryHolder::Remove(IDataHolder& dataHolder)
{
    std::erase_if(_holders, [&](const Ref<IDataHolder>& each) { return !each || each == &dataHolder; });
}

std::vector<IDataHolder*> RegistryHolder::GetHolderInstances(const std::string& dataTypeName)
{
    std::vector<IDataHolder*> found;
    for (const Ref<IDataHolder>& holder : _holders)
        if (holder && holder->TypeName() == dataTypeName)
            found.push_back(holder.Get());
    return found;
}

Task<> RegistryHolder::Save()
{
    _isDirty = true;
    if (std::exchange(_isSaving, true))
        co_return;
    co_await NextFrame();
    while (_isDirty && !Write())
        co_await RealSeconds(retryInterval);
    _isSaving = false;
}

bool RegistryHolder::Write()
{
    bool isWritten = false;
    Log::Guard([&] { isWritten = _localDataProvider.Save(_registries, PathType::Persistent); });
    _isDirty = !isWritten;
    return isWritten;
}

bool RegistryHolder::Flush()
{
    bool isWritten = true;
    const auto save = [&](const auto& list)
    {
        for (const auto& each : std::vector(list))
        {
            bool isDone = !each;
            Log::Guard([&] { isDone = isDone || each->SaveChanges(); });
            isWritten &= isDone;
        }
    };
    save(_holders);
    save(_stores);
    if (_isDirty)
        isWritten &= Write();
    return _localDataProvider.FlushWritten() && isWritten;
}
