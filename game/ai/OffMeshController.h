#pragma once

#include "engine/navigation/NavigationSurface.h"
#include "game/level/spawning/NpcLevelSpawner.h"

class BrokenGlass;

// Opens a navigation link while the Ridazizu hunts, and keeps one through a window closed until that is broken.
class OffMeshController : public Component, public INpcLevelSpawnEvent
{
public:
    void Inject();
    void ActivateOffMeshLink();
    void DeactivateOffMeshLink();
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override;
    void OnDisable() override;

private:
    Ref<NavigationLink> offMeshLink;
    Ref<BrokenGlass> brokenGlass;
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<EventAggregator> _eventAggregator{this};
    BOOST_DESCRIBE_CLASS(OffMeshController, (), (), (), (offMeshLink, brokenGlass))
};
