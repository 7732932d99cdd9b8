#pragma once

#include "engine/base/Event.h"
#include "engine/base/Implements.h"
#include "engine/container/Service.h"
#include "engine/frame/Frame.h"

#include <boost/describe.hpp>

class Collider;
class JsonIn;
class Scene;
class SceneObject;
class Transform;
struct ComponentType;
struct Contact;

// Behaviour on a scene object. Overridden callbacks are called, others cost nothing.
// Callbacks of one kind run in scene order, parents first; a class that must come earlier or later says
// `static constexpr int callOrder = -10;` (0 when it says nothing).
class Component : public Object, public ServiceUser
{
public:
    virtual void OnWake() {} // once, at the first activation
    virtual void OnEnable() {}
    virtual void OnStart() {} // once, before the first fixed step and frame
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLate() {} // after animation and bone placement
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnParentChanged() {}
    virtual void OnAnimated() {} // a clip has written described fields
    virtual void OnApplicationPause(bool) {}
    virtual void OnApplicationFocus(bool) {}
    virtual void OnApplicationQuit() {}
    // Told to the components of both objects, with the other's collider.
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnContact(const Contact&) {}
    // When content is checked, with all fields read: reports to the place where it is authored what is wrong with it.
    virtual void CheckAuthored(const JsonIn&) const {}

    SceneObject& GetObject() const { return *_object; }
    Transform& GetTransform() const;
    Scene& GetScene() const;

    bool IsEnabled() const { return _isEnabled; } // its own flag
    bool IsRunning() const { return _isRunning; } // enabled, on an active object, awake
    bool IsComplete() const { return _isComplete; } // false: it lacks a service, and never wakes
    void SetEnabled(bool isEnabled);
    // Takes the component off its object: callbacks now, memory at the end of the frame.
    void Destroy();

    // Runs up to its first wait inside the call. Null on an object that is switched off; one that
    // has merely not woken yet accepts it.
    std::shared_ptr<Work> StartRoutine(const Routine& routine);
    void StopRoutine(const std::shared_ptr<Work>& routine);
    void StopRoutines();

    const ComponentType& GetType() const { return *_type; }

private:
    friend class SceneObject;
    friend class Transform;
    friend class Scene;
    friend class ComponentCalls;
    void Update(); // brings wake and enable in line with the flags
    void Leave();
    void Enlist(bool isCalled); // joins or leaves the scene's calls, when running
    void End();

    SceneObject* _object = nullptr;
    const ComponentType* _type = nullptr;
    int _place = 0; // among the components of its object
    bool _isComplete = true;
    bool _isEnabled = true, _isAwake = false, _isRunning = false, _isStarted = false, _isEnding = false;
    std::vector<std::shared_ptr<Work>> _routines;
};
