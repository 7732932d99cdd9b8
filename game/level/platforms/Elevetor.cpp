/*
 * Each of the two buttons can run the lift, so they share its state by writing up and inProces
 * into each other through Tell. A ride marks both busy, tweens the car, and on arrival gives both
 * the new position.
 */
#include "game/level/platforms/Elevetor.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/RegisterComponent.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(Elevetor)

static constexpr float speed = 0.5f; // metres per second

void Elevetor::Interact()
{
    UseElevator();
    OnInteracted.Raise();
}

void Elevetor::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void Elevetor::UseElevator()
{
    if (inProces)
        return;
    _audioSystem->PlaySound("event:/UI/Button");
    up ? DownElevator() : UpElevator();
}

void Elevetor::UpElevator()
{
    if (!up)
        Ride(true);
}

void Elevetor::DownElevator()
{
    if (up)
        Ride(false);
}

void Elevetor::Ride(bool goesUp)
{
    Transform& car = elevatorTransfrom->GetTransform();
    // Passes the old up, since the car hasn't arrived yet; only the busy flag changes here.
    Tell(up, true);
    // The goal is relative to the present height: from y 3 with verticaleValue 2 it is 5 going up,
    // 1 going down.
    Tween::MoveAxis(car, 1, car.GetPosition().y + (goesUp ? verticaleValue : -verticaleValue), 0)
        .SetSpeed(speed)
        .SetEase(Ease::Linear)
        .SetClock(TweenClock::Fixed)
        .OnComplete(
            [self = Ref(this), goesUp]
            {
                if (self)
                    self->Tell(goesUp, false);
            });
}

void Elevetor::Tell(bool isUp, bool isInProcess)
{
    for (Elevetor* each : {this, otherBtn.Get()})
        if (each != nullptr)
        {
            each->up = isUp;
            each->inProces = isInProcess;
        }
}
