#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Assets.h"
#include "game/core/constants/SkinRarity.h"
#include "game/skins/SkinsAttributes.h"

enum class SkinState
{
    LOCKED = 0,
    UNLOCKED = 1,
    SELECTED = 2
};
BOOST_DESCRIBE_ENUM(SkinState, LOCKED, UNLOCKED, SELECTED)

enum class SkinTier // how analytics sorts them
{
    none = 0,
    skin_tier1 = 1,
    skin_tier2 = 2,
    skin_tier3 = 3
};
BOOST_DESCRIBE_ENUM(SkinTier, none, skin_tier1, skin_tier2, skin_tier3)

// One look of the Ridazizu. Its id is the key of its template, of its icon and of the term with its name.
class Skin : public Asset
{
public:
    const std::string& Id() const { return _name; }
    const std::string& Description() const { return _description; } // a term
    const std::string& ShopAnimControllerName() const { return _shopAnimControllerName; }
    const std::string& DifficultyAnimatorControllerName() const { return _difficultyAnimatorControllerName; }
    SkinRarity Rarity() const { return _rarity; }
    void SetRarity(SkinRarity rarity) { _rarity = rarity; }
    SkinState State() const { return _state; }
    // Tells, also when it stays the same. False, and nothing happens, when a given id is another skin's.
    bool SetState(SkinState state, const std::string& id = {});
    void ResetSkin() { _state = _rarity == SkinRarity::DEFAULT ? SkinState::SELECTED : SkinState::LOCKED; }
    bool IsUnlocked() const { return _state != SkinState::LOCKED; }
    bool IsSelected() const { return _state == SkinState::SELECTED; }
    int SellPrice() const { return _sellPrice; } // golden apples for a second one
    SkinTier Tier() const { return _tier; }
    void TryAddSourceOfReceipt(const std::string& source);

    SkinsAttributes attributes = SkinsAttributes::None;
    std::vector<std::string> SourceOfReceipt; // restored from the save

    static Signal<Skin&>& OnSkinSelected(); // of every skin
    static Signal<Skin&>& OnSkinUnlocked();

private:
    std::string _name, _description;
    std::string _shopAnimControllerName = "RidazizuShop", _difficultyAnimatorControllerName = "RidazizuShop";
    SkinRarity _rarity = SkinRarity::UNCOMMON;
    SkinState _state = SkinState::LOCKED;
    int _sellPrice = 0;
    SkinTier _tier = SkinTier::none;
    BOOST_DESCRIBE_CLASS(Skin, (), (attributes), (),
        (_name, _description, _shopAnimControllerName, _difficultyAnimatorControllerName, _rarity, _sellPrice, _tier))
};

// Every skin that one can own, in the order in which lists show them.
class SkinsControllerData : public Asset
{
public:
    std::shared_ptr<Skin> defaultSkin; // the free one
    std::vector<std::shared_ptr<Skin>> skins;
    BOOST_DESCRIBE_CLASS(SkinsControllerData, (), (defaultSkin, skins), (), ())
};
