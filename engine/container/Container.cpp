#include "engine/container/Container.h"

#include <utility>

void* Construction::TakeArgument(const TypeId& type)
{
    for (const std::span<Argument> arguments : _arguments)
        for (Argument& argument : arguments)
            if (argument.type == &type && !argument.isUsed)
                return argument.isUsed = true, argument.value;
    return nullptr;
}

bool Construction::IsFirst(const TypeId& injected)
{
    if (std::find(_injected.begin(), _injected.end(), &injected) != _injected.end())
        return false;
    return _injected.push_back(&injected), true;
}

void Binding::Set(const TypeId& type, std::initializer_list<Contract> list)
{
    made = &type;
    contracts = list;
    isMade = list.begin()->pointer != nullptr;
}

Container::Container(Container* parent)
    : _parent(parent)
{
    Bind<Container>().Instance(*this);
}

Container::~Container() { End(); }

void Container::Index()
{
    for (; _indexed < _bindings.size(); ++_indexed)
    {
        Binding& binding = _bindings[_indexed];
        for (std::size_t i = 0; i < binding.contracts.size(); ++i)
            _byContract[binding.contracts[i].type].push_back({&binding, i});
    }
}

const Container::Place* Container::FindPlace(const TypeId& type, std::string_view identifier)
{
    if (_indexed < _bindings.size())
        Index();
    const auto found = _byContract.find(&type);
    if (found == _byContract.end())
        return nullptr;
    const Place* result = nullptr;
    for (const Place& place : found->second)
        if (place.binding->identifier == identifier)
        {
            if (result != nullptr)
                throw ContainerError("two bindings for " + std::string(type.name) + Trail());
            result = &place;
        }
    return result;
}

void Container::Unbind(const TypeId& type, std::string_view identifier)
{
    const Place* place = FindPlace(type, identifier);
    if (place == nullptr)
        return;
    Binding* binding = place->binding;
    binding->isTakenOut = true;
    for (const auto& contract : binding->contracts)
        std::erase_if(_byContract[contract.type], [&](const Place& each) { return each.binding == binding; });
}

Container& Container::AddChild() { return *_children.emplace_back(std::make_unique<Container>(this)); }

void Container::EndChild(Container& child)
{
    const auto found
        = std::find_if(_children.begin(), _children.end(), [&](const auto& each) { return each.get() == &child; });
    if (found == _children.end())
        return;
    const auto ended = std::move(*found);
    _children.erase(found);
    ended->End();
}

void* Container::FindService(const TypeId& type, std::string_view identifier)
{
    for (Container* container = this; container != nullptr; container = container->_parent)
        if (const Place* place = container->FindPlace(type, identifier))
            return container->Pointer(*place, *this);
    return nullptr;
}

void* Container::GetService(const TypeId& type, std::string_view identifier)
{
    if (void* found = FindService(type, identifier))
        return found;
    const std::string named = identifier.empty() ? "" : " \"" + std::string(identifier) + '"';
    throw ContainerError("nothing bound as " + std::string(type.name) + named + Trail());
}

void* Container::Pointer(const Place& place, Container& asker)
{
    Binding& binding = *place.binding;
    const Binding::Contract& contract = binding.contracts[place.contract];
    if (binding.isMade)
        return contract.pointer;
    auto object = Construct(binding, {});
    // A transient one is made with the services of the binding's container, and owned by the one that asked.
    return object == nullptr ? contract.pointer : contract.cast(asker._owned.emplace_back(std::move(object)).get());
}

std::unique_ptr<Object> Container::Construct(Binding& binding, std::span<Argument> arguments)
{
    if (binding.isInConstruction)
        throw ContainerError("needs itself: " + std::string(binding.made->name) + Trail());
    struct Underway
    {
        Container& container;
        Binding& binding;
        Underway(Container& container, Binding& binding)
            : container(container)
            , binding(binding)
        {
            binding.isInConstruction = true;
            container._underway.push_back(&binding);
        }
        ~Underway()
        {
            binding.isInConstruction = false;
            container._underway.pop_back();
        }
    };
    std::vector<Argument> authored = binding.arguments;
    Construction construction(*this, {arguments, authored});
    std::unique_ptr<Object> object;
    {
        const Underway underway(*this, binding);
        object.reset(binding.construct(construction));
    }
    Object& made = *object;
    if (!binding.isTransient)
    {
        for (auto& contract : binding.contracts)
            contract.pointer = contract.cast(&made);
        binding.isMade = true;
        _owned.push_back(std::move(object));
    }
    // The second step may ask for services that need this one in turn.
    if (binding.inject == nullptr)
        return object;
    try
    {
        binding.inject(made, construction);
    }
    catch (...) // whoever asks later gets the error, too, not half a service
    {
        if (!binding.isTransient)
            for (auto& contract : binding.contracts)
                contract.pointer = nullptr;
        binding.isMade = false;
        throw;
    }
    return object;
}

Container::Transient Container::MakeTransient(const TypeId& type, std::span<Argument> arguments)
{
    for (Container* container = this; container != nullptr; container = container->_parent)
        if (const Place* place = container->FindPlace(type, {}))
        {
            Binding& binding = *place->binding;
            if (!binding.isTransient)
                throw ContainerError("a factory needs a transient binding: " + std::string(type.name));
            const auto cast = binding.contracts[place->contract].cast;
            auto object = container->Construct(binding, arguments);
            void* pointer = cast(object.get());
            return {std::move(object), pointer};
        }
    throw ContainerError("nothing bound as " + std::string(type.name));
}

std::vector<void*> Container::Own(const TypeId& type)
{
    Index();
    std::vector<void*> result;
    const auto found = _byContract.find(&type);
    if (found != _byContract.end())
        for (const Place& place : std::vector(found->second))
            Log::Guard([&] { result.push_back(Pointer(place, *this)); });
    return result;
}

std::vector<void*> Container::Made(const TypeId& type)
{
    Index();
    std::vector<void*> result;
    const auto found = _byContract.find(&type);
    if (found != _byContract.end())
        for (const Place& place : found->second)
            if (void* made = place.binding->contracts[place.contract].pointer)
                result.push_back(made);
    return result;
}

void Container::CollectAll(const TypeId& type, std::vector<void*>& found)
{
    if (_parent != nullptr)
        _parent->CollectAll(type, found);
    const auto own = Own(type);
    found.insert(found.end(), own.begin(), own.end());
}

std::string Container::Trail() const
{
    std::string text;
    for (const Binding* binding : _underway)
        text += (text.empty() ? " (for " : " > ") + std::string(binding->made->name);
    return text.empty() ? text : text + ")";
}

void Container::CreateEager()
{
    aboutToResolve.Raise();
    const auto runsByItself = [](const Binding::Contract& contract)
    {
        return contract.type == &typeId<IInitializable> || contract.type == &typeId<ITickable>
            || contract.type == &typeId<IFixedTickable> || contract.type == &typeId<IDisposable>;
    };
    for (std::size_t i = 0; i < _bindings.size(); ++i)
    {
        Binding& binding = _bindings[i];
        if (!binding.isMade && !binding.isTransient && !binding.isTakenOut
            && (binding.isEager || std::any_of(binding.contracts.begin(), binding.contracts.end(), runsByItself)))
            Log::Guard([&] { Construct(binding, {}); }); // the others do without it
    }
}

void Container::Initialize()
{
    // Own ones only: those of the parent have had their turn.
    for (void* each : Made(typeId<IInitializable>))
        Log::Guard([&] { static_cast<IInitializable*>(each)->Initialize(); });
    for (void* each : Made(typeId<ITickable>))
        ticks.Add(static_cast<ITickable*>(each));
    for (void* each : Made(typeId<IFixedTickable>))
        fixedTicks.Add(static_cast<IFixedTickable*>(each));
}

void Container::Tick()
{
    ticks.Run([](ITickable& each) { each.Tick(); });
}

void Container::FixedTick()
{
    fixedTicks.Run([](IFixedTickable& each) { each.FixedTick(); });
}

void Container::End()
{
    if (std::exchange(_isEnded, true))
        return;
    const auto dispose = [](const auto& self, Container& container) -> void
    {
        for (std::size_t i = container._children.size(); i-- > 0;)
            if (i < container._children.size() && !std::exchange(container._children[i]->_isEnded, true))
                self(self, *container._children[i]);
        for (auto binding = container._bindings.rbegin(); binding != container._bindings.rend(); ++binding)
            for (const auto& contract : binding->contracts)
                if (contract.type == &typeId<IDisposable> && contract.pointer != nullptr)
                    Log::Guard([&] { static_cast<IDisposable*>(contract.pointer)->Dispose(); });
    };
    const auto free = [](const auto& self, Container& container) -> void
    {
        while (!container._children.empty())
        {
            const auto child = std::move(container._children.back());
            container._children.pop_back();
            self(self, *child);
        }
        // First all vanish, while all are still whole; then they are freed.
        for (auto object = container._owned.rbegin(); object != container._owned.rend(); ++object)
            (*object)->Vanish();
        while (!container._owned.empty())
            container._owned.pop_back();
    };
    dispose(dispose, *this); // also the children's services, which stay whole for ours until all are disposed
    free(free, *this);
}
