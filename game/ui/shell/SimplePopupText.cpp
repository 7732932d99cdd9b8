/*
 * Shows a text handed over at opening and closes on either of two buttons. Open passes the text to
 * the view, and both buttons raise the same event, which closes the window and reports it.
 */
#include "game/ui/shell/SimplePopupText.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(SimplePopupTextView)

Task<> SimplePopupTextView::Initialize()
{
    OnClick(_closeBtn, [this] { Event1(); });
    OnClick(_okBtn, [this] { Event1(); });
    co_return;
}

void SimplePopupTextView::SetText(const std::string& text) { _text->SetText(text); }

SimplePopupText::SimplePopupText(
    SimplePopupTextView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void SimplePopupText::Open(const std::any& openData)
{
    // The pointer form of any_cast gives null instead of throwing when the data is empty or not
    // exactly a std::string; a const char* doesn't match. The text then stays as it was.
    if (const auto* text = std::any_cast<std::string>(&openData))
        ConcreteView.SetText(*text);
}

void SimplePopupText::OnEvent(EventTag<SimplePopupTextEvents::ICloseBtnClick>)
{
    Close();
    TellButton(_analyticProvider, Type(), ButtonId::Close);
}
