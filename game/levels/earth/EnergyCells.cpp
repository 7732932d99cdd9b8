#include "game/levels/earth/EnergyCells.h"

#include "game/inventory/ItemsReferencesMediator.h"
#include "game/levels/earth/Level3Holders.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(EnergyCellView)

void EnergyCellView::SetTakeable(bool isTakeable)
{
    if (isTakeable)
        additionalData.RemoveAttribute(BackpackItemViewAttribute::UnavailableToTake);
    else
        additionalData.AddAttribute(BackpackItemViewAttribute::UnavailableToTake);
    GetWorldItem()->SetEnabled(isTakeable);
}

void EnergyCellView::SetAvailabilityToTakeItem(bool isAvailable)
{
    SetTakeable(isAvailable);
    SetKinematic(!isAvailable);
}

EnergyCellSpawner::EnergyCellSpawner(ViewPool& viewPool, ItemsReferencesMediator& referencesMediator,
    EnergyCellDataHolder& energyCellDataHolder, DifficultyDataHolder& difficultyDataHolder)
    : _viewPool(viewPool)
    , _referencesMediator(referencesMediator)
    , _energyCellDataHolder(energyCellDataHolder)
    , _difficultyDataHolder(difficultyDataHolder)
{
}

Task<EnergyCellView*> EnergyCellSpawner::Spawn(EnergyCellSpawnData data)
{
    const auto mode = _difficultyDataHolder.GetCurrentDifficultyMode();
    const std::vector<std::string>& spent = _energyCellDataHolder.Load(mode).spent;
    if (std::find(spent.begin(), spent.end(), data.cellUid) != spent.end() || !data.spawnPoint)
        co_return nullptr;
    auto* cell = co_await _viewPool.PopAsync<EnergyCellView>(
        "EnergyCell", data.spawnPoint->GetPosition(), data.spawnPoint->GetRotation(), data.parent.Get());
    cell->SetItemUId(data.cellUid);
    if (_referencesMediator.IsConcreteItemInInventory(*cell))
    {
        cell->Push.Raise();
        co_return nullptr;
    }
    _referencesMediator.CreateItemWithUid(*cell);
    _referencesMediator.AddToScene(*cell);
    co_return cell;
}
