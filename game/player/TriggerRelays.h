#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

struct ITriggerEnter
{
    virtual ~ITriggerEnter() = default;
    Signal<Collider&> TriggerEnterEvent;
};
struct ITriggerExit
{
    virtual ~ITriggerExit() = default;
    Signal<Collider&> TriggerExitEvent;
};
struct ITriggerStay // quest graphs know it, too
{
    virtual ~ITriggerStay() = default;
    Signal<Collider&> TriggerStayEvent;
};

// Tells others what comes into the volume.
class TriggerEnter : public Component, public ITriggerEnter
{
public:
    void OnTriggerEnter(Collider& collider) override { TriggerEnterEvent.Raise(collider); }
};

// Its event, too, comes when something enters: what is built upon it relies on that.
class TriggerExit : public Component, public ITriggerExit
{
public:
    void OnTriggerEnter(Collider& collider) override { TriggerExitEvent.Raise(collider); }
};

// Lets zones that count what is in them know when this object stops touching things without leaving.
class HandlerActivateFunctionalComponent : public Component
{
public:
    void OnDisable() override;
    void OnToggleKinematic(); // the body is about to change between simulated and not
    Signal<SceneObject&> DisableSceneObjectEvent, ToggleKinematicEvent;
};

// Throws loose things back out of a volume.
class ItemsBlocker : public Component
{
public:
    void OnTriggerEnter(Collider& collider) override;

private:
    float _returnForce = 0.5f;
    BOOST_DESCRIBE_CLASS(ItemsBlocker, (), (), (), (_returnForce))
};
