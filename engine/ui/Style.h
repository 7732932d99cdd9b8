#pragma once

#include "engine/render/Sprite.h"

// One look for all windows: content/uistyle.json names colours, panels and text sizes, elements refer to them.
namespace Style
{
    struct Look
    {
        Color color;
        std::shared_ptr<Sprite> sprite;
        float textSize = 0;
        bool isBold = false;
    };
    const Look* Find(const std::string& name); // null for an empty or unknown name
}
