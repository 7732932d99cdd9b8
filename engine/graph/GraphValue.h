#pragma once

#include "engine/scene/SceneReader.h"

#include <variant>

// A class of objects, as the checker compares them.
struct ObjectClass
{
    enum Kind
    {
        OfScene, // an object, its transform, its components: each stands for the others
        Plain,
        Interface
    };
    Kind kind;
    void (*raise)(); // throws a null pointer to one
    bool (*isBaseOf)(void (*raise)());

    bool Fits(const ObjectClass& wanted) const // can such an object be wanted there
    {
        if (wanted.isBaseOf(raise) || isBaseOf(wanted.raise))
            return true;
        return kind == Interface || wanted.kind == Interface || (kind == OfScene && wanted.kind == OfScene);
    }
};
template <class T>
inline constexpr ObjectClass objectClass = {
    std::is_base_of_v<Component, T> || std::is_base_of_v<Transform, T> || std::is_same_v<Object, T>
        ? ObjectClass::OfScene
        : std::is_base_of_v<Object, T> ? ObjectClass::Plain
                                       : ObjectClass::Interface,
    [] { throw static_cast<T*>(nullptr); },
    [](void (*raise)())
    {
        try
        {
            raise();
        }
        catch (T*)
        {
            return true;
        }
        catch (...)
        {
        }
        return false;
    },
};

// A value on its way between two ports. Numbers turn into each other; a scene object, its transform and its components
// stand for each other; an enumeration and its name, too; everything else keeps its type.
class GraphValue
{
public:
    GraphValue() = default;

    template <class T>
    static GraphValue From(const T& value);
    // False: the value is of another kind.
    template <class T>
    bool To(T& value) const;

    // As authored: numbers, flags, texts, lists, records, and {"object": "door1"} for an object of the scene.
    static GraphValue Read(const JsonIn& in);

    bool IsEmpty() const { return std::holds_alternative<std::monostate>(_value); }
    // As texts and saved properties show it: "True", "12", "1.5", the name of an enumeration, a record as JSON.
    std::string ToText() const;
    std::optional<GraphValue> Field(const std::string& name) const; // of a record; none: it has no such field

    // Something of that type, for the checker.
    template <class T>
    static GraphValue Sample();

private:
    struct Enumeration
    {
        std::int64_t number;
        const TypeId* type;
        std::string (*toText)(std::int64_t);
    };
    struct RecordType
    {
        const TypeId* type;
        std::string (*toText)(const void*);
        std::optional<GraphValue> (*field)(const void*, const std::string&);
    };
    struct Other
    {
        std::shared_ptr<const void> value;
        const RecordType* type;
    };
    template <class T>
    static const RecordType recordType;

    template <class T, class Number>
    static bool ToNumber(Number number, T& value)
    {
        if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>)
            if (double(number) < double(std::numeric_limits<T>::min())
                || double(number) > double(std::numeric_limits<T>::max()))
                return false;
        return value = T(number), true;
    }
    std::variant<std::monostate, bool, std::int64_t, double, std::string, Ref<Object>, std::vector<GraphValue>,
        JsonDocument, Enumeration, Other, const ObjectClass*>
        _value;
};

template <>
struct Records::Custom<GraphValue>
{
    static bool Read(const JsonIn& in, GraphValue& value) { return value = GraphValue::Read(in), true; }
};

template <class T>
inline constexpr bool isRef = false;
template <class T>
inline constexpr bool isRef<Ref<T>> = true;

template <class T>
GraphValue GraphValue::From(const T& value)
{
    static_assert(!std::is_pointer_v<T> || std::is_same_v<T, const char*>, "objects travel as Ref");
    GraphValue result;
    if constexpr (std::is_same_v<T, GraphValue>)
        return value;
    else if constexpr (Records::isOptional<T>)
        return value.has_value() ? From(*value) : result;
    else if constexpr (std::is_same_v<T, bool>)
        result._value = value;
    else if constexpr (std::is_enum_v<T>)
        result._value = Enumeration{
            std::int64_t(value), &typeId<T>, [](std::int64_t number) { return Records::EnumToText(T(number)); }};
    else if constexpr (std::is_integral_v<T>)
        result._value = std::int64_t(value);
    else if constexpr (std::is_floating_point_v<T>)
        result._value = double(value);
    else if constexpr (std::is_convertible_v<T, std::string>)
        result._value = std::string(value);
    else if constexpr (isRef<T>)
        result._value = value ? Ref<Object>(ObjectOf(value.Get())) : Ref<Object>();
    else if constexpr (Records::isList<T>)
    {
        std::vector<GraphValue> list;
        for (const auto& each : value)
            list.push_back(From<typename T::value_type>(each));
        result._value = std::move(list);
    }
    else
        result._value = Other{std::make_shared<const T>(value), &recordType<T>};
    return result;
}

template <class T>
const GraphValue::RecordType GraphValue::recordType = {&typeId<T>,
    [](const void* value) -> std::string
    {
        if constexpr (boost::describe::has_describe_members<T>::value)
            return Records::ToText(*static_cast<const T*>(value), true);
        return {};
    },
    [](const void* value, const std::string& name)
    {
        std::optional<GraphValue> found;
        if constexpr (boost::describe::has_describe_members<T>::value)
            boost::mp11::mp_for_each<Records::Members<T>>(
                [&](auto member)
                {
                    if (name == member.name)
                        found = From(static_cast<const T*>(value)->*member.pointer);
                });
        return found;
    }};

template <class T>
GraphValue GraphValue::Sample()
{
    GraphValue sample;
    if constexpr (isRef<T>)
        sample._value = &objectClass<std::remove_pointer_t<decltype(std::declval<T>().Get())>>;
    else if constexpr (Records::isList<T>)
        sample._value = std::vector<GraphValue>{Sample<typename T::value_type>()};
    else
        sample = From(T{});
    return sample;
}

template <class T>
bool GraphValue::To(T& value) const
{
    if constexpr (std::is_same_v<T, GraphValue>)
        return value = *this, true;
    else if constexpr (Records::isOptional<T>)
    {
        typename T::value_type present{};
        value.reset();
        return IsEmpty() || (To(present) && (value = std::move(present), true));
    }
    else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
    {
        if (const bool* flag = std::get_if<bool>(&_value))
            return value = T(*flag), true;
        const auto* enumeration = std::get_if<Enumeration>(&_value);
        if constexpr (std::is_enum_v<T>)
        {
            if (enumeration != nullptr)
                return enumeration->type == &typeId<T> && (value = T(enumeration->number), true);
            if (const std::string* text = std::get_if<std::string>(&_value))
                return Records::EnumFromText(*text, value);
            if constexpr (Records::isFlags<T>)
                if (const auto* names = std::get_if<std::vector<GraphValue>>(&_value))
                {
                    T flags{};
                    for (const GraphValue& each : *names)
                    {
                        T flag{};
                        if (!each.To(flag))
                            return false;
                        flags = flags | flag;
                    }
                    return value = flags, true;
                }
            std::underlying_type_t<T> number{};
            return To(number) && (value = T(number), true);
        }
        else
        {
            if (enumeration != nullptr)
                return ToNumber(enumeration->number, value);
            if (const std::int64_t* whole = std::get_if<std::int64_t>(&_value))
                return ToNumber(*whole, value);
            const double* number = std::get_if<double>(&_value);
            return number != nullptr && ToNumber(*number, value);
        }
    }
    else if constexpr (std::is_same_v<T, std::string>)
    {
        if (std::holds_alternative<Enumeration>(_value))
            return value = ToText(), true;
        const std::string* text = std::get_if<std::string>(&_value);
        return text != nullptr && (value = *text, true);
    }
    else if constexpr (isRef<T>)
    {
        using Target = std::remove_pointer_t<decltype(value.Get())>;
        if (const auto* sample = std::get_if<const ObjectClass*>(&_value))
            return (*sample)->Fits(objectClass<Target>);
        const Ref<Object>* object = std::get_if<Ref<Object>>(&_value);
        if (object == nullptr)
            return false;
        Target* found = nullptr;
        if (*object)
        {
            found = dynamic_cast<Target*>(object->Get());
            auto* component = dynamic_cast<Component*>(object->Get());
            SceneObject* owner
                = component != nullptr ? &component->GetObject() : dynamic_cast<SceneObject*>(object->Get());
            if (found == nullptr && owner != nullptr)
            {
                if constexpr (std::is_base_of_v<Target, SceneObject>)
                    found = owner;
                else
                    found = owner->Find<Target>();
            }
        }
        return value = found, found != nullptr || !*object;
    }
    else if constexpr (Records::isList<T>)
    {
        const auto* list = std::get_if<std::vector<GraphValue>>(&_value);
        if (list == nullptr)
            return false;
        T read;
        for (const GraphValue& each : *list)
        {
            typename T::value_type item{};
            if (!each.To(item))
                return false;
            read.push_back(std::move(item));
        }
        return value = std::move(read), true;
    }
    else
    {
        if constexpr (boost::describe::has_describe_members<T>::value)
            if (const auto* document = std::get_if<JsonDocument>(&_value))
            {
                JsonReading reading;
                return Records::Read(document->Root(reading), value) && reading.problems.empty();
            }
        if constexpr (Records::isTuple<T>)
            if (const auto* list = std::get_if<std::vector<GraphValue>>(&_value))
            {
                std::size_t index = 0;
                bool isRead = true;
                boost::mp11::mp_for_each<Records::Members<T>>([&](auto member)
                    { isRead = isRead && index < list->size() && (*list)[index++].To(value.*member.pointer); });
                return isRead;
            }
        const Other* other = std::get_if<Other>(&_value);
        return other != nullptr
            && other->type->type == &typeId<T> && (value = *static_cast<const T*>(other->value.get()), true);
    }
}
