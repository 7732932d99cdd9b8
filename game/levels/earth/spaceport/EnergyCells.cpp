#include "game/levels/earth/spaceport/EnergyCells.h"

#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/ItemType.h"
#include "game/items/Bullet.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/markers/HintModel.h"
#include "game/level/spawning/BackpackItemUtils.h"
#include "game/levels/earth/spaceport/DroneCargoAI.h"
#include "game/levels/earth/spaceport/Level3Holders.h"
#include "game/levels/earth/spaceport/SmallProps.h"
#include "game/levels/earth/spaceport/WaterfallActivationPanel.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/player/hands/WorldItem.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(EnergyCellView)
REGISTER_COMPONENT(EnergyCellShovelContainer)

static constexpr float TimeToHideHighlightEnergyCells = 10; // seconds

void EnergyCellView::SetAvailabilityToTakeItem(bool isAvailable)
{
    if (isAvailable)
        additionalData.RemoveAttribute(BackpackItemViewAttribute::UnavailableToTake);
    else
        additionalData.AddAttribute(BackpackItemViewAttribute::UnavailableToTake);
    SetKinematic(!isAvailable);
}

InteractableObject* EnergyCellView::Holder() const
{
    return IsAvailable() ? nullptr : GetObject().FindInParents<InteractableObject>();
}

void EnergyCellView::Interact()
{
    if (InteractableObject* holder = Holder())
        return holder->Interact();
    if (IsAvailable())
    {
        EndHighlight();
        GetWorldItem()->Interact();
        _analyticProvider->GetEvent<ITakeEnergyCellDesignAe>().Publish(
            int(GameScripts::Analytics::GetElapsedTimeFromSpawn()), Uid);
    }
    else
    {
        _audioSystem->PlaySound3DAtTransform("event:/Level3/CanNotTake", GetTransform());
        if (auto* drone = GetObject().FindInParents<DroneCargoAI>())
            drone->HandleReach();
        else if (auto* fountain = GetScene().Find<WaterfallActivationPanel>())
            fountain->HandleReach(GetObject());
    }
    OnInteracted.Raise();
}

void EnergyCellView::UpdateHud()
{
    if (InteractableObject* holder = Holder())
        return holder->UpdateHud();
    _inputSystem->SetSpecialButtonState(IsAvailable() ? SpecialButtonStates::TakeItem : SpecialButtonStates::Locked);
}

void EnergyCellView::OnPop()
{
    BackpackItem::OnPop();
    GetWorldItem()->IgnoreChildInteraction = true;
    GetWorldItem()->IsTakeAllowed = true;
}

void EnergyCellView::OnPush()
{
    EndHighlight();
    BackpackItem::OnPush();
}

// What hangs loosely falls when something hits it.
void EnergyCellView::OnContact(const Contact& contact)
{
    if (additionalData.HasAttribute(BackpackItemViewAttribute::CollisionAwake)
        && (contact.object.FindInParents<WorldItem>() != nullptr || contact.object.FindInParents<Bullet>() != nullptr))
        SetKinematic(false);
}

void EnergyCellView::ShowHighlightEnergyCells()
{
    EndHighlight();
    if (_outlineToggler)
        HighLight();
}

Task<> EnergyCellView::HighLight()
{
    const Cancellation running = _highlight.emplace();
    _outlineToggler->OutlineOn();
    if (_hintModel)
        _hintModel->ShowHint({GetTransform(), HintType::AttentionIcon, HintAxis::Top, {}, nullptr, ""});
    co_await Seconds(TimeToHideHighlightEnergyCells).Unless(running);
    if (!running.IsCancelled())
        EndHighlight();
}

void EnergyCellView::EndHighlight()
{
    if (!_highlight)
        return;
    _highlight->Cancel();
    _highlight.reset();
    _outlineToggler->OutlineOff();
    if (_hintModel)
        _hintModel->HideHint(&GetTransform());
}

EnergyCellModel::EnergyCellModel(
    EnergyCellDataHolder& energyCellDataHolder, ItemsHolder& itemsHolder, DifficultyDataHolder& difficultyDataHolder)
    : _energyCellDataHolder(energyCellDataHolder)
    , _itemsHolder(itemsHolder)
    , _difficultyDataHolder(difficultyDataHolder)
{
    for (const auto& each : energyCellDataHolder.Load(difficultyDataHolder.GetCurrentDifficultyMode()).EnergyCellsDto)
        _collectedCells.push_back(each.uid);
}

bool EnergyCellModel::RegisterEnergyCell(EnergyCellView& cell)
{
    if (IsSpent(cell.Uid))
        return cell.Push.Raise(), false;
    _energyCellsBase.emplace_back(cell);
    if (_itemsHolder.IsInInventory(ItemType::EnergyCell, cell.Uid))
        cell.SetAvailabilityToTakeItem(true);
    return true;
}

bool EnergyCellModel::IsSpent(const std::string& uid) const
{
    return std::find(_collectedCells.begin(), _collectedCells.end(), uid) != _collectedCells.end();
}

void EnergyCellModel::SetCollectedEnergyCell(const std::string& uid)
{
    _energyCellDataHolder.CollectEnergyCell(_difficultyDataHolder.GetCurrentDifficultyMode(), uid);
    if (!IsSpent(uid))
        _collectedCells.push_back(uid);
}

void EnergyCellModel::ShowHighlightEnergyCells()
{
    for (const Ref<EnergyCellView>& each : std::vector(_energyCellsBase))
        if (each && !_itemsHolder.IsInInventory(ItemType::EnergyCell, each->Uid))
            each->ShowHighlightEnergyCells();
}

EnergyCellSpawner::EnergyCellSpawner(ViewPool& viewPool, SpawnProvider* spawnProvider,
    BackpackItemUtils& backpackItemUtils, EnergyCellModel& energyCellModel, ItemsReferencesMediator& referencesMediator)
    : _viewPool(viewPool)
    , _spawnProvider(spawnProvider)
    , _backpackItemUtils(backpackItemUtils)
    , _energyCellModel(energyCellModel)
    , _referencesMediator(referencesMediator)
{
}

Task<> EnergyCellSpawner::SpawnLevelCells()
{
    if (_spawnProvider == nullptr)
        co_return;
    for (const Ref<View>& each : co_await _spawnProvider->SpawnAsync({SpawnType::EnergyCell}))
        if (const Ref<EnergyCellView> cell = dynamic_cast<EnergyCellView*>(each.Get()))
        {
            co_await _backpackItemUtils.InitializeBackpackItem(cell);
            if (cell && cell->GetObject().IsActiveSelf())
                _energyCellModel.RegisterEnergyCell(*cell);
        }
}

Task<EnergyCellView*> EnergyCellSpawner::Spawn(EnergyCellSpawnData data)
{
    if (!data.spawnPoint)
        co_return nullptr;
    const Ref<EnergyCellView> cell = co_await _viewPool.PopAsync<EnergyCellView>(
        "EnergyCell", data.spawnPoint->GetPosition(), data.spawnPoint->GetRotation(), data.parent.Get());
    if (!cell)
        co_return nullptr;
    cell->SetItemUId(data.cellUid);
    // One that the player carries is his: the pool may lend this object to somebody else at once.
    if (_referencesMediator.IsConcreteItemInInventory(*cell))
    {
        cell->Push.Raise();
        co_return nullptr;
    }
    co_await _backpackItemUtils.InitializeBackpackItem(cell);
    co_return cell&& _energyCellModel.RegisterEnergyCell(*cell) ? cell.Get() : nullptr;
}

void EnergyCellShovelContainer::OnStart()
{
    _energyCell = GetObject().FindInChildren<EnergyCellView>(true);
    if (!_energyCell)
        GetObject().SetActive(false);
}

bool EnergyCellShovelContainer::HasShovel() const
{
    const ::SceneObject* held = _playerInteractSystem->ItemInHands();
    return held != nullptr && held->tag == "Shovel";
}

void EnergyCellShovelContainer::Interact()
{
    if (!_energyCell)
        return GetObject().SetActive(false);
    if (HasShovel() || _energyCell->IsAvailable())
    {
        _audioSystem->PlaySound3DAtTransform("event:/InventoryItems/DigEnergyCell", GetTransform());
        _energyCell->GetObject().SetParent(GetObject().GetParent()); // it stays when its spot goes
        _energyCell->SetAvailabilityToTakeItem(true);
        _hintModel->HideHint(&GetTransform());
        GetObject().SetActive(false);
    }
    else
        _hintModel->ShowHint({GetTransform(), HintType::AttentionIcon, HintAxis::Top, {}, hintSprite, {}});
    OnInteracted.Raise();
    _energyCell->Interact();
}

void EnergyCellShovelContainer::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::TakeItem); }
