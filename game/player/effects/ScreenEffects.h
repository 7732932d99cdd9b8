#pragma once

#include "engine/frame/Frame.h"
#include "engine/scene/RegisterComponent.h"

class Graphic;
struct IAudioSystem;
struct IWindowHandler;

// Frost over the player's eyes: it comes in a second, stays, and goes.
class FreezeEffect : public Component
{
public:
    void OnWake() override { DisableFreezeEffect(); }
    void StartFreezingEffect(float time);
    void DisableFreezeEffect();
    void OnDisable() override { DisableFreezeEffect(); }

private:
    Routine Freeze();
    void SetStrength(float strength);

    Ref<Graphic> freezingEffectImage; // its alpha tells how much frost shows
    float freezingTime = 0;
    BOOST_DESCRIBE_CLASS(FreezeEffect, (), (), (), (freezingEffectImage))
};

// A flash over the screen: somebody has appeared.
class SpawnEffect : public Component
{
public:
    void Inject(IWindowHandler& windowHandler, IAudioSystem& audioSystem);
    void StartEffect();
    void OnDisable() override;

private:
    Routine Show();

    Ref<Graphic> _effectGO;
    float _time = 2, _fadeInTime = 0.5f;
    IWindowHandler* _windowHandler = nullptr;
    IAudioSystem* _audioSystem = nullptr;
    BOOST_DESCRIBE_CLASS(SpawnEffect, (), (), (), (_effectGO, _time, _fadeInTime))
};

// The player's head is under water.
class WaterEffect : public Component
{
public:
    void OnWake() override { SetIsUnderWater(false); }
    void SetIsUnderWater(bool isUnderWater);

private:
    Ref<SceneObject> waterEffectImage;
    BOOST_DESCRIBE_CLASS(WaterEffect, (), (), (), (waterEffectImage))
};
