#include "game/levels/earth/spaceport/ShipChargingStation.h"

#include "engine/animation/Tween.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Text.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/ItemType.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/markers/HintModel.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/player/InputSystem.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(ShipChargingStationView)

ShipChargingStationDataHolder::ShipChargingStationDataHolder(
    EnergyCellModel& energyCellModel, DifficultyDataHolder& difficultyDataHolder)
    : _energyCellModel(&energyCellModel)
    , _difficultyDataHolder(&difficultyDataHolder)
{
}

int ShipChargingStationDataHolder::MaxChargeValue() const
{
    if (_maxChargeValue <= 0)
        _maxChargeValue
            = _difficultyDataHolder->GetCurrentDifficultySettings().shipChargingStationSettings.maxChargeValue;
    return _maxChargeValue;
}

int ShipChargingStationDataHolder::CurrentChargeValue() const { return _energyCellModel->GetEnergyCellStatuses(); }

void ShipChargingStationDataHolder::AddCharge(const std::string& uid)
{
    _energyCellModel->SetCollectedEnergyCell(uid);
    OnChargeInfoUpdated.Raise();
    if (IsStationChargeFilled())
        OnChargeFilledSuccessfully.Raise();
}

void ShipChargingStationView::ActivateAlarm(int durationEffect)
{
    const Color red{1, 0, 0, 1}, yellow{1, 0.92156863f, 0.015686275f, 1};
    const auto material = _buttonMeshRenderer->GetMaterial();
    const auto fade = [&](const Color& to)
    {
        return Tween::To(
            *this, [material] { return material->GetColor(); }, [material](const Color& c) { material->SetColor(c); },
            to, 0.5f);
    };
    Sequence(*this)
        .Append(fade(red))
        .Append(fade(yellow))
        .SetLoops(durationEffect)
        .OnComplete([material, red] { material->SetColor(red); });
}

ShipChargingStationController::ShipChargingStationController(ShipChargingControllerData& data,
    ShipChargingStationDataHolder& dataHolder, HintModel& hintModel, IWindowHandler& windowHandler,
    InputSystem& inputSystem, ItemsHolder& itemsHolder, ItemsReferencesMediator& itemsReferencesMediator,
    DifficultyDataHolder& difficultyDataHolder, IAudioSystem& audioSystem, PlayerInteractSystem& playerInteractSystem,
    NpcLevelSpawner& npcLevelSpawner, IAdvertisementHandler& advertisementHandler,
    GameScripts::Configs::IConfigHolder& configHolder, AnalyticProvider& analyticProvider)
    : _data(data)
    , _dataHolder(dataHolder)
    , _hintModel(hintModel)
    , _windowHandler(windowHandler)
    , _inputSystem(inputSystem)
    , _itemsHolder(itemsHolder)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _difficultyDataHolder(difficultyDataHolder)
    , _audioSystem(audioSystem)
    , _playerInteractSystem(playerInteractSystem)
    , _npcLevelSpawner(npcLevelSpawner)
    , _advertisementHandler(advertisementHandler)
    , _configHolder(configHolder)
    , _analyticProvider(analyticProvider)
{
    UpdateChargeProgress();
    _data.ShipChargingStationView->OnInteracted.Add(this, &ShipChargingStationController::Interact);
    _data.ShipChargingStationView->OnUpdateHud.Add(this, &ShipChargingStationController::UpdateHud);
    _dataHolder.OnChargeInfoUpdated.Add(this,
        [this]
        {
            TryToShowAds();
            UpdateChargeProgress();
        });
    _advertisementHandler.OnInterstitialClosed.Add(this, [this] { _isAvailableToWatchReward = true; });
}

void ShipChargingStationController::Dispose()
{
    if (_alarmClip != nullptr)
        _alarmClip->Stop();
}

bool ShipChargingStationController::HasCell() const { return _itemsHolder.CanTakeFromInventory(ItemType::EnergyCell); }

void ShipChargingStationController::UpdateHud()
{
    _inputSystem.SetSpecialButtonState(
        HasCell() || _dataHolder.IsStationChargeFilled() ? SpecialButtonStates::Interact : SpecialButtonStates::Locked);
}

void ShipChargingStationController::Interact()
{
    if (_dataHolder.IsStationChargeFilled() || _isCharging)
        return;
    if (HasCell())
    {
        Charge();
        return;
    }
    _audioSystem.PlaySound3DAtTransform(
        "event:/Level2/BasementDoor/BasementDoorLocked", _data.ShipChargingStationView->GetTransform());
    _windowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::OUT_OF_ENERGYCELLS());
}

// Each cell is taken first, and counted when it has gone.
Task<> ShipChargingStationController::Charge()
{
    _isCharging = true;
    while (Item* item = _itemsHolder.FindToTake(ItemType::EnergyCell))
    {
        const Ref<BackpackItem> cell = co_await _itemsReferencesMediator.FindReferenceAsync(item);
        if (!cell || !_itemsReferencesMediator.IsConcreteItemInInventory(*cell))
            break;
        const SceneObject* held = _playerInteractSystem.ItemInHands();
        const auto* heldItem = held == nullptr ? nullptr : held->Find<BackpackItem>();
        if (heldItem != nullptr && heldItem->Uid == cell->Uid) // out of the belt it has an object of its own
            _playerInteractSystem.HideItemInHands();
        const std::string uid = cell->Uid;
        _itemsReferencesMediator.RemoveFromInventory(*cell, false);
        cell->GetObject().SetActive(false);
        ++_lastNumberOfChargedEnergyCell;
        _dataHolder.AddCharge(uid);
        _analyticProvider.GetEvent<ISpentEnergyCellDesignAe>().Publish(
            int(GameScripts::Analytics::GetElapsedTimeFromSpawn()), uid);
    }
    _isCharging = false;
    if (_data.ChargingStationParticleSystem)
        _data.ChargingStationParticleSystem->Play();
    Transform& place = _data.ShipChargingStationView->GetTransform();
    _audioSystem.PlaySound3DAtTransform("event:/Level3/ChargeStation", place);
    if (!_isAlarmActive)
        ActivateAlarm();
    if (Ridazizu* ridazizu = _npcLevelSpawner.Ridazizu())
        ridazizu->WalkToDestination(place.GetPosition());
}

void ShipChargingStationController::TryToShowAds()
{
    if (!_isAvailableToWatchReward
        || _lastNumberOfChargedEnergyCell < _configHolder.AdsConfig().level3Ads.afterEnergyCellsCount)
        return;
    _windowHandler.OpenWindow(WindowType::PreAdTimer,
        std::function<void()>(
            [adverts = &_advertisementHandler] { adverts->ShowInterstitial(AdPlacement::station_charge); }));
    _isAvailableToWatchReward = false;
    _lastNumberOfChargedEnergyCell = 0;
}

Task<> ShipChargingStationController::ActivateAlarm()
{
    _isAlarmActive = true;
    _alarmClip = _audioSystem.PlaySound("event:/Level2/BasementAlarm");
    const int seconds = _difficultyDataHolder.GetCurrentDifficultySettings().alarmSettings.alarmDuration;
    _data.ShipChargingStationView->ActivateAlarm(seconds);
    co_await Seconds(seconds);
    _isAlarmActive = false;
    std::exchange(_alarmClip, nullptr)->Stop();
}

Task<> ShipChargingStationController::UpdateChargeProgress()
{
    const Ref<Text> label = _data.CurrentChargeProgressValueText;
    co_await Until([this] { return _dataHolder.MaxChargeValue() > 0; });
    label->SetText(
        std::to_string(_dataHolder.CurrentChargeValue()) + "/" + std::to_string(_dataHolder.MaxChargeValue()));
    if (!_dataHolder.IsStationChargeFilled())
        co_return;
    co_await _hintModel.ShowHint({label->GetTransform(), HintType::AttentionIcon, HintAxis::Top, {},
        _data.SpriteHintForActivateSpaceShipPanel, {}});
    co_await _hintModel.ShowHint({_data.ActivateShipPanelTarget, HintType::AttentionIcon, HintAxis::Top,
        _data.ActivateShipPanelOutlineToggler, _data.SpriteHintForChargingStation, {}});
}

void ShipChargingStationController::MoveChargerToDepartureZone()
{
    _hintModel.HideHint(&_data.CurrentChargeProgressValueText->GetTransform());
    Tween::Move(*_data.ChargeStationTarget, _data.DepartureZoneChargingStation->GetPosition(), 2);
}
