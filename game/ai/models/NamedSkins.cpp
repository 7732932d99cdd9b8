#include "game/ai/models/NamedSkins.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/flow/SceneController.h"

REGISTER_COMPONENT(BlackFlagSkin)
REGISTER_COMPONENT(SamuraiSkin)
REGISTER_COMPONENT(AyakashiSkin)

namespace
{
    constexpr float sphereImpulse = 5;

    void SetActive(const Ref<SceneObject>& object, bool isActive)
    {
        if (object)
            object->SetActive(isActive);
    }
}

void BlackFlagSkin::OnPistolTake()
{
    IsAdditionalItemActive = true;
    SetActive(_gunOnBelt, false);
    SetActive(_gunInHand, true);
}

void BlackFlagSkin::OnPistolShoot()
{
    if (_shootParticles)
        _shootParticles->Play();
}

void BlackFlagSkin::OnPistolPlacedBack()
{
    if (_shootParticles)
        _shootParticles->Stop();
    IsAdditionalItemActive = false;
    SetActive(_gunOnBelt, true);
    SetActive(_gunInHand, false);
}

void SamuraiSkin::Show(bool isKatana, bool isDummy)
{
    SetActive(katana, isKatana);
    SetActive(katanaDummy, isDummy);
}

void AyakashiSkin::OnStart()
{
    if (!_sceneController->IsMainMenu())
        _routine = StartRoutine(PlayLightBombs());
}

void AyakashiSkin::OnEnable()
{
    if (_sphereEffectCollisionDetectorHelper)
        _sphereEffectCollisionDetectorHelper->OnCollisionTriggered.Add(this, &AyakashiSkin::ReturnSphereEffect);
}

void AyakashiSkin::OnDisable()
{
    if (_sphereEffectCollisionDetectorHelper)
        _sphereEffectCollisionDetectorHelper->OnCollisionTriggered.Remove(this, &AyakashiSkin::ReturnSphereEffect);
    StopRoutine(std::exchange(_routine, nullptr));
}

Routine AyakashiSkin::PlayLightBombs()
{
    while (!_lightBombEffects.empty())
    {
        co_await Seconds(DelayToEnableRandomLightBombEffect);
        if (const auto& effect = _lightBombEffects[std::size_t(Random::Range(0, int(_lightBombEffects.size())))])
            effect->Play();
    }
}

void AyakashiSkin::ShootSphere()
{
    if (!_currentSphereEffect || !targetSphere || !_sphereEffectRigidbody)
        return;
    _currentSphereEffect->SetActive(true);
    _currentSphereEffect->SetPosition(targetSphere->GetPosition());
    _sphereEffectRigidbody->SetVelocity({});
    _sphereEffectRigidbody->AddForce(Vector3::forward * sphereImpulse, ForceMode::Impulse);
}

void AyakashiSkin::ReturnSphereEffect()
{
    SetActive(_currentSphereEffect, false);
    if (_currentSphereEffect && targetSphere)
        _currentSphereEffect->SetPosition(targetSphere->GetPosition());
}

void AyakashiSkin::ShowAllLightBombEffects()
{
    for (const Ref<ParticleSystem>& each : _lightBombEffects)
        if (each)
            each->Play();
}
