/*
 * Binds the tile factory and the content handlers, each of which is one more binding of
 * ProductContentHandlerBase.
 */
#include "game/shop/ShopInstaller.h"

#include "game/shop/tiles/ShopItemFactory.h"

void ShopInstaller::Install(Container& container)
{
    container.Bind<ShopItemFactory>().To<ShopItemFactory>();
    // Bindings to the same base add up, as those of IPayoutInfo do for StoreProviderConcrete, so a
    // further handler needs a line of its own.
    container.Bind<ProductContentHandlerBase>().To<ProductContentTimer>();
    container.Bind<ProductContentHandlerBase>().To<ProductContentSpecialLabel>();
    container.Bind<ProductContentHandlerBase>().To<ProductContentInfoButton>();
    container.Bind<ProductContentHandlerBase>().To<ProductContentRidazizuSkin>();
    container.Bind<ProductContentHandlerBase>().To<ProductContentDiscount>();
    container.Bind<ProductContentHandlerBase>().To<ProductContentImage>();
    container.Bind<ProductContentHandlerBase>().To<ProductContentText>();
    container.Bind<ProductContentHandlerBase>().To<ProductContentRedirectButton>();
}
