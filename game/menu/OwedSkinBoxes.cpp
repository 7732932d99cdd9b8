/*
 * Opens owed skin boxes one by one, each after the last one's window has closed.
 */
#include "game/menu/OwedSkinBoxes.h"

#include "game/skins/SkinboxOpenController.h"
#include "game/ui/framework/IWindowHandler.h"

OwedSkinBoxes::OwedSkinBoxes(DataHolder<OwedSkinBoxesData>& dataHolder, IWindowHandler& windowHandler,
    SkinboxOpenController* skinboxOpenController)
    : _dataHolder(dataHolder)
    , _windowHandler(windowHandler)
    , _skinboxOpenController(skinboxOpenController)
{
}

Task<> OwedSkinBoxes::OpenAll()
{
    if (_isOpening)
        co_await Until([this] { return !_isOpening; });
    _isOpening = true;
    while (_skinboxOpenController != nullptr && _dataHolder.Data().count > 0)
    {
        // Counted down before the opening, so the loop ends even if no window appears.
        --_dataHolder.Data().count;
        Log::Guard([this] { _skinboxOpenController->OpenSkinbox(); });
        // Gives the window a frame to begin opening before the wait asks about it.
        co_await NextFrame();
        co_await Until([this] { return !_windowHandler.IsOpenOrOpening(WindowType::OpeningSkinBoxPanel); });
    }
    _isOpening = false;
}
