/*
 * Attaches the events that the menu, the levels and the flights have in common: first those about
 * windows, settings, rewards and purchases, then those about resources and advert revenue. It runs
 * before the body of a derived constructor, which adds its own events to these. What is attached
 * here therefore needn't be attached again further down.
 */
#include "game/levels/analytics/AdvertHandlers.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/levels/analytics/DesignHandlers.h"
#include "game/levels/analytics/ResourceHandlers.h"
#include "game/ui/framework/WindowTypeName.h"

BaseAnalyticEventSource::BaseAnalyticEventSource(Container& container)
    : AnalyticEventSource(container)
{
    // The kinds of button have an event each but not a name each: plain buttons, shop buttons and
    // buttons with values are all reported as TapButton, swipes as SwipeTapButton.
    Attach<IWindowSwipeButtonDesignAe, WindowSwipeButtonDesignAnalyticHandler>();
    Attach<IWindowButtonWithValuesDesignAe, WindowButtonWithValuesDesignAnalyticHandler>();
    Attach<IWindowButtonDesignAe, WindowButtonDesignAnalyticHandler>();
    Attach<IShopWindowButtonDesignAe, ShopWindowButtonDesignAnalyticHandler>();
    Attach<IOpenWindowWithValueDesignAe, OpenWindowWithValueDesignAnalyticHandler>();
    Attach<ITakeRewardAchievementDesignAe, TakeRewardAchievementDesignAnalyticHandler>();
    Attach<IPromoCodeRewardDesignAe, PromoCodeRewardDesignAnalyticHandler>();
    Attach<ISettingSetDesignAe, SettingSetDesignAnalyticHandler>();
    Attach<IDailyTaskRewardDesignAe, DailyTaskRewardDesignAnalyticHandler>();
    Attach<IBuyItemDesignAe, BuyItemDesignAnalyticHandler>();
    Attach<IOpenWindowDesignAe, OpenWindowDesignAnalyticHandler>();
    Attach<ICloseWindowDesignAe, CloseWindowDesignAnalyticHandler>();

    Attach<IEventSinkResourceAe, EventSinkResourceAnalyticHandler>();
    Attach<IEventSinkChargeItemResourceAe, EventSinkChargeItemResourceAnalyticHandler>();
    Attach<IEventSinkItemResourceAe, EventSinkItemResourceAnalyticHandler>();
    Attach<IEventSinkProductResourceAe, EventSinkProductResourceAnalyticHandler>();
    Attach<IEventSourceResourceAe, EventSourceResourceAnalyticHandler>();
    Attach<IEventSourceItemResourceAe, EventSourceItemResourceAnalyticHandler>();
    Attach<IEventSourcePlayResourceAe, EventSourcePlayResourceAnalyticHandler>();
    Attach<IEventSourceProductResourceAe, EventSourceProductResourceAnalyticHandler>();
    Attach<IEventSourceSkinboxResourceAe, EventSourceSkinboxResourceAnalyticHandler>();
    Attach<IEventSourceSpecialOfferResourceAe, EventSourceSpecialOfferResourceAnalyticHandler>();
    // Goes with the adverts: the handler is declared in AdvertHandlers.h and sends ad_impression
    // with the revenue.
    Attach<IEventSourceAdImpressionAe, EventSourceAdImpressionAnalyticHandler>();
}
