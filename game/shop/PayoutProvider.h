#pragma once

#include "engine/base/Implements.h"
#include "game/shop/ProductPayout.h"

struct IApplesHolder;
struct IInventoryProvider;

struct IPayoutProvider
{
    virtual ~IPayoutProvider() = default;
    virtual void GivePayout(const std::string& source, const std::vector<ProductPayout>& payouts) = 0;
};

// Credits what products, quests and bonuses pay out.
class PayoutProvider : public Implements<IPayoutProvider>
{
public:
    PayoutProvider(IApplesHolder& applesHolder, IInventoryProvider& inventoryProvider);
    void GivePayout(const std::string& source, const std::vector<ProductPayout>& payouts) override;

private:
    void Credit(const ProductPayout& payout);
    IApplesHolder& _applesHolder;
    IInventoryProvider& _inventoryProvider;
};
