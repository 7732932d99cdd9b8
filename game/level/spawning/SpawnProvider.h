#pragma once

#include "engine/scene/SceneReader.h"
#include "game/level/spawning/SpawnType.h"

class View;
class ViewPool;

struct SpawnItemData // one thing of a layout
{
    std::string name; // its template
    Vector3 position, rotation; // below the parent; degrees
    Ref<Transform> parent;
    std::string additionalData; // the view's own record, as JSON text
    bool operator==(const SpawnItemData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpawnItemData, (), (name, position, rotation, parent, additionalData))

struct SpawnData
{
    SpawnType spawnType = SpawnType::None;
    std::vector<SpawnItemData> spawnData;
};
BOOST_DESCRIBE_STRUCT(SpawnData, (), (spawnType, spawnData))

// Who has authored layouts. All that the scene binds count, one after the other.
struct ISpawnConfigHolder
{
    virtual ~ISpawnConfigHolder() = default;
    virtual const std::vector<SpawnData>& SpawnConfig() const = 0;
};

// Makes things of the game out of new views.
struct IViewInit
{
    virtual ~IViewInit() = default;
    virtual Task<> InitializeView(std::vector<Ref<View>> views) = 0;
};

// Bound where things come in the middle of the action, and may take less time than usual.
struct SpawnBudget
{
    double secondsAFrame;
};

// Brings layouts into the level and takes them out again. What can't be brought in is logged and left out. A thing that
// goes back to the pool by itself no longer belongs to its layout.
class SpawnProvider : public Object
{
public:
    using Views = std::vector<Ref<View>>;
    using SpawnAction = std::function<Task<Ref<View>>(SpawnItemData)>; // may yield none

    SpawnProvider(ViewPool& viewPool, std::vector<ISpawnConfigHolder*> spawnConfigs, IViewInit& viewInit,
        SpawnBudget* budget = nullptr);

    const std::vector<SpawnItemData>& GetSpawnData(SpawnType type) const; // std::out_of_range: nobody has any
    Views GetViews(SpawnType type) const; // what is in the level, in the order of its coming

    Task<Views> SpawnAsync(std::vector<SpawnType> modes) { return SpawnAsync(nullptr, std::move(modes)); }
    Task<Views> SpawnAsync(SpawnAction spawnAction, std::vector<SpawnType> modes);
    Task<Ref<View>> ViewSpawn(SpawnItemData data); // the ordinary way, for actions of one's own
    void Despawn(const std::vector<SpawnType>& modes);

private:
    struct Spawned
    {
        SpawnType mode;
        Ref<View> view;
        std::size_t subscription; // to its way back
        int batch; // brought in together
        bool isReady = false;
    };
    Task<Views> SpawnModeAsync(SpawnType mode, SpawnAction spawnAction);
    void Remember(SpawnType mode, View& view, int batch);
    void Forget(const Ref<View>& view);
    Views Find(const std::function<bool(const Spawned&)>& isWanted) const;

    ViewPool& _viewPool;
    IViewInit& _viewInit;
    double _secondsAFrame;
    std::map<SpawnType, std::vector<SpawnItemData>> _spawnData;
    std::vector<Spawned> _spawnedViews;
    int _batches = 0;
};

// Authors a scene's layouts.
class SpawnInstaller : public Component, public IInstaller, public ISpawnConfigHolder
{
public:
    void Install(Container& container) override;
    void CheckAuthored(const JsonIn& in) const override;
    const std::vector<SpawnData>& SpawnConfig() const override { return spawnConfig; }
    void SetSpawnConfig(std::vector<SpawnData> config) { spawnConfig = std::move(config); }

private:
    std::vector<SpawnData> spawnConfig;
    BOOST_DESCRIBE_CLASS(SpawnInstaller, (), (), (), (spawnConfig))
};
