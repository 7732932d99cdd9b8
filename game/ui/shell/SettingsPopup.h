#pragma once

#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/SettingsHolder.h"
#include "game/ui/framework/Controller.h"

class Dropdown;
class HudHandler;
class SettingsPopup;
class Slider;
class Toggle;

namespace SettingsPopupEvents
{
    enum class BtnType
    {
        Close = 0,
        Menu = 1,
        Shop = 2,
        Languages = 3,
        OpacityWindowShower = 4,
        DeviceId = 5
    };
    enum class TglType
    {
        Music = 0,
        Sound = 1,
        LeftHanded = 2
    };
    enum class SldType
    {
        Sensitivity = 0,
        ControlsOpacity = 1,
        MapOpacity = 2,
        PointerOpacity = 3
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
    struct ITglClick : IEvent<ITglClick, TglType, bool>
    {
    };
    struct ISldChanged : IEvent<ISldChanged, SldType, float>
    {
    };
    struct IDropDownChange : IEvent<IDropDownChange, int>
    {
    };
}

class SettingsPopupView : public ViewUi<SettingsPopup, SettingsPopupEvents::IBtnClick, SettingsPopupEvents::ITglClick,
                              SettingsPopupEvents::ISldChanged, SettingsPopupEvents::IDropDownChange>
{
public:
    Task<> Initialize() override;
    void Show(SettingsHolder& settings, bool isMainMenu);

private:
    void Wire(const Ref<Toggle>& toggle, SettingsPopupEvents::TglType type);
    void Wire(const Ref<Slider>& slider, SettingsPopupEvents::SldType type);

    Ref<Button> _closeSettingsButton, _toMenuButton;
    Ref<Toggle> _musicToggle, _soundsToggle, _leftHandedToggle;
    Ref<Slider> _sensitivity, _controllSlider;
    Ref<Dropdown> _dropDownLanguages;
    BOOST_DESCRIBE_CLASS(SettingsPopupView, (ScenarioView), (), (),
        (_closeSettingsButton, _toMenuButton, _musicToggle, _soundsToggle, _leftHandedToggle, _sensitivity,
            _controllSlider, _dropDownLanguages))
};

// The settings; in a level it is the pause, too, with the way back to the menu.
class SettingsPopup
    : public Extends<Controller<SettingsPopupView>, SettingsPopupEvents::IBtnClick, SettingsPopupEvents::ITglClick,
          SettingsPopupEvents::ISldChanged, SettingsPopupEvents::IDropDownChange>
{
public:
    SettingsPopup(SettingsPopupView& view, IWindowHandler& windowHandler, SettingsHolder& settingsHolder,
        SceneController& sceneController, TimeManager& timeManager);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SettingsPopupEvents::IBtnClick>, SettingsPopupEvents::BtnType button) override;
    void OnEvent(EventTag<SettingsPopupEvents::ITglClick>, SettingsPopupEvents::TglType toggle, bool isOn) override;
    void OnEvent(EventTag<SettingsPopupEvents::ISldChanged>, SettingsPopupEvents::SldType slider, float value) override;
    void OnEvent(EventTag<SettingsPopupEvents::IDropDownChange>, int index) override;

private:
    SettingsHolder& _settingsHolder;
    SceneController& _sceneController;
    TimeManager& _timeManager;
};
