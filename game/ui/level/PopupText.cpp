/*
 * Shows a short message and closes it after a delay, or earlier by a click on the background if
 * the message allows it. Open accepts a plain string or a PopupTextData, applies it to the view
 * and starts AutoClose as part of that opening.
 */
#include "game/ui/level/PopupText.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(PopupTextView)

Task<> PopupTextView::Initialize()
{
    background->clicked.Add(this, [this] { Event1(); });
    co_return;
}

void PopupTextView::SetTextPositionY(int y) { _popupText->GetRectTransform().SetAnchoredPosition({0, float(y)}); }

void PopupTextView::SetText(const std::string& text) { _popupText->SetText(text); }

void PopupTextView::ShowShadow(bool isShown) { background->GetObject().SetActive(isShown); }

void PopupText::Open(const std::any& openData)
{
    // A plain string resets the other fields to their defaults, so no position, callback or click
    // rule is left from the message before.
    if (const auto* text = std::any_cast<std::string>(&openData))
        _popupTextData = {*text};
    else if (const auto* data = std::any_cast<PopupTextData>(&openData))
        _popupTextData = *data;
    else
        _popupTextData = {};
    if (_popupTextData.OnClose)
        Opening.AtEnd(_popupTextData.OnClose);
    // The time is remembered between messages: after one with 1500, a message with 0 also stays
    // for 1.5 seconds. Before any is given it is 3000.
    if (_popupTextData.Duration > 0)
        _disablingTimeMilliseconds = _popupTextData.Duration;
    ConcreteView.SetTextPositionY(_popupTextData.TextPositionY);
    if (!_popupTextData.Text.empty())
        ConcreteView.SetText(_popupTextData.Text);
    ConcreteView.ShowShadow(_popupTextData.ShowBackground);
    Opening.Run(AutoClose());
}

Task<> PopupText::AutoClose()
{
    co_await RealSeconds(_disablingTimeMilliseconds / 1000.0);
    Close();
}

void PopupText::OnEvent(EventTag<PopupTextEvents::IBackgroundClick>)
{
    if (_popupTextData.CloseWidthClick)
        Close();
}
