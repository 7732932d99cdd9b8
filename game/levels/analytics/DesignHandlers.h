/*
 * Defines how events about windows, items, rewards and minigames are reported. Where the values
 * can go out as they come, a handler is just an alias of PassingHandler with the event, its name
 * and the keys; others are aliases of SilentHandler. A class is written out where something has to
 * be worked out first: a list of any length, a name that depends on a flag, a text to be cleaned
 * or a number to be turned into text. The sources in AnalyticEventSources.cpp and
 * BaseAnalyticEventSource.cpp attach these handlers to their events.
 */
#pragma once

#include "game/minigames/MinigameEvents.h"
#include "game/services/analytics/AnalyticHelpers.h"
#include "game/services/analytics/ResourceEvents.h"
#include "game/services/analytics/RewardEvents.h"
#include "game/services/analytics/SendAnalytics.h"
#include "game/shop/ShopEvents.h"
#include "game/skins/SkinEvents.h"
#include "game/ui/framework/WindowEvents.h"

// Handlers that pass on what they are told: the event, the name it goes by, those of its values.
using WindowButtonDesignAnalyticHandler
    = PassingHandler<IWindowButtonDesignAe, EventId::TapButton, "WindowType", "ButtonId">;
using WindowSwipeButtonDesignAnalyticHandler
    = PassingHandler<IWindowSwipeButtonDesignAe, EventId::SwipeTapButton, "WindowType", "ButtonId">;
using ShopWindowButtonDesignAnalyticHandler
    = PassingHandler<IShopWindowButtonDesignAe, EventId::TapButton, "WindowType", "ButtonId">;
using OpenWindowDesignAnalyticHandler = PassingHandler<IOpenWindowDesignAe, EventId::ShowPopup, "WindowType">;
using OpenWindowWithValueDesignAnalyticHandler
    = PassingHandler<IOpenWindowWithValueDesignAe, EventId::ShowPopup, "WindowType", "Value">;
using CloseWindowDesignAnalyticHandler = PassingHandler<ICloseWindowDesignAe, EventId::ClosePopup, "WindowType">;
using HudIconDesignAnalyticHandler
    = PassingHandler<IHudIconDesignAe, EventId::TapIcon, Second("SubEventId"), First("Id")>;
using SettingSetDesignAnalyticHandler
    = PassingHandler<ISettingSetDesignAe, EventId::SettingsSet, "CardName", "Language">;
using LaunchGameDesignAnalyticHandler
    = PassingHandler<ILaunchGameDesignAe, EventId::LaunchGame, "SubEventId", "SubEventId">;
using BuyItemDesignAnalyticHandler = PassingHandler<IBuyItemDesignAe, EventId::BuyItem, "Id">;
using SkinPlayDesignAnalyticHandler = PassingHandler<ISkinPlayDesignAe, EventId::SkinPlay, "SkinTier", "Id">;
using DailyTaskRewardDesignAnalyticHandler
    = PassingHandler<IDailyTaskRewardDesignAe, EventId::TakeRewardDaily, Second("SubEventId"), First("ItemName")>;
using TakeRewardAchievementDesignAnalyticHandler
    = PassingHandler<ITakeRewardAchievementDesignAe, EventId::TakeRewardAchievment, Second("SubEventId"), First("Id")>;
using QuillonTvRewardDesignAnalyticHandler
    = PassingHandler<IQuillonTvRewardDesignAe, EventId::QuillonTv, "SubEventId", "ItemName", "Amount">;
using WheelOfFortuneRewardDesignAnalyticHandler
    = PassingHandler<IWheelOfFortuneRewardDesignAe, EventId::WheelOfFortune, "SubEventId", "ItemName", "Amount">;
using TakeRewardRandomGiftPopupResourceAnalyticHandler
    = PassingHandler<ITakeRewardRandomGiftPopupResourceAe, "TakeItemFromRoll", "ItemName", "ItemCount">;
using MiniGameConveyorProgressAnalyticsHandler
    = PassingHandler<IMiniGameConveyorProgressAe, "MiniGameConveyor", "Status">;

using MinigameBugsProgressAnalyticsHandler = SilentHandler<IMinigameBugsProgressAe>;
using MinigameBugsClosedDesignAnalyticsHandler = SilentHandler<IMinigameBugsClosedDesignAe>;
using MinigameRobocatProgressAnalyticsHandler = SilentHandler<IMinigameRobocatProgressAe>;
using MiniDendroidProgressAnalyticsHandler = SilentHandler<IMiniDendroidProgressAe>;
using CamerasMinigameProgressAnalyticsHandler = SilentHandler<ICamerasMinigameProgressAe>;
using CamerasGlyphCollectedProgressAnalyticsHandler = SilentHandler<ICamerasGlyphCollectedProgressAe>;

// Written out because the number of values is known only when the event comes, while an alias of
// PassingHandler has its keys fixed.
class WindowButtonWithValuesDesignAnalyticHandler
    : public Implements<IWindowButtonWithValuesDesignAe::IAnalyticsHandler>
{
public:
    void Handle(WindowType windowType, ButtonId buttonId, std::vector<std::string> values) override
    {
        // A vector, so that the same key can be there more than once.
        std::vector<AnalyticParameter> parameters{{"WindowType", windowType}, {"ButtonId", buttonId}};
        // The order of the values is kept. With "a" and "b" four parameters go out: WindowType,
        // ButtonId, SubEventId "a" and SubEventId "b". With no values only the first two are left,
        // the same keys as for a plain button.
        for (const std::string& each : values)
            parameters.emplace_back("SubEventId", each);
        SendAnalytics(EventId::TapButton, parameters);
    }
};

class PromoCodeRewardDesignAnalyticHandler : public Implements<IPromoCodeRewardDesignAe::IAnalyticsHandler>
{
public:
    void Handle(WindowType windowType, bool isReceived) override
    {
        // The flag is told as a word: true gives "Success", false gives "Fail". Both go out under
        // GetPresent, so only Value tells a code that worked from one that didn't.
        SendAnalytics(EventId::GetPresent, {{"WindowType", windowType}, {"Value", isReceived ? "Success" : "Fail"}});
    }
};

class ActiveItemDesignAnalyticHandler : public Implements<IActiveItemDesignAe::IAnalyticsHandler>
{
public:
    void Handle(bool isSuccess, SubEventId firstSubEvent, std::string nameItem) override
    {
        // Success changes only the name of the event, not its parameters. One call sends one
        // event, so a success isn't counted under ActiveItem here as well.
        SendAnalytics(isSuccess ? EventId::ActiveItemSuccess : EventId::ActiveItem,
            {{"SubEventId", firstSubEvent}, {"ItemName", nameItem}});
    }
};

class PlayerThrowItemDesignAnalyticHandler : public Implements<IPlayerThrowItemDesignAe::IAnalyticsHandler>
{
public:
    void Handle(SubEventId firstSubEvent, std::string nameItem) override
    {
        // Built at the first call and then kept, as the text is the same for each item thrown.
        static const std::string copy = "(Clone)";
        // Takes out each "(Clone)", wherever it stands, so that copies of an item are counted
        // under one name: "Stone(Clone)(Clone)" becomes "Stone(Clone)" and then "Stone". A space
        // before it stays. The search starts from the front each time and ends because each round
        // makes the name seven characters shorter. nameItem came by value, so the caller's text
        // isn't touched.
        for (std::size_t at; (at = nameItem.find(copy)) != std::string::npos;)
            nameItem.erase(at, copy.size());
        SendAnalytics(EventId::ThrowBulk, {{"SubEventId", firstSubEvent}, {"ItemName", nameItem}});
    }
};

// A spent cell is told as a taken one: that is how the service has counted them from the beginning.
template <class Event>
class EnergyCellHandler : public Implements<typename Event::IAnalyticsHandler>
{
public:
    // One body serves both events, which only works while their interfaces have the same Handle
    // with seconds and uid.
    void Handle(int seconds, std::string uid) override
    {
        // The uid goes through FilterText before it is sent; the seconds go out as a number, just
        // as they came.
        SendAnalytics(
            EventId::EnergyCellTaken, {{"Duration", seconds}, {"Id", AnalyticTextValidator::FilterText(uid)}});
    }
};
using TakeEnergyCellDesignAnalyticHandler = EnergyCellHandler<ITakeEnergyCellDesignAe>;
using SpentEnergyCellDesignAnalyticHandler = EnergyCellHandler<ISpentEnergyCellDesignAe>;

class DailyBonusClaimRewardDesignAnalyticHandler : public Implements<IDailyBonusClaimRewardDesignAe::IAnalyticsHandler>
{
public:
    // The day is sent as text, so day 3 becomes "3"; it is neither checked nor shifted, and the
    // numbering is the caller's.
    void Handle(int day) override { SendAnalytics(EventId::DailyBonusClaimReward, {{"Day", std::to_string(day)}}); }
};
