/*
 * Declares a window that offers one skin for sale with its picture, and a pooled stage that holds
 * that skin as two models. The view is tied to the controller by ISellBtnClick, which the
 * controller takes in OnEvent. The skin arrives in Open as a std::any, and Show is a Task, so the
 * window can wait for work that takes longer than a frame.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/skins/ModelStage.h"
#include "game/skins/Skin.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class SkinOhNoPanel;
class SkinsController;
class TimeManager;
class ViewPool;
struct ISceneController;

namespace SkinOhNoPanelEvents
{
    struct ISellBtnClick : IEvent<ISellBtnClick>
    {
    };
}

// The same skin twice, turning in opposite ways.
class OhNoOpenedSkinBoxPoolable : public ModelStage
{
public:
    // Takes its own share of the skin, so the models' source stays alive while the task waits,
    // even when the caller lets go of it.
    Task<bool> SetNeighboursToRoot(std::shared_ptr<Skin> skin); // false: too late
    void KillAnimation();
    void OnPush() override;

private:
    void Turn(const Ref<SceneObject>& root, float degrees);

    Ref<SceneObject> leftNeighRoot, rightNeighRoot;
    // Both places are built with a pointer to this stage. They aren't named in the description
    // below, unlike the two roots.
    ModelPlace _left{this}, _right{this};
    BOOST_DESCRIBE_CLASS(OhNoOpenedSkinBoxPoolable, (ModelStage), (), (), (leftNeighRoot, rightNeighRoot))
};

class SkinOhNoPanelView : public ViewUi<SkinOhNoPanel, SkinOhNoPanelEvents::ISellBtnClick>
{
public:
    Task<> Initialize() override;
    void SetVisual(const Skin& skin);
    RawImage& Picture() const { return *_skinRenderImage; }

private:
    Ref<Button> sellBtn;
    Ref<Text> sellBtnText, leftNameTxt, rightNameTxt;
    Ref<RawImage> _skinRenderImage;
    BOOST_DESCRIBE_CLASS(
        SkinOhNoPanelView, (ScenarioView), (), (), (sellBtn, sellBtnText, leftNameTxt, rightNameTxt, _skinRenderImage))
};

// Sells a skin that he has already. Opened with it, by SkinsController; however it closes, the skin is paid.
class SkinOhNoPanel : public Extends<Controller<SkinOhNoPanelView>, SkinOhNoPanelEvents::ISellBtnClick>
{
public:
    SkinOhNoPanel(SkinOhNoPanelView& view, IWindowHandler& windowHandler, SkinsController& skinsController,
        ViewPool& viewPool, AnalyticProvider& analyticProvider, TimeManager& timeManager,
        ISceneController& sceneController);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SkinOhNoPanelEvents::ISellBtnClick>) override;

private:
    // The skin is passed by value: a change of _skin during a wait doesn't take it away from the
    // running task.
    Task<> Show(std::shared_ptr<Skin> skin);

    SkinsController& _skinsController;
    ViewPool& _viewPool;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    ISceneController& _sceneController;
    std::shared_ptr<Skin> _skin;
};
