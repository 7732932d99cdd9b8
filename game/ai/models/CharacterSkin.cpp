#include "game/ai/models/CharacterSkin.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"

REGISTER_COMPONENT(CharacterSkin)

namespace
{
    constexpr float MinAnimationSpeedMultiplier = 0.5f;
    constexpr const char *IdleAnimationPostfix = "Shop", *IdleAnimationId = "idle",
                         *CustomIdleNameAnimation = "CustomIdle";

    struct Trigger
    {
        const char* name;
        bool movesModel = false;
    };
    constexpr Trigger triggers[]
        = {{nullptr}, {"idle"}, {"walk"}, {"run"}, {"jump"}, {"stunned"}, {"paralyzed"}, {"catch"}, {nullptr},
            {"angry"}, {"attack1"}, {"attack1end"}, {"attack2"}, {"attack2end"}, {"attack3"}, {"customidle"},
            {"jumpIntoPool", true}, {"jumpFromPool", true}, {"swim"}, {"watching"}, {"lookingAround"}, {"warmUp"},
            {"hitCamera"}, {"nearGarage"}, {"binoculars"}, {"nearFence"}, {"nearZod"}, {"nearVan"}, {"defaultIdle"}};

    // Hash of the trigger's name; 0: the state has none.
    int TriggerOf(AnimState state)
    {
        static const std::vector<int> hashes = []
        {
            std::vector<int> found;
            for (const Trigger& each : triggers)
                found.push_back(each.name == nullptr ? 0 : AnimatorName(each.name).hash);
            return found;
        }();
        return hashes.at(std::size_t(state));
    }
}

void CharacterSkin::OnWake()
{
    if (!_skinAnimator)
        _skinAnimator = GetObject().FindInChildren<Animator>(true);
    const std::vector<Renderer*> items = GetItems();
    std::vector<Renderer*> body;
    for (const Ref<Renderer>& each : _skinnedMeshRenderers)
        if (each)
            body.push_back(each.Get());
    if (body.empty())
        body = GetObject().FindAllInChildren<Renderer>(true);
    for (Renderer* each : body)
        if (std::find(items.begin(), items.end(), each) == items.end())
            _body.emplace_back(*each);
    for (Renderer* each : items)
        _items.emplace_back(*each);
}

void CharacterSkin::Init(std::shared_ptr<Skin> skin)
{
    _currSkin = std::move(skin);
    _routineHost = this;
}

void CharacterSkin::SetAnimator(std::shared_ptr<::AnimatorController> controller)
{
    _skinAnimator->SetController(nullptr);
    _skinAnimator->SetController(std::move(controller));
    _idleAnimationClip = nullptr;
    _clips.clear();
}

void CharacterSkin::SetShader(
    const Parts& parts, const std::vector<std::string>& names, std::vector<std::shared_ptr<Material>>& materials)
{
    for (const Part& part : parts)
        if (part.renderer && !names.empty())
        {
            const auto own = part.renderer->GetMaterials();
            for (std::size_t i = 0; i < own.size(); ++i)
                if (own[i] != nullptr)
                {
                    own[i]->SetShader(names[std::min(i, names.size() - 1)]);
                    materials.push_back(own[i]);
                }
        }
}

std::vector<std::shared_ptr<Material>> CharacterSkin::SetShader(const std::vector<std::string>& names)
{
    std::vector<std::shared_ptr<Material>> materials;
    SetShader(_body, names, materials);
    SetShader(_items, names, materials);
    return materials;
}

void CharacterSkin::SetLayer(int layer) { GetObject().SetLayer(layer, true); }

void CharacterSkin::Restore(const Parts& parts)
{
    for (const Part& part : parts)
        if (part.renderer && part.renderer->GetSharedMaterials() != part.standardMaterials)
            part.renderer->SetMaterials(part.standardMaterials);
}

void CharacterSkin::Freeze(const Parts& parts)
{
    for (const Part& part : parts)
        if (part.renderer)
            RendererHelper::SetFreezeShader(*part.renderer);
}

void CharacterSkin::SetBaseTexture()
{
    Restore(_body);
    Restore(_items);
}

void CharacterSkin::SetFreezeTexture()
{
    Freeze(_body);
    Freeze(_items);
}

void CharacterSkin::SetAnimation(AnimState state)
{
    Animator& animator = *_skinAnimator;
    animator.SetEnabled(true);
    animator.speed = 1;
    if (state != _currentAnimState)
        if (const int trigger = TriggerOf(_currentAnimState))
            animator.ResetTrigger(trigger);
    _previousAnimState = std::exchange(_currentAnimState, state);
    if (const int trigger = TriggerOf(state))
        animator.SetTrigger(trigger);
    animator.appliesMotion = triggers[std::size_t(state)].movesModel;
}

void CharacterSkin::SetMovementSpeedMultiplier(float value)
{
    static const AnimatorName multiplier = "moveSpeedMultiplier";
    _skinAnimator->SetFloat(multiplier, std::max(value, MinAnimationSpeedMultiplier));
}

void CharacterSkin::ResetAllTriggers() { _skinAnimator->ResetTriggers(); }

void CharacterSkin::SetCustomIdleAnimation(std::shared_ptr<AnimationClip> clip)
{
    _skinAnimator->SetClip(CustomIdleNameAnimation, std::move(clip));
}

float CharacterSkin::GetIdleClipDuration()
{
    if (_idleAnimationClip == nullptr)
        for (const std::shared_ptr<AnimationClip>& clip : _skinAnimator->GetClips())
            if (_idleAnimationClip == nullptr
                && (clip->name.find(IdleAnimationPostfix) != std::string::npos
                    || clip->name.find(IdleAnimationId) != std::string::npos))
                _idleAnimationClip = clip;
    if (_idleAnimationClip == nullptr)
        return Log::Error("Animation clip: Idle not found"), 0;
    return _idleAnimationClip->GetLength();
}

std::shared_ptr<AnimationClip> CharacterSkin::FindClip(const std::string& name)
{
    if (const auto found = _clips.find(name); found != _clips.end())
        return found->second;
    for (const std::shared_ptr<AnimationClip>& clip : _skinAnimator->GetClips())
        if (clip->name.find(name) != std::string::npos)
            return _clips[name] = clip;
    Log::Error("Animation clip: " + name + " not found (" + GetObject().name + ")");
    return _clips[name] = nullptr;
}

float CharacterSkin::GetClipDuration(const std::string& name)
{
    const std::shared_ptr<AnimationClip> clip = FindClip(name);
    return clip == nullptr ? 0 : clip->GetLength();
}

bool CharacterSkin::IsStatePlaying(int hash, bool isLoopAllowed) const
{
    const auto plays = [&](const AnimatorStateInfo& state)
    {
        return state && (state.IsName(hash) || state.IsTag(hash))
            && ((isLoopAllowed && state.isLooping) || state.normalizedTime < 1);
    };
    return plays(_skinAnimator->GetState()) || plays(_skinAnimator->GetNextState());
}
