/*
 * Ties the surroundings to the ship's flight along z: scenery and the kill plane take over its z
 * in every late update, with x and y held at 0. Fog and light go into shared state, the global
 * material and the current atmosphere, so whoever writes last decides what is seen. The fog colour
 * has two writers here: the scene's own value at wake, then the horizon of a section's look from
 * the time the ship enters it.
 */
#include "game/levels/space/flow/SpaceSurroundings.h"

#include "engine/physics/Collider.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "game/levels/space/flow/SectionSpawner.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"

REGISTER_COMPONENT(SpaceFlowingEnvironment)
REGISTER_COMPONENT(SceneGlobalShaderParameters)
REGISTER_COMPONENT(SpaceShooterKillPlane)
REGISTER_COMPONENT(SectionLight)

void SpaceFlowingEnvironment::OnLate()
{
    constexpr float ahead = 23.364f;
    GetTransform().SetPosition({0, 0, _ship->GetTransform().GetPosition().z + ahead});
}

void SceneGlobalShaderParameters::OnWake()
{
    Material& everywhere = Material::Everywhere();
    everywhere.SetTexture("_FogTex", _fogGradientTex);
    everywhere.SetColor("_FogColor", _fogColor);
    everywhere.SetFloat("_FogScale", _fogScale);
    // Run once by hand, so that the distance already fits before the first late update.
    OnLate();
}

void SceneGlobalShaderParameters::OnLate()
{
    // The shader gets a place on the z axis, not a length: a player at 100 with a distance of 60
    // gives 160.
    Material::Everywhere().SetFloat("_FogDistance", _playerTransform->GetPosition().z + _fogDistance);
}

void SceneGlobalShaderParameters::OnDestroy() { Material::Everywhere().SetFloat("_FogDistance", 0); }

void SpaceShooterKillPlane::OnLate()
{
    GetTransform().SetPosition({0, 0, _ship->GetTransform().GetPosition().z + offset});
}

void SpaceShooterKillPlane::OnTriggerEnter(Collider& other)
{
    auto* view = other.GetObject().Find<View>();
    // Section spawners are views too, but they are spared here. Colliders without a view are left
    // alone.
    if (view != nullptr && dynamic_cast<SectionSpawner*>(view) == nullptr)
        view->Push.Raise();
}

SectionLight::Look SectionLight::Look::operator+(const Look& b) const
{
    // With the product below this makes looks blendable; the difference in the header is built
    // from both.
    return {sky + b.sky, horizon + b.horizon, ground + b.ground, lightFromAbove + b.lightFromAbove,
        lightFromBelow + b.lightFromBelow, sun + b.sun};
}

SectionLight::Look SectionLight::Look::operator*(float factor) const
{
    return {sky * factor, horizon * factor, ground * factor, lightFromAbove * factor, lightFromBelow * factor,
        sun * factor};
}

void SectionLight::OnWake()
{
    // Needs a SectionSpawner to be found from this object, as the result is used at once.
    GetObject().Find<SectionSpawner>()->EnterPlayerEvent.Add(this, [this](SectionSpawner&) { Enter(); });
}

SectionLight::Look SectionLight::Get()
{
    const Atmosphere& air = Atmosphere::Current();
    return {air.sky, air.horizon, air.ground, air.lightFromAbove, air.lightFromBelow, Light::Sun()->color};
}

// Far things vanish in the colour of the horizon.
void SectionLight::Set(const Look& look)
{
    Atmosphere& air = Atmosphere::Current();
    // Both lists have to name the same parts in the same order, since they are matched by place
    // alone.
    std::tie(air.sky, air.horizon, air.ground, air.lightFromAbove, air.lightFromBelow)
        = std::tie(look.sky, look.horizon, look.ground, look.lightFromAbove, look.lightFromBelow);
    Light::Sun()->color = look.sun;
    Material::Everywhere().SetColor("_FogColor", look.horizon);
}

void SectionLight::Enter()
{
    // The blend starts from the light as Get reads it, so a section needs to know nothing about
    // the one before it.
    Tween::To<Look>(*this, &SectionLight::Get, &SectionLight::Set,
        {sky, horizon, ground, lightFromAbove, lightFromBelow, sun}, seconds);
}
