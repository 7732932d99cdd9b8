#include "game/quests/engine/QuestRewardHandler.h"

#include "game/quests/journal/QuestRewardPopupData.h"
#include "game/ui/framework/UiScenarioInstaller.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/GenericCoinsPopupOpenData.h"

QuestRewardHandler::QuestRewardHandler(QuestRewardStatusHolder& questRewardStatusHolder,
    QuestStatusHolder& questStatusHolder, GameScripts::Configs::IConfigHolder& configHolder,
    ::IWindowHandler& windowHandler, IPayoutProvider& payoutProvider, IInventoryProvider& inventoryProvider)
    : _questRewardStatusHolder(questRewardStatusHolder)
    , _questStatusHolder(questStatusHolder)
    , _configHolder(configHolder)
    , _windowHandler(windowHandler)
    , _payoutProvider(payoutProvider)
    , _inventoryProvider(inventoryProvider)
{
}

Task<> QuestRewardHandler::Begin()
{
    if (!_configHolder.IsInit())
        co_await Until([this] { return _configHolder.IsInit(); });
    _questConfig = _configHolder.QuestsConfigs();
    if (!_questConfig.questRewards.empty())
        _questStatusHolder.Attach(*this);
}

void QuestRewardHandler::Dispose() { _questStatusHolder.Detach(*this); }

void QuestRewardHandler::Update(int questId, const QuestStatus& status)
{
    const auto isIt = [questId](const QuestRewardData& each) { return each.questId == questId; };
    const std::vector<int>& collected = _questRewardStatusHolder.Data().collectedQuests;
    if (status != QuestStatus::Completed || std::find(collected.begin(), collected.end(), questId) != collected.end()
        || std::any_of(_pendingRewards.begin(), _pendingRewards.end(), isIt))
        return;
    const auto reward = std::find_if(_questConfig.questRewards.begin(), _questConfig.questRewards.end(), isIt);
    if (reward == _questConfig.questRewards.end())
        return;
    _pendingRewards.push_back(*reward);
    ShowNext();
}

void QuestRewardHandler::ShowNext()
{
    if (!_isWindowRequested && !_pendingRewards.empty())
        Open(_pendingRewards.front());
}

Task<> QuestRewardHandler::Open(QuestRewardData reward)
{
    _isWindowRequested = true;
    co_await Until([this] { return _windowHandler.GetTopWindow() != nullptr; }); // the level's windows are there
    _windowHandler.CloseWindowEvent().Remove(this, &QuestRewardHandler::OnWindowClosed);
    _windowHandler.CloseWindowEvent().Add(this, &QuestRewardHandler::OnWindowClosed);
    _isWindowRequested = !UiScenarioExtensions::HasModalWindows(_windowHandler);
    if (!_isWindowRequested)
        co_return;
    const QuestRewardPopupData data{reward.payouts,
        [self = Ref<QuestRewardHandler>(this), id = reward.questId]
        {
            if (self)
                self->OnRewardClosed(id);
        }};
    const bool isOpen = co_await _windowHandler.OpenWindowAndWait(WindowType::QuestRewardWindow, data);
    if (!isOpen && !_windowHandler.IsOpenOrOpening(WindowType::QuestRewardWindow))
        _isWindowRequested = false; // the next window that closes brings it back
}

void QuestRewardHandler::OnRewardClosed(int questId)
{
    _isWindowRequested = false;
    const auto reward = std::find_if(_pendingRewards.begin(), _pendingRewards.end(),
        [questId](const QuestRewardData& each) { return each.questId == questId; });
    if (reward == _pendingRewards.end())
        return;
    const std::vector<ProductPayout> payouts = reward->payouts;
    _pendingRewards.erase(reward);
    _questRewardStatusHolder.Data().collectedQuests.push_back(questId);
    _inventoryProvider.PayoutInventoryFullEvent.Add(this, &QuestRewardHandler::OnInventoryFull);
    Log::Guard([&] { _payoutProvider.GivePayout("QuestSource", payouts); });
    _inventoryProvider.PayoutInventoryFullEvent.Remove(this, &QuestRewardHandler::OnInventoryFull);
}

void QuestRewardHandler::OnWindowClosed(WindowType)
{
    if (UiScenarioExtensions::HasModalWindows(_windowHandler))
        return;
    if (!_pendingRewards.empty())
        return ShowNext();
    _windowHandler.CloseWindowEvent().Remove(this, &QuestRewardHandler::OnWindowClosed);
    if (std::exchange(_inventoryFull, false))
        _windowHandler.OpenWindow(WindowType::GenericCoinsPopup, GenericCoinsPopupOpenData::SentToChest());
}
