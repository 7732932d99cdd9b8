/*
 * Keeps named properties as text in a list and turns such text into a bool, an int or a float. A
 * change goes into the list first, is then saved, and only then raises OnUpdate, so listeners find
 * it in place.
 */
#include "game/quests/engine/QuestPropertyDataHolder.h"

#include <charconv>

static auto Find(QuestPropertyData& data, const std::string& name)
{
    return std::find_if(
        data.properties.begin(), data.properties.end(), [&](const auto& each) { return each.name == name; });
}

bool QuestPropertyDataHolder::HasProperty(const std::string& propertyName)
{
    QuestPropertyData& data = Data();
    return Find(data, propertyName) != data.properties.end();
}

std::optional<std::string> QuestPropertyDataHolder::GetProperty(const std::string& propertyName)
{
    QuestPropertyData& data = Data();
    const auto found = Find(data, propertyName);
    return found == data.properties.end() ? std::nullopt : std::optional(found->value);
}

void QuestPropertyDataHolder::SetProperty(const std::string& propertyName, const std::string& propertyValue)
{
    QuestPropertyData& data = Data();
    // The old entry is erased and the new one appended, so the name isn't doubled and a changed
    // property moves to the end.
    if (const auto found = Find(data, propertyName); found != data.properties.end())
        data.properties.erase(found);
    data.properties.push_back({propertyName, propertyValue});
    Save();
    OnUpdate.Raise();
}

void QuestPropertyDataHolder::RemoveProperty(const std::string& propertyName)
{
    QuestPropertyData& data = Data();
    const auto found = Find(data, propertyName);
    // An unknown name causes neither a save nor an event.
    if (found == data.properties.end())
        return;
    data.properties.erase(found);
    Save();
    OnUpdate.Raise();
}

bool QuestPropertyDataHolder::Parse(const std::string& text, bool& value)
{
    std::string word;
    // White space is dropped anywhere and case is ignored, so " T rue" is true. Any other word
    // sets value to false and returns false.
    for (const char letter : text)
        if (!std::isspace(static_cast<unsigned char>(letter)))
            word += char(std::tolower(static_cast<unsigned char>(letter)));
    value = word == "true";
    return value || word == "false";
}

template <class Number>
static bool ParseNumber(const std::string& text, Number& value)
{
    const auto end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, value);
    // The whole text must be the number: "12" is read, while "12a" and " 12" fail. After "12a"
    // value is 12 all the same, so use it only if the result is true.
    return result.ec == std::errc() && result.ptr == end;
}

bool QuestPropertyDataHolder::Parse(const std::string& text, int& value) { return ParseNumber(text, value); }
bool QuestPropertyDataHolder::Parse(const std::string& text, float& value) { return ParseNumber(text, value); }
