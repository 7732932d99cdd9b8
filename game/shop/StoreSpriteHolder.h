#pragma once

#include "engine/render/Sprite.h"
#include "game/core/assets/AssetCatalogProvider.h"

// Pictures of products, payouts and tiles by name. They stay loaded for the whole run.
class StoreSpriteHolder : public Implements<IAssetRequestor, IDisposable>
{
public:
    explicit StoreSpriteHolder(AssetCatalogProvider& assets)
        : _assets(assets)
    {
    }
    Task<bool> Contains(std::string name);
    Task<std::shared_ptr<Sprite>> GetSprite(std::string name); // throws when there is none
    Task<std::shared_ptr<Sprite>> Find(std::string name); // null when there is none
    void Dispose() override { Disposed.Raise(*this); }

private:
    static std::string ProcessName(std::string name) { return name == "Applegun" ? "AppleGun" : name; }
    AssetCatalogProvider& _assets;
};
