#pragma once

#include "game/ai/models/CharacterSkin.h"

// Shows an extra item at moments of its idle animation.
class CharacterSkinWithItem : public CharacterSkin
{
public:
    void OnWake() override;
    void SetAnimation(AnimState state) override;
    virtual void ShowAdditionalItem(); // from the clip
    virtual void HideAdditionalItem();

    bool IsAdditionalItemActive = false;

protected:
    std::vector<Renderer*> GetItems() const override;

private:
    void SetItemsActive(bool isActive);
    std::vector<Ref<Renderer>> _additionalSkinMeshRenderers;
    BOOST_DESCRIBE_CLASS(CharacterSkinWithItem, (CharacterSkin), (ShowAdditionalItem, HideAdditionalItem), (),
        (_additionalSkinMeshRenderers))
};

// Wears an extra item all the time.
class CharacterSkinWithPermanentItem : public CharacterSkin
{
protected:
    std::vector<Renderer*> GetItems() const override;

private:
    std::vector<Ref<Renderer>> _additionalIemRenderers;
    BOOST_DESCRIBE_CLASS(CharacterSkinWithPermanentItem, (CharacterSkin), (), (), (_additionalIemRenderers))
};
