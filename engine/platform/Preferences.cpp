/*
 * Keeps numbers and texts in memory and writes both maps to one file when they change. Get loads
 * that file at the first use after the start or a Reload; getters and setters go through it.
 * `isUnsaved` remembers a failed write, so that even a setter that changes nothing tries again.
 */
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

    constexpr std::size_t largestFile = 1 << 20;
    std::optional<Values> values;
    bool isUnsaved = false;

    Files::Path File() { return Files::GetPersistentFolder() / "preferences.json"; }

    // Reads `values`, so Get must have filled them before.
    bool Save()
    {
        isUnsaved = !Files::Write(File(), Records::ToText(*values));
        return !isUnsaved;
    }

    Values& Get()
    {
        if (values.has_value())
            return *values;
        // Filled before reading: without a file the maps stay empty, and later calls don't read
        // again.
        values.emplace();
        const Files::Content content = Files::Read(File(), largestFile);
        if (content.outcome == Files::Outcome::Missing)
            return *values;
        // This text stays only when reading failed; otherwise the list from FromText replaces it,
        // empty when all went well.
        std::vector<std::string> problems = {"can't be read"};
        if (content.outcome == Files::Outcome::Done)
            problems = Records::FromText(content.text, *values);
        if (problems.empty())
            return *values;
        Log::Warning("preferences.json: " + problems.front());
        Files::Rename(File(), File().string() + ".broken"); // kept, and replaced by what could be read of it
        Save();
        return *values;
    }

    template <class Map, class Value>
    bool Set(Map& map, const std::string& key, const Value& value)
    {
        // An equal value costs no write, unless an earlier write is still owed.
        if (const auto found = map.find(key); found != map.end() && found->second == value)
            return !isUnsaved || Save();
        map[key] = value;
        return Save();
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

bool Preferences::SetInt(const std::string& key, int value) { return Set(Get().numbers, key, value); }
bool Preferences::SetText(const std::string& key, const std::string& value) { return Set(Get().texts, key, value); }
bool Preferences::Has(const std::string& key) { return Get().numbers.count(key) + Get().texts.count(key) > 0; }

bool Preferences::Delete(const std::string& key)
{
    const auto count = Get().numbers.erase(key) + Get().texts.erase(key);
    // A key that was in neither map counts as deleted, without a write.
    return (count == 0 && !isUnsaved) || Save();
}

bool Preferences::DeleteAll()
{
    Get() = {};
    return Save();
}

void Preferences::Reload()
{
    // Changes that never reached the file are dropped here, too.
    values.reset();
    isUnsaved = false;
}
