/*
 * Keeps the state of a television that the player can switch, together with its picture, its sound
 * and the watch on who stands before it.
 */
#pragma once

#include "engine/physics/Occupants.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"

class InputSystem;
class NpcLevelSpawner;
class PlayerControllerNew;

// A television that lures the Ridazizu; he switches it off.
class TVTrap : public HighlightableObject, public IInteractable
{
public:
    TVTrap();
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    bool IsActive() const { return _isActive; }

    void OnWake() override;
    void OnFrame() override;

private:
    // The one place that changes _isActive; setting the flag elsewhere would leave picture and
    // sound behind.
    void SetActive(bool isActive);

    Ref<::SceneObject> _noiseObject; // the picture
    // When empty, he walks to the television's own position.
    Ref<Transform> _noisePoint; // where he comes to
    bool _isActive = false;
    ClipHolderPointer _tvNoise;
    Occupants _ridazizu; // in front of it

    // Optional: without a spawner the set still runs, but calls nobody.
    OptionalService<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(TVTrap, (HighlightableObject), (), (), (_noiseObject, _noisePoint))
};
