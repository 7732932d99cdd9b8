#include "game/levels/earth/basement/TurrelBtn.h"

#include "engine/render/Renderer.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/level/hazards/Turret.h"
#include "game/levels/earth/basement/PanelLights.h"
#include "game/levels/earth/basement/SaveComponents.h"
#include "game/player/InputSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(TurrelBtn)

void TurrelBtn::Inject() { _isActive = _turretSaveComponent->IsLock(); }

void TurrelBtn::Interact()
{
    Turn(!_isActive);
    _windowHandler->OpenWindow(
        WindowType::PopupText, _isActive ? LocalizationTerms::TURRET_AWAKE() : LocalizationTerms::TURRET_ASLEEP());
    OnInteracted.Raise();
}

void TurrelBtn::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void TurrelBtn::Turn(bool isOn)
{
    _isActive = isOn;
    _motion.Kill();
    const float height = (isOn ? _enableButtonPosition : _disableButtonPosition).y;
    _motion = Tween::MoveAxis(GetTransform(), 1, height, 0.5f, true).OnComplete([this] { EndTurn(); });
}

void TurrelBtn::EndTurn()
{
    PanelLights::SetColor(_lampsRend, _isActive ? PanelLights::Go : PanelLights::Alert);
    PanelLights::SetColor(_monitorRend, _isActive ? PanelLights::Go : PanelLights::Alert);
    turret->SetState(_isActive);
    _audioSystem->PlaySound("event:/UI/Button");
    _turretSaveComponent->SaveTurretState(_isActive);
    _saveComponentModel->SaveLock(*_turretSaveComponent);
}
