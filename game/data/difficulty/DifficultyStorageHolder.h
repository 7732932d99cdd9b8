#pragma once

#include "game/data/MultiStorageDataHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"

// A store with one record for Ghost and one that the other modes share.
template <class T>
class DifficultyStorageHolder : public Extends<MultiStorageDataHolder<T>>
{
public:
    using Base = Extends<MultiStorageDataHolder<T>>;
    using Base::Base;

    T& Load(DifficultyMode mode) { return Base::Load(PathType::Persistent, DifficultyDataHolder::PostfixOf(mode)); }
    void Save(T data, DifficultyMode mode, bool saveToFile = true)
    {
        Base::Save(std::move(data), PathType::Persistent, DifficultyDataHolder::PostfixOf(mode), saveToFile);
    }
    void Delete(DifficultyMode mode) { Base::Delete(PathType::Persistent, DifficultyDataHolder::PostfixOf(mode)); }

protected:
    T CreateDefault() const override { return {}; }
    std::vector<DataStorageInfo> GetDataStorageInfos() const override { return {DataStorageInfo(), {"_ghost", {}, PathType::Persistent}}; }
};
