/*
 * Shows an error message and calls back once the player dismisses it. Both buttons end in Finish
 * and differ just in the ButtonId that is reported.
 */
#include "game/ui/shell/ErrorMessagePopup.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/shell/ErrorPopupData.h"

REGISTER_COMPONENT(ErrorMessagePopupView)

Task<> ErrorMessagePopupView::Initialize()
{
    OnClick(_closeBtn, [this] { Event1(); });
    OnClick(_gotItBtn, [this] { Event2(); });
    co_return;
}

void ErrorMessagePopupView::Show(const std::string& message)
{
    _text->SetText(message);
    UiScenarioHelper::ScaleFadeIn(*_tint, *_windowRoot, Const::PopupFadeInOutTime);
}

ErrorMessagePopup::ErrorMessagePopup(
    ErrorMessagePopupView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void ErrorMessagePopup::Open(const std::any& openData)
{
    const auto* data = std::any_cast<ErrorPopupData>(&openData);
    // Set at every opening, even to nothing, so that a callback from an earlier error can't be
    // called for this one.
    _closeCallback = data == nullptr ? nullptr : data->CallBack;
    ConcreteView.Show(data == nullptr ? "Something went wrong" : data->ErrorMessage);
}

void ErrorMessagePopup::OnEvent(EventTag<ErrorPopupEvents::ICloseBtnClick>) { Finish(ButtonId::Close); }

void ErrorMessagePopup::OnEvent(EventTag<ErrorPopupEvents::IGotItBtnClick>) { Finish(ButtonId::GotIt); }

void ErrorMessagePopup::Finish(ButtonId button)
{
    // Taken out before closing, so it runs at most once. The callback may also open this popup
    // again: the new callback is then stored in an empty member and isn't wiped afterwards.
    const auto callback = std::exchange(_closeCallback, nullptr);
    Close();
    if (callback)
        callback();
    TellButton(_analyticProvider, Type(), button);
}
