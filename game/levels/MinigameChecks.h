#pragma once

class JsonIn;
struct SpawnData;

// What is told of mini-games when content is checked: mistakes with which one couldn't be played or won.
namespace MinigameChecks
{
    void CheckLayout(const SpawnData& layout, const JsonIn& in);
}
