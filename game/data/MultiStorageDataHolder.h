/*
 * Holds several records of one type in a map in memory, each with a file of its own. Inject fills
 * the map through SafeLoad and registers the holder for flushes, so it has to run before Load or a
 * write. Save changes the map and marks the key as unsaved; Write puts the record into its file
 * and removes the mark. A failed write keeps the mark and asks the registry to repeat the save.
 */
#pragma once

#include "game/data/storage/FilenameHashProvider.h"
#include "game/data/storage/RegistryHolder.h"

#include <set>

// Names one stored record of a multi-storage holder.
struct DataStorageInfo
{
    std::string postfix;
    std::string prefix = {};
    PathType pathType = PathType::Persistent;
    bool operator==(const DataStorageInfo&) const = default;
};

// One record per storage postfix (a level, a difficulty mode), all read when the holder is made and served from memory.
// A record is written when asked, or at the next flush; its previous file is kept beside it.
template <class T>
class MultiStorageDataHolder : public Implements<IDelayedStore>
{
public:
    MultiStorageDataHolder(ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider)
        : _localDataProvider(localDataProvider)
        , _filenameHashProvider(filenameHashProvider)
    {
    }
    void Inject(RegistryHolder& registryHolder)
    {
        for (const DataStorageInfo& info : GetDataStorageInfos())
            _cache[KeyOf(info.pathType, info.postfix)]
                = {SafeLoad(info.postfix, info.pathType), info.pathType, info.postfix};
        registryHolder.AddStore(*this);
        _registryHolder = &registryHolder;
    }

    // Tries the current file, then the previous one, and returns the first that reads whole.
    // Failing that, the newer partial record serves, and last of all the default. A file that
    // throws or is only partly readable is handed to Spare, and the search goes on.
    T SafeLoad(const std::string& postfix, PathType pathType)
    {
        std::optional<T> partial; // serves where nothing better is left
        for (const std::string& place : {postfix, postfix + previous})
        {
            if (!_localDataProvider.Exist<T>(pathType, place))
                continue;
            try
            {
                T record{};
                if (ILocalDataProvider::ReadText(
                        _localDataProvider.LoadText(FormattedName<T>(), pathType, place, {}), record))
                    return record;
                if (!partial.has_value())
                    partial = std::move(record);
            }
            catch (...)
            {
                Log::Exception(std::current_exception());
            }
            _localDataProvider.Spare(FormattedName<T>(), place, {});
        }
        return partial.has_value() ? std::move(*partial) : CreateDefault();
    }
    // The cached record itself: whoever changes it saves it. Throws for a postfix neither listed nor saved.
    T& Load(PathType pathType, const std::string& postfix)
    {
        // The returned reference survives later insertions, as map nodes don't move, but Save or
        // Delete for the same key assigns over the record behind it.
        const auto found = _cache.find(KeyOf(pathType, postfix));
        if (found == _cache.end())
            throw std::runtime_error("No such data to load:  / " + NameOf(pathType) + " / " + postfix);
        return found->second.data;
    }
    // Without saveToFile the record waits in memory for SaveChanges. A failed write isn't reported
    // here.
    void Save(T data, PathType pathType, const std::string& postfix, bool saveToFile)
    {
        const std::string& key = KeyOf(pathType, postfix);
        _cache[key] = {std::move(data), pathType, postfix};
        _unsaved.insert(key);
        if (saveToFile)
            Write(key);
    }
    void Delete(PathType pathType, const std::string& postfix)
    {
        const std::string& key = KeyOf(pathType, postfix);
        // The entry is reset, not removed, so Load still finds it. Without its unsaved mark, the
        // next flush doesn't create the file again.
        _cache[key] = {CreateDefault(), pathType, postfix};
        _unsaved.erase(key);
        _localDataProvider.Delete<T>(pathType, postfix + previous); // first, or it would come back after a kill
        _localDataProvider.Delete<T>(pathType, postfix);
    }
    bool SaveChanges() override
    {
        bool isWritten = true;
        // Works on a copy of the keys, because Write erases from the set. One failure doesn't keep
        // the others from being written.
        for (const std::string& key : std::vector(_unsaved.begin(), _unsaved.end()))
            isWritten &= Write(key);
        return isWritten;
    }

protected:
    virtual T CreateDefault() const = 0;
    virtual std::vector<DataStorageInfo> GetDataStorageInfos() const = 0;

private:
    // Path type and postfix are kept beside the data because Write gets only the key and can't
    // derive them from it.
    struct Entry
    {
        T data;
        PathType pathType;
        std::string postfix;
    };
    static std::string NameOf(PathType pathType)
    {
        // Indexed by the enum's value, so the order here must follow PathType.
        static const char* const names[] = {"Persistent", "Cash", "Streaming", "Application", "Console"};
        return names[int(pathType)];
    }
    // Inject, Load, Save and Delete all form their keys here; a key made in another way would miss
    // the stored entry.
    const std::string& KeyOf(PathType pathType, const std::string& postfix)
    {
        return _filenameHashProvider.GetHash(_localDataProvider.GetPath<T>(postfix), pathType);
    }
    bool Write(const std::string& key)
    {
        const Entry& entry = _cache.at(key);
        // The old file is kept first, for example "_Level2" as "_Level2.previous". If that fails,
        // the current file isn't overwritten.
        if (!_localDataProvider.KeepPrevious(
                FormattedName<T>(), entry.pathType, entry.postfix, entry.postfix + previous)
            || !_localDataProvider.Save(entry.data, entry.pathType, entry.postfix))
        {
            _registryHolder->RepeatSave();
            return false;
        }
        _unsaved.erase(key);
        return true;
    }

    static constexpr const char* previous = ".previous";
    std::map<std::string, Entry> _cache;
    std::set<std::string> _unsaved;
    ILocalDataProvider& _localDataProvider;
    FilenameHashProvider& _filenameHashProvider;
    // Null until Inject; a failing Write needs it.
    RegistryHolder* _registryHolder = nullptr;
};
