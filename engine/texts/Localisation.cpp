#include "engine/texts/Localisation.h"

#include "engine/platform/Preferences.h"
#include "engine/scene/ContentCheck.h"
#include "engine/texts/TermCheck.h"

#include <fmt/format.h>

namespace
{
    const std::vector<std::pair<std::string, std::string>> codes = {{"English", "en"}, {"Russian", "ru"},
        {"Turkish", "tr"}, {"Spanish", "es"}, {"Portuguese", "pt"}, {"Italian", "it"}, {"French (France)", "fr"},
        {"German", "de"}, {"Chinese (Simplified)", "zh-CN"}, {"Ukrainian", "uk"}, {"Japanese", "ja"}, {"Czech", "cs"},
        {"Danish", "da"}, {"Finnish", "fi"}, {"Indonesian", "id"}, {"Korean", "ko"}, {"Norwegian", "no"},
        {"Dutch", "nl"}, {"Polish", "pl"}, {"Swedish", "sv"}, {"Arabic", "ar"}, {"Vietnamese", "vi"}};
    constexpr const char* preference = "Language";

    using Terms = std::map<std::string, std::string>;
    REGISTER_RECORD("texts/", Terms)
    std::string language;
    std::map<std::string, Terms> loaded;

    const Terms& TermsOf(const std::string& code)
    {
        static std::filesystem::path root; // tests have content of their own
        if (std::exchange(root, Assets::GetRoot()) != Assets::GetRoot())
            loaded.clear();
        const auto found = loaded.find(code);
        if (found != loaded.end())
            return found->second;
        Terms& terms = loaded[code];
        std::error_code none;
        std::vector<std::string> files;
        for (const auto& file : std::filesystem::directory_iterator(Assets::GetRoot() / "texts" / code, none))
            if (file.path().extension() == ".json")
                files.push_back(file.path().filename().string());
        std::sort(files.begin(), files.end());
        for (const std::string& file : files)
        {
            Terms some;
            Assets::ReadRecord("texts/" + code + "/" + file, some);
            terms.merge(some);
            for (const auto& [term, text] : some)
                Log::Error("texts/" + code + "/" + file + ": another file has \"" + term + "\" already");
        }
        return terms;
    }

    std::string Write(double number, std::string text)
    {
        static const std::vector<std::string> withPoint = {"en", "zh-CN", "ja", "ko", "ar"};
        const std::string code = Localisation::GetLanguageCode();
        if (number != std::floor(number) && std::find(withPoint.begin(), withPoint.end(), code) == withPoint.end())
            std::replace(text.begin(), text.end(), '.', ',');
        return text;
    }
}

Localisation::Value::Value(int number)
    : text(std::to_string(number))
{
}
Localisation::Value::Value(float number)
    : text(Write(number, fmt::format("{}", number)))
{
}
Localisation::Value::Value(double number)
    : text(Write(number, fmt::format("{}", number)))
{
}

const std::string& Localisation::GetLanguage()
{
    if (language.empty())
        language = Preferences::GetText(preference, "English");
    return language;
}

std::string Localisation::GetLanguageCode()
{
    for (const auto& [name, code] : codes)
        if (name == GetLanguage())
            return code;
    return "en";
}

const std::vector<std::pair<std::string, std::string>>& Localisation::GetLanguages() { return codes; }

void Localisation::SetLanguage(const std::string& name)
{
    const auto known = std::find_if(codes.begin(), codes.end(), [&](const auto& each) { return each.first == name; });
    if (known == codes.end())
        return Log::Error("no language \"" + name + "\"");
    LanguageLoading().Raise(known->second);
    language = name;
    Preferences::SetText(preference, name);
    LanguageChanged().Raise();
}

std::optional<std::string> Localisation::Find(const std::string& term)
{
    for (const std::string& code : {GetLanguageCode(), std::string("en")})
        if (const Terms& terms = TermsOf(code); terms.count(term) > 0)
            return terms.at(term);
    return {};
}

std::string Localisation::Get(const std::string& term) { return Find(term).value_or(term); }

std::vector<std::string> Localisation::ListTerms()
{
    std::vector<std::string> terms;
    for (const auto& [term, text] : TermsOf("en"))
        terms.push_back(term);
    return terms;
}

void Localisation::CheckTerm(const JsonIn& in, const std::string& term)
{
    if (!Find(term))
        in.Report("has no text for \"" + term + "\"" + Records::Suggest(term, ListTerms()));
}

std::string Localisation::Format(const std::string& text, const std::vector<Value>& values)
{
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i)
    {
        std::size_t end = i + 1;
        while (end < text.size() && end < i + 4 && text[end] >= '0' && text[end] <= '9')
            ++end;
        if (text[i] == '{' && end > i + 1 && end < text.size() && text[end] == '}')
        {
            const auto index = std::size_t(std::stoi(text.substr(i + 1, end - i - 1)));
            result += index < values.size() ? values[index].text : text.substr(i, end - i + 1);
            i = end;
        }
        else
            result += text[i];
    }
    return result;
}

Signal<const std::string&>& Localisation::LanguageLoading()
{
    static Signal<const std::string&> signal;
    return signal;
}
Signal<>& Localisation::LanguageChanged()
{
    static Signal<> signal;
    return signal;
}
