/*
 * Turns a model of the planets and gives a free skin box once. Each frame asks the secret quest
 * whether its parts are connected and, if so, moves the model by one step. Using the model opens a
 * text and may spawn the box; opening that box comes back through KeepBox, which records it in the
 * global data.
 */
#include "game/level/props/SolarSystem.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/items/SkinBox.h"
#include "game/level/furniture/SecretQuest.h"
#include "game/player/InputSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(SolarSystem)

static constexpr float sunSpeed = 90, innerSpeed = 80, slowing = 10; // degrees per second, less for each planet

void SolarSystem::OnStart()
{
    if (_freeSkinboxController)
        _freeSkinboxController->OnSkinBoxOpened.Add(this, &SolarSystem::KeepBox);
}

void SolarSystem::OnFrame()
{
    if (_secretQuest && _secretQuest->isPartsConnected())
        StartSolarSystem();
}

void SolarSystem::StartSolarSystem()
{
    const auto step = float(FrameLoop::Current().GetClock().step);
    const Vector3 center = _sun->GetPosition();
    // The centre is the sun's own position, so it spins on the spot.
    _sun->RotateAround(center, Vector3::up, sunSpeed * step);
    float speed = innerSpeed;
    for (const Ref<Transform>* each : {&_mercury, &_venus, &_earth, &_zovu, &_jupiter, &_saturn, &_uranus, &_neptune})
    {
        if (*each)
            (*each)->RotateAround(center, _sun->GetUp(), speed * step);
        // Lowered for a missing planet too, so the others keep their speeds: _mercury 80, _venus
        // 70, down to _neptune at 10 degrees per second.
        speed -= slowing;
    }
}

void SolarSystem::Interact()
{
    GlobusClick();
    OnInteracted.Raise();
}

void SolarSystem::GlobusClick()
{
    _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::GLOBUS_TEXT());
    if (!_freeSkinboxController || _isBoxThere || _globalDataHolder->Data().solarSystemSkinboxReceived)
        return;
    // Set before the spawn, so another use while the box stands there brings no second one.
    _isBoxThere = true;
    _freeSkinboxController->SpawnFreeSkinBox();
}

// Whoever leaves before he has opened it finds it again.
void SolarSystem::KeepBox()
{
    // From here on the stored flag, not this one, keeps a further box away.
    _isBoxThere = false;
    _globalDataHolder->Data().solarSystemSkinboxReceived = true;
}

void SolarSystem::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }
