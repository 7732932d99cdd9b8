#pragma once

#include "engine/scene/Assets.h"

// What is made of the content, once: again only for other content, as tests have it. Each place keeps its own.
template <class Make>
const auto& Remember(Make make)
{
    static std::filesystem::path readFrom;
    static decltype(make()) value;
    if (std::exchange(readFrom, Assets::GetRoot()) != Assets::GetRoot())
        value = make();
    return value;
}
