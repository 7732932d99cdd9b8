/*
 * Declares the settings window as a pair of view and controller joined by four event types. The
 * view owns the widget references and the page switching, and knows the settings only as an
 * argument of Show. The controller holds references to the services and changes them when an event
 * arrives. Both classes list the same four events, so a new kind of event has to be added to both
 * lists and needs an OnEvent in the controller.
 */
#pragma once

#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/SettingsHolder.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class DifficultyDataHolder;
class Dropdown;
class HudHandler;
class OnClickInvoker;
class SettingsPopup;
class Slider;
class SwipeClickHandler;
class Text;
class Toggle;

namespace SettingsPopupEvents
{
    // Languages stands for a click on the language list, not for a choice from it, which travels
    // as IDropDownChange. OpacityWindowShower is sent by both page buttons.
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
    // The view sends these by position: Event1 to Event4 follow the order of the events in the
    // base class list of SettingsPopupView. Reordering that list changes which event each call
    // raises.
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

// Two pages; it opens on the one where it was left.
class SettingsPopupView : public ViewUi<SettingsPopup, SettingsPopupEvents::IBtnClick, SettingsPopupEvents::ITglClick,
                              SettingsPopupEvents::ISldChanged, SettingsPopupEvents::IDropDownChange>
{
public:
    Task<> Initialize() override;
    // Loads the stored values into the widgets; it neither switches the page nor adds callbacks,
    // so it can run at every opening.
    void Show(SettingsHolder& settings);
    void ShowPlace(bool isMainMenu, bool isShopOpen);

private:
    void Wire(const Ref<Button>& button, SettingsPopupEvents::BtnType type);
    void Wire(const Ref<Toggle>& toggle, SettingsPopupEvents::TglType type);
    void Wire(const Ref<Slider>& slider, SettingsPopupEvents::SldType type);
    // isOpacity names the page that the button leads to, not the one it sits on.
    void Wire(const Ref<SwipeClickHandler>& page, bool isOpacity);
    void WireLanguages();
    void Press(SettingsPopupEvents::BtnType type);
    void ShowPage(bool isOpacity);

    // Initialize and the Show methods use these references without a null check, so they must be
    // filled before Initialize runs.
    Ref<Button> _tint, _closeSettingsButton, _toMenuButton, _shopBtn, deviceIdClipBoard;
    Ref<Toggle> _musicToggle, _soundsToggle, _leftHandedToggle;
    Ref<Slider> _sensitivity, _controllSlider, _mapSlider, _pointerSlider;
    Ref<Dropdown> _dropDownLanguages;
    Ref<OnClickInvoker> _dropDownLanguagesCliker;
    Ref<SwipeClickHandler> _opacityWindowShowerButton, _mainWindowShowerButton;
    Ref<SceneObject> _settingsWindow, _opacityWindow, _mainMenuSelectorFill, _additionalSelectorFill;
    Ref<Text> deviceId;
    // Earliest moment at which Press takes the next press; 0 means at once.
    double _nextPress = 0; // real time
    // Names the reference fields for reflection. Renaming or removing a field without changing
    // this list doesn't compile, while a new field left out of it simply isn't described.
    // _nextPress is working state and stays out.
    BOOST_DESCRIBE_CLASS(SettingsPopupView, (ScenarioView), (), (),
        (_tint, _closeSettingsButton, _toMenuButton, _shopBtn, deviceIdClipBoard, _musicToggle, _soundsToggle,
            _leftHandedToggle, _sensitivity, _controllSlider, _mapSlider, _pointerSlider, _dropDownLanguages,
            _dropDownLanguagesCliker, _opacityWindowShowerButton, _mainWindowShowerButton, _settingsWindow,
            _opacityWindow, _mainMenuSelectorFill, _additionalSelectorFill, deviceId))
};

// The settings; in a level it is the pause, too, with the way back to the menu. Every change is saved at once.
class SettingsPopup
    : public Extends<Controller<SettingsPopupView>, SettingsPopupEvents::IBtnClick, SettingsPopupEvents::ITglClick,
          SettingsPopupEvents::ISldChanged, SettingsPopupEvents::IDropDownChange>
{
public:
    // The references are kept, not copied, so the services have to outlive this controller.
    // hudHandler alone may be null.
    SettingsPopup(SettingsPopupView& view, IWindowHandler& windowHandler, SettingsHolder& settingsHolder,
        SceneController& sceneController, AnalyticProvider& analyticProvider, HudHandler* hudHandler,
        TimeManager& timeManager, DifficultyDataHolder& difficultyDataHolder);
    // Ignores openData: what the window shows comes from the scene, the difficulty and the stored
    // settings.
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SettingsPopupEvents::IBtnClick>, SettingsPopupEvents::BtnType button) override;
    void OnEvent(EventTag<SettingsPopupEvents::ITglClick>, SettingsPopupEvents::TglType toggle, bool isOn) override;
    void OnEvent(EventTag<SettingsPopupEvents::ISldChanged>, SettingsPopupEvents::SldType slider, float value) override;
    void OnEvent(EventTag<SettingsPopupEvents::IDropDownChange>, int index) override;

private:
    void ReportSettings();
    void LeaveLevel();
    void CopyDeviceId();

    SettingsHolder& _settingsHolder;
    SceneController& _sceneController;
    AnalyticProvider& _analyticProvider;
    HudHandler* _hudHandler;
    TimeManager& _timeManager;
    DifficultyDataHolder& _difficultyDataHolder;
};
