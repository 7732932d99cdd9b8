#pragma once

#include "game/core/assets/AssetCatalogProvider.h"
#include "game/skins/city/CitySkinConfig.h"

class CitySkinDataHolder;
class HouseSkinSavesHolder;
class Scene;
class SceneObject;

// Makes the town's pieces from their templates. They are looks: walls, fences and ground belong to the scene.
class CitySkinSpawner : public Implements<IDisposable, IAssetRequestor>
{
public:
    explicit CitySkinSpawner(AssetCatalogProvider& assets);
    // A bundle that this place lacks: the default piece. Null when there is none either.
    Task<SceneObject*> Get(QuarterId quarter, CategoryId category, BundleId bundle);
    void Dispose() override { Disposed.Raise(*this); }

private:
    AssetCatalogProvider& _assets;
    Scene& _scene;
};

// Dresses the level when it starts, and each part of it anew when another look is chosen.
class CitySkinSpawnHandler : public Implements<IDisposable, IInitializable>
{
public:
    CitySkinSpawnHandler(CitySkinDataHolder& skinDataHolder, CitySkinSpawner& citySkinSpawner);
    void Initialize() override { SpawnAll(); }
    void Dispose() override;
    void OnSkinChanged(BundleId bundle, QuarterId quarter, CategoryId category);

private:
    struct Slot
    {
        Ref<SceneObject> shown;
        int changes = 0; // a piece that comes after a later choice goes again
    };
    Task<> SpawnAll();
    Task<> Fill(QuarterId quarter, CategoryId category, BundleId bundle);

    CitySkinDataHolder& _skinDataHolder;
    CitySkinSpawner& _citySkinSpawner;
    std::map<std::pair<QuarterId, CategoryId>, Slot> _spawnedView;
};

// Puts the equipped house skin on the neighbour's quarter, wherever the player has chosen nothing else.
class HouseSkinLoader : public Object
{
public:
    HouseSkinLoader(HouseSkinSavesHolder& houseSkinSavesHolder, CitySkinDataHolder& citySkinDataHolder);
};

// What dresses the town in a level.
struct CitySkinInstaller : Object
{
    void Install(Container& container);
};
