#pragma once

#include "game/skins/Skin.h"

// Knows which skin the Ridazizu wears.
class SkinsController : public Object
{
public:
    explicit SkinsController(SkinsControllerData& data)
        : _data(data)
    {
    }
    std::shared_ptr<Skin> GetSelectedSkin();

private:
    SkinsControllerData& _data;
};
