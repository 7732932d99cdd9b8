/*
 * Shows the minimap, a brief light for the player's noise and a red vignette that points towards a
 * threat. The controller gathers alerts, chases, noises and settings, decides which threat counts
 * and hands it to the view. The view then works on its own frame by frame: it turns the threat
 * mark with the camera and puts out the noise light when its time is up.
 */
#include "game/ui/hud/HudMinimapBar.h"

#include "engine/render/Camera.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/constants/Const.h"
#include "game/core/events/EventAggregator.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/hud/MinimapCameraController.h"
#include "game/ui/shell/NoInternetDisabler.h"

REGISTER_COMPONENT(HudMinimapBarView)

Task<> HudMinimapBarView::Initialize()
{
    co_await ScenarioView::Initialize();
    SetVignetteActive(false);
    for (const auto& image : _volumeImages)
        image->SetEnabled(false);
}

void HudMinimapBarView::OnStart()
{
    // A scene may have no minimap camera. The image is then switched off and DrawMap does nothing.
    _mapCamera = GetScene().Find<MinimapCameraController>(true);
    _minimapImage->SetEnabled(bool(_mapCamera));
    if (_mapCamera)
        _minimapImage->ShowCamera(_mapCamera->GetCamera());
    // Repeated here because an OnEnable that ran before the camera was found had no effect.
    DrawMap(true);
}

void HudMinimapBarView::OnEnable() { DrawMap(true); }

void HudMinimapBarView::OnDisable()
{
    // The countdown runs in OnFrame, so a light left on here could still be lit when the view is
    // enabled again.
    EndNoise();
    DrawMap(false);
}

void HudMinimapBarView::DrawMap(bool isDrawn)
{
    if (_mapCamera)
        _mapCamera->SetDrawing(isDrawn);
}

void HudMinimapBarView::SetNoiseLevel(int level)
{
    // A light that is already on is left to finish, so even a louder noise doesn't replace it.
    // Level 0 lights nothing.
    if (_litVolume || level <= 0 || _volumeImages.empty())
        return;
    // Levels count from 1 and indices from 0, and levels beyond the last image use the last one.
    // With three images, level 1 gives index 0, and level 5 gives min(5, 3) - 1 = 2.
    _litVolume = _volumeImages[std::min(std::size_t(level), _volumeImages.size()) - 1];
    _litVolume->SetEnabled(true);
    _noiseTime = 0.2f;
}

// With a hunter the mark follows his current position, and place is only the fallback for when
// there is none.
void HudMinimapBarView::SetThreat(const Transform* hunter, const Vector3& place)
{
    _threat = hunter;
    _threatPlace = place;
    ShowThreat();
}

void HudMinimapBarView::ShowThreat() const
{
    const Camera* camera = Camera::Main();
    if (camera == nullptr || !_threatMark)
        return;
    const Transform& eyes = camera->GetTransform();
    const Vector3 way = (_threat ? _threat->GetPosition() : _threatPlace) - eyes.GetPosition();
    // Height is dropped, so only the compass direction counts. The result is relative to the
    // camera's heading and needs no wrapping, because sine and cosine repeat: a heading of 10 seen
    // from 350 gives -340, which acts like 20.
    const float turn = Quaternion::LookRotation({way.x, 0, way.z}).EulerAngles().y - eyes.GetEulerAngles().y;
    const float aside = turn / degreesPerRadian;
    // Puts the mark on a circle inscribed in the parent's 0 to 1 anchor range. Straight ahead
    // gives (0.5, 1), 90 degrees to the right gives (1, 0.5) and directly behind gives (0.5, 0).
    const Vector2 edge{0.5f + std::sin(aside) / 2, 0.5f + std::cos(aside) / 2};
    _threatMark->SetAnchors(edge, edge);
}

void HudMinimapBarView::OnFrame()
{
    if (_vignette->IsActive())
        ShowThreat();
    // The time is reduced only while an image is lit, since the left side is tested first.
    if (_litVolume && (_noiseTime -= float(FrameLoop::Current().GetClock().step)) <= 0)
        EndNoise();
}

void HudMinimapBarView::EndNoise()
{
    if (_litVolume)
        _litVolume->SetEnabled(false);
    // Clearing the reference is what lets SetNoiseLevel light an image again.
    _litVolume = {};
}

HudMinimapBar::HudMinimapBar(DifficultyDataHolder& difficultyDataHolder, HudMinimapBarView& view,
    ::IWindowHandler& windowHandler, SettingsHolder& settings, HudHandler& hudHandler, EventAggregator& eventAggregator,
    NoInternetDisablerFactory& noInternetDisablerFactory, NpcLevelSpawner* npcLevelSpawner)
    : Extends(view, windowHandler)
    , _difficultyDataHolder(difficultyDataHolder)
    , _settings(settings)
    , _hudHandler(hudHandler)
    , _eventAggregator(eventAggregator)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
    , _npcLevelSpawner(npcLevelSpawner)
{
}

// Defined here and not in the header, where NoInternetDisablerMap is only declared: the unique_ptr
// needs the complete type to delete it.
HudMinimapBar::~HudMinimapBar() = default;

void HudMinimapBar::Open(const std::any&)
{
    _noInternetDisabler = _noInternetDisablerFactory.Create(ConcreteView.NoiseOverlay(), 1.5f);
    // The disabler lives for one opening only; the next Open creates a new one.
    Opening.AtEnd([this] { _noInternetDisabler.reset(); });
    _noInternetDisabler->OnMinimapHideChange.Add(&ConcreteView, &HudMinimapBarView::MinimapSetActive);
    SwitchBorderColor(_difficultyDataHolder.GetCurrentDifficultyMode());
    ConcreteView.SetActive(_hudHandler.IsHudActive());
    OnMinimapOpacityChanged(_settings.MapUIOpacity());
    _eventAggregator.Subscribe<IAlertEvent>(this);
    _eventAggregator.Subscribe<IEnemyChaseEvent>(this);
    _eventAggregator.Subscribe<IPolicemanAlertEvent>(this);
    // The aggregator's subscriptions don't go through Opening.Listen, so they are undone by hand.
    // An event added above needs its counterpart here.
    Opening.AtEnd(
        [this]
        {
            _eventAggregator.UnSubscribe<IAlertEvent>(this);
            _eventAggregator.UnSubscribe<IEnemyChaseEvent>(this);
            _eventAggregator.UnSubscribe<IPolicemanAlertEvent>(this);
        });
    Opening.Listen(PlayerControllerNew::OnMakingNoise(), this, &HudMinimapBar::OnMakingNoise);
    Opening.Listen(_settings.OnMapOpacityChanged, this, &HudMinimapBar::OnMinimapOpacityChanged);
    Opening.Listen(_hudHandler.OnHudActiveSet, this, &HudMinimapBar::OnHudActiveSet);
}

void HudMinimapBar::OnEvent(EventTag<IAlertEvent>, const Vector3& position, bool isAggressive)
{
    _isAlert = isAggressive;
    _alertPlace = position;
    const Ridazizu* gardener = _npcLevelSpawner == nullptr ? nullptr : _npcLevelSpawner->Ridazizu();
    // The alert carries only a position, so the gardener counts as its source if he stands less
    // than 1 unit away. At 0.6 the mark follows him as he walks; at exactly 1 it stays at the
    // place of the alert.
    const bool isHis = gardener != nullptr && Distance(gardener->GetTransform().GetPosition(), position) < 1;
    _alerted = isHis ? &gardener->GetTransform() : nullptr;
    UpdateVignette();
}

void HudMinimapBar::OnEvent(EventTag<IEnemyChaseEvent>, BaseAI& hunter)
{
    _chaser = hunter;
    UpdateVignette();
}

// The event's own data isn't used. It only prompts a fresh look at the remembered chaser, whose
// state may have changed.
void HudMinimapBar::OnEvent(EventTag<IPolicemanAlertEvent>, const Vector3&, bool) { UpdateVignette(); }

// The last chaser counts only while he exists, is active and is in a chasing state, which is
// checked anew at each call. A chase alone is enough for the vignette, and the chaser takes
// precedence over the source of an alert.
void HudMinimapBar::UpdateVignette()
{
    const bool isChased = _chaser && _chaser->GetObject().IsActive() && IsChasing(_chaser->CurrentState().StateType());
    ConcreteView.SetVignetteActive(_isAlert || isChased);
    ConcreteView.SetThreat(isChased ? &_chaser->GetTransform() : _alerted.Get(), _alertPlace);
}

void HudMinimapBar::OnMakingNoise(const Vector3&, NoiseSource source)
{
    // Noise made while the HUD is hidden is dropped, not shown later.
    if (_hudHandler.IsHudActive())
        ConcreteView.SetNoiseLevel(Const::NoiseSourceLevels(source));
}

void HudMinimapBar::SwitchBorderColor(DifficultyMode mode)
{
    static const std::map<DifficultyMode, Color> colors{{DifficultyMode::Normal, {0, 1, 0, 1}},
        {DifficultyMode::Hard, {1, 235 / 255.0f, 4 / 255.0f, 1}}, {DifficultyMode::Insane, {1, 0, 0, 1}}};
    const auto color = colors.find(mode);
    // A mode without an entry, such as Ghost, gets a white border.
    ConcreteView.SetBorderColor(color == colors.end() ? Color{1, 1, 1, 1} : color->second);
}
