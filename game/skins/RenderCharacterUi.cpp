#include "game/skins/RenderCharacterUi.h"

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "game/ai/ICharacterSkin.h"
#include "game/core/constants/Const.h"
#include "game/skins/Skin.h"

REGISTER_COMPONENT(RenderCharacterUi)

Task<> RenderCharacterUi::CreateSkin(std::shared_ptr<Skin> skin, RenderCharacterUiSetting setting)
{
    if (CurrentCharacterSkin() != nullptr && CurrentCharacterSkin()->CurrSkin() == skin)
        co_return;
    if (setting.RenderTexture != nullptr)
        StageCamera().target = setting.RenderTexture;
    _root->SetRotation(Quaternion::Euler(setting.RootRotation));
    ICharacterSkin* model = co_await _character.Show(skin, _root);
    if (model == nullptr)
        co_return;
    for (const std::shared_ptr<Material>& material : model->SetShader(Const::DesaturatedShaders))
        material->SetFloat(Const::GrayscaleAmount, 0);
    model->SetAnimator(setting.AnimatorController != nullptr
            ? setting.AnimatorController
            : Assets::Load<AnimatorController>(skin->DifficultyAnimatorControllerName()));
    model->AnimatorController().clock = _updateMode;
}

void RenderCharacterUi::PlayAnim(const std::string& trigger)
{
    if (ICharacterSkin* model = CurrentCharacterSkin())
        model->AnimatorController().SetTrigger(trigger);
}

void RenderCharacterUi::OnPush()
{
    PushSkin();
    ModelStage::OnPush();
}
