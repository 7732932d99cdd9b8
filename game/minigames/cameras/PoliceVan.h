#pragma once

#include "game/ai/policeman/PolicemanZone.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"

class GlobalDataHolder;

// In the police van, which is safe: its use begins the search through the neighbour's cameras. It answers to every safe
// zone of the level, and not during the tutorial.
class PoliceVanConsole : public Component, public PolicemanZone::IZoneEnterEvent, public PolicemanZone::IZoneExitEvent
{
public:
    void Inject();
    void OnEvent(EventTag<PolicemanZone::IZoneEnterEvent>, PolicemanZone::ZoneType zone) override;
    void OnEvent(EventTag<PolicemanZone::IZoneExitEvent>, PolicemanZone::ZoneType zone) override;

private:
    void OnInteract();

    Ref<::InteractableFlow> interactable;
    Service<CamerasMiniGameFacade> _minigameFacade{this};
    Service<::EventAggregator> _eventAggregator{this};
    Service<GlobalDataHolder> _globalDataHolder{this};
    BOOST_DESCRIBE_CLASS(PoliceVanConsole, (), (), (), (interactable))
};

struct CamerasMiniGameInstaller : Object
{
    explicit CamerasMiniGameInstaller(PoliceCamerasMiniGameData& data)
        : data(data)
    {
    }
    void Install(Container& container);
    PoliceCamerasMiniGameData& data;
};
