/*
 * Declares the rarity filter's view, its controller and the data they open with. The view keeps
 * the choice in progress and the controller keeps the one it was opened with, so leaving without
 * Apply can give the old one back.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/skins/selector/SelectSkinData.h"
#include "game/ui/framework/Controller.h"

class SkinRarityFilterWindow;

namespace SkinRarityFilterWindowEvents
{
    enum class ButtonType
    {
        Close = 0,
        Apply = 1
    };
    struct IBtnClick : IEvent<IBtnClick, ButtonType>
    {
    };
}

// Passed as the window's open data; the callback may be empty.
struct SkinRarityFilterPopupData
{
    ::SkinRarityFilter SkinRarityFilter = ::SkinRarityFilter::All;
    std::function<void(::SkinRarityFilter)> OnComplete; // gets the chosen one, or this one again
};

class SkinRarityFilterWindowView : public ViewUi<SkinRarityFilterWindow, SkinRarityFilterWindowEvents::IBtnClick>
{
public:
    // Shared by the slide, the fade and the wait in AnimationClose, so the window does not close
    // before the bar is out.
    static constexpr float DurationAnimation = 0.25f;

    Task<> Initialize() override;
    void AnimationOpen();
    Task<> AnimationClose();
    // Restyles all four labels, so the one chosen before returns to its default look.
    void SetSkinRarityFilter(::SkinRarityFilter filter);
    ::SkinRarityFilter SkinRarityFilter() const { return _filter; }

private:
    void Slide(float from, float to, float alpha);

    Ref<Button> closeButton, applyButton, allButton, commonButton, rareButton, epicButton;
    Ref<Text> allText, commonText, rareText, epicText;
    Color defaultVertexColor, selectedVertexColor;
    int defaultFontSize = 40, selectedFontSize = 54;
    Ref<RectTransform> leftBar;
    Ref<Image> _fade;
    ::SkinRarityFilter _filter = ::SkinRarityFilter::All;
    BOOST_DESCRIBE_CLASS(SkinRarityFilterWindowView, (ScenarioView), (), (),
        (closeButton, applyButton, allButton, commonButton, rareButton, epicButton, allText, commonText, rareText,
            epicText, defaultVertexColor, selectedVertexColor, defaultFontSize, selectedFontSize, leftBar, _fade))
};

// Chooses which rarities a catalogue shows.
class SkinRarityFilterWindow
    : public Extends<Controller<SkinRarityFilterWindowView>, SkinRarityFilterWindowEvents::IBtnClick>
{
public:
    using Extends::Extends;
    void Open(const std::any& openData) override;
    void OnEvent(
        EventTag<SkinRarityFilterWindowEvents::IBtnClick>, SkinRarityFilterWindowEvents::ButtonType button) override;

private:
    Task<> CloseSlowly();
    // Copied at each opening; the callback in it is emptied when it is used.
    SkinRarityFilterPopupData _data;
};
