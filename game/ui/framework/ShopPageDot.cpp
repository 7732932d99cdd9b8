/*
 * Shows whether a dot is selected by switching its selected image on or off, and leaves the
 * default image as it is.
 */
#include "game/ui/framework/ShopPageDot.h"

#include "engine/ui/Graphic.h"

REGISTER_COMPONENT(ShopPageDot)

void ShopPageDot::Highlight(bool isSelected) { _imgSelected->SetEnabled(isSelected); }
