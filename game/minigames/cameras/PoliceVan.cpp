/*
 * Lets the player start the camera game from the van's console, which can be used while he is in a
 * safe zone, and binds the game's data and facade in the container.
 */
#include "game/minigames/cameras/PoliceVan.h"

#include "game/data/records/GlobalDataHolder.h"

REGISTER_COMPONENT(PoliceVanConsole)

void PoliceVanConsole::Inject()
{
    // Off until a safe zone is entered. In the tutorial nothing is subscribed, so it stays off.
    interactable->SetEnabled(false);
    if (_globalDataHolder->Data().isTutorialActive)
        return;
    interactable->OnInteracted.Add(this, &PoliceVanConsole::OnInteract);
    _eventAggregator->Subscribe<PolicemanZone::IZoneEnterEvent>(this);
    _eventAggregator->Subscribe<PolicemanZone::IZoneExitEvent>(this);
}

void PoliceVanConsole::OnEvent(EventTag<PolicemanZone::IZoneEnterEvent>, PolicemanZone::ZoneType zone)
{
    if (zone == PolicemanZone::ZoneType::Safe)
        interactable->SetEnabled(true);
}

void PoliceVanConsole::OnEvent(EventTag<PolicemanZone::IZoneExitEvent>, PolicemanZone::ZoneType zone)
{
    if (zone == PolicemanZone::ZoneType::Safe)
        interactable->SetEnabled(false);
}

void PoliceVanConsole::OnInteract()
{
    if (interactable->IsEnabled())
        _minigameFacade->Use();
}

void CamerasMiniGameInstaller::Install(Container& container)
{
    container.Bind<PoliceCamerasMiniGameData>().Instance(data);
    // Bound as ITickable too.
    container.Bind<CamerasMiniGameFacade, ITickable>().To<CamerasMiniGameFacade>();
}
