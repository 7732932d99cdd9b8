#include "engine/ui/Style.h"

#include "engine/scene/ContentCheck.h"

namespace Style
{
    BOOST_DESCRIBE_STRUCT(Look, (), (color, sprite, textSize, isBold))
}
REGISTER_RECORD("uistyle.json", std::map<std::string, Style::Look>)

const Style::Look* Style::Find(const std::string& name)
{
    static const std::map<std::string, Look> looks = []
    {
        std::map<std::string, Look> read;
        Assets::ReadRecord("uistyle.json", read);
        return read;
    }();
    if (name.empty())
        return nullptr;
    const auto found = looks.find(name);
    if (found == looks.end())
        return Log::Error("no look \"" + name + "\" in uistyle.json"), nullptr;
    return &found->second;
}
