/*
 * Shows the error popup when an exception is logged. The object listens to the log from its
 * construction until Dispose.
 */
#include "game/core/flow/ExceptionsHandler.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/shell/ErrorPopupData.h"

ExceptionsHandler::ExceptionsHandler(IWindowHandler& windowHandler)
    : _windowHandler(windowHandler)
{
    Log::Written().Add(this, &ExceptionsHandler::OnLogMessageReceived);
}

void ExceptionsHandler::Dispose() { Log::Written().Remove(this, &ExceptionsHandler::OnLogMessageReceived); }

void ExceptionsHandler::OnLogMessageReceived(const Log::Message& message)
{
    // The flag covers this handler's own popup, the window handler's answer one opened elsewhere.
    if (message.level == Log::Level::Exception && !_isOpening
        && !_windowHandler.IsOpenOrOpening(WindowType::ErrorPopup))
        OpenPopup();
}

Task<> ExceptionsHandler::OpenPopup()
{
    // Set before the wait, so that an exception logged meanwhile doesn't start a second popup.
    _isOpening = true; // its own failure is told here, too
    co_await _windowHandler.OpenWindowAndWait(
        WindowType::ErrorPopup, ErrorPopupData{LocalizationTerms::POP_TEXT_ERROR_FATAL()});
    _isOpening = false;
}
