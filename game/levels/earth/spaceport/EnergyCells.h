#pragma once

#include "game/items/BackpackItem.h"
#include "game/player/IInteractable.h"
#include "game/ui/shell/OutlineToggler.h"

class AnalyticProvider;
class BackpackItemUtils;
class DifficultyDataHolder;
class EnergyCellDataHolder;
class HintModel;
class InputSystem;
class InteractableObject;
class ItemsHolder;
class SpawnProvider;
class ViewPool;
struct IAudioSystem;

// An energy cell of the space port. Buried, hanging or carried by a drone it can't be taken until its owner lets go.
class EnergyCellView : public BackpackItem, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

    bool IsAvailable() const { return !additionalData.HasAttribute(BackpackItemViewAttribute::UnavailableToTake); }
    void SetAvailabilityToTakeItem(bool isAvailable); // it also comes loose, or hangs
    void ShowHighlightEnergyCells(); // for ten seconds, with a sign that is seen through walls

    void OnPop() override;
    void OnPush() override;
    void OnContact(const Contact& contact) override;

private:
    InteractableObject* Holder() const; // what it hangs on answers for it
    Task<> HighLight();
    void EndHighlight();

    Ref<OutlineToggler> _outlineToggler;
    std::optional<Cancellation> _highlight;
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<AnalyticProvider> _analyticProvider{this};
    OptionalService<HintModel> _hintModel{this};
    BOOST_DESCRIBE_CLASS(EnergyCellView, (BackpackItem), (), (), (_outlineToggler))
};

// Which cells are in the level, and which have been spent.
class EnergyCellModel : public Object
{
public:
    EnergyCellModel(EnergyCellDataHolder& energyCellDataHolder, ItemsHolder& itemsHolder,
        DifficultyDataHolder& difficultyDataHolder);
    bool RegisterEnergyCell(EnergyCellView& cell); // false: it is spent, and back in its pool
    void SetCollectedEnergyCell(const std::string& uid);
    int GetEnergyCellStatuses() const { return int(_collectedCells.size()); } // how many were spent
    void ShowHighlightEnergyCells();

private:
    bool IsSpent(const std::string& uid) const;

    EnergyCellDataHolder& _energyCellDataHolder;
    ItemsHolder& _itemsHolder;
    DifficultyDataHolder& _difficultyDataHolder;
    std::vector<std::string> _collectedCells;
    std::vector<Ref<EnergyCellView>> _energyCellsBase;
};

struct EnergyCellSpawnData
{
    Ref<Transform> parent, spawnPoint;
    std::string cellUid;
};

// Brings the level's cells, and makes single ones. One that the player has or has spent doesn't come again.
class EnergyCellSpawner : public Implements<IInitializable>
{
public:
    EnergyCellSpawner(ViewPool& viewPool, SpawnProvider* spawnProvider, BackpackItemUtils& backpackItemUtils,
        EnergyCellModel& energyCellModel, ItemsReferencesMediator& referencesMediator);
    void Initialize() override { SpawnLevelCells(); }
    Task<> SpawnLevelCells();
    Task<EnergyCellView*> Spawn(EnergyCellSpawnData data); // may be null

private:
    ViewPool& _viewPool;
    SpawnProvider* _spawnProvider;
    BackpackItemUtils& _backpackItemUtils;
    EnergyCellModel& _energyCellModel;
    ItemsReferencesMediator& _referencesMediator;
};

// The spot where a cell lies buried: its child. Who holds a shovel digs it out.
class EnergyCellShovelContainer : public View, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void OnStart() override;

private:
    bool HasShovel() const;

    std::shared_ptr<Sprite> hintSprite;
    Ref<EnergyCellView> _energyCell;
    Service<InputSystem> _inputSystem{this};
    Service<HintModel> _hintModel{this};
    Service<PlayerInteractSystem> _playerInteractSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(EnergyCellShovelContainer, (View), (), (), (hintSprite))
};
