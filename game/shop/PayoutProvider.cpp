#include "game/shop/PayoutProvider.h"

#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"

PayoutProvider::PayoutProvider(IApplesHolder& applesHolder, IInventoryProvider& inventoryProvider)
    : _applesHolder(applesHolder)
    , _inventoryProvider(inventoryProvider)
{
}

void PayoutProvider::GivePayout(const std::string&, const std::vector<ProductPayout>& payouts)
{
    for (const ProductPayout& payout : payouts)
        Credit(payout);
}

void PayoutProvider::Credit(const ProductPayout& payout)
{
    ItemType item{};
    if (payout.id == PayoutId::GoldenApple)
        _applesHolder.AddGoldenApples(payout.count, nullptr);
    else if (payout.id != PayoutId::BackPackItem)
        Log::Error("nobody credits the payout " + Records::EnumToText(payout.id));
    else if (!Records::EnumFromText(payout.name, item))
        Log::Error("Cannot add payout. Wrong inventory item type " + payout.name);
    else
        for (int i = 0; i < payout.count; ++i)
            _inventoryProvider.Payout(item, 1);
}
