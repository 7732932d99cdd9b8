/*
 * Reads and changes the saved state of locks by uid, and can write an opening out at once.
 */
#include "game/level/locks/LockDataHolder.h"

#include "game/data/FindOrAdd.h"

void LockDataHolder::SaveLock(const std::string& uid, bool isUnlocked)
{
    // An existing record is changed, not doubled.
    FindOrAdd(Data().elements, &LockSavedDataElement::uid, uid).isUnlocked = isUnlocked;
}

void LockDataHolder::SaveOpenAtOnce(const std::string& uid)
{
    if (uid.empty())
        return;
    SaveLock(uid, true);
    _registryHolder.SaveChanges(); // with the registry, which tells where the newest record is
}

bool LockDataHolder::IsUnlocked(const std::string& uid)
{
    // A uid without a record counts as locked.
    const auto* saved = FindEntry(Data().elements, &LockSavedDataElement::uid, uid);
    return saved != nullptr && saved->isUnlocked;
}
