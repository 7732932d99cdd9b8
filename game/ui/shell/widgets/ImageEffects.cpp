/*
 * Three separate effects that change how something is drawn: a label's material by language, a
 * picture's greyness and a camera's field of view. Each takes what it needs from its own object
 * when it wakes or is enabled. The label and the camera also remember their original state, to go
 * back to it.
 */
#include "game/ui/shell/widgets/ImageEffects.h"

#include "engine/animation/Tween.h"
#include "engine/render/Camera.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/texts/Localisation.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"

REGISTER_COMPONENT(TextMaterialPreset)
REGISTER_COMPONENT(GrayScaleImage)
REGISTER_COMPONENT(DrunkEffect)

void TextMaterialPreset::OnEnable()
{
    if (!_textLabel)
        _textLabel = GetObject().Find<Text>();
    if (_defaultPreset == nullptr)
        _defaultPreset = _textLabel->GetMaterial();
    // Applied on every enabling, because a change of language goes unheard while this is disabled.
    SetMaterialPreset();
    Localisation::LanguageChanged().Add(this, &TextMaterialPreset::SetMaterialPreset);
}

void TextMaterialPreset::OnDisable()
{
    Localisation::LanguageChanged().Remove(this, &TextMaterialPreset::SetMaterialPreset);
}

void TextMaterialPreset::SetMaterialPreset()
{
    const std::string code = Localisation::GetLanguageCode();
    const auto found
        = std::find_if(_items.begin(), _items.end(), [&](const Item& item) { return item.LanguageCode == code; });
    // An entry without a material counts as found, so a later one of the same language is not
    // tried and the default is used.
    const bool isSpecial = found != _items.end() && found->MaterialPresset != nullptr;
    _textLabel->SetMaterial(isSpecial ? found->MaterialPresset : _defaultPreset);
}

void GrayScaleImage::OnWake()
{
    _image = GetObject().Find<Image>();
    if (!_image)
        return;
    // A material of its own, so that changing the amount leaves other pictures with this shader
    // alone.
    _material = std::make_shared<Material>(*Shader::Find(Const::GrayscaleShader));
    _material->SetFloat(Const::GrayscaleAmount, _isGrayScaleOnStart ? 1 : 0);
    _image->SetMaterial(_material);
}

void GrayScaleImage::SetGrayScale(bool enable)
{
    if (!_image)
        return;
    constexpr float seconds = 0.5f;
    const auto set = [this](float amount)
    {
        _material->SetFloat(Const::GrayscaleAmount, amount);
        _image->SetMaterial(_material); // painted anew
    };
    // Two tweens would pull the amount both ways. The new one starts from where the last one
    // stopped: switched off at 0.4, it goes from 0.4 to 0, again in half a second.
    Tween::Kill(*_material);
    Tween::To(
        *_material, [this] { return _material->GetFloat(Const::GrayscaleAmount); }, set, enable ? 1.0f : 0.0f, seconds);
}

void DrunkEffect::OnWake()
{
    _camera = GetObject().Find<Camera>();
    _fieldOfView = _camera->fieldOfView;
}

void DrunkEffect::OnLate()
{
    const double time = FrameLoop::Current().GetClock().time;
    const float wave = float(std::sin(time * 1.7) + std::sin(time * 2.9)) / 2;
    // Always reckoned from the stored angle, so nothing adds up over the frames. The wave stays
    // within -1 and 1: at strength 0.5 and a swell of 9 the view changes by at most 4.5 degrees.
    if (_isDrunk && _drunkMultiplayer > 0)
        _camera->fieldOfView = _fieldOfView + wave * swell * _drunkMultiplayer;
}

void DrunkEffect::OnDisable()
{
    if (_camera)
        _camera->fieldOfView = _fieldOfView;
}

void DrunkEffect::SetDrunkMultiplayer(float multiplayer)
{
    _drunkMultiplayer = std::clamp(multiplayer, 0.0f, maxDrunkMultiplayer);
}

void DrunkEffect::StartDrunkIn()
{
    StopRoutine(_drunkCor);
    _drunkCor = StartRoutine(Fade(maxDrunkMultiplayer / timeToDrunkIn));
}

void DrunkEffect::StartDrunkOut()
{
    StopRoutine(_drunkCor);
    // The speed is fixed, not the time: from half strength, fading out takes 1.5 of the 3 seconds.
    _drunkCor = StartRoutine(Fade(-maxDrunkMultiplayer / timeToDrunkOut));
}

Routine DrunkEffect::Fade(float speed)
{
    const float goal = speed > 0 ? maxDrunkMultiplayer : 0;
    // The exact comparison works because the setter clamps the last step onto the goal.
    while (_drunkMultiplayer != goal)
    {
        SetDrunkMultiplayer(_drunkMultiplayer + speed * float(FrameLoop::Current().GetClock().step));
        co_await NextFrame();
    }
    if (speed < 0)
    {
        // Fading in does not set this again: after a fade out, SetIsDrunk has to, before anything
        // shows.
        _isDrunk = false;
        OnDisable();
    }
}
