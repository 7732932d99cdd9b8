#pragma once

#include "engine/frame/Frame.h"
#include "game/data/storage/LocalDataProvider.h"

// A holder of one saved record, as the registry sees it.
struct IDataHolder
{
    virtual ~IDataHolder() = default;
    virtual const std::string& Folder() const = 0;
    virtual const std::string& TypeName() const = 0;
    virtual void Clear() = 0;
    virtual bool SaveChanges() = 0; // now; false when something could not be written
    virtual int Slot() const = 0; // what was written last
    virtual void KeepFlushed(int slot) = 0; // it is on the disk now
};

// A store that writes by itself, later: it takes part in a flush.
struct IDelayedStore
{
    virtual ~IDelayedStore() = default;
    virtual bool SaveChanges() = 0;
};

// Remembers for every holder which slot has its newest file.
struct IHoldersRegistry
{
    virtual ~IHoldersRegistry() = default;
    virtual int Add(IDataHolder& holder) = 0; // the stored slot; 0 for a new key
    virtual void SaveIndex(IDataHolder& holder, int index) = 0;
    virtual void Remove(IDataHolder& dataHolder) = 0; // its entry and slot stay
    virtual std::vector<IDataHolder*> GetHolderInstances(const std::string& dataTypeName) = 0;
};

struct RegistryUnit
{
    int backupIndex = 0;
    std::string type;
    std::string folder;
};
BOOST_DESCRIBE_STRUCT(RegistryUnit, (), (backupIndex, type, folder))
struct Registries
{
    std::vector<RegistryUnit> registry;
};
BOOST_DESCRIBE_STRUCT(Registries, (), (registry))

class RegistryHolder : public Implements<IHoldersRegistry>
{
public:
    explicit RegistryHolder(ILocalDataProvider& localDataProvider);

    int Add(IDataHolder& holder) override;
    void SaveIndex(IDataHolder& holder, int index) override;
    void Remove(IDataHolder& dataHolder) override;
    std::vector<IDataHolder*> GetHolderInstances(const std::string& dataTypeName) override;

    bool Knows(const IDataHolder& holder) const { return _indexes.count(KeyOf(holder)) > 0; }
    int WrittenIndex(const IDataHolder& holder) const; // what the registry on the disk names; -1: nothing yet
    void AddStore(IDelayedStore& store) { _stores.emplace_back(store); }

    bool SaveChanges(); // writes what has changed in all live holders and stores, then the registry
    Task<> RepeatSave(); // something could not be written: tries again each second until all is
    Signal<> SavesRefused; // for some seconds now; once a run

    // Saves the changes and waits until all of it is on the disk. When the game quits or is suspended, while scenes
    // change, in migrations; never in play. False when something could not be written.
    bool Flush();
    // In play: a thread of its own waits for the disk. When something is saved meanwhile it begins again, since only a
    // whole state of all records is worth coming back to.
    Task<> FlushAside();

private:
    static std::string KeyOf(const IDataHolder& holder) { return holder.TypeName() + holder.Folder(); }
    void Load();
    void RememberWritten();
    Task<> Save();
    bool Write();
    Task<bool> TryFlushAside();

    ILocalDataProvider& _localDataProvider;
    std::unordered_map<std::string, std::size_t> _indexes;
    std::vector<Ref<IDataHolder>> _holders;
    std::vector<Ref<IDelayedStore>> _stores;
    ::Registries _registries;
    std::vector<int> _writtenIndexes; // of the first entries, as the disk has them
    bool _isDirty = false, _isSaving = false, _isRepeating = false, _isRefusalTold = false, _isFlushing = false;
};
