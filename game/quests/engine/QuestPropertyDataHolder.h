#pragma once

#include "engine/graph/GraphValue.h"
#include "game/data/DataHolder.h"

// Named values that quests and levels keep for good, as text, in the order in which they were last set.
struct QuestPropertyData
{
    struct QuestProperty
    {
        std::string name, value;
        bool operator==(const QuestProperty&) const = default;
        BOOST_DESCRIBE_CLASS(QuestProperty, (), (name, value), (), ())
    };
    std::vector<QuestProperty> properties;
    bool operator==(const QuestPropertyData&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuestPropertyData, (), (properties))

// Those that the game sets by itself; graphs set the others.
namespace QuestProperties
{
    inline const std::string ShipLanded = "ShipLanded";
}

class QuestPropertyDataHolder : public Extends<DataHolder<QuestPropertyData>>
{
public:
    using Extends::Extends;

    bool HasProperty(const std::string& propertyName);
    std::optional<std::string> GetProperty(const std::string& propertyName);
    void SetProperty(const std::string& propertyName, const std::string& propertyValue);
    void RemoveProperty(const std::string& propertyName);

    // Flags as "True" and "False", enumerations by name, records as JSON. What was never set reads as the type's
    // default; a text of another type throws.
    template <class T>
    T GetProperty(const std::string& propertyName)
    {
        T value{};
        const auto text = GetProperty(propertyName);
        if (text.has_value() && !Parse(*text, value))
            throw std::runtime_error("the property " + propertyName + " is no " + std::string(NameOf<T>()));
        return value;
    }
    template <class T>
    void SetProperty(const std::string& propertyName, const T& propertyValue)
    {
        SetProperty(propertyName, GraphValue::From(propertyValue).ToText());
    }

    Signal<> OnUpdate; // one was set or removed

private:
    static bool Parse(const std::string& text, bool& value);
    static bool Parse(const std::string& text, int& value);
    static bool Parse(const std::string& text, float& value);
    template <class T>
    static bool Parse(const std::string& text, T& value)
    {
        if constexpr (std::is_same_v<T, std::string>)
            return value = text, true;
        else if constexpr (std::is_enum_v<T>)
            return Records::EnumFromText(text, value);
        else
            return Records::FromText(text, value).empty();
    }
};
