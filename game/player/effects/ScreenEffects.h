#pragma once

#include "engine/frame/Frame.h"
#include "engine/scene/RegisterComponent.h"

class Graphic;
class ScreenHintsHandler;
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

// A glimmer round the eyes of a stunned or shocked player: as long as it shows he can't look round.
class DazeEffect : public Component
{
public:
    void OnWake() override { SetTimeLeft(0); }
    void SetTimeLeft(float seconds); // in the last one it clears

private:
    Ref<Graphic> dazeEffectImage;
    BOOST_DESCRIBE_CLASS(DazeEffect, (), (), (), (dazeEffectImage))
};

// A picture that comes over the screen.
class ScreenFlash : public Component
{
public:
    void OnDisable() override;

protected:
    Routine FadeIn();

    Ref<Graphic> _effectGO; // its alpha tells how much of it shows
    float _time = 2, _fadeInTime = 0.5f;
    BOOST_DESCRIBE_CLASS(ScreenFlash, (), (), (_effectGO, _time, _fadeInTime), ())
};

// Somebody has appeared.
class SpawnEffect : public ScreenFlash
{
public:
    void StartEffect();

private:
    Routine Show();

    Service<IWindowHandler> _windowHandler{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(SpawnEffect, (ScreenFlash), (), (), ())
};

// The laboratory is hacked: the picture stays.
class HackedEffect : public ScreenFlash
{
public:
    void StartEffect();
    void OnDisable() override;

private:
    Task<> ShowHint();

    Service<IAudioSystem> _audioSystem{this};
    OptionalService<ScreenHintsHandler> _screenHintsHandler{this};
    Cancellation _cancellationTokenSource; // of the hint
    BOOST_DESCRIBE_CLASS(HackedEffect, (ScreenFlash), (), (), ())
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

// The player breathes gas: his view clouds over, and clears in the open air.
class PoisonedEffect : public Component
{
public:
    void OnWake() override;
    void OnFrame() override;
    bool isPoisoned = false; // whoever sets it switches the component on, too; it goes off by itself

private:
    Ref<Graphic> poisoningEffectImage; // its alpha tells how clouded it is
    float effectRange = 0;
    BOOST_DESCRIBE_CLASS(PoisonedEffect, (), (), (), (poisoningEffectImage))
};
