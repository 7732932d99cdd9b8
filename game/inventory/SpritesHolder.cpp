/*
 * Finds the icon address of an item type in a map built once from the settings, then loads that
 * sprite through the asset catalog with this holder as the requestor.
 */
#include "game/inventory/SpritesHolder.h"

#include "engine/render/Sprite.h"
#include "engine/scene/RegisterComponent.h"
#include "game/inventory/ItemType.h"

REGISTER_ASSET(ItemSprites, "settings/itemsprites")

SpritesHolder::SpritesHolder(ItemSprites& itemSprites, AssetCatalogProvider& assetCatalogProvider)
    : _itemSprites(itemSprites)
    , _assetCatalogProvider(assetCatalogProvider)
{
}

void SpritesHolder::Cache()
{
    if (!_cache.empty())
        return;
    // A type listed twice throws, so neither icon wins silently.
    for (const auto& [type, sprite] : _itemSprites.itemSprites)
        if (!_cache.emplace(type, sprite).second)
            throw std::invalid_argument("ItemSprites has two icons for " + sprite);
}

Task<std::shared_ptr<Sprite>> SpritesHolder::GetSpriteByItemType(ItemType type)
{
    // Makes a call before Initialize work too.
    Cache();
    const auto found = _cache.find(type);
    if (found == _cache.end())
        throw std::out_of_range("no icon for the item type " + std::to_string(int(type)));
    co_return co_await _assetCatalogProvider.Get<Sprite>(*this, found->second);
}
