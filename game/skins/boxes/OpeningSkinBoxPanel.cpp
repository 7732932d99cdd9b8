/*
 * Plays the opening of a skin box. Open checks the skin, quiets the music and starts Play, which
 * readies the stage and lets the box fall and shake. When that sequence ends, the stage raises
 * OnSkinBoxOpened and Reveal takes over: a blink hides the change from box to figure, and after a
 * wait either the buttons appear or the panel closes. The stage is kept between openings, so each
 * run first undoes what the last one left.
 */
#include "game/skins/boxes/OpeningSkinBoxPanel.h"

#include "engine/animation/Tween.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Layers.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowEvents.h"

using namespace OpeningSkinBoxPanelEvents;

REGISTER_COMPONENT(OpeningSkinBoxPoolable)
REGISTER_COMPONENT(OpeningSkinboxPanelView)

namespace
{
    // The box drops from height 11 to 0.05 in 1.2 seconds and shakes for 1.5, so OnSkinBoxOpened
    // comes 2.7 seconds after the start.
    constexpr Vector3 startPosition{0, 11, 0};
    constexpr float restHeight = 0.05f, fallSeconds = 1.2f, shakeSeconds = 1.5f, shakeStrength = 0.1f, turnSeconds = 7;
    constexpr int shakes = 20;
    constexpr float buttonSeconds = 0.3f;
    constexpr Color hologram{0.4f, 1, 1, 1};
}

Task<bool> OpeningSkinBoxPoolable::Prepare(std::shared_ptr<Skin> skin)
{
    ICharacterSkin* model = co_await _neighbour.Show(std::move(skin), neighbourRoot);
    if (model != nullptr)
        Holograms::Dress(*model, hologram);
    co_return model != nullptr;
}

// The pointer to member picks which of the two stored rotations is applied, so closing and opening
// share one loop.
void OpeningSkinBoxPoolable::TurnCorners(Vector3 BoxCorner::*rotation)
{
    for (const BoxCorner& each : skinBoxCorners)
        each.corner->SetLocalRotation(Quaternion::Euler(each.*rotation));
}

void OpeningSkinBoxPoolable::ProceedOpening()
{
    // An earlier ShowVisual leaves the flaps open and the figure visible, so both are put back
    // before the box falls again.
    TurnCorners(&BoxCorner::closeRotation);
    neighbourRoot->SetActive(false);
    // Lit from the start only until ShowVisual has run once on this stage; later openings begin
    // without the beam.
    lightBeam->SetActive(_isFirstPlay);
    skinBox->SetActive(true);
    skinBox->SetLocalPosition(startPosition);
    KillAnimation();
    Sequence opening(*this);
    const Tween fall = Tween::MoveAxis(*skinBox, 1, restHeight, fallSeconds, true);
    fall.SetEase(Ease::OutBounce);
    opening.Append(fall);
    opening.Append(Tween::ShakePosition(*skinBox, shakeStrength, shakeSeconds, shakes));
    opening.AppendCallback(
        [this]
        {
            // Hidden only for the moment until the blink is over; ShowVisual brings the box back
            // with its flaps open.
            skinBox->SetActive(false);
            OnSkinBoxOpened.Raise();
        });
    opening.SetClock(TweenClock::Real);
}

void OpeningSkinBoxPoolable::ShowVisual()
{
    _isFirstPlay = false;
    TurnCorners(&BoxCorner::openRotation);
    for (const Ref<SceneObject>& each : {neighbourRoot, lightBeam, skinBox})
        each->SetActive(true);
    KillAnimation();
    Sequence turning(*this);
    const Tween turn = Tween::RotateBy(*neighbourRoot, {0, 360, 0}, turnSeconds);
    turn.SetEase(Ease::Linear);
    turning.Append(turn);
    // Loops without end, so it runs until KillAnimation is called, by OnPush at the latest.
    turning.SetLoops(-1).SetClock(TweenClock::Real);
}

void OpeningSkinBoxPoolable::KillAnimation() { Tween::Kill(*this); }

void OpeningSkinBoxPoolable::OnPush()
{
    KillAnimation();
    _neighbour.Clear();
    ModelStage::OnPush();
}

Task<> OpeningSkinboxPanelView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeBtn, [this] { Event1(BtnType::Close); });
    OnClick(equipBtn, [this] { Event1(BtnType::Equip); });
}

// Hides all that a former opening left on the view. The parts come back one by one: the picture in
// ShowRenderImage, the name in Blink, the buttons in ShowButtons.
void OpeningSkinboxPanelView::ProceedOpening()
{
    Tween::Kill(*this);
    skinNameTxt->SetEnabled(false);
    blinkImg->SetEnabled(false);
    closeBtn->GetObject().SetActive(false);
    equipBtn->GetObject().SetActive(false);
    _skinRenderImage->GetObject().SetActive(false);
}

void OpeningSkinboxPanelView::ShowRenderImage(ModelStage& stage)
{
    // The picture is bound to the stage first, so the image never appears with old content.
    stage.ShowIn(*_skinRenderImage);
    _skinRenderImage->GetObject().SetActive(true);
}

// Fades the image in to full alpha within 0.1 seconds. Only then do the name and onBlinkEnded
// follow, so the scene changes while the image covers it. The skin id doubles as the text term of
// the name, and both arguments are captured by value because the callback outlives this call.
void OpeningSkinboxPanelView::Blink(const std::string& skinId, std::function<void()> onBlinkEnded)
{
    blinkImg->SetAlpha(0);
    blinkImg->SetEnabled(true);
    Tween::To(
        *this, [this] { return blinkImg->GetColor().a; }, [this](float alpha) { blinkImg->SetAlpha(alpha); }, 1.0f,
        BlinkDuration)
        .SetClock(TweenClock::Real)
        .OnComplete(
            [this, skinId, onBlinkEnded = std::move(onBlinkEnded)]
            {
                blinkImg->SetEnabled(false);
                skinNameTxt->SetTerm(skinId);
                skinNameTxt->SetEnabled(true);
                onBlinkEnded();
            });
}

void OpeningSkinboxPanelView::ShowButtons()
{
    for (const Ref<Button>& button : {closeBtn, equipBtn})
    {
        button->GetObject().SetActive(true);
        auto* face = button->GetObject().Find<Image>();
        // Each face starts at alpha 0 so that the button fades in instead of popping up.
        face->SetAlpha(0);
        Tween::To(
            *this, [face] { return face->GetColor().a; }, [face](float alpha) { face->SetAlpha(alpha); }, 1.0f,
            buttonSeconds)
            .SetClock(TweenClock::Real);
    }
}

OpeningSkinBoxPanel::OpeningSkinBoxPanel(OpeningSkinboxPanelView& view, ::IWindowHandler& windowHandler,
    SkinsController& skinsController, ViewPool& viewPool, IAudioSystem& audioSystem, AnalyticProvider& analyticProvider,
    TimeManager& timeManager, ISceneController& sceneController)
    : Extends(view, windowHandler)
    , _skinsController(skinsController)
    , _viewPool(viewPool)
    , _audioSystem(audioSystem)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
    , _sceneController(sceneController)
{
}

void OpeningSkinBoxPanel::Open(const std::any& openData)
{
    ConcreteView.ProceedOpening();
    // The pointer form of any_cast gives null for a wrong type instead of throwing, so missing,
    // foreign and empty data all end in the same Close.
    const auto* skin = std::any_cast<std::shared_ptr<Skin>>(&openData);
    if (skin == nullptr || *skin == nullptr)
        return Close();
    _audioSystem.SetPauseMusic(true);
    // Registered at once, so the music returns however the panel ends, also when the show fails.
    Opening.AtEnd([this] { _audioSystem.SetPauseMusic(false); });
    _audioSystem.PlaySound("event:/Popup/OpenSkinBoxWindow");
    if (!_sceneController.IsMainMenu())
        Opening.Pause(_timeManager);
    // Not awaited: Open returns while the stage may still be loading, so Play has to check again
    // that the panel is open.
    Play(*skin);
}

// A show that fails closes the panel: the skin is his all the same.
Task<> OpeningSkinBoxPanel::Play(std::shared_ptr<Skin> skin)
{
    bool isReady = false;
    try
    {
        // Only the first opening asks the pool. Later ones call OnPop by hand, matching the OnPush
        // and Disable with which the last opening ended.
        if (!_openingSkinBox)
            _openingSkinBox = co_await _viewPool.PopAsync<OpeningSkinBoxPoolable>("OpeningSkinBox");
        else
            _openingSkinBox->OnPop();
        // Registered before Prepare, so the stage is cleared also when Prepare throws. The box is
        // captured as a Ref and checked, since it may be gone by then.
        Opening.AtEnd(
            [box = _openingSkinBox]
            {
                if (!box)
                    return;
                box->OnPush();
                box->Disable();
            });
        isReady = co_await _openingSkinBox->Prepare(skin);
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
        if (Opening.IsOpen())
            Close();
    }
    if (!isReady || !Opening.IsOpen())
        co_return;
    // The handler is added before the animation starts and holds its own share of the skin, which
    // is needed seconds later.
    _openingSkinBox->OnSkinBoxOpened.Add(this, [this, skin] { Opening.Run(Reveal(skin)); });
    _openingSkinBox->ProceedOpening();
    ConcreteView.ShowRenderImage(*_openingSkinBox);
}

Task<> OpeningSkinBoxPanel::Reveal(std::shared_ptr<Skin> skin)
{
    ConcreteView.Blink(skin->Id(), [this] { _openingSkinBox->ShowVisual(); });
    // 2100 milliseconds make 2.1 seconds of real time; the blink takes 0.1 of them, so the figure
    // is seen for about 2 seconds before anything else happens.
    co_await RealSeconds(OpeningSkinboxPanelView::ShowedSkinWaiter / 1000.0);
    if (_skinsController.CheckIsNewSkinFromBox(*skin))
        ConcreteView.ShowButtons();
    else
        Close(); // it is sold next
}

void OpeningSkinBoxPanel::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    // Equipping comes before Close, while this opening is still current; the other button changes
    // nothing and only closes.
    if (button == BtnType::Equip)
        _skinsController.EquipSkinFromSkinBox();
    TellButton(_analyticProvider, Type(), button == BtnType::Equip ? ButtonId::Equip : ButtonId::Close);
    Close();
}
