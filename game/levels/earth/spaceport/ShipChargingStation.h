/*
 * Declares the charging station in two halves: a component in the scene that turns use and HUD
 * updates into signals, and a controller, not itself a component, that holds the state and the
 * longer sequences. The scene references that the controller works on come in a plain struct, and
 * the amount of charge lives in a separate data holder. Charging and the alarm are Tasks, so they
 * can run across several frames while the flags and counters in the controller carry what must
 * outlast a single call.
 */
#pragma once

#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneReader.h"
#include "engine/ui/Text.h"
#include "game/levels/earth/spaceport/ShipChargingStationDataHolder.h"
#include "game/player/IInteractable.h"
#include "game/ui/shell/OutlineToggler.h"

// Forward declarations are enough here, because these types appear in this header only behind
// references and smart handles.
class AnalyticProvider;
class HintModel;
class InputSystem;
class ItemsHolder;
class ItemsReferencesMediator;
class NpcLevelSpawner;
class PlayerInteractSystem;
class Renderer;
class Sprite;
struct IAdvertisementHandler;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// The station's body, with a button that flashes during the alarm.
class ShipChargingStationView : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    // Using the station does nothing by itself: a listener must be attached to the signal, or the
    // press has no effect.
    void Interact() override { OnInteracted.Raise(); }
    void UpdateHud() override { OnUpdateHud.Raise(); }
    void ActivateAlarm(int durationEffect); // seconds
    Signal<> OnUpdateHud;

private:
    Ref<Renderer> _buttonMeshRenderer;
    BOOST_DESCRIBE_CLASS(ShipChargingStationView, (), (), (), (_buttonMeshRenderer))
};

struct ShipChargingControllerData
{
    // The leading :: reaches the class, because inside this struct the same name means the member.
    Ref<::ShipChargingStationView> ShipChargingStationView;
    Ref<Transform> ChargeStationTarget, DepartureZoneChargingStation; // the charger, and where it goes at the launch
    Ref<Text> CurrentChargeProgressValueText;
    Ref<ParticleSystem> ChargingStationParticleSystem;
    std::shared_ptr<Sprite> SpriteHintForChargingStation;
    Ref<Transform> ActivateShipPanelTarget;
    Ref<OutlineToggler> ActivateShipPanelOutlineToggler;
    std::shared_ptr<Sprite> SpriteHintForActivateSpaceShipPanel;
};
// A field added above must be listed here as well, or code that walks the description won't see
// it.
BOOST_DESCRIBE_STRUCT(ShipChargingControllerData, (),
    (ShipChargingStationView, ChargeStationTarget, DepartureZoneChargingStation, CurrentChargeProgressValueText,
        ChargingStationParticleSystem, SpriteHintForChargingStation, ActivateShipPanelTarget,
        ActivateShipPanelOutlineToggler, SpriteHintForActivateSpaceShipPanel))

// Takes the player's energy cells into the ship. That is loud: an alarm sounds, and the Ridazizu comes to look. Where
// interstitials come at all, one comes after some cells.
class ShipChargingStationController : public Implements<IDisposable>
{
public:
    // The arguments are kept as references, so each of the objects must outlive the controller.
    ShipChargingStationController(ShipChargingControllerData& data, ShipChargingStationDataHolder& dataHolder,
        HintModel& hintModel, IWindowHandler& windowHandler, InputSystem& inputSystem, ItemsHolder& itemsHolder,
        ItemsReferencesMediator& itemsReferencesMediator, DifficultyDataHolder& difficultyDataHolder,
        IAudioSystem& audioSystem, PlayerInteractSystem& playerInteractSystem, NpcLevelSpawner& npcLevelSpawner,
        IAdvertisementHandler& advertisementHandler, GameScripts::Configs::IConfigHolder& configHolder,
        AnalyticProvider& analyticProvider);
    void Dispose() override;
    void MoveChargerToDepartureZone();

private:
    void Interact();
    void UpdateHud();
    bool HasCell() const;
    // As a Task it may be suspended midway, so state checked before a wait may have changed after
    // it.
    Task<> Charge();
    void TryToShowAds();
    Task<> ActivateAlarm();
    Task<> UpdateChargeProgress();

    ShipChargingControllerData& _data;
    ShipChargingStationDataHolder& _dataHolder;
    HintModel& _hintModel;
    IWindowHandler& _windowHandler;
    InputSystem& _inputSystem;
    ItemsHolder& _itemsHolder;
    ItemsReferencesMediator& _itemsReferencesMediator;
    DifficultyDataHolder& _difficultyDataHolder;
    IAudioSystem& _audioSystem;
    PlayerInteractSystem& _playerInteractSystem;
    NpcLevelSpawner& _npcLevelSpawner;
    IAdvertisementHandler& _advertisementHandler;
    GameScripts::Configs::IConfigHolder& _configHolder;
    AnalyticProvider& _analyticProvider;
    bool _isCharging = false, _isAlarmActive = false;
    bool _isAvailableToWatchReward = false; // an interstitial has been seen here since the last countdown to one
    int _lastNumberOfChargedEnergyCell = 0; // since then
    std::shared_ptr<IClipHolder> _alarmClip;
};
