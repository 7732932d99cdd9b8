#include "game/services/analytics/AnalyticHelpers.h"

#include "engine/frame/Frame.h"
#include "engine/ui/Fonts.h"

#include <clocale>
#include <cwctype>

static constexpr std::int64_t TicksPerSecond = 10'000'000;

std::string AnalyticHandlerExtension::BuildStringEventData(
    const std::string& eventId, const std::vector<std::string>& subEvents)
{
    std::string text = eventId;
    for (const std::string& each : subEvents)
        text += ":" + each;
    return text;
}

std::string AnalyticHandlerExtension::BuildStringEventData(CartType cartType, const std::vector<std::string>& subEvents)
{
    return BuildStringEventData(Records::EnumToText(cartType), subEvents);
}

std::string AnalyticsDifficultyHelper::ToAnalyticsData(DifficultyMode mode)
{
    const bool isHunted = mode >= DifficultyMode::Normal && mode <= DifficultyMode::Insane;
    return std::to_string(isHunted ? 10 * int(mode) : 0);
}

std::string AnalyticTextValidator::FilterText(const std::string& text)
{
    static constexpr std::u32string_view AllowedCharacters = U"-_., ()!?";
    static const locale_t anyScript = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::string kept;
    for (const char32_t letter : Fonts::Decode(text))
        if (AllowedCharacters.find(letter) != std::u32string_view::npos || iswalnum_l(wint_t(letter), anyScript))
            Fonts::Encode(letter, kept);
    return kept;
}

std::int64_t AnalyticTime::Now()
{
    return std::llround(FrameLoop::Current().GetClock().realTime * double(TicksPerSecond));
}

int AnalyticTime::WholeSeconds(std::int64_t ticks) { return int(ticks / TicksPerSecond); }
