#pragma once

#include "game/ui/framework/WindowType.h"

#include <algorithm>
#include <iterator>

namespace ShopWindows
{
    // Records from outside name windows: these may be opened, since they only sell or inform.
    inline bool CanLeadTo(WindowType type)
    {
        constexpr WindowType windows[] = {WindowType::Shop, WindowType::AdsSaleInfo, WindowType::SkinBoxesInfo,
            WindowType::SkinsCatalog, WindowType::HouseSkin, WindowType::CitySkinShopMain,
            WindowType::CitySkinBundleShop, WindowType::BaseOfferPopup, WindowType::DoubleOfferPopup};
        return std::find(std::begin(windows), std::end(windows), type) != std::end(windows);
    }
}
