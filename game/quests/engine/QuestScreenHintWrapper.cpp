#include "game/quests/engine/QuestScreenHintWrapper.h"

#include "engine/texts/Localisation.h"

QuestScreenHintWrapper::QuestScreenHintWrapper(
    QuestTaskStatusHolder& questTaskStatusHolder, ScreenHintsHandler& screenHintsHandler)
    : _questTaskStatusHolder(questTaskStatusHolder)
    , _screenHintsHandler(screenHintsHandler)
{
}

void QuestScreenHintWrapper::Inject()
{
    _questTaskStatusHolder.Attach(*this);
    Localisation::LanguageChanged().Add(this, &QuestScreenHintWrapper::ShowAll);
    _screenHintsHandler.OnHintAdded.Add(this, &QuestScreenHintWrapper::Show);
}

void QuestScreenHintWrapper::Dispose()
{
    _questTaskStatusHolder.Detach(*this);
    Localisation::LanguageChanged().Remove(this, &QuestScreenHintWrapper::ShowAll);
    _screenHintsHandler.OnHintAdded.Remove(this, &QuestScreenHintWrapper::Show);
}

void QuestScreenHintWrapper::Show(ScreenHintType type)
{
    const auto found = _hints.find(type);
    if (ScreenHint* panel = _screenHintsHandler.Find(type); panel != nullptr && found != _hints.end())
        panel->ShowHint(Localisation::Get(found->second.LocalizationKey));
}

void QuestScreenHintWrapper::ShowAll()
{
    for (const auto& [type, hint] : _hints)
        Show(type);
}

void QuestScreenHintWrapper::ShowScreenHint(
    int questId, TaskId taskId, ScreenHintType type, const std::string& localizationKey)
{
    if (_questTaskStatusHolder.GetData(questId, taskId) == TaskStatus::Complete)
        return;
    _hints[type] = {questId, taskId, localizationKey};
    Show(type);
}

void QuestScreenHintWrapper::RemoveScreenHint(ScreenHintType type)
{
    if (_hints.erase(type) > 0)
        if (ScreenHint* panel = _screenHintsHandler.Find(type))
            panel->HideHint();
}

void QuestScreenHintWrapper::Update(int questId, const QuestTaskStatuses& tasks)
{
    for (const QuestTaskStatuses::Status& task : tasks.data)
        for (const auto& [type, hint] : std::map(_hints))
            if (task.status != TaskStatus::Active && hint.QuestId == questId && hint.TaskId == task.id)
                RemoveScreenHint(type);
}
