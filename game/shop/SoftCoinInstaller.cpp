#include "game/shop/SoftCoinInstaller.h"

#include "game/data/records/ApplesHolder.h"

void SoftCoinInstaller::Install(Container& container) { container.Bind<IApplesHolder>().To<ApplesHolder>(); }
