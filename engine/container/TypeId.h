#pragma once

#include <string_view>

// A type as the container knows it; works for classes that are only declared.
struct TypeId
{
    std::string_view name;
};
template <class T>
constexpr std::string_view NameOf()
{
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    if (constexpr std::string_view unnamed = "(anonymous namespace)::"; text.starts_with(unnamed))
        text.remove_prefix(unnamed.size());
    return text.substr(0, text.size() - 1); // without the closing bracket
}
template <class T>
inline constexpr TypeId typeId{NameOf<T>()};
