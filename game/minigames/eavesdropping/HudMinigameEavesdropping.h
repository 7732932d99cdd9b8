/*
 * Pairs the window of the eavesdropping game with its controller. The view holds the widgets and
 * offers small setters, and knows neither the facade nor the provider. The controller holds both
 * and translates between them and the view.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/ui/framework/Controller.h"

// Declared ahead because the view names its controller as a template argument, while the
// controller in turn is built on the view.
class HudMinigameEavesdropping;

namespace HudMinigameEavesdroppingEvents
{
    enum class BtnType
    {
        Pause = 0
    };
    // One event serves the buttons of this window, and its BtnType tells which was clicked.
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class HudMinigameEavesdroppingView : public ViewUi<HudMinigameEavesdropping, HudMinigameEavesdroppingEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void SetHealthLabel(const std::string& text);
    void ShowEndPanel(const std::string& text);
    void HideEndPanel() { _endPanel->SetActive(false); }
    // A null icon is a normal value: the facade sends it between talks.
    void SetMemberIcon(const std::shared_ptr<Sprite>& icon) { _memberImage->SetSprite(icon ? icon : _questionIcon); }
    void SetProgress(float value) { _progressBar->SetValue(value); } // percent

private:
    Ref<Text> _healthLabel;
    Ref<Image> _memberImage;
    std::shared_ptr<Sprite> _questionIcon;
    Ref<SceneObject> _endPanel;
    Ref<Text> _endPanelText;
    Ref<Button> _pauseButton;
    // Its range is set to 0 to 100 in Initialize, which matches the provider's percent.
    Ref<Slider> _progressBar;
    BOOST_DESCRIBE_CLASS(HudMinigameEavesdroppingView, (ScenarioView), (), (),
        (_healthLabel, _memberImage, _questionIcon, _endPanel, _endPanelText, _pauseButton, _progressBar))
};

class HudMinigameEavesdropping
    : public Extends<Controller<HudMinigameEavesdroppingView>, HudMinigameEavesdroppingEvents::IBtnClick>
{
public:
    HudMinigameEavesdropping(HudMinigameEavesdroppingView& view, IWindowHandler& windowHandler,
        MinigameEavesdroppingFacade& facade, MinigameEavesdroppingDataProvider& dataProvider);
    void Open(const std::any& openData) override;
    void OnEvent(
        EventTag<HudMinigameEavesdroppingEvents::IBtnClick>, HudMinigameEavesdroppingEvents::BtnType button) override;

private:
    void OnEndGameShown(EndGameReason reason);
    MinigameEavesdroppingFacade& _facade;
    MinigameEavesdroppingDataProvider& _dataProvider;
};
