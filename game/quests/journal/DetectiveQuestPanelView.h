#pragma once

#include "engine/ui/Controls.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/journal/HintSale.h"
#include "game/ui/framework/CardList.h"

// One task of a quest.
class DetectiveTaskView : public View
{
public:
    void Init(const std::string& titleKey, TaskStatus status);

private:
    Ref<Text> header;
    Ref<SceneObject> checkMark;
    Color activeColor, inactiveColor;
    BOOST_DESCRIBE_CLASS(DetectiveTaskView, (View), (), (), (header, checkMark, activeColor, inactiveColor))
};

// One hint that is open.
class DetectiveHintView : public View
{
public:
    void Init(const TaskHints::Hint& hint);

private:
    Ref<Text> header;
    BOOST_DESCRIBE_CLASS(DetectiveHintView, (View), (), (), (header))
};

// What the journal shows of one quest.
struct DetectiveQuest
{
    struct Task
    {
        std::string titleKey;
        TaskStatus status = TaskStatus::None;
        bool operator==(const Task&) const = default;
    };
    // Only the newest task can be under way. Tasks that the quest doesn't list are left out, and so are those that
    // come before one already shown.
    static std::vector<Task> ListTasks(const QuestInfo& quest, const QuestTaskStatuses& statuses);

    int id = 0;
    int number = 0; // from 1
    std::string titleKey, descriptionKey;
    QuestStatus status = QuestStatus::None;
    std::vector<Task> tasks;
    bool isOnItsLevel = true;
    TaskId currentTask = TaskId::Default; // whose hints these are
    TaskHints hints;
    int hintPrice = 0; // golden apples
};

// A quest's card in the journal. One that is under way can be folded; all others are. It begins unfolded on its own
// level; elsewhere it says where it goes on.
class DetectiveQuestPanelView : public View
{
public:
    void OnWake() override;
    void OnPush() override;
    void Show(ScenarioView& window, const DetectiveQuest& quest);

    ViewSignal<> DetailsClicked{this}, OnHintClickAds{this}, OnHintClickApples{this};

private:
    void SetDetail(bool isExpanded);
    void ShowHints(ScenarioView& window, const DetectiveQuest& quest);

    Ref<CanvasGroup> canvasGroup;
    Ref<Text> questNumberText, titleText, descriptionText;
    Ref<Button> detailsButton;
    Ref<Image> detailIcon;
    Ref<SceneObject> checkMark, mainContent, taskContent;
    std::shared_ptr<Sprite> expandSprite, collapseSprite;
    Ref<Button> hintButton, hintButtonApples; // for an advert, for apples
    Ref<Text> hintPriceText;
    Ref<SceneObject> hintContent, hintOffer, placeContent;
    std::unique_ptr<CardList<DetectiveTaskView>> _tasks;
    std::unique_ptr<CardList<DetectiveHintView>> _hints;
    BOOST_DESCRIBE_CLASS(DetectiveQuestPanelView, (View), (), (),
        (canvasGroup, questNumberText, titleText, descriptionText, detailsButton, detailIcon, checkMark, mainContent,
            taskContent, expandSprite, collapseSprite, hintButton, hintButtonApples, hintPriceText, hintContent,
            hintOffer, placeContent))
};
