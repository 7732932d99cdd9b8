#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Assets.h"
#include "game/skins/SkinRarity.h"

enum class SkinState
{
    LOCKED = 0,
    UNLOCKED = 1,
    SELECTED = 2
};
BOOST_DESCRIBE_ENUM(SkinState, LOCKED, UNLOCKED, SELECTED)

// One look of the Ridazizu.
class Skin : public Asset
{
public:
    const std::string& Id() const { return _name; }
    SkinRarity Rarity() const { return _rarity; }
    SkinState State() const { return _state; }
    void SetState(SkinState state);

    static Signal<Skin&>& OnSkinSelected(); // of every skin

private:
    std::string _name;
    SkinRarity _rarity = SkinRarity::UNCOMMON;
    SkinState _state = SkinState::LOCKED;
    BOOST_DESCRIBE_CLASS(Skin, (), (), (), (_name, _rarity))
};

class SkinsControllerData : public Asset
{
public:
    std::shared_ptr<Skin> defaultSkin; // the free one
    std::vector<std::shared_ptr<Skin>> skins;
    BOOST_DESCRIBE_CLASS(SkinsControllerData, (), (defaultSkin, skins), (), ())
};
