#pragma once

#include "game/core/flow/ProcessController.h"

class AssetCatalogProvider;
class SceneControllerStoryModeWrapper;
struct IWindowConfigHolder;

// The first step of a scene's start: loads its windows, its own group of assets, and the items in the style of the
// house skin, which then answer to their plain addresses until the scene ends.
class ResourcesPreloader : public Implements<IProcess, IDisposable>
{
public:
    ResourcesPreloader(SceneControllerStoryModeWrapper& sceneController,
        std::vector<IWindowConfigHolder*> windowConfigHolders, AssetCatalogProvider& assetCatalogProvider,
        ProcessController& processController);
    int ProcessPriority() const override { return -100; }
    Task<> PreProcess() override { co_return; }
    Task<> Process() override;
    void Dispose() override;

private:
    SceneControllerStoryModeWrapper& _sceneController;
    std::vector<IWindowConfigHolder*> _windowConfigHolders;
    AssetCatalogProvider& _assetCatalogProvider;
};
