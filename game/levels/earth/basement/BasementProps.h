#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Occupants.h"

class DoorHelper;
class PlayerControllerNew;
struct IAudioSystem;

// A cupboard whose doors open together, by any of its handles.
class CupboardView : public Component
{
public:
    bool IsOpen() const { return _isOpen; }
    void Interact();
    void Close(); // without a sound
    void OnAnimationEnd() {} // its clips call it
    Signal<CupboardView&> OnInteracted;

    void OnEnable() override;
    void OnDisable() override;

private:
    void Show(bool isOpen);

    Ref<ClipPlayer> _anim;
    std::vector<Ref<DoorHelper>> _doorsHelper;
    bool _isOpen = false;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(CupboardView, (), (OnAnimationEnd), (), (_anim, _doorsHelper))
};

// Of its cupboards at most one stands open.
class CupboardController : public Component
{
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    void CloseOtherCupboards(CupboardView& opened);

    std::vector<Ref<CupboardView>> _cupboardViews;
    BOOST_DESCRIBE_CLASS(CupboardController, (), (), (), (_cupboardViews))
};

// A model of the Zovu's sun and its planets; speeds in degrees a second.
class BasementSolarSystem : public Component
{
public:
    void OnStart() override;
    void OnFrame() override;

private:
    float _sunSpeed = 0, _mercurySpeed = 0, _venusSpeed = 0, _earthSpeed = 0, _zovuSpeed = 0, _jupiterSpeed = 0,
          _saturnSpeed = 0, _uranusSpeed = 0, _neptuneSpeed = 0;
    Ref<Transform> _sun, _mercury, _venus, _earth, _zovu, _jupiter, _saturn, _uranus, _neptune;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(BasementSolarSystem, (), (), (),
        (_sunSpeed, _mercurySpeed, _venusSpeed, _earthSpeed, _zovuSpeed, _jupiterSpeed, _saturnSpeed, _uranusSpeed,
            _neptuneSpeed, _sun, _mercury, _venus, _earth, _zovu, _jupiter, _saturn, _uranus, _neptune))
};

// Things that keep their faces turned to somebody.
class PlayerLookAt : public Component
{
public:
    void StartLooking(Ref<Transform> target);
    void StopLooking();

private:
    Routine Look(Ref<Transform> target);
    std::vector<Ref<Transform>> lookingObjects;
    std::shared_ptr<Work> _lookCor;
    BOOST_DESCRIBE_CLASS(PlayerLookAt, (), (), (), (lookingObjects))
};

// As long as the player is inside, they look at him.
class PlayerLookAtZone : public Component
{
public:
    PlayerLookAtZone();

private:
    void StartLooking(SceneObject&);
    void StopLooking(SceneObject&);

    std::vector<Ref<PlayerLookAt>> components;
    Occupants _guests;
    Service<PlayerControllerNew> _playerControllerNew{this};
    BOOST_DESCRIBE_CLASS(PlayerLookAtZone, (), (), (), (components))
};
