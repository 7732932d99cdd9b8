/*
 * Turns window types into text and back, with a table that WINDOW_TYPES fills at compile time.
 * Reading tries the name first, then the number; JSON may hold either, but is written with the
 * number.
 */
#include "game/ui/framework/WindowType.h"

#include "engine/base/Distinct.h"

#include <charconv>

namespace
{
    struct Name
    {
        const char* name;
        WindowType type;
    };
#define WINDOW_TYPE(name, value) {#name, WindowType::name},
    constexpr Name names[] = {WINDOW_TYPES(WINDOW_TYPE)};
#undef WINDOW_TYPE

#define NUMBER(name, value) value,
    // An enum accepts two names with one value; ToString would then give the first name for both.
    static_assert(AreDistinct({WINDOW_TYPES(NUMBER)}), "two windows have one number");
#undef NUMBER
}

std::optional<WindowType> ParseWindowType(const std::string& text)
{
    for (const Name& each : names)
        if (text == each.name)
            return each.type;
    int number = 0;
    const char* end = text.data() + text.size();
    // The whole text has to be a number: "900" gives SettingsPopup, "900x" and "" give nothing. A
    // number that no entry has is accepted too.
    if (const auto read = std::from_chars(text.data(), end, number); read.ec == std::errc() && read.ptr == end)
        return WindowType(number);
    return std::nullopt;
}

std::optional<WindowType> ParseNotificationWindow(const std::string& text)
{
    static constexpr WindowType allowed[] = {WindowType::RateUs, WindowType::SettingsPopup, WindowType::WheelOfFortune,
        WindowType::QuillonTV, WindowType::Shop, WindowType::SkinSelectorTopBar};
    const std::optional<WindowType> type = ParseWindowType(text);
    // Numbers pass through the same list: "900" is let through as SettingsPopup, "6000" is read as
    // CheatPanel and refused.
    return type && std::find(std::begin(allowed), std::end(allowed), *type) != std::end(allowed) ? type : std::nullopt;
}

std::string ToString(WindowType type)
{
    for (const Name& each : names)
        if (type == each.type)
            return each.name;
    return std::to_string(int(type));
}

bool Records::Custom<WindowType>::Read(const JsonIn& in, WindowType& type)
{
    std::int64_t number = 0;
    std::string text;
    // What isn't text has to be a number; type stays untouched if that fails as well.
    if (!in.Get(text))
        return in.Get(number) && (type = WindowType(number), true);
    const auto found = ParseWindowType(text);
    if (found.has_value())
        type = *found;
    else
    {
        std::vector<std::string> known;
        for (const Name& each : names)
            known.emplace_back(each.name);
        in.Report("knows no window type \"" + text + "\"" + Records::Suggest(text, known));
    }
    return found.has_value();
}

void Records::Custom<WindowType>::Write(const JsonOut& out, const WindowType& type) { out.Set(std::int64_t(type)); }
