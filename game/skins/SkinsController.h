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
    std::shared_ptr<Skin> GetSkin(const std::string& id) const; // null: there is none
    bool IsSkinLocked(const std::string& id) const; // false for a skin that there isn't

private:
    SkinsControllerData& _data;
};
