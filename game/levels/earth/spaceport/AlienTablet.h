#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/player/AlienTabletController.h"
#include "game/ui/framework/Controller.h"

class AlienTablet;
class AlienTabletHud;
class AnalyticProvider;
class EnergyCellModel;
class HudHandler;
class InternetCheckerController;
class RewardedAdvert;
class ShipChargingStationDataHolder;

namespace AlienTabletEvents
{
    enum class BtnType
    {
        Close = 0,
        Find = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class AlienTabletView : public ViewUi<AlienTablet, AlienTabletEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void SetViewTemperature(float value) { _pointThermometer->SetAnchoredPosition({0, value}); }
    void SetEnergyCells(int current, int maximum);
    void SetDescriptions(int time); // seconds
    void SetHintsActive(bool isActive) { _findButton->GetObject().SetActive(isActive); }

private:
    void EncodeDescription(Text& label, const std::string& text) const; // into the Zovu's letters

    Ref<Button> _closeButton, _findButton;
    Ref<RectTransform> _pointThermometer, _arrow;
    Ref<Image> _energyFill, _speedFill;
    Ref<Text> _energyCounter, _speedometerDescription, _timerDescription;
    std::string _encodedFont, _speedometerText, _timerText; // as authored
    BOOST_DESCRIBE_CLASS(AlienTabletView, (ScenarioView), (), (),
        (_closeButton, _findButton, _pointThermometer, _arrow, _energyFill, _speedFill, _energyCounter,
            _speedometerDescription, _timerDescription, _encodedFont))
};

// The tablet's own screen, on the tablet in the player's hand: how far the ship is charged. For an advert it shows
// where energy cells are. It opens with the AlienTabletData; closed, the tablet is put away.
class AlienTablet : public Extends<Controller<AlienTabletView>, AlienTabletEvents::IBtnClick>
{
public:
    AlienTablet(AlienTabletView& view, IWindowHandler& windowHandler, ShipChargingStationDataHolder& chargingStation,
        RewardedAdvert& rewardedAdvert, InternetCheckerController& internetChecker, EnergyCellModel& energyCellModel,
        AnalyticProvider& analyticProvider, AlienTabletController& alienTabletController,
        PlayerControllerNew& playerController);
    void Open(const std::any& openData) override;
    void OnClose() override { _alienTabletController.HideTablet(); }
    void OnEvent(EventTag<AlienTabletEvents::IBtnClick>, AlienTabletEvents::BtnType button) override;

private:
    void SetViewInAlienTabletObject(Transform* tablet);
    void SetDataView();
    Task<> Find();

    ShipChargingStationDataHolder& _chargingStation;
    RewardedAdvert& _rewardedAdvert;
    InternetCheckerController& _internetChecker;
    EnergyCellModel& _energyCellModel;
    AnalyticProvider& _analyticProvider;
    AlienTabletController& _alienTabletController;
    Ref<Camera> _worldCamera;
    int _randTemperature, _randTime;
};

namespace AlienTabletHudEvents
{
    struct IOpenBtnClick : IEvent<IOpenBtnClick>
    {
    };
}

class AlienTabletHudView : public ViewUi<AlienTabletHud, AlienTabletHudEvents::IOpenBtnClick>
{
public:
    Task<> Initialize() override;
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    void SetInteractableBtn(bool isInteractable) { _alienTabletHudBtn->SetInteractable(isInteractable); }

private:
    Ref<Button> _alienTabletHudBtn;
    BOOST_DESCRIBE_CLASS(AlienTabletHudView, (ScenarioView), (), (), (_alienTabletHudBtn))
};

// The HUD's button for the tablet, once the player has it.
class AlienTabletHud : public Extends<Controller<AlienTabletHudView>, AlienTabletHudEvents::IOpenBtnClick>
{
public:
    AlienTabletHud(AlienTabletHudView& view, IWindowHandler& windowHandler,
        AlienTabletController& alienTabletController, HudHandler& hudHandler);
    void Open(const std::any&) override;
    void OnEvent(EventTag<AlienTabletHudEvents::IOpenBtnClick>) override;

private:
    void OnHudActiveSet(bool);
    void SetInteractedAlienTabletHudBtn(bool isInteractable) { ConcreteView.SetInteractableBtn(isInteractable); }

    AlienTabletController& _alienTabletController;
    HudHandler& _hudHandler;
};
