/*
 * Lets the player change sound, control, opacity and language settings, copy the device id, open
 * the shop or leave a level. The view turns widget callbacks into four kinds of event; the
 * controller receives them, writes values to SettingsHolder or Localisation and does the window
 * and scene work. The other way round, Open finds out where the player is and passes that and the
 * stored settings to the view through ShowPlace and Show. Callbacks are hooked up in Initialize,
 * while the widgets' values are loaded anew at each Open.
 */
#include "game/ui/shell/SettingsPopup.h"

#include "engine/input/Input.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Device.h"
#include "engine/texts/Localisation.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/shell/widgets/SimpleWidgets.h"
#include "game/ui/shell/widgets/SwipeClickHandler.h"

using namespace SettingsPopupEvents;
using ActionType = SwipeClickHandler::ActionType;

REGISTER_COMPONENT(SettingsPopupView)

namespace
{
    // One interval for the buttons that go through Press: pressing one of them holds back the
    // others as well.
    constexpr double pressInterval = 0.5; // seconds
    // White at half alpha, for the button of the page that is already showing.
    constexpr Color disabledColor{1, 1, 1, 0.5f};
}

Task<> SettingsPopupView::Initialize()
{
    Wire(_tint, BtnType::Close);
    Wire(_closeSettingsButton, BtnType::Close);
    Wire(_toMenuButton, BtnType::Menu);
    Wire(_shopBtn, BtnType::Shop);
    Wire(deviceIdClipBoard, BtnType::DeviceId);
    Wire(_musicToggle, TglType::Music);
    Wire(_soundsToggle, TglType::Sound);
    Wire(_leftHandedToggle, TglType::LeftHanded);
    Wire(_sensitivity, SldType::Sensitivity);
    Wire(_controllSlider, SldType::ControlsOpacity);
    Wire(_mapSlider, SldType::MapOpacity);
    Wire(_pointerSlider, SldType::PointerOpacity);
    // The callback wired below ignores which action it gets, so the direction has to be limited
    // here: left for the opacity page, right for the way back.
    _opacityWindowShowerButton->AddAllowedAction(ActionType::SwipeLeft);
    _mainWindowShowerButton->AddAllowedAction(ActionType::SwipeRight);
    Wire(_opacityWindowShowerButton, true);
    Wire(_mainWindowShowerButton, false);
    WireLanguages();
    // Brings windows, selector marks and button colours into one consistent state, because Show
    // leaves the page alone.
    ShowPage(false);
    co_return;
}

void SettingsPopupView::Wire(const Ref<Button>& button, BtnType type)
{
    button->clicked.Add(this, [this, type] { Press(type); });
}

// Toggles go round Press: a change dropped by its interval would leave the widget in one state and
// the settings in another.
void SettingsPopupView::Wire(const Ref<Toggle>& toggle, TglType type)
{
    toggle->changed.Add(this,
        [this, type](bool isOn)
        {
            PlayButtonSound();
            Event2(type, isOn);
        });
}

// Like the toggles, sliders have no interval, so the last value of a quick drag isn't lost. There
// is no button sound either.
void SettingsPopupView::Wire(const Ref<Slider>& slider, SldType type)
{
    slider->changed.Add(this, [this, type](float value) { Event3(type, value); });
}

// Raises the event directly, without the interval of Press, and then switches the page within the
// view; the controller has no part in the switch.
void SettingsPopupView::Wire(const Ref<SwipeClickHandler>& page, bool isOpacity)
{
    page->OnSwipeClick.Add(this,
        [this, isOpacity](ActionType)
        {
            PlayButtonSound();
            Event1(BtnType::OpacityWindowShower);
            Infrastructure().AudioSystem.PlaySound("event:/UI/ButtonSlider");
            ShowPage(isOpacity);
        });
}

// Keeps the order of Const::Languages, because the controller looks up the picked index in that
// same table. Sorting or filtering the names here would select the wrong language.
void SettingsPopupView::WireLanguages()
{
    std::vector<std::string> names;
    int chosen = 0;
    for (const auto& [language, name] : Const::Languages)
    {
        // The size before push_back is the index this name is about to get: at the third language
        // names holds two entries, so chosen becomes 2. Without a match the first entry stays
        // chosen.
        if (language == Localisation::GetLanguage())
            chosen = int(names.size());
        names.push_back(name);
    }
    _dropDownLanguages->SetOptions(std::move(names));
    // Done before the changed callback is added, so preselecting the current language can't come
    // back as a choice of the player.
    _dropDownLanguages->SetValue(chosen, false);
    _dropDownLanguages->changed.Add(this,
        [this](int index)
        {
            PlayButtonSound();
            Event4(index);
        });
    _dropDownLanguagesCliker->OnClick.Add(this, [this] { Press(BtnType::Languages); });
}

// A moment is compared, nothing waits: a wait that ended with the window would leave all buttons dead.
void SettingsPopupView::Press(BtnType type)
{
    const double now = FrameLoop::Current().GetClock().realTime;
    // A press at 10.0 s moves the limit to 10.5: one at 10.3 is dropped and leaves the limit where
    // it is, one at 10.5 counts. With two or more fingers down the press is dropped as well.
    if (now < _nextPress || Input::GetTouchCount() > 1)
        return;
    _nextPress = now + pressInterval;
    PlayButtonSound();
    Event1(type);
}

void SettingsPopupView::ShowPage(bool isOpacity)
{
    _settingsWindow->SetActive(!isOpacity);
    _mainMenuSelectorFill->SetActive(!isOpacity);
    _opacityWindow->SetActive(isOpacity);
    _additionalSelectorFill->SetActive(isOpacity);
    // The open page's button is dimmed and the other one gets the default colour, so the two
    // colours are always swapped together.
    _opacityWindowShowerButton->SetColor(isOpacity ? disabledColor : Color());
    _mainWindowShowerButton->SetColor(isOpacity ? Color() : disabledColor);
}

void SettingsPopupView::Show(SettingsHolder& settings)
{
    // A copy: if a widget's callback writes to the settings meanwhile, the values still to be
    // shown stay as they were read.
    const SettingsData data = settings.Data();
    // Forgets the interval left from the last showing, so the first press after opening isn't
    // swallowed.
    _nextPress = 0;
    _sensitivity->SetValue(data.sensitivity, false);
    _soundsToggle->SetOn(data.sounds, false);
    _musicToggle->SetOn(data.music, false);
    _leftHandedToggle->SetOn(data.leftHanded, false);
    const std::pair<Ref<Slider>, float> opacities[] = {{_controllSlider, data.controlsUIOpacity},
        {_mapSlider, data.mapUIOpacity}, {_pointerSlider, data.pointerUIOpacity}};
    for (const auto& [slider, value] : opacities)
        if (slider->GetValue() != value)
            slider->SetValue(value);
    deviceId->SetText("Device Id: " + Device::GetId());
}

// The menu button and the device id exclude each other: a level has the first, the main menu the
// second. The shop button stays visible and just stops reacting.
void SettingsPopupView::ShowPlace(bool isMainMenu, bool isShopOpen)
{
    _toMenuButton->GetObject().SetActive(!isMainMenu);
    deviceIdClipBoard->GetObject().SetActive(isMainMenu);
    _shopBtn->SetInteractable(isShopOpen);
}

SettingsPopup::SettingsPopup(SettingsPopupView& view, ::IWindowHandler& windowHandler, SettingsHolder& settingsHolder,
    SceneController& sceneController, AnalyticProvider& analyticProvider, HudHandler* hudHandler,
    TimeManager& timeManager, DifficultyDataHolder& difficultyDataHolder)
    : Extends(view, windowHandler)
    , _settingsHolder(settingsHolder)
    , _sceneController(sceneController)
    , _analyticProvider(analyticProvider)
    , _hudHandler(hudHandler)
    , _timeManager(timeManager)
    , _difficultyDataHolder(difficultyDataHolder)
{
}

void SettingsPopup::Open(const std::any&)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    Opening.Pause(_timeManager);
    const bool isMainMenu = _sceneController.IsMainMenu();
    // The difficulty is asked for only outside the main menu. In a level the shop is closed in
    // Ghost mode and open in the others.
    ConcreteView.ShowPlace(
        isMainMenu, isMainMenu || _difficultyDataHolder.GetCurrentDifficultyMode() != DifficultyMode::Ghost);
    ConcreteView.Show(_settingsHolder);
}

// Has a case for each BtnType and no default, so a new button needs its own case here or its press
// does nothing.
void SettingsPopup::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    switch (button)
    {
        case BtnType::Close:
            TellButton(_analyticProvider, Type(), ButtonId::Close);
            ReportSettings();
            return Close();
        case BtnType::Menu:
            return LeaveLevel();
        case BtnType::Shop:
            WindowHandler.OpenWindow(WindowType::Shop);
            TellButton(_analyticProvider, Type(), ButtonId::ToShop);
            return Close();
        case BtnType::OpacityWindowShower:
            return _analyticProvider.GetEvent<IWindowSwipeButtonDesignAe>().Publish(Type(), ButtonId::ToOpacity);
        case BtnType::DeviceId:
            return CopyDeviceId();
        case BtnType::Languages:
            return;
    }
}

// Reached from the menu button, which ShowPlace hides in the main menu. The window reports and
// closes before the scene change is started, so this work doesn't depend on what the load does to
// the level.
void SettingsPopup::LeaveLevel()
{
    // The HUD is optional: the pointer may be null.
    if (_hudHandler != nullptr)
        _hudHandler->SetHudActive(false);
    TellButton(_analyticProvider, Type(), ButtonId::ToMenu);
    ReportSettings();
    Close();
    _sceneController.LoadMainMenu();
}

// Leaves the settings open and puts a short confirmation on top.
void SettingsPopup::CopyDeviceId()
{
    Clipboard::SetText(Device::GetId());
    WindowHandler.OpenWindow(WindowType::SimplePopupText, Localisation::Get("SETTINGS_COPIED"));
}

void SettingsPopup::ReportSettings()
{
    _analyticProvider.GetEvent<ISettingSetDesignAe>().Publish(SubEventId::Language, Localisation::GetLanguage());
}

// The last branch takes whatever is neither Music nor Sound, so a new TglType would end up as
// left-handed unless it gets a branch.
void SettingsPopup::OnEvent(EventTag<ITglClick>, TglType toggle, bool isOn)
{
    if (toggle == TglType::Music)
        _settingsHolder.SetMusic(isOn);
    else if (toggle == TglType::Sound)
        _settingsHolder.SetSounds(isOn);
    else
        _settingsHolder.SetLeftHanded(isOn);
}

// A player in the level follows the sensitivity by himself.
void SettingsPopup::OnEvent(EventTag<ISldChanged>, SldType slider, float value)
{
    switch (slider)
    {
        case SldType::Sensitivity:
            return _settingsHolder.SetSensitivity(value);
        case SldType::ControlsOpacity:
            return _settingsHolder.SetControlsUIOpacity(value);
        case SldType::MapOpacity:
            return _settingsHolder.SetMapUIOpacity(value);
        case SldType::PointerOpacity:
            return _settingsHolder.SetPointerUIOpacity(value);
    }
}

void SettingsPopup::OnEvent(EventTag<IDropDownChange>, int index)
{
    // The index must come from the list built in WireLanguages; the access is meant for 0 up to
    // the table's size minus one. The language goes to Localisation, not to SettingsHolder.
    Localisation::SetLanguage(Const::Languages[std::size_t(index)].first);
}
