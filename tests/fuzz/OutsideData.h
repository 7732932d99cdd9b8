#pragma once

#include <string>

// The first byte chooses who reads the rest. Aborts when a reader breaks a promise.
void ReadOutsideData(const std::string& data);
