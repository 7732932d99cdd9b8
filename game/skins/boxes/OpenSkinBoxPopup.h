/*
 * Declares the popup that offers a box: the event with the player's choice, the view with its
 * timings and controls, and the controller that acts on the choice. The view knows nothing of
 * skins; it only turns clicks into events.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class OpenSkinBoxPopup;
class SkinboxOpenController;
class SkinsController;

namespace OpenSkinBoxPopupEvents
{
    enum class BtnType
    {
        Close = 0,
        Open = 1
    };
    // The choice travels as the payload, so one handler serves all four buttons.
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class OpenSkinBoxPopupView : public ViewUi<OpenSkinBoxPopup, OpenSkinBoxPopupEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;

private:
    // FadeValue is the alpha at which the background stays, so the screen behind remains partly
    // visible; the other three are times in seconds.
    static constexpr float FadeValue = 0.7f, FadeDuration = 0.5f, ScaleDuration = 1.1f, ScaleDelay = 0.5f;
    Ref<SceneObject> panel;
    Ref<Image> blackImage;
    // The first three all mean leaving the box.
    Ref<Button> saveSkinBoxBtn, closeSkinBoxBtn, blackSkinBoxBtn, openSkinBoxBtn;
    BOOST_DESCRIBE_CLASS(OpenSkinBoxPopupView, (ScenarioView), (), (),
        (panel, blackImage, saveSkinBoxBtn, closeSkinBoxBtn, blackSkinBoxBtn, openSkinBoxBtn))
};

// Offers a box: to open it now, or to leave it.
class OpenSkinBoxPopup : public Extends<Controller<OpenSkinBoxPopupView>, OpenSkinBoxPopupEvents::IBtnClick>
{
public:
    OpenSkinBoxPopup(OpenSkinBoxPopupView& view, IWindowHandler& windowHandler, SkinsController& skinsController,
        SkinboxOpenController& skinboxOpenController, AnalyticProvider& analyticProvider);
    void OnEvent(EventTag<OpenSkinBoxPopupEvents::IBtnClick>, OpenSkinBoxPopupEvents::BtnType button) override;

private:
    SkinsController& _skinsController;
    SkinboxOpenController& _skinboxOpenController;
    AnalyticProvider& _analyticProvider;
};
