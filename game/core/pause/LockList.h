#pragma once

#include "engine/base/Object.h"

// Who holds a lock: each owner at most once, held weakly and told apart by identity. An owner that died without
// releasing counts until the next search passes over it.
class LockList
{
public:
    bool Take(Object* owner); // false: holds it already
    bool Release(Object* owner); // false: doesn't hold it
    void Clear() { _owners.clear(); }
    bool IsEmpty() const { return _owners.empty(); }
    std::size_t GetCount() const { return _owners.size(); }
    bool DropDead(); // true: there were some

private:
    std::vector<Ref<Object>> _owners;
};
