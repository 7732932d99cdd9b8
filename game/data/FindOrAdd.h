#pragma once

#include "engine/base/Records.h"

// For saved lists whose entries are told apart by one field:
//     FindOrAdd(elements, &LockSavedDataElement::uid, uid).isUnlocked = true;
template <class Entry, class Key>
Entry* FindEntry(std::vector<Entry>& entries, Key Entry::*field, const std::type_identity_t<Key>& key)
{
    const auto found
        = std::find_if(entries.begin(), entries.end(), [&](const Entry& each) { return each.*field == key; });
    return found == entries.end() ? nullptr : &*found;
}

template <class Entry, class Key>
Entry& FindOrAdd(std::vector<Entry>& entries, Key Entry::*field, const std::type_identity_t<Key>& key)
{
    if (Entry* found = FindEntry(entries, field, key))
        return *found;
    Entry& added = entries.emplace_back();
    added.*field = key;
    return added;
}
