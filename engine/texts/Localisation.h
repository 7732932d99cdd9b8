#pragma once

#include "engine/base/Signal.h"

#include <optional>
#include <string>
#include <vector>

// Texts by term key in the current language: content/texts/<language code>/<any name>.json, each an object of terms.
// What a language lacks is taken from English. Translated texts are never format strings: Format alone replaces {0},
// {1} and so on.
namespace Localisation
{
    std::optional<std::string> Find(const std::string& term);
    std::string Get(const std::string& term); // the key itself when there is no text
    std::vector<std::string> ListTerms(); // all that there are: English has every one

    // What stands in for a placeholder. Numbers are written as the current language writes them: 5, 2.5 or 2,5.
    struct Value
    {
        Value(std::string text)
            : text(std::move(text))
        {
        }
        Value(const char* text)
            : text(text)
        {
        }
        Value(int number);
        Value(float number);
        Value(double number);
        std::string text;
    };
    std::string Format(const std::string& text, const std::vector<Value>& values);

    const std::string& GetLanguage(); // "English"
    std::string GetLanguageCode(); // "en"
    const std::vector<std::pair<std::string, std::string>>& GetLanguages(); // names and codes
    void SetLanguage(const std::string& name); // remembered for the next start; unknown ones are refused
    Signal<const std::string&>& LanguageLoading(); // the new code, before the texts change
    Signal<>& LanguageChanged();
}
