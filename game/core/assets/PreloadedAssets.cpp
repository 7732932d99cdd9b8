/*
 * Finds or makes the component in the kept scene, and turns a preload kind and its keys into one
 * typed load that the provider carries out.
 */
#include "game/core/assets/PreloadedAssets.h"

#include "engine/animation/AnimatorController.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneManager.h"
#include "engine/scene/Template.h"
#include "game/core/assets/AssetCatalogProvider.h"

PreloadedAssets& PreloadedAssets::Instance()
{
    Scene& kept = SceneManager::Current().GetKept();
    auto* existing = kept.Find<PreloadedAssets>();
    return existing == nullptr ? kept.Add("PreloadedAssets").Add<PreloadedAssets>() : *existing;
}

Task<> PreloadedAssets::Preload(AssetCatalogProvider& assets, PreloadKind kind, std::vector<std::string> keys)
{
    // Any kind besides Templates and Sprites takes the last branch, so a new one would load as
    // AnimatorController.
    if (kind == PreloadKind::Templates)
        co_await assets.LoadResources<Template>(std::move(keys));
    else if (kind == PreloadKind::Sprites)
        co_await assets.LoadResources<Sprite>(std::move(keys));
    else
        co_await assets.LoadResources<AnimatorController>(std::move(keys));
}
