#include "tests/Allocations.h"

#include <cstddef>

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>

static thread_local long count = 0;
static void Note(const volatile void*, std::size_t) { ++count; }
static void Ignore(const volatile void*) {}

bool Allocations::CanCount()
{
    static const int isInstalled = __sanitizer_install_malloc_and_free_hooks(Note, Ignore);
    return isInstalled != 0;
}
long Allocations::GetCount() { return count; }
#else
bool Allocations::CanCount() { return false; }
long Allocations::GetCount() { return 0; }
#endif
