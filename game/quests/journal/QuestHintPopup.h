/*
 * Declares a popup whose view and controller are joined by a single event with the kind of button
 * in it. The view only holds controls and simple setters. What they show and when is decided in
 * the controller, which also reads the toggle back when the popup closes.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class EnergyCellModel;
class QuestHintPopup;
class QuestHintReminderFacade;
class RewardedAdvert;
class TimeManager;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

namespace QuestHintPopupEvents
{
    // The OK button has no value of its own, as it sends Close too.
    enum class BtnType
    {
        Close = 0,
        GetHint = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class QuestHintPopupView : public ViewUi<QuestHintPopup, QuestHintPopupEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void SetBodyText(const std::string& text) { bodyText->SetText(text); }
    void SetOkButtonActive(bool isActive); // in place of the one for a hint
    void SetDontShowAgainGroupActive(bool isActive) { dontShowAgainToggle->GetObject().SetActive(isActive); }
    bool DontShowAgain() const { return dontShowAgainToggle->IsOn(); }

private:
    Ref<Button> closeButton, okButton, hintButton;
    Ref<Toggle> dontShowAgainToggle;
    Ref<Text> bodyText;
    BOOST_DESCRIBE_CLASS(
        QuestHintPopupView, (ScenarioView), (), (), (closeButton, okButton, hintButton, dontShowAgainToggle, bodyText))
};

// Offers the next hint of the quest for an advert. In the space port it shows the energy cells instead.
class QuestHintPopup : public Extends<Controller<QuestHintPopupView>, QuestHintPopupEvents::IBtnClick>
{
public:
    QuestHintPopup(QuestHintPopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        QuestHintReminderFacade& reminder, RewardedAdvert& rewardedAdvert,
        GameScripts::Configs::IConfigHolder& configHolder, EnergyCellModel* energyCellModel,
        AnalyticProvider& analyticProvider);
    void Open(const std::any&) override;
    void OnClose() override;
    void OnEvent(EventTag<QuestHintPopupEvents::IBtnClick>, QuestHintPopupEvents::BtnType button) override;

private:
    // Can outlast the opening that started it, so code after its wait has to ask whether the popup
    // is open.
    Task<> OnHintClick();
    void GiveHint();
    void OnCloseClick();

    TimeManager& _timeManager;
    QuestHintReminderFacade& _reminder;
    RewardedAdvert& _rewardedAdvert;
    GameScripts::Configs::IConfigHolder& _configHolder;
    // May be null. GiveHint chooses by it: with a model it highlights the cells, without one it
    // buys a hint from the reminder.
    EnergyCellModel* _energyCellModel; // in the space port
    AnalyticProvider& _analyticProvider;
    bool _hintPurchased = false; // in this opening
};
