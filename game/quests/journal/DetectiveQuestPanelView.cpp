/*
 * Fills a quest's card: its title, its task lines, its hints and the offer to open more. ListTasks
 * turns saved statuses into lines beforehand; Show then sets the whole card from one
 * DetectiveQuest, and makes the two line lists at its first call. Clicks leave as signals, except
 * that the details button also folds or unfolds the card by itself.
 */
#include "game/quests/journal/DetectiveQuestPanelView.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/core/text/LocalizationTerms.h"

REGISTER_COMPONENT(DetectiveTaskView)
REGISTER_COMPONENT(DetectiveHintView)
REGISTER_COMPONENT(DetectiveQuestPanelView)

void DetectiveTaskView::Init(const std::string& titleKey, TaskStatus status)
{
    const bool isActive = status != TaskStatus::Complete;
    header->SetTerm(titleKey);
    header->SetColor(isActive ? activeColor : inactiveColor);
    checkMark->SetActive(!isActive);
}

void DetectiveHintView::Init(const TaskHints::Hint& hint)
{
    if (hint.parameters.empty())
        return header->SetTerm(hint.term);
    header->SetText(
        Localisation::Format(Localisation::Get(hint.term), {hint.parameters.begin(), hint.parameters.end()}));
}

std::vector<DetectiveQuest::Task> DetectiveQuest::ListTasks(const QuestInfo& quest, const QuestTaskStatuses& statuses)
{
    std::vector<Task> tasks;
    TaskId last = TaskId::Default;
    for (const QuestTaskStatuses::Status& each : statuses.data)
    {
        const TaskViewInfo* task = quest.FindTask(each.id);
        // Looks up the task in this quest and compares it with the last one shown, so the lines
        // never step back in the helper's order.
        if (task == nullptr || TaskIdHelper::GreaterThan(last, each.id))
            continue;
        last = each.id;
        // Only the very last saved entry keeps its own status. With A, B and C saved and C active,
        // the lines are complete, complete, active; if C is left out, A and B both show as
        // complete.
        tasks.push_back({task->titleKey, &each == &statuses.data.back() ? each.status : TaskStatus::Complete});
    }
    return tasks;
}

void DetectiveQuestPanelView::OnWake()
{
    View::OnWake();
    hintButton->clicked.Add(this, [this] { OnHintClickAds.Raise(); });
    hintButtonApples->clicked.Add(this, [this] { OnHintClickApples.Raise(); });
    detailsButton->clicked.Add(this,
        [this]
        {
            SetDetail(!mainContent->IsActive());
            DetailsClicked.Raise();
        });
}

void DetectiveQuestPanelView::OnPush()
{
    // The lists are null until the first Show, and a card may be put away before that.
    if (_tasks != nullptr)
        _tasks->Clear();
    if (_hints != nullptr)
        _hints->Clear();
    View::OnPush();
}

void DetectiveQuestPanelView::Show(ScenarioView& window, const DetectiveQuest& quest)
{
    questNumberText->SetText(LocalizationTerms::BRIEFING_QUEST() + "#" + std::to_string(quest.number));
    titleText->SetTerm(quest.titleKey);
    descriptionText->SetTerm(quest.descriptionKey);
    const bool isAccepted = quest.status == QuestStatus::Accepted;
    detailsButton->GetObject().SetActive(isAccepted);
    checkMark->SetActive(quest.status == QuestStatus::Completed);
    canvasGroup->SetAlpha(isAccepted ? 1 : 0.5f);
    // Showing a card again resets its folding, whatever the player had chosen.
    SetDetail(isAccepted && quest.isOnItsLevel);
    if (_tasks == nullptr)
        _tasks = std::make_unique<CardList<DetectiveTaskView>>(window);
    _tasks->Show(*taskContent, "DetectiveTaskView", quest.tasks,
        [](DetectiveTaskView& line, const DetectiveQuest::Task& task) { line.Init(task.titleKey, task.status); });
    ShowHints(window, quest);
}

void DetectiveQuestPanelView::ShowHints(ScenarioView& window, const DetectiveQuest& quest)
{
    if (_hints == nullptr)
        _hints = std::make_unique<CardList<DetectiveHintView>>(window);
    SceneObject& place = quest.isOnItsLevel ? *hintContent : *placeContent;
    _hints->Show(place, "DetectiveHintView", quest.hints.open,
        [](DetectiveHintView& line, const TaskHints::Hint& hint) { line.Init(hint); });
    // Either place may still be on from an earlier Show, so both go off before the one in use
    // comes on, and that only if it has hints.
    hintContent->SetActive(false);
    placeContent->SetActive(false);
    place.SetActive(!quest.hints.open.empty());
    hintOffer->SetActive(quest.hints.isForAdvert || quest.hints.isForApples);
    hintButton->GetObject().SetActive(quest.hints.isForAdvert);
    hintButtonApples->GetObject().SetActive(quest.hints.isForApples);
    hintPriceText->SetText(std::to_string(quest.hintPrice));
}

void DetectiveQuestPanelView::SetDetail(bool isExpanded)
{
    mainContent->SetActive(isExpanded);
    detailIcon->SetSprite(isExpanded ? collapseSprite : expandSprite);
}
