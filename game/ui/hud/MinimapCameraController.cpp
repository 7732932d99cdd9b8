/*
 * Places the map's camera over the player each frame and switches the floor plans, starting with
 * the last plan alone; without a camera object the frame update does nothing.
 */
#include "game/ui/hud/MinimapCameraController.h"

#include "engine/render/Camera.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(MinimapCameraController)

void MinimapCameraController::OnStart() { ActivateMini(int(_houseFloors.size()) - 1, true); }

void MinimapCameraController::ActivateMini(int index, bool isOn)
{
    // With three plans, (1, true) shows plan 1 alone, while (1, false) hides it and shows 0 and 2.
    // Empty entries are skipped.
    for (int i = 0; i < int(_houseFloors.size()); ++i)
        if (const auto& floor = _houseFloors[std::size_t(i)])
            floor->SetActive((i == index) == isOn);
}

Ref<Camera> MinimapCameraController::GetCamera() const { return miniMapCam ? miniMapCam->Find<Camera>() : nullptr; }

void MinimapCameraController::SetDrawing(bool isDrawing)
{
    if (miniMapCam)
        miniMapCam->SetActive(isDrawing);
}

void MinimapCameraController::OnFrame()
{
    if (!miniMapCam)
        return;
    const Transform& player = _playerController->GetTransform();
    // A pitch of 90 looks straight down; the yaw is the player's, so the map turns with him.
    miniMapCam->SetPose(
        player.GetPosition() + Vector3::up * yPosition, Quaternion::Euler({90, player.GetEulerAngles().y, 0}));
}
