#pragma once

#include "game/ui/framework/Controller.h"

class PopupText;
class Text;

// What `PopupText` opens with, unless it is a plain text.
struct PopupTextData
{
    std::string Text; // empty: the label stays as it was
    bool ShowBackground = false;
    bool CloseWidthClick = false;
    int TextPositionY = 180;
    std::function<void()> OnClose = {}; // this message has ended
    int Duration = 0; // milliseconds; 0: as long as the last one
};

namespace PopupTextEvents
{
    struct IBackgroundClick : IEvent<IBackgroundClick>
    {
    };
}

class PopupTextView : public ViewUi<PopupText, PopupTextEvents::IBackgroundClick>
{
public:
    Task<> Initialize() override;
    void SetTextPositionY(int y);
    void SetText(const std::string& text);
    void ShowShadow(bool isShown);

private:
    Ref<Text> _popupText;
    Ref<Button> background;
    BOOST_DESCRIBE_CLASS(PopupTextView, (ScenarioView), (), (), (_popupText, background))
};

// One short message over the level; it closes by itself.
class PopupText : public Extends<Controller<PopupTextView>, PopupTextEvents::IBackgroundClick>
{
public:
    using Extends::Extends;
    void Open(const std::any& openData) override; // while one is shown: that message has ended
    void OnEvent(EventTag<PopupTextEvents::IBackgroundClick>) override;

private:
    Task<> AutoClose();

    int _disablingTimeMilliseconds = 3000;
    PopupTextData _popupTextData;
};
