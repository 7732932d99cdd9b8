#pragma once

#include "game/ai/AnimState.h"

#include <memory>
#include <string>
#include <vector>

class AnimationClip;
class Animator;
class AnimatorController;
class Component;
class Material;
class Renderer;
class Skin;

// The animated model of a character, as its behaviour sees it.
struct ICharacterSkin
{
    virtual ~ICharacterSkin() = default;
    virtual const std::shared_ptr<Skin>& CurrSkin() const = 0;
    virtual void SetCurrSkin(std::shared_ptr<Skin> skin) = 0;
    virtual Component* RoutineHost() const = 0; // runs routines for the model; null before Init
    virtual Animator& AnimatorController() const = 0;
    virtual Renderer* SkinnedRenderer() const = 0;

    virtual void Init(std::shared_ptr<Skin> skin) = 0;
    virtual void SetAnimator(std::shared_ptr<::AnimatorController> controller) = 0; // starts it anew
    // One name for each material, the last one for all others.
    virtual std::vector<std::shared_ptr<Material>> SetShader(const std::vector<std::string>& names) = 0;
    virtual void SetLayer(int layer) = 0;
    virtual void SetBaseTexture() = 0;
    virtual void SetFreezeTexture() = 0;
    virtual void SetAnimation(AnimState state) = 0;
    virtual float GetIdleClipDuration() = 0; // seconds; 0 without an idle clip
    virtual float GetClipDuration(const std::string& name) = 0;
    // Playing, or being blended into: a state by the hash of its name or tag.
    virtual bool IsStatePlaying(int hash, bool isLoopAllowed) const = 0;
    virtual void SetCustomIdleAnimation(std::shared_ptr<AnimationClip> clip) = 0;
    virtual void ResetAllTriggers() = 0;
    virtual void SetMovementSpeedMultiplier(float value) = 0;
};
