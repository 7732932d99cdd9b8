/*
 * Keeps a table that maps a holder's type name plus folder to the slot of its newest file, and
 * saves it along with the records. Add and SaveIndex change the table in memory and start Save,
 * which waits a frame and then runs SaveChanges: holders first, then delayed stores, then the
 * table, so that it takes in slots the holders change while saving. Flush and FlushAside also wait
 * for the disk and then tell the holders which slots have reached it.
 */
#include "game/data/storage/RegistryHolder.h"

namespace
{
    constexpr double retryInterval = 1; // seconds, while the disk refuses
    constexpr int refusalsUntilTold = 4;

    const std::string previous = ".previous"; // names the slots of the last flush, which are never written over
}

RegistryHolder::RegistryHolder(ILocalDataProvider& localDataProvider)
    : _localDataProvider(localDataProvider)
{
    Load();
    for (std::size_t i = 0; i < _registries.registry.size(); ++i)
        _indexes.emplace(_registries.registry[i].type + _registries.registry[i].folder, i);
}

void RegistryHolder::Load()
{
    // The table kept from the last flush serves when the newer one is absent or fails to load.
    // With neither, the registry starts empty.
    for (const std::string& place : {std::string(), previous})
        try
        {
            if (!_localDataProvider.Exist<::Registries>(PathType::Persistent, place))
                continue;
            _registries = _localDataProvider.Load<::Registries>(PathType::Persistent, place);
            return RememberWritten();
        }
        catch (...)
        {
            Log::Exception(std::current_exception());
        }
}

void RegistryHolder::RememberWritten()
{
    _writtenIndexes.clear();
    for (const RegistryUnit& each : _registries.registry)
        _writtenIndexes.push_back(each.backupIndex);
}

int RegistryHolder::WrittenIndex(const IDataHolder& holder) const
{
    const auto found = _indexes.find(KeyOf(holder));
    // Entries added since the last write lie past the end of _writtenIndexes: with two written and
    // a third just added, index 2 is not below size 2, so the answer is -1.
    return found == _indexes.end() || found->second >= _writtenIndexes.size() ? -1 : _writtenIndexes[found->second];
}

int RegistryHolder::Add(IDataHolder& holder)
{
    if (std::find(_holders.begin(), _holders.end(), &holder) == _holders.end())
        _holders.emplace_back(holder);
    const std::string key = KeyOf(holder);
    if (const auto found = _indexes.find(key); found != _indexes.end())
        return _registries.registry[found->second].backupIndex;
    // Must come before push_back, while the size is still the index that the new entry will get.
    _indexes.emplace(key, _registries.registry.size());
    _registries.registry.push_back({0, holder.TypeName(), holder.Folder()});
    Save();
    return 0;
}

void RegistryHolder::SaveIndex(IDataHolder& holder, int index)
{
    // at() throws for an unknown key, so Add has to come first.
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
    // Set before the test, so that a save already waiting for its frame takes this change along.
    _isDirty = true;
    if (std::exchange(_isSaving, true))
        co_return;
    co_await NextFrame();
    // Cleared before writing, so that a change made during SaveChanges can start a save for the
    // next frame. That one does nothing if Write has covered the change by then.
    _isSaving = false;
    if (_isDirty && !SaveChanges()) // with all that changed in the same frame: the registry names all of it or nothing
        RepeatSave();
}

bool RegistryHolder::Write()
{
    bool isWritten = false;
    Log::Guard(
        [&]
        {
            // The table is replaced only once the previous one is kept. A refusal or an exception
            // leaves isWritten false, and the table stays dirty for the next try.
            isWritten
                = _localDataProvider.KeepPrevious(FormattedName<::Registries>(), PathType::Persistent, {}, previous)
                && _localDataProvider.Save(_registries, PathType::Persistent);
        });
    _isDirty = !isWritten;
    if (isWritten)
        RememberWritten();
    return isWritten;
}

Task<> RegistryHolder::RepeatSave()
{
    if (std::exchange(_isRepeating, true))
        co_return;
    for (int refusals = 1;; ++refusals)
    {
        co_await RealSeconds(retryInterval);
        if (SaveChanges())
            break;
        // The fourth refused retry, about four seconds after the start, raises the signal. The
        // flag is not reset, and the retries go on.
        if (refusals >= refusalsUntilTold && !std::exchange(_isRefusalTold, true))
            SavesRefused.Raise();
    }
    _isRepeating = false;
}

bool RegistryHolder::SaveChanges()
{
    bool isWritten = true;
    const auto save = [&](const auto& list)
    {
        // Walks a copy, so the list itself may change while a holder saves.
        for (const auto& each : std::vector(list))
        {
            // An empty reference counts as done. An exception leaves isDone false, and the rest
            // still get their turn.
            bool isDone = !each;
            Log::Guard([&] { isDone = isDone || each->SaveChanges(); });
            isWritten &= isDone;
        }
    };
    save(_holders);
    save(_stores);
    if (_isDirty)
        isWritten &= Write();
    return isWritten;
}

bool RegistryHolder::Flush()
{
    const bool isWritten = SaveChanges();
    if (!_localDataProvider.FlushWritten())
        return false;
    for (const Ref<IDataHolder>& holder : _holders)
        if (holder)
            holder->KeepFlushed(holder->Slot());
    return isWritten;
}

Task<> RegistryHolder::FlushAside()
{
    if (std::exchange(_isFlushing, true))
        co_return;
    while (!co_await TryFlushAside())
        co_await RealSeconds(retryInterval);
    _isFlushing = false;
}

Task<bool> RegistryHolder::TryFlushAside()
{
    SaveChanges();
    // Slots are noted before the wait: a holder may write a newer one meanwhile, and this flush
    // doesn't vouch for that.
    std::vector<std::pair<Ref<IDataHolder>, int>> slots;
    for (const Ref<IDataHolder>& holder : _holders)
        if (holder)
            slots.emplace_back(holder, holder->Slot());
    if (!co_await _localDataProvider.FlushAside())
        co_return false;
    for (const auto& [holder, slot] : slots)
        if (holder)
            holder->KeepFlushed(slot);
    co_return true;
}
