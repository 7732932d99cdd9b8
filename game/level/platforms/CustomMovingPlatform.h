#pragma once

#include "engine/animation/Tween.h"
#include "engine/audio/Audio.h"
#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"

class BoxCollider;
struct IAudioSystem;

enum class MovementMode
{
    none = 0, // moves only for its trigger zone
    pingPong = 1
};
BOOST_DESCRIBE_ENUM(MovementMode, none, pingPong)

// Slides between two marks that stand beside it: by itself, or open while it touches its trigger zone.
class CustomMovingPlatform : public Component
{
public:
    CustomMovingPlatform();
    bool IsMovementMode() const { return _movementMode != MovementMode::none; }
    void OnWake() override;

private:
    void Open(SceneObject&);
    void Close(SceneObject&);
    void Interrupt(bool isOpen);
    void MoveTo(const Vector3& target, MovementMode mode);
    void Arrive(MovementMode mode);

    MovementMode _movementMode = MovementMode::none;
    Ref<Transform> _clothedPosition, _openPosition; // closed and open
    float _speed = 5, _delay = 2; // metres per second; seconds of rest
    bool _openInTriggerZone = false;
    Ref<BoxCollider> _triggerZone;
    AudioEventReference _sound;
    std::string _soundPath;
    Vector3 _currentTarget;
    bool _isOpen = false; // decides where to go next
    Tween _tween; // its way or its rest
    Occupants _zone; // holds the platform itself while it touches the zone
    Service<IAudioSystem> _audioSystem{this};

    BOOST_DESCRIBE_CLASS(CustomMovingPlatform, (), (), (),
        (_movementMode, _clothedPosition, _openPosition, _speed, _delay, _openInTriggerZone, _triggerZone, _sound))
};
