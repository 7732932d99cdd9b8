#pragma once

#include "engine/container/TypeId.h"

#include <cstddef>

class Container;
class ServiceSlot;

// Base of components and graph nodes: what they name as Service is there before their Inject and before they wake.
class ServiceUser
{
public:
    ServiceUser() = default;
    ServiceUser(const ServiceUser&) = delete;
    void TakeServices(Container& container); // throws when one is missing, and names it

private:
    friend class ServiceSlot;
    ServiceSlot* _first = nullptr;
};

class ServiceSlot
{
public:
    ServiceSlot(const ServiceSlot&) = delete;

protected:
    ServiceSlot(ServiceUser* user, const TypeId& type, std::string_view identifier, bool isOptional);
    void* _service = nullptr;

private:
    friend class ServiceUser;
    const TypeId& _type;
    std::string_view _identifier;
    ServiceSlot* _next = nullptr;
    bool _isOptional;
};

// A member that the container fills: Service<InputSystem> _input{this}; or, for what is bound under an identifier,
// Service<MultiTriggerZone> _yard{this, "Yard"}; T may be merely declared. Without the service its user never wakes.
template <class T>
class Service : public ServiceSlot
{
public:
    explicit Service(ServiceUser* user, std::string_view identifier = {})
        : ServiceSlot(user, typeId<T>, identifier, false)
    {
    }
    T* Get() const { return static_cast<T*>(_service); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    operator T&() const { return *Get(); }
};

// One that a level may lack: ask before use, if (_player) …
template <class T>
class OptionalService : public ServiceSlot
{
public:
    explicit OptionalService(ServiceUser* user, std::string_view identifier = {})
        : ServiceSlot(user, typeId<T>, identifier, true)
    {
    }
    T* Get() const { return static_cast<T*>(_service); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return _service != nullptr; }
    bool operator==(std::nullptr_t) const { return _service == nullptr; }
};
