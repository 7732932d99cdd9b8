#include "engine/platform/Preferences.h"

#include "engine/base/Log.h"
#include "engine/base/Records.h"
#include "engine/platform/Files.h"

namespace
{
    struct Values
    {
        std::map<std::string, int> numbers;
        std::map<std::string, std::string> texts;
    };
    BOOST_DESCRIBE_STRUCT(Values, (), (numbers, texts))

    std::optional<Values> values;

    Files::Path File() { return Files::GetPersistentFolder() / "preferences.json"; }

    Values& Get()
    {
        if (values.has_value())
            return *values;
        values.emplace();
        if (const Files::Content content = Files::Read(File()); content.outcome == Files::Outcome::Done)
            for (const std::string& problem : Records::FromText(content.text, *values))
                Log::Warning("preferences.json: " + problem);
        return *values;
    }

    void Save() { Files::Write(File(), Records::ToText(Get())); }

    template <class Map, class Value>
    void Set(Map& map, const std::string& key, const Value& value)
    {
        if (const auto found = map.find(key); found != map.end() && found->second == value)
            return;
        map[key] = value;
        Save();
    }
}

int Preferences::GetInt(const std::string& key, int otherwise)
{
    const auto found = Get().numbers.find(key);
    return found == Get().numbers.end() ? otherwise : found->second;
}

std::string Preferences::GetText(const std::string& key, const std::string& otherwise)
{
    const auto found = Get().texts.find(key);
    return found == Get().texts.end() ? otherwise : found->second;
}

void Preferences::SetInt(const std::string& key, int value) { Set(Get().numbers, key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(Get().texts, key, value); }
bool Preferences::Has(const std::string& key) { return Get().numbers.count(key) + Get().texts.count(key) > 0; }

void Preferences::Delete(const std::string& key)
{
    if (Get().numbers.erase(key) + Get().texts.erase(key) > 0)
        Save();
}

void Preferences::DeleteAll()
{
    Get() = {};
    Save();
}

void Preferences::Reload() { values.reset(); }
