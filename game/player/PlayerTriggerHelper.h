/*
 * Turns the tags of areas into state flags, minimap floors, signals and a level reload; the caller
 * passes in everything that is changed.
 */
#pragma once

class Collider;
class MinimapCameraController;
class PlayerAction;
class PlayerStateHolder;
class SceneController;

// What the player's steps into tagged areas mean.
namespace PlayerTriggerHelper
{
    void OnTriggerEnter(Collider& collider, PlayerStateHolder& playerStateHolder, SceneController& sceneController,
        MinimapCameraController* minimap);
    void OnTriggerExit(Collider& collider, PlayerStateHolder& playerStateHolder, PlayerAction& playerAction);
}
