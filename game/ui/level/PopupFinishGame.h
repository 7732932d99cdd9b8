/*
 * Declares the final window's view, its controller and the click event that joins them. The view
 * only tells which button was pressed; the controller decides what follows, through references to
 * services that must outlive it.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/services/SocialNetworks.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class PopupFinishGame;
class SceneController;

namespace PopupFinishGameEvents
{
    enum class BtnType
    {
        ToMenu = 0,
        YouTube = 1,
        Insta = 2,
        Facebook = 3,
        RateUs = 4
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class PopupFinishGameView : public ViewUi<PopupFinishGame, PopupFinishGameEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    // The controller's constructor already calls this, so _bannerText has to be set by then.
    void SetBannerText(const std::string& text) { _bannerText->SetText(text); }

private:
    Ref<Button> _toMenu, _youTube, _faceBook, _insta, _rateUs;
    Ref<Text> _bannerText;
    // A new private field must be added to this list too, or code that walks the description will
    // not see it.
    BOOST_DESCRIBE_CLASS(
        PopupFinishGameView, (ScenarioView), (), (), (_toMenu, _youTube, _faceBook, _insta, _rateUs, _bannerText))
};

// The last banner. Nothing closes it but the way to the menu: the level behind it has ended.
class PopupFinishGame : public Extends<Controller<PopupFinishGameView>, PopupFinishGameEvents::IBtnClick>
{
public:
    PopupFinishGame(PopupFinishGameView& view, ::IWindowHandler& windowHandler, SceneController& sceneController,
        AnalyticProvider& analyticProvider);
    void OnEvent(EventTag<PopupFinishGameEvents::IBtnClick>, PopupFinishGameEvents::BtnType button) override;

private:
    void OnLinkClick(SocialNetworks network);

    SceneController& _sceneController;
    AnalyticProvider& _analyticProvider;
};
