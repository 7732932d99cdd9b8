#pragma once

#include "engine/base/Records.h"

struct SpawnData;

// What is told of mini-games when content is checked: mistakes with which one couldn't be played or won.
namespace MinigameChecks
{
    void CheckLayout(const SpawnData& layout, const JsonIn& in);
}

// Of something that is laid out. What is wrong with it is returned.
template <class Data>
std::vector<std::string> ReadAdditionalData(const std::string& text, Data& data)
{
    JsonReading reading;
    reading.isStrict = true;
    Records::ReadText(text, reading, [&](const JsonIn& in) { Records::Read(in, data); });
    return reading.problems;
}
