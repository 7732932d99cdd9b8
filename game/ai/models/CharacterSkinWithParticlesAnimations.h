#pragma once

#include "engine/render/ParticleSystem.h"
#include "game/ai/models/CharacterSkin.h"

// Its idle animation starts an effect, which ends with it.
class CharacterSkinWithParticlesAnimations : public CharacterSkin
{
public:
    void SetAnimation(AnimState state) override;
    virtual void StopEffect() = 0;

private:
    bool _isAnimationPlaying = false;
    BOOST_DESCRIBE_CLASS(CharacterSkinWithParticlesAnimations, (CharacterSkin), (), (), (_isAnimationPlaying))
};

// The operations of the skins below are called by their clips.

class SKIN_NEIGHBOUR_CHINESE_3_DRAGON : public CharacterSkinWithParticlesAnimations
{
public:
    void OnEnable() override { StopFireEffect(); }
    void StartFireEffect();
    void StopFireEffect();
    void StopEffect() override { StopFireEffect(); }

private:
    Ref<ParticleSystem> _fireEffect;
    BOOST_DESCRIBE_CLASS(SKIN_NEIGHBOUR_CHINESE_3_DRAGON, (CharacterSkinWithParticlesAnimations),
        (StartFireEffect, StopFireEffect), (), (_fireEffect))
};

class SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER : public CharacterSkinWithParticlesAnimations
{
public:
    void OnEnable() override;
    void StartFireEffect();
    void DisableEffect();
    void StopEffect() override { DisableEffect(); }

private:
    Ref<ParticleSystem> _fireEffect;
    BOOST_DESCRIBE_CLASS(SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER, (CharacterSkinWithParticlesAnimations),
        (StartFireEffect, DisableEffect), (), (_fireEffect))
};

class SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR : public CharacterSkinWithParticlesAnimations
{
public:
    void OnEnable() override { StopSmokeEffect(); }
    void StartSmokeEffect();
    void StopSmokeEffect();
    void StopEffect() override { StopSmokeEffect(); }

private:
    std::vector<Ref<ParticleSystem>> _smokeEffect;
    BOOST_DESCRIBE_CLASS(SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR, (CharacterSkinWithParticlesAnimations),
        (StartSmokeEffect, StopSmokeEffect), (), (_smokeEffect))
};
