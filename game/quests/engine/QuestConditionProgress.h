/*
 * Ties a condition's truth to a progress object, which is loaded from the holder or copied from a
 * default on first use. While it is tracked, each ProgressEvent runs SaveProgress, which stores
 * the progress if the condition has the Save flag and then sets the state.
 */
#pragma once

#include "game/quests/engine/QuestCondition.h"
#include "game/quests/engine/QuestProgressHolder.h"

// Names the progress of one condition: where it is saved, and whether.
struct ConditionData
{
    int questId = 0;
    std::string uid;
    ConditionAttribute attribute = ConditionAttribute::None;
};

struct IQuestConditionProgress
{
    virtual ~IQuestConditionProgress() = default;
    virtual std::shared_ptr<IProgress> Progress() = 0;
};

// True as soon as its progress is complete. A subclass moves GetProgress() on while it is tracked.
template <class TProgress>
class QuestConditionProgress : public QuestCondition, public IQuestConditionProgress
{
public:
    QuestConditionProgress(
        QuestProgressHolder& questProgressHolder, ConditionData conditionData, const TProgress& defaultProgress)
        : _questProgressHolder(questProgressHolder)
        , _conditionData(std::move(conditionData))
        , _defaultProgress(defaultProgress)
    {
    }
    std::shared_ptr<IProgress> Progress() override { return GetProgress(); }
    const std::shared_ptr<TProgress>& GetProgress()
    {
        if (_progress != nullptr)
            return _progress;
        const auto& [questId, uid, attribute] = _conditionData;
        if (IsSaved() && _questProgressHolder.Contains(questId, uid))
            _progress = _questProgressHolder.template GetData<TProgress>(questId, uid);
        // Taken when nothing is saved, and also when the lookup above yields null.
        if (_progress == nullptr)
            _progress = std::make_shared<TProgress>(_defaultProgress);
        // _progress is already set here, so an observer that calls GetProgress from its Update
        // gets it at once instead of loading again.
        SetState(_progress->IsCompleted());
        return _progress;
    }
    void Reset() override
    {
        // Remembered first, because StopTracking puts _subscription back to 0.
        const bool isTracked = _subscription != 0;
        // Must come before the swap: StopTracking unsubscribes from whatever _progress points to,
        // and the old object would otherwise keep its handler.
        if (isTracked)
            StopTracking();
        _progress = std::make_shared<TProgress>(_defaultProgress); // a copy: what is counted on it ends with it
        if (isTracked)
            StartTracking();
        SaveProgress();
    }

protected:
    void StartTracking() override
    {
        _subscription = GetProgress()->ProgressEvent.Add(this, [this] { SaveProgress(); });
    }
    void StopTracking() override { GetProgress()->ProgressEvent.Remove(this, std::exchange(_subscription, 0)); }

private:
    bool IsSaved() const { return QuestHelper::Contains(_conditionData.attribute, ConditionAttribute::Save); }
    // Needs _progress to be set, which GetProgress or Reset has done before each call. The holder
    // is written before the state, so observers that read it find the new progress.
    void SaveProgress()
    {
        if (IsSaved())
            _questProgressHolder.SetData(_conditionData.questId, _conditionData.uid, _progress);
        SetState(_progress->IsCompleted());
    }

    QuestProgressHolder& _questProgressHolder;
    ConditionData _conditionData;
    TProgress _defaultProgress;
    std::shared_ptr<TProgress> _progress; // none until first used
    std::size_t _subscription = 0; // 0: nobody observes it
};
