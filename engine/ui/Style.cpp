/*
 * Reads uistyle.json at the first question and keeps it until the program ends, so the references
 * that Find hands out stay valid.
 */
#include "engine/ui/Style.h"

#include "engine/scene/ContentCheck.h"

namespace
{
    struct Sheet
    {
        std::map<std::string, Style::Look> looks;
        std::vector<std::shared_ptr<Sprite>> icons;
    };
    BOOST_DESCRIBE_STRUCT(Sheet, (), (looks, icons))

    const Sheet& GetSheet()
    {
        static const Sheet sheet = []
        {
            Sheet read;
            Assets::ReadRecord("uistyle.json", read);
            return read;
        }();
        return sheet;
    }
}

namespace Style
{
    // Boost.Describe finds this through the namespace of Look, so it has to stand in Style and not
    // beside Sheet.
    BOOST_DESCRIBE_STRUCT(Look, (), (color, sprite, textSize, isBold, shadow))
}
REGISTER_RECORD("uistyle.json", Sheet)

bool Style::Has(const std::string& name) { return GetSheet().looks.count(name) > 0; }

std::vector<std::string> Style::List()
{
    std::vector<std::string> names;
    for (const auto& [name, look] : GetSheet().looks)
        names.push_back(name);
    return names;
}

const Style::Look& Style::Find(const std::string& name)
{
    static const Look plain;
    if (name.empty())
        return plain;
    const auto found = GetSheet().looks.find(name);
    // Logged at each call with an unknown name, while an empty one passes silently. Both get the
    // static look, as the returned reference needs something that lasts.
    if (found == GetSheet().looks.end())
        return Log::Error("no look \"" + name + "\" in uistyle.json"), plain;
    return found->second;
}

std::shared_ptr<Sprite> Style::GetIcon(std::size_t number)
{
    const auto& icons = GetSheet().icons;
    return number < icons.size() ? icons[number] : nullptr;
}
