#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/skins/ModelStage.h"
#include "game/skins/Skin.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class OpeningSkinBoxPanel;
class SkinsController;
class TimeManager;
class ViewPool;
struct IAudioSystem;
struct ISceneController;

namespace OpeningSkinBoxPanelEvents
{
    enum class BtnType
    {
        Close = 0,
        Equip = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

// A flap of the box.
struct BoxCorner
{
    Ref<SceneObject> corner;
    Vector3 openRotation, closeRotation; // degrees
};
BOOST_DESCRIBE_STRUCT(BoxCorner, (), (corner, openRotation, closeRotation))

// The box on its stage: it falls, shakes and springs open. All of it goes on while the game is paused.
class OpeningSkinBoxPoolable : public ModelStage
{
public:
    Task<bool> Prepare(std::shared_ptr<Skin> skin); // false: too late, or there is no such model
    void ProceedOpening();
    void ShowVisual(); // the skin, turning
    void KillAnimation();
    void OnPush() override;

    ViewSignal<> OnSkinBoxOpened{this};

private:
    void TurnCorners(Vector3 BoxCorner::*rotation);

    Ref<SceneObject> lightBeam, skinBox, neighbourRoot;
    std::vector<BoxCorner> skinBoxCorners;
    ModelPlace _neighbour{this};
    bool _isFirstPlay = true;
    BOOST_DESCRIBE_CLASS(
        OpeningSkinBoxPoolable, (ModelStage), (), (), (lightBeam, skinBox, neighbourRoot, skinBoxCorners))
};

class OpeningSkinboxPanelView : public ViewUi<OpeningSkinBoxPanel, OpeningSkinBoxPanelEvents::IBtnClick>
{
public:
    static constexpr float BlinkDuration = 0.1f; // seconds
    static constexpr int ShowedSkinWaiter = 2100; // milliseconds

    Task<> Initialize() override;
    void ProceedOpening();
    void ShowRenderImage(ModelStage& stage);
    void Blink(const std::string& skinId, std::function<void()> onBlinkEnded);
    void ShowButtons();

private:
    Ref<Button> equipBtn, closeBtn;
    Ref<Image> blinkImg;
    Ref<Text> skinNameTxt;
    Ref<RawImage> _skinRenderImage;
    BOOST_DESCRIBE_CLASS(
        OpeningSkinboxPanelView, (ScenarioView), (), (), (equipBtn, closeBtn, blinkImg, skinNameTxt, _skinRenderImage))
};

// Opens a box in front of the player. Opened with the drawn skin; he has it from the moment he sees it.
class OpeningSkinBoxPanel : public Extends<Controller<OpeningSkinboxPanelView>, OpeningSkinBoxPanelEvents::IBtnClick>
{
public:
    OpeningSkinBoxPanel(OpeningSkinboxPanelView& view, IWindowHandler& windowHandler, SkinsController& skinsController,
        ViewPool& viewPool, IAudioSystem& audioSystem, AnalyticProvider& analyticProvider, TimeManager& timeManager,
        ISceneController& sceneController);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<OpeningSkinBoxPanelEvents::IBtnClick>, OpeningSkinBoxPanelEvents::BtnType button) override;

private:
    Task<> Play(std::shared_ptr<Skin> skin);
    Task<> Reveal(std::shared_ptr<Skin> skin);

    SkinsController& _skinsController;
    ViewPool& _viewPool;
    IAudioSystem& _audioSystem;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    ISceneController& _sceneController;
    Ref<OpeningSkinBoxPoolable> _openingSkinBox; // kept between openings
};
