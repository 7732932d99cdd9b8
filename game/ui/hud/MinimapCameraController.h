#pragma once

#include "engine/scene/RegisterComponent.h"

class PlayerControllerNew;

// Keeps the map's camera above the player, and shows the plan of the floor that he is on.
class MinimapCameraController : public Component
{
public:
    void ActivateMini(int index, bool isOn); // all other plans the other way round
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<SceneObject> miniMapCam;
    float yPosition = 20; // above the player
    std::vector<Ref<SceneObject>> _houseFloors; // the last one: roof and ground
    Service<PlayerControllerNew> _playerController{this};
    BOOST_DESCRIBE_CLASS(MinimapCameraController, (), (), (), (miniMapCam, yPosition, _houseFloors))
};
