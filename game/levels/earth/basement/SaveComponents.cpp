#include "game/levels/earth/basement/SaveComponents.h"

#include "engine/scene/RegisterComponent.h"
#include "game/level/hazards/Turret.h"
#include "game/levels/earth/basement/PortalPanel.h"
#include "game/levels/earth/basement/TurrelBtn.h"
#include "game/player/RebornHandler.h"

REGISTER_COMPONENT(TurretSaveComponent)
REGISTER_COMPONENT(PortalAlienSaveComponent)

void TurretSaveComponent::SetState(bool isLock)
{
    _isLock = isLock;
    turret->SetState(isLock);
    isLock ? _turrelBtn->TurnOnTurretButton() : _turrelBtn->TurnOffTurretButton();
}

void PortalAlienSaveComponent::SetState(bool isLock)
{
    _portalPanelController->Init(isLock);
    _isLock = isLock;
}

void PortalAlienSaveComponent::OnEnable()
{
    _portalPanelController->OnPortalActivated.Add(this, &PortalAlienSaveComponent::HandlePortalActivated);
    _rebornHandler->OnPlayerLoose.Add(this, &PortalAlienSaveComponent::HandleLoosePlayer);
}

void PortalAlienSaveComponent::OnDisable()
{
    if (_portalPanelController)
        _portalPanelController->OnPortalActivated.Remove(this, &PortalAlienSaveComponent::HandlePortalActivated);
    _rebornHandler->OnPlayerLoose.Remove(this, &PortalAlienSaveComponent::HandleLoosePlayer);
}

void PortalAlienSaveComponent::SavePortalState(bool isActivated)
{
    _isLock = isActivated;
    _saveComponentModel->SaveLock(*this);
}
