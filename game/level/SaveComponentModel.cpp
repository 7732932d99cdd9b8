#include "game/level/SaveComponentModel.h"

#include "engine/scene/RegisterComponent.h"
#include "game/data/records/GlobalDataHolder.h"

REGISTER_COMPONENT(WaterBasementSaveComponent)

void SaveComponentBase::CheckAuthored(const JsonIn& in) const
{
    for (const SaveComponentBase* other : GetScene().FindAll<SaveComponentBase>(true))
        if (other != this && other->_index == _index)
            return in.Report("has the index " + std::to_string(_index) + " that " + other->GetObject().name + " has");
}

SaveComponentModel::SaveComponentModel(std::vector<Ref<SaveComponentBase>>& saveComponents,
    SaveComponentDataHolder& holder, DifficultyDataHolder& difficultyDataHolder, GlobalDataHolder& globalDataHolder)
    : _saveComponents(saveComponents)
    , _saveComponentDataHolder(holder)
    , _difficultyDataHolder(difficultyDataHolder)
{
    if (!globalDataHolder.Data().isTutorialActive)
        RestoreWhenAwake();
}

Task<> SaveComponentModel::RestoreWhenAwake()
{
    co_await NextFrame();
    Initialize();
}

// A list that doesn't fit the level is another level's, or an older one's.
void SaveComponentModel::Load()
{
    _isLoaded = true;
    _saveData = _saveComponentDataHolder.Load(_difficultyDataHolder.GetCurrentDifficultyMode());
    if (_saveData.locks.size() == _saveComponents.size())
        return;
    _saveData.locks.clear();
    for (const Ref<SaveComponentBase>& each : _saveComponents)
        if (each)
            _saveData.locks.push_back({each->Index(), each->IsLock()});
}

void SaveComponentModel::Initialize()
{
    Load();
    for (const SaveComponentLockContainer saved : std::vector(_saveData.locks))
    {
        const auto found = std::find_if(_saveComponents.begin(), _saveComponents.end(),
            [&](const Ref<SaveComponentBase>& each) { return each && each->Index() == saved.index; });
        if (found != _saveComponents.end())
            (*found)->SetState(saved.isLocked);
    }
}

void SaveComponentModel::SaveLock(const SaveComponentBase& component)
{
    if (!_isLoaded)
        Load();
    auto& locks = _saveData.locks;
    const auto found
        = std::find_if(locks.begin(), locks.end(), [&](const auto& each) { return each.index == component.Index(); });
    if (found == locks.end())
        locks.push_back({component.Index(), component.IsLock()});
    else
        found->isLocked = component.IsLock();
    _saveComponentDataHolder.Save(_saveData, _difficultyDataHolder.GetCurrentDifficultyMode());
}
