#pragma once

#include "engine/base/Signal.h"

// How far the ship of the greenhouse space port is charged.
class ShipChargingStationDataHolder : public Object
{
public:
    bool IsStationChargeFilled() const { return _isStationChargeFilled; }
    Signal<> OnChargeFilledSuccessfully;

protected:
    bool _isStationChargeFilled = false;
};
