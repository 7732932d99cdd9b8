/*
 * Checks the game's localisation, first as data and then at work. The first two tests go through
 * the text files of a language with ReadTerms and compare them with the terms in the code and with
 * English, which serves as the reference. The last two switch languages and look at labels, number
 * formats, the remembered choice and the fallback fonts. Language and fonts are reached through
 * static calls and outlive a test, so those two end in English and without an extra font.
 */
#include "engine/platform/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/core/text/LocalizationFontAssetManager.h"
#include "game/core/text/LocalizationTerms.h"
#include "tests/game/data/SaveFolder.h"

#include <gtest/gtest.h>

#include <fstream>
#include <regex>
#include <set>

namespace
{
    using Terms = std::map<std::string, std::string>;
    Terms ReadTerms(const std::string& code)
    {
        Terms all;
        for (const auto& file : std::filesystem::directory_iterator(Assets::GetRoot() / "texts" / code))
        {
            Terms some;
            Assets::ReadRecord("texts/" + code + "/" + file.path().filename().string(), some);
            // merge moves over only the terms that all doesn't have yet. What remains in some is
            // thus a duplicate, and the loop below reports it.
            all.merge(some);
            for (const auto& [term, text] : some)
                ADD_FAILURE() << term << " stands in two files of " << code;
        }
        return all;
    }

    // Gives a set, so a translation may reorder or repeat its placeholders: "{0} of {1}" and "{1}:
    // {0}" count as the same.
    std::set<std::string> Placeholders(const std::string& text)
    {
        static const std::regex pattern("\\{[0-9]+\\}");
        std::set<std::string> found;
        for (std::sregex_iterator each(text.begin(), text.end(), pattern), end; each != end; ++each)
            found.insert(each->str());
        return found;
    }

    TEST(Localization, EveryTermThatCodeNamesHasAnEnglishText)
    {
        const Terms english = ReadTerms("en");
        std::ifstream file("game/core/text/LocalizationTerms.h");
        ASSERT_TRUE(file) << "run from the project's folder";
        const std::string source((std::istreambuf_iterator<char>(file)), {});
        // Takes the key of the text from either form: TERM(KEY) gives KEY, and TERM_AS(Name,
        // "KEY") gives KEY too, not Name. An entry is found only with four spaces in front and the
        // line's end right behind it, which keeps out other mentions of the macros.
        const std::regex pattern("    TERM(?:_AS)?\\((?:\\w+, \")?(\\w+)\"?\\)\n");
        int count = 0;
        for (std::sregex_iterator each(source.begin(), source.end(), pattern), end; each != end; ++each, ++count)
            EXPECT_EQ(english.count((*each)[1]), 1u) << (*each)[1];
        // Without a lower bound the test would pass even if the pattern matched nothing.
        EXPECT_GE(count, 65);
        EXPECT_EQ(LocalizationTerms::SIT_TUTORIAL(), Localisation::Get("TUTOR_PUSH_SNEAK"));
    }

    TEST(Localization, TranslationsKnowTheirTermsAndKeepThePlaceholders)
    {
        const Terms english = ReadTerms("en");
        for (const auto& [language, code] : Localisation::GetLanguages())
            if (std::filesystem::exists(Assets::GetRoot() / "texts" / code))
                for (const auto& [term, text] : ReadTerms(code))
                {
                    const auto original = english.find(term);
                    // Ends the test at an unknown term, since the next line dereferences original.
                    ASSERT_NE(original, english.end()) << language << " translates an unknown term " << term;
                    EXPECT_EQ(Placeholders(text), Placeholders(original->second)) << language << " " << term;
                }
        for (std::size_t i = 0; i < Const::Languages.size(); ++i)
            EXPECT_EQ(Const::Languages[i].first, Localisation::GetLanguages()[i].first);
    }

    TEST(Localization, LabelsFollowTheLanguageWhichIsRemembered)
    {
        const SaveFolder folder;
        FrameLoop loop;
        Scene scene(nullptr);
        scene.Open();
        auto& label = scene.Add("label").Add<Text>();
        auto& other = scene.Add("other").Add<Text>();
        label.SetTerm("BUTTON_BUY");
        other.SetTerm("BUTTON_BUY");
        // A text set by hand replaces the term, so the change of language below leaves the 7
        // alone.
        other.SetText("7");
        EXPECT_EQ(label.GetText(), "Buy");
        Localisation::SetLanguage("German");
        EXPECT_EQ(label.GetText(), "Kaufen");
        EXPECT_EQ(other.GetText(), "7");
        EXPECT_EQ(Localisation::Get("CITY_SKIN_BANK"), "Bank") << "from English, where a language has nothing";
        EXPECT_EQ(Localisation::Format("{0}", {2.5f}), "2,5");
        // An unknown language changes neither the current one nor the stored preference.
        Localisation::SetLanguage("Elvish");
        EXPECT_EQ(Localisation::GetLanguage(), "German");
        EXPECT_EQ(Preferences::GetText("Language"), "German");
        Localisation::SetLanguage("English");
        scene.Close();
        Log::TakeProblems();
    }

    TEST(Localization, OneExtraFontAtATime)
    {
        const auto before = Fonts::GetFallbacks();
        // What stands behind the fallbacks there were at the start, so fonts that were already
        // present don't matter.
        const auto added = [&] {
            return std::vector<std::string>(
                Fonts::GetFallbacks().begin() + long(before.size()), Fonts::GetFallbacks().end());
        };
        using Names = std::vector<std::string>;
        LocalizationFontAssetManager manager(Const::LocalizationFontAssetMap);
        manager.Initialize();
        EXPECT_EQ(added(), Names());
        Localisation::LanguageLoading().Raise("ja");
        Localisation::LanguageLoading().Raise("ja");
        EXPECT_EQ(added(), Names{"Fonts/ja_main"});
        Localisation::LanguageLoading().Raise("ko");
        EXPECT_EQ(added(), Names{"Fonts/ko_main"});
        Localisation::LanguageLoading().Raise("en");
        EXPECT_EQ(added(), Names());
        manager.Dispose();
        Localisation::LanguageLoading().Raise("ko");
        EXPECT_EQ(added(), Names());
    }
}
