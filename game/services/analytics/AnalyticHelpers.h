#pragma once

#include "game/data/difficulty/DifficultySettings.h"

#include <cstdint>
#include <string>
#include <vector>

enum class CartType
{
    Shop = 0
};
BOOST_DESCRIBE_ENUM(CartType, Shop)

// An event and what is part of it, in one text: "Shop:Apples:Small".
namespace AnalyticHandlerExtension
{
    std::string BuildStringEventData(const std::string& eventId, const std::vector<std::string>& subEvents);
    std::string BuildStringEventData(CartType cartType, const std::vector<std::string>& subEvents);
}

namespace AnalyticsDifficultyHelper
{
    std::string ToAnalyticsData(DifficultyMode mode); // "10", "20" or "30"; "0" for a game without a hunter
}

namespace AnalyticTextValidator
{
    std::string FilterText(const std::string& text); // letters, digits, spaces and - _ . , ( ) ! ?
}

// Durations travel in ticks of 100 ns and are told in whole seconds.
namespace AnalyticTime
{
    std::int64_t Now();
    int WholeSeconds(std::int64_t ticks);
}
