#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/SceneReader.h"
#include "game/minigames/guns/GunControls.h"

class BaseCinematic;
class DoorBase;
class Template;

enum class PoliceCamerasRoom
{
    None = 0,
    Hallway = 1,
    Kitchen = 2,
    Upstairs = 3,
    Sideroom = 4
};
BOOST_DESCRIBE_ENUM(PoliceCamerasRoom, None, Hallway, Kitchen, Upstairs, Sideroom)

struct PoliceCameraData // one camera
{
    Ref<Transform> transform; // what it hangs on
    Vector2 limitsHorizontal, limitsVertical; // degrees
    Ref<SceneObject> visual; // hidden while one looks through it
    PoliceCamerasRoom room = PoliceCamerasRoom::None;
    Ref<SceneObject> hitPoint; // where the Ridazizu strikes it from
};
BOOST_DESCRIBE_STRUCT(PoliceCameraData, (), (transform, limitsHorizontal, limitsVertical, visual, room, hitPoint))

struct PoliceCamerasRoomData
{
    PoliceCamerasRoom type = PoliceCamerasRoom::None;
    Ref<Transform> spawnPoint;
    std::vector<Ref<SceneObject>> patrolPoints;
};
BOOST_DESCRIBE_STRUCT(PoliceCamerasRoomData, (), (type, spawnPoint, patrolPoints))

// The cameras as the level has them.
struct PoliceCamerasMiniGameData
{
    std::vector<PoliceCameraData> cameras;
    float cameraSpeed = 0; // degrees per second
    Vector3 defaultCameraRotation; // where each looks when a game begins
    std::vector<std::shared_ptr<Sprite>> glyphSprites;
    std::vector<Ref<Transform>> policemanAmbushPoints;
    std::vector<PoliceCamerasRoomData> rooms;
    std::vector<Ref<DoorBase>> doorsToClose;
    std::shared_ptr<Template> firstRewardCinematic;

    PoliceCamerasRoomData GetRoom(PoliceCamerasRoom type) const;
};
BOOST_DESCRIBE_STRUCT(PoliceCamerasMiniGameData, (),
    (cameras, cameraSpeed, defaultCameraRotation, glyphSprites, policemanAmbushPoints, rooms, doorsToClose,
        firstRewardCinematic))
