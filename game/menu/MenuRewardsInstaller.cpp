#include "game/menu/MenuRewardsInstaller.h"

#include "game/menu/tv/QuillonTv.h"
#include "game/quests/engine/QuestRewardHandler.h"
#include "game/shop/PayoutProvider.h"
#include "game/skins/SkinsController.h"
#include "game/ui/shell/SimpleRewardPanel.h"

REGISTER_COMPONENT(MenuRewardsInstaller)

void MenuRewardsInstaller::Install(Container& container)
{
    container.Bind<SkinsControllerData>().Instance(Assets::Load<SkinsControllerData>("SkinsControllerData"));
    container.Bind<SkinsController>().To<SkinsController>();
    container.Bind<IPayoutProvider, PayoutProvider>().To<PayoutProvider>();
    container.Bind<QuestRewardPayoutProvider>().To<QuestRewardPayoutProvider>();
    container.Bind<WheelOfFortuneData>().Instance(_wheelOfFortune);
    container.BindWithInterfaces<WheelOfFortuneModel>().Eager();
    container.Bind<QuillonTvHandler>().To<QuillonTvHandler>();
    container.BindWithInterfaces<NotEnoughPopupListener>().Eager();
}
