/*
 * Keeps the owner list free of duplicates and dead entries.
 */
#include "game/core/pause/LockList.h"

#include <algorithm>

bool LockList::DropDead()
{
    return std::erase_if(_owners, [](const Ref<Object>& each) { return !each; }) > 0;
}

bool LockList::Take(Object* owner)
{
    DropDead();
    // Taking twice counts once, so a single Release is enough however often the owner took it.
    if (std::find(_owners.begin(), _owners.end(), owner) != _owners.end())
        return false;
    _owners.emplace_back(owner);
    return true;
}

bool LockList::Release(Object* owner)
{
    DropDead();
    return std::erase_if(_owners, [&](const Ref<Object>& each) { return each == owner; }) > 0;
}
