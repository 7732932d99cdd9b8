/*
 * Declares a small message window: the controller takes its text from the opening data, and the
 * view reports back with a single event.
 */
#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class SimplePopupText;
class Text;
namespace SimplePopupTextEvents
{
    // Carries no data, so the controller can't tell the close button from the OK button.
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class SimplePopupTextView : public ViewUi<SimplePopupText, SimplePopupTextEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    void SetText(const std::string& text);

private:
    Ref<Text> _text;
    Ref<Button> _closeBtn, _okBtn;
    BOOST_DESCRIBE_CLASS(SimplePopupTextView, (ScenarioView), (), (), (_text, _closeBtn, _okBtn))
};

// One message with a button. Opened with its text.
class SimplePopupText : public Extends<Controller<SimplePopupTextView>, SimplePopupTextEvents::ICloseBtnClick>
{
public:
    SimplePopupText(SimplePopupTextView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    // Expects a std::string in openData; other types are ignored.
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SimplePopupTextEvents::ICloseBtnClick>) override;

private:
    AnalyticProvider& _analyticProvider;
};
