#pragma once

#include "engine/scene/SceneReader.h"
#include "game/data/SaveComponentDataHolder.h"

class GlobalDataHolder;

// A switch that a level remembers by its index. What "locked" means depends on the kind.
class SaveComponentBase : public Component
{
public:
    bool IsLock() const { return _isLock; }
    int Index() const { return _index; }
    virtual void SetState(bool isLock) { _isLock = isLock; }
    void CheckAuthored(const JsonIn& in) const override; // no index twice in a level

protected:
    bool _isLock = false;

private:
    int _index = 0;
    BOOST_DESCRIBE_CLASS(SaveComponentBase, (), (), (_isLock), (_index))
};

// Of a valve gate, on the gate itself: it hasn't been used yet.
class WaterBasementSaveComponent : public SaveComponentBase
{
    BOOST_DESCRIBE_CLASS(WaterBasementSaveComponent, (SaveComponentBase), (), (), ())
};

// Restores all switches of a level, once its objects have woken, and writes them all whenever one has changed.
class SaveComponentModel : public Object
{
public:
    SaveComponentModel(std::vector<Ref<SaveComponentBase>>& saveComponents, SaveComponentDataHolder& holder,
        DifficultyDataHolder& difficultyDataHolder, GlobalDataHolder& globalDataHolder);
    void Initialize();
    void SaveLock(const SaveComponentBase& component);

private:
    Task<> RestoreWhenAwake();
    void Load();

    std::vector<Ref<SaveComponentBase>>& _saveComponents;
    SaveComponentDataHolder& _saveComponentDataHolder;
    DifficultyDataHolder& _difficultyDataHolder;
    SaveComponentData _saveData;
    bool _isLoaded = false;
};
