#include "game/skins/HouseSkins.h"

REGISTER_ASSET(HouseSkinSettingsSO, "settings/houseskins")

HouseSkinData HouseSkinSettingsSO::GetSkinById(const std::string& id) const
{
    const auto found = std::find_if(_skins.begin(), _skins.end(), [&](const auto& each) { return each.id == id; });
    return found == _skins.end() ? HouseSkinData() : *found;
}
