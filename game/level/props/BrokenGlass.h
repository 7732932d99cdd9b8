#pragma once

#include "engine/audio/Audio.h"
#include "engine/scene/SceneReader.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"
#include "game/level/interaction/WindowWoods.h"

class Collider;
class EventAggregator;
class Renderer;
class SettingsHolder;
class ViewPool;
class WindowWoods;
struct IAudioSystem;

// A window pane. A thrown thing breaks it, so do some bullets, and the player where it is made for it; everybody near
// hears it.
class BrokenGlass : public Component, public IBulletDamageable, public IWorldItemDamageable
{
public:
    void OnStart() override;
    void OnContact(const Contact& contact) override;
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem& item) override;
    void Break();

    bool isBroken = false;
    Signal<> OnGlassBroken;

private:
    Task<> ShowShards();
    void SetPane(bool isWhole);
    Task<> RemoveWoods();

    std::string breakEffectTemplateName; // of the pool; none: no effect
    bool _isCanCrashFromJump = false; // by the player running into it
    AudioEventReference _brokenClip;
    Ref<SceneObject> _noisePoint; // none: the pane
    Ref<Collider> _taskTrigger; // works only once the pane is broken
    Ref<WindowWoods> _windowWoods; // boards before it; none: those on its object

    float _slowing = 0.8f; // what is left of the speed of a thing that flies through

    Service<SettingsHolder> _settingsHolder{this};
    Service<ViewPool> _viewPool{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<EventAggregator> _eventAggregator{this};
    BOOST_DESCRIBE_CLASS(BrokenGlass, (), (isBroken), (),
        (breakEffectTemplateName, _isCanCrashFromJump, _brokenClip, _noisePoint, _taskTrigger, _windowWoods, _slowing))
};
