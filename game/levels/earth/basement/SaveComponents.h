#pragma once

#include "game/level/SaveComponentModel.h"

class PortalPanelController;
class RebornHandler;
class TurrelBtn;
class Turret;

// The turret works.
class TurretSaveComponent : public SaveComponentBase
{
public:
    void SetState(bool isLock) override;
    void SaveTurretState(bool isOn) { _isLock = isOn; }

private:
    Ref<Turret> turret;
    Ref<TurrelBtn> _turrelBtn;
    BOOST_DESCRIBE_CLASS(TurretSaveComponent, (SaveComponentBase), (), (), (turret, _turrelBtn))
};

// The portal is on. Who loses the level after a catch has to switch it on again.
class PortalAlienSaveComponent : public SaveComponentBase
{
public:
    void SetState(bool isLock) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void HandlePortalActivated() { SavePortalState(true); }
    void HandleLoosePlayer() { SavePortalState(false); }
    void SavePortalState(bool isActivated);

    Ref<PortalPanelController> _portalPanelController;
    Service<RebornHandler> _rebornHandler{this};
    Service<SaveComponentModel> _saveComponentModel{this};
    BOOST_DESCRIBE_CLASS(PortalAlienSaveComponent, (SaveComponentBase), (), (), (_portalPanelController))
};
