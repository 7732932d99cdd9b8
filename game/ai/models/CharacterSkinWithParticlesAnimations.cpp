#include "game/ai/models/CharacterSkinWithParticlesAnimations.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(SKIN_NEIGHBOUR_CHINESE_3_DRAGON)
REGISTER_COMPONENT(SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER)
REGISTER_COMPONENT(SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR)

void CharacterSkinWithParticlesAnimations::SetAnimation(AnimState state)
{
    if (_currentAnimState == AnimState::Idle || _isAnimationPlaying)
        StopEffect();
    CharacterSkin::SetAnimation(state);
}

void SKIN_NEIGHBOUR_CHINESE_3_DRAGON::StartFireEffect()
{
    if (_fireEffect)
        _fireEffect->Play();
}

void SKIN_NEIGHBOUR_CHINESE_3_DRAGON::StopFireEffect()
{
    if (_fireEffect)
        _fireEffect->Stop();
}

void SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER::OnEnable()
{
    if (_fireEffect)
        _fireEffect->Stop();
}

void SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER::StartFireEffect()
{
    if (!_fireEffect)
        return;
    _fireEffect->GetObject().SetActive(true);
    _fireEffect->Play();
}

void SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER::DisableEffect()
{
    if (_fireEffect)
        _fireEffect->GetObject().SetActive(false);
}

void SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR::StartSmokeEffect()
{
    for (const Ref<ParticleSystem>& each : _smokeEffect)
        if (each)
            each->Play();
}

void SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR::StopSmokeEffect()
{
    for (const Ref<ParticleSystem>& each : _smokeEffect)
        if (each)
            each->Stop();
}
