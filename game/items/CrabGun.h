#pragma once

#include "game/items/BackpackItem.h"
#include "game/items/IGunItem.h"
#include "game/player/hands/HeldItem.h"

struct IWindowHandler;

// Fires nothing here: it says where it belongs.
class CrabGun : public BackpackItem, public IGunItem, public ISpecialButtonStateHandler
{
public:
    const std::string& ItemId() const override { return BackpackItem::ItemId(); }
    void Fire() override;
    void GetSpecialButtonParameters(SceneObject*, SpecialButtonStates& state, Color&) override
    {
        state = SpecialButtonStates::Fire;
    }

private:
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(CrabGun, (BackpackItem), (), (), ())
};
