#pragma once

#include "engine/animation/Animator.h"
#include "engine/render/Renderer.h"
#include "game/ai/ICharacterSkin.h"

// The animated model of a character: shows what its behaviour asks for.
class CharacterSkin : public Component, public ICharacterSkin
{
public:
    const std::shared_ptr<Skin>& CurrSkin() const override { return _currSkin; }
    void SetCurrSkin(std::shared_ptr<Skin> skin) override { _currSkin = std::move(skin); }
    Component* RoutineHost() const override { return _routineHost.Get(); }
    Animator& AnimatorController() const override { return *_skinAnimator; }
    Renderer* SkinnedRenderer() const override { return _body.empty() ? nullptr : _body.front().renderer.Get(); }

    void Init(std::shared_ptr<Skin> skin) override;
    void SetAnimator(std::shared_ptr<::AnimatorController> controller) override;
    std::vector<std::shared_ptr<Material>> SetShader(const std::vector<std::string>& names) override;
    void SetLayer(int layer) override;
    void SetBaseTexture() override;
    void SetFreezeTexture() override;
    void SetAnimation(AnimState state) override;
    float GetIdleClipDuration() override;
    float GetClipDuration(const std::string& name) override;
    bool IsStatePlaying(int hash, bool isLoopAllowed) const override;
    void SetCustomIdleAnimation(std::shared_ptr<AnimationClip> clip) override;
    void ResetAllTriggers() override;
    void SetMovementSpeedMultiplier(float value) override;

    void OnWake() override;

protected:
    // A part of the model with the materials it normally wears.
    struct Part
    {
        explicit Part(Renderer& renderer)
            : renderer(renderer)
            , standardMaterials(renderer.GetSharedMaterials())
        {
        }
        Ref<Renderer> renderer;
        std::vector<std::shared_ptr<Material>> standardMaterials;
    };
    using Parts = std::vector<Part>;
    virtual std::vector<Renderer*> GetItems() const { return {}; } // what the model wears besides its body
    static void Restore(const Parts& parts);
    static void Freeze(const Parts& parts);
    static void SetShader(
        const Parts& parts, const std::vector<std::string>& names, std::vector<std::shared_ptr<Material>>& materials);

    Parts _items;
    AnimState _previousAnimState = AnimState::None, _currentAnimState = AnimState::None;

private:
    std::shared_ptr<AnimationClip> FindClip(const std::string& name);

    Ref<Animator> _skinAnimator; // by itself the one on this object or below
    std::vector<Ref<Renderer>> _skinnedMeshRenderers; // by itself all below
    Parts _body;
    std::shared_ptr<Skin> _currSkin;
    Ref<Component> _routineHost;
    std::shared_ptr<AnimationClip> _idleAnimationClip;
    std::map<std::string, std::shared_ptr<AnimationClip>> _clips; // asked for, also those that don't exist

    BOOST_DESCRIBE_CLASS(CharacterSkin, (), (), (), (_skinAnimator, _skinnedMeshRenderers))
};
