/*
 * Binds the apples, the gems and the holder that is built on both to count and pay.
 */
#include "game/shop/SoftCoinInstaller.h"

#include "game/data/records/ApplesHolder.h"
#include "game/shop/SoftCoinHolder.h"

void SoftCoinInstaller::Install(Container& container)
{
    container.Bind<IApplesHolder>().To<ApplesHolder>();
    BindDataHolder<GemsHolder, Gems>(container);
    container.Bind<ISoftCoinHolder>().To<SoftCoinHolder>();
}
