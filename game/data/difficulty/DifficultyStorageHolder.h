#pragma once

#include "game/data/MultiStorageDataHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"

// Progress inside the levels, which a new game begins anew.
struct ILevelProgress
{
    virtual ~ILevelProgress() = default;
    virtual void Delete(DifficultyMode mode) = 0;
};

// A store with one record for Ghost and one that the other modes share.
template <class T>
class DifficultyStorageHolder : public Extends<MultiStorageDataHolder<T>, ILevelProgress>
{
public:
    using Base = Extends<MultiStorageDataHolder<T>, ILevelProgress>;
    using Base::Base;

    T& Load(DifficultyMode mode) { return Base::Load(PathType::Persistent, DifficultyDataHolder::PostfixOf(mode)); }
    void Save(T data, DifficultyMode mode, bool saveToFile = true)
    {
        Base::Save(std::move(data), PathType::Persistent, DifficultyDataHolder::PostfixOf(mode), saveToFile);
    }
    void Delete(DifficultyMode mode) override
    {
        MultiStorageDataHolder<T>::Delete(PathType::Persistent, DifficultyDataHolder::PostfixOf(mode));
    }

protected:
    T CreateDefault() const override { return {}; }
    std::vector<DataStorageInfo> GetDataStorageInfos() const override
    {
        return {DataStorageInfo(), {"_ghost", {}, PathType::Persistent}};
    }
};
