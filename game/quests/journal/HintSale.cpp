/*
 * Works out which hints of a task are open and which one comes next, and sells that one for golden
 * apples or a watched advert. HintSale::List feeds the static TaskHints::List with the saved
 * count, the level and the difficulty. Both purchases begin with a fresh list and end in
 * ShowNextHint, which saves the new count. While an advert runs, _isWaiting turns away purchases
 * of either kind.
 */
#include "game/quests/journal/HintSale.h"

#include "engine/texts/Localisation.h"
#include "game/core/flow/SceneController.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/services/ads/RewardedAdvert.h"

using QuestAttributeUtils::Contains;

TaskHints TaskHints::List(
    const QuestInfo& quest, TaskId taskId, const QuestHints& state, bool isOnItsLevel, DifficultyMode difficulty)
{
    TaskHints listed;
    const std::vector<HintData> hints = isOnItsLevel ? quest.GetHints(taskId) : std::vector{quest.defaultHint};
    if (!isOnItsLevel
        && Contains(quest.defaultHint.hintAttribute, HintAttribute::OpenByDefault | HintAttribute::DefaultHint))
    {
        listed.open.push_back({quest.defaultHint.body, {Localisation::Get(quest.placeKey)}});
        return listed;
    }
    // The count marks a front part of the list. With three plain hints and a count of 1, index 0
    // is open, index 1 goes on sale and index 2 isn't reached.
    const int bought = state.GetStates(taskId).boughtCount;
    for (int index = 0; index < int(hints.size()); ++index)
    {
        const HintData& hint = hints[std::size_t(index)];
        // A skipped hint keeps its index. If index 0 is skipped and nothing is bought, index 1
        // goes on sale, and buying it saves a count of 2.
        if (hint.body.empty() || Contains(hint.hintAttribute, HintAttribute::DefaultHint))
            continue;
        if (index < bought)
        {
            listed.open.push_back({hint.body, state.GetParameters(taskId, index).parameters});
            continue;
        }
        // Stands after the check for bought hints, so that one already bought stays open when the
        // difficulty changes.
        if (Contains(hint.hintAttribute, HintAttribute::DifficultyDependent)
            && !QuestAttributeUtils::ContainsDifficulty(hint.availableOnDifficulty, difficulty))
            continue;
        listed.next = index;
        listed.isForAdvert = Contains(hint.hintAttribute, HintAttribute::Ads);
        listed.isForApples = Contains(hint.hintAttribute, HintAttribute::Apples);
        break;
    }
    return listed;
}

HintSale::HintSale(QuestHintHolder& questHintHolder, DifficultyDataHolder& difficultyDataHolder,
    SceneController& sceneController, IApplesHolder& applesHolder, RewardedAdvert& rewardedAdvert,
    GameScripts::Configs::IConfigHolder& configHolder)
    : _questHintHolder(questHintHolder)
    , _difficultyDataHolder(difficultyDataHolder)
    , _sceneController(sceneController)
    , _applesHolder(applesHolder)
    , _rewardedAdvert(rewardedAdvert)
    , _configHolder(configHolder)
{
}

TaskHints HintSale::List(const QuestInfo& quest, TaskId taskId)
{
    const QuestHints state = _questHintHolder.Contains(quest.id) ? _questHintHolder.GetData(quest.id) : QuestHints();
    TaskHints hints
        = TaskHints::List(quest, taskId, state, IsOnItsLevel(quest), _difficultyDataHolder.GetCurrentDifficultyMode());
    // Leaves `next` alone, so a hint whose advert was already running can still be opened if the
    // switch goes off meanwhile.
    if (!_configHolder.QuestsConfigs().hintForApplesEnabled) // switches both ways to pay
        hints.isForAdvert = hints.isForApples = false;
    return hints;
}

bool HintSale::IsOnItsLevel(const QuestInfo& quest) const
{
    // The list of scenes, when there is one, decides by name. Without it the level index does.
    const auto& scenes = quest.playedIn;
    return scenes.empty()
        ? _sceneController.ActiveLevelIndex() == quest.availableOnLevel
        : std::find(scenes.begin(), scenes.end(), _sceneController.RunningLevelName()) != scenes.end();
}

// A negative price counts as 0, so paying can't add apples.
int HintSale::Price() const { return std::max(0, _configHolder.QuestsConfigs().hintApplesPrice); }

double HintSale::SecondsToWait() const { return _rewardedAdvert.SecondsToWait(AdPlacement::detective_hint); }

bool HintSale::ShowNextHint(const QuestInfo& quest, TaskId taskId, const TaskHints& hints)
{
    if (hints.next < 0)
        return false;
    // Saves a count, not an index: opening index 2 saves 3.
    _questHintHolder.SetState(quest.id, {taskId, hints.next + 1});
    return true;
}

HintSale::Answer HintSale::BuyForApples(const QuestInfo& quest, TaskId taskId)
{
    const TaskHints hints = List(quest, taskId);
    if (_isWaiting || !hints.isForApples)
        return Answer::Nothing;
    const int price = Price();
    if (_applesHolder.GetGoldenApplesCount() < price)
        return Answer::TooFewApples;
    _applesHolder.ReduceGoldenApples(price, Analytics::ItemType::Play, Analytics::ItemId::GetHint);
    // The result needs no check, since isForApples is only set together with a valid `next`.
    ShowNextHint(quest, taskId, hints);
    return Answer::Opened;
}

// The quest is a copy, because it's needed again after the wait.
Task<HintSale::Answer> HintSale::BuyForAdvert(QuestInfo quest, TaskId taskId)
{
    if (_isWaiting || !List(quest, taskId).isForAdvert)
        co_return Answer::Nothing;
    _isWaiting = true;
    const bool isPaid
        = co_await _rewardedAdvert.Watch(*this, AdPlacement::detective_hint, RewardedState::DetectiveTaskHint);
    _isWaiting = false;
    if (!isPaid)
        co_return Answer::Nothing;
    // Lists anew, as the hints may have changed during the advert.
    if (ShowNextHint(quest, taskId, List(quest, taskId)))
        co_return Answer::Opened;
    _rewardedAdvert.Keep(AdPlacement::detective_hint);
    co_return Answer::Nothing;
}
