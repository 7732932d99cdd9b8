#pragma once

#include "engine/base/Records.h"

#include <typeinfo>

struct EnumTypeBase
{
    virtual ~EnumTypeBase() = default;
};

// A value with a type of its own: wrappers of different classes never equal each other.
template <class T>
struct EnumType : EnumTypeBase
{
    using ValueType = T;
    T Value;
    bool operator==(const EnumType& other) const { return typeid(*this) == typeid(other) && Value == other.Value; }

protected:
    explicit EnumType(T value)
        : Value(std::move(value))
    {
    }
};
template <class T>
    requires std::is_base_of_v<EnumTypeBase, T>
struct std::hash<T>
{
    std::size_t operator()(const T& wrapper) const { return std::hash<typename T::ValueType>()(wrapper.Value); }
};

// How graphs and settings store such wrappers: as {"Value": …}.
template <class T>
    requires std::is_base_of_v<EnumTypeBase, T>
struct GraphEnumTypeConverter
{
    static T Create() { return T(typename T::ValueType()); }
    static bool Read(const JsonIn& in, T& wrapper)
    {
        const auto value = in.Member("Value");
        return value.has_value() && Records::Read(*value, wrapper.Value);
    }
    static void Write(const JsonOut& out, const T& wrapper)
    {
        out.SetObject();
        Records::Write(out.Member("Value"), wrapper.Value);
    }
};
template <class T>
    requires std::is_base_of_v<EnumTypeBase, T>
struct Records::Custom<T> : GraphEnumTypeConverter<T>
{
};
