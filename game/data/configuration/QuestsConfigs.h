/*
 * Holds the settings for quest hints and reminders together with the rewards per quest, as plain
 * data read from one configuration text.
 */
#pragma once

#include "game/data/configuration/ProductPayout.h"

// What a quest pays when it is completed.
struct QuestRewardData
{
    int questId = 0;
    std::vector<ProductPayout> payouts;
    bool operator==(const QuestRewardData&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuestRewardData, (), (questId, payouts))

struct QuestsConfigs
{
    // A text that doesn't set this to true is rejected by ConfigHolder.
    bool correctParseMarker = false;
    float finishQuestHintDuration = 0;
    std::vector<int> hintReminderPopupDelayIntervals; // seconds before the n-th reminder; the last serves for the rest
    bool hintReminderDontShowAgainEnabled = false;
    bool hintReminderEnabled = false;
    bool hintForApplesEnabled = false;
    int hintApplesPrice = 0;
    bool useOldRidazizuQuestVariant = false;
    std::vector<QuestRewardData> questRewards;
    // Lists are compared in order, so the same questRewards in another sequence count as a change
    // and raise the event.
    bool operator==(const QuestsConfigs&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuestsConfigs, (),
    (correctParseMarker, finishQuestHintDuration, hintReminderPopupDelayIntervals, hintReminderDontShowAgainEnabled,
        hintReminderEnabled, hintForApplesEnabled, hintApplesPrice, useOldRidazizuQuestVariant, questRewards))
