#pragma once

#include "engine/scene/Component.h"

// The panel that an alien key starts.
class AlienKeyButtonActivationPanel : public Component
{
public:
    bool IsAlreadyUsed() const { return _isAlreadyUsed; }
    Signal<> OnAlienKeyActivated;

protected:
    bool _isAlreadyUsed = false;
};

// The panel of the basement's portal; two keys go into it.
class PortalPanelController : public Component
{
public:
    bool IsPortalActivated() const { return _isPortalActivated; }
    Signal<> OnPortalActivated;

protected:
    bool _isPortalActivated = false;
};

// The switch of a turret.
class TurrelBtn : public Component
{
public:
    bool IsTurretActive() const { return _isTurretActive; }
    Signal<> OnInteracted; // it has been switched

protected:
    bool _isTurretActive = false;
};
