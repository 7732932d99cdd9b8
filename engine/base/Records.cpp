#include "engine/base/Records.h"

#include "engine/base/JsonLines.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <string_view>
#include <utility>

using In = nlohmann::json; // members found by search tree

struct JsonTree : std::enable_shared_from_this<JsonTree>
{
    std::string SourceOf(const void* value) const
    {
        const auto line = lines.lines.find(value);
        return line == lines.lines.end() ? source : SourceAt(line->second);
    }
    std::string SourceAt(int line) const // "scenes/Yard.json:12: "
    {
        return source.ends_with(": ") ? source.substr(0, source.size() - 2) + ':' + std::to_string(line) + ": "
                                      : source;
    }

    In root;
    std::string source;
    JsonLines lines; // empty in a running game
};

static const In& Value(const JsonIn& in) { return *static_cast<const In*>(in.value); }

bool JsonIn::IsNull() const { return Value(*this).is_null(); }
bool JsonIn::IsList() const { return Value(*this).is_array(); }
bool JsonIn::IsObject() const { return Value(*this).is_object(); }
std::size_t JsonIn::Count() const { return Value(*this).size(); }
bool JsonIn::Get(bool& value) const
{
    const auto* found = Value(*this).get_ptr<const bool*>();
    return found != nullptr && (value = *found, true);
}
bool JsonIn::Get(std::int64_t& value) const
{
    const In& in = Value(*this);
    if (!in.is_number_integer() || (in.is_number_unsigned() && in.get<std::uint64_t>() > std::uint64_t(INT64_MAX)))
        return false;
    return value = in.get<std::int64_t>(), true;
}
bool JsonIn::Get(std::uint64_t& value) const
{
    return Value(*this).is_number_unsigned() && (value = Value(*this).get<std::uint64_t>(), true);
}
bool JsonIn::Get(double& value) const { return Value(*this).is_number() && (value = Value(*this).get<double>(), true); }
bool JsonIn::Get(std::string& value) const
{
    const auto* found = Value(*this).get_ptr<const std::string*>();
    return found != nullptr && (value = *found, true);
}
JsonIn JsonIn::At(std::size_t index) const
{
    return {&Value(*this)[index], path + "[" + std::to_string(index) + "]", reading, tree};
}
std::optional<JsonIn> JsonIn::Member(const char* name) const
{
    const auto found = Value(*this).find(name);
    if (found == Value(*this).end())
        return {};
    return JsonIn{&*found, path + "." + name, reading, tree};
}
void JsonIn::EachMember(const std::function<void(const std::string&, const JsonIn&)>& visit) const
{
    for (const auto& [key, each] : Value(*this).items())
        visit(key, {&each, path + "." + key, reading, tree});
}
void JsonIn::Report(const std::string& problem) const
{
    if (++reading->problemCount <= JsonReading::mostProblems)
        reading->problems.push_back(tree->SourceOf(value) + path + (path.empty() ? "" : " ") + problem);
}

namespace
{
    // The bytes of the character at the front, or 0 when they are none.
    std::size_t CharacterLength(std::string_view text)
    {
        const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
        const unsigned first = byte(0);
        const std::size_t length = first < 0x80 ? 1 : first < 0xc2 ? 0 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
        for (std::size_t i = 1; i < length; ++i)
            if ((byte(i) & 0xc0) != 0x80)
                return 0;
        const bool isMisused = (first == 0xe0 && byte(1) < 0xa0) || (first == 0xed && byte(1) >= 0xa0)
            || (first == 0xf0 && byte(1) < 0x90) || (first == 0xf4 && byte(1) >= 0x90) || first > 0xf4;
        return isMisused ? 0 : length;
    }
}

class JsonWriting
{
public:
    explicit JsonWriting(bool isCompact)
        : _isCompact(isCompact)
    {
    }
    void Value(std::string_view value)
    {
        _text += value;
        _isValueDue = false;
    }
    template <class Number>
    void Real(Number number)
    {
        char digits[64];
        if (!std::isfinite(number))
            return Value("null");
        const std::string_view written(
            digits, std::size_t(std::to_chars(digits, std::end(digits), number).ptr - digits));
        Value(written);
        if (written.find_first_of(".e") == written.npos)
            _text += ".0";
    }
    void Text(std::string_view value)
    {
        _text += '"';
        while (!value.empty())
        {
            const auto isPlain = [](char letter)
            { return static_cast<unsigned char>(letter) - 0x20u < 0x60u && letter != '"' && letter != '\\'; };
            const std::size_t plain
                = std::size_t(std::find_if_not(value.begin(), value.end(), isPlain) - value.begin());
            _text += value.substr(0, plain);
            value.remove_prefix(plain);
            if (!value.empty())
                value.remove_prefix(Special(value));
        }
        Value("\"");
    }
    void Open(char first, char last)
    {
        Value({&first, 1});
        _open.push_back({last});
    }
    // The next member or element of the container at this depth; what is open below it ends.
    void Next(std::size_t depth)
    {
        CloseTo(depth + 1);
        if (std::exchange(_open[depth].hasContent, true))
            _text += ',';
        NewLine();
        _isValueDue = true;
    }
    void Key(const std::string& name)
    {
        Text(name);
        _text += _isCompact ? ":" : ": ";
        _isValueDue = true;
    }
    std::string Finish()
    {
        CloseTo(0);
        return std::move(_text);
    }

private:
    struct Container
    {
        char last;
        bool hasContent = false;
    };
    void CloseTo(std::size_t depth)
    {
        if (_isValueDue)
            Value("null");
        while (_open.size() > depth)
        {
            const Container closed = _open.back();
            _open.pop_back();
            if (closed.hasContent)
                NewLine();
            _text += closed.last;
        }
    }
    void NewLine()
    {
        if (!_isCompact)
            _text.append(1, '\n').append(2 * _open.size(), ' ');
    }
    // A quote, a control character, or one beyond ASCII; a broken one, as a player may type it, is replaced.
    std::size_t Special(std::string_view value)
    {
        const auto letter = static_cast<unsigned char>(value[0]);
        static constexpr std::string_view letters = "\"\\\b\f\n\r\t", escapes = "\"\\bfnrt";
        if (const std::size_t found = letters.find(value[0]); found != letters.npos)
            _text.append(1, '\\').append(1, escapes[found]);
        else if (letter < 0x20)
            _text.append("\\u00").append({"01"[letter >> 4], "0123456789abcdef"[letter & 15]});
        else if (const std::size_t length = CharacterLength(value); length > 0)
            return _text += value.substr(0, length), length;
        else
            _text += "\xef\xbf\xbd";
        return 1;
    }

    std::string _text;
    std::vector<Container> _open;
    bool _isCompact;
    bool _isValueDue = true;
};

void JsonOut::Set(std::nullptr_t) const { writing->Value("null"); }
void JsonOut::Set(bool value) const { writing->Value(value ? "true" : "false"); }
void JsonOut::Set(std::int64_t value) const { writing->Value(std::to_string(value)); }
void JsonOut::Set(std::uint64_t value) const { writing->Value(std::to_string(value)); }
void JsonOut::Set(double value) const { writing->Real(value); }
void JsonOut::Set(float value) const { writing->Real(value); }
void JsonOut::Set(const std::string& value) const { writing->Text(value); }
void JsonOut::SetObject() const { writing->Open('{', '}'); }
void JsonOut::SetList() const { writing->Open('[', ']'); }
JsonOut JsonOut::Member(const std::string& name) const
{
    writing->Next(depth);
    writing->Key(name);
    return {writing, depth + 1};
}
JsonOut JsonOut::Append() const
{
    writing->Next(depth);
    return {writing, depth + 1};
}

// " at line 3", found by parsing again, now with errors.
static std::string PlaceOfError(const std::string& text)
{
    try
    {
        (void)In::parse(text, nullptr, true, true);
    }
    catch (const In::parse_error& error)
    {
        return " at line "
            + std::to_string(1 + std::count(text.begin(), text.begin() + std::min(error.byte, text.size()), '\n'));
    }
    catch (const In::exception&) // a number that no type holds
    {
    }
    return {};
}

std::string Records::WriteText(const std::function<void(const JsonOut&)>& write, bool isCompact)
{
    JsonWriting writing(isCompact);
    write({&writing, 0});
    return writing.Finish();
}

JsonDocument JsonDocument::Parse(const std::string& text, JsonReading& reading)
{
    JsonDocument document;
    const auto tree = std::make_shared<JsonTree>();
    tree->root = In::parse(text, nullptr, false, true);
    tree->source = reading.source;
    if (tree->root.is_discarded())
        reading.problems.emplace_back(reading.source + "no JSON" + PlaceOfError(text));
    else
        document._value = &tree->root, document._tree = tree;
    if (JsonLines::isWanted && !document.IsEmpty())
    {
        tree->lines = JsonLines(text, tree->root);
        for (const auto& [line, name] : tree->lines.doubles)
            reading.problems.push_back(tree->SourceAt(line) + "has \"" + name + "\" twice in one place");
    }
    return document;
}

std::string JsonDocument::ToText() const
{
    return _value == nullptr ? std::string() : static_cast<const In*>(_value)->dump();
}

JsonIn JsonDocument::Root(JsonReading& reading) const { return {_value, _path, &reading, _tree.get()}; }

JsonDocument JsonIn::Copy() const
{
    JsonDocument document;
    document._tree = tree->shared_from_this();
    document._value = value;
    document._path = path;
    return document;
}

void Records::ReadText(const std::string& text, JsonReading& reading, const std::function<void(const JsonIn&)>& read)
{
    const JsonDocument document = JsonDocument::Parse(text, reading);
    if (!document.IsEmpty())
        read(document.Root(reading));
}

std::string Records::NamesToText(std::span<const EnumName> names, std::int64_t value, bool isFlags)
{
    for (const EnumName& each : names)
        if (each.value == value)
            return each.name;
    if (!isFlags)
        return std::to_string(value);
    // The widest names first, so that a combined one stands for its parts; told from the lowest bit up.
    std::vector<EnumName> sorted(names.begin(), names.end());
    std::stable_sort(
        sorted.begin(), sorted.end(), [](const EnumName& a, const EnumName& b) { return a.value > b.value; });
    std::int64_t rest = value;
    std::string text;
    for (const EnumName& each : sorted)
        if (each.value != 0 && (rest & each.value) == each.value)
        {
            rest &= ~each.value;
            text = text.empty() ? each.name : each.name + (", " + text);
        }
    return rest == 0 ? text : std::to_string(value);
}

bool Records::NamesFromText(std::span<const EnumName> names, const std::string& text, bool isFlags, std::int64_t& value)
{
    std::int64_t read = 0;
    const char* const last = text.data() + text.size();
    if (const auto number = std::from_chars(text.data(), last, read); number.ec == std::errc() && number.ptr == last)
        return value = read, true;
    read = 0;
    for (std::size_t begin = 0; begin <= text.size();)
    {
        const std::size_t end = isFlags ? std::min(text.find(',', begin), text.size()) : text.size();
        const std::string name = text.substr(begin, end - begin);
        const auto found
            = std::find_if(names.begin(), names.end(), [&](const EnumName& each) { return each.name == name; });
        if (found == names.end())
            return false;
        read |= found->value;
        begin = end + 1;
        while (begin < text.size() && text[begin] == ' ')
            ++begin;
    }
    return value = read, true;
}

bool Records::ReadHex(const std::string& text, Color& value)
{
    if ((text.size() != 7 && text.size() != 9) || text.find_first_not_of("0123456789abcdefABCDEF", 1) != text.npos
        || text[0] != '#')
        return false;
    const unsigned long bits = std::stoul(text.substr(1), nullptr, 16) << (text.size() == 7 ? 8 : 0);
    const auto part = [&](int shift) { return float(bits >> shift & 255) / 255; };
    value = {part(24), part(16), part(8), text.size() == 7 ? 1 : part(0)};
    return true;
}

void Records::ReportUnknown(const JsonIn& in, const std::vector<const char*>& names)
{
    if (!in.reading->isStrict || !in.IsObject())
        return;
    for (const auto& [key, value] : Value(in).items())
        if (std::none_of(names.begin(), names.end(), [&](const char* name) { return key == name; }))
            in.Report("has no member named \"" + key + "\"" + Suggest(key, {names.begin(), names.end()}));
}

// How many letters must be added, dropped, changed or swapped with the next one; case doesn't count.
static std::size_t Distance(const std::string& one, const std::string& other)
{
    const auto at
        = [](const std::string& text, std::size_t i) { return std::tolower(static_cast<unsigned char>(text[i - 1])); };
    std::vector<std::vector<std::size_t>> steps(one.size() + 1, std::vector<std::size_t>(other.size() + 1));
    for (std::size_t i = 0; i <= one.size(); ++i)
        for (std::size_t j = 0; j <= other.size(); ++j)
        {
            std::size_t& here = steps[i][j] = i + j;
            if (i == 0 || j == 0)
                continue;
            const bool isSame = at(one, i) == at(other, j);
            here = std::min({steps[i - 1][j] + 1, steps[i][j - 1] + 1, steps[i - 1][j - 1] + (isSame ? 0 : 1)});
            if (i > 1 && j > 1 && at(one, i) == at(other, j - 1) && at(one, i - 1) == at(other, j))
                here = std::min(here, steps[i - 2][j - 2] + 1);
        }
    return steps[one.size()][other.size()];
}

std::string Records::Suggest(const std::string& wrong, const std::vector<std::string>& names)
{
    const std::string* nearest = nullptr;
    std::size_t least = std::min<std::size_t>(3, wrong.size() / 3) + 1;
    for (const std::string& name : names)
        if (std::max(name.size(), wrong.size()) - std::min(name.size(), wrong.size()) < least)
            if (const std::size_t distance = Distance(wrong, name); distance < least)
                least = distance, nearest = &name;
    return nearest == nullptr ? std::string() : "; is \"" + *nearest + "\" meant?";
}

bool Records::ReadName(const JsonIn& in, const std::string& name, std::span<const EnumName> names, std::int64_t& value)
{
    std::vector<std::string> known;
    for (const EnumName& each : names)
        if (name == each.name)
            return value = each.value, true;
    for (const EnumName& each : names)
        known.emplace_back(each.name);
    std::string help = Suggest(name, known);
    if (constexpr std::size_t few = 12; help.empty() && known.size() <= few)
        for (const std::string& each : known)
            help += (help.empty() ? "; there is \"" : ", \"") + each + "\"";
    in.Report("wants a known name, not \"" + name + "\"" + help);
    return false;
}
