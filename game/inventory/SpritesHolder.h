#pragma once

#include "game/core/assets/AssetCatalogProvider.h"

enum class ItemType;

class Sprite;

// Which icon stands for which thing: content/settings/itemsprites.
class ItemSprites : public Asset
{
public:
    struct ItemSprite
    {
        ItemType itemType{};
        std::string spriteName; // its address
    };
    std::vector<ItemSprite> itemSprites; // one for each type
    BOOST_DESCRIBE_CLASS(ItemSprites, (), (itemSprites), (), ())
};
BOOST_DESCRIBE_STRUCT(ItemSprites::ItemSprite, (), (itemType, spriteName))

// Icons of things by their type, for windows. They may be used as long as the scene lasts.
class SpritesHolder : public Implements<IInitializable, IDisposable>, public IAssetRequestor
{
public:
    SpritesHolder(ItemSprites& itemSprites, AssetCatalogProvider& assetCatalogProvider);
    Task<std::shared_ptr<Sprite>> GetSpriteByItemType(ItemType type); // std::out_of_range without an icon

    void Initialize() override { Cache(); }
    void Dispose() override { Disposed.Raise(*this); }

private:
    void Cache();

    ItemSprites& _itemSprites;
    AssetCatalogProvider& _assetCatalogProvider;
    std::map<ItemType, std::string> _cache;
};
