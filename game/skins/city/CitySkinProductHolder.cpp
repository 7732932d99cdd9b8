#include "game/skins/city/CitySkinProductHolder.h"

#include "game/skins/city/IdParser.h"

bool CitySkinProductHolder::IsBought(const std::string& productId)
{
    const std::vector<std::string>& bought = Data().boughProducts;
    return std::find(bought.begin(), bought.end(), productId) != bought.end();
}

bool CitySkinProductHolder::IsOwned(const ElementData& element)
{
    return element.BundleId == BundleId::Default
        || IsBought(IdParser::ProductName(element.QuarterId, element.CategoryId, element.BundleId));
}

void CitySkinProductHolder::OnBought(const std::string& productId)
{
    if (!IsBought(productId))
        Data().boughProducts.push_back(productId);
}

void CitySkinProductHolder::OnBundleBought(const std::string& productId, const CitySkinConfig& config)
{
    OnBought(productId);
    if (const auto bundle = IdParser::BundleOf(productId))
        for (const ElementData& piece : config.GetPieces(*bundle))
            OnBought(IdParser::ProductName(piece.QuarterId, piece.CategoryId, piece.BundleId));
}

IStoreProvider::Product CitySkinProducts::Find(const IStoreProvider& store, const std::string& productId)
{
    return store.IsInit() && store.HasProduct(productId) ? store.GetProduct(productId) : nullptr;
}
