#include "game/items/CrabGun.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/ItemType.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CrabGun)

void CrabGun::Fire() { _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::CRAB_GUN_USE_TEXT()); }
