/*
 * Declares the error window, whose view shows a text and whose controller remembers what to call
 * on dismissal. The two buttons raise separate events, so the controller can tell them apart when
 * it reports the click.
 */
#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class Text;
// This declaration is enough to pass a ButtonId by value; code that names its values needs the
// full definition.
enum class ButtonId;

class ErrorMessagePopup;
namespace ErrorPopupEvents
{
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
    struct IGotItBtnClick : IEvent<IGotItBtnClick>
    {
    };
}

class ErrorMessagePopupView
    : public ViewUi<ErrorMessagePopup, ErrorPopupEvents::ICloseBtnClick, ErrorPopupEvents::IGotItBtnClick>
{
public:
    Task<> Initialize() override;
    void Show(const std::string& message);

private:
    Ref<Button> _closeBtn, _gotItBtn;
    Ref<Graphic> _tint;
    Ref<SceneObject> _windowRoot;
    Ref<Text> _text;
    BOOST_DESCRIBE_CLASS(
        ErrorMessagePopupView, (ScenarioView), (), (), (_closeBtn, _gotItBtn, _tint, _windowRoot, _text))
};

// `ErrorPopup`, opened with an ErrorPopupData. It doesn't pause the game.
class ErrorMessagePopup : public Extends<Controller<ErrorMessagePopupView>, ErrorPopupEvents::ICloseBtnClick,
                              ErrorPopupEvents::IGotItBtnClick>
{
public:
    ErrorMessagePopup(ErrorMessagePopupView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<ErrorPopupEvents::ICloseBtnClick>) override;
    void OnEvent(EventTag<ErrorPopupEvents::IGotItBtnClick>) override;

private:
    // The common end of both buttons: closes the window, runs the callback and reports the button.
    void Finish(ButtonId button);
    AnalyticProvider& _analyticProvider;
    // Empty when there is nothing to call; it holds for one opening.
    std::function<void()> _closeCallback;
};
