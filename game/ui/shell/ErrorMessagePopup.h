#pragma once

#include "game/ui/framework/Controller.h"

class Text;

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
    using Extends::Extends;
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<ErrorPopupEvents::ICloseBtnClick>) override { Finish(); }
    void OnEvent(EventTag<ErrorPopupEvents::IGotItBtnClick>) override { Finish(); }

private:
    void Finish();
    std::function<void()> _closeCallback;
};
