#include "game/skins/Skin.h"

REGISTER_ASSET(Skin, "settings/skins")
REGISTER_ASSET(SkinsControllerData, "settings/skinlists")

Signal<Skin&>& Skin::OnSkinSelected()
{
    static Signal<Skin&> selected;
    return selected;
}

Signal<Skin&>& Skin::OnSkinUnlocked()
{
    static Signal<Skin&> unlocked;
    return unlocked;
}

bool Skin::SetState(SkinState state, const std::string& id)
{
    if (!id.empty() && id != _name)
        return false;
    _state = state;
    if (state == SkinState::SELECTED)
        OnSkinSelected().Raise(*this);
    else if (state == SkinState::UNLOCKED)
        OnSkinUnlocked().Raise(*this);
    return true;
}

void Skin::TryAddSourceOfReceipt(const std::string& source)
{
    if (std::find(SourceOfReceipt.begin(), SourceOfReceipt.end(), source) == SourceOfReceipt.end())
        SourceOfReceipt.push_back(source);
}
