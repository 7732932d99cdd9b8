/*
 * Groups the scene references for each lever-driven section of the belt, which the zones take over
 * when they are built. A rotatable section also has a trigger and a turning object; a packing
 * section needs only lever and indicator.
 */
#pragma once

#include "game/minigames/conveyor/ConveyorViews.h"

// What belongs to a section of the belt, as the scene authors it.
struct RotatableObjectDataView
{
    Ref<Transform> rotatableObject;
    // Local Euler angles for the lever switched on and off.
    Vector3 activeAngle, inActiveAngle; // degrees
};
// A new field must be listed here as well, or code that walks the description will not see it.
BOOST_DESCRIBE_STRUCT(RotatableObjectDataView, (), (rotatableObject, activeAngle, inActiveAngle))

struct RotatableZoneDataView
{
    Ref<ZoneTriggerHandler> zoneTriggerHandler;
    Ref<ConveyorLeverView> conveyorLeverView;
    Ref<IndicatorZoneView> indicatorZoneView;
    RotatableObjectDataView rotatableObject;
};
BOOST_DESCRIBE_STRUCT(
    RotatableZoneDataView, (), (zoneTriggerHandler, conveyorLeverView, indicatorZoneView, rotatableObject))

struct PackableZoneDataView
{
    Ref<ConveyorLeverView> conveyorLeverView;
    Ref<IndicatorZoneView> indicatorZoneView;
};
BOOST_DESCRIBE_STRUCT(PackableZoneDataView, (), (conveyorLeverView, indicatorZoneView))
