#pragma once

#include "engine/animation/Tween.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneReader.h"
#include "game/ui/framework/View.h"

class PlayerSpaceShipView;

// What flies with the ship, as it is drawn, but only ahead: it doesn't go to the side with it.

// Stars and dust.
class SpaceFlowingEnvironment : public View
{
public:
    void OnLate() override;

private:
    Service<PlayerSpaceShipView> _ship{this};
    BOOST_DESCRIBE_CLASS(SpaceFlowingEnvironment, (View), (), (), ())
};

// The end of sight.
class SceneGlobalShaderParameters : public Component
{
public:
    void OnWake() override;
    void OnLate() override;
    void OnDestroy() override; // other levels have their own air

private:
    Ref<SceneObject> _playerTransform;
    std::shared_ptr<Texture> _fogGradientTex; // from above to below: how thick it is from its beginning to its end
    Color _fogColor;
    float _fogDistance = 0; // metres ahead of the player: nothing is seen behind it
    float _fogScale = 0; // metres before that in which it thickens
    BOOST_DESCRIBE_CLASS(SceneGlobalShaderParameters, (), (), (),
        (_playerTransform, _fogGradientTex, _fogColor, _fogDistance, _fogScale))
};

// Behind the ship: gives back to their pool all things that it reaches.
class SpaceShooterKillPlane : public Component
{
public:
    void OnLate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    float offset = 0; // metres ahead of the ship
    Service<PlayerSpaceShipView> _ship{this};
    BOOST_DESCRIBE_CLASS(SpaceShooterKillPlane, (), (), (), (offset))
};

// Beside a section: its light. It changes softly as the ship enters.
class SectionLight : public Component
{
public:
    void OnWake() override;

private:
    struct Look
    {
        Color sky, horizon, ground, lightFromAbove, lightFromBelow, sun;
        Look operator+(const Look& b) const;
        Look operator-(const Look& b) const { return *this + b * -1; }
        Look operator*(float factor) const;
    };
    static Look Get();
    static void Set(const Look& look);
    void Enter();

    Color sky, horizon, ground, lightFromAbove, lightFromBelow, sun;
    float seconds = 4;
    BOOST_DESCRIBE_CLASS(SectionLight, (), (), (), (sky, horizon, ground, lightFromAbove, lightFromBelow, sun, seconds))
};
