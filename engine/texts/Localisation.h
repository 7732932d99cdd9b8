#pragma once

#include "engine/base/Signal.h"

#include <optional>
#include <string>
#include <vector>

// Texts by term key in the current language: content/texts/<language code>.json. What a language lacks is taken from
// English. Translated texts are never format strings: {0}, {1} are replaced by Format alone.
namespace Localisation
{
    std::optional<std::string> Find(const std::string& term);
    std::string Get(const std::string& term); // the key itself when there is no text
    std::string Format(const std::string& text, const std::vector<std::string>& values);

    const std::string& GetLanguage(); // "English"
    std::string GetLanguageCode(); // "en"
    void SetLanguage(const std::string& name); // remembered for the next start; unknown ones are refused
    Signal<const std::string&>& LanguageLoading(); // the new code, before the texts change
    Signal<>& LanguageChanged();
}
