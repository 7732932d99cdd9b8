#pragma once

#include "engine/base/Signal.h"

class DifficultyDataHolder;
class EnergyCellModel;

// How far the ship of the greenhouse space port is charged: by as many cells as were spent.
class ShipChargingStationDataHolder : public Object
{
public:
    ShipChargingStationDataHolder(EnergyCellModel& energyCellModel, DifficultyDataHolder& difficultyDataHolder);
    virtual int CurrentChargeValue() const;
    int MaxChargeValue() const; // 0 until the configuration has come; fixed from then on
    bool IsStationChargeFilled() const { return MaxChargeValue() > 0 && CurrentChargeValue() >= MaxChargeValue(); }
    void AddCharge(const std::string& uid);

    Signal<> OnChargeInfoUpdated, OnChargeFilledSuccessfully; // after each charge; after each that leaves it full

protected:
    explicit ShipChargingStationDataHolder(int maxChargeValue)
        : _maxChargeValue(maxChargeValue)
    {
    }

private:
    EnergyCellModel* _energyCellModel = nullptr;
    DifficultyDataHolder* _difficultyDataHolder = nullptr;
    mutable int _maxChargeValue = 0;
};
