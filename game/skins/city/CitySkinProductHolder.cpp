/*
 * Decides which looks are owned and notes purchases as product ids in the held data. Ownership
 * isn't stored but worked out at each question from those ids, the house skins and the free
 * Default, so Inject has to come before questions about pieces.
 */
#include "game/skins/city/CitySkinProductHolder.h"

#include "game/skins/HouseSkins.h"
#include "game/skins/city/IdParser.h"

bool CitySkinProductHolder::IsBought(const std::string& productId)
{
    const std::vector<std::string>& bought = Data().boughProducts;
    return std::find(bought.begin(), bought.end(), productId) != bought.end();
}

bool CitySkinProductHolder::IsOwned(const ElementData& element)
{
    return element.BundleId == BundleId::Default
        || (element.QuarterId == QuarterId::Ridazizu && _houseSkinSavesHolder->HasHouseOf(element.BundleId))
        || IsBought(IdParser::ProductName(element.QuarterId, element.CategoryId, element.BundleId));
}

bool CitySkinProductHolder::IsOwned(BundleId bundle, const CitySkinConfig& config)
{
    const std::vector<ElementData> pieces = config.GetPieces(bundle);
    // The bundle's own id is enough, even if the configuration has gained pieces since the
    // purchase.
    return IsBought(IdParser::BundleProductName(bundle))
        || std::all_of(pieces.begin(), pieces.end(), [this](const ElementData& each) { return IsOwned(each); });
}

void CitySkinProductHolder::OnBought(const std::string& productId)
{
    // Keeps each id once, so a purchase may be reported again without effect.
    if (!IsBought(productId))
        Data().boughProducts.push_back(productId);
}

void CitySkinProductHolder::OnBundleBought(const std::string& productId, const CitySkinConfig& config)
{
    OnBought(productId);
    // An id that names no bundle is still noted above, but adds no pieces.
    if (const auto bundle = IdParser::BundleOf(productId))
        for (const ElementData& piece : config.GetPieces(*bundle))
            OnBought(IdParser::ProductName(piece.QuarterId, piece.CategoryId, piece.BundleId));
}
