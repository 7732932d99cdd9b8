#pragma once

#include "game/skins/selector/SelectSkinData.h"

#include <functional>

// What the window SkinSelectorTopBar opens with; nothing: the hunter's skins.
struct SkinSelectorTopBarPopupData
{
    SelectSkinTab StartTab = SelectSkinTab::NeighbourSkin;
    std::function<void()> OnCLose; // may be none
};
