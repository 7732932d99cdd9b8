#include "game/ui/shell/SettingsPopup.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Controls.h"
#include "game/core/constants/Const.h"

using namespace SettingsPopupEvents;

REGISTER_COMPONENT(SettingsPopupView)

Task<> SettingsPopupView::Initialize()
{
    OnClick(_closeSettingsButton, [this] { Event1(BtnType::Close); });
    OnClick(_toMenuButton, [this] { Event1(BtnType::Menu); });
    Wire(_musicToggle, TglType::Music);
    Wire(_soundsToggle, TglType::Sound);
    Wire(_leftHandedToggle, TglType::LeftHanded);
    Wire(_sensitivity, SldType::Sensitivity);
    Wire(_controllSlider, SldType::ControlsOpacity);

    std::vector<std::string> names;
    int chosen = 0;
    for (const auto& [language, name] : Const::Languages)
    {
        if (language == Localisation::GetLanguage())
            chosen = int(names.size());
        names.push_back(name);
    }
    _dropDownLanguages->SetOptions(std::move(names));
    _dropDownLanguages->SetValue(chosen, false);
    _dropDownLanguages->changed.Add(this,
        [this](int index)
        {
            PlayButtonSound();
            Event4(index);
        });
    co_return;
}

void SettingsPopupView::Wire(const Ref<Toggle>& toggle, TglType type)
{
    toggle->changed.Add(this,
        [this, type](bool isOn)
        {
            PlayButtonSound();
            Event2(type, isOn);
        });
}

void SettingsPopupView::Wire(const Ref<Slider>& slider, SldType type)
{
    slider->changed.Add(this, [this, type](float value) { Event3(type, value); });
}

void SettingsPopupView::Show(SettingsHolder& settings, bool isMainMenu)
{
    _toMenuButton->GetObject().SetActive(!isMainMenu);
    _sensitivity->SetValue(settings.Sensitivity(), false);
    _soundsToggle->SetOn(settings.Sounds(), false);
    _musicToggle->SetOn(settings.Music(), false);
    _leftHandedToggle->SetOn(settings.LeftHanded(), false);
    _controllSlider->SetValue(settings.ControlsUIOpacity(), false);
}

SettingsPopup::SettingsPopup(SettingsPopupView& view, IWindowHandler& windowHandler, SettingsHolder& settingsHolder,
    SceneController& sceneController, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _settingsHolder(settingsHolder)
    , _sceneController(sceneController)
    , _timeManager(timeManager)
{
}

void SettingsPopup::Open(const std::any&)
{
    Opening.Pause(_timeManager);
    ConcreteView.Show(_settingsHolder, _sceneController.IsMainMenu());
}

void SettingsPopup::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    Close();
    if (button == BtnType::Menu)
        _sceneController.LoadMainMenu();
}

void SettingsPopup::OnEvent(EventTag<ITglClick>, TglType toggle, bool isOn)
{
    if (toggle == TglType::Music)
        _settingsHolder.SetMusic(isOn);
    else if (toggle == TglType::Sound)
        _settingsHolder.SetSounds(isOn);
    else
        _settingsHolder.SetLeftHanded(isOn);
}

void SettingsPopup::OnEvent(EventTag<ISldChanged>, SldType slider, float value)
{
    if (slider == SldType::Sensitivity)
        _settingsHolder.SetSensitivity(value);
    else if (slider == SldType::ControlsOpacity)
        _settingsHolder.SetControlsUIOpacity(value);
}

void SettingsPopup::OnEvent(EventTag<IDropDownChange>, int index)
{
    Localisation::SetLanguage(Const::Languages[std::size_t(index)].first);
}
