/*
 * Turns the words of the command line into fields of ApplicationOptions. One table gives an
 * option's name, the value it wants, its help and a function that stores the value and tells
 * whether it will do. Read and Help both walk this table, so a new row is parsed and listed
 * without further code. Read stops at the first mistake and returns it as text, leaving set what
 * it took before; at the end it derives the fields that depend on several options together.
 */
#include "engine/platform/ApplicationOptions.h"

#include <charconv>
#include <functional>

namespace
{
    struct Option
    {
        const char* name;
        const char* value; // what it wants; null: nothing
        const char* help;
        // False refuses the value, though the field may already be written. A row whose `value` is
        // null has to return true, because Read builds its refusal from `value` and can't append a
        // null pointer.
        bool (*take)(ApplicationOptions&, const std::string&);
    };

    template <class Number>
    bool ReadNumber(const std::string& text, Number& number)
    {
        const char* end = text.data() + text.size();
        // from_chars stops at the first letter that doesn't fit, so "12x" leaves `rest` before the
        // end and is refused, as are an empty text, a leading space and a number too large for the
        // type.
        const auto [rest, error] = std::from_chars(text.data(), end, number);
        return error == std::errc() && rest == end;
    }

    // The assignments double as answers: storing an empty file name gives false, so "" is refused,
    // while any other text also switches `isHeadless` on for the pictures of the level.
    const Option options[] = {
        {"--headless", nullptr, "run the same game without window and sound device",
            [](ApplicationOptions& o, const std::string&) { return o.isHeadless = true; }},
        {"--frames", "a number above 0", "end after so many frames",
            [](ApplicationOptions& o, const std::string& text) { return ReadNumber(text, o.frames) && o.frames > 0; }},
        {"--screenshot", "a file", "write what the game shows at the end, as PNG",
            [](ApplicationOptions& o, const std::string& text) { return !(o.screenshot = text).empty(); }},
        {"--above", "a file", "write the level from above, without roofs, as PNG (headless)",
            [](ApplicationOptions& o, const std::string& text) { return o.isHeadless = !(o.above = text).empty(); }},
        {"--cut", "a number", "with --above: leave away what is higher, for other storeys",
            [](ApplicationOptions& o, const std::string& text) { return ReadNumber(text, o.cut.emplace()); }},
        {"--views", "a file",
            "write what is seen from each place in it, as PNG (headless): engine/render/LevelPicture.h",
            [](ApplicationOptions& o, const std::string& text) { return o.isHeadless = !(o.views = text).empty(); }},
        {"--script", "a file", "play scripted input",
            [](ApplicationOptions& o, const std::string& text) { return !(o.script = text).empty(); }},
        {"--data", "a folder", "keep saves and preferences there",
            [](ApplicationOptions& o, const std::string& text) { return !(o.data = text).empty(); }},
        {"--scene", "a name", "start in this scene",
            [](ApplicationOptions& o, const std::string& text) { return !(o.scene = text).empty(); }},
        {"--seed", "a whole number", "throw the same dice every time",
            [](ApplicationOptions& o, const std::string& text) { return ReadNumber(text, o.seed.emplace()); }},
        {"--tools", nullptr, "with the developers' panel; it changes the saves that it finds: use --data",
            [](ApplicationOptions& o, const std::string&) { return o.isWithTools = true; }},
        {"--check", nullptr, "tell all mistakes in the content, and end",
            [](ApplicationOptions& o, const std::string&) { return o.isCheck = true; }},
        {"--help", nullptr, "show this", [](ApplicationOptions& o, const std::string&) { return o.isHelp = true; }},
    };
}

std::string ApplicationOptions::Read(const std::vector<std::string>& arguments)
{
    for (std::size_t i = 0; i < arguments.size(); ++i)
    {
        const std::string& name = arguments[i];
        const Option* option = nullptr;
        for (const Option& each : options)
            if (name == each.name)
                option = &each;
        if (option == nullptr)
            return "There is no option \"" + name + "\"; ./play --help lists them.";
        // Only an option that wants a value moves `i` on, thanks to the order of the two
        // conditions. With "--frames" as the sole argument `i` becomes 1, equals the size, and
        // nothing is read behind the end.
        if (option->value != nullptr && ++i == arguments.size())
            return name + " wants " + option->value + " behind it.";
        const std::string value = option->value == nullptr ? std::string() : arguments[i];
        if (!option->take(*this, value))
            return name + " wants " + option->value + ", not \"" + value + "\".";
    }
    // Has to come before `isScripted` is set: "--above" alone gets 60 frames and so counts as
    // scripted. With a script `frames` stays 0.
    if ((!above.empty() || !views.empty()) && frames == 0 && script.empty())
        frames = 60; // all has arrived, and fallen to its place
    isScripted = frames > 0 || !script.empty();
    return {};
}

std::string ApplicationOptions::Help()
{
    std::string text = "./play [options]\n";
    for (const Option& option : options)
    {
        std::string line = std::string("  ") + option.name;
        if (option.value != nullptr)
        {
            const std::string wanted = option.value;
            // Looks for "number" inside the text because several rows word it differently, as in
            // "a number above 0"; the others must match exactly, and the rest becomes NAME.
            line += wanted.find("number") != wanted.npos ? " N"
                : wanted == "a folder"                   ? " DIR"
                : wanted == "a file"                     ? " FILE"
                                                         : " NAME";
        }
        // Pads to a column of 22, but would also cut a longer line. "  --screenshot FILE" has 19
        // letters and gets 3 spaces.
        line.resize(22, ' ');
        text += line + option.help + "\n";
    }
    return text;
}
