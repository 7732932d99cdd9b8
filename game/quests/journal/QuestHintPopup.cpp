/*
 * Runs a popup that gives a hint once an advert has been watched. The view reduces its three
 * buttons to two kinds of click, and the controller either closes or starts OnHintClick. That
 * waits for the advert and goes on to GiveHint, which must work whether the popup is still open or
 * not. _hintPurchased, reset by Open, records whether this opening has already given its hint.
 */
#include "game/quests/journal/QuestHintPopup.h"

#include "engine/texts/Localisation.h"
#include "game/core/pause/TimeManager.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/quests/engine/QuestHintReminderFacade.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/PopupText.h"

using namespace QuestHintPopupEvents;

REGISTER_COMPONENT(QuestHintPopupView)

Task<> QuestHintPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeButton, [this] { Event1(BtnType::Close); });
    // Sends the same event as the close button. OnCloseClick tells the two cases apart by
    // _hintPurchased.
    OnClick(okButton, [this] { Event1(BtnType::Close); });
    OnClick(hintButton, [this] { Event1(BtnType::GetHint); });
}

// Exactly one of the two buttons is active after a call.
void QuestHintPopupView::SetOkButtonActive(bool isActive)
{
    okButton->GetObject().SetActive(isActive);
    hintButton->GetObject().SetActive(!isActive);
}

QuestHintPopup::QuestHintPopup(QuestHintPopupView& view, ::IWindowHandler& windowHandler, TimeManager& timeManager,
    QuestHintReminderFacade& reminder, RewardedAdvert& rewardedAdvert,
    GameScripts::Configs::IConfigHolder& configHolder, EnergyCellModel* energyCellModel,
    AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
    , _reminder(reminder)
    , _rewardedAdvert(rewardedAdvert)
    , _configHolder(configHolder)
    , _energyCellModel(energyCellModel)
    , _analyticProvider(analyticProvider)
{
}

void QuestHintPopup::Open(const std::any&)
{
    Opening.Pause(_timeManager);
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    // The flag, the text and the buttons are set back here, since an earlier opening may have left
    // its hint in them.
    _hintPurchased = false;
    ConcreteView.SetBodyText(Localisation::Get("POPUP_TAKE_HINT"));
    ConcreteView.SetOkButtonActive(false);
    ConcreteView.SetDontShowAgainGroupActive(_configHolder.QuestsConfigs().hintReminderDontShowAgainEnabled);
}

void QuestHintPopup::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    if (button == BtnType::GetHint)
        OnHintClick();
    else
        OnCloseClick();
}

Task<> QuestHintPopup::OnHintClick()
{
    TellButton(_analyticProvider, Type(), ButtonId::Hint);
    // The popup can be closed during this wait. A hint that was paid for is still given, but the
    // message of failure is only for a popup that is still open.
    if (co_await _rewardedAdvert.Watch(*this, AdPlacement::detective_hint, RewardedState::QuestHintReminderPopup))
        GiveHint();
    else if (Opening.IsOpen())
        WindowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::TRY_LATER());
}

void QuestHintPopup::GiveHint()
{
    _hintPurchased = true;
    if (_energyCellModel != nullptr)
    {
        // Returns before the reminder is asked, so no quest hint is used up here.
        _energyCellModel->ShowHighlightEnergyCells();
        return Opening.IsOpen() ? Close() : void();
    }
    const std::string term = _reminder.PurchaseNextHint();
    const std::vector<std::string> parameters = _reminder.GetHintParameters();
    const std::string hint = Localisation::Format(Localisation::Get(term), {parameters.begin(), parameters.end()});
    if (!Opening.IsOpen()) // closed while the advert ran
        return WindowHandler.OpenWindow(WindowType::PopupText, hint);
    ConcreteView.SetBodyText(hint);
    ConcreteView.SetOkButtonActive(true);
}

void QuestHintPopup::OnCloseClick()
{
    // Closing after the hint was given isn't reported as a press of Close.
    if (!_hintPurchased)
        TellButton(_analyticProvider, Type(), ButtonId::Close);
    Close();
}

void QuestHintPopup::OnClose()
{
    // With the setting off the toggle is hidden, so its state must not count either.
    if (!_configHolder.QuestsConfigs().hintReminderDontShowAgainEnabled || !ConcreteView.DontShowAgain())
        return;
    _reminder.SetDisabled();
    TellButton(_analyticProvider, Type(), ButtonId::DontShowAgain);
}
