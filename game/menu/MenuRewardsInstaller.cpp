/*
 * Binds the authored wheel data, the wheel's model, built eagerly, and the television's handler
 * for the menu's container.
 */
#include "game/menu/MenuRewardsInstaller.h"

#include "game/menu/tv/QuillonTv.h"

REGISTER_COMPONENT(MenuRewardsInstaller)

void MenuRewardsInstaller::Install(Container& container)
{
    container.Bind<WheelOfFortuneData>().Instance(_wheelOfFortune);
    container.BindWithInterfaces<WheelOfFortuneModel>().Eager();
    container.Bind<QuillonTvHandler>().To<QuillonTvHandler>();
}
