/*
 * Listens to the log and opens an error popup when an exception is written. Dispose has to end the
 * subscription, or the log would call a handler that is gone.
 */
#include "game/ui/shell/ExceptionsHandler.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/ErrorPopupData.h"

namespace
{
    constexpr double secondsToTell = 1; // until the log has surely heard why the popup didn't open
}

ExceptionsHandler::ExceptionsHandler(IWindowHandler& windowHandler)
    : _windowHandler(windowHandler)
{
    Log::Written().Add(this, &ExceptionsHandler::OnLogMessageReceived);
}

void ExceptionsHandler::Dispose() { Log::Written().Remove(this, &ExceptionsHandler::OnLogMessageReceived); }

void ExceptionsHandler::OnLogMessageReceived(const Log::Message& message)
{
    if (message.level == Log::Level::Exception && !_isAsking && !_windowHandler.IsOpenOrOpening(WindowType::ErrorPopup))
        ShowPopup();
}

Task<> ExceptionsHandler::ShowPopup()
{
    // Set before the first wait, because an exception logged while the popup opens comes straight
    // back to OnLogMessageReceived.
    _isAsking = true;
    const bool isOpen = co_await _windowHandler.OpenWindowAndWait(
        WindowType::ErrorPopup, ErrorPopupData{LocalizationTerms::POP_TEXT_ERROR_FATAL()});
    // If the popup failed to open, its own failure may reach the log a little later and would
    // otherwise ask for the popup again.
    if (!isOpen)
        co_await RealSeconds(secondsToTell);
    _isAsking = false;
}
