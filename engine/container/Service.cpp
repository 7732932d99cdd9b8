#include "engine/container/Service.h"

#include "engine/container/Container.h"

ServiceSlot::ServiceSlot(ServiceUser* user, const TypeId& type, std::string_view identifier, bool isOptional)
    : _type(type)
    , _identifier(identifier)
    , _isOptional(isOptional)
{
    ServiceSlot** end = &user->_first;
    while (*end != nullptr)
        end = &(*end)->_next;
    *end = this;
}

void ServiceUser::TakeServices(Container& container)
{
    for (ServiceSlot* slot = _first; slot != nullptr; slot = slot->_next)
        slot->_service = slot->_isOptional ? container.FindService(slot->_type, slot->_identifier)
                                           : container.GetService(slot->_type, slot->_identifier);
}
