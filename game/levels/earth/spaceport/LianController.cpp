#include "game/levels/earth/spaceport/LianController.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/texts/Localisation.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/level/markers/HintModel.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/levels/earth/spaceport/Level3Holders.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

LianController::LianController(LianData& data, HintModel& hintModel, Level3ProgressDataHolder& progressDataHolder,
    InputSystem& inputSystem, PlayerInteractSystem& playerInteractSystem, ItemsHolder& itemsHolder,
    IAudioSystem& audioSystem, IWindowHandler& windowHandler, PlayerControllerNew& playerController)
    : _data(data)
    , _vines{{data._lianGO_001, data.LianaInteractObject_001, &data.freezedRbs001},
          {data.LianGO_002, data.LianaInteractObject_002, &data.freezedRbs002},
          {data.LianGO_003, data.LianaInteractableObject_003, &data.freezedRbs003}}
    , _hintModel(hintModel)
    , _progressDataHolder(progressDataHolder)
    , _inputSystem(inputSystem)
    , _playerInteractSystem(playerInteractSystem)
    , _itemsHolder(itemsHolder)
    , _audioSystem(audioSystem)
    , _windowHandler(windowHandler)
{
    for (int i = 0; i < int(_vines.size()); ++i)
        for (InteractableObject* each : _vines[std::size_t(i)].object->FindAllInChildren<InteractableObject>(true))
        {
            each->OnInteracted.Add(this, [this, i] { Cut(i); });
            each->OnUpdatedHud.Add(this, &LianController::OnUpdateHud);
        }
    if (auto* ways = playerController.GetObject().Find<TargetTriggersInteractor>())
        ways->OnPlayerWalkToLocation.Add(this, &LianController::ShowHint);
}

void LianController::OnUpdateHud()
{
    _inputSystem.SetSpecialButtonState(_itemsHolder.CanTakeFromInventory(ItemType::Nippers)
            ? SpecialButtonStates::Interact
            : SpecialButtonStates::Locked);
}

Task<> LianController::Cut(int number)
{
    Vine& vine = _vines[std::size_t(number)];
    if (vine.isCut)
        co_return;
    Item* nippers = _itemsHolder.FindToTake(ItemType::Nippers);
    if (nippers == nullptr)
    {
        _inputSystem.SetSpecialButtonState(SpecialButtonStates::Inactive);
        _audioSystem.PlaySound3DAtTransform("event:/Level3/CanNotTake", vine.handle->GetTransform());
        _windowHandler.OpenWindow(WindowType::PopupText, Localisation::Get("PORT_VINES_HOLD"));
        co_return;
    }
    vine.isCut = true;
    co_await _playerInteractSystem.SwapToItem(nippers, false);
    if (auto* collider = vine.handle->GetObject().Find<BoxCollider>())
        collider->SetEnabled(false);
    if (number == 0)
    {
        DropCell(*vine.object);
        vine.object->SetActive(false);
        co_return;
    }
    DisableVine(vine);
    if (number == 1)
    {
        _hintModel.HideHint(_data._targetHint002.Get());
        _progressDataHolder.SetLianHintUsed();
    }
    ReleasePlatform();
}

void LianController::DropCell(SceneObject& vine)
{
    auto* cell = vine.FindInChildren<EnergyCellView>();
    if (cell == nullptr)
        return;
    cell->GetObject().SetParent(nullptr);
    if (cell->GetWorldItem()->Rigidbody() == nullptr)
        cell->GetWorldItem()->CreateRigidBody();
    cell->SetAvailabilityToTakeItem(true);
}

// Each vine shrinks for itself, while its pieces fall.
Task<> LianController::DisableVine(Vine vine)
{
    for (const Ref<Rigidbody>& each : *vine.pieces)
        if (each)
        {
            each->SetKinematic(false);
            each->SetFrozenPosition(false, false, false);
            each->SetFrozenRotation(false, false, false);
        }
    co_await Seconds(1);
    if (vine.object)
        Tween::Scale(*vine.object, {0.01f, 0.01f, 0.01f}, 0.8f)
            .OnComplete([object = vine.object] { object->SetActive(false); });
}

void LianController::ReleasePlatform()
{
    if (_vines[1].isCut && _vines[2].isCut)
        _data.LevitatePlatform->SetAvailableToMove(true);
}

void LianController::ShowHint(Locations location)
{
    if (location == Locations::GreenHouse && !_progressDataHolder.IsLianHintUsed())
        _hintModel.ShowHint({_data._targetHint002, HintType::AttentionIcon, HintAxis::Top, {}, _data.HintSprite, {}});
}
