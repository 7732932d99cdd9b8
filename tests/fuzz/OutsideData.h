#pragma once

#include <string>
#include <vector>

// The first byte chooses who reads the rest. Aborts when a reader breaks a promise.
void ReadOutsideData(const std::string& data);

// One file of each folder and each single file under content/. The first byte 3 reads content, the second chooses which
// kind: its place in this list.
std::vector<std::string> ListContentKinds();
