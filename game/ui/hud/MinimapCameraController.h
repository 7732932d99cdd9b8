#pragma once

#include "engine/scene/RegisterComponent.h"

class Camera;
class PlayerControllerNew;

// Keeps the map's camera above the player, and shows the plan of the floor that he is on. The camera sees nothing that
// lies higher than his head (its near distance), so a house is open from above on the storey where he is.
class MinimapCameraController : public Component
{
public:
    void ActivateMini(int index, bool isOn); // all other plans the other way round
    Ref<Camera> GetCamera() const;
    void SetDrawing(bool isDrawing); // at first it doesn't
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<SceneObject> miniMapCam;
    float yPosition = 20; // above the player
    std::vector<Ref<SceneObject>> _houseFloors; // the last one: roof and ground
    Service<PlayerControllerNew> _playerController{this};
    BOOST_DESCRIBE_CLASS(MinimapCameraController, (), (), (), (miniMapCam, yPosition, _houseFloors))
};
