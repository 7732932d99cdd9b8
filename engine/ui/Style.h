#pragma once

#include "engine/render/Sprite.h"

// One look for all windows: content/uistyle.json names colours, panels and text sizes, elements refer to them.
namespace Style
{
    struct Look
    {
        Color color;
        std::shared_ptr<Sprite> sprite;
        float textSize = 32;
        bool isBold = false;
        Color shadow{0, 0, 0, 0}; // below letters
    };
    bool Has(const std::string& name);
    std::vector<std::string> List();
    const Look& Find(const std::string& name); // a plain one for an empty or unknown name
    // Inline icons of texts, by their number: <sprite=0>.
    std::shared_ptr<Sprite> GetIcon(std::size_t number);
}
