#include "engine/base/Records.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>
#include <cmath>

using In = nlohmann::json; // members found by search tree
using Out = nlohmann::ordered_json; // members in the order of writing

static const In& Value(const JsonIn& in) { return *static_cast<const In*>(in.value); }
static Out& Value(const JsonOut& out) { return *static_cast<Out*>(out.value); }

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
    return {&Value(*this)[index], path + "[" + std::to_string(index) + "]", reading};
}
std::optional<JsonIn> JsonIn::Member(const char* name) const
{
    const auto found = Value(*this).find(name);
    if (found == Value(*this).end())
        return {};
    return JsonIn{&*found, path + "." + name, reading};
}
void JsonIn::EachMember(const std::function<void(const std::string&, const JsonIn&)>& visit) const
{
    for (const auto& [key, each] : Value(*this).items())
        visit(key, {&each, path + "." + key, reading});
}
void JsonIn::Report(const std::string& problem) const
{
    if (!reading->IsSpoilt())
        reading->problems.push_back(reading->source + path + " " + problem);
}

void JsonOut::Set(std::nullptr_t) const { Value(*this) = nullptr; }
void JsonOut::Set(bool value) const { Value(*this) = value; }
void JsonOut::Set(std::int64_t value) const { Value(*this) = value; }
void JsonOut::Set(std::uint64_t value) const { Value(*this) = value; }
void JsonOut::Set(double value) const { Value(*this) = value; }
void JsonOut::Set(float value) const
{
    double shortest = value;
    char text[64];
    if (std::isfinite(value))
        std::from_chars(text, std::to_chars(text, text + sizeof(text), value).ptr, shortest);
    Value(*this) = shortest;
}
void JsonOut::Set(const std::string& value) const { Value(*this) = value; }
void JsonOut::SetObject() const { Value(*this) = Out::object(); }
void JsonOut::SetList() const { Value(*this) = Out::array(); }
JsonOut JsonOut::Member(const std::string& name) const
{
    // Straight to the end: ordered_json itself searches all members for each new one.
    auto& members = static_cast<Out::object_t::Container&>(Value(*this).get_ref<Out::object_t&>());
    return {&members.emplace_back(name, nullptr).second};
}
JsonOut JsonOut::Append() const { return {&Value(*this).emplace_back(nullptr)}; }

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
    Out document;
    write({&document});
    return document.dump(
        isCompact ? -1 : 2, ' ', false, Out::error_handler_t::replace); // a name typed by a player may be broken
}

JsonDocument JsonDocument::Parse(const std::string& text, JsonReading& reading)
{
    JsonDocument document;
    auto value = std::make_shared<In>(In::parse(text, nullptr, false, true));
    if (value->is_discarded())
        reading.problems.emplace_back(reading.source + "no JSON" + PlaceOfError(text));
    else
        document._value = std::move(value);
    return document;
}

JsonIn JsonDocument::Root(JsonReading& reading) const { return {_value.get(), "", &reading}; }

JsonDocument JsonIn::Copy() const
{
    JsonDocument document;
    document._value = std::make_shared<In>(Value(*this));
    return document;
}

void Records::ReadText(const std::string& text, JsonReading& reading, const std::function<void(const JsonIn&)>& read)
{
    const JsonDocument document = JsonDocument::Parse(text, reading);
    if (!document.IsEmpty())
        read(document.Root(reading));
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
            in.Report("has no member named \"" + key + "\"");
}
