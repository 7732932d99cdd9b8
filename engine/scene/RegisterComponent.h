#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/SceneReader.h"

// In a component's .cpp: REGISTER_COMPONENT(Door) lets scene files and templates name it.
//
// Its authored fields are the data members listed in BOOST_DESCRIBE_CLASS (inside the class; private ones are
// written without their underscore), its operations callable by name the member functions listed there:
//     BOOST_DESCRIBE_CLASS(Door, (), (), (), (_speed, _hinge, Slam))
// A base list there names bases that are described themselves. Fields can be numbers, flags, texts, enumerations,
// vectors, colours, described records, lists, Ref<SceneObject> or Ref<a component or interface> (written as the
// object's id) and std::shared_ptr<an asset> (written as its address).
#define REGISTER_COMPONENT(Class)                                                                                      \
    [[maybe_unused]] static const bool isRegistered##Class = ComponentRegistration::Add<Class>();

namespace ComponentRegistration
{
    template <class Class, class Function>
    bool CallOne(Class& object, Function function, const CallValue& value)
    {
        if constexpr (std::is_invocable_v<Function, Class&>)
            return (object.*function)(), true;
        else if constexpr (std::is_invocable_v<Function, Class&, std::string>)
            return (object.*function)(value.text), true;
        else if constexpr (std::is_invocable_v<Function, Class&, double>)
            return (object.*function)(value.number), true;
        else if constexpr (std::is_invocable_v<Function, Class&, const CallValue&>)
            return (object.*function)(value), true;
        else
            return false;
    }

    template <class Class>
    bool Call(Component& component, std::string_view name, const CallValue& value)
    {
        bool isCalled = false;
        if constexpr (boost::describe::has_describe_members<Class>::value)
            boost::mp11::mp_for_each<boost::describe::describe_members<Class,
                boost::describe::mod_any_access | boost::describe::mod_inherited | boost::describe::mod_function>>(
                [&](auto member)
                {
                    if (!isCalled && member.name == name)
                        isCalled = CallOne(static_cast<Class&>(component), member.pointer, value);
                });
        return isCalled;
    }

    template <class T>
    inline constexpr bool isNumbers = std::is_same_v<T, float> || std::is_same_v<T, Vector2>
        || std::is_same_v<T, Vector3> || std::is_same_v<T, Color>;

    template <class Class>
    std::span<float> FindNumbers(Component& component, std::string_view name)
    {
        std::span<float> found;
        if constexpr (boost::describe::has_describe_members<Class>::value)
            boost::mp11::mp_for_each<boost::describe::describe_members<Class,
                boost::describe::mod_any_access | boost::describe::mod_inherited>>(
                [&](auto member)
                {
                    auto& value = static_cast<Class&>(component).*member.pointer;
                    using T = std::remove_cvref_t<decltype(value)>;
                    if constexpr (isNumbers<T>)
                    {
                        if (Records::NameIn(member.name) == name)
                            found = {reinterpret_cast<float*>(&value), sizeof(value) / sizeof(float)};
                    }
                    else if constexpr (std::is_same_v<T, std::optional<Color>>)
                        if (Records::NameIn(member.name) == name) // an unset one becomes white
                            found = {&(value.has_value() ? *value : value.emplace()).r, 4};
                });
        return found;
    }

    template <class T>
    inline constexpr bool isReference = false;
    template <class T>
    inline constexpr bool isReference<Ref<T>> = true;

    template <class Class>
    std::vector<const char*> ListUnset(Component& component)
    {
        std::vector<const char*> unset;
        boost::mp11::mp_for_each<
            boost::describe::describe_members<Class, boost::describe::mod_any_access | boost::describe::mod_inherited>>(
            [&](auto member)
            {
                const auto& value = static_cast<Class&>(component).*member.pointer;
                if constexpr (isReference<std::remove_cvref_t<decltype(value)>>)
                    if (!value)
                        unset.push_back(Records::NameIn(member.name));
            });
        return unset;
    }

    template <class Class>
    void Read(const JsonIn& in, Component& component)
    {
        if constexpr (boost::describe::has_describe_members<Class>::value)
            Records::ReadMembers<boost::describe::mod_any_access | boost::describe::mod_inherited>(
                in, static_cast<Class&>(component));
        else
            Records::ReportUnknown(in, {});
    }

    template <class Class>
    bool Add()
    {
        ComponentType& type = componentType<Class>;
        type.make = []() -> std::unique_ptr<Component> { return std::make_unique<Class>(); };
        type.read = &Read<Class>;
        type.call = &Call<Class>;
        type.numbers = &FindNumbers<Class>;
        if constexpr (requires { requires Class::needsReferences; })
            type.listUnset = &ListUnset<Class>;
        return ComponentType::Register(type);
    }
}
