/*
 * Stores which components of a level are locked, turning scene name and difficulty mode into the
 * postfix under which the base class keeps the record. Save and Load use the running level, while
 * Delete takes the scene by name and so also works for one that isn't running.
 */
#pragma once

#include "game/core/flow/SceneController.h"
#include "game/data/MultiStorageDataHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"

// The lock states of a level's components, by their place in the level's list.
struct SaveComponentLockContainer
{
    int index = 0;
    bool isLocked = false;
};
BOOST_DESCRIBE_STRUCT(SaveComponentLockContainer, (), (index, isLocked))
struct SaveComponentData
{
    std::vector<SaveComponentLockContainer> locks;
};
BOOST_DESCRIBE_STRUCT(SaveComponentData, (), (locks))

// One record per scene, and one more for Ghost.
class SaveComponentDataHolder : public Extends<MultiStorageDataHolder<SaveComponentData>>
{
public:
    SaveComponentDataHolder(ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider,
        SceneController& sceneController)
        : Extends(localDataProvider, filenameHashProvider)
        , _sceneController(sceneController)
    {
    }
    void Save(SaveComponentData dataToSave, DifficultyMode difficultyMode)
    {
        // The qualified name is needed because this class's Save hides the base's. The final true
        // writes the file at once.
        MultiStorageDataHolder::Save(std::move(dataToSave), PathType::Persistent,
            PostfixOf(_sceneController.RunningLevelName(), difficultyMode), true);
    }
    SaveComponentData& Load(DifficultyMode difficultyMode)
    {
        // This is the record in memory: changes made through the reference reach the file only
        // after a Save.
        return MultiStorageDataHolder::Load(
            PathType::Persistent, PostfixOf(_sceneController.RunningLevelName(), difficultyMode));
    }
    void Delete(const std::string& sceneName, DifficultyMode difficultyMode)
    {
        MultiStorageDataHolder::Delete(PathType::Persistent, PostfixOf(sceneName, difficultyMode));
    }

protected:
    SaveComponentData CreateDefault() const override { return {}; }
    std::vector<DataStorageInfo> GetDataStorageInfos() const override
    {
        // Only these records are read at the start. For another level Load throws until something
        // has been saved for it in this run.
        return {{PostfixOf("Level2", DifficultyMode::Normal), {}, PathType::Persistent},
            {PostfixOf("Level2", DifficultyMode::Ghost), {}, PathType::Persistent}};
    }

private:
    static std::string PostfixOf(const std::string& sceneName, DifficultyMode mode)
    {
        return "_" + sceneName + DifficultyDataHolder::PostfixOf(mode);
    }
    SceneController& _sceneController;
};
