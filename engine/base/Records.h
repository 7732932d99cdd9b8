#pragma once

#include "engine/base/Math.h"

#include <boost/describe.hpp>
#include <boost/mp11.hpp>

#include <array>
#include <cstdint>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

// What the reading of one document shares.
struct JsonReading
{
    std::string source; // of the documents parsed with it: stands before each of their problems
    std::vector<std::string> problems;
    bool isStrict = false; // reports members that nobody knows: for our own content, never for outside data
    void* context = nullptr; // whose references are being read: the scene layer's

    static constexpr std::size_t mostProblems = 100; // kept; a list that has so many is left there
    std::size_t problemCount = 0;
};

class JsonIn;
struct JsonTree;

// A parsed document, or a part of one, that is kept. Copies share it.
class JsonDocument
{
public:
    static JsonDocument Parse(const std::string& text, JsonReading& reading); // empty when it is no JSON
    bool IsEmpty() const { return _value == nullptr; }
    JsonIn Root(JsonReading& reading) const; // its problems name the source it was parsed from
    std::string ToText() const; // compact

private:
    friend class JsonIn;
    std::shared_ptr<const JsonTree> _tree;
    const void* _value = nullptr;
    std::string _path;
};

// One value of a document that is being read. nlohmann stays in Records.cpp.
class JsonIn
{
public:
    bool IsNull() const;
    bool Get(bool& value) const;
    bool Get(std::int64_t& value) const;
    bool Get(std::uint64_t& value) const;
    bool Get(double& value) const;
    bool Get(std::string& value) const;
    bool IsList() const;
    bool IsObject() const;
    std::size_t Count() const;
    JsonIn At(std::size_t index) const;
    std::optional<JsonIn> Member(const char* name) const;
    void EachMember(const std::function<void(const std::string&, const JsonIn&)>& visit) const;
    void Report(const std::string& problem) const;
    JsonDocument Copy() const; // to read it again later

    const void* value;
    std::string path;
    JsonReading* reading;
    const JsonTree* tree;
};

// One place of a document that is being written, from front to back: with the next place the one before it is done.
class JsonWriting;
class JsonOut
{
public:
    void Set(std::nullptr_t) const;
    void Set(bool value) const;
    void Set(std::int64_t value) const;
    void Set(std::uint64_t value) const;
    void Set(double value) const;
    void Set(float value) const; // 0.1f is written 0.1
    void Set(const std::string& value) const;
    void SetObject() const;
    void SetList() const;
    JsonOut Member(const std::string& name) const;
    JsonOut Append() const;

    JsonWriting* writing;
    std::size_t depth;
};

namespace Records
{
    template <class T>
    inline constexpr bool writesNames = false; // enumerations are numbers unless a text says names

    template <class T>
    inline constexpr bool isOptional = false;
    template <class T>
    inline constexpr bool isOptional<std::optional<T>> = true;
    template <class T>
    inline constexpr bool isList = false;
    template <class T>
    inline constexpr bool isList<std::vector<T>> = true;
    template <class T>
    inline constexpr bool isMap = false;
    template <class T>
    inline constexpr bool isMap<std::map<std::string, T>> = true;

    template <class T>
    inline constexpr bool isTuple = false; // may be written as a list of its members: [1, 2, 3]
    template <>
    inline constexpr bool isTuple<Vector2> = true;
    template <>
    inline constexpr bool isTuple<Vector3> = true;
    template <>
    inline constexpr bool isTuple<Quaternion> = true;
    template <>
    inline constexpr bool isTuple<Color> = true;

    // Specialised for what is no plain value: static bool Read(const JsonIn&, T&), static void Write(const JsonOut&,
    // const T&).
    template <class T>
    struct Custom;

    // An enumeration with an operator | is a set of flags: written as a name or as a list of names.
    template <class T>
    inline constexpr bool isFlags = requires(T a) {
        requires std::is_enum_v<T>;
        {
            a | a
        } -> std::same_as<T>;
    };
    struct EnumName
    {
        const char* name;
        std::int64_t value;
    };
    // "Big"; "IsSitting, IsGrounded" for flags; the number when there is no name for it.
    std::string NamesToText(std::span<const EnumName> names, std::int64_t value, bool isFlags);
    bool NamesFromText(std::span<const EnumName> names, const std::string& text, bool isFlags, std::int64_t& value);
    // None for an enumeration with names of its own (Custom). One that is merely declared must not come this far: the
    // linker might take that file's empty list for all.
    template <class T>
    std::span<const EnumName> EnumNames()
    {
        if constexpr (requires { sizeof(Custom<T>); })
            return {};
        else
        {
            static_assert(boost::describe::has_describe_enumerators<T>::value, "include the enumeration's own header");
            static constexpr auto names = []<template <class...> class List, class... Each>(List<Each...>) {
                return std::array<EnumName, sizeof...(Each)>{EnumName{Each::name, std::int64_t(Each::value)}...};
            }(boost::describe::describe_enumerators<T>());
            return names;
        }
    }
    template <class T>
    std::string EnumToText(T value)
    {
        return NamesToText(EnumNames<T>(), std::int64_t(value), isFlags<T>);
    }
    template <class T>
    bool EnumFromText(const std::string& text, T& value)
    {
        std::int64_t number = 0;
        return NamesFromText(EnumNames<T>(), text, isFlags<T>, number) && (value = T(number), true);
    }

    template <class T>
    using Members = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>;

    template <class T>
    bool Read(const JsonIn& in, T& value);

    // "_speed" is written "speed".
    inline const char* NameIn(const char* member) { return *member == '_' ? member + 1 : member; }

    bool ReadHex(const std::string& text, Color& value); // "#ff8000" or "#ff800080"

    // Strict reading: members of the object that are not among the names.
    void ReportUnknown(const JsonIn& in, const std::vector<const char*>& names);

    // "; is "hinge" meant?" when one of the names looks like the wrong one, else nothing.
    std::string Suggest(const std::string& wrong, const std::vector<std::string>& names);

    bool ReadName(const JsonIn& in, const std::string& name, std::span<const EnumName> names, std::int64_t& value);

    template <unsigned Which, class T>
    void ReadMembers(const JsonIn& in, T& value)
    {
        using Listed = boost::describe::describe_members<T, Which>;
        boost::mp11::mp_for_each<Listed>(
            [&](auto member)
            {
                if (const auto found = in.Member(NameIn(member.name)))
                    Read(*found, value.*member.pointer);
            });
        if (in.reading->isStrict)
        {
            std::vector<const char*> names;
            boost::mp11::mp_for_each<Listed>([&](auto member) { names.push_back(NameIn(member.name)); });
            ReportUnknown(in, names);
        }
    }

    template <class T>
    void Write(const JsonOut& out, const T& value)
    {
        if constexpr (requires { Custom<T>::Write(out, value); })
            Custom<T>::Write(out, value);
        else if constexpr (isOptional<T>)
        {
            if (value.has_value())
                Write(out, *value);
            else
                out.Set(nullptr);
        }
        else if constexpr (std::is_enum_v<T>)
        {
            const char* name = writesNames<T> ? boost::describe::enum_to_string(value, nullptr) : nullptr;
            if (name != nullptr)
                out.Set(std::string(name));
            else
                out.Set(std::int64_t(value));
        }
        else if constexpr (isList<T>)
        {
            out.SetList();
            for (const auto& each : value)
                Write<typename T::value_type>(out.Append(), each);
        }
        else if constexpr (isMap<T>)
        {
            out.SetObject();
            for (const auto& [key, each] : value)
                Write(out.Member(key), each);
        }
        else if constexpr (boost::describe::has_describe_members<T>::value)
        {
            out.SetObject();
            boost::mp11::mp_for_each<Members<T>>(
                [&](auto member) { Write(out.Member(member.name), value.*member.pointer); });
        }
        else if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T> || std::is_same_v<T, std::string>)
            out.Set(value);
        else if constexpr (std::is_signed_v<T>)
            out.Set(std::int64_t(value));
        else
            out.Set(std::uint64_t(value));
    }

    // False: reported, and the value keeps what it was.
    template <class T>
    bool Read(const JsonIn& in, T& value)
    {
        const auto wrong = [&](const char* wanted) { return in.Report(std::string("wants ") + wanted), false; };
        if constexpr (requires { Custom<T>::Read(in, value); })
            return Custom<T>::Read(in, value);
        else if constexpr (isOptional<T>)
        {
            typename T::value_type present{};
            if (in.IsNull())
                return value.reset(), true;
            return Read(in, present) && (value = std::move(present), true);
        }
        else if constexpr (std::is_enum_v<T>)
        {
            std::string name;
            std::underlying_type_t<T> number{};
            if constexpr (isFlags<T>)
                if (in.IsList())
                {
                    T flags{};
                    for (std::size_t i = 0; i < in.Count(); ++i)
                    {
                        T flag{};
                        if (!Read(in.At(i), flag))
                            return false;
                        flags = flags | flag;
                    }
                    return value = flags, true;
                }
            if (std::int64_t named = 0; in.Get(name))
                return ReadName(in, name, EnumNames<T>(), named) && (value = T(named), true);
            return Read(in, number) && (value = T(number), true);
        }
        else if constexpr (isList<T>)
        {
            if (!in.IsList())
                return wrong("a list");
            T list;
            const std::size_t last = in.reading->problemCount + JsonReading::mostProblems;
            for (std::size_t i = 0; i < in.Count() && in.reading->problemCount < last; ++i)
            {
                typename T::value_type each{};
                Read(in.At(i), each);
                list.push_back(std::move(each));
            }
            value = std::move(list);
            return true;
        }
        else if constexpr (isMap<T>)
        {
            if (!in.IsObject())
                return wrong("an object");
            value.clear();
            in.EachMember([&](const std::string& key, const JsonIn& each) { Read(each, value[key]); });
            return true;
        }
        else if constexpr (boost::describe::has_describe_members<T>::value)
        {
            if (isTuple<T> && in.IsList())
            {
                constexpr std::size_t most = boost::mp11::mp_size<Members<T>>::value;
                if (in.reading->isStrict && in.Count() != most && !(std::is_same_v<T, Color> && in.Count() == 3))
                    wrong((std::to_string(most) + " numbers").c_str());
                std::size_t index = 0;
                boost::mp11::mp_for_each<Members<T>>(
                    [&](auto member)
                    {
                        if (index < in.Count())
                            Read(in.At(index++), value.*member.pointer);
                    });
                return true;
            }
            if constexpr (std::is_same_v<T, Color>)
                if (std::string text; in.Get(text))
                    return ReadHex(text, value) || wrong("a colour like \"#ff8000\"");
            if (!in.IsObject())
                return wrong("an object");
            ReadMembers<boost::describe::mod_public | boost::describe::mod_inherited>(in, value);
            return true;
        }
        else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string>)
            return in.Get(value) || wrong(std::is_same_v<T, bool> ? "true or false" : "a text");
        else if constexpr (std::is_floating_point_v<T>)
        {
            double number = 0;
            if (in.IsNull()) // how a float that is no number is written
                return true;
            return in.Get(number) ? (value = T(number), true) : wrong("a number");
        }
        else
        {
            std::conditional_t<std::is_signed_v<T>, std::int64_t, std::uint64_t> number = 0;
            if (!in.Get(number) || number < std::numeric_limits<T>::min() || number > std::numeric_limits<T>::max())
                return wrong("a whole number in range");
            return value = T(number), true;
        }
    }

    std::string WriteText(const std::function<void(const JsonOut&)>& write, bool isCompact = false);
    void ReadText(const std::string& text, JsonReading& reading, const std::function<void(const JsonIn&)>& read);

    template <class T>
    std::string ToText(const T& record, bool isCompact = false)
    {
        return WriteText([&](const JsonOut& out) { Write(out, record); }, isCompact);
    }
    // Overlays the record; what was wrong comes back, nothing is thrown.
    template <class T>
    std::vector<std::string> FromText(const std::string& text, T& record)
    {
        JsonReading reading;
        ReadText(text, reading, [&](const JsonIn& in) { Read(in, record); });
        return std::move(reading.problems);
    }
}
