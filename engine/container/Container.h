#pragma once

#include "engine/base/CallList.h"
#include "engine/base/Implements.h"
#include "engine/base/Signal.h"
#include "engine/container/TypeId.h"

#include <boost/describe/bases.hpp>

#include <deque>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>

struct IInitializable
{
    virtual ~IInitializable() = default;
    virtual void Initialize() = 0;
};
struct ITickable
{
    virtual ~ITickable() = default;
    virtual void Tick() = 0;
};
struct IFixedTickable // in the fixed steps
{
    virtual ~IFixedTickable() = default;
    virtual void FixedTick() = 0;
};
struct IDisposable
{
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
};

// Makes bindings. May be a scene component or a settings asset with authored fields; runs before anything is
// injected, and may resolve while installing.
class Container;
struct IInstaller
{
    virtual ~IInstaller() = default;
    virtual void Install(Container& container) = 0;
};

struct ContainerError : std::logic_error
{
    using std::logic_error::logic_error;
};

struct Argument
{
    const TypeId* type;
    void* value;
    bool isUsed = false;
};

class Container;

// One object under construction: answers what its constructor asks for.
class Construction
{
public:
    Construction(Container& container, std::initializer_list<std::span<Argument>> arguments)
        : container(container)
        , _arguments(arguments)
    {
    }
    void* TakeArgument(const TypeId& type);
    bool IsFirst(const TypeId& injected); // a base can be reached in two ways
    template <class T>
    T& Get();
    template <class T>
    T& Keep(T value) // until the constructor has returned
    {
        const auto kept = std::make_shared<T>(std::move(value));
        _kept.push_back(kept);
        return *kept;
    }

    Container& container;

private:
    std::vector<std::span<Argument>> _arguments;
    std::vector<std::shared_ptr<void>> _kept;
    std::vector<const TypeId*> _injected;
};

// Stands for any constructor parameter; the parameter's type says what is wanted.
struct Need
{
    Construction* construction;
    template <class T>
    operator T&() const
    {
        return construction->Get<std::remove_const_t<T>>();
    }
};
// The same for a single parameter, where the copy constructor would fit too.
template <class Self>
struct OnlyNeed
{
    Construction* construction;
    template <class T>
        requires(!std::is_same_v<std::remove_const_t<T>, Self>)
    operator T&() const
    {
        return construction->Get<std::remove_const_t<T>>();
    }
};
template <class Class, std::size_t Count, std::size_t>
using NeedOf = std::conditional_t<Count == 1, OnlyNeed<Class>, Need>;

// The number of constructor parameters; default arguments count, so the search goes on after a hit.
template <class Class, std::size_t Count = 0, bool IsFound = false>
constexpr std::size_t ParameterCount()
{
    constexpr bool takes = []<std::size_t... I>(std::index_sequence<I...>)
    { return __is_constructible(Class, NeedOf<Class, Count, I>...); }(std::make_index_sequence<Count>());
    if constexpr (IsFound && !takes)
        return Count - 1;
    else
    {
        static_assert(Count < 24, "no constructor the container can call: is it public, and the only one?");
        return ParameterCount<Class, Count + 1, takes>();
    }
}
template <class Class>
Class* New(Construction& construction)
{
    // Braces: the parameters are asked for from left to right.
    constexpr std::size_t count = ParameterCount<Class>();
    return [&]<std::size_t... I>(std::index_sequence<I...>)
    { return new Class{NeedOf<Class, count, I>{&construction}...}; }(std::make_index_sequence<count>());
}

template <class T>
inline constexpr bool hasInject = !std::is_same_v<decltype(&T::Inject), void (Object::*)()>;

// Each class of a hierarchy may have an Inject of its own; the base's runs first. For that the class
// names its base in Extends or BOOST_DESCRIBE_CLASS: behind a plain `: Base` it isn't found.
template <class T>
void CallInject(T& object, Construction& construction)
{
    const auto call = [&]<class Self, class... Parameters>(void (Self::*)(Parameters...))
    {
        if (!construction.IsFirst(typeId<Self>))
            return;
        const auto callBase = [&]<class Base>(std::type_identity<Base>)
        {
            if constexpr (std::is_base_of_v<Object, Base>)
                CallInject<Base>(object, construction);
        };
        if constexpr (boost::describe::has_describe_bases<Self>::value)
            boost::mp11::mp_for_each<boost::describe::describe_bases<Self, boost::describe::mod_public>>(
                [&](auto base) { callBase(std::type_identity<typename decltype(base)::type>()); });
        if constexpr (requires { typename Self::Extended; })
            callBase(std::type_identity<typename Self::Extended>());
        std::tuple<Parameters...> services{
            static_cast<Parameters>(construction.Get<std::remove_cvref_t<Parameters>>())...};
        std::apply([&](auto&&... each) { object.Self::Inject(static_cast<Parameters>(each)...); }, services);
    };
    if constexpr (hasInject<T>)
        call(&T::Inject);
}

struct Binding
{
    struct Contract
    {
        const TypeId* type;
        void* (*cast)(Object*);
        void* pointer; // once made, or the existing instance
    };
    void Set(const TypeId& type, std::initializer_list<Contract> list);
    std::vector<Contract> contracts;
    std::string identifier;
    const TypeId* made = nullptr;
    Object* (*construct)(Construction&) = nullptr;
    void (*inject)(Object&, Construction&) = nullptr;
    std::vector<Argument> arguments;
    std::vector<std::shared_ptr<void>> argumentValues;
    bool isTransient = false;
    bool isEager = false;
    bool isMade = false;
    bool isTakenOut = false;
    bool isInConstruction = false;
};

// Reads like a row of the binding tables: contracts, class, lifetime, arguments.
template <class... Contracts>
class Row
{
public:
    explicit Row(Binding& binding)
        : _binding(binding)
    {
    }
    template <class Class>
    Row& To()
    {
        _binding.Set(typeId<Class>,
            {{&typeId<Contracts>,
                [](Object* object) -> void* { return static_cast<Contracts*>(static_cast<Class*>(object)); },
                nullptr}...});
        _binding.construct = [](Construction& construction) -> Object* { return New<Class>(construction); };
        if constexpr (hasInject<Class>)
            _binding.inject = [](Object& object, Construction& construction)
            { CallInject(static_cast<Class&>(object), construction); };
        return *this;
    }
    template <class Class>
    Row& Instance(Class& instance)
    {
        _binding.Set(typeId<Class>, {{&typeId<Contracts>, nullptr, static_cast<Contracts*>(&instance)}...});
        return *this;
    }
    // An asset, kept as long as the container; an empty one when it is missing.
    template <class Class>
    Row& Instance(std::shared_ptr<Class> asset)
    {
        if (asset == nullptr)
            asset = std::make_shared<Class>();
        _binding.argumentValues.push_back(asset);
        return Instance(*asset);
    }
    Row& Transient() { return _binding.isTransient = true, *this; }
    Row& Eager() { return _binding.isEager = true, *this; }
    Row& Id(std::string identifier) { return _binding.identifier = std::move(identifier), *this; }
    template <class... Values>
    Row& With(Values... values)
    {
        const auto add = [this]<class Value>(Value value)
        {
            const auto kept = std::make_shared<Value>(std::move(value));
            _binding.arguments.push_back({&typeId<Value>, kept.get()});
            _binding.argumentValues.push_back(kept);
        };
        (add(std::move(values)), ...);
        return *this;
    }

private:
    Binding& _binding;
};

class Container : public Object
{
public:
    explicit Container(Container* parent = nullptr);
    ~Container() override;

    template <class... Contracts>
    Row<Contracts...> Bind()
    {
        return Row<Contracts...>(_bindings.emplace_back());
    }
    // Under the interfaces it names in its base list, and itself.
    template <class Class>
    auto BindWithInterfaces()
    {
        return [this]<class... Interfaces>(TypeList<Interfaces...>)
        { return this->Bind<Class, Interfaces...>().template To<Class>(); }(typename Class::Interfaces());
    }
    // Takes the binding out again, under all its contracts. What it has made lives on until the container ends.
    template <class T>
    void Unbind(std::string_view identifier = {})
    {
        Unbind(typeId<T>, identifier);
    }
    template <class T>
    bool Has(std::string_view identifier = {}) // bound right here; makes nothing
    {
        return FindPlace(typeId<T>, identifier) != nullptr;
    }
    Container& AddChild(); // ends with this one, or before
    void EndChild(Container& child);

    template <class Installer, class... Values>
    void Install(Values... values) // in place; may resolve
    {
        Argument arguments[] = {{&typeId<Values>, &values}..., {&typeId<Container>, this}};
        Construction construction(*this, {arguments});
        std::unique_ptr<Installer>(New<Installer>(construction))->Install(*this);
    }

    template <class T>
    T* Find(std::string_view identifier = {})
    {
        return static_cast<T*>(FindService(typeId<T>, identifier));
    }
    template <class T>
    T& Resolve(std::string_view identifier = {})
    {
        return *static_cast<T*>(GetService(typeId<T>, identifier));
    }
    // Parents first, then own; each in binding order.
    template <class T>
    std::vector<T*> ResolveAll()
    {
        std::vector<void*> found;
        CollectAll(typeId<T>, found);
        std::vector<T*> result;
        for (void* each : found)
            result.push_back(static_cast<T*>(each));
        return result;
    }
    template <class T>
    std::unique_ptr<T> Make(std::span<Argument> arguments)
    {
        auto [object, pointer] = MakeTransient(typeId<T>, arguments);
        object.release();
        return std::unique_ptr<T>(static_cast<T*>(pointer));
    }
    template <class T>
    void InjectInto(T& object)
    {
        Construction construction(*this, {});
        CallInject(object, construction);
    }

    void CreateEager();
    void Initialize();
    void Start()
    {
        CreateEager();
        Initialize();
    }
    void Tick();
    void FixedTick();
    void End();

    Signal<> aboutToResolve;
    // Who is bound as one of these is called by itself; others join and leave as they like.
    CallList<ITickable> ticks;
    CallList<IFixedTickable> fixedTicks;

private:
    friend class ServiceUser;
    struct Place
    {
        Binding* binding;
        std::size_t contract; // its number among the binding's
    };
    struct Transient
    {
        std::unique_ptr<Object> object;
        void* pointer;
    };
    void Index();
    void Unbind(const TypeId& type, std::string_view identifier);
    void* GetService(const TypeId& type, std::string_view identifier);
    const Place* FindPlace(const TypeId& type, std::string_view identifier);
    void* FindService(const TypeId& type, std::string_view identifier);
    void* Pointer(const Place& place, Container& asker);
    std::unique_ptr<Object> Construct(Binding& binding, std::span<Argument> arguments);
    Transient MakeTransient(const TypeId& type, std::span<Argument> arguments);
    void CollectAll(const TypeId& type, std::vector<void*>& found);
    std::vector<void*> Own(const TypeId& type);
    std::vector<void*> Made(const TypeId& type);
    std::string Trail() const;

    Container* _parent;
    std::deque<Binding> _bindings;
    std::size_t _indexed = 0;
    std::unordered_map<const TypeId*, std::vector<Place>> _byContract;
    std::vector<std::unique_ptr<Object>> _owned; // in order of creation
    std::vector<std::unique_ptr<Container>> _children;
    std::vector<const Binding*> _underway;
    bool _isEnded = false;
};

// Run-time arguments mixed with services. The caller owns what it gets.
template <class Signature>
class Factory;
template <class T, class... Arguments>
class Factory<T(Arguments...)>
{
public:
    explicit Factory(Container& container)
        : _container(&container)
    {
    }
    std::unique_ptr<T> operator()(Arguments... values) const
    {
        Argument arguments[]
            = {{&typeId<std::remove_cvref_t<Arguments>>, const_cast<void*>(static_cast<const void*>(&values))}..., {}};
        return _container->Make<T>({arguments, sizeof...(Arguments)});
    }

private:
    Container* _container;
};

template <std::size_t Size>
struct FixedText
{
    char text[Size];
    constexpr FixedText(const char (&source)[Size]) { std::copy_n(source, Size, text); }
};
// A constructor parameter that names its binding: Named<IBus, "music">. Empty when nothing is bound so.
template <class T, FixedText Identifier>
class Named
{
public:
    explicit Named(T* service)
        : _service(service)
    {
    }
    operator T*() const { return _service; }
    operator T&() const
    {
        if (_service == nullptr)
            throw ContainerError("nothing bound as " + std::string(typeId<T>.name) + " " + Identifier.text);
        return *_service;
    }

private:
    T* _service;
};

// How each kind of parameter is answered. Default: a service by reference.
template <class T>
struct Answer
{
    static T& Get(Construction& construction) { return construction.container.Resolve<T>(); }
};
template <class T>
struct Answer<T*>
{
    static T*& Get(Construction& construction) { return construction.Keep<T*>(construction.container.Find<T>()); }
};
template <class T>
struct Answer<std::vector<T*>>
{
    static std::vector<T*>& Get(Construction& construction)
    {
        return construction.Keep(construction.container.ResolveAll<T>());
    }
};
// A value that the binding may give or leave out.
template <class T>
struct Answer<std::optional<T>>
{
    static std::optional<T>& Get(Construction& construction)
    {
        const void* given = construction.TakeArgument(typeId<T>);
        return construction.Keep(
            given == nullptr ? std::optional<T>() : std::optional<T>(*static_cast<const T*>(given)));
    }
};
template <class Signature>
struct Answer<Factory<Signature>>
{
    static Factory<Signature>& Get(Construction& construction)
    {
        return construction.Keep(Factory<Signature>(construction.container));
    }
};
template <class T, FixedText Identifier>
struct Answer<Named<T, Identifier>>
{
    static Named<T, Identifier>& Get(Construction& construction)
    {
        return construction.Keep(Named<T, Identifier>(construction.container.Find<T>(Identifier.text)));
    }
};

template <class T>
T& Construction::Get()
{
    if (void* argument = TakeArgument(typeId<T>))
        return *static_cast<T*>(argument);
    return Answer<T>::Get(*this);
}
