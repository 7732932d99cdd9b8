#include "engine/base/Object.h"

#include "engine/frame/Frame.h"

#include <cstdio>
#include <cstdlib>
#include <string>
#include <utility>

void ThrowEmptyRef(const char* function)
{
    const std::string text = function; // "... [T = Door]"
    const std::size_t start = text.find("T = ") + 4;
    throw std::logic_error("no " + text.substr(start, text.size() - 1 - start) + " there: it is gone or was never set");
}

Object::~Object()
{
    // On the stack or a member by value: what the waiting tasks would clean up is already destroyed.
    if (!_gone && _life != nullptr)
        for (const auto& work : _life->works)
            if (const auto alive = work.lock(); alive != nullptr && alive->frame != nullptr)
            {
                std::fputs("an object with waiting tasks must be freed by delete, or Vanish() first\n", stderr);
                std::abort();
            }
    Vanish();
}

void Object::operator delete(Object* object, std::destroying_delete_t)
{
    void* memory = dynamic_cast<void*>(object);
    object->Vanish();
    object->~Object();
    ::operator delete(memory);
}

void Object::Vanish()
{
    if (_gone)
        return;
    _gone = true;
    if (_life == nullptr)
        return;
    _life->object = nullptr;
    for (const auto& work : std::exchange(_life->works, {}))
        if (const auto alive = work.lock())
            alive->Drop();
}

const std::shared_ptr<Life>& Object::GetLife() const
{
    if (_life == nullptr)
        _life = std::make_shared<Life>(Life{_gone ? nullptr : const_cast<Object*>(this), {}});
    return _life;
}
