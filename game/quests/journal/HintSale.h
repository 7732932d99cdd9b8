#pragma once

#include "game/quests/engine/QuestViewDataBase.h"

class DifficultyDataHolder;
class RewardedAdvert;
class SceneController;
struct IApplesHolder;
template <class T>
class Task;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// What the journal shows of a task's hints.
struct TaskHints
{
    struct Hint
    {
        std::string term;
        std::vector<std::string> parameters;
        bool operator==(const Hint&) const = default;
    };
    std::vector<Hint> open;
    int next = -1; // the index of the one on sale
    bool isForAdvert = false, isForApples = false; // how it can be paid

    // Sold is only what will be shown. Away from its level a quest has but its default hint.
    static TaskHints List(
        const QuestInfo& quest, TaskId taskId, const QuestHints& state, bool isOnItsLevel, DifficultyMode difficulty);
};

// Sells the journal's hints, one purchase at a time. What was paid for is opened, whatever became of the window.
class HintSale : public Object
{
public:
    enum class Answer
    {
        Opened,
        TooFewApples,
        Nothing // it isn't for sale, another purchase runs, or no advert has paid
    };

    HintSale(QuestHintHolder& questHintHolder, DifficultyDataHolder& difficultyDataHolder,
        SceneController& sceneController, IApplesHolder& applesHolder, RewardedAdvert& rewardedAdvert,
        GameScripts::Configs::IConfigHolder& configHolder);

    TaskHints List(const QuestInfo& quest, TaskId taskId);
    bool IsOnItsLevel(const QuestInfo& quest) const;
    int Price() const; // golden apples
    Answer BuyForApples(const QuestInfo& quest, TaskId taskId);
    Task<Answer> BuyForAdvert(QuestInfo quest, TaskId taskId);
    bool IsWaiting() const { return _isWaiting; } // for an advert
    double SecondsToWait() const; // until the next advert

private:
    bool ShowNextHint(const QuestInfo& quest, TaskId taskId, const TaskHints& hints);

    QuestHintHolder& _questHintHolder;
    DifficultyDataHolder& _difficultyDataHolder;
    SceneController& _sceneController;
    IApplesHolder& _applesHolder;
    RewardedAdvert& _rewardedAdvert;
    GameScripts::Configs::IConfigHolder& _configHolder;
    bool _isWaiting = false;
};
