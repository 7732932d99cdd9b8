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

    struct Shelf
    {
        std::string label;
        std::vector<std::vector<int>> rows;
        std::map<std::string, float> prices;
        std::optional<bool> isOpen;
        double weight = 0;
    };
    BOOST_DESCRIBE_STRUCT(Shelf, (), (label, rows, prices, isOpen, weight))

    TEST(Records, WrittenTextIsJsonWhateverTheTextsHold)
    {
        const Shelf shelf{"a\"\\\n\x01\x7f\xc3\xa4\xe2\x82\xac\xf0\x9f\x98\x80 \xff\xc3 \xed\xa0\x80", {{}, {1, -2}},
            {{"b", 0.1f}, {"c", NAN}}, {}, 3};
        EXPECT_EQ(Records::ToText(shelf, true),
            "{\"label\":\"a\\\"\\\\\\n\\u0001\x7f\xc3\xa4\xe2\x82\xac\xf0\x9f\x98\x80 \xef\xbf\xbd\xef\xbf\xbd "
            "\xef\xbf\xbd\xef\xbf\xbd\xef\xbf\xbd\",\"rows\":[[],[1,-2]],\"prices\":{\"b\":0.1,\"c\":null},\"isOpen\":"
            "null,"
            "\"weight\":3.0}");
        EXPECT_EQ(Records::ToText(Shelf{"", {{1}}, {}, true, 1e300}),
            "{\n  \"label\": \"\",\n  \"rows\": [\n    [\n      1\n    ]\n  ],\n  \"prices\": {},\n"
            "  \"isOpen\": true,\n  \"weight\": 1e+300\n}");
    }
}
