#include "game/ai/models/CharacterSkinWithItem.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CharacterSkinWithItem)
REGISTER_COMPONENT(CharacterSkinWithPermanentItem)

static std::vector<Renderer*> Living(const std::vector<Ref<Renderer>>& renderers)
{
    std::vector<Renderer*> living;
    for (const Ref<Renderer>& each : renderers)
        if (each)
            living.push_back(each.Get());
    return living;
}

std::vector<Renderer*> CharacterSkinWithItem::GetItems() const { return Living(_additionalSkinMeshRenderers); }
std::vector<Renderer*> CharacterSkinWithPermanentItem::GetItems() const { return Living(_additionalIemRenderers); }

void CharacterSkinWithItem::OnWake()
{
    CharacterSkin::OnWake();
    HideAdditionalItem();
}

void CharacterSkinWithItem::SetItemsActive(bool isActive)
{
    IsAdditionalItemActive = isActive;
    for (Renderer* each : GetItems())
        each->GetObject().SetActive(isActive);
}

void CharacterSkinWithItem::ShowAdditionalItem()
{
    if (_currentAnimState == AnimState::Idle)
        SetItemsActive(true);
}

void CharacterSkinWithItem::HideAdditionalItem() { SetItemsActive(false); }

void CharacterSkinWithItem::SetAnimation(AnimState state)
{
    if (_currentAnimState == AnimState::Idle || IsAdditionalItemActive)
        HideAdditionalItem();
    CharacterSkin::SetAnimation(state);
}
