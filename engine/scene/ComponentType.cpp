#include "engine/scene/ComponentType.h"

static std::vector<const ComponentType*>& Types()
{
    static std::vector<const ComponentType*> types;
    return types;
}

bool ComponentType::Register(const ComponentType& type)
{
    Types().push_back(&type);
    return true;
}

const std::vector<const ComponentType*>& ComponentType::All() { return Types(); }

const ComponentType* ComponentType::Find(std::string_view name)
{
    static const std::unordered_map<std::string_view, const ComponentType*> byName = []
    {
        std::unordered_map<std::string_view, const ComponentType*> names;
        for (const ComponentType* type : Types())
            names[type->name.substr(type->name.rfind(':') + 1)] = type; // content names no namespace
        return names;
    }();
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}
