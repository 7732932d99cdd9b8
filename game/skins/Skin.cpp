#include "game/skins/Skin.h"

#include "game/skins/SkinsController.h"

REGISTER_ASSET(Skin, "settings/skins")
REGISTER_ASSET(SkinsControllerData, "settings/skinlists")

Signal<Skin&>& Skin::OnSkinSelected()
{
    static Signal<Skin&> selected;
    return selected;
}

void Skin::SetState(SkinState state)
{
    _state = state;
    if (state == SkinState::SELECTED)
        OnSkinSelected().Raise(*this);
}

std::shared_ptr<Skin> SkinsController::GetSkin(const std::string& id) const
{
    for (const auto& skin : _data.skins)
        if (skin != nullptr && skin->Id() == id)
            return skin;
    return nullptr;
}

bool SkinsController::IsSkinLocked(const std::string& id) const
{
    const auto skin = GetSkin(id);
    return skin != nullptr && skin->State() == SkinState::LOCKED;
}

std::shared_ptr<Skin> SkinsController::GetSelectedSkin()
{
    for (const std::shared_ptr<Skin>& skin : _data.skins)
        if (skin != nullptr && skin->State() == SkinState::SELECTED)
            return skin;
    if (_data.defaultSkin != nullptr)
        _data.defaultSkin->SetState(SkinState::SELECTED);
    return _data.defaultSkin;
}
