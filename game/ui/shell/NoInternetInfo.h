/*
 * Declares the notice about the missing connection, with a view that reports one event without
 * data and a controller that answers it by closing. The scene controller and the time manager are
 * held by reference for use in Open, so both must outlive the window.
 */
#pragma once

#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/Controller.h"

class NoInternetInfo;
class SceneController;
class Text;

namespace NoInternetInfoEvents
{
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class NoInternetInfoView : public ViewUi<NoInternetInfo, NoInternetInfoEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    // Takes the key of a term, not finished text.
    void SetDescriptionTerm(const std::string& term);

private:
    Ref<Button> _closeBtn, _okBtn;
    Ref<Text> _description;
    BOOST_DESCRIBE_CLASS(NoInternetInfoView, (ScenarioView), (), (), (_closeBtn, _okBtn, _description))
};

// Opens in place of what needs the internet.
class NoInternetInfo : public Extends<Controller<NoInternetInfoView>, NoInternetInfoEvents::ICloseBtnClick>
{
public:
    NoInternetInfo(NoInternetInfoView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        SceneController& sceneController);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<NoInternetInfoEvents::ICloseBtnClick>) override { Close(); }

private:
    TimeManager& _timeManager;
    SceneController& _sceneController;
};
