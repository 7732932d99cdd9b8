#include "engine/base/Records.h"
#include "tests/Story.h"

namespace
{
    enum class Colour
    {
        Red,
        Blue = 5
    };
    BOOST_DESCRIBE_ENUM(Colour, Red, Blue)
    struct Entry
    {
        int id = 0;
        bool operator==(const Entry&) const = default;
    };
    BOOST_DESCRIBE_STRUCT(Entry, (), (id))
    struct Record : Entry
    {
        std::optional<std::string> title = "untitled";
        std::vector<Entry> entries;
        float speed = 0.1f;
        Colour colour = Colour::Blue;
        std::uint8_t level = 7;
        bool operator==(const Record&) const = default;
    };
    BOOST_DESCRIBE_STRUCT(Record, (Entry), (title, entries, speed, colour, level))

    TEST(Records, RecordsAndText)
    {
        Record record;
        record.title.reset();
        record.entries = {{1}, {2}};
        Record copy;
        Check("no problems", Records::FromText(Records::ToText(record), copy).size(), 0);
        Check("absent survives a default that isn't", copy == record, true);
        Check("0.1f is written 0.1", Records::ToText(record).find("\"speed\": 0.1,") != std::string::npos, true);
        std::string problems;
        for (const auto& problem :
            Records::FromText(R"({"other":1,"level":300,"title":"","colour":"Red","id":2.5})", copy))
            problems += problem + ";";
        Check("wrong ones are reported", problems,
            ".id wants a whole number in range;.level wants a whole number in range;");
        Check("... and leave the default", int(copy.level) + (copy.title == "") + int(copy.colour), 8);
        Check("broken text", Records::FromText("{", copy).at(0), "no JSON at line 1");
    }
}
