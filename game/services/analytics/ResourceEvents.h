#pragma once

#include "game/core/constants/SkinRarity.h"
#include "game/services/analytics/AnalyticProvider.h"

#include <boost/describe/enum.hpp>

struct ProductConcrete;

// Why a currency moved, as the analytics service is told.
namespace Analytics
{
    enum class ResourceCurrency
    {
        Apples,
        Batteries,
        Gems
    };
    BOOST_DESCRIBE_ENUM(ResourceCurrency, Apples, Batteries, Gems)

    enum class ItemType
    {
        Shop,
        Play,
        SpecialOffer,
        Skinbox,
        Time,
        MainMenu,
        PotionMaker
    };
    BOOST_DESCRIBE_ENUM(ItemType, Shop, Play, SpecialOffer, Skinbox, Time, MainMenu, PotionMaker)

    enum class ItemId
    {
        AdReward,
        StartReward,
        StopNeighbour,
        MissionsReward,
        DailyTaskReward,
        AchivementsReward,
        TakenBatteries,
        DropBatteries,
        Charge,
        GetHint,
        NewGame,
        Cheat,
        Wheel,
        QuillonTV,
        Mission,
        TimeReward,
        HuaweiGift,
        MakePotion,
        TimeOffCancel,
        BattlePass,
        NewYearFireworks,
        PoliceCamerasMinigameGlyph,
        PoliceCamerasMinigameReplay,
        QuestReward
    };
    BOOST_DESCRIBE_ENUM(ItemId, AdReward, StartReward, StopNeighbour, MissionsReward, DailyTaskReward,
        AchivementsReward, TakenBatteries, DropBatteries, Charge, GetHint, NewGame, Cheat, Wheel, QuillonTV, Mission,
        TimeReward, HuaweiGift, MakePotion, TimeOffCancel, BattlePass, NewYearFireworks, PoliceCamerasMinigameGlyph,
        PoliceCamerasMinigameReplay, QuestReward)
}

enum class GAResourceFlowType
{
    Undefined = 0,
    Source = 1,
    Sink = 2
};
BOOST_DESCRIBE_ENUM(GAResourceFlowType, Undefined, Source, Sink)

// Currency, amount, then what it was for. The source of a product payout may have no product.
struct IEventSourceResourceAe : IAnalyticsEvent<Analytics::ResourceCurrency, float, Analytics::ItemType, std::string>
{
};
struct IEventSourcePlayResourceAe : IAnalyticsEvent<Analytics::ResourceCurrency, int, std::string>
{
};
struct IEventSourceItemResourceAe
    : IAnalyticsEvent<Analytics::ResourceCurrency, int, Analytics::ItemType, Analytics::ItemId>
{
};
struct IEventSourceProductResourceAe : IAnalyticsEvent<Analytics::ResourceCurrency, int, const ProductConcrete*>
{
};
struct IEventSourceSpecialOfferResourceAe : IAnalyticsEvent<Analytics::ResourceCurrency, int>
{
};
struct IEventSourceSkinboxResourceAe : IAnalyticsEvent<Analytics::ResourceCurrency, int, SkinRarity>
{
};
struct IEventSinkResourceAe : IAnalyticsEvent<Analytics::ResourceCurrency, int, Analytics::ItemType, std::string>
{
};
struct IEventSinkItemResourceAe
    : IAnalyticsEvent<Analytics::ResourceCurrency, int, Analytics::ItemType, Analytics::ItemId>
{
};
struct IEventSinkProductResourceAe : IAnalyticsEvent<Analytics::ResourceCurrency, int, const ProductConcrete*>
{
};
struct IEventSinkChargeItemResourceAe // the last one: what was charged
    : IAnalyticsEvent<Analytics::ResourceCurrency, int, Analytics::ItemType, std::string>
{
};
struct IBuyItemDesignAe : IAnalyticsEvent<std::string> // the product
{
};
