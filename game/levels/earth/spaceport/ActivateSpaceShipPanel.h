#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Text.h"
#include "game/levels/earth/spaceport/SmallProps.h"

class ShipChargingStationController;
class ShipChargingStationDataHolder;

struct ActivateSpaceShipPanelData
{
    Ref<InteractableObject> BodyButtonActivationPanel;
    Ref<Text> ChargeFuelInfoText;
    Ref<Animator> GlassButtonAnimator, ButtonActivationShipAnimator;
};
BOOST_DESCRIBE_STRUCT(ActivateSpaceShipPanelData, (),
    (BodyButtonActivationPanel, ChargeFuelInfoText, GlassButtonAnimator, ButtonActivationShipAnimator))

// The ship's launch panel: its glass opens when the ship is charged, and the red button lets it go.
class ActivateSpaceShipPanelController : public Object
{
public:
    ActivateSpaceShipPanelController(ActivateSpaceShipPanelData& data, ShipChargingStationDataHolder& dataHolder,
        ShipChargingStationController& stationController, InputSystem& inputSystem,
        PlayerControllerNew& playerController);

private:
    Task<> ShowWhenConfigured();
    void UpdateMonitorWithChargeInfo();
    void TryToSetAvailableRedButton();
    void Interact();
    void UpdateHud();

    ActivateSpaceShipPanelData& _data;
    ShipChargingStationDataHolder& _dataHolder;
    ShipChargingStationController& _stationController;
    InputSystem& _inputSystem;
    PlayerControllerNew& _playerController;
};
