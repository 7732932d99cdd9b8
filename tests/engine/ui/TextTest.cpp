#include "engine/input/Input.h"
#include "engine/ui/TextFlow.h"
#include "tests/Story.h"

namespace
{
    // The lines as they stand on the screen.
    std::string Lines(const std::string& text, float letters = 1000)
    {
        TextStyle style;
        const float width = letters * Fonts::Get('n', 32, false).advance;
        const TextFlow flow(ReadTaggedText(text, style), style, width);
        std::string lines;
        for (const TextFlow::Line& line : flow.lines)
        {
            if (&line != &flow.lines.front())
                lines += '|';
            for (std::size_t i = line.first; i < line.first + line.count; ++i)
                Fonts::Encode(flow.pieces[i].letter, lines);
        }
        return lines;
    }

    TEST(Text, BreaksIntoLines)
    {
        const struct
        {
            const char *text, *lines;
            float width;
        } cases[] = {
            {"nnn nnn nnn", "nnn nnn|nnn", 8.2f},
            {"nnn nnn   nnn", "nnn nnn|nnn", 7.2f}, // spaces at the end of a line take no room
            {"nnnnnnnnnn", "nnnn|nnnn|nn", 4.2f},
            {"a\n\nb\n", "a||b|", 4},
            {"nn-nn nn", "nn-|nn|nn", 4.2f},
            {"日本語。日本語", "日本|語。|日本|語", 4.2f}, // no line begins with a full stop
            {"", "", 4},
        };
        for (const auto& each : cases)
            EXPECT_EQ(Lines(each.text, each.width), each.lines) << each.text;
    }

    TEST(Text, KnowsWhetherAWordIsTorn)
    {
        const TextStyle style;
        const auto isTorn = [&](const char* text)
        { return TextFlow(ReadTaggedText(text, style), style, 4.2f * Fonts::Get('n', 32, false).advance).isTorn; };
        EXPECT_TRUE(isTorn("nn nnnnn"));
        EXPECT_FALSE(isTorn("nnnn nn-nn"));
        EXPECT_FALSE(isTorn("日本語日本語"));
    }

    TEST(Text, NamesKeysAsTheyStandOnTheKeyboard)
    {
        EXPECT_EQ(Lines("<key=W>, <key=Crouch>"), "W, C");
        Input::SetKeyLabels([](const std::string& key) { return key == "W" ? "Z" : key; });
        EXPECT_EQ(Lines("<key=W>, <key=Crouch>"), "Z, C");
        Input::SetKeyLabels({});
    }

    TEST(Text, TagsAreReadAndOtherBracketsStay)
    {
        EXPECT_EQ(Lines("<b>+</b>25 <color=red>a</color> <size=50%>b</size>"), "+25 a b");
        EXPECT_EQ(Lines("1 < 2 > 0 <i> </color> <color=nonsense>"), "1 < 2 > 0 <i> </color> <color=nonsense>");
        const auto pieces = ReadTaggedText("a<color=#ff0000><b>b</color>c<sprite=0></b>", {});
        ASSERT_EQ(pieces.size(), 4u);
        EXPECT_FALSE(pieces[0].color.has_value());
        EXPECT_EQ(pieces[1].color, Color(1, 0, 0, 1));
        EXPECT_TRUE(pieces[2].isBold && !pieces[2].color.has_value());
        EXPECT_NE(pieces[3].icon, nullptr);
    }

    TEST(Text, RunsFromRightToLeftWhereItShould)
    {
        EXPECT_EQ(Lines("שלום 25 abc"), "abc 25 םולש");
        EXPECT_EQ(Lines("abc (שלום)"), "abc (םולש)");
        EXPECT_EQ(Lines("سلا"), "ﻼﺳ") << "joined, and two letters are one";
        EXPECT_EQ(Lines("بَد"), "ﺪَﺑ") << "a vowel's mark is drawn before its letter, which then stands below it";
        EXPECT_EQ(Lines("لًا"), "ًﻻ") << "also below a mark";
        EXPECT_EQ(Lines("אאא בבב גגג", 7), "בבב אאא|גגג") << "the first words stand in the first line";
    }

    TEST(Text, BrokenBytesAreShownAsSuch)
    {
        EXPECT_EQ(Fonts::Decode("a\xC3\xA9\xE2\x82\xAC\xF0\x9F\x98\x80"), U"aé€😀");
        EXPECT_EQ(Fonts::Decode("\x80 \xC3 \xF0\x9F"), U"\uFFFD \uFFFD \uFFFD");
    }
}
