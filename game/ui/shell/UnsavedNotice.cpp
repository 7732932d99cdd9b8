/*
 * Waits for RegistryHolder to signal refused saves and then opens an error window, trying again
 * each second until the window handler reports success.
 */
#include "game/ui/shell/UnsavedNotice.h"

#include "engine/platform/Device.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/storage/RegistryHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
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
    // Less than one megabyte free points to a full disk; with more, the folder is named as the
    // trouble. The text is chosen once and kept for the retries.
    const std::string text = Device::GetFreeSpaceMegabytes() < 1 ? LocalizationTerms::POP_TEXT_NOT_SAVED()
                                                                 : LocalizationTerms::POP_TEXT_NOT_SAVED_FOLDER();
    while (!co_await _windowHandler.OpenWindowAndWait(WindowType::ErrorPopup, ErrorPopupData{text}))
        co_await RealSeconds(secondsToNextTry);
}
