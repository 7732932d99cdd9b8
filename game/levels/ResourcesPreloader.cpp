#include "game/levels/ResourcesPreloader.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Template.h"
#include "game/core/assets/AssetCatalogProvider.h"
#include "game/skins/SceneControllerStoryModeWrapper.h"
#include "game/ui/framework/WindowConfig.h"

ResourcesPreloader::ResourcesPreloader(SceneControllerStoryModeWrapper& sceneController,
    std::vector<IWindowConfigHolder*> windowConfigHolders, AssetCatalogProvider& assetCatalogProvider,
    ProcessController& processController)
    : _sceneController(sceneController)
    , _windowConfigHolders(std::move(windowConfigHolders))
    , _assetCatalogProvider(assetCatalogProvider)
{
    processController.AddProcess(*this);
}

Task<> ResourcesPreloader::Process()
{
    std::vector<std::string> keys;
    for (const IWindowConfigHolder* holder : _windowConfigHolders)
        for (const WindowConfig& config : holder->WindowConfigs())
            keys.push_back(config.Name);
    const std::string items = _sceneController.LoadedMode() == HouseSkinMode::Minecraft ? "PixelModeTemplate"
                                                                                        : "CommonInventoryItemTemplate";
    co_await _assetCatalogProvider.CacheResourcesOverrides({items});
    keys.push_back(items);
    keys.push_back(_sceneController.ActiveSceneName() + "Preload");
    co_await _assetCatalogProvider.LoadResources<Template>(keys);
    co_await _assetCatalogProvider.LoadResources<Sprite>(keys);
}

void ResourcesPreloader::Dispose() { _assetCatalogProvider.ClearResourcesOverrides(); }
