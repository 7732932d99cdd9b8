#pragma once

#include <boost/describe/enum.hpp>

// What happened in play and in windows. The service knows it by these names, misspelt ones included.
// clang-format off
#define EVENT_IDS(X) \
    X(None) X(TapButton) X(SwipeTapButton) X(TapSlider) X(TapIcon) \
    X(TakeItem) X(TakeBulk) X(ThrowItem) X(ThrowBulk) \
    X(ActiveItem) X(ActiveItemSuccess) X(ActiveEntity) X(ActiveEntitySuccess) \
    X(LaunchGame) X(SettingsSet) \
    X(CaughtEnemy) X(PrepareEnemy) X(EffectFreeze) X(EffectShock) X(EffectStoned) \
    X(GetAchivements) X(GetDaily) X(TakeRewardAchievment) X(TakeRewardDaily) \
    X(AdCountSession) X(AdClimed) X(AdInterrapted) \
    X(WheelOfFortune) X(QuillonTv) X(EnergyCellTaken) X(EnergyCellSpent) X(ShowPopup) \
    X(SkinGet) X(SkinOpen) X(SkinOpenEpic) X(SkinBuy) X(SkinBundleBuy) X(SkinPlay) X(SkinSelect) \
    X(GetPresent) X(EnterCode) X(ClosePopup) \
    X(EventQuest) X(EventReward) X(EventRewardDate) X(EventRewardTime) X(EventXPMedium) \
    X(EffectStun) X(BuyItem) X(SceneLoaded) X(SceneTransition) X(MiniGameComplete) X(DailyBonusClaimReward)
// clang-format on

enum class EventId
{
#define EVENT_ID(name) name,
    EVENT_IDS(EVENT_ID)
#undef EVENT_ID
};

BOOST_DESCRIBE_ENUM_BEGIN(EventId)
#define EVENT_ID(name) BOOST_DESCRIBE_ENUM_ENTRY(EventId, name)
EVENT_IDS(EVENT_ID)
#undef EVENT_ID
BOOST_DESCRIBE_ENUM_END(EventId)
