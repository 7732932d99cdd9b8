#include "engine/render/Light.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(Light)
REGISTER_COMPONENT(Atmosphere)

static std::vector<Light*> lights;
static std::vector<Atmosphere*> atmospheres;

const std::vector<Light*>& Light::All() { return lights; }

Light* Light::Sun()
{
    for (Light* light : lights)
        if (light->kind == Kind::Sun)
            return light;
    return nullptr;
}

void Light::OnEnable() { lights.push_back(this); }
void Light::OnDisable() { std::erase(lights, this); }

Atmosphere& Atmosphere::Current()
{
    static Atmosphere plain;
    return atmospheres.empty() ? plain : *atmospheres.back();
}

void Atmosphere::OnEnable() { atmospheres.push_back(this); }
void Atmosphere::OnDisable() { std::erase(atmospheres, this); }

SunLight SunLight::Now()
{
    const Light* sun = Light::Sun();
    const float strength
        = (sun != nullptr ? sun->intensity : 0.9f) * 0.75f; // with the sky's light white stays below white
    const Color color = sun != nullptr ? sun->color : Color{1, 0.95f, 0.85f, 1};
    return {sun != nullptr ? sun->GetTransform().GetForward() : Vector3{0.4f, -0.8f, 0.45f}.Normalized(),
        color * Color{strength, strength, strength, 1}};
}
