#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "game/ai/AiEvents.h"
#include "game/core/constants/NoiseSource.h"
#include "game/ui/framework/Controller.h"

class DifficultyDataHolder;
class EventAggregator;
class HudHandler;
class HudMinimapBar;
class MinimapCameraController;
class NoInternetDisablerFactory;
class NoInternetDisablerMap;
class NpcLevelSpawner;
class SettingsHolder;
enum class DifficultyMode;

class HudMinimapBarView : public ViewUi<HudMinimapBar>
{
public:
    Task<> Initialize() override;
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    void MinimapSetActive(bool isActive) { _minimapImage->GetObject().SetActive(isActive); }
    SceneObject& NoiseOverlay() const { return *_minimapRoot; }
    void SetOpacity(float alpha) { _minimapCanvasGroup->SetAlpha(alpha); }
    void SetVignetteActive(bool isActive) { _vignette->SetActive(isActive); }
    void SetThreat(const Transform* hunter, const Vector3& place); // where he is, or was when he noticed something
    void SetBorderColor(const Color& color) { _border->SetColor(color); }
    void SetNoiseLevel(int level); // lights one step for a moment; what comes meanwhile isn't shown
    void OnStart() override;
    void OnFrame() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void EndNoise();
    void DrawMap(bool isDrawn);
    void ShowThreat() const;

    Ref<RawImage> _minimapImage;
    Ref<SceneObject> _vignette, _minimapRoot;
    Ref<CanvasGroup> _minimapCanvasGroup;
    Ref<Image> _border;
    Ref<RectTransform> _threatMark; // the red is deepest on the side from which he comes: above ahead, below behind
    Ref<const Transform> _threat;
    Vector3 _threatPlace;
    std::vector<Ref<Image>> _volumeImages; // the quietest first
    Ref<Image> _litVolume;
    Ref<MinimapCameraController> _mapCamera;
    float _noiseTime = 0; // left, in seconds of game time
    BOOST_DESCRIBE_CLASS(HudMinimapBarView, (ScenarioView), (), (),
        (_minimapImage, _vignette, _minimapRoot, _minimapCanvasGroup, _border, _threatMark, _volumeImages))
};

// The map, how loud the player is, and whether somebody chases him.
class HudMinimapBar : public Extends<Controller<HudMinimapBarView>, IAlertEvent, IEnemyChaseEvent, IPolicemanAlertEvent>
{
public:
    HudMinimapBar(DifficultyDataHolder& difficultyDataHolder, HudMinimapBarView& view, IWindowHandler& windowHandler,
        SettingsHolder& settings, HudHandler& hudHandler, EventAggregator& eventAggregator,
        NoInternetDisablerFactory& noInternetDisablerFactory, NpcLevelSpawner* npcLevelSpawner);
    ~HudMinimapBar() override;
    void Open(const std::any&) override;
    void OnEvent(EventTag<IAlertEvent>, const Vector3& position, bool isAggressive) override;
    void OnEvent(EventTag<IEnemyChaseEvent>, BaseAI& hunter) override;
    void OnEvent(EventTag<IPolicemanAlertEvent>, const Vector3& position, bool isAggressive) override;

private:
    void SwitchBorderColor(DifficultyMode mode);
    void UpdateVignette();
    void OnMakingNoise(const Vector3& position, NoiseSource source);
    void OnMinimapOpacityChanged(float opacity) { ConcreteView.SetOpacity(opacity); }
    void OnHudActiveSet(bool isActive) { ConcreteView.SetActive(isActive); }

    DifficultyDataHolder& _difficultyDataHolder;
    SettingsHolder& _settings;
    HudHandler& _hudHandler;
    EventAggregator& _eventAggregator;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
    NpcLevelSpawner* _npcLevelSpawner;
    std::unique_ptr<NoInternetDisablerMap> _noInternetDisabler;
    bool _isAlert = false;
    Vector3 _alertPlace;
    Ref<const Transform> _alerted; // who set out from there, if anybody did
    Ref<BaseAI> _chaser; // the last one: a policeman's chase is no alert for everybody
};
