/*
 * Keeps one record in three slot files written in turn, so that a write that goes wrong leaves an
 * older copy to load. Load chooses a slot and remembers it, Save writes to another one and then
 * tells the registry, and InternalSave gathers the touches of a frame into one Save. Where no slot
 * can be read, the default record is written at once.
 */
#include "game/data/DataHolder.h"

DataHolderBase::DataHolderBase(ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder,
    std::string typeName, std::optional<std::string> folder)
    : _localDataProvider(localDataProvider)
    , _registryHolder(registryHolder)
    , _folder(folder.value_or(std::string()))
    , _typeName(std::move(typeName))
{
}

DataHolderBase::Reading DataHolderBase::TryLoad(int slot)
{
    const std::string postfix = std::to_string(slot);
    if (!_localDataProvider.ExistFile(_typeName, PathType::Persistent, postfix, _folder))
        return Reading::Failed;
    Reading reading = Reading::Failed;
    try
    {
        const std::string text = _localDataProvider.LoadText(_typeName, PathType::Persistent, postfix, _folder);
        if (text.empty())
            return Reading::Failed;
        // The saved text is written anew from the record, not copied from the file, because Save
        // compares it with WriteRecord's output.
        reading = ReadRecord(text) ? Reading::Whole : Reading::Partial;
        _savedText = WriteRecord();
    }
    catch (...)
    {
        Log::Exception(std::current_exception());
    }
    if (reading != Reading::Whole)
        _localDataProvider.Spare(_typeName, postfix, _folder);
    return reading;
}

void DataHolderBase::Load()
{
    if (BlockLoad())
        return MakeDefault();
    const bool isKnown = _registryHolder.Knows(*this);
    const int stored = _registryHolder.Add(*this);

    // The registry is written a frame after the file, so its slot comes first; without it, the newest counts.
    std::vector<int> slots;
    // From the newest turn to the oldest: a stored slot of 1 gives 1, 0, 2.
    for (int back = 0; back < MaxBackups; ++back) // file times may be as coarse as 2 s: then their turn decides
        slots.push_back((stored + MaxBackups - back) % MaxBackups);
    const auto time = [&](int slot)
    { return _localDataProvider.GetTime(_typeName, PathType::Persistent, std::to_string(slot), _folder); };
    std::stable_sort(slots.begin(), slots.end(),
        [&](int a, int b)
        {
            if (isKnown && (a == stored) != (b == stored))
                return a == stored;
            return time(a) > time(b);
        });
    // All slots are tried for a whole record first, so an older whole one wins over a newer
    // partial one.
    for (const Reading wanted : {Reading::Whole, Reading::Partial})
        for (const int slot : slots)
            if (TryLoad(slot) >= wanted)
            {
                _backupsIndex = _keptIndex = slot;
                if (!isKnown)
                    _registryHolder.SaveIndex(*this, slot);
                return;
            }
    _backupsIndex = 0;
    _savedText.clear();
    MakeDefault();
    Save();
}

bool DataHolderBase::Save()
{
    if (IsAsSaved())
        return true;
    // The text settles what comparing the records can't: equal texts need no write.
    std::string text = WriteRecord();
    if (text == _savedText)
        return RememberSaved(), true;
    return WriteToNextSlot(std::move(text));
}

bool DataHolderBase::WriteToNextSlot(std::string text)
{
    int slot = (_backupsIndex + 1) % MaxBackups;
    // At most two of the three slots are barred, so the search ends. From slot 0 with slot 1 kept,
    // it takes 2 unless the registry has that one written.
    while (slot == _keptIndex || slot == _registryHolder.WrittenIndex(*this))
        slot = (slot + 1) % MaxBackups;
    if (!_localDataProvider.SaveText(_typeName, text, PathType::Persistent, std::to_string(slot), _folder))
    {
        _registryHolder.RepeatSave();
        return false;
    }
    _backupsIndex = slot;
    // Follows the successful write, so the registry isn't pointed at a slot whose file failed.
    _registryHolder.SaveIndex(*this, slot);
    _savedText = std::move(text);
    RememberSaved();
    NotifyObservers();
    return true;
}

Task<> DataHolderBase::InternalSave()
{
    _isSaveInProgress = true;
    co_await NextFrame();
    // Cleared before Save, so that an observer touching the record during the save schedules
    // another one.
    _isSaveInProgress = false;
    Save();
}

void DataHolderBase::Dispose()
{
    _registryHolder.Flush();
    _registryHolder.Remove(*this);
}
