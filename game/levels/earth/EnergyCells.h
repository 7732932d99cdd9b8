#pragma once

#include "game/items/BackpackItem.h"

class DifficultyDataHolder;
class EnergyCellDataHolder;
class ItemsReferencesMediator;
class ViewPool;

// An energy cell of the space port.
class EnergyCellView : public BackpackItem
{
public:
    void SetTakeable(bool isTakeable); // where it is
    void SetAvailabilityToTakeItem(bool isAvailable); // it also comes loose, or hangs
    BOOST_DESCRIBE_CLASS(EnergyCellView, (BackpackItem), (), (), ())
};

struct EnergyCellSpawnData
{
    Ref<Transform> parent, spawnPoint;
    std::string cellUid;
};

// Makes single cells. One that the player has or has already spent doesn't come again.
class EnergyCellSpawner : public Object
{
public:
    EnergyCellSpawner(ViewPool& viewPool, ItemsReferencesMediator& referencesMediator,
        EnergyCellDataHolder& energyCellDataHolder, DifficultyDataHolder& difficultyDataHolder);
    Task<EnergyCellView*> Spawn(EnergyCellSpawnData data); // may be null

private:
    ViewPool& _viewPool;
    ItemsReferencesMediator& _referencesMediator;
    EnergyCellDataHolder& _energyCellDataHolder;
    DifficultyDataHolder& _difficultyDataHolder;
};
