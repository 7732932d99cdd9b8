#include "game/levels/earth/spaceport/ActivateSpaceShipPanel.h"

#include "engine/ui/Text.h"
#include "game/levels/earth/spaceport/ShipChargingStation.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"

ActivateSpaceShipPanelController::ActivateSpaceShipPanelController(ActivateSpaceShipPanelData& data,
    ShipChargingStationDataHolder& dataHolder, ShipChargingStationController& stationController,
    InputSystem& inputSystem, PlayerControllerNew& playerController)
    : _data(data)
    , _dataHolder(dataHolder)
    , _stationController(stationController)
    , _inputSystem(inputSystem)
    , _playerController(playerController)
{
    dataHolder.OnChargeInfoUpdated.Add(this, &ActivateSpaceShipPanelController::UpdateMonitorWithChargeInfo);
    dataHolder.OnChargeFilledSuccessfully.Add(this, &ActivateSpaceShipPanelController::TryToSetAvailableRedButton);
    data.BodyButtonActivationPanel->OnInteracted.Add(this, &ActivateSpaceShipPanelController::Interact);
    data.BodyButtonActivationPanel->OnUpdatedHud.Add(this, &ActivateSpaceShipPanelController::UpdateHud);
    ShowWhenConfigured();
}

Task<> ActivateSpaceShipPanelController::ShowWhenConfigured()
{
    co_await Until([this] { return _dataHolder.MaxChargeValue() > 0; });
    TryToSetAvailableRedButton();
    UpdateMonitorWithChargeInfo();
}

void ActivateSpaceShipPanelController::UpdateMonitorWithChargeInfo()
{
    _data.ChargeFuelInfoText->SetText(
        std::to_string(_dataHolder.CurrentChargeValue()) + "/" + std::to_string(_dataHolder.MaxChargeValue()));
}

void ActivateSpaceShipPanelController::TryToSetAvailableRedButton()
{
    if (_dataHolder.IsStationChargeFilled())
        _data.GlassButtonAnimator->SetBool("isOpen", true);
}

void ActivateSpaceShipPanelController::UpdateHud()
{
    _inputSystem.SetSpecialButtonState(
        _dataHolder.IsStationChargeFilled() ? SpecialButtonStates::Interact : SpecialButtonStates::Inactive);
}

void ActivateSpaceShipPanelController::Interact()
{
    if (!_dataHolder.IsStationChargeFilled())
        return;
    _playerController.StopAllEffects();
    _stationController.MoveChargerToDepartureZone();
    _data.ButtonActivationShipAnimator->SetBool("IsEnable", true);
}
