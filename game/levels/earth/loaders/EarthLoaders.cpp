#include "game/levels/earth/loaders/EarthLoaders.h"

#include "game/data/records/GlobalDataHolder.h"
#include "game/level/doors/DoorRegular.h"
#include "game/skins/city/CitySkinDataHolder.h"

void HouseLoader::Prepare()
{
    if (!_globalDataHolder.Data().isTutorialActive)
        return;
    for (const Ref<DoorBase>& each : _tutorialData.doorsToLock)
        if (auto* door = dynamic_cast<DoorRegular*>(each.Get()))
            door->SetLockedForTutorial(true);
    for (const Ref<SceneObject>& each : _tutorialData.objectsToDisable)
        if (each)
            each->SetActive(false);
}

std::optional<TemplateResource> HouseLoader::QuestChains() const
{
    return _globalDataHolder.Data().isTutorialActive ? TemplateResource::TutorialQuestChains : _questChains;
}

bool Level1Loader::IsDressed() const { return _citySkinDataHolder.IsLoaded; }
