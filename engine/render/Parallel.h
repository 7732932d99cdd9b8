#pragma once

#include <functional>

// Calls work(0) … work(count - 1) on several threads and waits for all. The work touches nothing that others use.
void InParallel(int count, const std::function<void(int)>& work);
