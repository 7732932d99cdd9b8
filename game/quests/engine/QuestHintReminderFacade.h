#pragma once

#include "engine/frame/Frame.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/quests/engine/QuestHintStateMediator.h"
#include "game/ui/framework/IWindowHandler.h"

class RewardedAdvert;

// Offers a hint when the player hasn't got on for a while: opens `QuestHintPopup` after the configured delays, as long
// as there is a further hint and an advert can pay for it, until he turns it off for this run.
class QuestHintReminderFacade : public Implements<IDisposable>
{
public:
    QuestHintReminderFacade(IWindowHandler& windowHandler, std::vector<IQuestHintStateMediator*> questHintMediators,
        SessionDataHolder& sessionDataHolder, GameScripts::Configs::IConfigHolder& configHolder,
        RewardedAdvert& rewardedAdvert);
    void Dispose() override;

    void SetDisabled();
    std::string PurchaseNextHint() { return _currentQuest == nullptr ? "" : _currentQuest->PurchaseNextHint(); }
    std::vector<std::string> GetHintParameters()
    {
        return _currentQuest == nullptr ? std::vector<std::string>() : _currentQuest->GetHintParameters();
    }

private:
    void OnHintStateChanged(IQuestHintStateMediator& mediator);
    void ResetTimer();
    double GetDelay() const;
    double SecondsToWait() const;
    Task<> RemindAgainAndAgain();

    IWindowHandler& _windowHandler;
    std::vector<IQuestHintStateMediator*> _questHintMediators;
    SessionDataHolder& _sessionDataHolder;
    GameScripts::Configs::IConfigHolder& _configHolder;
    RewardedAdvert& _rewardedAdvert;
    IQuestHintStateMediator* _currentQuest = nullptr;
    int _currentDelayInterval = 0; // reminders so far
    double _timerTargetTime = 0;
    std::optional<Task<>> _timerRoutine;
};
