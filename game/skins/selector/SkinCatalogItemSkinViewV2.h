/*
 * Declares a cell that holds a pointer to its skin's entry, so attributes changed elsewhere appear
 * with the next ShowMarks, without setting the entry again.
 */
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Controls.h"
#include "game/skins/selector/SelectSkinData.h"
#include "game/ui/framework/View.h"

class StoreSpriteHolder;

// A cell of the skin catalogues. One that is new shakes now and then.
class SkinCatalogItemSkinViewV2 : public View
{
public:
    // The pointer must not be null: its rarity, icon and marks are read at once.
    void SetSelectSkin(SelectSkinPointer data);
    void ShowMarks(); // again, when they have changed
    void OnWake() override;
    void OnPop() override;
    void OnPush() override;

    ViewSignal<SelectSkinPointer> OnSkinDataClick{this};

private:
    Task<> UpdateHouseIcon(std::string icon);
    Routine ShakeAnim();

    Ref<Image> backgroundImage, houseImage, lockImage, equippedImage, focusImage, newImage, fade;
    std::shared_ptr<Sprite> commonBackground, rareBackground, epicBackground;
    Ref<Button> selectionButton;
    Ref<ClipPlayer> animation;
    Service<StoreSpriteHolder> _storeSpriteHolder{this};
    SelectSkinPointer _selectSkinData;
    // The running shake routine, kept so that OnPush and ShowMarks can stop it; null when the skin
    // is not new.
    std::shared_ptr<Work> _shaking;
    BOOST_DESCRIBE_CLASS(SkinCatalogItemSkinViewV2, (View), (), (),
        (backgroundImage, houseImage, lockImage, equippedImage, focusImage, newImage, fade, commonBackground,
            rareBackground, epicBackground, selectionButton, animation))
};
