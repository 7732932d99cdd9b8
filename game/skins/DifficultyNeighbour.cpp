/*
 * Puts a skin's model on a stage, gives it an animator and sets triggers on it. CreateSkin has to
 * finish first, as PlayAnim does nothing without a model.
 */
#include "game/skins/DifficultyNeighbour.h"

#include "engine/animation/Animator.h"
#include "game/ai/models/CharacterSkinWithItem.h"

REGISTER_COMPONENT(DifficultyNeighbour)

std::shared_ptr<Skin> DifficultyNeighbour::CurrentSkin() const
{
    // Null without a model, so CreateSkin then goes on to load the skin it is given.
    return _neighbour.Model() == nullptr ? nullptr : _neighbour.Model()->CurrSkin();
}

Task<> DifficultyNeighbour::CreateSkin(std::shared_ptr<Skin> skin)
{
    // Asking for the same skin again keeps its model and animator.
    if (skin == nullptr || skin == CurrentSkin())
        co_return;
    ICharacterSkin* model = co_await _neighbour.Show(skin, neighbourRoot);
    if (model != nullptr)
        model->SetAnimator(Assets::Load<AnimatorController>(skin->Rarity() == SkinRarity::EPIC
                ? skin->DifficultyAnimatorControllerName()
                : skin->ShopAnimControllerName()));
}

void DifficultyNeighbour::PlayAnim(const std::string& trigger)
{
    ICharacterSkin* model = _neighbour.Model();
    if (model == nullptr)
        return;
    if (auto* withItem = dynamic_cast<CharacterSkinWithItem*>(model))
        withItem->HideAdditionalItem();
    model->AnimatorController().SetTrigger(trigger);
}

void DifficultyNeighbour::OnPush()
{
    _neighbour.Clear();
    ModelStage::OnPush();
}
