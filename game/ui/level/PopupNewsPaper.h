#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class AlienTabletController;
class AnalyticProvider;
class PopupNewsPaper;

namespace PopupNewsPaperEvents
{
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class PopupNewsPaperView : public ViewUi<PopupNewsPaper, PopupNewsPaperEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void SetNewsPaperText(const std::string& text) { _newspapreText->SetText(text); }

private:
    Ref<Text> _newspapreText;
    Ref<Button> _closePanel, _closeBtn;
    BOOST_DESCRIBE_CLASS(PopupNewsPaperView, (ScenarioView), (), (), (_newspapreText, _closePanel, _closeBtn))
};

// A page to read. It opens with a std::pair of the text's term and a std::function<void()> for its end; whoever closes
// it, the player puts his tablet away.
class PopupNewsPaper : public Extends<Controller<PopupNewsPaperView>, PopupNewsPaperEvents::IBtnClick>
{
public:
    PopupNewsPaper(PopupNewsPaperView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider,
        AlienTabletController* alienTabletController);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<PopupNewsPaperEvents::IBtnClick>) override { Close(); }

private:
    AnalyticProvider& _analyticProvider;
    AlienTabletController* _alienTabletController;
    std::function<void()> _newspaperClosed;
};
