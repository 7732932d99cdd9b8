/*
 * Asks the asset catalogue for sprites under a corrected name, so that the check and the fetch
 * both use the same key.
 */
#include "game/shop/StoreSpriteHolder.h"

Task<bool> StoreSpriteHolder::Contains(std::string name)
{
    co_return co_await _assets.Contains<Sprite>(ProcessName(std::move(name)));
}

Task<std::shared_ptr<Sprite>> StoreSpriteHolder::GetSprite(std::string name)
{
    co_return co_await _assets.Get<Sprite>(*this, ProcessName(std::move(name)));
}

Task<std::shared_ptr<Sprite>> StoreSpriteHolder::Find(std::string name)
{
    // An empty name is answered without asking the catalogue.
    if (name.empty() || !co_await Contains(name))
        co_return nullptr;
    co_return co_await GetSprite(std::move(name));
}
