#pragma once

#include "engine/base/Records.h"
#include "engine/container/Container.h"
#include "engine/scene/Component.h"

#include <span>

// The parameter that an animation clip or a timeline gives to an operation it calls by name.
struct CallValue
{
    double number = 0;
    std::string text;
};

// What the scene layer knows of a component class.
struct ComponentType
{
    enum Callback
    {
        FixedStep = 1,
        Frame = 2,
        Late = 4,
        Start = 8,
        Touch = 16 // triggers or contacts
    };

    std::string_view name;
    int callbacks = 0;
    int callOrder = 0;
    void (*inject)(Component&, Container&) = nullptr;

    // Only for classes named by REGISTER_COMPONENT:
    std::unique_ptr<Component> (*make)() = nullptr;
    void (*read)(const JsonIn&, Component&) = nullptr; // its described fields
    bool (*call)(Component&, std::string_view, const CallValue&) = nullptr; // false: no such operation
    std::span<float> (*numbers)(Component&, std::string_view) = nullptr; // of a described number, vector or colour
    // Described references that are empty; only where the class says `static constexpr bool needsReferences = true;`.
    std::vector<const char*> (*listUnset)(Component&) = nullptr;

    static const ComponentType* Find(std::string_view name);
    static const std::vector<const ComponentType*>& All();
    static bool Register(const ComponentType& type);

    template <class Class>
    static constexpr int CallbacksOf()
    {
        using Inherited = void (Component::*)();
        const bool touch = !std::is_same_v<decltype(&Class::OnTriggerEnter), void (Component::*)(Collider&)>
            || !std::is_same_v<decltype(&Class::OnTriggerExit), void (Component::*)(Collider&)>
            || !std::is_same_v<decltype(&Class::OnContact), void (Component::*)(const Contact&)>;
        return (std::is_same_v<decltype(&Class::OnFixedStep), Inherited> ? 0 : FixedStep)
            | (std::is_same_v<decltype(&Class::OnFrame), Inherited> ? 0 : Frame)
            | (std::is_same_v<decltype(&Class::OnLate), Inherited> ? 0 : Late)
            | (std::is_same_v<decltype(&Class::OnStart), Inherited> ? 0 : Start) | (touch ? Touch : 0);
    }
    template <class Class>
    static constexpr int CallOrderOf()
    {
        if constexpr (requires { Class::callOrder; })
            return Class::callOrder;
        else
            return 0;
    }
};

template <class Class>
inline ComponentType componentType = {
    NameOf<Class>(),
    ComponentType::CallbacksOf<Class>(),
    ComponentType::CallOrderOf<Class>(),
    []() -> void (*)(Component&, Container&)
    {
        if constexpr (hasInject<Class>)
            return [](Component& each, Container& container) { container.InjectInto(static_cast<Class&>(each)); };
        else
            return nullptr;
    }(),
};
