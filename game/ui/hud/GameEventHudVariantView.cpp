/*
 * Shows an event's icon with its red dot and its countdown. The timer is made on waking and kept,
 * while the no-internet disabler for the button is made at each OnPop and released at OnPush.
 */
#include "game/ui/hud/GameEventHudVariantView.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/shell/NoInternetDisabler.h"
#include "game/ui/shell/feedback/UiTimerController.h"

REGISTER_COMPONENT(GameEventHudVariantView)

GameEventHudVariantView::GameEventHudVariantView() = default;
// Defined here because the unique_ptr members need the complete types to delete them, and the
// header only declares those.
GameEventHudVariantView::~GameEventHudVariantView() = default;

void GameEventHudVariantView::OnWake()
{
    View::OnWake();
    SetNotifier(true);
    if (labelTimer)
    {
        _timerController = std::make_unique<UiTimerController>(*labelTimer);
        _timerController->SetTimeHelper(*_timeHelper);
    }
}

void GameEventHudVariantView::OnPop()
{
    View::OnPop();
    auto& area = *RectTransform::Of(GetObject());
    area.SetSizeDelta({});
    area.SetAnchoredPosition({});
    _noInternetDisablerUI = _noInternetDisablerFactory->Create(button->GetObject(), *button, 2.5f, true);
}

void GameEventHudVariantView::OnPush()
{
    _noInternetDisablerUI.reset();
    View::OnPush();
}

void GameEventHudVariantView::SetEndTimer(DateTime end)
{
    if (_timerController != nullptr)
        _timerController->StartTimer(end, 1);
}

void GameEventHudVariantView::SetOpacity(float opacity)
{
    if (canvasGroup)
        canvasGroup->SetAlpha(opacity);
}
