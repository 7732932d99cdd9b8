/*
 * Declares the saved lock records and their holder, which finds them by uid and clears them when
 * game progress is reset.
 */
#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"

// Which locks of the levels are open.
struct LockSavedDataElement
{
    std::string uid;
    // A record starts as locked until SaveLock sets it.
    bool isUnlocked = false;
    bool operator==(const LockSavedDataElement&) const = default;
};
BOOST_DESCRIBE_STRUCT(LockSavedDataElement, (), (uid, isUnlocked))
struct LockSavedData
{
    std::vector<LockSavedDataElement> elements;
    bool operator==(const LockSavedData&) const = default;
};
BOOST_DESCRIBE_STRUCT(LockSavedData, (), (elements))

class LockDataHolder : public Extends<DataHolder<LockSavedData>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    // Changes the record without asking the registry to write, as SaveOpenAtOnce does.
    void SaveLock(const std::string& uid, bool isUnlocked);
    void SaveOpenAtOnce(const std::string& uid); // written before its key is gone
    bool IsUnlocked(const std::string& uid);
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Clear(); }
};
