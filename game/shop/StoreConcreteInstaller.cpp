#include "game/shop/StoreConcreteInstaller.h"

#include "game/core/country/LocaleHolder.h"

void StoreConcreteInstaller::Install(Container& container)
{
    container.Bind<ILocaleHolder>().To<LocaleHolder>().Eager();
}
