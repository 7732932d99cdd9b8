/*
 * Declares the skin picker with the neighbour's figure. The view owns the buttons, the swipe
 * helper and the picture, and reports each wish as one button event; the controller owns the
 * figure and the skin being tried on. The equipped skin itself lives in SkinsController, so
 * leafing changes nothing there until Select is pressed.
 */
#pragma once

#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/skins/Skin.h"
#include "game/ui/framework/Controller.h"

class DifficultyNeighbour;
class HouseSkinSavesHolder;
class RawImage;
class SelectSkinSwipeHelper;
class SkinSwipe;
class SkinsController;
class Text;

namespace SkinSwipeEvents
{
    enum class BtnType
    {
        Next = 0,
        Previous = 1,
        Select = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class SkinSwipeView : public ViewUi<SkinSwipe, SkinSwipeEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    RawImage& Picture() const { return *_picture; }
    void ChangeViewedSkin(const Skin& skin);
    // Affects the arrows at once, but the select button only with the next ChangeViewedSkin.
    void SetEnableSkinChange(bool isEnabled);

private:
    // Path for swipes, which need the availability check and the button sound done by hand.
    void Step(SkinSwipeEvents::BtnType way);

    Ref<Button> nextSkinBtn, previousSkinBtn, selectSkinBtn;
    Ref<SceneObject> selectedSkinBtn; // shown in place of the last one
    Ref<Text> skinName;
    Ref<RawImage> _picture;
    Ref<SelectSkinSwipeHelper> _swipe;
    bool _skinChangeAwailable = true;
    BOOST_DESCRIBE_CLASS(SkinSwipeView, (ScenarioView), (), (),
        (nextSkinBtn, previousSkinBtn, selectSkinBtn, selectedSkinBtn, skinName, _picture, _swipe))
};

// The hunter beside the tabbed difficulty window: he does what the chosen mode promises. Arrows and swipes try his
// skins on; only "Select" puts one on.
class SkinSwipe : public Extends<Controller<SkinSwipeView>, SkinSwipeEvents::IBtnClick>
{
public:
    SkinSwipe(SkinSwipeView& view, IWindowHandler& windowHandler, SkinsController& skinsController,
        DifficultyDataHolder& difficultyDataHolder, HouseSkinSavesHolder& houseSkinSavesHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SkinSwipeEvents::IBtnClick>, SkinSwipeEvents::BtnType button) override;

private:
    Task<> SpawnDifficultyNeighbour();
    Task<> Dress(std::shared_ptr<Skin> skin);
    void ChangeDifficultyMode(DifficultyMode mode);
    void OnEquippedHouseSkinUpdate();
    // Expects a step of 1 or -1; a larger step back than the number of skins would give a negative
    // index.
    void Swipe(int step);

    SkinsController& _skinsController;
    DifficultyDataHolder& _difficultyDataHolder;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    Ref<DifficultyNeighbour> _difficultyNeighbour; // while the window is open
    // The skin being tried on, which may differ from the equipped one. It is null until the first
    // Dress, and also tells a finished load whether it is still wanted.
    std::shared_ptr<Skin> _shown;
};
