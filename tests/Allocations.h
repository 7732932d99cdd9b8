#pragma once

// Counts what this thread allocates; only sanitized builds can.
namespace Allocations
{
    bool CanCount();
    long GetCount();
}
