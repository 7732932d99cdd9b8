#pragma once

#include "game/data/DataHolder.h"
#include "game/skins/city/CitySkinConfig.h"

class HouseSkinSavesHolder;

struct ProductStatus
{
    std::vector<std::string> boughProducts; // ids, each once
    bool operator==(const ProductStatus&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductStatus, (), (boughProducts))

// Which looks of the town are his. What he has bought stays his, also when the shop doesn't sell it any more. A
// purchase is noted by itself.
class CitySkinProductHolder : public Extends<DataHolder<ProductStatus>>
{
public:
    using Extends::Extends;
    void Inject(HouseSkinSavesHolder& houseSkinSavesHolder) { _houseSkinSavesHolder = &houseSkinSavesHolder; }

    bool IsBought(const std::string& productId);
    bool IsOwned(const ElementData& element); // Default is everybody's; a house skin brings the neighbour's pieces
    bool IsOwned(BundleId bundle, const CitySkinConfig& config); // bought as one, or piece by piece
    void OnBought(const std::string& productId);
    void OnBundleBought(const std::string& productId, const CitySkinConfig& config); // with all its pieces

private:
    HouseSkinSavesHolder* _houseSkinSavesHolder = nullptr;
};
