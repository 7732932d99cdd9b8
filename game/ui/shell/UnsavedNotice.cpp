#include "game/ui/shell/UnsavedNotice.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/data/storage/RegistryHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/shell/ErrorPopupData.h"

namespace
{
    constexpr double secondsToNextTry = 1; // while scenes change there may be nobody to show it
}

UnsavedNotice::UnsavedNotice(RegistryHolder& registryHolder, IWindowHandler& windowHandler)
    : _windowHandler(windowHandler)
{
    registryHolder.SavesRefused.Add(this, [this] { Show(); });
}

Task<> UnsavedNotice::Show()
{
    while (!co_await _windowHandler.OpenWindowAndWait(
        WindowType::ErrorPopup, ErrorPopupData{LocalizationTerms::POP_TEXT_NOT_SAVED()}))
        co_await RealSeconds(secondsToNextTry);
}
